using System.Numerics;

namespace Overdrift.Game;

/// <summary>Draws a material over a whole picture and writes it to a file.</summary>
public sealed class CombineTextureBlit : GuiBehaviour
{
    const int Size = 512;
    /// <summary>Far from everything else in the scene.</summary>
    const float Aside = 5000;

    /// <summary>Named as the parts of models are: "paint", "water", …</summary>
    public string mat = "paint";

    protected override void OnGUI(DebugGui gui)
    {
        if (gui.Button("Combine", new(50, 50, 100, 100))) Combine();
    }

    void Combine()
    {
        var place = new Node("Easel") { Position = new(0, Aside, 0) };
        new Node("Sheet", place) { LocalPosition = Vector3.UnitZ }.Add(new MeshView { Mesh = Sheet(mat), CastsShadow = false });
        var picture = new RenderTarget(Size, Size);
        // A sheet of 2 × 2 m in 1 m fills a view of a right angle.
        place.Add(new Camera { Target = picture, FieldOfView = 90, Enabled = false }).Draw();
        place.Destroy();
        picture.ReadBack();
        if (picture.Pixels != null) ToolFiles.WriteCombined(picture);
        else Log.Warning("nothing is drawn without a window");
    }

    static Mesh Sheet(string material)
    {
        Vertex Corner(float x, float y) => new() { Position = new(x, y, 0), Normal = Vertex.PackNormal(-Vector3.UnitZ), Uv = new(x, y), Color = uint.MaxValue };
        return new([Corner(-1, -1), Corner(-1, 1), Corner(1, 1), Corner(1, -1)], [0, 1, 2, 0, 2, 3], [new(material, 0, 6)]);
    }
}

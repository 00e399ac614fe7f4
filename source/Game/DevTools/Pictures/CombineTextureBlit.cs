using System.Numerics;

namespace Overdrift.Game;

/// <summary>Draws a material over a whole picture and writes it to a file.</summary>
public sealed class CombineTextureBlit : GuiBehaviour
{
    const int Size = 512;
    /// <summary>Far from everything else in the scene.</summary>
    const float Aside = 5000;
    /// <summary>Metres from the sheet's middle to its edge: some waves long.</summary>
    const float Reach = 12;
    /// <summary>Water has the colour of its ground.</summary>
    static readonly uint shallow = Vertex.PackColor(0.15f, 0.45f, 0.48f);

    /// <summary>Named as the parts of models are: "paint", "water", …</summary>
    public string mat = "paint";

    protected override void OnGUI(DebugGui gui)
    {
        if (gui.Button("Combine", new(50, 50, 100, 100))) Combine();
    }

    void Combine()
    {
        // It lies, and is looked at from above: upright water would mirror nothing but the sky.
        var place = new Node("Easel") { Position = new(0, Aside, 0), Angles = new(90, 0, 0) };
        new Node("Sheet", place) { LocalPosition = Vector3.UnitZ * Reach }.Add(new MeshView { Mesh = Sheet(mat), CastsShadow = false });
        var picture = new RenderTarget(Size, Size);
        // A sheet twice as wide as it is far away fills a view of a right angle.
        place.Add(new Camera { Target = picture, FieldOfView = 90, Enabled = false }).Draw();
        place.Destroy();
        picture.ReadBack();
        if (picture.Pixels != null) ToolFiles.WriteCombined(picture);
        else Log.Warning("nothing is drawn without a window");
    }

    static Mesh Sheet(string material)
    {
        uint color = Surfaces.Of(material) == Surface.Water ? shallow : uint.MaxValue;
        Vertex Corner(float x, float y) => new() { Position = new Vector3(x, y, 0) * Reach, Normal = Vertex.PackNormal(-Vector3.UnitZ), Uv = new(x, y), Color = color };
        return new([Corner(-1, -1), Corner(-1, 1), Corner(1, 1), Corner(1, -1)], [0, 1, 2, 0, 2, 3], [new(material, 0, 6)]);
    }
}

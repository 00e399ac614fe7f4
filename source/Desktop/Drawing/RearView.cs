using System.Numerics;
using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>What a driver's mirror shows: the road behind, in a small picture of its own.</summary>
sealed class RearView
{
    const int Width = 384, Height = 96;
    /// <summary>Tangents of half the angles that a flat mirror of this size would show, and how much more a curved one does.</summary>
    const float Across = 0.19f, Up = 0.0475f, Curved = 2.2f;
    /// <summary>Metres: the own car ends before the first, and beyond the others there would be but dots.</summary>
    const float Near = 2.6f, Far = 500, Reach = 120, GroundReach = 220, Detail = 0.3f;

    readonly SceneList seen = new();
    Target? picture;

    /// <summary>In the last picture.</summary>
    public int Triangles { get; private set; }

    public void Forget() => Triangles = 0;

    public void Draw(in ViewBlock from, int layers, SkyCube painted, ScenePass pass, Shader mirror)
    {
        picture ??= new(Width, Height, Target.Light, withDepth: true);
        static Vector3 Axis(Vector4 v) => new(v.X, v.Y, v.Z);
        var (view, eye) = (from, Axis(from.Eye));
        // Left stays left: the picture is mirrored as it is drawn, so front faces turn round.
        view.Look(eye, Axis(from.Right), Axis(from.Up), -Axis(from.Forward), 2 * MathF.Atan(Up * Curved) * Maths.Degrees, (float)Width / Height, Near, Far);
        view.Use();
        seen.Find(new() { Frustum = new(view.ToScreen), Eye = eye, Layers = layers, Detail = Detail, Reach = Reach, GroundReach = GroundReach });
        Triangles = seen.Triangles;
        seen.Upload();
        picture.Bind();
        Gpu.Gl.FrontFace(FrontFaceDirection.Ccw);
        pass.DrawSolid(seen, painted, mirrored: true);
        Gpu.Gl.FrontFace(FrontFaceDirection.CW);
        mirror.Set("reach", Across, Up);
        from.Use();
    }

    public void Bind()
    {
        if (picture != null) Gpu.Bind(Shader.Picture, TextureTarget.Texture2D, picture.Texture);
    }
}

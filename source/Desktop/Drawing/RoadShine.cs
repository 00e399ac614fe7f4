using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>What a damp road at night mirrors of its <see cref="Surroundings"/>: blurred, and never changing at once.</summary>
sealed class RoadShine
{
    const int Size = 16, Down = 3, Sides = 6;
    /// <summary>Frames in which new surroundings take the place of the old.</summary>
    const int Change = 24;

    static readonly Shader paint = Shaders.LoadPass("roadshine");

    readonly Cube cube = new(Size, withDepth: false);
    int left;

    public bool IsPainted { get; private set; }

    public void Bind() => cube.Bind(Shader.RoadShine);

    /// <summary>The surroundings are new.</summary>
    public void Begin(bool atOnce)
    {
        left = atOnce || !IsPainted ? 1 : Change;
        IsPainted = true;
    }

    /// <summary>A step towards what the surroundings are now; once a frame.</summary>
    public void Follow(Cube surroundings)
    {
        if (left == 0) return;
        surroundings.Bind();
        paint.Set("share", 1f / left--);
        var gl = Gpu.Gl;
        gl.Disable(EnableCap.DepthTest);
        gl.Enable(EnableCap.Blend);
        gl.BlendFunc(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha);
        for (int side = 0; side < Sides; side++)
        {
            if (side == Down) continue;
            cube.BindSide(side);
            paint.SetNumber("side", side);
            Gpu.DrawFullScreen(paint);
        }
        gl.Disable(EnableCap.Blend);
    }
}

using System.Numerics;
using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>
/// What glossy things mirror under one sky: sky and scenery around the view, without cars. Drawn anew as the view moves on,
/// one side at a time, so that no frame pays for it all.
/// </summary>
sealed class Surroundings
{
    const int Size = 128;
    /// <summary>Metres: beyond the first it is drawn anew bit by bit, beyond the second at once.</summary>
    const float Stale = 50, Elsewhere = 250;
    /// <summary>Frames between two sides; and without any picture, after which nobody remembers the last.</summary>
    const int Pause = 5, Unseen = 30;
    const float Reach = 150, GroundReach = 100, Detail = 0.25f;
    /// <summary>At once and in one picture there is only room for the ground and what stands close and large; the rest follows.</summary>
    const float DetailAtFirst = 0.04f, GroundAtFirst = 20;
    /// <summary>Metres from a tunnel's pieces within which its lamps outshine all else.</summary>
    const float NearTunnel = 40;
    /// <summary>Metres from the eye to what is looked at.</summary>
    const float CarAhead = 5;

    /// <summary>Only what stays where it is: no cars in the reflections of cars.</summary>
    static readonly int still = ~GameLayers.Passing;

    /// <summary>Only its lamps are mirrored there.</summary>
    const int InStudio = 0;

    readonly SceneList scenery = new();
    Cube shown = new(Size, withDepth: true), next = new(Size, withDepth: true);
    readonly RoadShine road = new();
    Vector3 middle, nextMiddle;
    int side = -1, pause;
    long lastFrame;
    bool drawn;
    /// <summary>They are new to the road: all at once, or softly.</summary>
    bool? change;

    public void Bind()
    {
        shown.Bind();
        road.Bind();
    }

    /// <summary>Call before the view's own drawing: it changes target and view.</summary>
    /// <param name="alone">No other picture follows from here: all has to be there at once.</param>
    public void Follow(in ViewBlock view, SkyCube painted, ScenePass pass, bool alone)
    {
        var at = new Vector3(view.Eye.X, view.Eye.Y, view.Eye.Z) + new Vector3(view.Forward.X, 0, view.Forward.Z) * CarAhead;
        float moved = Vector3.Distance(at, middle);
        bool unseen = drawn && moved > Stale && Clock.FrameCount - lastFrame > Unseen;
        lastFrame = Clock.FrameCount;
        if (!drawn || moved > Elsewhere || unseen)
        {
            bool whole = alone || unseen;
            (drawn, nextMiddle) = (true, at);
            for (side = 0; side < 6; side++) DrawSide(view, painted, pass, whole);
            Finish(atOnce: true);
            if (!whole) side = 0;
        }
        else if (side >= 0)
        {
            if (--pause > 0) return;
            pause = Pause;
            DrawSide(view, painted, pass, whole: true);
            if (++side == 6) Finish(atOnce: false);
        }
        else if (moved > Stale) (side, nextMiddle) = (0, at);
    }

    /// <summary>Once a frame where the road mirrors them. A tunnel's yellow lamps would lie on the street outside: there it keeps what it mirrored before.</summary>
    public void ShineOnRoad()
    {
        if (change is { } atOnce && (!road.IsPainted || !Roof.IsTunnelNear(middle, NearTunnel))) road.Begin(atOnce);
        change = null;
        road.Follow(shown);
    }

    void Finish(bool atOnce)
    {
        next.Blur();
        change = atOnce;
        (shown, next, middle, side) = (next, shown, nextMiddle, -1);
    }

    void DrawSide(in ViewBlock from, SkyCube painted, ScenePass pass, bool whole)
    {
        var view = from;
        Cube.Look(ref view, nextMiddle, side, Reach * 2);
        view.ToShadow = default;
        view.Use();
        scenery.Find(new()
        {
            Frustum = new(view.ToScreen), Eye = nextMiddle, Layers = from.ToSun.W > 0 ? still : InStudio, AtLeast = Reach,
            Detail = whole ? Detail : DetailAtFirst, Reach = Reach, GroundReach = whole ? GroundReach : GroundAtFirst,
        });
        scenery.Upload();
        next.BindSide(side);
        Gpu.Gl.FrontFace(FrontFaceDirection.Ccw);
        pass.DrawSolid(scenery, painted, mirrored: true);
        Gpu.Gl.FrontFace(FrontFaceDirection.CW);
    }
}

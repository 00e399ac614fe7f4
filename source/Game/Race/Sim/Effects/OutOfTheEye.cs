using System.Numerics;

namespace Overdrift.Game;

/// <summary>A rival that comes up to the camera after a hit fades: nobody shall look into a car that is cut open.</summary>
public sealed class OutOfTheEye(Node body, CarBase car)
{
    /// <summary>Metres from the eye to the body: there it is gone, there it is whole.</summary>
    const float Gone = 0.5f, Whole = 1.9f;
    /// <summary>Half a car's width and length.</summary>
    const float Wide = 1, Long = 2.1f;
    /// <summary>An eye as near as this to the player's own car sits in it, and sees rivals beside it.</summary>
    const float Inside = 3;

    readonly List<MeshView> views = body.GetAll<MeshView>();
    float shown = 1;

    public void loop()
    {
        float share = ShareFor(Camera.Main);
        if (share == shown) return;
        shown = share;
        foreach (var view in views) view.Presence = share;
    }

    float ShareFor(Camera? camera)
    {
        if (camera == null || car._race.getPlayerCar()?.getStaticPart() is not { } own) return 1;
        var eye = camera.Node.Position;
        if (Vector3.Distance(eye, body.Position) > Long + Whole || Vector3.Distance(eye, own.Position) < Inside) return 1;
        var off = Vector3.Abs(body.ToLocal(eye)) - new Vector3(Wide, 0, Long);
        float away = new Vector2(MathF.Max(off.X, 0), MathF.Max(off.Z, 0)).Length();
        return Maths.Clamp01((away - Gone) / (Whole - Gone));
    }
}

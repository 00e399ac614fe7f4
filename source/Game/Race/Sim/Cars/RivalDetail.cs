using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// Whoever drives beside the player is drawn as finely as his own car. The rest of the field stays simple, and only its bodies cast
/// shadows: six fine cars at once are more than a machine should bear.
/// </summary>
public sealed class RivalDetail : Component
{
    /// <summary>Rivals that are fine at the same time.</summary>
    const int Most = 2;
    const float Simple = 0.17f;
    /// <summary>Metres behind the eye at which nothing of a car is in the picture any more.</summary>
    const float Behind = 2.5f;

    static readonly List<RivalDetail> all = [];

    MeshView[] views = [], casters = [];
    bool isFine = true;
    float distance;

    public override void OnShown() => all.Add(this);
    public override void OnHidden() => all.Remove(this);

    public override void OnStart()
    {
        views = [.. Node.GetAll<MeshView>()];
        var body = Node.Find($"{CarHelper.NAME_STATIC_PART}/{CarHelper.NAME_BODY_BASE}/Body");
        casters = [.. views.Where(view => view.CastsShadow && view.Node.Parent != body)];
    }

    public override void OnLateFrame()
    {
        distance = DistanceInPicture();
        int nearer = 0;
        foreach (var other in all)
            if (other.distance < distance) nearer++;
        bool fine = nearer < Most && distance < float.MaxValue;
        if (fine == isFine) return;
        isFine = fine;
        foreach (var view in views) view.Detail = fine ? 1 : Simple;
        foreach (var view in casters) view.CastsShadow = fine;
    }

    float DistanceInPicture()
    {
        if (Camera.Main?.Node is not { } eye) return float.MaxValue;
        var way = Node.Position - eye.Position;
        return Vector3.Dot(way, eye.Forward) > -Behind ? way.Length() : float.MaxValue;
    }
}

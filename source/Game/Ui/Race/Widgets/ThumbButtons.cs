using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// The round buttons lie where bends come from. They are there for fingers, and for a mouse that moves; who drives by keys or gamepad
/// reads at the screen's edge which ones, and sees the road.
/// </summary>
public sealed class ThumbButtons : IFirRacingItem
{
    /// <summary>So long after the mouse was moved.</summary>
    const float StayFor = 2;
    const float FadeTime = 0.3f;

    FirRacingViewBase _view = null!;
    Group[] covers = [];
    Node? keys, steerKey, driftKey, nitroKey;
    Vector2 pointer = Input.Pointer;
    float stays, alpha = 1, gauge;

    public void init(FirRacingViewBase view)
    {
        _view = view;
        Button?[] all =
        [
            view._dirLeftButton, view._dirRightButton, view._brakeLeftButton, view._brakeRightButton,
            view._driftLeftButton, view._driftRightButton, view._accLeftButton, view._accRightButton,
        ];
        covers = [.. all.OfType<Button>().Select(button => button.Node.GetOrAdd<Group>())];
        // Who is still learning them sees them all the way, each with its key.
        if (view.Kind.IsLesson) return;
        foreach (var button in all)
            if (button?.Node.Find("Key") is { } key) key.Active = false;
        if (view.Kind.IsOnline) return;
        keys = view._transform.Need("Keys")!;
        (steerKey, driftKey, nitroKey) = (keys.Need("Steer")!, keys.Need("Drift")!, keys.Need("Nitro")!);
        nitroKey.Active = view._accLeftButton != null;
        show(view._drivesByKeys ? 0 : 1);
    }

    public void update(float dt)
    {
        if (_view.Kind.IsLesson) return;
        stays = Input.Pointer != pointer ? StayFor : stays - dt;
        pointer = Input.Pointer;
        float wanted = !_view._drivesByKeys || stays > 0 ? 1 : 0, step = dt / FadeTime;
        if (alpha != wanted) show(wanted > alpha ? MathF.Min(alpha + step, 1) : MathF.Max(alpha - step, 0));

        bool steers = _view._carDir != 0;
        if (steers) known(steerKey);
        if (steers && _view._isDirt) known(driftKey);
        if (_view._nos < gauge) known(nitroKey);
        gauge = _view._nos;
    }

    /// <summary>Whoever has done it once knows how.</summary>
    static void known(Node? key) => key?.Active = false;

    void show(float shown)
    {
        alpha = shown;
        foreach (var cover in covers) cover.Alpha = alpha;
        if (keys != null) keys.Active = alpha == 0;
    }
}

namespace Overdrift.Game;

/// <summary>The round buttons lie where bends come from: who drives by keys or gamepad soon sees through them, until a finger wants them back.</summary>
public sealed class ThumbButtons : IFirRacingItem
{
    /// <summary>Until then they tell which keys do the same.</summary>
    const float TellFor = 8;
    const float Faint = 0.3f, FadeTime = 0.5f;

    FirRacingViewBase _view = null!;
    Group[] covers = [];
    float told, alpha = 1;
    bool tellsPad;

    public void init(FirRacingViewBase view)
    {
        _view = view;
        Button?[] all =
        [
            view._dirLeftButton, view._dirRightButton, view._brakeLeftButton, view._brakeRightButton,
            view._driftLeftButton, view._driftRightButton, view._accLeftButton, view._accRightButton,
        ];
        if (view.Kind.IsLesson) keepKeys(all);
        covers = [.. all.OfType<Button>().Select(button => button.Node.GetOrAdd<Group>())];
    }

    /// <summary>Who is still learning them sees them all the way.</summary>
    static void keepKeys(Button?[] all)
    {
        foreach (var button in all)
            if (button?.Node.Find("Key")?.Get<Animator>() is { } leaves) leaves.Enabled = false;
    }

    public void update(float dt)
    {
        if (_view.Kind.IsLesson) return;
        // Whose gamepad has just gone away needs the keys now.
        told = tellsPad == Input.UsesPad ? told + dt : 0;
        tellsPad = Input.UsesPad;
        float wanted = _view._drivesByKeys && told > TellFor ? Faint : 1, step = dt / FadeTime;
        if (alpha == wanted) return;
        alpha = wanted > alpha ? MathF.Min(alpha + step, wanted) : MathF.Max(alpha - step, wanted);
        foreach (var cover in covers) cover.Alpha = alpha;
    }
}

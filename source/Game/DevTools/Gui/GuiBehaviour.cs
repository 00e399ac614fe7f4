namespace Overdrift.Game;

/// <summary>A developers' tool that asks for its controls anew in every frame.</summary>
public abstract class GuiBehaviour : Component
{
    DebugGui? gui;

    protected abstract void OnGUI(DebugGui gui);

    public override void OnLateFrame()
    {
        gui ??= new(GetType().Name);
        gui.Show(true);
        OnGUI(gui);
    }

    public override void OnHidden() => gui?.Show(false);

    public override void OnDestroyed() => gui?.Destroy();
}

namespace Overdrift.Game;

/// <summary>Put beside a text, it changes the letters whenever they are laid out.</summary>
public abstract class TextEffect : Component, ITextEffect
{
    public virtual bool GivesColors => false;

    public override void OnShown() => rebuild();
    public override void OnHidden() => rebuild();

    protected void set<T>(ref T field, T value)
    {
        field = value;
        rebuild();
    }

    void rebuild() => Node?.Get<Text>()?.MarkChanged();

    public abstract void ModifyMesh(TextMesh mesh);
}

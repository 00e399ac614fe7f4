namespace Overdrift.Content;

/// <summary>Something wrong in a content file, in the form that terminals and editors turn into a link.</summary>
public readonly record struct Fault(string File, int Line, string Text)
{
    public override string ToString() => $"{File}:{Line}: {Text}";
}

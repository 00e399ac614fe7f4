namespace Overdrift.Game;

/// <summary>The tutorial's rules.</summary>
public sealed class GuideBiz
{
    /// <summary>A lesson is running.</summary>
    public bool isHasGuide() => false;
    public bool isUnlockFunction(Function function) => true;
}

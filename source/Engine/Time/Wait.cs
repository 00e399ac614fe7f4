namespace Overdrift.Engine;

/// <summary>What a routine may wait for: <c>yield return</c> one of these, null for the next frame, or another routine.</summary>
public abstract class Wait
{
    /// <summary>Game time; stands still while the time scale is 0. 0 seconds means the next frame.</summary>
    public static Wait Seconds(float seconds) => new For(seconds);
    /// <summary>After this frame was drawn.</summary>
    public static readonly Wait EndOfFrame = new Mark();
    public static readonly Wait NextStep = new Mark();
    /// <summary>Asked once a frame.</summary>
    public static Wait Until(Func<bool> done) => new Condition(done);

    internal sealed class For(float seconds) : Wait { public readonly double End = Clock.Now + seconds; }
    internal sealed class Condition(Func<bool> done) : Wait { public bool Done => done(); }
    sealed class Mark : Wait;
}

namespace Overdrift.Game;

/// <summary>One lesson.</summary>
public sealed class GuideInfo
{
    public bool _isFinish;
    public int _guideId;
    /// <summary>For whom: 0 everybody, else one of <see cref="GuideEntity"/>'s two kinds of player.</summary>
    public byte _type;
    /// <summary>All must hold for it to start.</summary>
    public List<UnlockConditions> _condition = [];
    /// <summary>Must hold for it to count as learnt.</summary>
    public UnlockConditions _finish = new();
    /// <summary>When all hold after a race, a lesson not learnt yet starts anew.</summary>
    public List<UnlockConditions> _reset = [];
    public List<GuideData> _guide = [];
}

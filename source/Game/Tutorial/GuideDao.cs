namespace Overdrift.Game;

/// <summary>What the tutorial teaches and what opens when. Returning players have theirs in their own state.</summary>
public sealed class GuideDao
{
    /// <summary>Steps of loading the guided tutorial.</summary>
    public const int Steps = 9;

    public void loadGuide(int step) { }

    public void loadFuction()
    {
        if (BusinessManager.Instance._userBiz.isUnFirstGame()) return;
        var state = EntityManager.Instance._guideEntity;
        state._functionMap = TableFile.Load<FunctionRow>("System/guide_condition.qv").ConvertAll(row => row._data);
        state.save();
    }
}

namespace Overdrift.Gallery;

/// <summary>Stages, licence tests and goals of somebody who has come some way, over the garage.</summary>
sealed class CareerScene : GalleryScene
{
    const int Passed = 6;

    public override void Build() => Launcher.StartLoaded(Furnish);

    void Furnish()
    {
        NotificationCenter.getInstance().notify(Event.ADD_GROUND_GLASS, null);
        Progress();
        Add("Stages", () => ViewManager.Instance.getView(ViewConstant.ViewId.LEVEL));
        Add("Licences", () => ViewManager.Instance.getView(ViewConstant.ViewId.LICENSE));
        Add("NewCar", () => ViewManager.Instance.getView(ViewConstant.ViewId.RETURN_GARAGE_POPVIEW));
        Add("Goals", () => ViewManager.Instance.getView(ViewConstant.ViewId.ACHIEVEMENT));
    }

    static void Progress()
    {
        var stages = EntityManager.Instance._stageEntity._stageInfoList;
        for (int i = 0; i < Passed; i++)
        {
            (stages[i]._isUnlock, stages[i]._isNew) = (true, false);
            for (byte star = 0; star <= i % StageInfoEntity.Stars; star++) stages[i]._gainStarMap[star] = true;
        }
        stages[Passed]._isUnlock = stages[Passed]._isNew = true;
        var (player, done) = (EntityManager.Instance, EntityManager.Instance._statisticsEntity);
        player._userEntity._licenseLevel = 1;
        (player._roleEntity._roleMap[0]._isUnLock, player._roleEntity._roleMap[0]._roleLevel) = (true, 7);
        (done._itemAttackNum, done._drift, done._itemRankFirst, done._itemRaceNum) = (5, 1234, 1, 1);
        BusinessManager.Instance._achievementBiz.checkAll();
    }

    float left;

    void Add(string name, Action pressed)
    {
        GalleryButton.AddToGame(name, 20 + left, 300, 150, 60, pressed);
        left += 160;
    }
}

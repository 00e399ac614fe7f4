using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>
/// Shows what the player has just received. With a button it stays until that is pressed, which may lead on: a car ticket
/// draws its car, a new car waits in the garage. Goals show it without one, for a moment.
/// </summary>
[View(ViewConstant.ViewId.GAIN_PROP_AWARD), OpensWith(Bundle.defaultKey, typeof(Dictionary<PropType, int>))]
public sealed class GainPropView : PopUpBaseView
{
    const string Goal = "isAchievemetn", Mod = "isMod", Collect = "领取";

    readonly List<PropAwardItem> items = [];
    Dictionary<PropType, int> awards = null!;
    float _delayTimeClose = 2;
    bool _isAchievement;

    /// <summary>It has no button, and nothing behind it waits.</summary>
    internal bool goesByItself => _isAchievement;

    public override void init()
    {
        bindTarget("UI/Prefab/Pay/GainPropView");
        // What was said before would lie over the heading.
        CommonViewManager.Instance.closeTipView();
        awards = (Dictionary<PropType, int>)_bundleData!.GetObject()!;
        _isAchievement = _bundleData.ContainsKey(Goal);
        if (_isAchievement) showForAMoment();
        else layout();
        AudioManager.Instance.play(AudioManager.SOUND_PROSIT_GET);
    }

    void showForAMoment()
    {
        _viewObj.Need("Bg/SureBtn")!.Active = false;
        find<Image>("Bg").Enabled = false;
        addItems(PropAwardItem.AwardType.NORMAL);
    }

    void layout()
    {
        bool isMod = _bundleData!.ContainsKey(Mod) && _bundleData.GetBoolean(Mod);
        bool hasCar = !isMod && awards.Keys.Any(PropAwardItem.IsCar), hasScroll = !isMod && awards.ContainsKey(PropType.CAR_SCROLL);
        addItems(hasCar ? PropAwardItem.AwardType.CAR : isMod ? PropAwardItem.AwardType.MOD : PropAwardItem.AwardType.NORMAL);
        if (hasScroll) find<Text>("Bg/SureBtn/Button/Text").text = Collect;
        if (hasCar) (below as GarageView)?.carGiven();
        listen("Bg/SureBtn/Button", hasScroll ? lotteryCar : hasCar ? gotoGarage : closeView);
    }

    static BaseView? below => ViewManager.Instance._firstViewManager._curView;

    void addItems(PropAwardItem.AwardType type)
    {
        foreach (var (award, count) in awards) items.Add(new(this, award, count, items.Count, awards.Count, type));
    }

    void closeView()
    {
        close();
        EventCenter.Instance.send(ViewConstant.ViewId.LICENSE_SETTEL, ViewEventConstant.END_LICENSE_CLOSE_GAIN_CAR);
    }

    /// <summary>The ticket stays when there is no car left to win.</summary>
    void lotteryCar()
    {
        closeView();
        var rules = BusinessManager.Instance._payBiz;
        short car = rules.lotteryCar();
        if (car >= 0) PayBiz.showAward(new() { [rules.getPropTypeByCarId(car)] = 1 });
    }

    /// <summary>The car is named only now: a pop-up that closes otherwise leaves no word of it.</summary>
    void gotoGarage()
    {
        closeView();
        // After a race the room opens only under the award.
        if (below is GarageView or RoomView) return;
        var car = awards.Keys.Last(PropAwardItem.IsCar);
        NotificationCenter.getInstance().postMessage(Event.GAIN_CAR_RETURANGARAGE, (short)DaoManager.Instance._propDao._propMap[car]._refId);
        ViewManager.Instance.getView(ViewConstant.ViewId.RETURN_GARAGE_POPVIEW);
    }

    public override void onFixedUpdate()
    {
        base.onFixedUpdate();
        if (_isAchievement && (_delayTimeClose -= Clock.StepTime) <= 0) close();
    }

    public override void close()
    {
        foreach (var item in items) item.recycle();
        items.Clear();
        base.close();
    }
}

/*
 * Runs two buttons that each load a rewarded film, show it and pay for it. A press goes through
 * load(), which marks this box as the asker; loaded() then shows the film, rewarded() notes that a
 * reward is due, closed() starts a short countdown, and onUpdate() hides the wait view and pays.
 * The film source is shared, so the handlers that do more than log check hasAsked or lastAsked
 * first. A box that is done with needs recycle(), which takes its handlers off.
 */
using System.Text;

namespace Overdrift.Game;

/// <summary>A button that pays gold or diamonds for watching a film, with the time until the next one.</summary>
public sealed partial class ADBoxView : LoopBaseObject
{
    enum VideoType { Gold, Diamond }

    /// <summary>The film that pays gold, as those who show it know it.</summary>
    public const string GoldUnit = "8045127936650371/6189047720";
    const string Path = "UI/Prefab/AD/ADBoxView", Application = "8045127936650371~2580914467", DiamondUnit = "8045127936650371/7720158301";
    const int FramesAfterClose = 5, LastFrameToWait = 3;

    /// <summary>Where the films come from.</summary>
    public static IRewardedVideo Films { get; set; } = new NoRewardedVideo();

    /// <summary>
    /// Kept per box because the static Films can be replaced: recycle() must take the handlers off
    /// the same object that the constructor put them on.
    /// </summary>
    readonly IRewardedVideo films = Films;
    readonly Button _showADBtn, _dimonADBtn;
    readonly Text _timeText, _timeText1;
    readonly StringBuilder time = new(), time1 = new();
    VideoType videoType;
    /// <summary>The films are shared by all boxes: each acts only on the one that it asked for.</summary>
    bool hasAsked;
    /// <summary>A reward may come after its film has closed: it belongs to whoever asked last.</summary>
    static ADBoxView? lastAsked;
    bool canGetWard;
    /// <summary>
    /// Above zero from closed() until onUpdate() has settled the film; zero means that nothing
    /// waits.
    /// </summary>
    int delayWardTime;

    public Node _viewObj { get; }

    public ADBoxView()
    {
        _viewObj = PrefabPool.Instance.getObject(Path)!;
        films.initialize(Application);
        // Each handler added here has its counterpart in recycle(); change both together.
        films.Loaded += loaded;
        films.FailedToLoad += failedToLoad;
        films.Opening += opening;
        films.Started += started;
        films.Rewarded += rewarded;
        films.Closed += closed;
        films.LeavingApplication += leavingApplication;
        (_showADBtn, _timeText) = button("Button", showAD);
        (_dimonADBtn, _timeText1) = button("dimonAD", showAD1);
    }

    (Button, Text) button(string name, Action pressed)
    {
        var node = _viewObj.Need(name)!;
        var button = node.Get<Button>()!;
        UIHelper.addListener(button, pressed);
        var text = node.Need("Text")!.Get<Text>()!;
        text.text = "";
        return (button, text);
    }

    /// <summary>Its place on a screen is seen only where there are films: a button that can never pay is none.</summary>
    public void putInto(Node place)
    {
        UIHelper.setParent(_viewObj, place);
        place.Active = Films is not NoRewardedVideo;
    }

    public void goldVisible() => show(gold: true);
    public void dimonVisible() => show(gold: false);
    void show(bool gold) => (_showADBtn.Node.Active, _dimonADBtn.Node.Active) = (gold, !gold);

    public void showAD()
    {
        if (AndroidADManager.Instance._isCanShowBoxAd) load(VideoType.Gold, GoldUnit);
    }

    public void showAD1()
    {
        if (AndroidADManager.Instance._isCanShowBoxAd1) load(VideoType.Diamond, DiamondUnit);
    }

    /// <summary>
    /// The fields are set before loadAd(), so an event raised during that call already finds its
    /// asker. The wait view stays until failedToLoad() or until the update that settles the closed
    /// film.
    /// </summary>
    void load(VideoType type, string unit)
    {
        (videoType, hasAsked, lastAsked) = (type, true, this);
        CommonViewManager.Instance.showWaitView(true, "wating");
        films.loadAd(new(), unit);
    }

    public void ShowRewardBasedVideo()
    {
        if (films.isLoaded) films.show();
        else Log.Info("Reward based video ad is not ready yet");
    }

    void loaded()
    {
        if (!hasAsked) return;
        Log.Info("HandleRewardBasedVideoLoaded event received");
        ShowRewardBasedVideo();
    }

    void failedToLoad(string why)
    {
        if (!hasAsked) return;
        hasAsked = false;
        Log.Info($"HandleRewardBasedVideoFailedToLoad event received with message: {why}");
        CommonViewManager.Instance.showWaitView(false, "");
        CommonViewManager.Instance.showTip("现在没有广告，稍后再来");
    }

    void opening() => Log.Info("HandleRewardBasedVideoOpened event received");
    void started() => Log.Info("HandleRewardBasedVideoStarted event received");
    void leavingApplication() => Log.Info("HandleRewardBasedVideoLeftApplication event received");

    void rewarded(double amount, string type)
    {
        if (lastAsked != this) return;
        // The film's own reward name decides here: the match is case-sensitive, and whatever lacks
        // "Gold" goes the diamond way. What is paid is chosen later, by videoType.
        if (type.Contains("Gold", StringComparison.Ordinal)) AndroidADManager.Instance.showBoxAd();
        else AndroidADManager.Instance.showBoxAd1();
        canGetWard = true;
        Log.Info($"HandleRewardBasedVideoRewarded event received for {amount} {type}");
    }

    /// <summary>
    /// Paying is left to onUpdate(), so a reward that comes after this but before the next update
    /// is still paid.
    /// </summary>
    void closed()
    {
        if (!hasAsked) return;
        hasAsked = false;
        delayWardTime = FramesAfterClose;
        Log.Info("HandleRewardBasedVideoClosed event received");
    }

    public override void onUpdate()
    {
        base.onUpdate();
        var manager = AndroidADManager.Instance;
        _timeText.text = manager._isCanShowBoxAd ? "" : DateTimeUtil.getSecondToFormatTimeM_S(manager.getNextShowBoxAdTime(), time);
        _timeText1.text = manager._isCanShowBoxAd1 ? "" : DateTimeUtil.getSecondToFormatTimeM_S(manager.getNextShowBoxAdTime1(), time1);
        if (delayWardTime < 1) return;
        // Without a reward the count is not even lowered and the film is settled at once. With
        // one, 5 becomes 4 and waits, then 3 is no longer above 3, so the second update after
        // closing pays.
        if (canGetWard && --delayWardTime > LastFrameToWait) return;

        CommonViewManager.Instance.showWaitView(false, "");
        // Copied because the next line clears it; clearing before paySuccess() keeps a later
        // update from paying the same reward again.
        bool rewarded = canGetWard;
        (delayWardTime, canGetWard) = (0, false);
        if (rewarded) BusinessManager.Instance._payBiz.paySuccess(videoType == VideoType.Gold ? PayConstant.ProductId.BOX_AD_GOLD : PayConstant.ProductId.BOX_AD_DIMON);
    }

    /// <summary>The films outlive the box: they must not call it any more.</summary>
    public override void recycle()
    {
        films.Loaded -= loaded;
        films.FailedToLoad -= failedToLoad;
        films.Opening -= opening;
        films.Started -= started;
        films.Rewarded -= rewarded;
        films.Closed -= closed;
        films.LeavingApplication -= leavingApplication;
        base.recycle();
    }
}

/*
 * Shows last season's winners in a pop-up, with the season's dates and a sign while there is more
 * to scroll to. init binds the prefab and fills it once, onUpdate keeps the sign in step with the
 * scroll bar, and close tells the ladder's lobby to take away its blur.
 */
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>Who won what in the last season.</summary>
[View(ViewId.SEASON_REWARD_INFO)]
public sealed class PopLadderInfoView : PopUpBaseView
{
    const string Info = "LadderInfoView/PlayerComInfo/";

    Node _down = null!;
    PopLadderInfoScroll _popLadderInfoScroll = null!;

    public override void init()
    {
        base.init();
        // Comes before listen, Need and find, which look for their nodes in what is bound here.
        bindTarget("UI/Prefab/MainScene/Ladder/LadderInfoView");
        listen("LadderInfoView/Close/CloseBtn", close);
        _down = _viewObj.Need("LadderInfoView/Down")!;
        _popLadderInfoScroll = new(_viewObj.Need("LadderInfoView/ScrollView")!);
        var season = BusinessManager.Instance._ladderProtocalBiz;
        find<Text>(Info + "SeasonTime").text = $"{season.startTime}-{season.endTime}";
        find<Text>(Info + "AwardTime").text = $"{season.startRewardTime}-{season.endRewardTime}";
        find<Text>(Info + "Service").text = season.cont;
    }

    public override void onUpdate()
    {
        base.onUpdate();
        // The bar stands at 0 at the lower end, so the sign goes out there.
        if (_down.IsAlive()) _down.Active = _popLadderInfoScroll._scrollViewBase._vertical.Value != 0;
    }

    public override void close()
    {
        // The lobby is told before the base class closes this view.
        EventCenter.Instance.send(ViewId.MANY_PEOPLE_RANK, ViewEventConstant.LADDER_CLOSE_BLUR);
        base.close();
    }
}

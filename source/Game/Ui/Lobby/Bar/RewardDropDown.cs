using System.Numerics;
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>What the player can collect: the day's sign-in and achievements.</summary>
public sealed class RewardDropDown : BarList
{
    /// <summary>The button that opens it: a press on it is no press beside the list.</summary>
    Node _dropDownList1 = null!;
    Node _signInReceiveTip = null!, _achievementReceiveTip = null!;
    /// <summary>Where the goals were asked for.</summary>
    ViewId askedOn;

    static BusinessManager rules => BusinessManager.Instance;

    public void start()
    {
        start("ResourceBarView/RewardDropDown");
        _dropDownList1 = find("ResourceBarView/RewardDropDown1");
        _signInReceiveTip = line("Sign", onClickSignInBtn);
        _achievementReceiveTip = line("Achieve", achievementBtnOnCkick);
        line("Activity", onClickActivityBtn);
        fade(_dropDownList, 0, 0);
    }

    /// <summary>Gives the line's red dot.</summary>
    Node line(string name, Action pressed)
    {
        var node = _dropDownList.Need(name)!;
        UIHelper.addListener(node.Get<Button>()!, pressed);
        return node.Need("Tip")!;
    }

    public override void isDropDownShow()
    {
        base.isDropDownShow();
        refreshTip();
    }

    protected override bool isInside(Vector2 pixel) => base.isInside(pixel) || isOn(_dropDownList1, pixel);

    public override void fadeIn() => fade(_dropDownList, 1, 0);
    public override void fadeOut() => fade(_dropDownList, 0, FadeTime);

    public void refreshTip()
    {
        _signInReceiveTip.Active = rules._guideBiz.isUnlockFunction(Function.SIGNIN) && rules._signInBiz.isCanSignInToady();
        if (rules._guideBiz.isUnlockFunction(Function.ACHIEVEMENT)) _achievementReceiveTip.Active = rules._achievementBiz.checkIsFinishAchievement();
    }

    // ---- Lines

    /// <summary>The answer opens the screen.</summary>
    void achievementBtnOnCkick()
    {
        if (!rules._guideBiz.isUnlockFunction(Function.ACHIEVEMENT)) showTip(CommonDao.ACHIEVEMENT_LOCK);
        else
        {
            askedOn = ViewManager.Instance.InFront;
            NetworkManager.Instance._tcp!._achievementHandle.sendAchievementEnterViewReq(0);
        }
    }

    /// <summary>Who has pressed twice has two answers, and one screen; who has gone on meanwhile is left in peace.</summary>
    public void achievementCallBack()
    {
        if (ViewManager.Instance._isAni || ViewManager.Instance.InFront != askedOn) return;
        ModelsBehind.Hide();
        ViewManager.Instance.getView(ViewId.ACHIEVEMENT);
    }

    void onClickSignInBtn()
    {
        if (!rules._guideBiz.isUnlockFunction(Function.SIGNIN)) showTip(CommonDao.UNLOCK_TIP_SIGN);
        else if (rules._signInBiz.isAllSigned()) showTip(CommonDao.SIGN_IN_RECEIVED_ALL_TIP);
        else
        {
            ModelsBehind.Hide();
            SignInView.open();
        }
    }

    /// <summary>There are no activities: its line is not shown.</summary>
    static void onClickActivityBtn() { }

    static void showTip(short text) => CommonViewManager.Instance.showTip(text);
}

/*
 * Builds the seven day cells and the stage for the next special prize, and keeps them in step with
 * the sign-in rules. Whatever changes the view goes through chooseDay, which stores the day and
 * redraws cells, special prize and money gifts together. The cells call it after a press, and
 * onUpdate does so when the date changes. Callers who want the advert too use open instead of
 * getView.
 */
using System.Numerics;
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>A gift for each of seven days, with the next big one always in sight.</summary>
[View(ViewId.SIGNIN)]
public sealed class SignInView : PopUpBaseView
{
    public const int Days = 7;

    static readonly string[] numerals = ["一", "二", "三", "四", "五", "六", "七"];
    static readonly Vector2 carAt = new(0, 1.5f), carSize = new(426, 240), propAt = new(-80, 1.5f);
    /// <summary>The largest that a prize which is no car gets on its stage.</summary>
    const float PropSize = 170;

    readonly List<SignInDayCell> _dayList = [];
    readonly List<SignInAwardCell> _moneyAwardList = [];
    Image _cumulateSignDays = null!, _specialAwardIcon = null!, _specialAwardOfCarDes = null!;
    Text _specialDaysTip = null!, _speicalAwardDes = null!;

    /// <summary>Its money is shown beside the big prize.</summary>
    public int _curChooseDay { get; private set; }

    static SignInBiz rules => BusinessManager.Instance._signInBiz;
    static Dictionary<byte, SignInData> table => DaoManager.Instance._signInDao._signInMap;

    public static void open()
    {
        // getView creates the page and the lookup fetches it. If the pop-up manager has no
        // SignInView under this id, the advert is left out.
        ViewManager.Instance.getView(ViewId.SIGNIN);
        (ViewManager.Instance._popUpViewManager.getViewById(ViewId.SIGNIN) as SignInView)?.showAd();
    }

    /// <summary>The day that it was drawn on.</summary>
    int today;

    public override void init()
    {
        bindTarget("UI/Prefab/MainScene/Main/SignInView");
        (_cumulateSignDays, _specialDaysTip) = (find<Image>("Bg/Tip1/Day"), find<Text>("Bg/Tip3/SignInDay"));
        (_specialAwardIcon, _speicalAwardDes, _specialAwardOfCarDes) = (find<Image>("Bg/Awards/AwardsProp"), find<Text>("Bg/Awards/AwardsDes"), find<Image>("Bg/Awards/AwardsOfCarDes"));
        _specialAwardIcon.Node.Active = _speicalAwardDes.Node.Active = _specialAwardOfCarDes.Node.Active = false;
        listen("Bg/CloseBtn", onClickCloseBtn);
        // The cells look up their nodes below _viewObj, so bindTarget comes first; chooseToday
        // comes last because it refreshes them all.
        for (int day = 1; day <= Days; day++) _dayList.Add(new(this, _viewObj.Need($"Bg/Days/Day{day}")!, day));
        for (int i = 1; i <= 2; i++) _moneyAwardList.Add(new(_viewObj.Need($"Bg/Awards/Money_{i}")!));
        chooseToday();
    }

    /// <summary>The day to be taken, or the one that was taken today.</summary>
    void chooseToday()
    {
        int signed = EntityManager.Instance._signInEntity._signInTimes;
        today = DateTimeUtil.getTodayNum();
        // With 3 days signed this gives 4 while today is open and 3 once it is taken. The clamp
        // turns 0 into 1, and 8 after a full week into 7.
        chooseDay(Math.Clamp(rules.isCanSignInToady() ? signed + 1 : signed, 1, Days));
    }

    /// <summary>Whoever waits here for midnight need not open it again.</summary>
    public override void onUpdate()
    {
        base.onUpdate();
        // chooseToday stores the new date, so this happens once per change. It also replaces a day
        // that the player had chosen by hand.
        if (today != DateTimeUtil.getTodayNum()) chooseToday();
    }

    /// <summary>An advert, where there are any, but never in a lesson.</summary>
    public void showAd()
    {
        if (!BusinessManager.Instance._guideBiz.isHasGuide()) BusinessManager.Instance._payBiz.adShow(ADConstant.AD_INTERSTITIAL_SIGIN, true);
    }

    public void chooseDay(int day)
    {
        _curChooseDay = day;
        refresh();
    }

    void refresh()
    {
        foreach (var day in _dayList) day.refresh();
        refreshSpecialView();
        refreshAwardView();
    }

    void refreshAwardView()
    {
        // A day may have fewer gifts than there are cells, so those of the day before must go
        // first.
        foreach (var cell in _moneyAwardList) cell.hide();
        var day = table[(byte)_curChooseDay];
        // Key and description are matched by position: the array must follow the map's order and
        // have an entry for each gift shown. Gifts beyond the second are left out.
        foreach (var (i, type) in day._moneyAwardsMap.Keys.Index().Take(_moneyAwardList.Count)) _moneyAwardList[i].refresh(day._moneyAwardsDescArr[i], type);
    }

    void refreshSpecialView()
    {
        // The day names the picture, picks the numeral and is the table's key, so it must lie
        // between 1 and 7. Day 3 gives qianDao_lianXu3.png and 三.
        byte day = rules.getNextSpecialDay();
        _cumulateSignDays.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_SIGNIN_UI_PATH, $"qianDao_lianXu{day}.png");
        _specialDaysTip.text = $"第{numerals[day - 1]}天可领取";
        var (type, description) = (table[day]._speicalAwardsMap.Keys.FirstOrDefault(), table[day]._speicalAwardsDescArr.FirstOrDefault());
        // Without a known prize the stage stays as it was, which after init means hidden.
        if (type == UserConstant.PropType.UNKNOWN) return;
        bool isCar = rules.isContainCar(type);
        if (isCar)
        {
            (_specialAwardIcon.Rect.Size, _specialAwardIcon.Rect.Offset) = (carSize, carAt);
            SignInDayCell.showCar(_specialAwardIcon, type);
            // For a car the description is the name of a picture in the garage atlas; for other
            // prizes it is the text itself.
            if (description != null) _specialAwardOfCarDes.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_GARAGE_UI_PATH, description);
        }
        else
        {
            // The smaller ratio wins, so the icon fits the square undistorted: 100 by 50 has
            // ratios 1.7 and 3.4 and becomes 170 by 85. Small icons grow as well.
            var icon = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.PROP_PATH, DaoManager.Instance._propDao._propMap[type]._icon2)!;
            // A car photo still on its way doesn't replace this icon, since CarPhoto leaves an
            // image alone whose sprite has changed.
            _specialAwardIcon.Sprite = icon;
            (_specialAwardIcon.Rect.Size, _specialAwardIcon.Rect.Offset) = (icon.Size * MathF.Min(PropSize / icon.Width, PropSize / icon.Height), propAt);
            _specialAwardIcon.Node.Active = true;
            if (description != null) _speicalAwardDes.text = description;
        }
        (_speicalAwardDes.Node.Active, _specialAwardOfCarDes.Node.Active) = (!isCar, isCar);
    }

    void onClickCloseBtn()
    {
        ModelsBehind.Show();
        close();
    }
}

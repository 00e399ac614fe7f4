/*
 * Draws one day of the sign-in and lets the player take it. The constructor lays out what stays
 * the same, while refresh reads the state from the sign-in rules and can be called again at any
 * time. A press signs the day or explains the refusal, then has SignInView choose the day, which
 * refreshes all cells.
 */
using System.Numerics;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>One of the seven days: shut, ready to be taken, or taken.</summary>
public sealed class SignInDayCell
{
    static readonly Vector2 carSize = new(177.5f, 100), carAt = new(-5, 6), drawSize = new(61.2f), exchangeSize = new(64.4f, 88.9f);

    readonly SignInView _signInView;
    readonly int _day;
    readonly SignInData _data;
    readonly Node _received, _canReceive;
    readonly Button _dayBtn;
    readonly Image _reward, _peopleOfCanreceive, _people1OfDontReceive;

    static SignInBiz rules => BusinessManager.Instance._signInBiz;

    public SignInDayCell(SignInView view, Node root, int day)
    {
        (_signInView, _day, _data) = (view, day, DaoManager.Instance._signInDao._signInMap[(byte)day]);
        (_received, _canReceive) = (root.Need("Received")!, root.Need("CanReceive")!);
        _dayBtn = root.Need("Btn")!.Get<Button>()!;
        _reward = root.Need("Reward")!.Get<Image>()!;
        _peopleOfCanreceive = _canReceive.Need("Icon1/Person")!.Get<Image>()!;
        _people1OfDontReceive = root.Need("DontReceive/Icon1/Person")!.Get<Image>()!;
        UIHelper.addListener(_dayBtn, onBtnClick);
        // Answers presses that the button turns down; these explain but don't change the chosen
        // day.
        _dayBtn.Refused += explain;
        layout();
    }

    void layout()
    {
        (_peopleOfCanreceive.Sprite, _people1OfDontReceive.Sprite) = (picture("qianDao_xiaoRen.png"), picture("qianDao_xiaoRen1.png"));
        // An ordinary day shows the little person, a special day the picture of its first special
        // award.
        _peopleOfCanreceive.Node.Active = _people1OfDontReceive.Node.Active = !_data._isSpecialDay;
        _reward.Node.Active = false;
        if (_data._isSpecialDay && _data._speicalAwardsMap.Count > 0) showSpecial(_data._speicalAwardsMap.Keys.First());
    }

    static Sprite? picture(string name) => TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_SIGNIN_UI_PATH, name);

    void showSpecial(PropType award)
    {
        if (rules.isContainCar(award))
        {
            (_reward.Rect.Size, _reward.Rect.Offset) = (carSize, carAt);
            showCar(_reward, award);
            return;
        }
        string name = DaoManager.Instance._propDao._propMap[award]._icon2;
        _reward.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.PROP_PATH, name);
        // Two icons have fixed sizes, such as 61.2 by 61.2 for drawSize; others keep the size of
        // their sprite, which therefore must exist.
        _reward.Rect.Size = name switch { "icon_chouJiangJuan.png" => drawSize, "icon_duiHuanJuan2.png" => exchangeSize, _ => _reward.Sprite!.Size };
        _reward.Node.Active = true;
    }

    /// <summary>The car that an award brings, as it comes; drawn until its photo is there.</summary>
    internal static void showCar(Image image, PropType award)
    {
        var prop = DaoManager.Instance._propDao._propMap[award];
        // The catalogue picture has to be set before CarPhoto.Show, which remembers the image's
        // sprite and puts the photo in only while that sprite is still there.
        image.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.PROP_PATH, prop._icon2);
        image.Node.Active = true;
        CarPhoto.Show(image, BusinessManager.Instance._mountBiz.getCarInfoByID((short)prop._refId), CameraType.Loading);
    }

    public void refresh()
    {
        bool isSigned = rules.isSignedDay(_day);
        _received.Active = isSigned;
        // The button and the ready mark share one value: not signed yet, signing still possible,
        // and this is the day whose turn it is.
        _dayBtn.Interactable = _canReceive.Active = !isSigned && rules.isCanSignInToady() && rules.isToday(_day);
        if (!isSigned) return;
        // A taken day drops its prize picture and shows the person, even if it is a special day,
        // which layout had set the other way round.
        _reward.Node.Active = false;
        _people1OfDontReceive.Node.Active = true;
    }

    void onBtnClick()
    {
        // Since it was drawn the day may have gone.
        if (rules.isCanSignInToady() && rules.isToday(_day)) signIn();
        else explain();
        // This redraws every cell, so a day that was just signed turns to received.
        _signInView.chooseDay(_day);
    }

    /// <summary>At most one day can be taken; the others say why not.</summary>
    void explain()
    {
        // A day that isn't signed gets the same answer whether it is past or still to come.
        short why = rules.isSignedDay(_day) ? CommonDao.SIGN_IN_TODAY_RECEIVED : CommonDao.SIGN_IN_DAY_CANNOT_RECEIVE;
        CommonViewManager.Instance.showTip(why);
    }

    void signIn()
    {
        var awards = BusinessManager.Instance._userBiz.combinePropMap(_data._speicalAwardsMap, _data._moneyAwardsMap, _data._propAwardsMap);
        // A car that the player has already doesn't come again.
        foreach (var award in awards.Keys)
            if (DaoManager.Instance._propDao.carOf(award) is { } car && BusinessManager.Instance._mountBiz.isOwnOneCar(car._carId)) awards.Remove(award);
        // The filtered awards go only to showAward, as signIn gets nothing but the day. Ownership
        // is checked before this call, because afterwards the day's own car could count as owned
        // and vanish from the display.
        rules.signIn(_day);
        PayBiz.showAward(awards);
        LobbyBar.Refresh();
    }
}

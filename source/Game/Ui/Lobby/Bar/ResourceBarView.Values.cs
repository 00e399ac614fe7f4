/*
 * Fills the bar with the player's values. init calls findValues first to cache the prefab's
 * widgets, then showValues to write them a first time; later the event handler calls single
 * refresh methods as things change. The two counters show whatever kinds _resLeftType and
 * _resRightType hold, so these must be set before showValues. The rating is kept in the user
 * entity: refreshPRValue recalculates it, while refreshNumsOfGoldAndAsset only prints what is
 * stored.
 */
using System.Numerics;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

public sealed partial class ResourceBarView
{
    const string Main = "ResourceBarView/Bg/BgMain/InfoBG/";
    /// <summary>A name without a licence before it stands so much further left.</summary>
    const float RoomForLicense = 28;

    /// <summary>
    /// Used for the effect and again for its child, so the offsets add up: without rotation the
    /// child lies at -60 on Z from the anchor.
    /// </summary>
    static readonly Vector3 beforeHead = new(0, 0, -30);

    Image _starPhoto = null!, _licenseGradeIcon = null!, _headPhotoImg = null!, _receiveTip = null!;
    MoneyCounter _goldNum = null!, _assetNum = null!;
    Text _prValue = null!, _playerName = null!, _playerLv = null!;
    Node? _monthCardEffect;
    /// <summary>
    /// The anchor that addMonthCardEffect hangs the effect on.
    /// </summary>
    Node _photoBg = null!;
    float nameAt;
    /// <summary>What the two counters count.</summary>
    PropType _resLeftType, _resRightType;

    readonly Dictionary<byte, LicenseData> _licenseDic = DaoManager.Instance._licenseDao._licenseMap;

    static UserEntity user => EntityManager.Instance._userEntity;
    static TextureAtlasManager atlases => TextureAtlasManager.Instance;

    void findValues()
    {
        (_starPhoto, _headPhotoImg, _photoBg) = (find<Image>(Main + "StarPhoto/StarPhotoBg/Img"), find<Image>(Main + "HeadMask/PlayerHead"), _viewObj.Need(Main + "PhotoBg/MonthCardEffect")!);
        _licenseGradeIcon = find<Image>("ResourceBarView/LicenseGradeIcon");
        _goldNum = new(find<Image>("ResourceBarView/GoldBg/AssetIcon"), find<Text>("ResourceBarView/GoldBg/num"));
        _assetNum = new(find<Image>("ResourceBarView/AssetBg/AssetIcon"), find<Text>("ResourceBarView/AssetBg/num"));
        _prValue = find<Text>("ResourceBarView/Pr/PrNum");
        (_playerName, _playerLv) = (find<Text>("ResourceBarView/PlayerName"), find<Text>(Main + "LvBg/PlayerLv"));
        _receiveTip = find<Image>("ResourceBarView/Reward/Tip");
        // Read before refreshLicenseGradeIcon first moves the name. Each move starts from this
        // value, so repeated refreshes don't add up: from 100 the name goes to 72 without a
        // licence, and stays at 72 the next time.
        nameAt = _playerName.Rect.Offset.X;
    }

    void showValues()
    {
        refreshPlayerInfor();
        refreshStarPhoto(EntityManager.Instance._roleEntity._curRoleId);
        refreshNumsOfGoldAndAsset();
        refreshPRValue();
        if (rules._payBiz.isBuyMonthCard()) addMonthCardEffect();
        refreshLicenseGradeIcon();
        refreshTip();
    }

    // ---- The player

    void refreshPlayerInfor()
    {
        _playerLv.text = $"LV. {rules._roleBiz.getCurRoleLevel()}";
        _playerName.text = Text.Plain(user._name);
    }

    /// <summary>
    /// The role id is the index into _roleList, so the rows must stand in the order of their ids.
    /// </summary>
    void refreshStarPhoto(byte roleId)
        => _starPhoto.Sprite = atlases.loadAtlasSprite(TextureAtlasManager.ATLAS_MAIN_UI_MAIN_VIEW, DaoManager.Instance._roleDao._roleList[roleId]._photoName + ".png");

    /// <summary>Only in the lobby, where the name stands beside it.</summary>
    void refreshLicenseGradeIcon()
    {
        // A level with no row in the map counts as having no licence.
        bool hasLicense = _licenseDic.TryGetValue(user._licenseLevel, out var license);
        _licenseGradeIcon.Node.Active = hasLicense && _bindViewId == ViewConstant.ViewId.MAIN;
        _playerName.Rect.Offset = _playerName.Rect.Offset with { X = hasLicense ? nameAt : nameAt - RoomForLicense };
        if (hasLicense) _licenseGradeIcon.Sprite = atlases.loadAtlasSprite(TextureAtlasManager.ATLAS_LICENSE_UI_PATH, license!._iconFrame);
    }

    /// <summary>Only of those who have one.</summary>
    void getPlayerHead()
    {
        if (user.headURL.Length == 0) return;
        _headPhotoImg.Node.Parent!.Active = true;
        PlayerHead.Show(_headPhotoImg, user.headURL);
    }

    void addMonthCardEffect()
    {
        _monthCardEffect = PrefabPool.Instance.getObject("UI/Prefab/MainScene/Main/HeadUpGradeEffect/Effect_ui_lizi");
        // Without a pooled effect the bar simply goes without one.
        if (_monthCardEffect == null) return;
        _monthCardEffect.SetParent(_photoBg);
        (_monthCardEffect.LocalPosition, _monthCardEffect.LocalScale) = (beforeHead, Vector3.One);
        if (_monthCardEffect.Need("lizi") is { } sparks) (sparks.LocalPosition, sparks.LocalScale) = (beforeHead, Vector3.One);
    }

    /// <summary>
    /// The dot on the reward button sums up the lists behind it: it lights when sign-in is unlocked
    /// and still open today, or when achievements are unlocked and one is finished. A locked
    /// function never lights it.
    /// </summary>
    void refreshTip()
        => _receiveTip.Node.Active = rules._signInBiz.isCanSignInToady() && rules._guideBiz.isUnlockFunction(Function.SIGNIN)
            || rules._guideBiz.isUnlockFunction(Function.ACHIEVEMENT) && rules._achievementBiz.checkIsFinishAchievement();

    // ---- What they have

    void showMoneyOf(int screen)
    {
        // Values of MONEY_SHOWN. 0 gives gold and diamonds, 1 gives MOD and diamonds; another
        // number keeps the present pair and only refreshes the amounts.
        const int lobby = 0, workshop = 1;
        if (screen is lobby or workshop) (_resLeftType, _resRightType) = (screen == workshop ? PropType.MOD : PropType.GOLD, PropType.DIAMOND);
        refreshNumsOfGoldAndAsset();
    }

    void refreshNumsOfGoldAndAsset()
    {
        _goldNum.Show(_resLeftType);
        _assetNum.Show(_resRightType);
        _prValue.text = Amount.Of(user._PRValue);
    }

    void refreshPRValue()
    {
        // The rating is that of the last used car, worked out anew with its parts and stored in
        // the user entity, so that a later refreshNumsOfGoldAndAsset prints the same number.
        var car = EntityManager.Instance._mountEntity.getLastCar();
        rules._mountBiz.getCarPerformanceByMod(car);
        DaoManager.Instance._mountDao.saveLastCar();
        // Goals ask for it: drivers and parts count, not only a new car.
        user._PRValue = car.getPRValue();
        _prValue.text = Amount.Of(user._PRValue);
    }
}

namespace Overdrift.Game;

/// <summary>Connects tables, player state and rules with the moments at which the rest of the game needs them.</summary>
static class GameRules
{
    public static void Connect()
    {
        Moments.Launching = launch;
        Moments.LoadingState = makeState;
        Moments.Leaving = () => rules._roleBiz.saveRole4OlTime();
        AudioManager.IsSoundOpen = () => EntityManager.Instance._userEntity?._isOpenSound ?? true;
        PlatformLinks.Grant = id => rules._payBiz.paySuccess(id);
        PlatformLinks.GrantByCode = id => rules._payOffBiz.googlePay(id);
        PlatformLinks.WeChat = new WeChatAccount();
        LobbyLinks.RoomToReturnTo = () => rules._roomBiz.TakeRoomToReturnTo();
        LobbyLinks.SendGiftCars = GiftCars.Send;
        LobbyLinks.CheckAchievements = () => rules._achievementBiz.checkAll();
        LobbyLinks.HasFailedLicense = () => rules._raceBiz._isLicenseFail;
    }

    static BusinessManager rules => BusinessManager.Instance;

    static void launch()
    {
        DaoManager.Instance.init();
        DaoManager.Instance._commonDao.loadRandomTipData();
    }

    /// <summary>Race set-up reads the player's profile when its rules are made: the state comes first.</summary>
    static void makeState()
    {
        EntityManager.Instance.init();
        rules.init();
        RaceCareer.Current = new PlayersCareer();
        _ = new SaveWatch();
    }
}

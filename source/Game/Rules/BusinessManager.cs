namespace Overdrift.Game;

/// <summary>The rules, one object for each subject. They read the tables and change the player's state; they keep none of their own.</summary>
public sealed class BusinessManager : Singleton<BusinessManager>
{
    public ModBiz _modBiz { get; set; } = null!;
    public UserBiz _userBiz { get; set; } = null!;
    public RoleBiz _roleBiz { get; set; } = null!;
    public LadderBiz _ladderBiz { get; set; } = null!;
    public StageBiz _stageBiz { get; set; } = null!;
    public MountBiz _mountBiz { get; set; } = null!;
    public AchievementBiz _achievementBiz { get; set; } = null!;
    public SignInBiz _signInBiz { get; set; } = null!;
    public RaceBiz _raceBiz { get; set; } = null!;
    public PayBiz _payBiz { get; set; } = null!;
    public GuideBiz _guideBiz { get; set; } = null!;
    public LadderProtocolBiz _ladderProtocalBiz { get; set; } = null!;
    public PayOffLineBiz _payOffBiz { get; set; } = null!;
    public AccountBiz _accountBiz { get; set; } = null!;
    public RoomBiz _roomBiz { get; set; } = null!;

    /// <summary>After the player's state: race set-up reads it when it is made.</summary>
    public void init()
    {
        _modBiz = new();
        _userBiz = new();
        _roleBiz = new();
        _ladderBiz = new();
        _stageBiz = new();
        _mountBiz = new();
        _achievementBiz = new();
        _signInBiz = new();
        _raceBiz = new();
        _payBiz = new();
        _guideBiz = new();
        _ladderProtocalBiz = new();
        _payOffBiz = new();
        _accountBiz = new();
        _roomBiz = new();
    }
}

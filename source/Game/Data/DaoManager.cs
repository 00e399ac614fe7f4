/*
 * Owns one store for each subject of game data and fills them in numbered steps. Call init first,
 * then loadData with each number from FirstStep to LastStep in rising order, since some steps
 * build on what earlier ones have loaded. Steps up to 12 load user data, 13 to 51 mostly tables,
 * 52 to 60 the tutorial and 61 the garage, and 62 ends the loading. The cases hold no loading code
 * of their own: they only choose which methods of the stores run.
 */
namespace Overdrift.Game;

/// <summary>The stores: each holds the tables of one subject and keeps what the player has of it. The loader fills them step by step.</summary>
public sealed class DaoManager : Singleton<DaoManager>
{
    /// <summary>
    /// Bounds for whoever drives the loading, both included. LastStep is also the label of the
    /// closing case, so raising it moves that case along and frees the old number for a new step.
    /// </summary>
    public const int FirstStep = 1, LastStep = 62;

    /// <summary>The tutorial's nine steps come after these.</summary>
    const int BeforeGuide = 51;

    /// <summary>
    /// Null until init has run, though the type says otherwise: null! only quiets the compiler. The
    /// same goes for all the stores below.
    /// </summary>
    public StageDao _stageDao { get; set; } = null!;
    public MountDao _mountDao { get; set; } = null!;
    public UserDao _userDao { get; set; } = null!;
    public ModDao _modDao { get; set; } = null!;
    public LadderDao _ladderDao { get; set; } = null!;
    public RoleDao _roleDao { get; set; } = null!;
    public GuideDao _guideDao { get; set; } = null!;
    public LicenseDao _licenseDao { get; set; } = null!;
    public PropDao _propDao { get; set; } = null!;
    public DeviceDao _deviceDao { get; set; } = null!;
    public CommonDao _commonDao { get; set; } = null!;
    public AchievementDao _achievementDao { get; set; } = null!;
    public StatisticsDao _statisticsDao { get; set; } = null!;
    public SignInDao _signInDao { get; set; } = null!;
    public LotteryDao _lotteryDao { get; set; } = null!;
    public PayDao _payDao { get; set; } = null!;
    public SoundDao _soundDao { get; set; } = null!;
    public CommodityDao _commodityDao { get; set; } = null!;
    public QuickWordDao _quickWordDao { get; set; } = null!;
    public ExperssionDao _experssionDao { get; set; } = null!;

    /// <summary>Makes all stores, empty.</summary>
    public void init()
    {
        // Every call puts new stores in place of the old ones. Loading then has to start over, and
        // a reference taken earlier still points to the old store.
        _stageDao = new();
        _mountDao = new();
        _userDao = new();
        _ladderDao = new();
        _modDao = new();
        _roleDao = new();
        _licenseDao = new();
        _propDao = new();
        _deviceDao = new();
        _commonDao = new();
        _achievementDao = new();
        _statisticsDao = new();
        _signInDao = new();
        _lotteryDao = new();
        _payDao = new();
        _guideDao = new();
        _soundDao = new();
        _commodityDao = new();
        _quickWordDao = new();
        _experssionDao = new();
    }

    /// <summary>One step of loading, small enough for one frame. The player's state comes first, the garage last: it needs all tables.</summary>
    public void loadData(int step)
    {
        // A number without a case, such as 29, does nothing and is no error, so a driver can count
        // straight through the gap.
        switch (step)
        {
            // Accepts 0 as well, though FirstStep is 1. The step itself is passed on, so these
            // numbers cannot be shifted without changing what loadUserData receives.
            case >= 0 and <= 12: _userDao.loadUserData(step); break;
            case 13: _stageDao.loadDataFromMapDataQV(); break;
            case 14: _stageDao.loadDataFromStageDataQV(); break;
            case 15: _stageDao.loadClasicalData(); break;
            case 16: _stageDao.loadItemData(); break;
            case 17: _stageDao.loadKnockoutData(); break;
            case 18: _stageDao.loadLicenseData(); break;
            case 19: _stageDao.loadPursuitData(); break;
            case 20:
                _stageDao.loadTimeData();
                _stageDao.loadPVPAutoDriveData();
                break;
            case 21: _stageDao.loadNpcCarData(); break;
            case 22: _stageDao.loadAIGroupData(); break;
            case 23: _stageDao.loadAIData(); break;
            case 24: _ladderDao.loadDataFromAwardData(); break;
            case 25: _ladderDao.loadDataFromRankingData(); break;
            case 26: _ladderDao.loadLadderRuleData(); break;
            case 27: _ladderDao.loadRaceData(); break;
            case 28: _ladderDao.loadELOData(); break;
            case 30: _ladderDao.loadDataFromRankingAIData(); break;
            case 31:
                _experssionDao.loadData();
                _quickWordDao.loadData();
                _modDao.LoadDataFromQV();
                break;
            case 32:
                _modDao.loadData();
                _commodityDao.loadData();
                break;
            case 33:
                _modDao.loadLotteryData();
                _modDao.loadFirstModPath();
                _modDao.loadIsNewMod();
                _modDao.loadisFirstDebug();
                _modDao.loadSecondModPath();
                _modDao.loadNewMod();
                break;
            case 34:
                _mountDao.loadPVPCarData();
                _mountDao.loadDataFromQv();
                break;
            case 35: _roleDao.loadRoleData(); break;
            case 36: _roleDao.loadRoleUpgradeData(); break;
            case 37: _licenseDao.loadLicenseData(); break;
            case 38: _soundDao.loadDataFromQv(); break;
            case 39: _propDao.loadPropData(); break;
            case 40: _stageDao.loadTextBookData(); break;
            case 41: _deviceDao.loadResolutionData(); break;
            // Until this step the dictionary of texts is empty, and CommonDao.Number and Numbers
            // throw KeyNotFoundException for any id, so no earlier step may ask for one.
            case 42: _commonDao.loadCommonData(); break;
            case 43: _commonDao.loadBadEWordData(); break;
            case 44: _achievementDao.loadDataFromQV(); break;
            // Needs the rows of step 44: with empty tables, only goals found in the save would get
            // a progress entry.
            case 45: _achievementDao.loadData(); break;
            case 46: _payDao.loadPayInfo(); break;
            case 47: _statisticsDao.loadData(); break;
            case 48: _signInDao.loadSignInData(); break;
            case 49: _lotteryDao.loadDataFromQV(); break;
            case 50:
                _userDao.loadDataFromFirstNameQV();
                _userDao.loadDataFromSecondNameQV();
                break;
            case 51: _userDao.loadHeadDataFromQV(); break;
            // Step 52 becomes 1 for loadGuide, and step 60 becomes 9. The range grows with
            // GuideDao.Steps: with ten it would cover 61 too, and the compiler would reject the
            // garage's case below until that one and LastStep move up.
            case > BeforeGuide and <= BeforeGuide + GuideDao.Steps:
                // Without a tutorial these steps still pass, but load nothing, so the numbers
                // after them stay the same.
                if (GuideProcess.IS_HAS_GUIDE) _guideDao.loadGuide(step - BeforeGuide);
                break;
            case 61: _mountDao.loadData(); break;
            case LastStep:
                _guideDao.loadFuction();
                // Comes after everything else in the last step, so a loading that breaks off
                // earlier does not get to this save.
                _userDao.saveOpenedGame(true);
                break;
        }
    }
}

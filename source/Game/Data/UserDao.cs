/*
 * Loads or makes the player's state in numbered steps, and saves its pieces under separate keys.
 * loadUserData asks isKnownPlayer at every step and then follows either the reading or the making
 * path. So saveOpenedGame(true) belongs after step 12: earlier, a new player's remaining steps
 * would switch to reading. On the making path step 1 builds the state in memory and the later
 * steps write it. A wallet put in place through keep saves itself whenever it reports a change.
 */
namespace Overdrift.Game;

/// <summary>Keeps the player's profile and wallet, and makes those of a new player. Also knows names and faces for strangers.</summary>
public sealed class UserDao
{
    public const string KEY_USER = "UserEntity", KEY_PROP = "PropMap", KEY_OPENED_GAME = "IsOpenedGame", KEY_HEAD_POINT = "HeadPoint",
        KEY_PLAYER_NAME = "PlayerName", KEY_PLAYER_ID = "PlayerId", KEY_PR = "UserPR", KEY_GUIDE = "GuideInfo",
        KEY_IS_PlAY_SOUND = "IsPlaySound", KEY_FIRST_RANKING = "IsFirstRanking", KEY_LICENSE_LEVEL = "LicenseLevel",
        KEY_RACE_OPERATE_MODE = "OperateMode";

    const int OneKeyMode = 1, FirstPR = 1000;
    internal const byte TopLicense = 4;

    public List<string> _firstName { get; private set; } = [];
    public List<string> _secondtName { get; private set; } = [];
    public List<HeadData> _head { get; private set; } = [];

    /// <summary>
    /// Both are looked up at each use, because load replaces the user entity and makeNewPlayer
    /// several others.
    /// </summary>
    static EntityManager state => EntityManager.Instance;
    static UserEntity user => state._userEntity;

    /// <summary>Twelve steps: a returning player's state is read, a new player's is made and saved. Until the last table is in, the player stays new.</summary>
    public void loadUserData(int step)
    {
        if (!isKnownPlayer())
        {
            loadDefaultData(step);
            return;
        }
        // Steps 2 and 3 have nothing to do for a returning player, and a number without a case
        // passes silently.
        switch (step)
        {
            case 1: loadProp(); break;
            case 4: loadPlayerName(); break;
            case 5:
                loadSoundState();
                loadOperateMode();
                break;
            case 6: loadPR(); break;
            case 7: loadLicenseLevel(); break;
            case 8: loadGuide(); break;
            case 9: DaoManager.Instance._roleDao.loadData(); break;
            case 10: DaoManager.Instance._stageDao.loadData(); break;
            case 11: DaoManager.Instance._signInDao.loadData(); break;
            case 12:
                DaoManager.Instance._payDao.loadData();
                DaoManager.Instance._ladderDao.loadData();
                OpenPayments.Instance.Load();
                break;
        }
    }

    void loadDefaultData(int step)
    {
        // Step 1 has to come first, since the others write what it makes. Steps 4 and 5 are empty
        // here. The numbers do not match those of the reading path: step 8 writes the stages here
        // but reads the guide there.
        switch (step)
        {
            case 1: makeNewPlayer(); break;
            case 2:
                saveSoundState();
                saveOperateMode();
                break;
            case 3: savePlayerName(); break;
            case 6: saveProp(); break;
            case 7: saveLicenseLevel(); break;
            case 8: DaoManager.Instance._stageDao.saveData(); break;
            case 9: DaoManager.Instance._roleDao.saveData(); break;
            case 10: DaoManager.Instance._signInDao.saveData(); break;
            case 11: DaoManager.Instance._payDao.saveData(); break;
            case 12: DaoManager.Instance._ladderDao.saveData(); break;
        }
    }

    void makeNewPlayer()
    {
        // A save that says so by mistake is not lost.
        if (PlayerPrefsHelper.GetString(MountDao.KEY_MOUNT_OWNCARS) != "") Preferences.KeepCopy();
        OpenPayments.Instance.Forget();
        user._name = UserEntity.defaultName;
        (user._isOpenSound, user._operateMode, user._PRValue, user._licenseLevel) = (true, OneKeyMode, FirstPR, 0);
        // Goes through keep, not a plain assignment, so that the new wallet gets its handlers.
        keep(Wallet.Empty());
        state._roleEntity = new() { _lastSaveTime = (int)DateTimeUtil.GetTimestampSecond() };
        state._roleEntity.Complete();
        state._stageEntity = new();
        state._stageEntity.Complete(DebugConfig.s_maxStageCount);
        state._signInEntity = new();
        state._payEntity = new();
        state._ladderEntity = new();
        // Comes last because it changes the entities made above; any earlier, they would replace
        // what it opened.
        if (DebugConfig.s_isDebugMode) loadTestMode();
    }

    /// <summary>Developers start with everything open.</summary>
    void loadTestMode()
    {
        const int ladderScore = 181, clips = 30;
        user._licenseLevel = TopLicense;
        (state._roleEntity._roleMap[0]._isUnLock, state._roleEntity._roleMap[0]._roleLevel) = (true, RoleInfoEntity.MaxLevel);
        foreach (var stage in state._stageEntity._stageInfoList) stage._isUnlock = true;
        state._ladderEntity._integral = ladderScore;
        user._propMap[UserConstant.PropType.CLIP] = clips;
    }

    public void saveProp() => PlayerPrefsHelper.Save(KEY_PROP, user._propMap);
    /// <summary>
    /// The save holds names and amounts, which Wallet.Of takes together with the rows of the prop
    /// table. Without a save it gets an empty set of amounts.
    /// </summary>
    public void loadProp() => keep(Wallet.Of(PlayerPrefsHelper.Get<Dictionary<string, int>>(KEY_PROP) ?? [], PropDao.Things()));

    /// <summary>Whoever changes the wallet need not think of saving it, nor of what shows it.</summary>
    void keep(Wallet wallet)
    {
        // Assigned before the handlers are added, since saveProp writes whatever user._propMap
        // holds and not the wallet that raised the event. A wallet assigned elsewhere without this
        // method would get neither handler.
        user._propMap = wallet;
        wallet.Changed += saveProp;
        wallet.Changed += refreshScreens;
    }

    /// <summary>
    /// True from the first change in a frame until its refresh begins.
    /// </summary>
    bool isOldShown;

    /// <summary>Once a frame, however much has changed.</summary>
    void refreshScreens()
    {
        // Of three changes in one frame, the first books the refresh and the other two end here.
        if (isOldShown) return;
        isOldShown = true;
        Loop.AtFrameEnd(() =>
        {
            // Cleared before the screens are refreshed, so that a change made during the refresh
            // books another one.
            isOldShown = false;
            LobbyBar.Refresh();
            EventCenter.Instance.send(ViewConstant.ViewId.PERSON, ViewEventConstant.PERSON_REFRESH_STATE);
        });
    }

    /// <summary>The game was opened before, to its last step of loading.</summary>
    public bool isKnownPlayer()
    {
        // The flag is read from the save at each call, so the answer follows the save even after
        // the user entity was replaced.
        loadFisrtGame();
        return user._isOpenedGame;
    }

    /// <summary>
    /// The assignment inside the call sets the flag in memory and in the save together.
    /// </summary>
    public void saveOpenedGame(bool isOpened) => PlayerPrefsHelper.SaveBool(KEY_OPENED_GAME, user._isOpenedGame = isOpened);
    public void loadFisrtGame() => user._isOpenedGame = PlayerPrefsHelper.GetBool(KEY_OPENED_GAME);

    public void saveLicenseLevel() => PlayerPrefsHelper.SaveInt(KEY_LICENSE_LEVEL, user._licenseLevel);
    /// <summary>
    /// The clamp has to come before the cast: a stored 300 becomes 4, while a bare cast to byte
    /// would make it 44.
    /// </summary>
    public void loadLicenseLevel() => user._licenseLevel = (byte)Math.Clamp(PlayerPrefsHelper.GetInt(KEY_LICENSE_LEVEL), 0, TopLicense);

    public void savePlayerName() => PlayerPrefsHelper.SaveString(KEY_PLAYER_NAME, user._name);
    /// <summary>
    /// A missing or empty name gives the default one, so the player's name does not end up blank.
    /// </summary>
    public void loadPlayerName() => user._name = PlayerPrefsHelper.GetString(KEY_PLAYER_NAME) is { Length: > 0 } name ? name : UserEntity.defaultName;

    public void saveSoundState() => PlayerPrefsHelper.SaveBool(KEY_IS_PlAY_SOUND, user._isOpenSound);
    public void loadSoundState() => user._isOpenSound = PlayerPrefsHelper.GetBool(KEY_IS_PlAY_SOUND);

    public void saveOperateMode() => PlayerPrefsHelper.SaveInt(KEY_RACE_OPERATE_MODE, user._operateMode);
    /// <summary>
    /// Keeps the mode at 0 or 1: a stored 7 becomes 1, and a negative number 0.
    /// </summary>
    public void loadOperateMode() => user._operateMode = Math.Clamp(PlayerPrefsHelper.GetInt(KEY_RACE_OPERATE_MODE), 0, OneKeyMode);

    public void savePR() => PlayerPrefsHelper.SaveInt(KEY_PR, user._PRValue);
    public void loadPR() => user._PRValue = PlayerPrefsHelper.GetInt(KEY_PR);

    public void saveGuide() => PlayerPrefsHelper.Save(KEY_GUIDE, state._guideEntity);

    public void loadGuide()
    {
        state._guideEntity = PlayerPrefsHelper.Get<GuideEntity>(KEY_GUIDE) ?? new();
        // Runs for a loaded guide and a new one alike.
        state._guideEntity.initStep();
    }

    public void save() => PlayerPrefsHelper.Save(KEY_USER, user);

    public void load()
    {
        // With nothing saved, the present user and wallet stay as they are.
        if (PlayerPrefsHelper.Get<UserEntity>(KEY_USER) is not { } saved) return;
        state._userEntity = saved;
        // The entity has to be replaced first, because keep writes to the current user. The saved
        // wallet is a new object, and this call gives it the handlers for saving and refreshing.
        keep(saved._propMap);
    }

    public void loadDataFromFirstNameQV() => _firstName = names("System/name_first.qv");
    public void loadDataFromSecondNameQV() => _secondtName = names("System/name_second.qv");
    public void loadHeadDataFromQV() => _head = TableFile.Load<HeadData>("System/head_data.qv");

    /// <summary>
    /// Returns a new list, so loading names again replaces the old ones and does not double them.
    /// </summary>
    static List<string> names(string path) => TableFile.Load<NameData>(path).ConvertAll(row => row._name);
}

/*
 * Runs the licence screen from its opening to the start of a test. init builds the parts through
 * layout, which picks the next licence, and moveIn then brings the screen in and hides the garage
 * behind it. choose is where _curChoose changes, and it brings the texts, marks, start button and
 * car in line with it. startGame enters the race for that level, refuse says why it can't be
 * taken, and close brings the garage back.
 */
namespace Overdrift.Game;

/// <summary>The driving tests: one cell a licence, what the chosen one asks for, and the car that it brings.</summary>
[View(ViewConstant.ViewId.LICENSE)]
public sealed class LicenseView : PopUpBaseView
{
    const int ShowcaseKind = 1;
    /// <summary>Seconds until this screen covers the garage.</summary>
    const float Covers = 0.25f;

    readonly Dictionary<byte, LicenseData> _licenseDic = DaoManager.Instance._licenseDao._licenseMap;
    readonly List<Node> _cellList = [];
    LicenseInfoView _licenseInfoView = null!;
    CarExhibition _carExhibitionView = null!;
    Button _startGameBtn = null!;
    byte _curChoose;

    static RoleBiz roles => BusinessManager.Instance._roleBiz;
    static RaceBiz race => BusinessManager.Instance._raceBiz;

    public override void init()
    {
        // Comes first because it binds _viewObj, which the next lines use.
        layout();
        // Nothing is seen before it moves in.
        _viewObj.Get<Group>()!.Alpha = 0;
        LobbyBar.Tell(ViewEventConstant.RES_BAR_LICENSE);
        startCoroutine(moveIn());
    }

    void layout()
    {
        bindTarget("UI/Prefab/MainScene/License/LicenseView");
        _startGameBtn = find<Button>("Bottom/GoBtn");
        UIHelper.addListener(_startGameBtn, startGame);
        _startGameBtn.Refused += refuse;
        _licenseInfoView = new(_viewObj);
        initCell();
        _carExhibitionView = new(_viewObj.Need("Bottom/TemCar/CarMount")!, ShowcaseKind);
        // Comes last, because choose uses the info view, the cells, the start button and the car
        // made above.
        choose(roles.getNextLicense());
    }

    IEnumerator<object?> moveIn()
    {
        yield return null;
        LobbyBar.Tell(ViewEventConstant.RES_BAR_IN);
        // The screen may have been closed during the frame that was waited for, and its nodes must
        // not be touched then.
        if (!_viewObj.IsAlive()) yield break;
        _viewObj.Get<Animator>()!.Play("Blink");
        yield return Wait.Seconds(Covers);
        // Whoever is on the way back already sees the garage.
        if (_viewObj.IsAlive() && _viewObj.Get<Group>()!.BlocksTouches) MainSceneManager.Current?.hideOrShowGarage(false);
    }

    // ---- The licences -------------------------------------------------------------------------------------------------

    void initCell()
    {
        foreach (var (level, license) in _licenseDic)
        {
            var cell = _viewObj.Need($"Top/LicenseGradeBtn/LicenseGrade_{level}")!;
            cell.Need("Icon")!.Get<Image>()!.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_LICENSE_UI_PATH, license._iconFrame);
            cell.Need("Condition")!.Get<Text>()!.text = license._openDes;
            cell.Need("LicenseName")!.Get<Text>()!.text = license._name;
            bool isPassed = roles.isChallengedLevel(level);
            cell.Need("Passed")!.Active = isPassed;
            // Grey is for a licence that is neither passed nor open now; a passed one keeps its
            // colours whatever isOpen says.
            if (!isPassed && !isOpen(level)) ShaderManager.Instance.openGrayEffect(cell, cascade: true, includeText: false);
            var button = cell.Need("CellBtn")!;
            button.Name = $"{level}";
            UIHelper.addListener(button.Get<Button>()!, () => clickCell(level));
            _cellList.Add(cell);
        }
    }

    void clickCell(byte level)
    {
        // A second press on the chosen cell would only set the same texts and car again.
        if (level != _curChoose) choose(level);
    }

    void choose(byte level)
    {
        _curChoose = level;
        _licenseInfoView.refreshData(level);
        // Cell i stands for level i + 1, so level 3 marks index 2; this holds only while the table
        // lists its levels from 1 upwards without a gap.
        for (int i = 0; i < _cellList.Count; i++) _cellList[i].Need("ChooseMark")!.Active = i + 1 == level;
        _startGameBtn.Interactable = canTake;
        _carExhibitionView.changeCar(level);
    }

    // ---- The test -----------------------------------------------------------------------------------------------------

    static bool isOpen(byte level) => roles.isLicenseInTurn(level) && roles.isCanChallengeByLevel(level);

    /// <summary>Each test is passed once; developers take it as often as they like.</summary>
    bool canTake => isOpen(_curChoose) && (!roles.isChallengedLevel(_curChoose) || DebugConfig.s_isDebugMode);

    void refuse()
    {
        AudioManager.Instance.play(AudioManager.SOUND_BUTTON);
        // Turn is checked first, then the driver: once the licence is in turn and a driver fits,
        // canTake can only have failed because the test was passed before.
        short why = !roles.isLicenseInTurn(_curChoose) ? CommonDao.LICENSE_ORDER
            : roles.isCanChallengeByLevel(_curChoose) ? CommonDao.LICENSE_CHALLENGED
            : CommonDao.LICENSE_CANNOT_CHALLENGE;
        CommonViewManager.Instance.showTip(why);
    }

    void startGame()
    {
        // When the race can't be entered the screen stays as it is, and the music is not stopped.
        if (!race.enterRace(race.initLicense(_curChoose))) return;
        AudioManager.Instance.stop(AudioManager.SOUND_GAME_OUT_BG);
        AudioManager.Instance.play(AudioManager.SOUND_CAR_START);
        NotificationCenter.getInstance().notify(Event.RACE_STATE, RaceControllerBase.GAMESTATE.START);
    }

    // ---- Every frame, and the way back --------------------------------------------------------------------------------

    public override void onUpdate()
    {
        base.onUpdate();
        _carExhibitionView.update(Clock.Delta);
    }

    public override void onReceive(ViewEvent e)
    {
        switch (e._eventType)
        {
            case ViewEventConstant.LICENSE_CLOSE: toMainView(); break;
            // What lies over this screen would have the car drawn over it.
            case ViewEventConstant.LICENSE_HIDE_CAR: _carExhibitionView.show(false); break;
            case ViewEventConstant.LICENSE_SHOW_CAR: _carExhibitionView.show(true); break;
        }
    }

    void toMainView()
    {
        close();
        LobbyBar.Tell(ViewEventConstant.RES_BAR_MAIN);
    }

    public override void close()
    {
        base.close();
        // toMainView comes through here too, so the garage that moveIn hid is shown again on that
        // way out.
        MainSceneManager.Current?.hideOrShowGarage(true);
    }
}

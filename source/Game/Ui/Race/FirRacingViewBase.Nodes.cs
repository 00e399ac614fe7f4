/*
 * Gathers the nodes of the race screen into fields, so that the rest of the class can work with
 * them without searching again. The constructor makes the pieces this kind of race needs, hangs
 * them under the flat stage, looks up the nodes the template always brings, and then hides what
 * this race must not show. init3DTransform comes later and does the same for the leaning panel,
 * relying on what the constructor made. Kind and the stage's number decide what is made or hidden,
 * and setDefaultDelegate binds actions to the buttons found here, so it needs a finished
 * constructor.
 */
namespace Overdrift.Game;

/// <summary>The nodes of the race screen. Each kind of race has pieces of its own; what it lacks is null.</summary>
public sealed partial class FirRacingViewBase
{
    /// <summary>
    /// Folders put before a piece's name: "AccBtn" becomes
    /// "UI/Prefab/RaceScene/StagesConstant2D/AccBtn". The name must therefore match its template
    /// exactly.
    /// </summary>
    const string Pieces2D = "UI/Prefab/RaceScene/StagesConstant2D/", Pieces3D = "UI/Prefab/RaceScene/StagesConstant3D/";

    public Node _transform { get; }
    public Node _stages2D { get; }

    // Buttons. Signs in the corner take a press on their icon as well.
    public Button _brakeLeftButton = null!, _brakeRightButton = null!, _driftLeftButton = null!, _driftRightButton = null!, _dirLeftButton = null!, _dirRightButton = null!;
    /// <summary>
    /// The input half of the class swaps the pictures on these while a button is held, so each icon
    /// must belong to the button it is found with.
    /// </summary>
    public Image _brakeLeftIcon = null!, _brakeRightIcon = null!, _driftLeftIcon = null!, _driftRightIcon = null!, _dirLeftIcon = null!, _dirRightIcon = null!;
    public Button _setButton = null!, _setBtn = null!, _reSetButton = null!, _reSetBtn = null!, _cameraViewButton = null!, _cameraViewBtn = null!;

    /// <summary>
    /// Two different nodes in spite of their names: places are read from _rankList, while
    /// _rankLists is only looked up here.
    /// </summary>
    public Node _resultOfPlayerInfor = null!, _rankList = null!, _rankLists = null!, _attackInfo = null!, _headPoint = null!;
    public Image _playerVictory = null!, _playreFail = null!, _tipOfReverseInfor = null!, _tipOfReverseNum = null!;
    public Text _delay = null!;

    /// <summary>One entry for each car, in the order of places.</summary>
    public readonly List<Text> _rankInfoList = [];
    /// <summary>
    /// Filled in step with _rankInfoList, so one index means the same line in all four. They stay
    /// empty in online races and with a single car.
    /// </summary>
    public readonly List<Image> _rankInfoBgList = [], _rankInfoHeadList = [], _rankInfoEspecialList = [];
    /// <summary>Digits of the number of cars, the last one first.</summary>
    public readonly List<Image> _totalRankList = [];
    /// <summary>The player's own place, and the digits that it can be.</summary>
    public Image? _rankNum;
    public readonly List<Sprite> _currentRankNameList = [];

    // Nitro
    public Node? _accBtn;
    /// <summary>
    /// Null without nitro. setDefaultDelegate may pass them on all the same, because press skips a
    /// button that is null.
    /// </summary>
    public Button? _accLeftButton, _accRightButton;
    public Image? _uiLeftFire, _uiRightFire;

    // Times, stars and count-downs
    public Node? _statisticsInfo, _gameTime, _timeLeft, _timeTip, _itemStatisticsInfo, _progressOfPercentage, _timeCountDownNumInfor, _timeCountDownTen, _knockOut, _itemCountDownNumInfor, _itemCountDownTen;
    /// <summary>
    /// _gametimeNum comes from the GameTime piece in a stage and from GameTimeRoom in an online
    /// race, so whoever writes the time need not know which.
    /// </summary>
    public Text? _gametimeNum, _timeTipCont, _knockOutRank, _percentage;
    public Image? _timeCountDownNum, _knockOutCountDownNum, _knockOutCountDownImg, _youOut, _itemCountDownNum, _victory, _complete, _unCompelet;

    // Items
    public Node? _itemBtn, _effectOfEspecialItemLeft, _effectOfEspecialItemRight, _timeCountDownNumOfEspecialInfo, _timeCountDown2Num;
    public Button? _itemLeftButton, _itemRightButton, _itemLeftLock, _itemRightLock, _itemBtnOfEspecial, _itemBtnOfEspecialLock;
    public Image? _itemLeft, _itemRight, _itemOfEspecial, _timeCountDown1Num0, _timeCountDown2Num0, _timeCountDown2Num00;

    // Cars that steer themselves
    public Node? _autoDrive, _distanceTran;
    /// <summary>
    /// Made in races with items, and in stages only in debug mode; otherwise null, and then no
    /// press is bound to it.
    /// </summary>
    public Button? _autoDriveBtn;
    public Image? _autoDriveIcon;
    public Text? _distanceNum, _disDes;

    // The panel that leans
    public Node _transform3D = null!, _stages3D = null!, _nosPoint = null!, _shake = null!;
    /// <summary>
    /// Null until init3DTransform has run, whatever the kind of race; after that, only what this
    /// kind lacks is null.
    /// </summary>
    public Node? _mathInfo, _circle, _n2o, _tipDistance, _liceseCountDown, _progressTran;
    public Text? _circleInfo, _tipDistanceIfor, _progress;

    /// <param name="screen">What the race screen's flat template made.</param>
    public FirRacingViewBase(Node screen)
    {
        (_transform, _type) = (screen, race._competitionType);
        // Must be set before makePieces, which hangs every flat piece under this node.
        _stages2D = screen.Need("Stages2D")!;
        makePieces();
        findNodes();
        if (Kind.IsOnline)
        {
            // Hiding also silences keys: Escape, R and C first ask whether the pause, reset and
            // camera buttons are active in the tree. The return leaves the lines of places
            // unfilled and the control mode unapplied; applying it would switch the brake or drift
            // buttons on again.
            hide(_reSetButton, _cameraViewButton, _dirLeftButton, _dirRightButton, _brakeLeftButton, _brakeRightButton, _driftLeftButton, _driftRightButton, _setButton);
            return;
        }
        findRankLines();
        // Shows either the brake or the drift buttons, so it has to come before the lessons hide
        // them; the other way round one pair would reappear.
        refreshOperateMode();
        if (race._stageId == FirstLesson)
        {
            // Steering, reset and camera buttons remain. Without the pause button in the tree,
            // Escape no longer opens the menu either.
            hide(_brakeLeftButton, _brakeRightButton, _driftLeftButton, _driftRightButton, _setButton);
            hide(_accBtn, _rankList, screen.Need("SmallMapNode"));
        }
        else if (race._stageId == SecondLesson)
        {
            // Brake and drift buttons stay here, as the control mode left them; only the way to
            // the menu and the places go.
            hide(_setButton);
            hide(_rankList);
        }
    }

    /// <summary>
    /// Skips null, so a caller can name pieces that this kind of race may not have, such as _accBtn
    /// without nitro.
    /// </summary>
    static void hide(params ReadOnlySpan<Node?> nodes)
    {
        foreach (var node in nodes)
            if (node != null) node.Active = false;
    }

    /// <summary>
    /// Unlike the version for nodes, this one takes no null: pass only buttons that findNodes has
    /// filled.
    /// </summary>
    static void hide(params ReadOnlySpan<Button> buttons)
    {
        foreach (var button in buttons) button.Node.Active = false;
    }

    /// <summary>
    /// The tests are independent of each other, so a kind with several traits gets the pieces of
    /// each. Whatever no test makes stays null, which later code uses to tell what the race has.
    /// </summary>
    void makePieces()
    {
        if (Kind.HasNitro)
        {
            _accBtn = piece("AccBtn");
            (_accLeftButton, _accRightButton) = (find<Button>(_accBtn, "AccButtonLeft"), find<Button>(_accBtn, "AccButtonRight"));
            (_uiLeftFire, _uiRightFire) = (find<Image>(_accBtn, "AccButtonLeft/Fire"), find<Image>(_accBtn, "AccButtonRight/Fire"));
        }
        if (Kind.IsStage)
        {
            _statisticsInfo = piece("StatisticsInfo");
            _gameTime = piece("GameTime");
            _gametimeNum = find<Text>(_gameTime, "GameTime/Time");
        }
        if (Kind.IsStage && DebugConfig.s_isDebugMode) makeAutoDrive();
        if (Kind.IsAgainstTheClock)
        {
            _timeCountDownNumInfor = piece("TimeCountDown");
            _timeCountDownNum = find<Image>(_timeCountDownNumInfor, "TimeCountDown/TimeCountDownNum");
            _timeCountDownTen = _timeCountDownNumInfor?.Need("TimeCountDown/TimeCountDownTen");
            _timeLeft = piece("TimeLeft");
            _timeTip = piece("TimeTip");
            _timeTipCont = find<Text>(_timeTip, "TimeTip/Text");
        }
        if (Kind.KnocksOut)
        {
            _knockOut = piece("KnockOUt");
            _knockOutCountDownNum = find<Image>(_knockOut, "KnockOut/KnockOutCountDownNum");
            _knockOutCountDownImg = find<Image>(_knockOut, "KnockOut/KnockOutCountDown");
            _youOut = find<Image>(_knockOut, "KnockOut/YouOut");
            _knockOutRank = find<Text>(_knockOut, "KnockOut/KnockOutRank");
        }
        if (Kind.HasItems)
        {
            makeAutoDrive();
            makeItemPieces();
        }
        if (Kind.ClosesAfterFirst) makeItemCountDown();
        if (Kind.IsOnline)
        {
            _distanceTran = piece("TipDistance");
            (_distanceNum, _disDes) = (find<Text>(_distanceTran, "Distance/Num"), find<Text>(_distanceTran, "Distance/Content"));
            // Another template with the same inner path as GameTime. It is made after the stage's
            // piece, so it would take over both fields if a kind were a stage and online.
            _gameTime = piece("GameTimeRoom");
            _gametimeNum = find<Text>(_gameTime, "GameTime/Time");
        }
    }

    void makeAutoDrive()
    {
        _autoDrive = piece("AutoDrive");
        (_autoDriveBtn, _autoDriveIcon) = (find<Button>(_autoDrive, "AutoDrive"), find<Image>(_autoDrive, "AutoDrive/Icon"));
        // The sign for "off", in agreement with isAuto, which starts as false; onClickAutoCameView
        // swaps it from then on.
        if (_autoDriveIcon != null) _autoDriveIcon.Sprite = sign("biSai_ziDong.png");
    }

    void makeItemPieces()
    {
        _itemBtn = piece("ItemBtn");
        (_itemLeftButton, _itemRightButton) = (find<Button>(_itemBtn, "ItemButtonLeft"), find<Button>(_itemBtn, "ItemButtonRight"));
        (_itemLeft, _itemRight) = (find<Image>(_itemBtn, "ItemButtonLeft/Item"), find<Image>(_itemBtn, "ItemButtonRight/Item"));
        (_itemLeftLock, _itemRightLock) = (find<Button>(_itemBtn, "ItemBtnLeftLock"), find<Button>(_itemBtn, "ItemBtnRightLock"));
        _effectOfEspecialItemLeft = _itemBtn?.Need("ItemButtonLeft/EffectOfEspecialItemLeftBtn");
        _effectOfEspecialItemRight = _itemBtn?.Need("ItemButtonRight/EffectOfEspecialItemRightBtn");
        // Both effects start hidden.
        hide(_effectOfEspecialItemLeft, _effectOfEspecialItemRight);
        (_itemBtnOfEspecial, _itemBtnOfEspecialLock) = (find<Button>(_itemBtn, "ItemBtnOfEspecial"), find<Button>(_itemBtn, "ItemBtnOfEspecialLock"));
        _itemOfEspecial = find<Image>(_itemBtn, "ItemBtnOfEspecial/Item");

        _timeCountDownNumOfEspecialInfo = piece("TimeCountDownOfEspecialItem");
        _timeCountDown1Num0 = find<Image>(_timeCountDownNumOfEspecialInfo, "TimeCountDownOfEspecialItem/TimeCountDownNum0");
        // The two digits lie under a node of their own, apart from the single digit above, so the
        // pair can be switched as one. They are searched from this node, hence the short paths "0"
        // and "00".
        _timeCountDown2Num = _timeCountDownNumOfEspecialInfo?.Need("TimeCountDownOfEspecialItem/TimeCountDown00");
        (_timeCountDown2Num0, _timeCountDown2Num00) = (find<Image>(_timeCountDown2Num, "0"), find<Image>(_timeCountDown2Num, "00"));

        _itemStatisticsInfo = piece("ItemStatisticsInfo");
        _progressOfPercentage = piece("ProgressOfPercentage");
        _percentage = find<Text>(_progressOfPercentage, "ProgressOfPercentage/Percentage1");
    }

    void makeItemCountDown()
    {
        _itemCountDownNumInfor = piece("ItemCountDown");
        _itemCountDownNum = find<Image>(_itemCountDownNumInfor, "ItemCountDown/ItemCountDownNum");
        _itemCountDownTen = _itemCountDownNumInfor?.Need("ItemCountDown/ItemCountDownTen");
        _victory = find<Image>(_itemCountDownNumInfor, "ItemCountDown/Victory");
        _complete = find<Image>(_itemCountDownNumInfor, "ItemCountDown/Complete");
        _unCompelet = find<Image>(_itemCountDownNumInfor, "ItemCountDown/UnComplete");
    }

    /// <summary>
    /// Paths start at the screen itself, not at a made piece. These nodes are expected in every
    /// kind of race, which is why their fields are not nullable.
    /// </summary>
    void findNodes()
    {
        (_resultOfPlayerInfor, _attackInfo, _headPoint) = (_transform.Need("ResultOfPlayer")!, _transform.Need("Attack")!, _transform.Need("HeadPoint")!);
        (_playerVictory, _playreFail) = (need<Image>("ResultOfPlayer/Victory"), need<Image>("ResultOfPlayer/Fail"));
        (_brakeLeftButton, _brakeLeftIcon) = (need<Button>("BrakeLeftButton"), need<Image>("BrakeLeftButton/Icon"));
        (_brakeRightButton, _brakeRightIcon) = (need<Button>("BrakeRightButton"), need<Image>("BrakeRightButton/Icon"));
        (_driftLeftButton, _driftLeftIcon) = (need<Button>("DriftLeftButton"), need<Image>("DriftLeftButton/Icon"));
        (_driftRightButton, _driftRightIcon) = (need<Button>("DriftRightButton"), need<Image>("DriftRightButton/Icon"));
        (_dirLeftButton, _dirLeftIcon) = (need<Button>("LeftButton"), need<Image>("LeftButton/Icon"));
        (_dirRightButton, _dirRightIcon) = (need<Button>("RightButton"), need<Image>("RightButton/Icon"));
        (_setButton, _setBtn) = (need<Button>("SetBtn"), need<Button>("SetBtn/Icon"));
        (_reSetButton, _reSetBtn) = (need<Button>("ResetBtn"), need<Button>("ResetBtn/Icon"));
        (_cameraViewButton, _cameraViewBtn) = (need<Button>("CameraView"), need<Button>("CameraView/Icon"));
        (_tipOfReverseInfor, _tipOfReverseNum) = (need<Image>("TipOfReverse/Tip"), need<Image>("TipOfReverse/TipCountDownNum"));
        _delay = need<Text>("Delay");
        (_rankList, _rankLists) = (_transform.Need("RankList")!, _transform.Need("RankLists")!);
    }

    /// <summary>Who drives alone has no places to look at.</summary>
    void findRankLines()
    {
        if (race._carNum < 2)
        {
            // With 0 or 1 cars the lists stay empty and _rankNum stays null, so code that shows
            // places has to allow for that.
            hide(_rankList);
            return;
        }
        if (_rankList.Need("Place") is { } plate)
        {
            plate.Active = true;
            _rankNum = find<Image>(plate, "Rank");
            // One digit is added, the last of the number.
            _totalRankList.Add(find<Image>(plate, "Total")!);
        }
        for (int i = 0; i < race._carNum; i++)
        {
            // Lines are named "0", "1" and so on, and the first missing one ends the search. With
            // 6 cars and lines "0" to "3" the lists get 4 entries, so go by their length and not
            // by the number of cars.
            if (_rankList.Need($"{i}") is not { } line) return;
            line.Active = true;
            _rankInfoList.Add(find<Text>(line, "Name")!);
            _rankInfoBgList.Add(find<Image>(line, "Bg")!);
            _rankInfoHeadList.Add(find<Image>(line, "HeadFrame/HeadBg/Mask/HeadImg")!);
            _rankInfoEspecialList.Add(find<Image>(line, "EspecialItemIcon")!);
        }
    }

    /// <param name="panel">What the template of the leaning panel made.</param>
    public void init3DTransform(Node panel)
    {
        (_transform3D, _type) = (panel, race._competitionType);
        (_shake, _stages3D, _nosPoint) = (panel.Need("Shake")!, panel.Need("Shake/Stages3D")!, panel.Need("Shake/nos")!);
        if (Kind.CountsLaps)
        {
            _circle = piece3D("Circle");
            _circleInfo = find<Text>(_circle, "Circle/CircleInfo");
        }
        // Follows the nitro buttons made by the constructor instead of asking Kind again, so the
        // gauge appears only where there is a button to go with it.
        if (_accBtn != null) _n2o = piece3D("N2O");
        if (Kind.HasOneToCatch)
        {
            _tipDistance = piece3D("TipDistanceOfTheFrontCar");
            _tipDistanceIfor = find<Text>(_tipDistance, "TipDistanceOfTheFrontCar");
        }
        if (Kind.IsTest) _liceseCountDown = piece3D("LicenseCountDown");
        if (Kind.IsOnline)
        {
            _progressTran = piece3D("Progress");
            _progress = find<Text>(_progressTran, "Content");
        }
        _mathInfo = UIHelper.addChild(_nosPoint, "UI/Prefab/RaceScene/nos");
        // Hidden after being made, so the fields stay filled and code that writes to them still
        // works. The second lesson loses only the laps, the first one the nitro gauge as well.
        if (race._stageId is FirstLesson or SecondLesson) hide(_circle);
        if (race._stageId == FirstLesson) hide(_n2o);
    }

    Node? piece(string name) => put(Pieces2D + name, _stages2D);
    Node? piece3D(string name) => put(Pieces3D + name, _stages3D);

    /// <summary>
    /// Gives null when the pool has no such template; find and hide let that null through, so the
    /// piece's fields are simply null too.
    /// </summary>
    static Node? put(string template, Node parent)
    {
        var made = PrefabPool.Instance.getObject(template);
        if (made != null) UIHelper.setParent(UiRect.Of(made), parent);
        return made;
    }

    /// <summary>
    /// Null as soon as the piece, the node or the component is missing, so it can follow piece
    /// directly without a test.
    /// </summary>
    static T? find<T>(Node? above, string path) where T : Component => above?.Need(path)?.Get<T>();
    /// <summary>
    /// The ! only quiets the compiler and checks nothing at run time: the path must exist in the
    /// screen's template.
    /// </summary>
    T need<T>(string path) where T : Component => find<T>(_transform, path)!;

    /// <summary>
    /// Looks up a picture by its file name in the atlas of the race screen; the input half uses it
    /// for pressed and released buttons.
    /// </summary>
    internal static Sprite? sign(string name) => TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_RACE_UI_PATH, name);
}

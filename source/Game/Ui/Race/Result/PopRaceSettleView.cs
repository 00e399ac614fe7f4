/*
 * Builds the result screen ahead of time and runs it from the decision of the race to the way out.
 * onUpdate calls settle as soon as the race controller reports an end; if that has not happened,
 * the END_GAME event does it in onReceive, which also shows the view and starts the intro. When
 * onUpdate finds the intro played through, showResult fills in rows, awards and stars and starts
 * the next animation, whose events make starLands light the stars. isLeaving is shared by the ways
 * out, so that a second press does not start another scene change.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// The result of a stage: stars, what the player did on the road, and the gold for it. It waits hidden through the race.
/// Stars and gold are the player's as soon as the race is decided, whatever is pressed then; all that moves afterwards only shows them.
/// </summary>
[View(ViewConstant.ViewId.RACESETTLE, Stays = true)]
[OpensWith(EventDataKey.RACE_STAGE_ID, (byte)1)]
public sealed partial class PopRaceSettleView : PopUpBaseView
{
    const string Intro = "Am_RaceSettle_Star";
    const float TwinkleTime = 3, StarGap = 15;
    const int RaceAdvert = 21, Lost = 0x33426F;

    readonly List<StageData> _stageDataList = DaoManager.Instance._stageDao._stageList;
    readonly StageBiz _stageBiz = BusinessManager.Instance._stageBiz;
    readonly List<RaceSettleStatisticsInfo> _statisticsInfoList = [];
    readonly List<RaceSettlePropInfo> _PropInfoList = [];
    /// <summary>
    /// These arrays have one place per possible star and are filled by the index of the pass
    /// condition, so a stage must not have more conditions than StageInfoEntity.Stars.
    /// </summary>
    readonly Image[] _starLeft = new Image[StageInfoEntity.Stars], _starRight = new Image[StageInfoEntity.Stars];
    readonly Node[] _starRightTr = new Node[StageInfoEntity.Stars];
    readonly Text[] _statistics = new Text[StageInfoEntity.Stars];

    StageData _stageData = null!;
    Node _rightContent = null!, _leftContent = null!, _confetti = null!;
    Text _tip = null!;
    Button _screenBtn = null!, _nextBtn = null!;
    Image _playerResultPass = null!, _playerResultUnPass = null!, _band = null!;
    Animator _resourceBarAm = null!;
    byte _stageId;
    float _twinkleValue;
    /// <summary>
    /// The direction of the twinkle: 1 while the tip fades in, -1 while it fades out.
    /// </summary>
    int _isZ = 1;
    /// <summary>
    /// True as long as the result is still to be filled in; showResult clears it, which keeps
    /// onUpdate from filling it in again on the next frame.
    /// </summary>
    bool _isAnimOver = true;

    Just4Test? race;
    /// <summary>There when the result is to be shown.</summary>
    RaceStatistics? _raceStatistics;
    bool[]? _stars;

    /// <summary>The total at the foot of the awards.</summary>
    internal CountUp _totalMoneyNum { get; private set; } = null!;
    /// <summary>What this race has paid.</summary>
    internal int _totalGold { get; private set; }

    static StageConstant.CompetitionType type => BusinessManager.Instance._raceBiz._competitionType;

    public override void init()
    {
        race = Scenes.FindAll<Just4Test>().FirstOrDefault();
        _stageId = _bundleData!.GetByte(EventDataKey.RACE_STAGE_ID);
        // Stage ids count from 1, list places from 0.
        _stageData = _stageDataList[_stageId - 1];
        bindTarget("UI/Prefab/RaceScene/RaceSettle/RaceSettle");
        _screenBtn = find<Button>("ScreenBtn");
        UIHelper.addListener(_screenBtn, onScreen);
        _nextBtn = find<Button>("NextBtn");
        UIHelper.addListener(_nextBtn, goOn);
        listen("HomeBtn", toMainScene);
        (_rightContent, _leftContent) = (_viewObj.Need("Middle/Right/ScrollView/Content")!, _viewObj.Need("Middle/Left/ScrollView/Content")!);
        _totalMoneyNum = find<CountUp>("Middle/Left/Total/TotalMoneyNum");
        _tip = find<Text>("Bottom/Tip");
        (_playerResultPass, _playerResultUnPass) = (find<Image>("Top/PlayerResult/Pass"), find<Image>("Top/PlayerResult/NoPass"));
        (_band, _confetti) = (find<Image>("Top/Band"), _viewObj.Need("Confetti")!);
        _resourceBarAm = _viewObj.Get<Animator>()!;
        _resourceBarAm.Reached += starLands;
        initConditions();
        initTtansformInfo();
        initTransformIcon();
        hide();
    }

    void initConditions()
    {
        bool chinese = DebugConfig.language == SettingConstant.LanguageType.CHINESE;
        for (int i = 0; i < _stageData._passCondition.Count; i++)
        {
            _starLeft[i] = find<Image>($"Top/Star/Star{i}/Star");
            _starRightTr[i] = _viewObj.Need($"Top/StatisticsInfo/StarBg{i}")!;
            _starRight[i] = _starRightTr[i].Need("Star")!.Get<Image>()!;
            _statistics[i] = find<Text>($"Top/StatisticsInfo/Statistics{i}");
            _statistics[i].text = (chinese ? _stageData._cnconditionDesArr : _stageData._enconditionDesArr)[i];
        }
    }

    void initTtansformInfo()
    {
        for (int i = 0; i < _stageData._resultStatisticsDesArr.Length; i++)
        {
            // One text holds the label in several languages, parted by semicolons and picked by
            // the number of the language: of "a;b", language 1 takes "b". A language without a
            // part gets an empty label.
            string[] label = QVParseUtil.parseStringArray(_stageData._resultStatisticsDesArr[i], ';') ?? [];
            var row = new RaceSettleStatisticsInfo
            {
                _resultStatisticsDes = label.ElementAtOrDefault((int)DebugConfig.language) ?? "",
                _resultStatisticsType = _stageData._resultStatisticsArr[i],
            };
            row.init(_stageId, _rightContent);
            _statisticsInfoList.Add(row);
        }
    }

    void initTransformIcon()
    {
        foreach (var award in _stageData._passAward.Keys)
        {
            // The kind of award is set before init, which looks up name and picture by it.
            var icon = new RaceSettlePropInfo { _iconType = award };
            icon.init(this, _stageId, _leftContent);
            _PropInfoList.Add(icon);
        }
    }

    // ---- The race ends ------------------------------------------------------------------------------------------------

    public override void onReceive(ViewEvent e)
    {
        // Once statistics are held, a further END_GAME changes nothing and does not start the
        // intro anew.
        if (e._eventType != ViewEventConstant.END_GAME || _raceStatistics != null) return;
        _raceStatistics = e._bundleData.GetObject(EventDataKey.RACE_STATISTICS) as RaceStatistics;
        settle(_raceStatistics);
        if (_stars is [false, ..]) _band.Color = Colors.Hex(Lost);
        show();
        _resourceBarAm.Play(Intro);
        startCoroutine(layOut());
    }

    /// <summary>Gives the player what the race was worth, once.</summary>
    void settle(RaceStatistics? statistics)
    {
        // _stars doubles as the mark that the race is settled. onUpdate comes here on every frame
        // after the end, and without this check the gold would be given each time.
        if (statistics == null || _stars != null) return;
        _stars = _stageBiz.getCurStarArr(statistics, _stageId);
        // A stage without awards pays nothing, and _totalGold stays 0.
        if (_PropInfoList.Count > 0) _totalGold = _stageBiz.gainTotalResultAwardGlod(_stageId, statistics._finalRank, type, statistics);
    }

    /// <summary>Conditions end at the band's right end, each with its star before it.</summary>
    IEnumerator<object?> layOut()
    {
        yield return null;
        // A frame has passed since the coroutine began, and the view may have gone with its scene.
        if (!_viewObj.IsAlive()) yield break;
        for (int i = 0; i < _stageData._passCondition.Count; i++)
        {
            var text = _statistics[i].Rect;
            text.Width = _statistics[i].MeasuredWidth;
            // With a text 100 wide, the text is set to -50 and its star to -115, which leaves the
            // gap of 15 between them.
            text.Offset = text.Offset with { X = -text.Width / 2 };
            var star = UiRect.Of(_starRightTr[i]);
            star.Offset = star.Offset with { X = -(text.Width + StarGap) };
        }
    }

    public override void onUpdate()
    {
        base.onUpdate();
        // The controller may be missing, or the player's car may have no statistics yet; settle
        // ignores null, and the next frame tries again.
        if (race?.controller is { _isGameEnd: not 0 } decided) settle(decided.getPlayerCar()?.getStatistics());
        if (_isAnimOver && _resourceBarAm.IsIn(Intro) && _resourceBarAm.Progress > 1) showResult();
        if (_raceStatistics == null) return;
        if (ResultKeys.SayYes(_nextBtn)) goOn();
        else if (ResultKeys.Press(_screenBtn)) onScreen();
    }

    void showResult()
    {
        _isAnimOver = false;
        if (_raceStatistics == null) return;
        refreshSettleData();
        openBlur();
        // _stars is set here, because settle fills it whenever there are statistics.
        if (_stars![0]) BusinessManager.Instance._payBiz.adShow(RaceAdvert, true);
    }

    void refreshSettleData()
    {
        foreach (var row in _statisticsInfoList) row.refreshStatisticsInfo(_raceStatistics!);
        foreach (var icon in _PropInfoList) icon.refreshPropInfo(_raceStatistics!);
        changeStarState(_stars!);
    }

    void changeStarState(bool[] stars)
    {
        bool passed = stars[0];
        (_playerResultPass.Node.Active, _playerResultUnPass.Node.Active) = (passed, !passed);
        for (int i = 0; i < _stageData._passCondition.Count; i++)
        {
            // A lost race has no stars, but what was reached in it stays said.
            bool reached = _stageBiz.isGainStar(_raceStatistics!, _stageData._passCondition[i]);
            // The star in the row shows at once, while its big counterpart stays dark until
            // starLands or finishStars lights it.
            _starRight[i].Node.Active = stars[i];
            _starLeft[i].Node.Active = false;
            _starRightTr[i].Find("Reached")?.Active = reached && !stars[i];
            (_statistics[i].Bold, _statistics[i].Alpha) = (reached, reached ? 1 : 0.7f);
        }
        // The widths are measured again, now that the texts have their final weight.
        startCoroutine(layOut());
        showWhatComesNext(passed);
        int count = _stageBiz.getStarCount(stars);
        // The number of stars picks the animation: two stars play "Am_RaceSettle_Star2".
        _resourceBarAm.Play(passed ? $"{Intro}{count}" : "Am_RaceSettle_Fail");
    }

    /// <summary>The won stars come down in the order of their places; each sounds a whole tone higher.</summary>
    void starLands(string star)
    {
        // The event carries the number of the landing as text, counted over won stars only. With
        // the first and third star won, number 1 skips the second place and lights the third. Text
        // that is not a whole number would throw here.
        int number = int.Parse(star), place = -1;
        for (int i = 0; i < StageInfoEntity.Stars; i++)
            if (_stars![i] && ++place == number) land(_starLeft[i].Node, number);
        if (number == StageInfoEntity.Stars - 1) _confetti.Active = true;
    }

    void land(Node star, int number)
    {
        star.Active = true;
        star.Parent!.Get<Animator>()!.Play("Land");
        // The star is lit and moving by now, so switching sound off costs only the tone. The
        // pitches for numbers 0, 1 and 2 are 1, about 1.12 and about 1.26.
        if (!AudioManager.IsSoundOpen) return;
        var voice = star.Get<Voice>()!;
        (voice.Clip, voice.Pitch) = (AudioManager.Instance.getAudioSource(AudioManager.SOUND_ITEM_PICK_UP).Clip, MathF.Pow(2, number / 6f));
        voice.Play();
    }

    void openBlur()
    {
        show();
        showCarProductView();
    }

    // ---- On -----------------------------------------------------------------------------------------------------------

    /// <summary>Whoever cannot wait sees everything at once with the first tap, and leaves with the next.</summary>
    void onScreen()
    {
        // The first tap moves the intro just past its end, since onUpdate waits for a progress
        // greater than 1 and exactly 1 would not do. The result is then filled in by the next
        // onUpdate. A tap while the stars are still coming down finishes them, and one after that
        // leaves.
        if (_isAnimOver) _resourceBarAm.Play(Intro, 1.01f);
        else if (!_resourceBarAm.Done) finishStars();
        else toMainScene();
    }

    void finishStars()
    {
        // The running state is replayed from its end, whichever it is, so that Done can hold for
        // the next tap. The won stars are lit directly, without waiting for starLands.
        string state = _resourceBarAm.State;
        for (int i = 0; i < StageInfoEntity.Stars; i++)
            if (_stars![0] && _stars[i]) _starLeft[i].Node.Active = true;
        _resourceBarAm.Play(state, 1);
        foreach (var amount in _viewObj.GetAll<CountUp>()) amount.Finish();
    }

    bool isLeaving;

    void toMainScene()
    {
        if (isLeaving) return;
        // Set before loading, so that goOn, a late offer and another tap all find the screen on
        // its way out.
        isLeaving = true;
        SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE);
    }

    public override void onFixedUpdate()
    {
        base.onFixedUpdate();
        tipTwinkle();
    }

    void tipTwinkle()
    {
        // Each step adds its share of three seconds, so fading in and out again takes six. The
        // clamp gives exactly 0 or 1 at the ends, which makes the comparison below reliable.
        _twinkleValue = Maths.Clamp01(_twinkleValue + _isZ * Clock.StepTime / TwinkleTime);
        if (_twinkleValue is 0 or 1) _isZ = -_isZ;
        _tip.Color = Vector4.One with { W = _twinkleValue };
    }
}

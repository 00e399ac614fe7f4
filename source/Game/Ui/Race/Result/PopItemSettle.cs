/*
 * Sends the finishing order to the ladder server and shows the outcome once it answers, or once
 * patience runs out. ITEM_SETTLE starts the request and the waiting coroutine; the answer or the
 * timeout ends in dealEnd, which fills the texts, works out the grade steps and sets _isFinish.
 * Only then does onUpdate play one step after another and accept the key to leave. An answer after
 * the timeout runs dealEnd again and overwrites what was shown.
 */
namespace Overdrift.Game;

/// <summary>
/// The result of a ranked item race. It waits hidden until the ladder has settled it, then shows who finished how, what was
/// won, and lets the grade's stars come or go one by one.
/// </summary>
[View(ViewConstant.ViewId.ITEM_SETTLE, Stays = true)]
public sealed class PopItemSettle : PopUpBaseView
{
    const int Rows = 6, FullGrade = 3, RaceAdvert = 22;
    const float ReadFor = 1, StepTime = 0.5f, CountTime = 0.6f;
    /// <summary>Seconds after which a ladder that does not answer keeps nobody here.</summary>
    const float Patience = 10;
    const string Comes = "Am_ItemSettle_Star", Goes = "Am_ItemSettle_Star_out", Rests = "Am_ItemSettle_Star_idle";

    sealed record ItemSettleRankInfo(Node _isPlayer, Text _name, Text _time, Text _rank);

    readonly List<ItemSettleRankInfo> _rankInfo = [];
    /// <summary>The ladder score before the race.</summary>
    readonly int oldInter = state._integral;

    Text _glod = null!, _refit = null!, _integral = null!;
    Image _startLevel = null!, _endLevel = null!;
    ItemEndData? _endData;
    EndAward _endInfo = new();
    List<SmallGradeData> data = [];
    int _index;
    float _timer, _aniTimer;
    bool _isFinish, _isLeaving, isAnswered;

    static LadderEntity state => EntityManager.Instance._ladderEntity;
    static LadderBiz ladder => BusinessManager.Instance._ladderBiz;

    /// <summary>
    /// A change of 0 is no rise: once answered, +0 counts as a defeat.
    /// </summary>
    bool isRising => _endInfo.addIntegral >= 1;
    /// <summary>
    /// Needs _endData, so it may only be read after ITEM_SETTLE. A time of 0 or less means the car
    /// did not finish.
    /// </summary>
    bool hasArrived => _endData!._rank.Exists(static car => isPlayer(car) && car._time > 0);
    /// <summary>By the points; while no server has given any, whoever has arrived has not lost.</summary>
    bool hasWon => isAnswered ? isRising : hasArrived;

    public override void init()
    {
        bindTarget("UI/Prefab/RaceScene/ItemSttle/ItemSettle");
        (_glod, _refit, _integral) = (find<Text>("Glod/Num"), find<Text>("Refit/Num"), find<Text>("intergral"));
        (_startLevel, _endLevel) = (find<Image>("Start/Cup"), find<Image>("End/Cup"));
        for (int i = 1; i <= Rows; i++)
        {
            string row = $"Rank/RankItem{i}/";
            _rankInfo.Add(new(_viewObj.Need(row + "Player")!, find<Text>(row + "Name"), find<Text>(row + "Time"), find<Text>(row + "Rank")));
        }
        hide();
    }

    public override void finish()
    {
        D.i("jump to main scene");
        listen("Btn", toMainScene);
    }

    // ---- The race ends, the ladder answers ----------------------------------------------------------------------------

    public override void onReceive(ViewEvent e)
    {
        // Only the first ITEM_SETTLE counts, so a race isn't sent to the ladder twice. An answer
        // is ignored until there is an _endData to show with it.
        if (e._eventType == ViewEventConstant.ITEM_SETTLE && _endData == null)
        {
            _endData = (ItemEndData)e._bundleData.GetObject()!;
            startCoroutine(waitForLadder());
            NetworkManager.Instance._tcp!._ladderHandler.settleAccounts(_endData);
            BusinessManager.Instance._payBiz.adShow(RaceAdvert, true);
        }
        else if (e._eventType == ViewEventConstant.ITEM_SETTLE_RESPOND && _endData != null)
        {
            // Set before dealEnd, because hasWon switches from arrival to points with it.
            isAnswered = true;
            _endInfo = ladder.LadderSettleRespMsgToEnd((LadderSettleRespMsg)e._bundleData.GetObject()!);
            dealEnd();
        }
    }

    IEnumerator<object?> waitForLadder()
    {
        // Measured in unscaled time, so a stopped game clock can't stretch the ten seconds.
        double end = Clock.UnscaledNow + Patience;
        yield return Wait.Until(() => _isFinish || Clock.UnscaledNow > end);
        // Either the answer was faster or the view is gone; in both cases the timeout has nothing
        // to show.
        if (_isFinish || !_viewObj.IsAlive()) yield break;
        dealEnd();
        CommonViewManager.Instance.showTip("服务器没有回应，奖励稍后送到");
    }

    void dealEnd()
    {
        // _isFinish comes last, since onUpdate steps through data as soon as it is set.
        setInfo();
        calculateAnimation();
        _isFinish = true;
    }

    void setInfo()
    {
        // Beyond the end of the list ElementAtOrDefault gives null, which hides the row: with four
        // cars, rows 5 and 6 disappear.
        for (int i = 0; i < _rankInfo.Count; i++) showRow(_rankInfo[i], _endData!._rank.ElementAtOrDefault(i));
        int gold = _endInfo.gold, extra = _endInfo.extraGold, refit = _endInfo.refit;
        Tween.Run(_glod, CountTime, Ease.Out, share => _glod.text = $"x{gold * share:0}({signed(extra, 1)})");
        Tween.Run(_refit, CountTime, Ease.Out, share => _refit.text = $"x{refit * share:0}");
        _integral.text = $"积分<color=#ffaa00ff>{oldInter}（{signed(_endInfo.addIntegral, 0)}）</color>";
        // An answer that comes after all corrects what was shown without it.
        (_viewObj.Need("Top/Victory")!.Active, _viewObj.Need("Top/Defeat")!.Active) = (hasWon, !hasWon);
        bool isFirst = _endData!._rank.FirstOrDefault() is { } first && isPlayer(first);
        // Three words for two outcomes: first place, merely arrived, or not arrived. Confetti
        // needs both first place and a win.
        find<Image>("Top/Victory").Sprite = Sprites.Find(isFirst ? "word-win" : hasArrived ? "word-finish" : "word-fail");
        _viewObj.Need("Confetti")!.Active = hasWon && isFirst;
        show();
        showGrades();
        AudioManager.Instance.stopBG();
        AudioManager.Instance.play(hasWon ? AudioManager.SOUND_WIN_SETTLE : AudioManager.SOUND_FAIL_SETTLE);
    }

    /// <summary>
    /// plusFrom decides whether zero gets a sign: extra gold of 0 reads "0" with a 1 here, a score
    /// change of 0 reads "+0" with a 0. Negative numbers bring their own minus.
    /// </summary>
    static string signed(int number, int plusFrom) => number >= plusFrom ? $"+{number}" : $"{number}";

    static bool isPlayer(PlayRankInfo car) => car._id == EntityManager.Instance._userEntity.uid.ToString();

    static void showRow(ItemSettleRankInfo row, PlayRankInfo? car)
    {
        // The parent is the whole row; the node itself only marks the player.
        row._isPlayer.Parent!.Active = car != null;
        if (car == null) return;
        row._name.text = Text.Plain(car._name);
        row._time.text = car._time > 0 ? DateTimeUtil.getSecondToFormatTime(car._time, new()) : "未完成";
        row._isPlayer.Active = isPlayer(car);
        if (isPlayer(car)) row._name.Color = row._time.Color = row._rank.Color = Colors.Hex(0);
    }

    /// <summary>Settles a race without the ladder's answer: the player wins or loses points against each of the others.</summary>
    public static int getIngeral(ItemEndData end, PlayRankInfo player, int rank, bool isBreak)
    {
        // Adds up one score per opponent, with the player's own entry as 0, so six cars give five
        // duels. Places are counted from 1. After a break the player counts as not finished and
        // each other car as finished, whatever their times say. protect has the last word on the
        // sum.
        int change = ladder.protect(end._rank.Select((other, place) => other == player ? 0
            : ladder.getScore(player._integral, rank, other._integral, place + 1, !isBreak && player._time > 0, isBreak || other._time > 0)).Sum());
        // More than a calculation: the change is also handed to updateScore before it is returned.
        ladder.updateScore(change);
        return change;
    }

    // ---- The way along the ladder -------------------------------------------------------------------------------------

    static Sprite? cupOf(int score)
        => ladder.getLevelData(score) is { } tier ? PrefabPool.Instance.getPrefab<Sprite>("UI/Texture/MainScene/Ladder/" + tier._tex) : null;

    /// <summary>
    /// The slot and the star inside it share the number, as in "End/2/2". Null if the side has no
    /// such star.
    /// </summary>
    Node? star(string side, int number) => _viewObj.Find($"{side}/{number}/{number}");

    void showGrades()
    {
        // A negative star count is treated as 0.
        int stars = Math.Max(ladder.getStar(oldInter), 0), now = oldInter + _endInfo.addIntegral;
        _startLevel.Sprite = _endLevel.Sprite = cupOf(oldInter);
        // Without stars only node 0 is lit; with two, nodes 1 and 2. Both sides begin with the old
        // grade, because the end side is then animated from there.
        for (int number = stars == 0 ? 0 : 1; number <= stars; number++)
            foreach (string side in (ReadOnlySpan<string>)["Start", "End"])
                if (star(side, number) is { } shown) shown.Active = true;
        // The arrow appears only if the cup or the star count differs; points gained within the
        // same star show neither.
        bool changes = cupOf(now) != _startLevel.Sprite || ladder.getStar(now) != stars, rises = _endInfo.addIntegral > 0;
        (_viewObj.Need("Up")!.Active, _viewObj.Need("Down")!.Active) = (changes && rises, changes && !rises);
    }

    void calculateAnimation()
    {
        data = ladder.getData(oldInter, oldInter + _endInfo.addIntegral);
        // A rise walks the steps from the first, anything else from the last backwards. With no
        // steps the index is 0 or -1, and nextGrade stops at either.
        _index = isRising ? 0 : data.Count - 1;
    }

    public override void onUpdate()
    {
        base.onUpdate();
        if (!_isFinish) return;
        // Counts only after the result is shown and stops just past ReadFor.
        if (_timer <= ReadFor) _timer += Clock.Delta;
        if ((_aniTimer += Clock.Delta) >= StepTime) nextGrade();
        if (ResultKeys.Press(find<Button>("Btn"))) toMainScene();
    }

    void nextGrade()
    {
        if (_index < 0 || _index >= data.Count) return;
        _aniTimer = 0;
        // The index is compared before it is lowered: at 2 the star moves and 1 follows, at 0 it
        // is shown without moving and -1 ends the run.
        if (isRising) playAni(data[_index++], true, true);
        else playAni(data[_index], false, _index-- >= 1);
    }

    void playAni(SmallGradeData grade, bool rises, bool moves)
    {
        int number = ladder.getNum(grade);
        // Rising to the first star of a grade clears those of the grade before.
        if (rises && number <= 1)
            for (int i = 0; i <= FullGrade; i++) rest(i, false);
        // Falling into a grade from above starts with all three stars lit and node 0 off, so that
        // the third can then go out.
        if (!rises && number == FullGrade)
            for (int i = 0; i <= FullGrade; i++) rest(i, i > 0);
        if (star("End", number) is { } node)
        {
            node.Active = true;
            if (moves) node.Get<Animator>()!.Play(rises ? Comes : Goes);
        }
        // One point above the step's lower bound picks the cup, so the picture follows each step.
        _endLevel.Sprite = cupOf(grade._min + 1);
    }

    void rest(int number, bool shown)
    {
        if (star("End", number) is not { } node) return;
        node.Get<Animator>()!.Play(Rests);
        node.Active = shown;
    }

    // ---- On to the lobby ----------------------------------------------------------------------------------------------

    /// <summary>Whoever still hammers the item buttons stays to read. The log has a line for each press, and one more for the last.</summary>
    void toMainScene()
    {
        D.i($"jump to main scene{_timer}");
        // _timer stands still until the result is shown, so nobody leaves earlier than a second
        // after that. _isLeaving keeps a second press from loading the scene again.
        if (_timer <= ReadFor || _isLeaving) return;
        D.i($"jump to main scene{_timer}");
        _isLeaving = true;
        SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE);
        // Set before the notification, so its listeners already see the flag.
        GuideProcess.isBreak = true;
        NotificationCenter.getInstance().notify(Event.RACE_STATE, RaceControllerBase.GAMESTATE.NOTMATH);
    }
}

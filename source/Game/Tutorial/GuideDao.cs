/*
 * Turns the tutorial tables into lessons, one stage of the work for each call of loadGuide. The
 * calls must go from 1 up to Steps: places come first because pointAt looks them up, then the
 * steps of each kind, then the lessons that pick from them, and last the lessons go into
 * GuideEntity as still to come. loadFuction fills the function map of the same entity and does not
 * depend on that order. Both return at once when it is not the first game.
 */
namespace Overdrift.Game;

/// <summary>What the tutorial teaches and what opens when. Read on a first game only: returning players have theirs in their own state.</summary>
public sealed class GuideDao
{
    /// <summary>Steps of loading the guided tutorial.</summary>
    public const int Steps = 9;

    public Dictionary<int, GuideData> _strongGuide { get; private set; } = [];
    public Dictionary<int, GuideData> _numberGuide { get; private set; } = [];
    public Dictionary<int, GuideData> _softGuide { get; private set; } = [];
    public Dictionary<int, GuideData> _dialogueGuide { get; private set; } = [];
    public Dictionary<int, GuideData> _tipGuide { get; private set; } = [];
    public Dictionary<int, GuideData> _popGuide { get; private set; } = [];
    public Dictionary<int, GuideInfo> _guide { get; private set; } = [];
    /// <summary>Places that steps point at; empty again once the lessons are made.</summary>
    public Dictionary<int, BtnInfo> _btnMap { get; private set; } = [];

    static bool isFirstGame => !BusinessManager.Instance._userBiz.isUnFirstGame();

    /// <summary>
    /// A number outside 1 to Steps does nothing. Each table is keyed by id, and ToDictionary throws
    /// if an id comes twice.
    /// </summary>
    public void loadGuide(int step)
    {
        if (!isFirstGame) return;
        switch (step)
        {
            case 1:
                _btnMap = TableFile.Load<GuideButtonRow>("System/guide_button.qv")
                    .ToDictionary(row => row._id, row => new BtnInfo { _btn = row._btn, _hight = row._hight, _unenble = row._unenble, _isRepeat = row._isRepeat });
                break;
            case 2: _strongGuide = load<GuideHighlightRow>("guide_strong", row => highlight(row, GuideType.STRONG)); break;
            case 3: _numberGuide = load<GuideNumberRow>("guide_number", number); break;
            case 4: _softGuide = load<GuideHighlightRow>("guide_soft", row => highlight(row, GuideType.SOFT)); break;
            case 5: _dialogueGuide = load<GuideDialogueRow>("guide_dialogue", dialogue); break;
            case 6: _popGuide = load<GuidePopRow>("guide_popView", static row => new() { _type = GuideType.POP, _id = row._id, _viewID = row._viewID }); break;
            case 7: _tipGuide = load<GuideTipRow>("guide_tip", tip); break;
            case 8: _guide = TableFile.Load<GuideRow>("System/guide_data.qv").ToDictionary(row => row._guideId, lesson); break;
            // The places are let go here, so a step table loaded after this would find none of its
            // buttons until stage 1 has run again.
            case Steps:
                EntityManager.Instance._guideEntity.init(_guide);
                _btnMap = [];
                D.c("加载引导数据");
                break;
        }
    }

    public void loadFuction()
    {
        if (!isFirstGame) return;
        var state = EntityManager.Instance._guideEntity;
        // This replaces the whole map, and with it whatever had been unlocked.
        state._functionMap = TableFile.Load<FunctionRow>("System/guide_condition.qv").ConvertAll(row => row._data);
        state.save();
        D.c("加载功能解锁表格");
    }

    static Dictionary<int, GuideData> load<T>(string table, Func<T, GuideData> step) where T : GuideStepRow, new()
        => TableFile.Load<T>($"System/{table}.qv").ToDictionary(row => row._id, step);

    // ---- Steps

    GuideData highlight(GuideHighlightRow row, GuideType type)
    {
        // talk makes the step and resolves its places; only what highlight rows have beyond that
        // is added here.
        var step = talk(row, type);
        (step._isPoint, step._isHasDialogue, step._isHasGray) = (row._point == 1, row._dialogue == 1, true);
        (step._offsetPos, step._offset, step._scale) = (row._offsetPos, row._offset, row._scale);
        return step;
    }

    GuideData dialogue(GuideDialogueRow row)
    {
        var step = talk(row, GuideType.DIALOGUE);
        (step._isHasText, step._isHasGray) = (row._hasText != 0, true);
        return step;
    }

    GuideData talk(GuideTalkingRow row, GuideType type) => pointAt(row, new()
    {
        _type = type,
        _info = row._info,
        _dialoguePos = row._dialoguePos,
        _dialogueSca = row._dialogueSca,
        _textPos = row._textPos,
        _presonPos = row._presonPos,
        _presonSca = row._presonSca,
        _presonRotation = row._presonRotation,
    });

    GuideData tip(GuideTipRow row) => pointAt(row, new()
    {
        _type = GuideType.TIP,
        _info = row._info,
        _isHasGray = row._grey != 0,
        _infoOffsetPos = row._infoOffsetPos,
        _infoOffset = row._infoOffset,
        _isPoint = row._point == 1,
        _offsetPos = row._offsetPos,
        _offset = row._offset,
        _scale = row._scale,
    });

    /// <summary>It only lights something up: nothing is to be pressed.</summary>
    GuideData number(GuideNumberRow row)
    {
        var step = pointAt(row, new() { _type = GuideType.CONDITION, _number = row._number, _ani = row._ani, _aniPos = row._aniPos });
        // pointAt has just made these lists, so they are not null. _highLight stays, as it is what
        // the step shows.
        step._btn!.Clear();
        step._unenble!.Clear();
        return step;
    }

    /// <summary>
    /// Fills the step it is given and returns the same object. _btn, _highLight and _isRepeat get
    /// one entry for each place found, so the same index means the same place in all three.
    /// </summary>
    GuideData pointAt(GuidePointingRow row, GuideData step)
    {
        step._id = row._id;
        (step._btn, step._highLight, step._unenble, step._isRepeat) = ([], [], [], []);
        foreach (var place in placesOf(row))
        {
            step._btn.Add(place._btn);
            step._highLight.Add(place._hight);
            step._isRepeat.Add(place._isRepeat);
            // Blank paths are left out, so this list can be shorter and its indexes do not match
            // the others: of two places where only the second blocks something, that path stands
            // at 0.
            if (place._unenble.Length > 0) step._unenble.Add(place._unenble);
        }
        return step;
    }

    /// <summary>
    /// An unknown id is reported and passed over. With ids 4, 9 and 5, and 9 missing, the step
    /// points at 4 and 5 in that order.
    /// </summary>
    IEnumerable<BtnInfo> placesOf(GuidePointingRow row)
    {
        foreach (int id in row._btnIds)
            if (_btnMap.TryGetValue(id, out var place)) yield return place;
            else D.e($"step {row._id} of a lesson points at place {id}, which System/guide_button lacks");
    }

    // ---- Lessons

    GuideInfo lesson(GuideRow row)
    {
        // Conditions and steps are taken over by reference, not copied: two lessons that name the
        // same step share one GuideData, and a change to it shows in both.
        var lesson = new GuideInfo { _guideId = row._guideId, _type = row._type, _condition = row._condition, _finish = row._finish, _reset = row._reset };
        foreach (var (kind, id) in row._steps)
        {
            // NEXTSTAGE has no table, so it gets a bare step here before stepsOf is asked, which
            // would give null for it. Other kinds without a table are skipped silently, while a
            // missing id is reported; either way the lesson is still made, only shorter, with the
            // rest in the order of the row.
            if ((GuideType)kind == GuideType.NEXTSTAGE) lesson._guide.Add(new() { _type = GuideType.NEXTSTAGE });
            else if (stepsOf((GuideType)kind) is not { } steps) continue;
            else if (steps.TryGetValue(id, out var step)) lesson._guide.Add(step);
            else D.e($"lesson {row._guideId} has no step {id} of the kind {(GuideType)kind}");
        }
        return lesson;
    }

    /// <summary>
    /// The dictionaries are read at the time of the call, so a kind whose table is not loaded yet
    /// gives an empty one, and its steps would be reported as missing.
    /// </summary>
    Dictionary<int, GuideData>? stepsOf(GuideType kind) => kind switch
    {
        GuideType.DIALOGUE => _dialogueGuide,
        GuideType.STRONG => _strongGuide,
        GuideType.SOFT => _softGuide,
        GuideType.TIP => _tipGuide,
        GuideType.POP => _popGuide,
        GuideType.CONDITION => _numberGuide,
        _ => null,
    };
}

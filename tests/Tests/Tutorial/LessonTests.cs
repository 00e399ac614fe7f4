/*
 * Checks the rules behind the lessons without playing them: which conditions hold, when functions
 * open, and between which lists a lesson moves. Tests fill the guide state by hand, call the guide
 * rules or send race events, and read the lists _unFinishMap, _waitMap and _waitingArchive
 * afterwards. Restart reads the state back from the save, so what is asserted after it has
 * survived saving and loading. When and Lesson build the conditions and lessons used throughout.
 */
namespace Overdrift.Tests;

/// <summary>What opens when, and how lessons start, end and come again.</summary>
public sealed class LessonTests : LoadedGame
{
    static GuideBiz Guides => Rules._guideBiz;
    static GuideEntity Progress => State._guideEntity;

    static UnlockConditions When(ConditionType type, params List<int> numbers) => new() { _type = type, _param = numbers };
    /// <summary>
    /// Without a finish condition a lesson gets an empty one, which finishCur takes as fulfilled.
    /// </summary>
    static GuideInfo Lesson(int id, UnlockConditions? finish = null, params List<UnlockConditions> reset) => new() { _guideId = id, _finish = finish ?? new(), _reset = reset };

    [Fact]
    public void Conditions_look_at_the_player()
    {
        // Level 100 fails in the table because it is listed here, while 101 is not listed and
        // holds.
        Progress._unfinish = [100];
        State._roleEntity._roleMap[1]._roleLevel = 5;
        // Stage numbers begin at 1 and the list at 0, so this opens stage 2: Level 2 holds and
        // Level 3 does not.
        State._stageEntity._stageInfoList[1]._isUnlock = true;
        State._ladderEntity._integral = 50;
        State._userEntity._name = UserEntity.defaultName;
        (Rules._raceBiz._curWayId, Rules._raceBiz._curWayIndex, Rules._raceBiz._stageId) = (3, 17, 4);
        // A waiting lesson is not finished, so FinishGuideId 8 fails. Lesson 9 stands in no list
        // and counts as finished.
        Progress._waitMap.Add(Lesson(8));
        (ConditionType, int[], bool)[] cases =
        [
            (ConditionType.None, [], true), (ConditionType.DeleyTime, [3], true),
            (ConditionType.Level, [2], true), (ConditionType.Level, [3], false), (ConditionType.Level, [100], false), (ConditionType.Level, [101], true), (ConditionType.Level, [99], false),
            (ConditionType.Role, [5], true), (ConditionType.Role, [6], false), (ConditionType.Function, [4], true),
            (ConditionType.NotExistView, [(int)ViewConstant.ViewId.STORE], true), (ConditionType.ExistView, [(int)ViewConstant.ViewId.STORE], false),
            (ConditionType.FinishGuideId, [8], false), (ConditionType.FinishGuideId, [9], true),
            (ConditionType.WayPoint, [3, 17], true), (ConditionType.WayPoint, [3, 18], false), (ConditionType.WayPoint, [3], false),
            (ConditionType.RankScore, [50], true), (ConditionType.RankScore, [51], false), (ConditionType.HasBeatLevel, [2], true), (ConditionType.HasBeatLevel, [1], false),
            (ConditionType.HasNumber, [0], true), (ConditionType.GreaterNumber, [1], false), (ConditionType.CURLEVEL, [4], true),
            (ConditionType.HasName, [1], false), (ConditionType.HasName, [2], true), (ConditionType.HasNetworkBlock, [0], true), ((ConditionType)19, [1], false),
        ];
        // Type and numbers stand on both sides of the comparison so that a failure tells which
        // case broke. A missing number, as in WayPoint with 3 alone, must give false and not
        // throw.
        foreach (var (type, numbers, holds) in cases) Assert.Equal((type, numbers, holds), (type, numbers, Guides.unlock(When(type, [.. numbers]))));
    }

    [Fact]
    public void Functions_open_for_good_but_not_during_a_race()
    {
        Progress._functionMap =
        [
            new() { _function = Function.LADDER, _conditions = [When(ConditionType.RankScore, 10)] },
            // A circle: each waits for the other.
            new() { _function = Function.ROLE, _conditions = [When(ConditionType.Function, (int)Function.ACHIEVEMENT)] },
            new() { _function = Function.ACHIEVEMENT, _conditions = [When(ConditionType.Function, (int)Function.ROLE), When(ConditionType.RankScore, 99)] },
        ];
        // Despite its name, _isLock is true once the function is open.
        bool IsOpen(int i) => Progress._functionMap[i]._isLock;
        // The question must come to an end although the conditions of ROLE and ACHIEVEMENT lead
        // back to each other. It only answers: the entry is not marked open by it, as the check
        // during the race shows.
        Assert.True(Guides.isUnlockFunction(Function.ROLE));
        State._ladderEntity._integral = 10;
        // The score for LADDER is reached by now, but during the race nothing may open; that
        // happens with the NOTMATH state.
        NotificationCenter.getInstance().notify(Event.RACE_STATE, RaceControllerBase.GAMESTATE.RACING);
        Loop.Run(2);
        Assert.False(IsOpen(0) || IsOpen(1));
        NotificationCenter.getInstance().notify(Event.RACE_STATE, RaceControllerBase.GAMESTATE.NOTMATH);
        Loop.Run(2);
        // The score falls below the condition before the restart, so LADDER can be open afterwards
        // only because the save remembers it. ACHIEVEMENT still lacks its score of 99.
        State._ladderEntity._integral = 0;
        Restart();
        Assert.Equal((true, true, false), (IsOpen(0), IsOpen(1), IsOpen(2)));
    }

    [Fact]
    public void A_lesson_counts_as_learnt_or_comes_again()
    {
        var plain = Lesson(1);
        var stage = Lesson(2, When(ConditionType.Level, 3), When(ConditionType.Level, 3));
        Progress._unFinishMap = [plain, stage];
        foreach (var lesson in new[] { plain, stage })
        {
            // Stands in for the process, which would queue the lesson and make it the current one.
            Guides.addWaitGuide(lesson);
            Progress._curGuide = lesson;
            Assert.True(Guides.isHasGuide());
            Guides.finishCur();
        }
        Assert.True(plain._isFinish && !Guides.hasGuide(1));
        // The finish condition asks for stage 3, which is not open yet, so the lesson is set aside
        // instead of counting as learnt.
        Assert.Equal([stage], Progress._waitingArchive);
        Guides.endGame(3, true);
        Assert.Equal([stage], Progress._waitingArchive);
        // The same stage ended with false brings the lesson back into _unFinishMap; with true it
        // stayed set aside.
        Guides.endGame(3, false);
        Assert.Equal([stage], Progress._unFinishMap);
        Guides.addWaitGuide(stage);
        Guides.finishCur();
        // Index 2 is stage 3, so the finish condition now holds. The end of any race, here stage
        // 9, then removes the lesson from all three lists.
        State._stageEntity._stageInfoList[2]._isUnlock = true;
        Guides.endGame(9, false);
        Assert.Empty((List<GuideInfo>)[.. Progress._unFinishMap, .. Progress._waitMap, .. Progress._waitingArchive]);
    }

    [Fact]
    public void What_runs_when_the_game_ends_is_still_to_come()
    {
        var lesson = Lesson(7, When(ConditionType.None));
        // Quotes, letters beyond ASCII, a negative offset and a path with a slash must all survive
        // the save.
        lesson._guide.Add(new() { _type = GuideType.TIP, _info = "\"前进\"", _offset = new(3, -4), _btn = ["a/b"] });
        Progress._unFinishMap = [Lesson(5)];
        Progress._waitMap = [lesson];
        (Progress._curGuide, Progress._curStepId, Progress._guideType) = (lesson, 1, GuideEntity.HIGHGUIDE);
        Progress.save();
        Restart();
        // The running lesson and its step are forgotten, the chosen type is kept.
        Assert.Equal((null, 0, GuideEntity.HIGHGUIDE), (Progress._curGuide, Progress._curStepId, Progress._guideType));
        // The waiting lesson 7 comes back behind the unfinished 5, so it will be given again from
        // its start.
        Assert.Equal([5, 7], Progress._unFinishMap.Select(guide => guide._guideId));
        var step = Progress._unFinishMap[1]._guide[0];
        Assert.Equal(("\"前进\"", new System.Numerics.Vector2(3, -4), "a/b"), (step._info, step._offset, step._btn![0]));
    }

    [Theory]
    [InlineData(GuideEntity.LOWGUIDE, new[] { 1, 2 })]
    [InlineData(GuideEntity.HIGHGUIDE, new[] { 1, 3 })]
    public void Beginners_drive_the_teaching_stages_first(int type, int[] lessons)
    {
        // Lesson 1 names no type and stays for both. Of the other two, the one with the type not
        // chosen is dropped.
        Progress._unFinishMap = [Lesson(1), Lesson(2), Lesson(3)];
        (Progress._unFinishMap[1]._type, Progress._unFinishMap[2]._type) = (GuideEntity.LOWGUIDE, GuideEntity.HIGHGUIDE);
        Guides.initGuideType(type);
        Assert.Equal(lessons, Progress._unFinishMap.Select(guide => guide._guideId));
        bool races = type == GuideEntity.LOWGUIDE;
        Assert.Equal(races ? Tables._stageDao._textbookList.Count : 0, Progress._unfinish.Count);
        // A race message is posted just for the low type, whose teaching stages also fill
        // _unfinish.
        Assert.Equal(races, NotificationCenter.getInstance().recvMessage(Event.POST_RACE_DATA) != null);
        Progress._unFinishMap.Add(Lesson(4));
        Progress._unFinishMap[^1]._condition = [When(ConditionType.CURLEVEL, 250)];
        // For the low type this drops lesson 4, tied to stage 250; for the high type it stays.
        Guides.cleanTextBookGuide();
        Assert.Equal(!races, Guides.hasGuide(4));
    }

    /// <summary>
    /// A null list must be read as empty and null entries must be left out. The two frames show
    /// that the running process copes with the result, including the null function.
    /// </summary>
    [Fact]
    public void A_save_that_names_no_lesson_is_read()
    {
        Restart(static () => PlayerPrefsHelper.SaveString(UserDao.KEY_GUIDE, """{"_unFinishMap":null,"_waitMap":[null],"_waitingArchive":[null],"_functionMap":[null]}"""));
        Loop.Run(2);
        Assert.Empty((List<GuideInfo>)[.. Progress._unFinishMap, .. Progress._waitMap, .. Progress._waitingArchive]);
    }
}

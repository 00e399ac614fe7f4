/*
 * Shows one stage's conditions, stars and recommended PR on the level screen and starts its race.
 * refresh loads the table row and the player's entry for a place in the list, and the other
 * methods work from these two fields, so it must run before a language refresh or a press on the
 * button. Both a normal and a refused press end in isGameStart, which tells them apart by the
 * lock.
 */
namespace Overdrift.Game;

/// <summary>What the chosen stage asks for, which of its stars are won, and the way onto its road.</summary>
public sealed class StageInfoView
{
    /// <summary>How clear a condition is that is still to be met.</summary>
    const float Open = 0.8f;
    const uint Enough = 0x4BE39A, TooLittle = 0xFF9A90;

    readonly Node _levelView;
    readonly Text _condition, _achieve, _surTime, yourPR;
    readonly DigitText _PrNum;
    readonly Button _goBtn;
    StageData _stageData = null!;
    StageInfoEntity _stageInfoEntity = null!;

    static RaceBiz race => BusinessManager.Instance._raceBiz;

    public StageInfoView(Node levelView)
    {
        // Set first, because find looks below it.
        _levelView = levelView;
        const string about = "Bg/CurChooseViewInfo/About";
        (_condition, _achieve, _surTime) = (find<Text>($"{about}/Condition/Num"), find<Text>($"{about}/Achieve/Num"), find<Text>($"{about}/SurTime/Num"));
        (_PrNum, yourPR) = (find<DigitText>("Bg/Recommend/Num"), find<Text>("Bg/Recommend/Yours"));
        _goBtn = find<Button>("Bg/GoBtn");
        UIHelper.addListener(_goBtn, isGameStart);
        // A locked stage turns the button off; the refused press still goes to isGameStart, for
        // its tip.
        _goBtn.Refused += () =>
        {
            AudioManager.Instance.play(AudioManager.SOUND_BUTTON);
            isGameStart();
        };
    }

    T find<T>(string path) where T : Component => _levelView.Need(path)!.Get<T>()!;

    public void refresh(int listId)
    {
        refreshStageData(listId);
        refreshStageView();
    }

    void refreshStageData(int listId)
    {
        _stageData = DaoManager.Instance._stageDao._stageList[listId];
        _stageInfoEntity = EntityManager.Instance._stageEntity._stageInfoList[_stageData._stageID - 1];
        refreshLaguageText();
        // Yours is the PR of the last car, and one equal to the wanted PR is enough.
        int wanted = _stageData._recommendPR, yours = EntityManager.Instance._mountEntity.getLastCar().getPRValue();
        _PrNum.text = $"{wanted}";
        (yourPR.text, yourPR.Color) = ($"你的 PR {yours}", Colors.Hex(yours >= wanted ? Enough : TooLittle));
    }

    public void refreshLaguageText()
    {
        // Either array needs at least three entries, in the order of the three text fields below.
        string[] conditions = DebugConfig.language == SettingConstant.LanguageType.ENGLISH ? _stageData._enconditionDesArr : _stageData._cnconditionDesArr;
        (_condition.text, _achieve.text, _surTime.text) = (conditions[0], conditions[1], conditions[2]);
    }

    void refreshStageView()
    {
        _goBtn.Interactable = _stageInfoEntity._isUnlock;
        // The key of a star picks its nodes and its text: 0 the condition, 1 the achievement, any
        // other the last one.
        foreach (var (star, isWon) in _stageInfoEntity._gainStarMap)
        {
            find<Image>($"Bg/CurChooseViewInfo/About/Star{star}").Sprite = Sprites.Find(isWon ? "i-star" : "i-star-off");
            _levelView.Need($"Bg/CurChooseViewInfo/About/Done{star}")!.Active = isWon;
            var text = star switch { 0 => _condition, 1 => _achieve, _ => _surTime };
            (text.Bold, text.Alpha) = (isWon, isWon ? 1 : Open);
        }
    }

    void isGameStart()
    {
        if (!_stageInfoEntity._isUnlock)
        {
            CommonViewManager.Instance.showTip(CommonDao.STAGE_UNLOCK_TIP);
            return;
        }
        // A false result leaves the player on this screen, and the music is not stopped.
        if (!race.enterRace(race.initRace(_stageData._stageID))) return;
        AudioManager.Instance.stop(AudioManager.SOUND_GAME_OUT_BG);
        AudioManager.Instance.play(AudioManager.SOUND_CAR_START);
        Log.Info("开始游戏");
    }
}

/*
 * Fills one card of the achievement list from the goal in currentInfor, which the base class
 * holds. The constructor finds the parts of the prefab once; SetInfor then writes texts, icon,
 * progress, button and rewards. Progress and state come from the player's entity, the rest from
 * the goal's own data. A press on the button only sends a request and leaves the card as it is.
 */
using static Overdrift.Tables.AchievementConstant;

namespace Overdrift.Game;

/// <summary>The card of one goal: what to do, how far it is, and what it pays.</summary>
public sealed class AchievementItem : ScrollViewItem<AchievementScroll, AchievementData, AchievementItem>
{
    const int Rewards = 3;
    /// <summary>Room for all of them, and as much of it as one needs at most.</summary>
    const float RewardsWidth = 282, RewardWidth = 124;
    const string Progress = "进度:<color=#ffba00>【{0}/{1}】</color>";

    readonly Text _des, _btnText, _typeDes, _rate;
    readonly Text[] _values = new Text[Rewards];
    readonly Image[] _rewards = new Image[Rewards];
    readonly Image _icon;
    readonly Button _btn;

    static TextureAtlasManager atlases => TextureAtlasManager.Instance;

    public AchievementItem(AchievementScroll owner, ScrollViewBase<AchievementScroll, AchievementData, AchievementItem> list)
        : base(owner, list, "UI/Prefab/MainScene/Main/AchievementItem")
    {
        (_des, _typeDes, _rate, _icon) = (find<Text>("des"), find<Text>("typeDes"), find<Text>("plan"), find<Image>("Icon"));
        (_btn, _btnText) = (find<Button>("Button"), find<Text>("Button/Text"));
        for (int i = 0; i < Rewards; i++) (_rewards[i], _values[i]) = (find<Image>($"reward{i + 1}"), find<Text>($"reward{i + 1}/Value"));
        UIHelper.addListener(_btn, btnOnClick);
    }

    T find<T>(string path) where T : Component => obj!.Node.Need($"bg/{path}")!.Get<T>()!;

    /// <summary>
    /// Looked up again at each read, so it follows the goal that currentInfor holds at that moment.
    /// </summary>
    AchievementInfoEntity _info => EntityManager.Instance._achievementEntity[currentInfor._type][currentInfor._id];

    void btnOnClick() => NetworkManager.Instance._tcp!._achievementHandle.seneAchievementReceiveReq(currentInfor._id, (int)currentInfor._type);

    public override void SetInfor()
    {
        base.SetInfor();
        (_des.text, _typeDes.text) = (currentInfor._describe, currentInfor._typeDes);
        _icon.Sprite = atlases.loadAtlasSprite(TextureAtlasManager.ATLAS_MAIN_UI_ACHIEVEMENT, currentInfor._icon + ".png");
        // The base is taken off both numbers below: with a base of 100 and a target of 103, a
        // stored 102 is shown as 2/3.
        int beyond = countsFrom((TaskType)currentInfor._complete[0]), target = goal(currentInfor._complete);
        // What counts within one evening starts again with the next; a goal that was reached stays so.
        int rate = _info._state == State.UNFINISH ? (int)_info._rate : Math.Max((int)_info._rate, target);
        _rate.text = string.Format(Progress, rate - beyond, target - beyond);
        setState(_info._state);
        setReward();
    }

    void setState(State state)
    {
        (_btnText.text, string picture) = state switch
        {
            State.DRAW => ("领取", "duoRen_chengSeAnNiu.png"),
            State.FINISH => ("已领取", "duoRen_lanSeAnNiu.png"),
            _ => ("未完成", "duoRen_chengSeAnNiu.png"),
        };
        var image = _btn.Node.Get<Image>()!;
        (image.Sprite, image.Grey) = (atlases.loadAtlasSprite(TextureAtlasManager.ATLAS_MAIN_UI_ACHIEVEMENT, picture), state == State.UNFINISH);
        _btn.Interactable = state == State.DRAW;
    }

    void setReward()
    {
        int place = 0;
        // Three rewards stand 94 apart (282 / 3), while one or two keep the full 124. The whole
        // count divides, even if only three are drawn; a count of 0 gives infinity, so the step is
        // 124 and the loop does nothing.
        float step = MathF.Min(RewardWidth, RewardsWidth / currentInfor._rewardDic.Count);
        foreach (var (prop, count) in currentInfor._rewardDic.Take(Rewards))
        {
            // Measured from the first slot, which gets its own offset back at place 0, so repeated
            // calls don't shift the row.
            _rewards[place].Rect.Offset = _rewards[0].Rect.Offset + new System.Numerics.Vector2(place * step, 0);
            _rewards[place].Sprite = BusinessManager.Instance._userBiz.getSprite(prop);
            _values[place].text = Amount.Of(count);
            _rewards[place++].Node.Active = true;
        }
        // Slots that an earlier call switched on must be hidden when this goal pays fewer rewards.
        for (; place < Rewards; place++) _rewards[place].Node.Active = false;
    }

    /// <summary>Streaks are counted on from a number of their own; a player starts at 0.</summary>
    static int countsFrom(TaskType task) => task switch
    {
        TaskType.KEY_ItemThreeWin => StatisticsEntity.FirstThreeWin,
        TaskType.KEY_ItemFiveWin => StatisticsEntity.FirstFiveWin,
        _ => 0,
    };

    /// <summary>
    /// Entry 0 is the kind of task, and the target is entry 1 unless a case says otherwise:
    /// [KEY_RoleThreeLevel, 3, 20] gives 20, and the two kinds named first are reached at 1
    /// whatever follows.
    /// </summary>
    static int goal(List<int> task) => (TaskType)task[0] switch
    {
        TaskType.KEY_FinishClasic or TaskType.KEY_RoleOneTotalLevel => 1,
        TaskType.KEY_RoleThreeLevel => task[2],
        _ => task[1],
    };
}

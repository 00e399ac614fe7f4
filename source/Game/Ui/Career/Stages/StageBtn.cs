/*
 * Makes one card of the stage row and places it along the row's way. The constructor loads the
 * prefab, binds its touches to the row and writes stage, stars and state once; it sets no place on
 * the way, so reStoreDrag has to be called before the card stands right. After that drag moves it
 * by a step, and v and sv tell where it is and how near. choose only switches the frame.
 */
using System.Numerics;
using static Overdrift.Tables.StageConstant;

namespace Overdrift.Game;

/// <summary>The card of one stage: its picture, its kind of race, the stars won there, and whether it is new or still locked.</summary>
public sealed class StageBtn : IRowCard
{
    /// <summary>So near to an end of the row's way a card is gone; it fades on the way there.</summary>
    const float Gone = 0.11f, Fade = 0.1f;

    readonly StageBtnInfo _stageBtnInfo;
    readonly StageScrollView _parent;
    readonly Node _stageCont, _stageFrame;
    readonly Group cover;

    public StageBtn(StageBtnInfo info, StageScrollView row, Node father, int index)
    {
        (_stageBtnInfo, _parent, _idx) = (info, row, index);
        _stageBtnPrefab = UIHelper.addChild(father, "UI/Prefab/MainScene/Main/Stage")!;
        _stageBtnPrefab.Name += $"_{index}";
        (_stageCont, _stageFrame) = (_stageBtnPrefab.Need("StageCont")!, _stageBtnPrefab.Need("StageFrame")!);
        cover = _stageBtnPrefab.Add<Group>();
        _stageBtn = _stageCont.Need("Btn")!.Get<Button>()!;
        listen();
        var stage = DaoManager.Instance._stageDao._stageList[info._listId];
        // Two indexes meet here: _listId is the place in the table, while the player's entries go
        // by stage id, which counts from 1, so id 5 is entry 4.
        var state = EntityManager.Instance._stageEntity._stageInfoList[stage._stageID - 1];
        showStage(stage);
        showStars(state);
        showState(state);
    }

    public Node _stageBtnPrefab { get; }
    public Button _stageBtn { get; }
    public int _idx { get; }
    public int _listId => _stageBtnInfo._listId;

    /// <summary>Where it is on the row's way: 0.5 is the middle.</summary>
    public float v { get; private set; }
    /// <summary>How near to the eye: the nearer card lies on top.</summary>
    public float sv { get; private set; }

    void listen()
    {
        // The card's button receives the touches, so drags and scrolls that begin on it have to be
        // passed to the row; only the click says which card it was.
        bind(TouchKind.BeginDrag, _parent.OnBeginDrag);
        bind(TouchKind.Drag, _parent.OnDrag);
        bind(TouchKind.EndDrag, _parent.OnEndDrag);
        bind(TouchKind.Click, _ => _parent.onPointerClick(this));
        bind(TouchKind.Scroll, _parent.onScroll);
        void bind(TouchKind kind, _pointEvent callback) => UIHelper.bindEvent(_stageBtn, (int)kind, callback);
    }

    // ---- What it shows ------------------------------------------------------------------------------------------------

    void showStage(StageData stage)
    {
        _stageBtn.Node.Get<Image>()!.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_LEVEL_PIC, _stageBtnInfo._levelIcon + ".jpg");
        if (stageTypeImg(_stageBtnInfo._competitionType) is { } sign)
            _stageCont.Need("StageTypeImg")!.Get<Image>()!.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_LEVEL_UI_PATH, sign + ".png");
        _stageCont.Need("CompetitionType/Text")!.Get<Text>()!.text = stage._typeName;
        _stageCont.Need("StageName/Text")!.Get<Text>()!.text = _stageBtnInfo._name;
        _stageCont.Need("Number")!.Get<DigitText>()!.text = $"{stage._stageID}";
    }

    /// <summary>
    /// A kind without a sign gives null, and showStage then leaves the picture of the prefab.
    /// </summary>
    static string? stageTypeImg(CompetitionType type) => type switch
    {
        CompetitionType.CLASICAL => "xuanGuan_dezaZaSaiTuBiao",
        CompetitionType.TIME => "xuanGuan_anQuanSaiTuBiao",
        CompetitionType.KNOCKOUT => "xuanGuan_taoTaiSaiTuBiao",
        CompetitionType.PURSUIT => "xuanGuan_zhuiZhuSaiTuBiao",
        CompetitionType.ITEM_RANK => "xuanGuan_daoJuTuBiao",
        _ => null,
    };

    /// <summary>A card counts stars; which ones they are is said below it.</summary>
    void showStars(StageInfoEntity state)
    {
        // With stars 1 and 2 won but not 0, won is 2 and the pictures 0 and 1 light up.
        int won = state._gainStarMap.Values.Count(star => star);
        for (int i = 0; i < state._gainStarMap.Count; i++) _stageCont.Need($"StarBg{i}/Star{i}")!.Active = i < won;
    }

    void showState(StageInfoEntity state)
    {
        _stageBtnPrefab.Need("AllNew")!.Active = state is { _isUnlock: true, _isNew: true };
        // Needs star 0: an unlocked stage that is no longer new and lacks that star shows none of
        // the three marks.
        _stageBtnPrefab.Need("Ok")!.Active = state is { _isUnlock: true, _isNew: false } && state._gainStarMap[0];
        _stageBtnPrefab.Need("NoOk")!.Active = !state._isUnlock;
        if (state._isUnlock) return;
        for (int i = 0; i < state._gainStarMap.Count; i++) _stageCont.Need($"StarBg{i}")!.Active = false;
        ShaderManager.Instance.openGrayEffect(_stageCont, cascade: true, includeText: false);
    }

    public void choose(bool isChosen) => _stageFrame.Active = isChosen;

    // ---- Where it is --------------------------------------------------------------------------------------------------

    public void drag(float by) => reStoreDrag(v + by);

    /// <summary>
    /// The card fades by its distance to the nearer end: a v of 0.16 or 0.84 gives (0.16 - 0.11) /
    /// 0.1 = 0.5, and 0.11 or less gives 0, which switches the card off. sv is only noted here; the
    /// node isn't scaled.
    /// </summary>
    public void reStoreDrag(float to)
    {
        (v, sv) = (to, _parent.getScale(to));
        _stageBtnPrefab.LocalPosition = _stageBtnPrefab.LocalPosition with { X = _parent.getPosition(to) };
        cover.Alpha = Maths.Clamp01((MathF.Min(v, 1 - v) - Gone) / Fade);
        _stageBtnPrefab.Active = cover.Alpha > 0;
    }
}

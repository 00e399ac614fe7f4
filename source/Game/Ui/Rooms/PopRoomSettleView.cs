/*
 * Builds the final standing of a room's race. The view waits hidden until the game-over event
 * brings the result, then fills the winner's car and the rows, comes to the front and changes the
 * race's background sound for that of a win or a defeat. The button and the result key both lead
 * back to the main scene. RoomSettleItem fills each row, joining the result with the name and head
 * kept in the room's list of players.
 */
using System.Text;

namespace Overdrift.Game;

/// <summary>How friends have raced: the winner's car, and all who drove. Made hidden with the HUD; the server's result shows it.</summary>
[View(ViewConstant.ViewId.PVP_ROOM_SETTLE_VIEW, Stays = true)]
public sealed class PopRoomSettleView : PopUpBaseView
{
    const int MostRows = 4;
    const float RowStep = 78;

    Node settleItems = null!;
    /// <summary>
    /// Taken once, when the view is made. Without a list it is empty, so no winner is found and the
    /// car picture stays as it is.
    /// </summary>
    readonly List<PVPPlayerData> _pVPPlayerData = EntityManager.Instance._roomEntity._playersMathInfo ?? [];
    RaceResultResp? _result;

    public override void init()
    {
        bindTarget("UI/Prefab/RaceScene/RaceSettle/RaceSettleRoomCom");
        settleItems = _viewObj.Need("Middle/Right/ScrollView/Content")!;
        listen("Bottom/GoBtn/GoBtn", onClickGoBtn);
        // In the local network there is no room.
        if (!BusinessManager.Instance._roomBiz.isInRoom()) find<Text>("Bottom/GoBtn/GoBtn/Text").text = "返回大厅";
        hide();
    }

    public override void onReceive(ViewEvent e)
    {
        // The first result counts and later ones are dropped. A payload of another type leaves the
        // field null: the view is shown without rows, and a later event can still fill it.
        if (e._eventType != ViewEventConstant.PVP_ROOM_GAME_OVER_TO_SETTLE || _result != null) return;
        _result = e._bundleData.GetObject(EventDataKey.ROOM_RESULT) as RaceResultResp;
        recSettleInfo();
        show();
        _viewObj.MoveToFront();
        var own = _result?.rankInfo.Find(static row => row.uid == EntityManager.Instance._userEntity.uid);
        // Whoever is missing from the result keeps the usual heading; only an own row that did not
        // finish changes it.
        if (own is { state: not RaceState.FINISH }) find<Image>("Top/Word").Sprite = Sprites.Find("word-fail");
        AudioManager.Instance.stop(AudioManager.SOUND_GAME_IN_BG);
        // Ranks count from 0, so 0 is the winner. Without an own row the comparison is false and
        // the sound of defeat plays.
        AudioManager.Instance.play(own?.rank == 0 ? AudioManager.SOUND_WIN_SETTLE : AudioManager.SOUND_FAIL_SETTLE);
    }

    /// <summary>Equal places stay as the server has them.</summary>
    void recSettleInfo()
    {
        // The pattern asks for at least one row, so places[0] below exists.
        if (_result is not { rankInfo: [_, ..] rows }) return;
        List<RankInfo> places = [.. rows.OrderBy(row => row.rank).Take(MostRows)];
        showCarOfRankFirst(places[0].uid);
        foreach (var place in places)
            if (FixedRows.Add(settleItems, "UI/Prefab/RaceScene/RaceSettle/InfoRoom", RowStep) is { } row) RoomSettleItem.Show(row, place);
    }

    void showCarOfRankFirst(uint winner)
    {
        if (_pVPPlayerData.Find(driver => driver._uid == winner) is { } first)
            CarPhoto.Show(find<Image>("Middle/Left/Mask/CarImg"), BusinessManager.Instance._mountBiz.getPVPCarInfo(first._pvpCarId), CameraType.TOP);
    }

    public override void onUpdate()
    {
        base.onUpdate();
        // Keys count only while the view is visible; otherwise a press during the race would load
        // the main scene.
        if (_viewObj is { Alive: true, ActiveInTree: true } && ResultKeys.Press(find<Button>("Bottom/GoBtn/GoBtn"))) onClickGoBtn();
    }

    static void onClickGoBtn()
    {
        SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE);
        NotificationCenter.getInstance().notify(Event.RACE_STATE, RaceControllerBase.GAMESTATE.NOTMATH);
    }
}

/// <summary>One driver's row.</summary>
public static class RoomSettleItem
{
    /// <summary>
    /// Ranks from 0 are shown from 1: rank 2 reads "3". The matching seat is found by uid, and a
    /// driver without one gets an empty name.
    /// </summary>
    public static void Show(Node row, RankInfo place)
    {
        T find<T>(string name) where T : Component => row.Need("InfoDes/" + name)!.Get<T>()!;
        var (rank, name, state) = (find<Text>("Rank"), find<Text>("Name"), find<Text>("InfoContent"));
        var seat = EntityManager.Instance._roomEntity.players?.FindLast(player => player.uid == place.uid);
        (rank.text, name.text) = ($"{place.rank + 1}", seat?.name ?? "");
        // A state not listed here writes the text back unchanged, so the row keeps what its
        // template says.
        state.text = place.state switch
        {
            // Only whole seconds are told.
            RaceState.FINISH => DateTimeUtil.getSecondToFormatTimeM_S(place.time, new StringBuilder()),
            RaceState.UNFINISH => "未完成",
            RaceState.OFFLINE => "已掉线",
            RaceState.EXCEPTION => "数据异常",
            _ => state.text,
        };
        PlayerHead.Show(find<Image>("HeadBg/Mask/HeadImg"), seat?.head_icon_url);

        bool isOwn = place.uid == EntityManager.Instance._userEntity.uid;
        row.Need("InfoDes/Bg")!.Active = isOwn;
        // The own row has its background on and needs black letters; the others are orange without
        // it.
        rank.Color = name.Color = state.Color = Colors.Hex(isOwn ? 0x000000u : 0xFFAA00u);
    }
}

/*
 * Runs the waiting room's screen: chairs, chat, phone signs and the ways out. Once init has built
 * them, events drive the rest: onReceive passes each one to the chairs, the chat or the signs. The
 * list of players in the room entity is the source for the chairs, which are cleared and filled
 * anew from it when a player's data comes. Clicks on ready and, inside a room, on back only ask
 * the server, and the screen changes with its answer. When the race starts, the cars are shown and
 * the chat is frozen before the scene changes.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>Up to four friends wait for their race here, get ready and talk.</summary>
[View(ViewConstant.ViewId.ROOM_VIEW)]
public sealed partial class RoomView : FirstBaseView
{
    const int Seats = 4, Needed = 20;

    static readonly Vector4 nobody = Colors.Hex(0xFF0000), own = Colors.Hex(0xFFBF02);

    readonly RoomSeat[] chairs = new RoomSeat[Seats];
    ChatAbout _chatAbout = null!;
    PhoneSigns phone = null!;
    /// <summary>
    /// Stays -1 until show meets the own player in the list; until then it equals no chair's
    /// number, and no ready button is offered by refreshPlayerBtnState.
    /// </summary>
    int _mySeatID = -1;

    static RoomEntity room => EntityManager.Instance._roomEntity;
    static RoomBiz rules => BusinessManager.Instance._roomBiz;
    static UserEntity user => EntityManager.Instance._userEntity;

    public override void init()
    {
        bindTarget("UI/Prefab/MainScene/Room/RoomView");
        // After a race the room is entered again without anybody saying which.
        int number = _bundleData?.ContainsKey(EventDataKey.ROOM_ID) == true ? _bundleData.GetInt(EventDataKey.ROOM_ID) : int.TryParse(room.passwd, out int kept) ? kept : 0;
        // Zero means that no number is known: the bundle has none and the kept passwd is not a
        // number. The label is then empty.
        find<Text>("RoomIDBg/ID").text = number == 0 ? "" : $"{number}";
        phone = new(_viewObj.Need("Top/PhoneInfo")!);
        listen("Top/BackBtn/BackBtn", toMainViewSand);
        listen("Top/Gold/GoldBtn", onClickRoomCardBtn);
        for (int chair = 0; chair < Seats; chair++)
        {
            chairs[chair] = new(_viewObj.Need($"Players/Player{chair}")!);
            // All chairs share one handler, which needs no chair number: only the own seat ever
            // shows its button.
            UIHelper.addListener(chairs[chair].ReadyButton, onClickIsReadyBtn);
        }
        _chatAbout = new();
        _chatAbout.init(this);
        LobbyBar.Tell(ViewEventConstant.RES_BAR_ROOM);
        // The chairs and the chat must exist by now, as filling a seat asks the chat who is
        // speaking.
        refreshPlayerInfo();
        phone.refresh();
        _viewObj.Need("effect 321")!.Active = false;
    }

    public override void finish()
    {
        // Words kept in the room entity are played back in their order and then cleared, so that
        // the next room view doesn't repeat them.
        foreach (var said in room.MissedWords) said.update();
        room.MissedWords.Clear();
        if (room.MissedResult is not { } missed) return;
        // Emptied before the pop-up opens, so that a result is shown once.
        room.MissedResult = null;
        // The view has to be there before the event is sent, because it fills its rows only on
        // receiving it.
        ViewManager.Instance.getView(ViewConstant.ViewId.PVP_OUT_SETTLE_VIEW);
        EventCenter.Instance.send(ViewConstant.ViewId.PVP_OUT_SETTLE_VIEW, ViewEventConstant.OUT_SETTLE, (Bundle.defaultKey, missed));
    }

    public override void onUpdate()
    {
        base.onUpdate();
        _chatAbout.update();
    }

    public override void close()
    {
        _chatAbout.close();
        base.close();
    }

    // ---- News of the room ---------------------------------------------------------------------------------------------

    public override void onReceive(ViewEvent e)
    {
        // News of the frame in which the room closes.
        if (!_viewObj.IsAlive()) return;
        var data = e._bundleData;
        // Numbers of players travel as signed ones.
        uint speaker() => (uint)data.GetInt(EventDataKey.CHAT_PLAYER);
        // Content that is missing or not a string becomes an empty text.
        string text() => data.GetObject(EventDataKey.CHAT_CONTENT) as string ?? "";
        switch (e._eventType)
        {
            case ViewEventConstant.ROOM_START_LOAD_RES: showPlayerCar((List<PVPPlayerData>)data.GetObject(EventDataKey.PLAYER_LIST)!, data); break;
            case ViewEventConstant.ROOM_ADD_PLAYER_DATA: refreshPlayerInfo(); break;
            case ViewEventConstant.ROOM_REFRESH_ISREDEADY_STATE: refreshPlayerBtnState((List<uint>)data.GetObject(EventDataKey.READY_STATES)!); break;
            case ViewEventConstant.GET_VOICE_URL_AND_TO_DOWN: _chatAbout.getTread(data.GetObject(EventDataKey.VOICE_URL) as string ?? "", speaker()); break;
            case ViewEventConstant.HAS_DOWNED_VOICE: _chatAbout.recVoice(data.GetObject(EventDataKey.VOICE) as SoundClip); break;
            case ViewEventConstant.REC_CHAT_WORD_CONTENT: _chatAbout.recChatAndToShow(speaker(), getPlayersName(speaker()), text()); break;
            case ViewEventConstant.REC_CHAT_EXPERSSION_CONTENT: _chatAbout.recChatExpressionAndToShow(speaker(), getPlayersName(speaker()), text()); break;
            case ViewEventConstant.PUT_HEART_BEAT_TO_ROOM_VIEW: phone.beat(data.GetFloat(EventDataKey.ROOM_HEARTBEAT)); break;
            case ViewEventConstant.PUT_HEAD_SPRITE_TO_ROOM_VIWE: showHead(); break;
            // The answer to leaveRoom ends in the same coroutine that toMainViewSand starts
            // directly when there is no room.
            case ViewEventConstant.REC_IS_LEAVE_ROOM_VIEW: startCoroutine(toMainViewRec()); break;
        }
    }

    // ---- Seats --------------------------------------------------------------------------------------------------------

    RoomSeat? chair(uint number) => number < Seats ? chairs[number] : null;

    /// <summary>A chair of which nothing is said is free.</summary>
    void refreshPlayerInfo()
    {
        // Those of the account on the server: they let the player get ready.
        find<Text>("Top/Gold/num").text = $"{user._propMap[UserConstant.PropType.ROOM_CARD]}";
        // Clearing comes first: a player who has left is no longer in the list, and nothing else
        // would empty the chair.
        foreach (var seat in chairs) seat.clear(nobody);
        // Entries with uid 0 and chair numbers from 4 up are passed over; without a list all
        // chairs stay free.
        foreach (var player in room.players ?? [])
            if (player.uid != 0 && chair(player.chairid) is { } seat) show(player, seat);
    }

    void show(RoomSeatData player, RoomSeat seat)
    {
        bool isOwn = player.uid == user.uid;
        // The room's own count of cards replaces the account's, which refreshPlayerInfo has
        // written just before.
        if (isOwn) (_mySeatID, find<Text>("Top/Gold/num").text) = ((int)player.chairid, $"{player.roomCard}");
        seat.show(player.name is "" or null ? "你还没有名字" : player.name, isOwn ? own : Vector4.One, player.is_ready, isOwn);
        // clear has switched the voice sign off, so it is set again for whoever is still speaking.
        seat.Voice.Active = player.uid == _chatAbout.Speaking;
        PlayerHead.Show(seat.Photo, player.head_icon_url);
    }

    /// <summary>A picture has come: its player gets it, whoever else waits goes on waiting.</summary>
    void showHead()
    {
        foreach (var player in room.players ?? [])
            if (player.uid != 0 && chair(player.chairid) is { } seat) PlayerHead.Show(seat.Photo, player.head_icon_url);
    }

    /// <summary>In the order of the list of seats.</summary>
    void refreshPlayerBtnState(List<uint> ready)
    {
        // Flags belong to places in the list, not to chair numbers. With players on chairs 2 and 0
        // and the flags 1 and 0, chair 2 is ready and chair 0 is not. An entry with uid 0 still
        // uses up its flag, and the shorter of the two lists ends the walk.
        foreach (var (player, flag) in (room.players ?? []).Zip(ready))
            if (player.uid != 0 && chair(player.chairid) is { } seat) seat.showReady(flag != 0, player.chairid == _mySeatID);
    }

    void onClickIsReadyBtn()
    {
        // With 19 cards only the tip appears; with 20 the server is asked. The seat itself changes
        // when the server's list of flags arrives.
        if (rules.getPlayerRoomCard((uint)user.uid) < Needed) CommonViewManager.Instance.showTip("房卡数量不足，请充值");
        else NetworkManager.Instance._tcp!._roomHandler.ready();
    }

    /// <summary>
    /// An unknown uid gives an empty name, and of several entries with the same uid the last one
    /// counts.
    /// </summary>
    public string getPlayersName(uint uid) => room.players?.FindLast(player => player.uid == uid)?.name ?? "";

    public void openVoiceIcon(uint uid) => showVoice(uid, true);
    public void closeVoiceIcon(uint uid) => showVoice(uid, false);

    /// <summary>
    /// A uid that is not in the list changes nothing.
    /// </summary>
    void showVoice(uint uid, bool speaks)
    {
        foreach (var player in room.players ?? [])
            if (player.uid == uid && chair(player.chairid) is { } seat) seat.Voice.Active = speaks;
    }

    // ---- Ways out -----------------------------------------------------------------------------------------------------

    static void onClickRoomCardBtn() => ViewManager.Instance.getView(ViewConstant.ViewId.RECHARGE_VIEW);

    /// <summary>The view stays until the server has answered.</summary>
    void toMainViewSand()
    {
        // In a room the server is asked first, and REC_IS_LEAVE_ROOM_VIEW then closes the view.
        // Without a room no answer would come, so it closes by itself.
        if (rules.isInRoom()) NetworkManager.Instance._tcp!._roomHandler.leaveRoom();
        else startCoroutine(toMainViewRec());
    }

    IEnumerator<object?> toMainViewRec()
    {
        // The coroutine pauses once before it closes the view; the main view is opened before the
        // bar is told to change.
        yield return null;
        close();
        ViewManager.Instance.getView(ViewConstant.ViewId.MAIN);
        LobbyBar.Tell(ViewEventConstant.RES_BAR_MAIN);
    }
}

using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>Makes a room, or leads into a friend's as soon as its six digits stand there.</summary>
[View(ViewId.ROOMBTNS_VIEW)]
public sealed class RoomBtnsIsShow : PopUpBaseView
{
    const int lengthLimited = 6, Entered = 1;
    const float RoomOpensAfter = 0.2f;

    static readonly System.Numerics.Vector4 waits = Colors.Hex(0x7E8992);

    InputField _inputFieldOfNum = null!;
    Text _creatText = null!;
    System.Numerics.Vector4 usual;
    string? _numOfRoom;

    static RoomMessageHandler server => NetworkManager.Instance._tcp!._roomHandler;

    public override void init()
    {
        bindTarget("UI/Prefab/MainScene/Room/RoomBtnsView");
        _inputFieldOfNum = find<InputField>("NumOfRoom");
        (_inputFieldOfNum.Limit, _inputFieldOfNum.Kind) = (lengthLimited, TypingKind.Number);
        _creatText = find<Text>("CreatRoomBtn/Text");
        usual = _creatText.Color;
        listen("CloseBtn", close);
        listen("CreatRoomBtn/Btn", onClickCraetRoomBtn);
        // Whoever has a keyboard types at once. Enter is not needed, and must not lead on to a room of one's own.
        Touches.Select(_inputFieldOfNum.Node);
        _inputFieldOfNum.Submitted += number =>
        {
            if (number.Length > 0) Touches.Select(_inputFieldOfNum.Node);
        };
    }

    public override void onUpdate()
    {
        base.onUpdate();
        if (!_viewObj.IsAlive()) return;
        checkNumOfWrited();
        // Its answer may have been lost with the line.
        if (!CommonViewManager.Instance.IsWaiting) setWaiting(false);
    }

    /// <summary>Each number is asked for once, but after a refusal, which empties the field, again: friends may have ended their race since.</summary>
    void checkNumOfWrited()
    {
        string number = _inputFieldOfNum.text;
        if (number == "") _numOfRoom = "";
        if (!BusinessManager.Instance._roomBiz.checkNumOfWritedIsSix(number) || number == _numOfRoom) return;
        _numOfRoom = number;
        server.enterRoom(number);
    }

    void onClickCraetRoomBtn()
    {
        Log.Info("you will cteated a Room");
        if (!find<Button>("CreatRoomBtn/Btn").Interactable) return;
        setWaiting(!DebugConfig.s_isConsoleGame);
        server.createRoom();
    }

    void setWaiting(bool isWaiting)
    {
        _creatText.Color = isWaiting ? waits : usual;
        find<Button>("CreatRoomBtn/Btn").Interactable = !isWaiting;
    }

    // ---- Answers ------------------------------------------------------------------------------------------------------

    public override void onReceive(ViewEvent e)
    {
        base.onReceive(e);
        if (e._eventType == ViewEventConstant.REC_ROOMID_STATE) recRoomIDState(e._bundleData.GetInt(EventDataKey.ROOM_ID_STATE));
        else if (e._eventType == ViewEventConstant.CREATED_SUCCESSFUL_FOR_ROOM) craetedRoom(e._bundleData.GetInt(EventDataKey.ROOM_CREATED_RESULT));
        else if (e._eventType == ViewEventConstant.ROOM_NOT_CREATED) setWaiting(false);
    }

    void recRoomIDState(int result)
    {
        if (result == Entered)
        {
            Log.Info("进入房间");
            // It may answer a window that was closed since.
            open(int.Parse(EntityManager.Instance._roomEntity.passwd));
            return;
        }
        short text = result switch
        {
            PlayerEnterRoomResponse.Full => CommonDao.RESULT_CODE_TABLE_FULL,
            PlayerEnterRoomResponse.NoSuchRoom => CommonDao.RESULT_CODE_PASSWD_ERROR,
            PlayerEnterRoomResponse.InAnother => CommonDao.RESULT_CODE_HAVE_TABLE,
            _ => 0,
        };
        if (text == 0) return;
        CommonViewManager.Instance.showTip(text);
        _inputFieldOfNum.text = "";
        Touches.Select(_inputFieldOfNum.Node);
    }

    void craetedRoom(int number)
    {
        Log.Info("you has created a room");
        open(number);
    }

    void open(int number)
    {
        LobbyBar.MoveOutWithLobby();
        close();
        ViewManager.Instance.getView(ViewId.ROOM_VIEW, (ViewManager.DELAY_TIME, RoomOpensAfter), (EventDataKey.ROOM_ID, number));
    }
}

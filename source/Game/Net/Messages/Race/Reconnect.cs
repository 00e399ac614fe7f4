using ProtoBuf;
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

public enum ReconnectState { UNUSE, ROOM, RACE, LOBBY }

/// <summary>Where the server has a player who was away.</summary>
[ProtoContract]
public sealed class ReconnectResp
{
    [ProtoMember(1)] public ReconnectState state { get; set; }
    [ProtoMember(2)] public List<RaceDriveInfo> driveInfo { get; } = [];
    [ProtoMember(3, IsRequired = true)] public RoomInfo roomInfo { get; set; } = new();
    [ProtoMember(4, IsRequired = true)] public RaceStartLoadBroadCast startData { get; set; } = new();
}

[ProtoContract]
public sealed class RoomInfo
{
    [ProtoMember(1)] public uint table_id { get; set; }
    [ProtoMember(2)] public byte[]? passwd { get; set; }
    [ProtoMember(3)] public List<seat_info> player { get; } = [];
}

/// <summary>Takes a player who was away back to where the others are.</summary>
public sealed class PlayerReconnetResponse() : RoomResponse<ReconnectResp>(MsgCode.S2C_MSG_RECONNECT)
{
    public override bool update()
    {
        bool isRacing = LifeCycleManager.Instance._isRacing;
        switch (_msg.state)
        {
            case ReconnectState.ROOM: returnToRoom(isRacing); break;
            case ReconnectState.RACE when isRacing:
                room.ReconnectType = ReconnectType.None;
                foreach (var car in _msg.driveInfo) NotificationCenter.getInstance().notify(Event.NET_SYNDATA, car);
                NotificationCenter.getInstance().notify(Event.NET_RESUME_RACE, null);
                break;
            case ReconnectState.RACE:
                takeRoom(out _);
                // The lobby has to stand before anybody can come back to it from a race.
                if (ViewManager.Instance.hasView(ViewId.LOGIN)) room.OnceInLobby = joinRace;
                else joinRace();
                break;
            case ReconnectState.LOBBY:
                bool hadRoom = rules.isInRoom();
                leave();
                if (isRacing) room.ReconnectType = ReconnectType.ToMain;
                // The others have driven it to its end.
                if (leaveRace()) CommonViewManager.Instance.showTip("比赛已经结束");
                // The chair was kept for a while; a server that was started anew knows no rooms.
                else if (hadRoom) CommonViewManager.Instance.showTip(HostPRC.Lost);
                break;
        }
        return false;
    }

    void returnToRoom(bool isRacing)
    {
        bool isRoom = takeRoom(out int digits);
        if (isRacing)
        {
            room.ReconnectType = ReconnectType.ToRoom;
            // Whoever reads the result goes there from it.
            if (room.isHasNotFinishMath) SceneManager.GetInstance().LoadScene(SceneType.MAINSCENE, false);
        }
        else if (isRoom)
        {
            room.ReconnectType = ReconnectType.None;
            if (ViewManager.Instance.hasView(ViewId.ROOMBTNS_VIEW)) rules.createdRoom(1, digits);
            // Whoever is still logging in finds the room in place of the lobby.
            else if (!ViewManager.Instance.hasView(ViewId.ROOM_VIEW) && !ViewManager.Instance.hasView(ViewId.LOGIN)) ViewManager.Instance.getView(ViewId.ROOM_VIEW, (EventDataKey.ROOM_ID, digits));
            EventCenter.Instance.send(ViewId.ROOM_VIEW, ViewEventConstant.ROOM_ADD_PLAYER_DATA);
        }
    }

    /// <summary>False when the server names none.</summary>
    bool takeRoom(out int digits)
    {
        string number = CommonTool.bytes2String(_msg.roomInfo.passwd);
        if (!int.TryParse(number, out digits)) return false;
        (room.roomID, room.passwd) = (_msg.roomInfo.table_id, number);
        rules.updateSeatInfo(_msg.roomInfo.player);
        return true;
    }

    void joinRace()
    {
        var drivers = room._playersMathInfo = rules.updateRaceInfo(_msg.startData);
        var races = BusinessManager.Instance._raceBiz;
        var race = races.initRacePVPAutoDrive((byte)_msg.startData.mapId, drivers);
        if (race != null) race._lastSeen = _msg.driveInfo.Find(car => car.uid == race._uid);
        if (races.enterRace(race)) room.ReconnectType = ReconnectType.ToMatch;
    }
}

/*
 * Keeps the room's state in the shared RoomEntity and answers questions about it. One
 * updateSeatInfo replaces the whole seat list, the other only marks who is ready in the list
 * already there, so the full list has to come first. The player getters look people up in that
 * list through seat. updateRaceInfo builds the race line-up and returns it without storing it,
 * while getCarImage reads the line-up held in the entity.
 */
namespace Overdrift.Game;

/// <summary>Rooms in which players meet: who sits where, and who drives what.</summary>
public sealed partial class RoomBiz
{
    const string Unfinished = "isFinishMath", DefaultHead = "wechat_default_head";
    const int Digits = 6, Created = 1;

    static RoomEntity room => EntityManager.Instance._roomEntity;

    public bool isInRoom() => room.passwd != "";
    public bool checkNumOfWritedIsSix(string? numOfRoom) => numOfRoom?.Length == Digits;

    /// <summary>The number of the room whose race the player comes from.</summary>
    internal int? TakeRoomToReturnTo()
    {
        // The reconnect type is cleared even when no number can be read and null is returned;
        // passwd itself stays as it was.
        room.ReconnectType = ReconnectType.None;
        return int.TryParse(room.passwd, out int number) ? number : null;
    }

    public void createdRoom(int result_2, int roomID)
    {
        // Any other result ends here without an event, so the room buttons hear only of success.
        if (result_2 != Created) return;
        EventCenter.Instance.send(ViewConstant.ViewId.ROOMBTNS_VIEW, ViewEventConstant.CREATED_SUCCESSFUL_FOR_ROOM, (EventDataKey.ROOM_CREATED_RESULT, roomID));
    }

    // ---- Seats

    public void updateSeatInfo(List<seat_info> msg) => room.players = msg.ConvertAll(seat => new RoomSeatData
    {
        uid = seat.uid,
        name = CommonTool.bytes2String(seat.name),
        sex = seat.sex,
        roomCard = seat.coin,
        chairid = seat.chairid,
        head_icon = seat.head_icon,
        head_icon_url = CommonTool.bytes2String(seat.head_icon_url),
        buyin = seat.buyin,
        score = seat.score,
        login_ip = seat.login_ip,
        is_ready = seat.is_ready,
        is_leave = seat.is_leave,
        is_dealer = seat.is_dealer,
    });

    /// <summary>Who is ready, in the order of the seats.</summary>
    public void updateSeatInfo(List<uint> msg)
    {
        // Flags are matched by position, not by uid. Zip stops at the shorter list: with four
        // seats and three flags, the fourth seat keeps its old state.
        foreach (var (seat, ready) in (room.players ?? []).Zip(msg)) seat.is_ready = ready != 0;
    }

    /// <summary>
    /// Null both before a seat list has come and for a uid that is not in it; the getters below
    /// turn that into their own defaults.
    /// </summary>
    RoomSeatData? seat(long uid) => room.players?.Find(seat => seat.uid == uid);

    public string getPlayerName(uint uid) => seat(uid)?.name ?? "";
    /// <summary>
    /// −1 means that the player is not seated, which keeps it apart from a player with 0 cards.
    /// </summary>
    public long getPlayerRoomCard(uint uid) => seat(uid)?.roomCard ?? -1;
    public uint getPlayerHead(long uid) => seat(uid)?.head_icon ?? 0;
    public int getPlayerSeat(long uid) => (int?)seat(uid)?.chairid ?? -1;
    public int getPlayerNameID() => 1;

    /// <summary>Null while the picture is on its way.</summary>
    public Sprite? getHeadInMemory(string? url)
        => string.IsNullOrEmpty(url) ? TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ICON_PATH, DefaultHead) : room.heads.GetValueOrDefault(url);

    // ---- Races

    /// <summary>The cars that the server has dealt out. For one that this game does not know, the first drives.</summary>
    public List<PVPPlayerData> updateRaceInfo(RaceStartLoadBroadCast msg) => [.. msg.carInfo.Select((player, seat) =>
    {
        // With 8 cars in the list, id 7 is kept and id 8 becomes 0.
        short preset = player.carId < DaoManager.Instance._mountDao._pvpCarList.Count ? (short)player.carId : (short)0;
        var car = BusinessManager.Instance._mountBiz.getPVPCarInfo(preset);
        // The mask drops the top bit, so the lane can't turn negative: 0x80000001 becomes 1.
        int lane = (int)(player.wayNo & int.MaxValue);
        (car._wayNo, car._headUrl) = (lane, "");
        // The seat index is the player's place in the message, not the chairid of the seat list.
        return new PVPPlayerData { _pvpCarId = preset, _carInfo = car, _uid = player.uid, _seatIdx = seat, _wayNo = lane };
    })];

    /// <summary>Name of the picture of a player's car.</summary>
    public string getCarImage(uint uid)
    {
        // Two lookups: the uid leads to the player's car id, and that to the row with the same
        // _pvpId. If either finds nothing, the name is empty.
        var player = room._playersMathInfo?.Find(player => player._uid == uid);
        return player == null ? "" : DaoManager.Instance._mountDao._pvpCarList.Find(car => car._pvpId == player._pvpCarId)?._carPicName ?? "";
    }

    public void startGame() => setUnfinished(true);
    public void endGame() => setUnfinished(false);

    static void setUnfinished(bool isUnfinished)
    {
        // The flag in memory and the saved one change together, so that a later run can still read
        // what the last race left.
        room.isHasNotFinishMath = isUnfinished;
        PlayerPrefsHelper.Save(Unfinished, isUnfinished);
    }
}

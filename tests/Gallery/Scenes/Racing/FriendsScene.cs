using System.Text;

namespace Overdrift.Gallery;

/// <summary>A room with invented friends, up to their race and its result. Their cars follow the player's, each on a line of its own.</summary>
sealed class FriendsScene : GalleryScene
{
    const uint Own = 2;
    const int Frame = 8;
    static readonly (uint Uid, string Name)[] friends = [(1, "阿岚"), (Own, "林小满"), (3, "Nova"), (4, "顾北")];

    static readonly Queue<RaceDriveInfo> way = [];
    static int heard;
    static bool isOver;

    float left;

    public override void Build() => Launcher.StartLoaded(Furnish);

    void Furnish()
    {
        (EntityManager.Instance._userEntity.uid, DebugConfig.s_isHostMode, heard, LifeCycleManager.Instance._isEnterMain) = (Own, false, 0, true);
        way.Clear();
        isOver = false;
        left = 0;
        Add("Room", () => Enter(3));
        Add("Full", () => Enter(4));
        Add("Lines", Lines);
        Add("Faces", Faces);
        Add("Number", () => ViewManager.Instance.getView(ViewConstant.ViewId.ROOMBTNS_VIEW));
        Add("Missed", Missed);
        Add("Start", Start);
        Add("Result", Result);
    }

    void Add(string name, Action pressed)
    {
        GalleryButton.AddToGame(name, 12 + left, 12, 88, 48, pressed);
        left += 96;
    }

    static void Open(int players)
    {
        EntityManager.Instance._roomEntity.passwd = "482913";
        Seat(players);
        ViewManager.Instance.getView(ViewConstant.ViewId.ROOM_VIEW, (EventDataKey.ROOM_ID, 482913));
        new PlayerHeartbeatResponse().update();
    }

    static void Enter(int players)
    {
        Open(players);
        Say(1, ChatType.Character, "大家好，请多指教！");
        Say(3, ChatType.Character, "准备好了吗？");
        Say(Own, ChatType.Character, "等我换台车。");
        Say(1, ChatType.Face, ExpressionTag.Of("face-laugh"));
        Say(Own, ChatType.Face, ExpressionTag.Of("face-cool"));
        Say(3, ChatType.Character, "<size=90>这条路我熟。");
    }

    /// <summary>A row for each that speaks, where the chat is one text.</summary>
    static void Lines()
    {
        Open(3);
        var room = ViewManager.Instance._firstViewManager._curView!._viewObj;
        foreach (var (name, said) in ((string, string)[])[("阿岚", "大家好，请多指教！"), ("Nova", "准备好了吗？"), ("林小满", "等我换台车。"), ("Nova", "<size=90>这条路我熟。")])
            _ = new RoomChatContent(room, name, said);
    }

    /// <summary>Each face to send is there twice: the panel shows half of them at once.</summary>
    static void Faces()
    {
        var faces = DaoManager.Instance._experssionDao._expressionDic;
        foreach (var face in faces.Values.ToList()) faces.Add((short)-face.id, face);
        Enter(3);
    }

    static void Seat(int players)
    {
        var seats = new msg_seat_info_rep();
        for (int i = 0; i < players; i++)
            seats.players.Add(new() { uid = friends[i].Uid, name = Encoding.UTF8.GetBytes(friends[i].Name), chairid = (uint)i, coin = 1000, is_ready = players == friends.Length || i == 0 });
        new PlayerSeatInfoResponse { _msg = seats }.update();
    }

    static void Say(uint uid, ChatType type, string text) => new PlayerChatResponse { _msg = new() { uid = uid, type = (uint)type, chat_msg = Encoding.UTF8.GetBytes(text) } }.update();

    static void Missed()
    {
        var result = new msg_room_settle_rep();
        for (int i = 0; i < friends.Length; i++)
            result.players.Add(new() { uid = friends[i].Uid, name = Encoding.UTF8.GetBytes(friends[i].Name), rank = (uint)i + 1, time = 58 + 2 * i, state = i == 3 ? RaceState.OFFLINE : RaceState.FINISH });
        EntityManager.Instance._roomEntity.MissedResult = result;
        Enter(4);
    }

    // ---- The race -----------------------------------------------------------------------------------------------------

    static void Start()
    {
        Enter(4);
        new RaceStartLoadResponse { _msg = Cars() }.update();
        // Nobody else loads: the race begins by itself.
        (DebugConfig.s_isHostMode, RaceMessageHandler.ToHost) = (true, Follow);
    }

    static RaceStartLoadBroadCast Cars()
    {
        var cars = new RaceStartLoadBroadCast();
        for (int i = 0; i < friends.Length; i++) cars.carInfo.Add(new() { uid = friends[i].Uid, carId = (uint)i, wayNo = (uint)i });
        return cars;
    }

    static void Follow(byte[] frame)
    {
        const int behind = 12, places = 50;
        var own = ProtoBuf.Serializer.Deserialize<RaceSyncReq>(frame.AsSpan(Frame)).syncInfo!;
        way.Enqueue(own);
        if (way.Count > friends.Length * behind) way.Dequeue();
        for (int i = 0; i < friends.Length; i++)
        {
            var then = way.ElementAtOrDefault(way.Count - 1 - (i + 1) * behind);
            if (friends[i].Uid == Own || then == null) continue;
            var (aside, angles) = ((i - 1) * 3.6f, Maths.FromAngles(0, then.rotationY, 0));
            var place = System.Numerics.Vector3.Transform(new(aside, 0, 0), angles);
            NotificationCenter.getInstance().notify(Event.NET_SYNDATA, new RaceDriveInfo
            {
                uid = friends[i].Uid, lap = then.lap, timestamp = then.timestamp, speed = then.speed, artState = then.artState, remainDis = then.remainDis, isDrift = then.isDrift,
                positionX = then.positionX + place.X, positionY = then.positionY, positionZ = then.positionZ + place.Z, rotationX = then.rotationX, rotationY = then.rotationY, rotationZ = then.rotationZ,
            });
        }
        if (++heard % places == 0) new RaceRankResponse { _msg = Places(new RaceRankBroadCast()) }.update();
        if (!own.isFinish || isOver) return;
        isOver = true;
        new RaceResultResponse { _msg = Places(new RaceResultResp()) }.update();
    }

    static void Result()
    {
        Seat(friends.Length);
        EntityManager.Instance._roomEntity._playersMathInfo = BusinessManager.Instance._roomBiz.updateRaceInfo(Cars());
        ViewManager.Instance.getView(ViewConstant.ViewId.PVP_ROOM_SETTLE_VIEW);
        EventCenter.Instance.send(ViewConstant.ViewId.PVP_ROOM_SETTLE_VIEW, ViewEventConstant.PVP_ROOM_GAME_OVER_TO_SETTLE, (EventDataKey.ROOM_RESULT, Places(new RaceResultResp())));
    }

    static T Places<T>(T ranks) where T : RaceRanks
    {
        uint place = 0;
        foreach (uint uid in (ReadOnlySpan<uint>)[Own, 1, 3, 4]) ranks.rankInfo.Add(new() { uid = uid, rank = place, time = 58 + place++, state = uid == 4 ? RaceState.UNFINISH : RaceState.FINISH });
        return ranks;
    }
}

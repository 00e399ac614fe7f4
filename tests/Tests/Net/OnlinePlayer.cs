using System.Text.Json;
using static Overdrift.Tests.Patience;

namespace Overdrift.Tests;

/// <summary>A game without a window that meets others in a room and races them. It reads the room's number, or "new", and writes what came of it.</summary>
static class OnlinePlayer
{
    /// <summary>Metres, and metres a second for the slowest lane.</summary>
    const float Way = 200, Speed = 40;

    static RoomEntity room => EntityManager.Instance._roomEntity;
    static UserEntity user => EntityManager.Instance._userEntity;
    static Tcp session => NetworkManager.Instance._tcp!;

    public static void Run(string forms, string name)
    {
        PlayerFiles.Folder = Directory.CreateTempSubdirectory("overdrift-").FullName;
        try
        {
            PlayerFiles.Write("servers.json", JsonSerializer.SerializeToUtf8Bytes(new { forms }));
            HeadlessGame.Start();
            Clock.FollowsFrames = false;
            LogIn(name);
            Meet(Console.ReadLine()!);
            Race();
        }
        finally { Directory.Delete(PlayerFiles.Folder, true); }
    }

    /// <summary>As the login screen does it, up to the game server's welcome.</summary>
    public static void LogIn(string name)
    {
        GetVersionPostRoot? version = null;
        ProtocolControllerManager.Instance._commonProtocolController.GetLoginTypeFun((reply, _) => version = reply);
        Until(() => version != null);
        (HttpProtocolId.game_Url, HttpProtocolId.socket_Port) = (version!.ip, version.port);
        ProtocolControllerManager.Instance._loginProtocolController.loginTourist(name, (reply, _) =>
        {
            BusinessManager.Instance._userBiz.updateUser(reply!);
            session.connect(version.ip, version.port);
        });
        Until(() => user._serverTime != 0);
    }

    static void Meet(string number)
    {
        if (number == "new") session._roomHandler.createRoom();
        else session._roomHandler.enterRoom(number);
        Until(() => room.players != null);
        Console.WriteLine(room.passwd);
        Until(() => room.players!.Count == 2);
        session._roomHandler.ready();
        Until(() => room._playersMathInfo != null);
    }

    static void Race()
    {
        var (hasStarted, others, ranks, wasAway, isFirstHome) = (false, new HashSet<uint>(), 0, false, false);
        LifeCycleManager.Instance._isRacing = true;
        RaceResultResp? result = null;
        Hear(Event.START_GAME, _ => hasStarted = true);
        Hear(Event.NET_SYNDATA, news =>
        {
            var car = (RaceDriveInfo)news!;
            others.Add(car.uid);
            isFirstHome |= car.isFinish;
        });
        Hear(Event.NET_RANK_CHANGE, _ => ranks++);
        Hear(Event.NET_RACE_END, end => result = (RaceResultResp)end!);

        for (uint percent = 0; percent <= 100; percent += 20) session._raceHandler.sendRoomLoadNotifyRequest(percent);
        Until(() => hasStarted);
        int lane = room._playersMathInfo!.Find(driver => driver._uid == user.uid)!._wayNo;
        float speed = Speed * (1 + lane);
        for (float time = 0; result == null; time += Clock.StepTime)
        {
            // The slower one waits at the line, however long the other is away.
            if (lane == 0 && time >= Way / speed) Until(() => isFirstHome);
            float left = Math.Max(Way - speed * time, 0);
            if (lane == 1 && !wasAway && left < Way / 2)
            {
                wasAway = true;
                Until(() => ranks > 0);
                LoseConnection();
            }
            if (time <= Way / speed + Clock.StepTime)
                session._raceHandler.sendRaceSynRequest(new() { syncInfo = new() { uid = (uint)user.uid, timestamp = time, speed = speed, positionZ = Way - left, remainDis = left, isFinish = left == 0 } });
            Loop.Run(1);
            Thread.Sleep(1);
        }
        string places = string.Join(' ', result.rankInfo.Select(row => $"{row.rank}:{BusinessManager.Instance._roomBiz.getPlayerName(row.uid)}:{row.time}:{row.state}"));
        Console.WriteLine($"{places} others:{others.Count(uid => uid != user.uid)} ranks:{ranks > 0}");
    }

    /// <summary>The server has kept the seat, and says where the others are.</summary>
    static void LoseConnection()
    {
        bool isBack = false;
        Hear(Event.NET_RESUME_RACE, _ => isBack = true);
        session.connect("", 0);
        Until(() => isBack);
    }

    static void Hear(int id, Action<object?> act) => NotificationCenter.getInstance().regNotify(id, (_, news) => { act(news); return false; });
}

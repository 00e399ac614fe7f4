using System.Text.Json;
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Tests;

/// <summary>
/// A whole game without a window, in a process of its own: from the lobby into a friend's room, through races to their
/// results, by pressing what a player would press. It reads the room's number, or "new", and writes what happens.
/// </summary>
sealed class OnlinePlayer(SharedClock clock, int slot)
{
    static RoomEntity room => EntityManager.Instance._roomEntity;
    static UserEntity user => EntityManager.Instance._userEntity;
    static ViewManager views => ViewManager.Instance;

    /// <summary>Where the version check is answered, the game server's port, the player's name, the clock, the own place on it, friends in the room, and races.</summary>
    public static void Run(string forms, int port, string name, string clockFile, int slot, int friends, int races)
    {
        PlayerFiles.Folder = Directory.CreateTempSubdirectory("overdrift-").FullName;
        using var clock = new SharedClock(clockFile);
        try
        {
            PlayerFiles.Write("servers.json", JsonSerializer.SerializeToUtf8Bytes(new { forms }));
            HeadlessGame.Start();
            (LifeCycleManager.Instance._isEnterMain, MainScene.ISINIT) = (true, true);
            LogIn(name, Patience.Until, port);
            string number = Console.ReadLine()!;
            clock.Join(slot);
            new OnlinePlayer(clock, slot).Play(number, friends, races);
        }
        finally
        {
            clock.Leave(slot);
            Directory.Delete(PlayerFiles.Folder, true);
        }
    }

    /// <summary>As the login screen does it, up to the game server's welcome.</summary>
    public static void LogIn(string name, Action<Func<bool>>? until = null, int port = 0)
    {
        until ??= Patience.Until;
        GetVersionPostRoot? version = null;
        ProtocolControllerManager.Instance._commonProtocolController.GetLoginTypeFun((reply, _) => version = reply);
        until(() => version != null);
        (HttpProtocolId.game_Url, HttpProtocolId.socket_Port) = (version!.ip, port == 0 ? version.port : port);
        ProtocolControllerManager.Instance._loginProtocolController.loginTourist(name, (reply, _) =>
        {
            BusinessManager.Instance._userBiz.updateUser(reply!);
            NetworkManager.Instance._tcp!.connect("", 0);
        });
        until(() => user._serverTime != 0);
    }

    void Until(Func<bool> isSo)
    {
        while (!isSo()) clock.Run(slot);
    }

    static Node? Shown(string path) => Scenes.FindDeep(path.Split('/')[0]) is null ? null : ViewManager.Instance._UIRoot2D.Walk().FirstOrDefault(node => node.ActiveInTree && node.Path.EndsWith(path));

    /// <summary>As soon as it can be pressed.</summary>
    void Press(string path)
    {
        Until(() => Shown(path)?.Get<Button>() is { Reachable: true });
        Shown(path)!.Get<Button>()!.Click();
    }

    void Play(string number, int friends, int races)
    {
        views.getView(ViewId.ROOMBTNS_VIEW);
        if (number == "new") Press("CreatRoomBtn/Btn");
        else Shown("NumOfRoom")!.Get<InputField>()!.text = number;
        Until(() => views.hasView(ViewId.ROOM_VIEW));
        Console.WriteLine(room.passwd);
        for (int race = 0; race < races; race++) Race(friends);
        Until(() => views.hasView(ViewId.ROOM_VIEW));
        Console.WriteLine($"back in room {Shown("RoomIDBg/ID")!.Get<Text>()!.text} with {room.players!.Count}");
    }

    void Race(int friends)
    {
        Until(() => room.players?.Count == friends && room.players.TrueForAll(player => !player.is_leave));
        Press($"Player{BusinessManager.Instance._roomBiz.getPlayerSeat(user.uid)}/ReadyBtn/Btn");
        Until(() => Scenes.FindAll<Just4Test>().FirstOrDefault() is { IsRacing: true });
        var race = (RaceControllerPVPAutoDrive)Scenes.FindAll<Just4Test>().Single().controller!;
        var car = race.getPlayerCar()!;
        Until(() => car._track!._minLengthToEnd < car._track._totalLength / 2);
        Console.WriteLine("half way");
        RaceResultResp? result = null;
        NotificationCenter.getInstance().regNotify(Event.NET_RACE_END, take);
        Until(() => result != null);
        NotificationCenter.getInstance().unregNotify(Event.NET_RACE_END, take);
        Console.WriteLine(string.Join(' ', result!.rankInfo.Select(row => $"{row.rank}:{BusinessManager.Instance._roomBiz.getPlayerName(row.uid)}:{row.time}:{row.state}")));
        Press("GoBtn/GoBtn");
        Until(() => !LifeCycleManager.Instance._isRacing);

        bool take(int id, object? news)
        {
            result = (RaceResultResp)news!;
            return false;
        }
    }
}

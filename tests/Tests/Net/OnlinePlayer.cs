using System.Text.Json;
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Tests;

/// <summary>
/// From the lobby into a friend's room, through races to their results. It reads the room's number, or "new".
/// </summary>
sealed class OnlinePlayer(SharedClock clock, int slot) : PlayerProcess(clock, slot)
{
    /// <summary>Where the version check is answered, the game server's port, the player's name, friends in the room, races, the clock, and the own place on it.</summary>
    public static void Run(string forms, int port, string name, int friends, int races, string clockFile, int slot) => Run(clockFile, slot, clock =>
    {
        PlayerFiles.Write("servers.json", JsonSerializer.SerializeToUtf8Bytes(new { forms }));
        HeadlessGame.Start();
        (LifeCycleManager.Instance._isEnterMain, MainScene.ISINIT) = (true, true);
        LogIn(name, Patience.Until, port);
        string number = Console.ReadLine()!;
        new OnlinePlayer(clock, slot).Play(number, friends, races);
    });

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
        until(() => User._serverTime != 0);
    }

    void Play(string number, int friends, int races)
    {
        JoinClock();
        Views.getView(ViewId.ROOMBTNS_VIEW);
        if (number == "new") Press("CreatRoomBtn/Btn");
        else Shown("NumOfRoom")!.Get<InputField>()!.text = number;
        Until(() => Views.hasView(ViewId.ROOM_VIEW));
        Console.WriteLine(Room.passwd);
        for (int race = 0; race < races; race++)
        {
            Until(() => Room.players?.Count == friends && Room.players.TrueForAll(player => !player.is_leave));
            Press($"Player{BusinessManager.Instance._roomBiz.getPlayerSeat(User.uid)}/ReadyBtn/Btn");
            Race();
            Leave();
        }
        Until(() => Views.hasView(ViewId.ROOM_VIEW));
        Console.WriteLine($"back in room {Shown("RoomIDBg/ID")!.Get<Text>()!.text} with {Room.players!.Count}");
    }
}

using System.Text.Json;
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Tests;

/// <summary>
/// From the login into a friend's room, through races to their results. It reads the room's number, or "new"; whoever
/// comes back is taken to where the friends are.
/// </summary>
sealed class OnlinePlayer(SharedClock clock, int slot) : PlayerProcess(clock, slot)
{
    /// <summary>Where the version check is answered, the game server's port, the player's name, friends in the room, races, the clock, and the own place on it.</summary>
    public static void Run(string forms, int port, string name, int friends, int races, string clockFile, int slot) => Run(clockFile, name, clock =>
    {
        PlayerFiles.Write("servers.json", JsonSerializer.SerializeToUtf8Bytes(new { forms }));
        Launcher.Start(static () => Views.getView(ViewId.LOGIN));
        var player = new OnlinePlayer(clock, slot);
        player.LogIn(name, port);
        player.Play(friends, races);
    });

    void LogIn(string name, int port)
    {
        Await(() => Shown("AuthView/Normal")?.Get<Button>() is { Reachable: true });
        if (port != 0) (HttpProtocolId.game_Url, HttpProtocolId.socket_Port) = ("127.0.0.1", port);
        Shown("AuthView/UserName")!.Get<InputField>()!.text = name;
        Press("AuthView/Normal");
        Await(() => !Views.hasView(ViewId.LOGIN));
        Loop.Run(1);
    }

    static bool isRacing => SceneManager.GetInstance().IsLoadingScene || Scenes.Current == (int)SceneType.RACESCENE;

    void Play(int friends, int races)
    {
        if (isRacing) ComeBack();
        else MeetFriends();
        for (int race = 0; race < races; race++)
        {
            Until(() => Views.hasView(ViewId.ROOM_VIEW) && Room.players?.Count == friends && Room.players.TrueForAll(player => !player.is_leave));
            Press($"Player{BusinessManager.Instance._roomBiz.getPlayerSeat(User.uid)}/ReadyBtn/Btn");
            Race();
            Leave();
        }
        Until(() => Views.hasView(ViewId.ROOM_VIEW));
        Console.WriteLine($"back in room {Shown("RoomIDBg/ID")!.Get<Text>()!.text} with {Room.players!.Count}");
    }

    void MeetFriends()
    {
        // The first day's gift and other news lie over the lobby.
        Until(() => Shown("BottonBtn/RoomComBtn")?.Get<Button>() is { Reachable: true } || BackKey.goBack() && false);
        Press("BottonBtn/RoomComBtn");
        Until(() => Views.hasView(ViewId.ROOMBTNS_VIEW));
        string number = Ask();
        if (number == "new") Press("CreatRoomBtn/Btn");
        else Shown("NumOfRoom")!.Get<InputField>()!.text = number;
        Await(() => Views.hasView(ViewId.ROOM_VIEW));
        Console.WriteLine(Room.passwd);
    }

    /// <summary>Says what there is to see in the race that has gone on meanwhile.</summary>
    void ComeBack()
    {
        Until(() => IsInRace);
        bool isDark = false;
        int frames = 0;
        Until(() =>
        {
            isDark |= Shown("PopRaceBlock")?.Get<Image>()!.Color.W > 0;
            return frames++ == 300;
        });
        var rows = Shown("RankLists")!.Children.Select(row => row.Need("Rank")!).OrderByDescending(row => row.LocalPosition.Y).Select(row => row.Need("Name")!.Get<Text>()!.text);
        Console.WriteLine($"sees {string.Join(' ', rows)}, {Shown("Distance/Num")?.Get<Text>()!.text}, {(Shown("SmallMapNode/SmallMap") != null ? "a map" : "no map")}, {(isDark ? "darkness" : "the road")}");
        Race();
        Leave();
    }
}

using System.Text.Json;
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Tests;

/// <summary>
/// Wants to race with friends, and always takes the next step there, wherever the game has led: in at the login, to the
/// room that they meet in, ready, on from the result. Says so when there is no way on.
/// </summary>
sealed class SteadyPlayer(SharedClock clock, int slot, string name, int port) : PlayerProcess(clock, slot)
{
    /// <summary>Seconds between two looks at the screen, without anything new after which the player is stuck, and alone in a room.</summary>
    const float Looks = 0.5f, Stuck = 150, Alone = 60;

    /// <summary>Where the version check is answered, the game server's port, the player's name, the clock, and the own place on it.</summary>
    public static void Run(string forms, int port, string name, string clockFile, int slot) => Run(clockFile, name, clock =>
    {
        PlayerFiles.Write("servers.json", JsonSerializer.SerializeToUtf8Bytes(new { forms }));
        Log.Written += static (level, text, trace) => { if (level >= Log.Level.Error) Console.WriteLine($"ERROR {text.Split('\n')[0]} {trace.Split('\n').FirstOrDefault(static line => line.Contains("Overdrift"))}"); };
        Launcher.Start(static () => Views.getView(ViewId.LOGIN));
        new SteadyPlayer(clock, slot, name, port).Play();
    });

    /// <summary>The friends' room, by its number.</summary>
    static string Meeting
    {
        get => File.Exists(file) ? File.ReadAllText(file) : "";
        set => File.WriteAllText(file, value);
    }
    static string file => Path.Combine(PlayerFiles.Folder, "../room");

    double changed, alone, asked;
    string seen = "";

    void Play()
    {
        NotificationCenter.getInstance().regNotify(Event.NET_RACE_END, static (_, news) =>
        {
            Console.WriteLine("result " + string.Join(' ', ((RaceResultResp)news!).rankInfo.Select(row => $"{row.rank}:{BusinessManager.Instance._roomBiz.getPlayerName(row.uid)}:{row.state}")));
            return false;
        });
        while (true)
        {
            double next = Clock.UnscaledNow + Looks;
            Await(() => Clock.UnscaledNow >= next);
            GoOn();
            Watch();
        }
    }

    static bool TryPress(string path)
    {
        if (Shown(path)?.Get<Button>() is not { Reachable: true } button) return false;
        button.Click();
        return true;
    }

    void GoOn()
    {
        if (Shown("AuthView/Normal")?.Get<Button>() is { Reachable: true })
        {
            Shown("AuthView/UserName")!.Get<InputField>()!.text = name;
            // The version check names the server itself, and not the line that is cut.
            if (HttpProtocolId.game_Url != "") HttpProtocolId.socket_Port = port;
            TryPress("AuthView/Normal");
        }
        else if (LifeCycleManager.Instance._isRacing) TryPress("GoBtn/GoBtn");
        else if (Views.hasView(ViewId.PVP_OUT_SETTLE_VIEW)) TryPress("Close/CloseBtn");
        else if (Views.hasView(ViewId.ROOM_VIEW)) Wait();
        else if (Shown("NumOfRoom")?.Get<InputField>() is { } number) Enter(number);
        else if (!TryPress("BottonBtn/RoomComBtn")) BackKey.goBack();
    }

    /// <summary>A room of one's own when the friends' one is gone or full.</summary>
    void Enter(InputField number)
    {
        if (Clock.UnscaledNow < asked + 5) return;
        bool isTold = asked == 0 && Meeting != "";
        asked = Clock.UnscaledNow;
        if (isTold) number.text = Meeting;
        else TryPress("CreatRoomBtn/Btn");
    }

    void Wait()
    {
        asked = 0;
        if (Room.players is not { Count: > 1 })
        {
            if (alone == 0) (alone, Meeting) = (Clock.UnscaledNow, Room.passwd);
            if (Clock.UnscaledNow > alone + Alone && TryPress("BackBtn/BackBtn")) alone = 0;
        }
        else alone = 0;
        TryPress($"Player{BusinessManager.Instance._roomBiz.getPlayerSeat(User.uid)}/ReadyBtn/Btn");
    }

    void Watch()
    {
        var car = IsInRace ? Scenes.FindAll<Just4Test>().Single().controller!.getPlayerCar() : null;
        string now = $"scene {Scenes.Current} {string.Join(' ', Views._popUpViewManager._popUp2DViewList.Select(static view => view._viewID))} in {Views._firstViewManager._curView?._viewID}"
            + $", room {Room.passwd} {string.Join(' ', (Room.players ?? []).Select(static player => $"{player.name}{(player.is_ready ? " ready" : "")}{(player.is_leave ? " away" : "")}"))}"
            + (car == null ? "" : $", {(int)car.getRemainDistance() / 300} to go");
        if (now != seen) (seen, changed) = (now, Clock.UnscaledNow);
        if (Clock.UnscaledNow < changed + Stuck) return;
        Console.WriteLine($"STUCK {now}");
        Environment.Exit(1);
    }
}

using static Overdrift.Game.ViewConstant;

namespace Overdrift.Tests;

/// <summary>A whole game without a window, in a process of its own. It presses what a player would press, and writes what happens.</summary>
abstract class PlayerProcess(SharedClock clock, int slot)
{
    protected static ViewManager Views => ViewManager.Instance;
    protected static UserEntity User => EntityManager.Instance._userEntity;
    protected static RoomEntity Room => EntityManager.Instance._roomEntity;

    /// <summary>Plays in a folder of its own and takes part in the clock until it ends.</summary>
    protected static void Run(string clockFile, int slot, Action<SharedClock> play)
    {
        PlayerFiles.Folder = Directory.CreateTempSubdirectory("overdrift-").FullName;
        using var clock = new SharedClock(clockFile);
        try { play(clock); }
        finally
        {
            clock.Leave(slot);
            Directory.Delete(PlayerFiles.Folder, true);
        }
    }

    bool isByClock;

    /// <summary>From here on no game runs ahead of the others.</summary>
    protected void JoinClock()
    {
        clock.Join(slot);
        isByClock = true;
    }

    protected void Until(Func<bool> isSo)
    {
        if (!isByClock) Patience.Until(isSo);
        while (!isSo()) clock.Run(slot);
    }

    protected static Node? Shown(string path) => Scenes.FindDeep(path.Split('/')[0]) is null ? null : Views._UIRoot2D.Walk().FirstOrDefault(node => node.ActiveInTree && node.Path.EndsWith(path));

    /// <summary>As soon as it can be pressed.</summary>
    protected void Press(string path)
    {
        Until(() => Shown(path)?.Get<Button>() is { Reachable: true });
        Shown(path)!.Get<Button>()!.Click();
    }

    /// <summary>From the first picture of the race to its result, or to the lobby when there will be none.</summary>
    protected void Race()
    {
        Until(() => Scenes.FindAll<Just4Test>().FirstOrDefault() is { IsRacing: true });
        var race = (RaceControllerPVPAutoDrive)Scenes.FindAll<Just4Test>().Single().controller!;
        var car = race.getPlayerCar()!;
        Until(() => car._track!._minLengthToEnd < car._track._totalLength / 2 || !LifeCycleManager.Instance._isRacing);
        Console.WriteLine("half way");
        RaceResultResp? result = null;
        NotificationCenter.getInstance().regNotify(Event.NET_RACE_END, take);
        Until(() => result != null || !LifeCycleManager.Instance._isRacing);
        NotificationCenter.getInstance().unregNotify(Event.NET_RACE_END, take);
        if (result != null) Console.WriteLine(string.Join(' ', result.rankInfo.Select(row => $"{row.rank}:{BusinessManager.Instance._roomBiz.getPlayerName(row.uid)}:{row.time}:{row.state}")));

        bool take(int id, object? news)
        {
            result = (RaceResultResp)news!;
            return false;
        }
    }

    /// <summary>On from the result.</summary>
    protected void Leave()
    {
        if (LifeCycleManager.Instance._isRacing) Press("GoBtn/GoBtn");
        Until(() => !LifeCycleManager.Instance._isRacing);
    }
}

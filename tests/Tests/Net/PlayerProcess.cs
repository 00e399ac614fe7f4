using static Overdrift.Game.ViewConstant;

namespace Overdrift.Tests;

/// <summary>A whole game without a window, in a process of its own. It presses what a player would press, and writes what happens.</summary>
abstract class PlayerProcess(SharedClock clock, int slot)
{
    protected static ViewManager Views => ViewManager.Instance;
    protected static UserEntity User => EntityManager.Instance._userEntity;
    protected static RoomEntity Room => EntityManager.Instance._roomEntity;

    /// <summary>Whoever comes back under the same name has the same saves.</summary>
    protected static void Run(string clockFile, string name, Action<SharedClock> play)
    {
        PlayerFiles.Folder = Directory.CreateDirectory(Path.Combine(Path.GetDirectoryName(clockFile)!, name)).FullName;
        using var clock = new SharedClock(clockFile);
        if (Environment.GetEnvironmentVariable(Album.Variable) is { } pictures) clock.Frame = new Album(pictures, name).Frame;
        play(clock);
    }

    /// <summary>The next line that the test writes. Nobody waits for the game meanwhile.</summary>
    protected string Ask()
    {
        clock.Leave(slot);
        string line = Console.ReadLine()!;
        clock.Join(slot);
        return line;
    }

    protected void Until(Func<bool> isSo)
    {
        while (!isSo()) clock.Run(slot);
    }

    /// <summary>For answers that come by no clock: the game runs slowly enough for them.</summary>
    protected void Await(Func<bool> isSo) => Until(() =>
    {
        Thread.Sleep(1);
        return isSo();
    });

    protected static Node? Shown(string path) => Scenes.FindDeep(path.Split('/')[0]) is null ? null : Views._UIRoot2D.Walk().FirstOrDefault(node => node.ActiveInTree && node.Path.EndsWith(path));

    /// <summary>As soon as it can be pressed.</summary>
    protected void Press(string path)
    {
        Until(() => Shown(path)?.Get<Button>() is { Reachable: true });
        Shown(path)!.Get<Button>()!.Click();
    }

    protected static bool IsInRace => Scenes.FindAll<Just4Test>().FirstOrDefault() is { IsRacing: true };

    /// <summary>From the first picture of the race to its result, or to the lobby when there will be none.</summary>
    protected void Race()
    {
        Until(() => IsInRace);
        var race = (RaceControllerPVPAutoDrive)Scenes.FindAll<Just4Test>().Single().controller!;
        var car = race.getPlayerCar()!;
        Until(() => car._eclipseTime > 5);
        Console.WriteLine("off");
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

    /// <summary>On from the result, once it was read.</summary>
    protected void Leave()
    {
        double read = Clock.Now + 3;
        Until(() => Clock.Now > read);
        if (LifeCycleManager.Instance._isRacing) Press("GoBtn/GoBtn");
        Until(() => !LifeCycleManager.Instance._isRacing);
    }
}

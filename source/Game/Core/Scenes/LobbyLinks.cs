namespace Overdrift.Game;

/// <summary>What the lobby's entry asks of rooms, rules, garage and tutorial. Each of them connects itself here.</summary>
public static class LobbyLinks
{
    /// <summary>The number of the room that a broken-off race leads back to; asking forgets it.</summary>
    public static Func<int?> RoomToReturnTo = () => null;
    /// <summary>Makes the 3D stage, set up and ready.</summary>
    public static Func<LoopBaseObject>? CreateGarage;
    public static Action? ClearTutorialArchive, CheckAchievements, SendGiftCars;
    public static Func<bool> HasFailedLicense = () => false;
    /// <summary>True when a teaching race was left unfinished: it is posted and only wants its scene.</summary>
    public static Func<bool> StartUnfinishedLesson = () => false;
    /// <summary>Season awards, tutorial.</summary>
    public static Action? LobbyEntered;
}

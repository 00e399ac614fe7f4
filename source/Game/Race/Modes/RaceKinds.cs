using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.StageConstant;

namespace Overdrift.Game;

/// <summary>How a stage's gold follows from the place.</summary>
public enum PaysFor { Nothing, Place, Victory, ItemPlace }

/// <summary>What a kind of race has. Rules, cars and screens ask here and never for a certain kind.</summary>
public sealed record RaceKind(string Name)
{
    /// <summary>Who runs it.</summary>
    public Func<RaceControllerPVE>? Controller { get; init; }
    /// <summary>Its rows, where it has a list of its own that is counted from 0.</summary>
    public Func<StageDao, IReadOnlyList<CompetitionData>>? Rows { get; init; }
    /// <summary>Sets the same race up once more.</summary>
    public Func<RaceBiz, RaceData?> Again { get; init; } = static rules => rules.initRace(rules._stageId);
    /// <summary>In the order in which they lie over each other.</summary>
    public ViewId[] Screens { get; init; } = [ViewId.RACE_BLACK, ViewId.BLACK_LOADING, ViewId.FINISH_BLACK, ViewId.RACE];
    /// <summary>Where the player stands again afterwards.</summary>
    public ViewId Home { get; init; } = ViewId.MAIN;
    public PaysFor Pays { get; init; }

    /// <summary>A stage of the career: it gives stars and opens the next one.</summary>
    public bool IsStage { get; init; }
    /// <summary>Counts for the ladder: it goes on behind the menu, and who gives up wins nothing.</summary>
    public bool IsRanked { get; init; }
    /// <summary>Against others over the network.</summary>
    public bool IsOnline { get; init; }
    /// <summary>For a licence, against an examiner.</summary>
    public bool IsTest { get; init; }
    public bool IsLesson { get; init; }
    /// <summary>Each try stands in the player's log.</summary>
    public bool IsLogged { get; init; }

    /// <summary>Slots for items in place of nitro.</summary>
    public bool HasItems { get; init; }
    /// <summary>The HUD has buttons that fire nitro.</summary>
    public bool HasNitro { get; init; }
    /// <summary>The HUD counts laps.</summary>
    public bool CountsLaps { get; init; }
    /// <summary>Banners hang over the line for the last lap and the finish.</summary>
    public bool HasBanners { get; init; } = true;
    /// <summary>Begins without 3, 2, 1.</summary>
    public bool StartsAtOnce { get; init; }
    /// <summary>The cars drive off before the camera follows.</summary>
    public bool IsSeenOff { get; init; }
    /// <summary>There is one car to catch: the HUD says how far it is.</summary>
    public bool HasOneToCatch { get; init; }
    /// <summary>Time runs out, and every collision takes some of it.</summary>
    public bool IsAgainstTheClock { get; init; }
    /// <summary>The last car has to leave, again and again.</summary>
    public bool KnocksOut { get; init; }
    /// <summary>Once the first car has finished, the others have a few seconds.</summary>
    public bool ClosesAfterFirst { get; init; }
}

/// <summary>All kinds of race, a row each.</summary>
public static class RaceKinds
{
    static readonly RaceKind unknown = new("PVE道具赛") { Controller = static () => new RaceControllerNormal() };

    static readonly Dictionary<CompetitionType, RaceKind> all = new()
    {
        [CompetitionType.CLASICAL] = new("6人经典竞速赛")
        {
            Controller = static () => new RaceControllerNormalChase(), Rows = static tables => tables._clasicalList, Pays = PaysFor.Place,
            IsStage = true, IsLogged = true, HasNitro = true, CountsLaps = true,
        },
        [CompetitionType.TIME] = new("计时赛（安全赛）")
        {
            Controller = static () => new RaceControllerNormalTimeMatch(), Rows = static tables => tables._timeList, Pays = PaysFor.Victory,
            IsStage = true, IsLogged = true, HasNitro = true, CountsLaps = true, IsAgainstTheClock = true, IsSeenOff = true,
        },
        [CompetitionType.KNOCKOUT] = new("6人淘汰赛")
        {
            Controller = static () => new RaceControllerElimination(), Rows = static tables => tables._knockoutList, Pays = PaysFor.Place,
            IsStage = true, IsLogged = true, HasNitro = true, KnocksOut = true, HasBanners = false,
        },
        [CompetitionType.PURSUIT] = new("1v1追逐赛")
        {
            Controller = static () => new RaceControllerPursuit(), Rows = static tables => tables._pursuitList, Pays = PaysFor.Victory,
            IsStage = true, IsLogged = true, HasNitro = true, CountsLaps = true, HasOneToCatch = true, IsSeenOff = true,
        },
        [CompetitionType.ITEM_RANK] = new("PVE道具赛")
        {
            Controller = static () => new RaceControllerNormal(), Rows = static tables => tables._itemList, Home = ViewId.MANY_PEOPLE_RANK,
            Screens = [ViewId.RACE_BLACK, ViewId.RACE_CUT_IN, ViewId.LADDER_LOADING, ViewId.FINISH_BLACK, ViewId.RACE],
            IsRanked = true, IsLogged = true, HasItems = true, ClosesAfterFirst = true,
        },
        [CompetitionType.LICENSE] = new("驾照幽灵赛")
        {
            Controller = static () => new RaceControllerLiscense(), Rows = static tables => tables._licenseList, Again = static rules => rules.initLicense(rules._licenseLevel),
            Screens = [ViewId.BLACK_LOADING, ViewId.FINISH_BLACK, ViewId.RACE],
            IsTest = true, HasNitro = true, HasOneToCatch = true, HasBanners = false, StartsAtOnce = true,
        },
        [CompetitionType.GHOST] = new("录制幽灵") { Controller = RaceControllerGhost.forDesigners, Again = static rules => rules.initGhost(), StartsAtOnce = true },
        [CompetitionType.TEXTBOOK] = new("教学关")
        {
            Controller = static () => new RaceControllerTextBook(), Again = static rules => rules.initTextbook(rules._stageId),
            IsLesson = true, HasNitro = true, CountsLaps = true,
        },
        [CompetitionType.ITEM_NORMAL] = unknown with { Pays = PaysFor.ItemPlace, IsStage = true },
        [CompetitionType.PVP_TEST] = new("PVPTest") { Controller = static () => new RaceControllerPVPTest(), IsStage = true },
        [CompetitionType.PVP_AUTO_DRIVE] = new("多人赛")
        {
            Controller = static () => new RaceControllerPVPAutoDrive(), Rows = static tables => tables._pvpAutoDriveList, Screens = [ViewId.RACE_BLACK, ViewId.PVP_LOADING_VIEW, ViewId.FINISH_BLACK, ViewId.RACE],
            IsOnline = true, ClosesAfterFirst = true,
        },
    };

    public static RaceKind Kind(this CompetitionType type) => all.GetValueOrDefault(type, unknown);
}

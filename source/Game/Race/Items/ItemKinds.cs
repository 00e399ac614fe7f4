using static Overdrift.Game.ItemBase;
using static Overdrift.Tables.AIConstant;

namespace Overdrift.Game;

/// <summary>What all others need to know of a kind of item.</summary>
/// <param name="Make">One more of them for a race.</param>
public sealed record ItemKind(int Id, Func<RaceControllerBase?, ItemBase> Make)
{
    /// <summary>Its picture on buttons and lists.</summary>
    public string? Icon { get; init; }
    /// <summary>What flashes up when it hits the player's car, or saves it.</summary>
    public string? CutIn { get; init; }
    /// <summary>When a computer driver uses it; he needs none for it to be used some time.</summary>
    public Func<AIData?, ItemBehaviour>? Habit { get; init; }
    /// <summary>The table that the habit's numbers come from; without one it has its own.</summary>
    public AIType HabitTable { get; init; }
    /// <summary>Boxes give it.</summary>
    public bool IsInBoxes { get; init; }
    /// <summary>Its slot glows while the player's rage lasts.</summary>
    public bool GlowsInRage { get; init; }
    /// <summary>Rage lets it strike twice: drivers wait for it with their rage.</summary>
    public bool IsDoubledByRage { get; init; }
    /// <summary>How many are made before the race starts.</summary>
    public int AtHand { get; init; }
}

/// <summary>All items, a row each. What boxes are to give also needs odds, a picture and a text: content/Tables/README.md tells where.</summary>
public static class ItemKinds
{
    const string Hit = "biSai_beiJi", Saved = "biSai_fangYu", Caged = "biSai_jinGu", Iced = "biSai_shiKong", Slowed = "biSai_jianSu";

    public static readonly ItemKind[] All =
    [
        new(ITEM_RANDOMBOX, race => new ItemBox(race)),
        new(ITEM_NOS, race => new ItemNos(race))
            { IsInBoxes = true, Icon = "icon_danQi.png", HabitTable = AIType.ITEM_NOS, Habit = _ => new NOSItemAI() },
        new(ITEM_MISSILE, race => new ItemMissile(race))
            { IsInBoxes = true, Icon = "icon_paoDan.png", CutIn = Hit, HabitTable = AIType.ITEM_MISSILE, Habit = row => new MissileItemAI((ItemMissileAIData)row!), GlowsInRage = true, IsDoubledByRage = true, AtHand = 8 },
        new(ITEM_PROTECT, race => new ItemProtect(race))
            { IsInBoxes = true, Icon = "icon_huDun.png", CutIn = Saved, HabitTable = AIType.ITEM_PROTECT, Habit = row => new ProtectItemAI((ItemPotectAIData)row!), GlowsInRage = true },
        new(ITEM_IMPRISON, race => new ItemImprison(race))
            { IsInBoxes = true, Icon = "icon_jinGu.png", CutIn = Caged, HabitTable = AIType.ITEM_IMPRISON, Habit = row => new ImprisonItemAI((ItemImprisonAIData)row!) },
        new(ITEM_SHELTER, race => new ItemShelter(race))
            { IsInBoxes = true, Icon = "icon_bihu.png", CutIn = Saved, HabitTable = AIType.ITEM_SHELTER, Habit = _ => new ShelterItemAI(), GlowsInRage = true },
        new(ITEM_LANDMINE, race => new ItemLandmine(race))
            { IsInBoxes = true, Icon = "icon_diLei.png", CutIn = Hit, HabitTable = AIType.ITEM_LANDMINE, Habit = row => new LandmineItemAI((ItemLandmineAIData)row!), GlowsInRage = true, IsDoubledByRage = true, AtHand = 10 },
        new(ITEM_ICE_ROAD, race => new ItemIceRoad(ITEM_ICE_ROAD, race))
            { IsInBoxes = true, Icon = "icon_bingYu.png", CutIn = Iced, HabitTable = AIType.ITEM_ICE_ROAD, Habit = row => new IceRoadItemAI((ItemIceAIData)row!) },
        new(ITEM_AIRSHIP, race => new ItemAirShip(race))
            { IsInBoxes = true, Icon = "icon_leiDa.png", CutIn = Slowed, HabitTable = AIType.ITEM_AIRSHIP, Habit = row => new AirShipItemAI((ItemAirshipAIData)row!) },
        new(ITEM_RANDOMITEMBOX, race => new ItemRandomBox(race))
            { IsInBoxes = true, Icon = "icon_box.png", HabitTable = AIType.ITEM_RANDOMITEMBOX, Habit = row => new RandomItemBoxItemAI((ItemRandomMitemboxAIData)row!) },
        new(ITEM_ACCPROTECT, race => new ItemAccProtect(race))
            { IsInBoxes = true, Icon = "icon_jiaSuHuDun.png", HabitTable = AIType.ITEM_ACCPROTECT, Habit = row => new AccProtectItemAI((ItemAccProtectAIData)row!), AtHand = 10 },

        // What false boxes and rage bring along.
        new(ITEM_ICE_ROAD_RIGHTNOW, race => new ItemIceRoad(ITEM_ICE_ROAD_RIGHTNOW, race)) { CutIn = Iced },
        new(ITEM_LANDMINE_FOR_BOX, race => new ItemLandmineForBox(race)) { CutIn = Hit },
        new(ITEM_NOS_FOR_BOX, race => new ItemNosForBox(race)),
        new(ITEM_IMPRISON_FOR_BOX, race => new ItemImprisonForBox(race)) { CutIn = Caged },
        new(ITEM_MISSILE_RAGE, race => new ItemMissileRage(race)) { CutIn = Hit },
        new(ITEM_LANDMINE_RAGE, race => new ItemLandmineRage(race)) { CutIn = Hit },

        // What a ladder driver starts with.
        new(ITEM_GHOST, race => new ItemGhost(race)) { Icon = "icon_ghost.png" },
        new(ITEM_BOSSY, race => new ItemBossy(race)) { Icon = "icon_gain.png" },
        new(ITEM_RAGE, race => new ItemRage(race)) { Icon = "icon_fury.png" },
    ];

    /// <summary>What a box can give, in the order of the odds.</summary>
    public static readonly ItemKind[] InBoxes = Array.FindAll(All, kind => kind.IsInBoxes);

    static readonly Dictionary<int, ItemKind> byId = All.ToDictionary(kind => kind.Id);

    public static ItemKind? Find(int id) => byId.GetValueOrDefault(id);
}

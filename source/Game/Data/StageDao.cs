/*
 * Fills lists and maps from the tables of stages, race modes, cars and AI, and keeps the player's
 * progress with the stages. Table loads add to what is there: a second call doubles a list, or
 * throws at a map's Add. loadData and saveData move the progress between the save and
 * EntityManager, apart from the tables.
 */
namespace Overdrift.Game;

/// <summary>Everything a race is set up from, and how far the player has come with the stages.</summary>
public sealed class StageDao
{
    public const string KEY_STAGE = "StageEntity";

    public Dictionary<byte, MapData> _mapDataList { get; } = [];
    /// <summary>Stage n stands at position n − 1.</summary>
    public List<StageData> _stageList { get; } = [];
    public List<ClasicalCompetitionData> _clasicalList { get; } = [];
    public List<TimeCompetitionData> _timeList { get; } = [];
    public List<KnockoutCompetitionData> _knockoutList { get; } = [];
    public List<PursuitCompetitionData> _pursuitList { get; } = [];
    public List<ItemCompetitionData> _itemList { get; } = [];
    public List<LicenseCompetitionData> _licenseList { get; } = [];
    public List<CompetitionData> _textbookList { get; } = [];
    public List<PVPAutoDriveCompetitionData> _pvpAutoDriveList { get; } = [];
    public List<NpcCarData> _npcCarList { get; } = [];
    public List<AIGroupData> _aiGroupList { get; } = [];
    /// <summary>
    /// Has no entry for the lowest AIType, which loadAIData leaves out, so an index with that type
    /// throws.
    /// </summary>
    public Dictionary<AIConstant.AIType, List<AIData>> _aiMap { get; } = [];

    public void loadDataFromMapDataQV()
    {
        foreach (var row in TableFile.Load<MapData>("Stage/map_data.qv")) _mapDataList.Add(row._mapID, row);
    }

    public void loadDataFromStageDataQV() => append(_stageList, "stage_data");
    public void loadClasicalData() => append(_clasicalList, "stage_clasical");
    public void loadItemData() => append(_itemList, "stage_item");
    public void loadKnockoutData() => append(_knockoutList, "stage_knockout");
    public void loadLicenseData() => append(_licenseList, "stage_license");
    public void loadPursuitData() => append(_pursuitList, "stage_pursuit");
    public void loadTimeData() => append(_timeList, "stage_time");
    public void loadPVPAutoDriveData() => append(_pvpAutoDriveList, "stage_pvp_auto_drive");
    public void loadTextBookData() => append(_textbookList, "stage_textbook");
    public void loadNpcCarData() => append(_npcCarList, "npc_data");
    public void loadAIGroupData() => append(_aiGroupList, "ai_data");

    public void loadAIData()
    {
        // GetValues sorts by number, and the range drops the first value. The number also names
        // the file: the type with value 2 reads Stage/ai_2.qv, and its rows are made by
        // AIData.Create for that type.
        foreach (var type in Enum.GetValues<AIConstant.AIType>()[1..])
            _aiMap.Add(type, TableFile.Load($"Stage/ai_{(int)type}.qv", () => AIData.Create(type)));
    }

    /// <summary>For developers: writes the test table to the log.</summary>
    public void loadTestDataQV()
    {
        foreach (var row in TableFile.Load<testData>("Stage/test_test.qv")) D.i(row);
    }

    /// <summary>
    /// Takes the file's name without folder and ending: "stage_item" reads Stage/stage_item.qv.
    /// Rows keep their table order, which matters to whoever finds them by position.
    /// </summary>
    static void append<T>(List<T> list, string table) where T : Row, new() => list.AddRange(TableFile.Load<T>($"Stage/{table}.qv"));

    /// <summary>Stages that an older save does not know yet are locked.</summary>
    public void loadData()
    {
        EntityManager.Instance._stageEntity = PlayerPrefsHelper.Get<StageEntity>(KEY_STAGE) ?? new();
        // A new entity is completed just as a loaded one is. Nothing is written here; what was
        // added reaches the save with the next saveData.
        EntityManager.Instance._stageEntity.Complete(DebugConfig.s_maxStageCount);
    }

    public void saveData() => PlayerPrefsHelper.Save(KEY_STAGE, EntityManager.Instance._stageEntity);
}

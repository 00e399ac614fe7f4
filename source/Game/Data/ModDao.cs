/*
 * Loads six tables of parts into maps by id, and moves the player's state of parts between the
 * save and EntityManager. LoadDataFromQV comes first, since loadLotteryData looks saved parts up
 * in those maps through Table. loadData comes before loadLotteryData too, because it replaces the
 * entity that the order of boxes is written to. Some pieces of the state are also saved under keys
 * of their own.
 */
using static Overdrift.Tables.ModConstant;

namespace Overdrift.Game;

/// <summary>The parts for cars, and which of them the player has.</summary>
public sealed class ModDao
{
    public const string KEY_MOD = "ModEntity", KEY_MOD_LOTTERY = "ModLottery", KEY_MOD_NEW = "ModNew", KEY_MOD_ISNEWMADO = "IsNewModList",
        KEY_MOD_FIRSTPATH = "FirstModPath", KEY_MOD_SECONDPATH = "secondModPath", KEY_MOD_FIRST_DEBUG = "IsFirstDebugView";

    public string _empennagePath = "Car/mod_empennage.qv", _wheelPath = "Car/mod_wheel.qv", _spoilerPath = "Car/mod_spoiler.qv",
        _airPortPath = "Car/mod_airport.qv", _shellPath = "Car/mod_shell.qv", _airModelPath = "Car/mod_shovel.qv";

    public Dictionary<short, ModData> _wheelDic { get; set; } = [];
    public Dictionary<short, ModData> _empennageDic { get; set; } = [];
    public Dictionary<short, ModData> _spoilerDic { get; set; } = [];
    public Dictionary<short, ModData> _airportDic { get; set; } = [];
    public Dictionary<short, ModData> _shellDic { get; set; } = [];
    public Dictionary<short, ModData> _airModelDic { get; set; } = [];

    /// <summary>
    /// Looked up at each use, because loadData replaces the entity and a kept reference would go on
    /// pointing to the old one.
    /// </summary>
    static ModEntity parts => EntityManager.Instance._modEntity;

    /// <summary>Null for a type that there is not.</summary>
    public Dictionary<short, ModData>? Table(ModType type) => type switch
    {
        ModType.EMPENNAGE => _empennageDic,
        ModType.AIRPOART => _airportDic,
        ModType.WHEEL => _wheelDic,
        ModType.SPOILER => _spoilerDic,
        ModType.SHELL => _shellDic,
        ModType.AIRMODEL => _airModelDic,
        _ => null,
    };

    public void LoadDataFromQV()
    {
        load(_empennagePath, _empennageDic);
        load(_spoilerPath, _spoilerDic);
        load(_airPortPath, _airportDic);
        load(_wheelPath, _wheelDic);
        load(_shellPath, _shellDic);
        load(_airModelPath, _airModelDic);
    }

    /// <summary>
    /// An id has to be unique within its table, not across the six. A repeated id throws, and so
    /// does loading the same rows again.
    /// </summary>
    static void load(string path, Dictionary<short, ModData> rows)
    {
        foreach (var row in TableFile.Load<ModData>(path)) rows.Add(row._modID, row);
    }

    public void loadData()
    {
        // With nothing saved, the entity that is already in place stays.
        if (PlayerPrefsHelper.Get<ModEntity>(KEY_MOD) is not { } saved) return;
        saved.Complete();
        EntityManager.Instance._modEntity = saved;
    }

    /// <summary>The order of the boxes in today's parts: what the game no longer has falls out, what is new comes last.</summary>
    public void loadLotteryData()
    {
        // The order under its own key wins; without it, the one inside the loaded entity is used.
        var order = PlayerPrefsHelper.Get<List<ModData>>(KEY_MOD_LOTTERY) ?? parts._lotteryData;
        // An empty order stays empty here and is not filled with today's parts.
        if (order.Count == 0) return;
        // A saved row serves just for its type and id, and today's row takes its place. An empty
        // row, an unknown type or a missing id gives null, which OfType drops.
        var known = order.ConvertAll(row => row == null ? null : Table(row._modType)?.GetValueOrDefault(row._modID)).OfType<ModData>();
        // Union keeps the first of equal rows in the order they come: a saved B, X, A with A, B, C
        // in today's tables gives B, A, C.
        parts._lotteryData = [.. known.Union(BoxParts)];
    }

    /// <summary>Every part that comes from boxes.</summary>
    public IEnumerable<ModData> BoxParts => [.. _empennageDic.Values, .. _airportDic.Values, .. _spoilerDic.Values, .. _airModelDic.Values];

    /// <summary>True until the tuning view was seen.</summary>
    public void loadisFirstDebug()
    {
        if (DaoManager.Instance._userDao.isKnownPlayer())
        {
            // A known player's flag is read from the save; for a new one it is set to true below
            // and saved at once.
            parts._isFirstDebug = PlayerPrefsHelper.GetBool(KEY_MOD_FIRST_DEBUG);
            return;
        }
        parts._isFirstDebug = true;
        saveisFirstDebug();
    }

    // These come back with the rest of the state.
    public void loadNewMod() { }
    public void loadIsNewMod() { }
    public void loadFirstModPath() { }
    public void loadSecondModPath() { }

    public void saveData() => PlayerPrefsHelper.Save(KEY_MOD, parts);
    public void saveLotteyData() => PlayerPrefsHelper.Save(KEY_MOD_LOTTERY, parts._lotteryData);

    // What is new comes back with the rest of the state too.
    public void saveNewMod() => saveNews(KEY_MOD_NEW, parts._newModList);
    public void saveIsNewMod() => saveNews(KEY_MOD_ISNEWMADO, parts._isNewModList);

    /// <summary>
    /// Writes the news under its key and then the whole entity, because loadData reads KEY_MOD
    /// alone and would otherwise bring back the state from before.
    /// </summary>
    void saveNews<T>(string key, T news)
    {
        PlayerPrefsHelper.Save(key, news);
        saveData();
    }

    public void saveFirstModPath() => PlayerPrefsHelper.Save(KEY_MOD_FIRSTPATH, parts._firstModPath);
    public void saveSecondModPath() => PlayerPrefsHelper.Save(KEY_MOD_SECONDPATH, parts._secondModPath);
    public void saveisFirstDebug() => PlayerPrefsHelper.SaveBool(KEY_MOD_FIRST_DEBUG, parts._isFirstDebug);
}

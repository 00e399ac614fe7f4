/*
 * Holds the achievement tables, one dictionary by id for each of five kinds, and moves the
 * player's progress between the save and the achievement entity. loadDataFromQV has to run before
 * loadData, which makes a progress entry for each id in the tables. Progress itself lives in
 * EntityManager's entity; the save methods write it back under one key for each kind.
 */
using static Overdrift.Tables.AchievementConstant;

namespace Overdrift.Game;

/// <summary>The goals of each kind, and how far the player is with them.</summary>
public sealed class AchievementDao
{
    /// <summary>
    /// Loading and saving walk this list, so a kind missing here is neither loaded nor saved. A new
    /// one also needs its case in Rows and in key.
    /// </summary>
    public static readonly AchievementType[] Kinds =
        [AchievementType.CLASICAL, AchievementType.ITEM, AchievementType.ROLE, AchievementType.MOD, AchievementType.OTHER];

    public Dictionary<byte, AchievementData> _clasicalDic { get; } = [];
    public Dictionary<byte, AchievementData> _itemDic { get; } = [];
    public Dictionary<byte, AchievementData> _roleDic { get; } = [];
    public Dictionary<byte, AchievementData> _modDic { get; } = [];
    public Dictionary<byte, AchievementData> _otherDic { get; } = [];

    static AchievementEntity state => EntityManager.Instance._achievementEntity;

    public Dictionary<byte, AchievementData> Rows(AchievementType kind) => kind switch
    {
        AchievementType.CLASICAL => _clasicalDic,
        AchievementType.ITEM => _itemDic,
        AchievementType.ROLE => _roleDic,
        AchievementType.MOD => _modDic,
        AchievementType.OTHER => _otherDic,
        _ => throw new ArgumentOutOfRangeException(nameof(kind), $"there are no achievements of kind {kind}"),
    };

    public void loadDataFromQV()
    {
        // File names come from the enum's names, as in achievement_clasical.qv. Add throws on an
        // id that is already there, so this can fill a store only once.
        foreach (var kind in Kinds)
            foreach (var row in TableFile.Load<AchievementData>($"System/achievement_{kind.ToString().ToLowerInvariant()}.qv")) Rows(kind).Add(row._id, row);
    }

    /// <summary>What was reached stays reached, though every run counts anew. Goals that the save does not know are open; those that only the save knows stay in it.</summary>
    public void loadData()
    {
        foreach (var kind in Kinds)
        {
            var saved = PlayerPrefsHelper.Get<Dictionary<byte, AchievementInfoEntity?>>(key(kind)) ?? [];
            // With ids 1 and 2 in the table and 2 and 9 in the save, 1, 2 and 9 each get an entry.
            foreach (byte id in Rows(kind).Keys.Union(saved.Keys))
            {
                // An entry that is missing or saved as null becomes a new one. Id and kind are
                // then set from the keys, which a new entry does not know.
                var goal = state[kind][id] = saved.GetValueOrDefault(id) ?? new();
                (goal._Id, goal._type, goal._state) = (id, kind, AchievementInfoEntity.Known((int)goal._state));
            }
        }
    }

    public void saveDataByType(AchievementType kind)
    {
        // Other kinds are passed over silently; key would otherwise give them the text that
        // belongs to OTHER.
        if (Kinds.Contains(kind)) PlayerPrefsHelper.Save(key(kind), state[kind]);
    }

    public void saveData()
    {
        foreach (var kind in Kinds) saveDataByType(kind);
    }

    /// <summary>
    /// Saves are found by these texts, odd spelling included: change one, and the progress stored
    /// under it is no longer found.
    /// </summary>
    static string key(AchievementType kind) => kind switch
    {
        AchievementType.CLASICAL => "ClasicalAchievement",
        AchievementType.ITEM => "ItemAchievement",
        AchievementType.ROLE => "ROLEAchievement",
        AchievementType.MOD => "MODAchievement",
        _ => "OTHEREntityAchievement",
    };
}

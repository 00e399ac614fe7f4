using static Overdrift.Tables.ModConstant;

namespace Overdrift.Game;

/// <summary>The player's parts, and the order in which boxes award them.</summary>
public sealed class ModEntity
{
    static readonly ModType[] types = [ModType.AIRPOART, ModType.EMPENNAGE, ModType.SHELL, ModType.SPOILER, ModType.WHEEL, ModType.AIRMODEL];
    /// <summary>Tabs of the mod panel that may have something new: empennage, air intake, spoiler, front spoiler.</summary>
    const int Tabs = 4;

    public Dictionary<ModType, List<short>> _ownMod { get; set; } = [];
    public Dictionary<ModType, short> _curMod { get; set; } = [];
    /// <summary>The n-th box awards entry n.</summary>
    public List<ModData> _lotteryData { get; set; } = [];
    /// <summary>Won and not looked at yet: "SPOILER-3".</summary>
    public List<string> _newModList { get; set; } = [];
    public bool _isFirstDebug { get; set; } = true;
    public Dictionary<int, bool> _isNewModList = [];
    public List<string> _firstModPath = [], _secondModPath = [];

    public ModEntity() => Complete();

    /// <summary>What a save lacks is empty.</summary>
    public void Complete()
    {
        (_ownMod, _curMod, _lotteryData, _newModList) = (_ownMod ?? [], _curMod ?? [], _lotteryData ?? [], _newModList ?? []);
        (_isNewModList, _firstModPath, _secondModPath) = (_isNewModList ?? [], _firstModPath ?? [], _secondModPath ?? []);
        foreach (var type in types)
            if (_ownMod.GetValueOrDefault(type) == null) _ownMod[type] = [];
        for (int tab = 0; tab < Tabs; tab++) _isNewModList.TryAdd(tab, false);
    }
}

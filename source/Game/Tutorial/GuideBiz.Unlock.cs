/*
 * Judges conditions by the live state of stages, drivers, views, races and the network. unlock
 * takes one condition and uses its first number as the wanted value. A condition on a function
 * goes on to isUnlockFunction, which answers true and on the way hands matching entries of the
 * function map to UnlockFunction.
 */
namespace Overdrift.Game;

/// <summary>What has to hold before a part of the game opens or a lesson starts.</summary>
public sealed partial class GuideBiz
{
    /// <summary>Functions that are just being asked: conditions may name each other in a circle.</summary>
    readonly HashSet<Function> asked = [];

    /// <summary>Every function is open to whoever asks; what the tutorial keeps of it is only told to the bar.</summary>
    public bool isUnlockFunction(Function function)
    {
        // Add gives false when this function is already being asked further up, which ends a
        // circle: A asks B, B asks A, and the second A returns at once.
        if (!asked.Add(function)) return true;
        try
        {
            // The loop walks a copy, so the list may change while an entry is unlocked.
            foreach (var entry in state._functionMap.ToArray())
            {
                if (entry._function != function || entry._isLock) continue;
                var other = hasFunction(entry._conditions);
                if (other == Function.UNKNOWN) continue;
                if (other == Function.ACHIEVEMENT) LobbyBar.Refresh();
                UnlockFunction.unlockFunction(entry);
            }
        }
        finally { asked.Remove(function); }
        return true;
    }

    /// <summary>The function that the conditions name first.</summary>
    public Function hasFunction(List<UnlockConditions> conditions)
        => conditions.Find(static condition => condition._type == ConditionType.Function) is { _param: [var function, ..] } ? (Function)function : Function.UNKNOWN;

    /// <summary>A condition that lacks its number never holds.</summary>
    public bool unlock(UnlockConditions condition)
    {
        // These two need no number, so they are answered before the check for one.
        if (condition._type is ConditionType.None or ConditionType.DeleyTime) return true;
        if (condition._param is not [var wanted, ..]) return false;
        var views = ViewManager.Instance;
        var races = BusinessManager.Instance._raceBiz;
        // The arm for teaching stages must stand before the plain Level arm: Level 100 holds once
        // 100 has left the unfinished list, Level 3 once stage 3 is open. While views animate,
        // neither ExistView nor NotExistView holds. HasNumber and GreaterNumber both include the
        // wanted count, so at exactly that count both hold. Where wanted is compared with 1, any
        // other number asks for the opposite. Kinds without an arm never hold.
        return condition._type switch
        {
            ConditionType.Level when wanted >= FirstTeachingStage => dontHasLevel(wanted),
            ConditionType.Level => stages.getStageInfo(wanted) is { _isUnlock: true },
            ConditionType.Role => isDriver(0, wanted) || isDriver(1, wanted),
            ConditionType.Function => isUnlockFunction((Function)wanted),
            ConditionType.Secene => (int)LogicSceneManager.Instance._type == wanted && MainScene.ISINIT,
            ConditionType.GameSatate => (int)state._gameState == wanted,
            ConditionType.ExistView => !views._isAni && views.hasView((ViewConstant.ViewId)wanted),
            ConditionType.NotExistView => !views._isAni && !views.hasView((ViewConstant.ViewId)wanted),
            ConditionType.FinishGuideId => !hasGuide(wanted),
            ConditionType.WayPoint => condition._param is [_, var index, ..] && (races._curWayId, races._curWayIndex) == (wanted, index),
            ConditionType.RankScore => EntityManager.Instance._ladderEntity._integral >= wanted,
            ConditionType.HasBeatLevel => stages.getStageInfo(wanted) is { _isUnlock: true, _isNew: false },
            ConditionType.HasNumber => BusinessManager.Instance._modBiz.getModByLottery() <= wanted,
            ConditionType.GreaterNumber => BusinessManager.Instance._modBiz.getModByLottery() >= wanted,
            ConditionType.CURLEVEL => races._stageId == wanted,
            ConditionType.HasName => (EntityManager.Instance._userEntity._name != UserEntity.defaultName) == (wanted == 1),
            ConditionType.HasNetworkBlock => NetworkManager.Instance._http.isBlock() == (wanted == 1),
            ConditionType.GarageLevel => views._firstViewManager._curView is GarageView garage && (int)garage.Mode == wanted,
            _ => false,
        };
    }

    /// <summary>
    /// A driver that the map lacks gives null, and null &gt;= level is false.
    /// </summary>
    static bool isDriver(byte id, int level) => EntityManager.Instance._roleEntity._roleMap.GetValueOrDefault(id)?._roleLevel >= level;
}

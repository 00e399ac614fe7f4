/*
 * Asks the server for the player's whole state and copies the answer into the entities of
 * EntityManager. update replaces cars, parts, roles and stages instead of merging them, so
 * whatever the answer leaves out is gone afterwards. Cars and roles are checked against the local
 * tables, and unknown ones are dropped. LoginMessageHandler creates the same response for two
 * message codes and also for an answer built on this machine, so a change here affects all of
 * these.
 */
using static Overdrift.Tables.ModConstant;

namespace Overdrift.Game;

public sealed class IndexRequest() : RequestMessage<IndexReqMsg>(MsgCode.C2S_MSG_INDEX_REQ);

/// <summary>Puts the server's account of the player in place of what this machine knows, as far as the game knows such things. Nothing is saved.</summary>
public sealed class IndexResponse() : ResponseMessage<IndexRespMsg>(MsgCode.S2C_MSG_INDEX_RESP)
{
    static EntityManager state => EntityManager.Instance;
    static BusinessManager rules => BusinessManager.Instance;

    public override bool update()
    {
        takeCars();
        takeParts();
        takeRoles();
        // The three separate flags become a map with keys 0, 1 and 2 for the first, second and
        // third star.
        state._stageEntity._stageInfoList = _msg.stages.ConvertAll(stage => new StageInfoEntity
        {
            _stageId = (byte)stage.stageId,
            _isUnlock = stage.isUnlock,
            _isNew = stage.isNew,
            _gainStarMap = new() { [0] = stage.firstStar, [1] = stage.secondStar, [2] = stage.thirdStar },
        });
        state._stageEntity.Complete(DebugConfig.s_maxStageCount);
        // An answer without basicInfo leaves the player's props as they were.
        if (_msg.basicInfo != null) rules._userBiz.updatePropMap(_msg.basicInfo);
        return false;
    }

    void takeCars()
    {
        var garage = state._mountEntity;
        garage._carOwnDic.Clear();
        // Every car of the table first gets an empty entry, so a lookup also works for cars that
        // the player does not own. The loop below then overwrites the entries of owned cars.
        garage._mountInfoDic = DaoManager.Instance._mountDao._playerls.Keys.ToDictionary(id => id, id => new MountInfo { _carId = id });
        foreach (var car in _msg.carInfo)
        {
            short id = (short)car.carId;
            // A car that is missing from the local table is skipped, and the others are still
            // taken.
            if (!DaoManager.Instance._mountDao._playerls.ContainsKey(id)) continue;
            garage._carOwnDic[id] = rules._mountBiz.withKnownParts(id, new()
            {
                _carShell = (short)car.carShell,
                _carWheel = (short)car.carWheel,
                _carAirport = (short)car.carAirport,
                _carEmpennage = (short)car.carEmpennage,
                _carSpoiler = (short)car.carSpoiler,
                _carAirModel = (short)car.carAirModel,
            });
            garage._mountInfoDic[id] = new() { _carId = id, _nosDebug = car.nosDebug, _speedDebug = car.speedDebug };
        }
        short last = (short)_msg.lastCarId;
        // Must follow the loop, as it looks among the cars just accepted. If lastCarId is 7 and
        // only 1 and 2 were taken, the car used last stays as it was and the main view gets no
        // event.
        if (!garage._carOwnDic.TryGetValue(last, out var parts)) return;
        garage._lastUseCar = rules._mountBiz.getCarInfo(last, parts);
        rules._mountBiz.getCarPerformanceByMod(garage._lastUseCar);
        EventCenter.Instance.send(ViewConstant.ViewId.MAIN, ViewEventConstant.MAINVIEW_REFRESH_CAR);
    }

    void takeRoles()
    {
        state._roleEntity._roleMap.Clear();
        foreach (var role in _msg.roles)
        {
            byte id = (byte)role.roleId;
            // A role's id is its index in the list: with five roles, 0 to 4 are accepted and 5 is
            // skipped.
            if (id >= DaoManager.Instance._roleDao._roleList.Count) continue;
            // Keeps the level within the game's range: 0 becomes 1, and anything above MaxLevel
            // becomes MaxLevel.
            byte level = (byte)Math.Clamp(role.level, 1, RoleInfoEntity.MaxLevel);
            state._roleEntity._roleMap[id] = new() { _roleId = id, _roleLevel = level, _isUnLock = role.isUnlock, _isMan = rules._roleBiz.isMan(id) };
        }
        state._roleEntity.Complete();
        rules._roleBiz.welcomeFirstDriver();
    }

    void takeParts()
    {
        // Without part data each type gets an empty list, so all six keys are there either way.
        var own = _msg.carModInfo ?? new();
        var mods = state._modEntity;
        mods._ownMod = new()
        {
            [ModType.SHELL] = own.carshell.ConvertAll(id => (short)id),
            [ModType.WHEEL] = own.carWheel.ConvertAll(id => (short)id),
            [ModType.AIRPOART] = own.carAirport.ConvertAll(id => (short)id),
            [ModType.AIRMODEL] = own.carAirModel.ConvertAll(id => (short)id),
            [ModType.EMPENNAGE] = own.carEmpennage.ConvertAll(id => (short)id),
            [ModType.SPOILER] = own.carSpoiler.ConvertAll(id => (short)id),
        };
        mods._isFirstDebug = _msg.isFirstEnterDebug;
        mods._newModList = [.. _msg.newModList];
        mods._isNewModList.Clear();
        // The text before the first underscore is the part's type. "3_12" gives type 3 and marks
        // tab 2; "2_5" has no tab and marks nothing.
        foreach (string part in _msg.newModList)
            if (tabOf(part.Split('_')[0]) is { } tab) mods._isNewModList[tab] = true;
    }

    /// <summary>The tab of the mod panel that shows parts of this type.</summary>
    static int? tabOf(string type) => type switch { "0" => 0, "1" => 1, "3" => 2, "5" => 3, _ => null };
}

/*
 * Posts one UserLog in the background for a finished race, put together from the device, the
 * player's state, the car last driven and the two results handed in.
 */
using static Overdrift.Tables.StageConstant;

namespace Overdrift.Game;

/// <summary>Tells those who balance the game how a race ended.</summary>
public sealed class LogProtocolController : BaseProtocolController
{
    public void raceSettle(int rankNum, int starNum)
    {
        // A channel id that is not a whole number ends the call here, so such a race is not
        // reported.
        if (!int.TryParse(device.getChannelId(), out int channel)) return;
        var (state, rules) = (EntityManager.Instance, BusinessManager.Instance);
        // Ranked races go under the one key LadderRaces instead of a stage. The same key looks up
        // tryNum below, so both fields speak of the same thing.
        int stage = rules._raceBiz.Kind.IsRanked ? LogEntity.LadderRaces : rules._raceBiz._stageId;
        var car = state._mountEntity.getLastCar();
        http.sendRequestBackground(HttpRequest.createRequest(ProtocolId.USERLOG, new UserLog
        {
            channelId = channel,
            mobileType = device.getOperatorType(),
            machineId = device.getDeviceId(),
            hurdle = stage,
            nowDiamond = state._userEntity._propMap[UserConstant.PropType.GOLD],
            carId = car._carID,
            drivenLv = state._userEntity._licenseLevel,
            star = starNum,
            pr = car.getPRValue(),
            curResult = rankNum,
            tryNum = state._logEntity._try.GetValueOrDefault(stage),
            logTime = state._logEntity.LogTime,
            partsId = rules._modBiz.getCurMod(),
            havePartsId = rules._modBiz.getOwnMod(),
            appVersion = device.getAppVersionName(),
        }));
    }
}

using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.ModConstant;

namespace Overdrift.Game;

public sealed class CarBuyRequest() : RequestMessage<CarBuyReqMsg>(MsgCode.C2S_CAR_BUYCAR_REQ);
public sealed class CarChooseRequest() : RequestMessage<CarChooseReqMsg>(MsgCode.C2S_CAR_CARCHOOSE_REQ);
public sealed class ModBuyRequest() : RequestMessage<ModBuyReqMsg>(MsgCode.C2S_CAR_BUYMOD_REQ);
public sealed class EquipModRequest() : RequestMessage<equipModReqMsg>(MsgCode.C2S_CAR_EQUIPMOD_REQ);
public sealed class LotteryRequest() : RequestMessage<lotteryReqMsg>(MsgCode.C2S_CAR_LOTTERY_REQ);
public sealed class CancleNewModRequest() : RequestMessage<cancleNewModReqMsg>(MsgCode.C2S_CAR_NEWMOD_REQ);
public sealed class CarDebugRequest() : RequestMessage<debugCarReqMsg>(MsgCode.C2S_CAR_DEBUGCAR_REQ);
public sealed class CarRandomRequest() : RequestMessage<carRandomReqMsg>(MsgCode.C2S_CAR_RANDOM_REQ);

/// <summary>The car is the player's, or its price goes back.</summary>
public sealed class CarBuyResponse() : PurchaseResponse<CarBuyRespMsg>(MsgCode.S2C_CAR_BUYCAR_REP, "未购买成功")
{
    internal override string Thing => MountBiz.PaymentOf((short)_msg.carId);

    protected override void accepted()
    {
        BusinessManager.Instance._mountBiz.carBought((short)_msg.carId);
        EventCenter.Instance.send(ViewId.GARAGE, ViewEventConstant.CAR_CARBUY_RESPONSE);
    }
}

public sealed class CarChooseResponse() : VerdictResponse<CarChooseRespMsg>(MsgCode.S2C_CAR_CARCHOOSE_REP, "选车失败")
{
    /// <summary>The car that was asked for, also when another is looked at or the garage was left meanwhile.</summary>
    protected override void accepted()
    {
        var garage = EntityManager.Instance._mountEntity;
        if (!garage._carOwnDic.TryGetValue((short)_msg.carId, out var parts)) return;
        garage._lastUseCar = BusinessManager.Instance._mountBiz.getCarInfo((short)_msg.carId, parts).cloneSelf();
        GarageView.refreshCarInUse();
        EventCenter.Instance.send(ViewId.GARAGE, ViewEventConstant.CAR_CARCHOOSE_RESPONSE);
        EventCenter.Instance.send(ViewId.MAIN, ViewEventConstant.MAINVIEW_REFRESH_CAR);
    }
}

public sealed class ModBuyResponse() : PurchaseResponse<ModBuyRespMsg>(MsgCode.S2C_CAR_BUYMOD_REP, "未购买成功")
{
    internal override string Thing => ModBiz.PaymentOf((ModType)_msg.modType, (short)_msg.modId);

    /// <summary>The part is the player's, and the car that it was bought for puts it on, also when the workshop was left meanwhile.</summary>
    protected override void accepted()
    {
        var (type, id) = ((ModType)_msg.modType, (short)_msg.modId);
        BusinessManager.Instance._modBiz.buyModCallBack(type, id);
        GarageNews.TellOfPart(ViewEventConstant.CAR_MODBUY_RESPONSE, _msg.modType, _msg.modId);
        var requests = NetworkManager.Instance._tcp!._carHandler;
        if (requests.Buying.Remove((type, id), out short car)) requests.sendEquipModReq(car, type, id);
    }
}

public sealed class EquipModResponse() : VerdictResponse<equipModRespMsg>(MsgCode.S2C_CAR_EQUIPMOD_REP, "装备失败")
{
    short? car;

    /// <summary>No car waits any more for what was taken off again meanwhile.</summary>
    public override bool update()
    {
        var fittings = NetworkManager.Instance._tcp!._carHandler.Fittings;
        int first = fittings.FindIndex(fitting => (fitting.Type, fitting.Id) == ((ModType)_msg.modType, (short)_msg.modId));
        if (first >= 0)
        {
            car = fittings[first].Car;
            fittings.RemoveAt(first);
        }
        return base.update();
    }

    /// <summary>The car that was asked for has the part, whatever is looked at by now.</summary>
    protected override void accepted()
    {
        if (this.car is not { } car) return;
        GarageView.fit(car, (ModType)_msg.modType, (short)_msg.modId);
        EventCenter.Instance.send(ViewId.GARAGE, ViewEventConstant.CAR_EQUIPMOD_RESPONSE,
            (EventDataKey.CAR_ID, (int)car), (EventDataKey.MOD_TYPE, _msg.modType), (EventDataKey.MOD_ID, _msg.modId));
        EventCenter.Instance.send(ViewId.MAIN, ViewEventConstant.MAINVIEW_REFRESH_CAR);
    }
}

public sealed class LotteryResponse() : PurchaseResponse<lotteryRespMsg>(MsgCode.S2C_CAR_LOTTERY_REP, "抽奖失败")
{
    internal override string Thing => ModBiz.Box;

    protected override void accepted()
    {
        OpenPayments.Instance.Settle(Thing);
        GarageNews.TellOfPart(ViewEventConstant.LOTTERY_RESPONSE, _msg.modType, _msg.modId, ViewId.LOTTERY);
    }
}

public sealed class CancleNewModResponse() : VerdictResponse<cancleNewModRespMsg>(MsgCode.S2C_CAR_NEWMOD_REP, "新改装件标记未清除")
{
    protected override void refused() { }
}

public sealed class CarDebugResponse() : VerdictResponse<debugCarRespMsg>(MsgCode.S2C_CAR_DEBUGCAR_REP, "调试失败")
{
    debugCarReqMsg asked = null!;

    /// <summary>Whoever has pressed twice has two answers, and one change.</summary>
    public override bool update()
    {
        var tunings = NetworkManager.Instance._tcp!._carHandler.Tunings;
        if (tunings.Count == 0) return false;
        asked = tunings.GetAt(0).Value;
        tunings.RemoveAt(0);
        return base.update();
    }

    /// <summary>The car that was asked for is set, whatever is looked at by now; only then it is paid.</summary>
    protected override void accepted()
    {
        DebugView.tune(asked);
        EventCenter.Instance.send(ViewId.GARAGE, ViewEventConstant.DEBUGCAR_SUCCESS);
    }
}

/// <summary>A car as a present.</summary>
public sealed class CarRandomResponse() : VerdictResponse<carRandomRespMsg>(MsgCode.S2C_CAR_RANDOM_REP, "未购买成功")
{
    protected override void accepted()
    {
        short car = (short)_msg.carId;
        BusinessManager.Instance._mountBiz.gainCar(car);
        if (!BusinessManager.Instance._mountBiz.isOwnOneCar(car)) return;
        PayBiz.showAward(new() { [BusinessManager.Instance._payBiz.getPropTypeByCarId(car)] = 1 });
    }
}

/// <summary>Tells the garage what the server has answered.</summary>
static class GarageNews
{
    public static void TellOfPart(int type, int modType, int modId, ViewId view = ViewId.GARAGE)
        => EventCenter.Instance.send(view, type, (EventDataKey.MOD_TYPE, modType), (EventDataKey.MOD_ID, modId));
}

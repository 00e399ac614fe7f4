using static Overdrift.Tables.ModConstant;
using static Overdrift.Tables.PayConstant;

namespace Overdrift.Game;

/// <summary>Cars and their parts. Whoever buys has paid before the request is sent.</summary>
public sealed class CarMessageHandler : AbstractMessageHandler
{
    /// <summary>The car that comes as a present.</summary>
    const short PresentCar = 2;

    /// <summary>Cars by the part that is bought for them.</summary>
    internal Dictionary<(ModType, short), short> Buying { get; } = [];
    /// <summary>Parts on their way onto cars, in the order of their requests: the server's answer names only the part.</summary>
    internal List<(short Car, ModType Type, short Id)> Fittings { get; } = [];
    /// <summary>What was asked for, by car and kind, in its order: the server's answers do not repeat it.</summary>
    internal OrderedDictionary<(int Car, int Kind), debugCarReqMsg> Tunings { get; } = [];

    /// <summary>Nobody answers any more.</summary>
    internal void Forget()
    {
        Fittings.Clear();
        Tunings.Clear();
    }

    public override AbstractMessage? findMessage(MsgCode code) => code switch
    {
        MsgCode.S2C_CAR_BUYCAR_REP => new CarBuyResponse(),
        MsgCode.S2C_CAR_CARCHOOSE_REP => new CarChooseResponse(),
        MsgCode.S2C_CAR_BUYMOD_REP => new ModBuyResponse(),
        MsgCode.S2C_CAR_EQUIPMOD_REP => new EquipModResponse(),
        MsgCode.S2C_CAR_LOTTERY_REP => new LotteryResponse(),
        MsgCode.S2C_CAR_NEWMOD_REP => new CancleNewModResponse(),
        MsgCode.S2C_CAR_DEBUGCAR_REP => new CarDebugResponse(),
        MsgCode.S2C_CAR_RANDOM_REP => new CarRandomResponse(),
        _ => null,
    };

    public void sendCarBuyReq(BuyType buyType, short carId)
    {
        // A gift has brought it meanwhile.
        if (BusinessManager.Instance._mountBiz.isOwnOneCar(carId)) EventCenter.Instance.send(ViewConstant.ViewId.GARAGE, ViewEventConstant.CAR_CARBUY_RESPONSE);
        else buy(new CarBuyRequest { _msg = { buyType = (int)buyType, carId = carId } }, new CarBuyResponse { _msg = { carId = carId } });
    }

    public void sendCarChooseReq(short carId)
        => exchange(new CarChooseRequest { _msg = { carId = carId } }, () => new CarChooseResponse { _msg = { isSuccess = true, carId = carId } });

    public void sendModBuyReq(BuyType buyType, ModType modType, short modId) => buy(
        new ModBuyRequest { _msg = { buyType = (int)buyType, modType = (int)modType, modId = modId } },
        new ModBuyResponse { _msg = { modType = (int)modType, modId = modId } });

    public void sendEquipModReq(short carId, ModType modType, short modId)
    {
        Fittings.Add((carId, modType, modId));
        exchange(
            new EquipModRequest { _msg = { carId = carId, modType = (int)modType, modId = modId } },
            () => new EquipModResponse { _msg = { isSuccess = true, modType = (int)modType, modId = modId } });
    }

    /// <summary>Takes how the box was paid. Boxes hold their parts in an order that was drawn long ago.</summary>
    public void sendLotteryReq(int lottery)
    {
        var parts = BusinessManager.Instance._modBiz;
        if (!parts.awaitBox((BuyType)lottery)) return;
        var part = EntityManager.Instance._modEntity._lotteryData[parts.getModByLottery()];
        buy(new LotteryRequest { _msg = { lottery = lottery } }, new LotteryResponse { _msg = { modType = (int)part._modType, modId = part._modID } });
    }

    public void cancleNewModReq(string str)
        => exchange(new CancleNewModRequest { _msg = { mod = str } }, () => new CancleNewModResponse { _msg = { isSuccess = true } });

    public void debugCarReq(short carId, int debugType, float debugValue)
    {
        var asked = Tunings[(carId, debugType)] = new() { carId = carId, debugType = debugType, debugValue = debugValue };
        exchange(new CarDebugRequest { _msg = asked }, () => new CarDebugResponse { _msg = { isSuccess = true } });
    }

    public void sendRandomCarReq() => exchange(new CarRandomRequest(), () => new CarRandomResponse { _msg = { isSuccess = true, carId = PresentCar } });
}

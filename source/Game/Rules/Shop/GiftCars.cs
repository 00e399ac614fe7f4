namespace Overdrift.Game;

/// <summary>Cars that the lobby hands over once the player has finished an item race: one at once, one for a ladder score.</summary>
public static class GiftCars
{
    static CommonDao texts => DaoManager.Instance._commonDao;

    /// <summary>Came in the middle of a race: the lobby shows it.</summary>
    static short? unseen;

    public static void Send()
    {
        if (unseen is { } car) Show(car);
        if (!EntityManager.Instance._logEntity._try.ContainsKey(LogEntity.FinishedItemRaces)) return;
        sendCar0();
        sendCar1();
    }

    static short firstCar => (short)texts.Number(CommonDao.SEND_CAR);
    public static bool IsFirstSent => BusinessManager.Instance._mountBiz.isOwnOneCar(firstCar);

    static void sendCar0() => Give(firstCar);

    static void sendCar1()
    {
        if (texts.Numbers(CommonDao.LADDER_CAR) is [var score, var car, ..] && EntityManager.Instance._ladderEntity._integral >= score) Give((short)car);
    }

    public static void Give(short car)
    {
        if (!DaoManager.Instance._mountDao._playerls.ContainsKey(car) || BusinessManager.Instance._mountBiz.isOwnOneCar(car)) return;
        BusinessManager.Instance._mountBiz.gainCar(car);
        if (!LifeCycleManager.Instance._isRacing)
        {
            Show(car);
            return;
        }
        unseen = car;
        FreshStart.Before(static () => unseen = null);
    }

    static void Show(short car)
    {
        unseen = null;
        PayBiz.showAward(new() { [BusinessManager.Instance._payBiz.getPropTypeByCarId(car)] = 1 });
    }
}

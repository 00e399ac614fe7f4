namespace Overdrift.Game;

/// <summary>What was paid for things that have not arrived yet, so that it can go back when they do not come.</summary>
sealed class OpenPayments : Singleton<OpenPayments>
{
    readonly Dictionary<string, (UserConstant.PropType currency, int price)> open = [];

    static Wallet wallet => EntityManager.Instance._userEntity._propMap;

    /// <summary>False, and nothing taken, when the player has too little. What is on its way is paid: who is impatient pays once.</summary>
    public bool Take(string thing, UserConstant.PropType currency, int price)
    {
        if (open.ContainsKey(thing)) return true;
        if (wallet[currency] < price) return false;
        wallet[currency] -= price;
        DaoManager.Instance._userDao.saveProp();
        open[thing] = (currency, price);
        return true;
    }

    /// <summary>For what was taken already. False, and it goes back, when the thing is on its way.</summary>
    public bool Note(string thing, UserConstant.PropType currency, int price)
    {
        bool isNew = open.TryAdd(thing, (currency, price));
        if (!isNew) refund(currency, price);
        return isNew;
    }

    /// <summary>It has arrived.</summary>
    public void Settle(string thing) => open.Remove(thing);

    public void GiveBack(string thing)
    {
        if (open.Remove(thing, out var paid)) refund(paid.currency, paid.price);
    }

    static void refund(UserConstant.PropType currency, int price)
    {
        wallet[currency] += price;
        DaoManager.Instance._userDao.saveProp();
        EventCenter.Instance.send(ViewConstant.ViewId.RESOURCE_BAR, ViewEventConstant.MAIN_REFRESH_RESBAR);
    }

    /// <summary>Nothing of it will arrive any more.</summary>
    public void GiveAllBack()
    {
        foreach (string thing in open.Keys.ToArray()) GiveBack(thing);
    }
}

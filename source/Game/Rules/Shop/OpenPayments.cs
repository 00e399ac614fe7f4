namespace Overdrift.Game;

/// <summary>
/// What was paid for things that have not arrived yet. It is saved together with the wallet: whatever happens to the game
/// meanwhile, the player ends up with the thing or with its price, and never with both.
/// </summary>
public sealed class OpenPayments : Singleton<OpenPayments>
{
    const string Key = "OpenPayments";
    /// <summary>Seconds for a server's answer. Should it still come later, the price is taken again.</summary>
    const double Patience = 60;

    Dictionary<string, OpenPayment> open = [];

    static Wallet wallet => EntityManager.Instance._userEntity._propMap;

    /// <summary>A game that ended before the answer: nothing of that will arrive any more.</summary>
    public void Load()
    {
        open = [];
        foreach (var (thing, paid) in PlayerPrefsHelper.Get<Dictionary<string, OpenPayment?>>(Key) ?? [])
            if (paid is { IsBack: false, Price: >= 0 } && Enum.IsDefined(paid.Currency)) open[thing] = paid;
        GiveAllBack();
        Forget();
    }

    /// <summary>A new player has paid nothing.</summary>
    public void Forget()
    {
        open.Clear();
        PlayerPrefsHelper.Delete(Key);
    }

    /// <summary>False, and nothing taken, when the player has too little. What is on its way is paid: who is impatient pays once.</summary>
    public bool Take(string thing, UserConstant.PropType currency, int price)
    {
        if (IsOpen(thing)) return true;
        if (wallet[currency] < price) return false;
        wallet[currency] -= price;
        // A server that was asked and took too long is not asked again: it might still give it.
        add(thing, new() { Currency = currency, Price = price, IsAsked = open.GetValueOrDefault(thing)?.IsAsked == true });
        return true;
    }

    /// <summary>For what was taken already. False, and it goes back, when the thing is on its way.</summary>
    public bool Note(string thing, UserConstant.PropType currency, int price, PayConstant.ProductId product = PayConstant.ProductId.UNKNWON)
    {
        bool isNew = !IsOpen(thing);
        if (isNew) add(thing, new() { Currency = currency, Price = price, Product = product });
        else wallet.Change(currency, price);
        return isNew;
    }

    /// <summary>False when a server was asked for it already and has not answered: asked twice, it might give it twice.</summary>
    public bool MayAsk(string thing)
    {
        if (open.GetValueOrDefault(thing) is not { IsBack: false } paid) return true;
        if (paid.Since == 0) paid.Since = Clock.RealNow;
        if (paid.IsAsked) return false;
        return paid.IsAsked = true;
    }

    public bool IsOpen(string thing) => open.GetValueOrDefault(thing) is { IsBack: false };
    public bool Knows(string thing) => open.ContainsKey(thing);
    public PayConstant.ProductId ProductOf(string thing) => open[thing].Product;
    /// <summary>An order of this product; null when there is none.</summary>
    public string? OrderOf(PayConstant.ProductId product)
        => product == PayConstant.ProductId.UNKNWON ? null : open.FirstOrDefault(paid => paid.Value.Product == product && !paid.Value.IsBack).Key;

    /// <summary>It has arrived.</summary>
    public void Settle(string thing)
    {
        if (!open.Remove(thing, out var paid)) return;
        if (paid.IsBack) wallet[paid.Currency] = Math.Max(wallet[paid.Currency] - paid.Price, 0);
        save();
    }

    /// <summary>It will not come.</summary>
    public void GiveBack(string thing)
    {
        if (!open.Remove(thing, out var paid)) return;
        if (!paid.IsBack) wallet.Change(paid.Currency, paid.Price);
        save();
    }

    /// <summary>Nobody knows whether any of it will still arrive.</summary>
    public void GiveAllBack()
    {
        foreach (var paid in open.Values)
        {
            giveBack(paid);
            paid.IsAsked = false;
        }
        save();
    }

    static void giveBack(OpenPayment paid)
    {
        if (!paid.IsBack) wallet.Change(paid.Currency, paid.Price);
        paid.IsBack = true;
    }

    /// <summary>Every frame: a server that is there and says nothing keeps no money.</summary>
    public void Update()
    {
        foreach (var paid in open.Values)
        {
            if (paid is { IsBack: true } or { Since: 0 } || Clock.RealNow - paid.Since < Patience) continue;
            giveBack(paid);
            save();
            CommonViewManager.Instance.showTip("未购买成功");
        }
    }

    void add(string thing, OpenPayment paid)
    {
        open[thing] = paid;
        save();
    }

    void save()
    {
        if (open.Count > 0) PlayerPrefsHelper.Save(Key, open);
        else PlayerPrefsHelper.Delete(Key);
    }
}

namespace Overdrift.Game;

/// <summary>
/// What was paid for things that have not arrived yet. It is saved together with the wallet: whatever happens to the game
/// meanwhile, the player ends up with the thing or with its price, and never with both. An answer counts only while the price
/// is held here: once it went back, the player was told so, and may try anew.
/// </summary>
public sealed class OpenPayments : Singleton<OpenPayments>
{
    const string Key = "OpenPayments";
    /// <summary>Seconds for a server's answer.</summary>
    const double Patience = 60;

    Dictionary<string, OpenPayment> open = [];

    static Wallet wallet => EntityManager.Instance._userEntity._propMap;

    /// <summary>A game that ended before the answer: nothing of that will arrive any more.</summary>
    public void Load()
    {
        open = [];
        foreach (var (thing, paid) in PlayerPrefsHelper.Get<Dictionary<string, OpenPayment?>>(Key) ?? [])
            if (paid is { IsBack: false, Price: >= 0 } && Enum.IsDefined(paid.Currency)) open[thing] = paid;
        foreach (string thing in open.Keys) GiveBack(thing);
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
        add(thing, new() { Currency = currency, Price = price });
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

    /// <summary>False for what is not paid, or was asked for and has no answer yet: asked twice, a server might give it twice.</summary>
    public bool MayAsk(string thing)
    {
        if (open.GetValueOrDefault(thing) is not { Since: null } paid) return false;
        paid.Since = Clock.RealNow;
        return true;
    }

    public bool IsOpen(string thing) => open.ContainsKey(thing);
    public PayConstant.ProductId ProductOf(string thing) => open[thing].Product;
    /// <summary>An order of this product; null when there is none.</summary>
    public string? OrderOf(PayConstant.ProductId product)
        => product == PayConstant.ProductId.UNKNWON ? null : open.FirstOrDefault(paid => paid.Value.Product == product).Key;

    /// <summary>It has arrived. What the player has got another way meanwhile costs nothing.</summary>
    public void Settle(string thing, bool isOwned = false)
    {
        if (isOwned) GiveBack(thing);
        else if (open.Remove(thing)) save();
    }

    /// <summary>It will not come.</summary>
    public void GiveBack(string thing)
    {
        if (!open.Remove(thing, out var paid)) return;
        wallet.Change(paid.Currency, paid.Price);
        save();
    }

    /// <summary>The server is lost, and with it every answer.</summary>
    public void GiveUp() => giveUp(static paid => paid.Since != null);

    /// <summary>Every frame: a server that is there and says nothing keeps no money.</summary>
    public void Update() => giveUp(static paid => Clock.RealNow - paid.Since >= Patience);

    void giveUp(Predicate<OpenPayment> isHopeless)
    {
        foreach (var (thing, paid) in open)
        {
            if (!isHopeless(paid)) continue;
            GiveBack(thing);
            CommonViewManager.Instance.showTip("服务器没有回应，购买已取消");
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

using static Overdrift.Tables.ModConstant;
using static Overdrift.Tables.PayConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>Boxes of parts: each holds a part that the player does not have yet, in an order drawn once.</summary>
public sealed partial class ModBiz
{
    const string TooPoor = "改装点不足，购买失败";
    /// <summary>The first box never holds this tail wing.</summary>
    const short NotFirst = 3;
    /// <summary>Boxes opened before the last kind of part turns up.</summary>
    const int EarlyDraws = 6;

    static readonly ModType[] boxTypes = [ModType.EMPENNAGE, ModType.AIRPOART, ModType.SPOILER, ModType.AIRMODEL];

    public bool lotteryMod(int cost)
    {
        bool isPaid = pay(PropType.MOD, cost);
        if (!isPaid) Log.Info(TooPoor);
        return isPaid;
    }

    public bool lotteryBySroll() => pay(PropType.EXTRACT_SCROLL, 1);

    // ---- Boxes bought and opened here

    static int tickets => wallet[PropType.EXTRACT_SCROLL];

    /// <summary>Every part is won, or waits in a box that is the player's. Boxes come from goals and sign-in too: there may be more than parts.</summary>
    public bool isBoxSoldOut() => getModByLottery() + tickets >= tables.BoxParts.Count();
    public int getBoxPrice() => DaoManager.Instance._lotteryDao._lotteryDataDir[(short)(getModByLottery() + tickets)];

    /// <summary>False, and nothing taken, when there is none left or the player has too few mod points.</summary>
    public bool buyBox()
    {
        if (isBoxSoldOut() || !lotteryMod(getBoxPrice())) return false;
        BusinessManager.Instance._userBiz.addExtractScroll(1);
        return true;
    }

    /// <summary>The order is drawn anew until the first box is open, and then stays.</summary>
    public void shuffleBoxes()
    {
        if (getModByLottery() == 0 || state._lotteryData.Count < tables.BoxParts.Count()) lotteryPool();
    }

    /// <summary>The next part that the player does not have. Null, and nothing taken, without a box or when all are won.</summary>
    public ModData? openBox()
    {
        if (tickets == 0 || state._lotteryData.Find(part => !isOwnOneMod(part._modType, part._modID)) is not { } won) return null;
        wallet[PropType.EXTRACT_SCROLL]--;
        winMod(won);
        return won;
    }

    /// <summary>The part is the player's, and marked as new in the workshop.</summary>
    public void winMod(ModData won)
    {
        state._newModList.Add($"{won._modType}-{won._modID}");
        tables.saveNewMod();
        saveMod(won._modType, won._modID);
        BusinessManager.Instance._achievementBiz.checkAll();
    }

    // ---- Boxes that the server opens

    internal const string Box = "box";

    /// <summary>What <see cref="lotteryMod"/> or <see cref="lotteryBySroll"/> took is for the next box. False when there is none, or one is being opened: the price goes back.</summary>
    public bool awaitBox(BuyType paid)
    {
        var (currency, price) = paid switch
        {
            BuyType.MOD => (PropType.MOD, DaoManager.Instance._lotteryDao._lotteryDataDir.GetValueOrDefault((short)getModByLottery())),
            BuyType.EXTRACT_SCROLL => (PropType.EXTRACT_SCROLL, 1),
            _ => (PropType.MOD, 0),
        };
        if (!OpenPayments.Instance.Note(Box, currency, price)) return false;
        if (getModByLottery() < state._lotteryData.Count) return true;
        OpenPayments.Instance.GiveBack(Box);
        return false;
    }

    // ---- Drawing

    /// <summary>Draws the order: a tail wing, an air intake, then all kinds but one, and that one in the end.</summary>
    public void lotteryPool()
    {
        var (early, late) = RandomUtil.getRandomInteger(0, 2) == 0 ? (ModType.SPOILER, ModType.AIRMODEL) : (ModType.AIRMODEL, ModType.SPOILER);
        List<ModData> order = [], pool = [], wings = [], intakes = [];
        addModList(early, pool);
        addModList(ModType.EMPENNAGE, wings);
        addModList(ModType.AIRPOART, intakes);

        order.Add(draw(wings, wings.FindAll(wing => wing._modID != NotFirst)));
        order.Add(draw(intakes, intakes));
        pool.AddRange(wings);
        pool.AddRange(intakes);
        for (int i = 0; i < EarlyDraws; i++) order.Add(draw(pool, pool));
        addModList(late, pool);
        while (pool.Count > 0) order.Add(draw(pool, pool));
        state._lotteryData = order;
        tables.saveLotteyData();
    }

    static ModData draw(List<ModData> from, List<ModData> candidates)
    {
        var drawn = candidates[RandomUtil.getRandomInteger(0, candidates.Count)];
        from.Remove(drawn);
        return drawn;
    }

    public void addModList(ModType type, List<ModData> list)
    {
        if (boxTypes.Contains(type)) list.AddRange(tables.Table(type)!.Values);
    }

    /// <summary>What the player could still win.</summary>
    public List<ModData> letteryPool() => [.. tables.BoxParts.Where(part => !isOwnOneMod(part._modType, part._modID))];

    public ModData lettery()
    {
        var pool = letteryPool();
        return pool[RandomUtil.getRandomInteger(0, pool.Count)];
    }

    public void letteryMod()
    {
        var part = lettery();
        if (lotteryMod(part._price)) buyModByLettery(part);
    }

    public void buyModByLettery(ModData data) => saveMod(data._modType, data._modID);
}

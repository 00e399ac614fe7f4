/*
 * Plays one career as a loop of stage races, each followed by collecting rewards, shopping and an
 * entry in the career curve. Repeated losses add a ladder race, which goes through the same
 * spending step. The player's progress lives in the shared managers and not in this object, so two
 * runs must not be interleaved.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tools;

/// <summary>Plays a new player's career by the real rules: races, takes what there is to take, spends it, races again.</summary>
sealed class CareerRun(Player player, IRaces races)
{
    const int RacesOfADay = 10, Patience = 2;

    readonly Shopper shopper = new();
    readonly CareerCurve career = new();

    static BusinessManager rules => BusinessManager.Instance;
    static EntityManager state => EntityManager.Instance;
    static Wallet wallet => state._userEntity._propMap;

    public CareerCurve Play(int most)
    {
        wallet[PropType.DIAMOND] = player.Diamonds;
        // Counts losses in a row. Ladder races count towards the limit too, so a pass that begins
        // at most - 1 and adds one ends at most + 1.
        for (int lost = 0; !career.IsComplete && career.Races.Count < most;)
        {
            if (player.ComesBack && career.Races.Count % RacesOfADay == 0) beginDay();
            lost = raceStage() ? 0 : lost + 1;
            if (lost > 0 && lost % Patience == 0) raceForTheLadder();
        }
        return career;
    }

    bool raceStage()
    {
        byte id = rules._stageBiz.getCurUnlockMaxStage();
        // Stage ids start at 1, the list at 0. The rating is read before the race because shopping
        // afterwards can change it.
        var (stage, rating) = (DaoManager.Instance._stageDao._stageList[id - 1], Shopper.Rating);
        var (isWon, gold) = Ledger.Race(races, stage);
        spend(id, rating, stage._recommendPR, isWon, gold);
        return isWon;
    }

    /// <summary>Whoever is stuck looks for a change, and for parts.</summary>
    void raceForTheLadder() => spend(0, Shopper.Rating, 0, false, Ledger.RaceForTheLadder(isWon: false));

    void spend(int stage, int rating, int wanted, bool isWon, int earned)
    {
        // Rewards come first so that the shopping can spend them. The purchases are gathered into
        // an array before the wallet is read, so the entry shows what is left.
        Ledger.TakeRewards();
        string[] bought = [.. shopper.Shop(earned, isWon)];
        career.Add(new(career.Races.Count + 1, stage, rating, wanted, isWon, earned, wallet[PropType.GOLD], wallet[PropType.MOD], wallet[PropType.DIAMOND], bought));
    }

    /// <summary>Signs in, and takes what cards pay. Diamonds go into the next card, or into gold.</summary>
    static void beginDay()
    {
        var days = state._signInEntity;
        // The clock stands still between races, so a new day is made by moving the last sign-in
        // back by one; the card below works alike.
        days._lastSignInDay--;
        if (rules._signInBiz.isCanSignInToady()) rules._signInBiz.signIn(days._signInTimes + 1);
        var card = state._payEntity._monthCardEntity;
        card._lastReceiveDay--;
        if (!card._isBuy) buy(PayConstant.ProductId.MONTH_CARD);
        // Runs until the diamonds no longer cover the price, so the card has to be bought before
        // it.
        while (buy(PayConstant.ProductId.GOLD_3)) { }
        if (rules._payBiz.isCanReceiveMCToday()) rules._payBiz.receiveMonthCard();
    }

    static bool buy(PayConstant.ProductId product)
    {
        if (wallet[PropType.DIAMOND] < rules._payBiz.getDimonNum(product)) return false;
        new ShopMessageHandler().sendBuyPropReq((int)product);
        return true;
    }
}

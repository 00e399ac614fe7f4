/*
 * Plays a career on the game's shared managers and saved state, and records it as a curve with one
 * entry for a race. Play repeats raceStage on the highest unlocked stage, and after losses in a
 * row it sends the player to raceForTheLadder. Both end in spend, which collects rewards, shops
 * and writes the entry. The game must be loaded beforehand, because Play writes to the wallet at
 * once.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Gallery;

/// <summary>Plays a new player's career by the real rules: races, takes what there is to take, spends it, races again.</summary>
sealed class CareerRun(Player player, IRaces races)
{
    const int RacesOfADay = 10, Patience = 2, Licenses = 4;

    readonly Shopper shopper = new();
    readonly CareerCurve career = new();

    static BusinessManager rules => BusinessManager.Instance;
    static EntityManager state => EntityManager.Instance;
    static Wallet wallet => state._userEntity._propMap;

    public CareerCurve Play(int most)
    {
        wallet[PropType.DIAMOND] = player.Diamonds;
        // A win sets lost back to 0, and ladder races leave it alone, so with Patience 2 the
        // ladder follows the second loss in a row, the fourth and so on.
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
        // Stage ids count from 1 and the list from 0, so stage 7 is row 6. The rating is taken
        // before the race, since the shopping in spend may change it.
        var (stage, rating) = (DaoManager.Instance._stageDao._stageList[id - 1], Shopper.Rating);
        rules._raceBiz._competitionType = stage._competitionType;
        rules._raceBiz._competitionData = rules._stageBiz.getCompetitionData(stage._competitionType, stage._competitionId);
        var result = races.Race(stage, rating);
        bool isWon = rules._stageBiz.getCurStarArr(result, id)[0];
        int gold = rules._stageBiz.gainTotalResultAwardGlod(id, result._finalRank, stage._competitionType, result);
        // Added before spend, because spend has the achievements checked.
        state._statisticsEntity._drift += result._runtimeDriftDis;
        state._statisticsEntity._accTime += result._runtimeNosTime;
        spend(id, rating, stage._recommendPR, isWon, gold);
        return isWon;
    }

    /// <summary>Whoever is stuck looks for a change, and for parts.</summary>
    void raceForTheLadder()
    {
        // Ladder pay is the gold that comes in up to the call of spend, so rewards collected there
        // are not part of it.
        int before = wallet[PropType.GOLD];
        new LadderMessageHandler().settleAccounts(new());
        state._statisticsEntity._itemRaceNum++;
        state._logEntity._try[LogEntity.FinishedItemRaces] = 1;
        GiftCars.Send();
        spend(0, Shopper.Rating, 0, false, wallet[PropType.GOLD] - before);
    }

    void spend(int stage, int rating, int wanted, bool isWon, int earned)
    {
        collectRewards();
        // Spread into an array first, so that the shopping is over when the wallet is read for the
        // entry.
        string[] bought = [.. shopper.Shop(earned, isWon)];
        career.Add(new(career.Races.Count + 1, stage, rating, wanted, isWon, earned, wallet[PropType.GOLD], wallet[PropType.MOD], wallet[PropType.DIAMOND], bought));
    }

    static void collectRewards()
    {
        // Climbs one licence at a time and stops at the first refusal: from level 2 it tries 3,
        // then 4.
        for (byte next = (byte)(state._userEntity._licenseLevel + 1); next <= Licenses && rules._roleBiz.isCanChallengeByLevel(next); next++) rules._userBiz.upgradeLicense();
        state._userEntity._PRValue = Shopper.Rating;
        rules._achievementBiz.checkAll();
        foreach (var kind in AchievementDao.Kinds)
            foreach (var (id, goal) in state._achievementEntity[kind])
                if (goal._state == AchievementConstant.State.DRAW) rules._achievementBiz.receive(kind, id);
    }

    /// <summary>Signs in, and takes what cards pay. Diamonds go into the next card, or into gold.</summary>
    static void beginDay()
    {
        var days = state._signInEntity;
        // Puts the last sign-in a day back instead of moving the clock, so that the check below
        // can find a new day.
        days._lastSignInDay--;
        if (rules._signInBiz.isCanSignInToady()) rules._signInBiz.signIn(days._signInTimes + 1);
        var card = state._payEntity._monthCardEntity;
        card._lastReceiveDay--;
        if (!card._isBuy) buy(PayConstant.ProductId.MONTH_CARD);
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

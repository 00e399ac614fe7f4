/*
 * Describes kinds of players and simulates a whole career for one of them. Play starts the game,
 * seeds the random numbers, then races the highest unlocked stage until the curve is complete or
 * the limit is reached. After a race it collects rewards, shops and records the result, in that
 * order, so that rewards can be spent at once and the entry shows what is left. Wallet, statistics
 * and achievements live in the game's singletons, which the helper methods change directly.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Gallery;

/// <summary>One kind of player, from the first start to the last stage. Skill is what a better car would have to make up for, in PR.</summary>
public sealed record Player(string Name, float Skill, bool ComesBack = false, int Diamonds = 0)
{
    /// <summary>
    /// A negative skill has a second effect: in driven races such a player does not drift.
    /// </summary>
    public static readonly Player[] All =
    [
        new("a beginner in one sitting", -5),
        new("a good driver in one sitting", 20),
        new("ten races a day, with every sign-in", 10, ComesBack: true),
        new("a beginner with a month card from the start", -5, ComesBack: true, Diamonds: 100),
    ];

    const int MostRaces = 200, RacesOfADay = 10;

    static BusinessManager rules => BusinessManager.Instance;
    static EntityManager state => EntityManager.Instance;
    static Wallet wallet => state._userEntity._propMap;

    /// <summary>Driven races take a minute for a career, drawn ones no time.</summary>
    public CareerCurve Play(int seed, bool isDriven = false, int most = MostRaces)
    {
        // Must come first, since the wallet, the tables and the rules below belong to the started
        // game.
        HeadlessGame.Start();
        RandomUtil.Repeat(seed);
        IRaces races = isDriven ? new DrivenRaces(this, seed) : new DrawnRaces(this, seed);
        var (shopper, career) = (new Shopper(), new CareerCurve());
        wallet[PropType.DIAMOND] = Diamonds;
        while (!career.IsComplete && career.Races.Count < most)
        {
            if (ComesBack && career.Races.Count % RacesOfADay == 0) beginDay();
            byte stage = rules._stageBiz.getCurUnlockMaxStage();
            var row = DaoManager.Instance._stageDao._stageList[stage - 1];
            // Kept from before the race, so that the entry shows the car that raced and not the
            // one after shopping.
            int rating = Shopper.Rating;
            (rules._raceBiz._competitionType, rules._raceBiz._competitionData) = (row._competitionType, rules._stageBiz.getCompetitionData(row._competitionType, row._competitionId));
            var result = races.Race(row, rating);
            bool isWon = rules._stageBiz.getCurStarArr(result, stage)[0];
            int gold = rules._stageBiz.gainTotalResultAwardGlod(stage, result._finalRank, row._competitionType, result);
            collectRewards(result);
            var bought = shopper.Shop(gold, isWon).ToArray();
            career.Add(new(career.Races.Count + 1, stage, rating, row._recommendPR, isWon, gold, wallet[PropType.GOLD], wallet[PropType.MOD], wallet[PropType.DIAMOND], bought));
            // Goes on to the ladder only if this race and the entry before it were both lost on
            // the same stage. A ladder entry has stage 0, so after one it takes two more losses:
            // lost, lost, ladder, lost, lost, ladder.
            if (isWon || career.Races is not [.., { IsWon: false } before, _] || before.Stage != stage) continue;
            // Only the ladder's own pay counts as earned: the difference is taken before
            // achievement rewards come in.
            int savings = wallet[PropType.GOLD];
            raceForTheLadder();
            gold = wallet[PropType.GOLD] - savings;
            collectRewards(null);
            bought = [.. shopper.Shop(gold, false)];
            career.Add(new(career.Races.Count + 1, 0, Shopper.Rating, 0, false, gold, wallet[PropType.GOLD], wallet[PropType.MOD], wallet[PropType.DIAMOND], bought));
        }
        return career;
    }

    /// <summary>Whoever is stuck looks for a change, and for parts.</summary>
    static void raceForTheLadder()
    {
        new LadderMessageHandler().settleAccounts(new());
        state._logEntity._try[LogEntity.FinishedItemRaces] = 1;
        LobbyLinks.SendGiftCars!();
    }

    static void collectRewards(RaceStatistics? race)
    {
        var done = state._statisticsEntity;
        // No statistics means a ladder race, which adds to the count of item races instead of to
        // drift and nitro time.
        if (race == null) done._itemRaceNum++;
        else (done._drift, done._accTime) = (done._drift + race._runtimeDriftDis, done._accTime + race._runtimeNosTime);
        state._userEntity._PRValue = Shopper.Rating;
        rules._achievementBiz.checkAll();
        foreach (var kind in AchievementDao.Kinds)
            foreach (var (id, goal) in state._achievementEntity[kind])
            {
                if (goal._state != AchievementConstant.State.DRAW) continue;
                // Marked as finished before the reward is paid, so that a later pass skips this
                // goal.
                goal._state = AchievementConstant.State.FINISH;
                rules._userBiz.gainPropAndSave(DaoManager.Instance._achievementDao.Rows(kind)[id]._rewardDic);
            }
    }

    /// <summary>Signs in, and takes what cards pay.</summary>
    void beginDay()
    {
        var days = state._signInEntity;
        // The stored day goes back by one while the clock stays, which lets one run play many
        // days. The month card below is treated alike.
        days._lastSignInDay--;
        if (rules._signInBiz.isCanSignInToady()) rules._signInBiz.signIn(days._signInTimes + 1);
        var card = state._payEntity._monthCardEntity;
        card._lastReceiveDay--;
        if (!card._isBuy) buy(PayConstant.ProductId.MONTH_CARD);
        // Spends diamonds until they no longer cover the price, so it relies on each purchase
        // lowering them. The card's daily pay comes afterwards.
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

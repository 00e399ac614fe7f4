/*
 * Tests purchases from payment to delivery. The price is taken when an order is placed, and the
 * goods follow later, with a frame of Loop, a response or a callback; a refusal or a restart
 * before that returns the price. Many checks therefore look at the balance and the ownership
 * twice, before and after the delivery, and repeat a call to show that nothing is charged, granted
 * or refunded a second time. Prices are read from Tables or set there first, so that the expected
 * sums can be worked out.
 */
using static Overdrift.Tables.ModConstant;
using static Overdrift.Tables.PayConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

/// <summary>What things cost, and that nothing is lost on the way to the player.</summary>
public sealed class PurchaseTests : LoadedGame
{
    /// <summary>
    /// A car that a new player doesn't own, so buying it is possible in every test that uses it.
    /// </summary>
    const short Car = 3;

    /// <summary>
    /// A balance equal to the price is enough and one less is not. Diamonds are charged by
    /// _priceRMB, here 20 of 21. MOD points don't buy cars, so 99 of them stay untouched.
    /// </summary>
    [Theory]
    [InlineData(BuyType.GOLD, PropType.GOLD, 10, 10, true)]
    [InlineData(BuyType.GOLD, PropType.GOLD, 10, 9, false)]
    [InlineData(BuyType.DIAMOND, PropType.DIAMOND, 20, 21, true)]
    [InlineData(BuyType.MOD, PropType.MOD, 0, 99, false)]
    public void A_car_is_paid_first_and_comes_later(BuyType kind, PropType currency, int price, int balance, bool isPaid)
    {
        var row = Tables._mountDao._cars[Car];
        (row._price, row._priceRMB) = (10, 20);
        Wallet[currency] = balance;
        Assert.Equal(isPaid, Rules._mountBiz.buyCar(Car, kind));
        Assert.Equal(isPaid ? balance - price : balance, Wallet[currency]);
        Assert.False(Rules._mountBiz.isOwnOneCar(Car));

        // The response carries no success, so it counts as a refusal. A paid order gets its price
        // back once, not twice, and an order that was never paid gets nothing.
        for (int i = 0; i < 2; i++) new CarBuyResponse { _msg = { carId = Car } }.update();
        Assert.Equal(balance, Wallet[currency]);
    }

    [Fact]
    public void A_car_comes_with_its_shell_and_wheels_once()
    {
        for (int i = 0; i < 2; i++) Rules._mountBiz.gainCar(Car);
        var row = Tables._mountDao._cars[Car];
        // The pattern "is var" matches anything and only names the record within the expression,
        // so the default branch is never taken.
        Assert.Equal((row._shellList[0], row._wheelList[0], (short)0), State._mountEntity._carOwnDic[Car] is var ids ? (ids._carShell, ids._carWheel, ids._carSpoiler) : default);
        // One shell is that of the first car and one came with this car. A second delivery that
        // added parts again would make three.
        Assert.Equal(2, State._modEntity._ownMod[ModType.SHELL].Count);
        Restart();
        Assert.True(Rules._mountBiz.isOwnOneCar(Car));
    }

    /// <summary>
    /// The price falls from 1000 to 800 only if the driver is hired, has level 10 and the part is a
    /// shell: at level 9, or for a wheel, it stays 1000. A scroll pays for a wheel without any
    /// points but not for a shell. Rows that are refused have price 0, as nothing is taken.
    /// </summary>
    [Theory]
    [InlineData(ModType.SHELL, BuyType.MOD, false, 9, 1000, 1000, true)]
    [InlineData(ModType.SHELL, BuyType.MOD, true, 9, 1000, 1000, true)]
    [InlineData(ModType.SHELL, BuyType.MOD, true, 10, 800, 800, true)]
    [InlineData(ModType.SHELL, BuyType.MOD, false, 10, 999, 0, false)]
    [InlineData(ModType.WHEEL, BuyType.MOD, true, 10, 1000, 1000, true)]
    [InlineData(ModType.WHEEL, BuyType.WHEEL_SCROLL, false, 1, 5, 0, true)]
    [InlineData(ModType.SHELL, BuyType.WHEEL_SCROLL, false, 1, 5, 0, false)]
    public void The_fourth_driver_paints_cheaper_once_she_has_learnt_it(ModType type, BuyType kind, bool isHired, byte level, int points, int price, bool isPaid)
    {
        Tables._modDao.Table(type)![2]._price = 1000;
        Tables._commonDao._commonDic[CommonDao.ROLE_4_SKILL_VALUE] = "0.8";
        (State._roleEntity._roleMap[3]._isUnLock, State._roleEntity._roleMap[3]._roleLevel) = (isHired, level);
        (Wallet[PropType.MOD], Wallet[PropType.WHEEL_SCROLL]) = (points, 1);
        Assert.Equal(isPaid, Rules._modBiz.buyMod(type, 2, kind));
        // Paid with price 0 means that the one scroll was used, so none is left. In the other rows
        // the scroll must remain.
        Assert.Equal((points - price, isPaid && price == 0 ? 0 : 1), (Wallet[PropType.MOD], Wallet[PropType.WHEEL_SCROLL]));
    }

    [Fact]
    public void Boxes_hold_every_part_once()
    {
        // Index 0 notes a spoiler among the first eight boxes, index 1 an air model.
        bool[] heldBack = new bool[2];
        for (int seed = 0; seed < 20; seed++)
        {
            // A fixed seed makes each order repeatable, so a failure shows up again in the next
            // run.
            RandomUtil.Repeat(seed);
            Rules._modBiz.lotteryPool();
            var order = State._modEntity._lotteryData;
            Assert.Equal(order.Count, order.Distinct().Count());
            Assert.Equal(Tables._modDao.BoxParts.Count(), order.Count);
            Assert.True(order[0] is { _modType: ModType.EMPENNAGE, _modID: not 3 });
            Assert.Equal(ModType.AIRPOART, order[1]._modType);
            var early = order[..8].Select(part => part._modType).ToHashSet();
            // One of the two kinds is held back from the first eight boxes, and never do both
            // appear there.
            Assert.False(early.Contains(ModType.SPOILER) && early.Contains(ModType.AIRMODEL));
            if (early.Contains(ModType.SPOILER)) heldBack[0] = true;
            if (early.Contains(ModType.AIRMODEL)) heldBack[1] = true;
        }
        // Over the 20 seeds each kind must have come early at least once, which shows that the one
        // held back changes.
        Assert.Equal([true, true], heldBack);

        // The order is copied as plain values, because the restart builds new part objects that
        // would not be the same instances.
        var drawn = State._modEntity._lotteryData.ConvertAll(part => (part._modType, part._modID));
        Restart();
        Assert.Equal(drawn, State._modEntity._lotteryData.ConvertAll(part => (part._modType, part._modID)));
        // Loops over a copy, which stays whole whatever buying does to the list. The check before
        // each purchase proves that isOwnAllMod turns true with the last part and not sooner.
        foreach (var part in State._modEntity._lotteryData.ToArray())
        {
            Assert.False(Rules._modBiz.isOwnAllMod());
            Rules._modBiz.buyModByLettery(part);
        }
        Assert.True(Rules._modBiz.isOwnAllMod());
        Assert.Empty(Rules._modBiz.letteryPool());
    }

    /// <summary>What the store hands over, and what it costs in diamonds by then.</summary>
    [Theory]
    [InlineData(ProductId.GOLD_1, PropType.GOLD)]
    [InlineData(ProductId.MOD_2, PropType.MOD)]
    public void Money_is_sold_for_diamonds_or_not_at_all(ProductId product, PropType type)
    {
        // One diamond short, the product is not delivered and nothing is taken. With the exact
        // price the balance drops to 0 and the full amount arrives.
        int price = Rules._payBiz.getDimonNum(product);
        Wallet[PropType.DIAMOND] = price - 1;
        Rules._payBiz.paySuccess(product);
        Assert.Equal((price - 1, 0), (Wallet[PropType.DIAMOND], Wallet[type]));
        Wallet[PropType.DIAMOND] = price;
        Rules._payBiz.paySuccess(product);
        Assert.Equal((0, Rules._payBiz.getGoldOrModNum(product)), (Wallet[PropType.DIAMOND], Wallet[type]));
    }

    [Fact]
    public void An_order_brings_its_car_or_the_diamonds_back()
    {
        int price = Rules._payBiz.getDimonNum(ProductId.CAR_DZ);
        Wallet[PropType.DIAMOND] = price;
        Assert.True(Rules._payBiz.payWithDiamonds(ProductId.CAR_DZ));
        // The first order has already taken the diamonds, although the car comes only with the
        // next frame.
        Assert.False(Rules._payBiz.payWithDiamonds(ProductId.CAR_DZ));
        Loop.Run(1);
        Assert.True(Rules._payBiz.isOwnCar(ProductId.CAR_DZ));
        Assert.Equal(0, Wallet[PropType.DIAMOND]);

        Rules._payBiz.pay(ProductId.CAR_BJD, "order");
        var refusal = new PayCallbackDto { _orderId = "order", _productId = (byte)ProductId.CAR_BJD };
        // The refusal names its order, so hearing it again brings no second refund. The balance
        // was 0, which makes the expected amount exactly one price.
        for (int i = 0; i < 2; i++) Rules._payBiz.payFailed(refusal);
        Assert.Equal(Rules._payBiz.getDimonNum(ProductId.CAR_BJD), Wallet[PropType.DIAMOND]);
        Loop.Run(1);
    }

    [Fact]
    public void An_order_is_granted_once_and_money_is_refused()
    {
        // A message is a kind, a semicolon and a JSON body, passed in through the same receiver
        // that the launcher offers.
        void Hear(string message) => ((Launcher)MainLoop.Instance.mono).receiveMsg(message);
        int gold = Rules._payBiz.getWeekCardOnceProp()[PropType.GOLD];
        Rules._payBiz.pay(ProductId.WEEK_CARD, "a");
        Rules._payBiz.pay(ProductId.DIAMOND_10, "b");
        // Nothing is granted within the call to pay. The frame that follows brings the card's
        // gold, while the order for diamonds brings none.
        Assert.Equal(0, Wallet[PropType.GOLD]);
        Loop.Run(1);
        Assert.Equal((gold, 0), (Wallet[PropType.GOLD], Wallet[PropType.DIAMOND]));
        // Order "a" was granted in that frame, so a late success for it must not pay again.
        Hear("""3;{"_payResult":1,"_orderId":"a","_productId":14}""");
        Assert.Equal(gold, Wallet[PropType.GOLD]);
        // The kind may be a name as well as a number, and an unknown field is ignored. Without an
        // order id this is no repeat, so the gold is granted a second time; the failure below adds
        // nothing.
        Hear("""PAY_CALLBACK;{"_payResult":1,"_productId":14,"unknown":1}""");
        Hear("""3;{"_payResult":0,"_productId":14}""");
        Assert.Equal((2 * gold, 0), (Wallet[PropType.GOLD], Wallet[PropType.DIAMOND]));
    }

    /// <summary>Closed or killed before the answer: the price is back at the next start, and only once.</summary>
    [Fact]
    public void A_game_that_ends_before_the_answer_has_cost_nothing()
    {
        (Wallet[PropType.GOLD], Wallet[PropType.DIAMOND], Wallet[PropType.MOD]) = (50000, 1000, 5000);
        // No frame runs between these purchases and the restart, so none of them has been
        // delivered when the game ends.
        Assert.True(Rules._mountBiz.buyCar(Car, BuyType.GOLD) && Rules._modBiz.buyMod(ModType.SHELL, 2, BuyType.MOD));
        Assert.True(Rules._payBiz.payWithDiamonds(ProductId.CAR_BJD) && Rules._payBiz.startPurchase(ProductId.WEEK_CARD));
        Assert.True(Rules._modBiz.lotteryMod(Tables._lotteryDao._lotteryDataDir[0]));
        Rules._modBiz.lotteryPool();
        // Leaves a box paid with MOD points but unopened, as one more price that has to come back.
        Rules._modBiz.awaitBox(BuyType.MOD);
        // The first restart returns the prices. The second shows that the refund is then forgotten
        // and not paid again.
        for (int i = 0; i < 2; i++)
        {
            Restart();
            Assert.Equal((50000, 1000, 5000), (Wallet[PropType.GOLD], Wallet[PropType.DIAMOND], Wallet[PropType.MOD]));
            Assert.False(Rules._mountBiz.isOwnOneCar(Car) || Rules._payBiz.isOwnCar(ProductId.CAR_BJD) || Rules._payBiz.isBuyWeekCard());
        }
    }

    /// <summary>It was on its way from the shop when somebody gave it away.</summary>
    [Fact]
    public void A_car_that_came_as_a_present_meanwhile_costs_nothing()
    {
        // The wallet gets exactly one price, so buying empties it and the final balance can only
        // come from a refund.
        int price = Wallet[PropType.GOLD] = Tables._mountDao._cars[Car]._price;
        Assert.True(Rules._mountBiz.buyCar(Car, BuyType.GOLD));
        GiftCars.Give(Car);
        // The order succeeds, but the car is already there, so the price is returned instead of a
        // second car being given.
        new CarBuyResponse { _msg = { isSuccess = true, carId = Car } }.update();
        Assert.Equal((price, true), (Wallet[PropType.GOLD], Rules._mountBiz.isOwnOneCar(Car)));
    }

    [Fact]
    public void The_bar_hears_of_money_once_a_frame_and_the_save_of_every_coin()
    {
        int told = 0;
        // Counts only the refresh of the resource bar, as other events may reach the same view.
        EventCenter.Instance.regEvent(ViewConstant.ViewId.RESOURCE_BAR, e => told += e._eventType == ViewEventConstant.MAIN_REFRESH_RESBAR ? 1 : 0);
        // Three coins and the diamonds are four changes in one frame, yet the bar hears one event.
        // Nothing is saved by hand before the restart, so each change must have reached the save.
        for (int i = 0; i < 3; i++) Wallet[PropType.GOLD]++;
        Rules._userBiz.addProp(new Dictionary<PropType, int> { [PropType.DIAMOND] = 4 });
        Loop.Run(2);
        Assert.Equal(1, told);
        Restart();
        Assert.Equal((3, 4), (Wallet[PropType.GOLD], Wallet[PropType.DIAMOND]));
    }

    [Fact]
    public void Who_presses_twice_pays_once()
    {
        // A fixed price that the expected sum of diamonds below can use.
        Tables._payDao._payInfoList.Find(row => row._id == ProductId.ROLE_SHL)!._price = 70;
        // One that comes with neither car.
        short wheel = Tables._modDao._wheelDic.Keys.Except(new short[] { 0, 1, 7 }.Select(car => Tables._mountDao._playerls[car]._wheelList[0])).First();
        var balances = new Dictionary<PropType, int> { [PropType.GOLD] = 100000, [PropType.MOD] = 10000, [PropType.DIAMOND] = 10000 };
        foreach (var (type, balance) in balances) Wallet[type] = balance;
        // Both presses fall before Loop runs, so the first orders are still open. The second press
        // reports success too but must not be charged.
        for (int i = 0; i < 2; i++)
        {
            Assert.True(Rules._mountBiz.buyCar(1) && Rules._modBiz.buyMod(ModType.WHEEL, wheel) && Rules._roleBiz.buyRole(2));
            Assert.True(Rules._payBiz.payWithDiamonds(ProductId.CAR_BJD) && Rules._payBiz.payWithDiamonds(ProductId.ROLE_SHL));
        }
        Assert.True(Rules._payBiz.payWithDiamonds(ProductId.GOLD_1));
        Loop.Run(1);
        int diamonds = Rules._payBiz.getDimonNum(ProductId.CAR_BJD) + 70 + Rules._payBiz.getDimonNum(ProductId.GOLD_1);
        // The car brings extra gold and MOD points of its own, which have to be counted in the
        // balances.
        var extras = Rules._userBiz.getPropMap(Tables._payDao._payInfoList.Find(row => row._id == ProductId.CAR_BJD)!._propInfo);
        // Gold gained from the extras and GOLD_1, less the prices of car 1 and role 2, each
        // counted once in spite of two presses.
        int gold = extras[PropType.GOLD] + Rules._payBiz.getGoldOrModNum(ProductId.GOLD_1) - Tables._mountDao._cars[1]._price - Tables._roleDao._roleList[2]._goldPrice;
        Assert.Equal(balances[PropType.DIAMOND] - diamonds, Wallet[PropType.DIAMOND]);
        Assert.Equal(balances[PropType.GOLD] + gold, Wallet[PropType.GOLD]);
        Assert.Equal(balances[PropType.MOD] + extras[PropType.MOD] - Tables._modDao._wheelDic[wheel]._price, Wallet[PropType.MOD]);
        // Fails if the wheel is missing or was added twice.
        Assert.Single(State._modEntity._ownMod[ModType.WHEEL], wheel);
    }

    [Fact]
    public void A_week_card_pays_three_days_and_can_be_bought_again()
    {
        // Without diamonds the purchase is refused before any order is placed.
        Assert.False(Rules._payBiz.startPurchase(ProductId.WEEK_CARD));
        Wallet[PropType.DIAMOND] = Rules._payBiz.getDimonNum(ProductId.WEEK_CARD);
        Assert.True(Rules._payBiz.startPurchase(ProductId.WEEK_CARD));
        Assert.Equal(0, Wallet[PropType.DIAMOND]);
        Rules._payBiz.paySuccess(ProductId.WEEK_CARD);
        var daily = Rules._payBiz.getWeekCardDailyProp();
        // Taken after paySuccess, so what the card gives at once is not mistaken for a daily
        // payment.
        int before = Wallet[PropType.GOLD];
        for (int day = 1; day <= 3; day++)
        {
            Assert.True(Rules._payBiz.isCanReceiveWCToday());
            Rules._payBiz.receiveWeekCard();
            Assert.False(Rules._payBiz.isCanReceiveWCToday());
            // Two days remain after the first payment and one after the second. The third ends the
            // card, and the count is back at 3 for the next one.
            Assert.Equal(day == 3 ? 3 : 3 - day, Rules._payBiz.getWeekCardRemainDay());
            // Moves the last payment back by a day, which has the effect of a new day without
            // touching the clock.
            State._payEntity._weekCardEntity._lastReceiveDay--;
        }
        Assert.Equal(before + 3 * daily[PropType.GOLD], Wallet[PropType.GOLD]);
        Assert.False(Rules._payBiz.isBuyWeekCard());
    }

    [Fact]
    public void The_lottery_gives_each_of_its_cars_once()
    {
        short[] cars = [.. Tables._propDao._carList.Where(car => car._inLottery).Select(car => car._carId)];
        // One scroll more than there are cars, for the draw that finds nothing left.
        Wallet[PropType.CAR_SCROLL] = cars.Length + 1;
        // Sorted, the draws must equal the list from the table, so no car is missing or drawn
        // twice. This relies on the table listing its cars by rising id.
        Assert.Equal(cars, cars.Select(_ => Rules._payBiz.lotteryCar()).Order());
        // The tuple is evaluated from left to right, so the balance is read after the empty draw:
        // it returns -1 and leaves the last scroll unspent.
        Assert.Equal((-1, 1), (Rules._payBiz.lotteryCar(), Wallet[PropType.CAR_SCROLL]));
    }
}

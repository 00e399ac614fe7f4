/*
 * Checks the store, the card, the recharge and payment views and the car offers. Prices and
 * amounts are read from the screen and compared with what the wallet loses and gains, so a label
 * that disagrees with the rules fails. Several tests give money for more than one purchase and
 * press repeatedly, to show that one sale takes place. The last one restarts from saves taken
 * frame by frame and weighs diamonds against goods.
 */
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.PayConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

/// <summary>The shop's screen: what it says, takes and gives.</summary>
public sealed class StoreTests : Counter
{
    static BaseView OpenStore(int page = StoreView.StorePage) => Open(ViewId.STORE, (StoreView.ToRechargeOrStore, page));

    [Fact]
    public void Opens_where_it_was_asked_to_and_turns_its_pages()
    {
        var store = OpenStore(StoreView.RechargePage);
        Assert.Equal((false, true), (Shows(store, "Store"), Shows(store, "Recharges")));
        Assert.Equal(("x60", "HK$6"), (Text(store, "Recharges/Rechar0/C0/Text1"), Text(store, "Recharges/Rechar0/C1/Text")));
        // Pressing the button of the page already open must leave it open.
        Press(store, "RecharBtn");
        Assert.True(Shows(store, "Recharges"));
        Press(store, "StoreBtn");
        Assert.Equal((true, false), (Shows(store, "Store"), Shows(store, "Recharges")));
    }

    [Fact]
    public void Beyond_the_last_place_nothing_is_sold()
    {
        // Places count from 0, so 4 is the fifth and last; the next one answers UNKNWON instead of
        // failing.
        Assert.Equal((ProductId.MOD_2, ProductId.UNKNWON), (StoreView.GOldOrNumData(4), StoreView.GOldOrNumData(5)));
        Assert.Equal((ProductId.DIAMOND_30, ProductId.UNKNWON), (StoreView.rechargeData(3), StoreView.rechargeData(4)));
        Assert.Equal((ProductId.ROOM_CARD_3, ProductId.UNKNWON), (RechargeView.rechargeData(2), RechargeView.rechargeData(3)));
    }

    [Theory]
    [InlineData(0, PropType.GOLD)]
    [InlineData(2, PropType.GOLD)]
    [InlineData(3, PropType.MOD)]
    [InlineData(4, PropType.MOD)]
    public void Goods_cost_what_is_written_on_them_and_two_fast_presses_buy_once(int place, PropType brought)
    {
        var store = OpenStore();
        // The amount follows the last 'x'; digits standing before it would otherwise be joined to
        // the number.
        int price = Number(Text(store, $"Store/Top/Glod{place}/Button/Text")), amount = Number(Text(store, $"Store/Top/Glod{place}/Num").Split('x')[^1]);
        Give(diamonds: price - 1);
        Press(store, $"Store/Top/Glod{place}/Button");
        Assert.False(HasAward);
        // Three presses could spend all of this, so two prices left over prove a single sale. Give
        // also empties gold and mod, which lets the wallet be compared with the amount directly.
        Give(diamonds: 3 * price);
        Press(store, $"Store/Top/Glod{place}/Button", times: 3);
        Assert.True(HasAward);
        Restart();
        Assert.Equal((2 * price, amount), (Wallet[PropType.DIAMOND], Wallet[brought]));
    }

    [Fact]
    public void A_card_pays_at_once_and_every_day_and_can_then_be_bought_again()
    {
        int glows = 0, waiting = 0;
        // Both listeners are registered before the store opens, so that they count the events of
        // the purchase too.
        EventCenter.Instance.regEvent(ViewId.RESOURCE_BAR, e => glows += e._eventType == ViewEventConstant.MAIN_ADD_MONTH_CARD_EFFECT ? 1 : 0);
        EventCenter.Instance.regEvent(ViewId.MAIN, e => waiting += e._eventType == ViewEventConstant.MAIN_REFRESH_CARD_OF_WEEK_OR_MONTH ? 1 : 0);
        var store = OpenStore();
        const string card = "Store/Bottom/Card1";
        int Says(string path) => Number(Text(store, $"{card}/{path}"));
        Give(diamonds: Says("BuyBtn/Text"));
        Press(store, $"{card}/BuyBtn");
        TakeAward();
        // About0 states what the card pays at once, About1 what it pays per day. The diamonds were
        // exactly the price, hence 0.
        Assert.Equal((Says("About/About0/GlodText"), Says("About/About0/AssetText"), 0), Money);
        Assert.Equal((false, "剩余7天", "领取"), (Shows(store, $"{card}/BuyBtn"), Text(store, $"{card}/BgOfDays/Days"), Text(store, $"{card}/ReceiveBtn/Receive/Content")));
        var first = Money;
        for (int day = 1; day <= 7; day++)
        {
            Press(store, $"{card}/ReceiveBtn");
            TakeAward();
            // The expected sum grows from the first payment: after day 3 it is that payment plus
            // three daily ones.
            Assert.Equal((first.gold + day * Says("About/About1/GlodText"), first.mod + day * Says("About/About1/AssetText"), 0), Money);
            // The seventh payment uses up the card, which is then for sale again instead of
            // waiting for tomorrow.
            if (day == 7) break;
            Assert.Equal("已领取", Text(store, $"{card}/ReceiveBtn/Receive/Content"));
            Press(store, $"{card}/ReceiveBtn");
            Assert.False(HasAward);
            // With the last day of receiving moved back by one, the card can pay again today.
            State._payEntity._monthCardEntity._lastReceiveDay--;
        }
        Assert.Equal((true, "剩余0天"), (Shows(store, $"{card}/BuyBtn"), Text(store, $"{card}/BgOfDays/Days")));
        // One glow belongs to the whole course, and the 8 refreshes fit one purchase and seven
        // daily payments.
        Assert.Equal((1, 8), (glows, waiting));
    }

    [Fact]
    public void Real_money_is_refused_and_nothing_is_lost()
    {
        // Three different amounts reveal a mix-up between currencies as well as a loss.
        Give(1, 2, 3);
        foreach (var (open, first) in new (Func<BaseView>, ProductId)[] { (() => OpenStore(StoreView.RechargePage), ProductId.DIAMOND_6), (() => Open(ViewId.RECHARGE_VIEW), ProductId.ROOM_CARD_1) })
        {
            Press(open(), "Recharges/Rechar1/Btn");
            Loop.RunSeconds(1);
            var pay = View(ViewId.PAY_VIEW)!;
            // Rechar1 is the second place, so the order must carry the number after the first
            // product's.
            Assert.Equal((int)first + 1, pay._bundleData!.GetInt(EventDataKey.ORDER_ID));
            Press(pay, "Bg/Image/googleBt", times: 2);
            Loop.Run(3);
            Assert.Contains(CommonViewManager.Instance._tipViewList, tip => tip.Text == "此设备无法使用现金支付");
            EventCenter.Instance.send(ViewId.PAY_VIEW, ViewEventConstant.PAY_VIEW_CLOSE);
            Assert.Null(View(ViewId.PAY_VIEW));
            Loop.RunSeconds(1);
        }
        Assert.Equal((1, 2, 3, 0), (Money.gold, Money.mod, Money.diamonds, Wallet[PropType.ROOM_CARD]));
    }

    [Theory]
    [InlineData(ProductId.CAR_BJD)]
    [InlineData(ProductId.CAR_DZ)]
    public void A_car_on_offer_is_sold_once_for_the_price_shown(ProductId product)
    {
        var offer = Open(ViewId.PRODUCT_CAR, (EventDataKey.PRODUCT_ID, (int)product));
        int price = Number(Text(offer, "Bg/PayInfo/BuyBtn/Button/Text"));
        bool hasExtras = Shows(offer, "Bg/PayInfo/Awards");
        // Of the two cars, CAR_BJD alone comes with gold and mod. For the other the award texts
        // are hidden, and nothing extra is expected.
        Assert.Equal(product == ProductId.CAR_BJD, hasExtras);
        var extras = hasExtras ? (Number(Text(offer, "Bg/PayInfo/Awards/Award1/Prize")), Number(Text(offer, "Bg/PayInfo/Awards/Award2/Prize"))) : (0, 0);
        Give(diamonds: price - 1);
        Press(offer, "Bg/PayInfo/BuyBtn/Button");
        Assert.Equal(price - 1, Money.diamonds);
        // A second sale would be affordable, so one price must be left at the end.
        Give(diamonds: 2 * price);
        Press(offer, "Bg/PayInfo/BuyBtn/Button", times: 2);
        Loop.RunSeconds(1);
        Assert.Null(View(ViewId.PRODUCT_CAR));
        Assert.True(HasAward);
        Restart();
        Assert.Equal((extras.Item1, extras.Item2, price, true), (Money.gold, Money.mod, Money.diamonds, Rules._payBiz.isOwnCar(product)));
    }

    /// <summary>Whenever the game is killed, the player has the diamonds or what they were to buy.</summary>
    [Fact]
    public void A_kill_leaves_the_money_or_the_goods()
    {
        // Goods count as their price in diamonds once they have arrived, and as 0 before. Diamonds
        // and worth must therefore make 1000 in every save: a sale saved without its goods falls
        // short, goods saved without payment exceed it. The card counts only when its gold is
        // there too.
        const int diamonds = 1000;
        (string name, Action buy, Func<int> worth)[] purchases =
        [
            ("gold", () => Press(OpenStore(), "Store/Top/Glod1/Button"), () => Wallet[PropType.GOLD] == 0 ? 0 : Rules._payBiz.getDimonNum(ProductId.GOLD_2)),
            ("card", () => Press(OpenStore(), "Store/Bottom/Card0/BuyBtn"), () => Rules._payBiz.isBuyWeekCard() && Wallet[PropType.GOLD] > 0 ? Rules._payBiz.getDimonNum(ProductId.WEEK_CARD) : 0),
            ("car", () => Touches.Click(Part(Open(ViewId.PRODUCT_CAR, (EventDataKey.PRODUCT_ID, (int)ProductId.CAR_DZ)), "Bg/PayInfo/BuyBtn/Button")),
                () => Rules._payBiz.isOwnCar(ProductId.CAR_DZ) ? Rules._payBiz.getDimonNum(ProductId.CAR_DZ) : 0),
        ];
        // Every purchase starts from this save made before any buying. Otherwise gold from the
        // first would make the card look paid out.
        string empty = SavesOfNextFrames(1).Last();
        foreach (var (name, buy, worth) in purchases)
        {
            RestartFrom(empty);
            // The diamonds are given after the restart, which would have replaced them with the
            // saved wallet.
            Give(diamonds: diamonds);
            buy();
            // The saves are all collected before the first restart, so going back to one does not
            // disturb the others.
            foreach (string save in SavesOfNextFrames(4))
            {
                RestartFrom(save);
                Assert.True(diamonds == Wallet[PropType.DIAMOND] + worth(), $"{name}: {Wallet[PropType.DIAMOND]} diamonds and goods for {worth()}");
            }
        }
    }
}

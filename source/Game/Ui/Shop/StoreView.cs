/*
 * Builds the shop window, sends purchases and shows what they brought. init picks the page, fills
 * goods and cards from PayBiz and wires the buttons; a press only sends a request, or tells the
 * player that today's gift is taken. Results come back as view events through onReceive, and card
 * events go on to show, which redraws the card from PayBiz before it presents the award. The one
 * shortcut is receive, which in console mode takes the gift locally and calls show itself.
 * onUpdate redraws the gift buttons when the day changes.
 */
using static Overdrift.Tables.PayConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>The shop: gold, mod points and two cards for diamonds on one page, diamonds for money on the other.</summary>
[View(ViewConstant.ViewId.STORE), OpensWith(ToRechargeOrStore, StorePage)]
public sealed class StoreView : PopUpBaseView
{
    /// <summary>Which page it opens with.</summary>
    public const string ToRechargeOrStore = "ToRechargeOrStore";
    /// <summary>
    /// These values travel as plain numbers in the opening data and also define the members of
    /// Page, so callers and tabs agree on them.
    /// </summary>
    public const int StorePage = 0, RechargePage = 1;

    enum Page { Store = StorePage, Recharge = RechargePage }

    /// <summary>
    /// Both counts are loop bounds for prefab nodes and limits for the product look-ups, so prefab,
    /// product ids and count have to change together.
    /// </summary>
    const int Goods = 5, Recharges = 4;
    const string Gold = "<color=#F69F04>金币 </color>", Mod = "<color=#F69F04>外观点 </color>";

    /// <summary>
    /// Set by initCards at the end of init; refreshes and events that arrive earlier would find
    /// null.
    /// </summary>
    StoreCard week = null!, month = null!;
    /// <summary>The month card's button was pressed: once the card is there, the player's head gets its glow.</summary>
    bool _isOnClickBtn;
    /// <summary>
    /// The day number the gift buttons were last drawn for; onUpdate compares against it.
    /// </summary>
    int today;

    static PayBiz rules => BusinessManager.Instance._payBiz;
    static EventCenter events => EventCenter.Instance;
    static ShopMessageHandler requests => NetworkManager.Instance._tcp!._shopMessageHandler;

    /// <summary>
    /// The page goes in under the key that init reads back from _bundleData.
    /// </summary>
    public static void open(int page) => ViewManager.Instance.getView(ViewConstant.ViewId.STORE, (ToRechargeOrStore, page));

    public override void init()
    {
        bindTarget("UI/Prefab/MainScene/Main/StoreView");
        listen("CloseBtnBg/CloseBtn", onClickCloseBtn);
        var tabs = new Tabs<Page>(Page.Store, showPage);
        tabs.Add(Page.Store, find<Button>("StoreBtn"));
        tabs.Add(Page.Recharge, find<Button>("RecharBtn"));
        // Any number other than RechargePage leaves the store page in front.
        if (_bundleData!.GetInt(ToRechargeOrStore) == RechargePage) tabs.TurnTo(Page.Recharge);
        ininStore();
        initRecharge();
        initCards();
        ModelsBehind.Hide();
    }

    // ---- Pages --------------------------------------------------------------------------------------------------------

    /// <summary>What is sold at a place of a page; nothing beyond its last one.</summary>
    public static ProductId GOldOrNumData(int index) => index is >= 0 and < Goods ? ProductId.GOLD_1 + index : ProductId.UNKNWON;
    /// <summary>
    /// Adding the index works only while the ids follow one another without a gap: index 0 gives
    /// DIAMOND_6, index 3 the id three above it, and 4 or -1 gives UNKNWON.
    /// </summary>
    public static ProductId rechargeData(int index) => index is >= 0 and < Recharges ? ProductId.DIAMOND_6 + index : ProductId.UNKNWON;

    /// <summary>
    /// Both nodes are set from one comparison, so a single page is visible at a time.
    /// </summary>
    void showPage(Page page) => (_viewObj.Need("Store")!.Active, _viewObj.Need("Recharges")!.Active) = (page == Page.Store, page == Page.Recharge);

    void ininStore()
    {
        for (int i = 0; i < Goods; i++)
        {
            // Declared inside the loop so that each button's handler keeps its own id; a variable
            // shared by the loop would make every button buy the last product.
            var id = GOldOrNumData(i);
            listen($"Store/Top/Glod{i}/Button", () => requests.sendBuyPropReq((int)id));
            find<Text>($"Store/Top/Glod{i}/Button/Text").text = Amount.Times(rules.getDimonNum(id));
            // Ids up to GOLD_3 are labelled as gold and later ones as mod points. onReceive splits
            // at the same id, so a change here has to be made there too.
            find<Text>($"Store/Top/Glod{i}/Num").text = $"{(id <= ProductId.GOLD_3 ? Gold : Mod)}{Amount.Times(rules.getGoldOrModNum(id))}";
        }
    }

    void initRecharge() => MoneyGoods.layOut(_viewObj, Recharges, rechargeData);

    // ---- Cards --------------------------------------------------------------------------------------------------------

    void initCards()
    {
        week = new(_viewObj.Need("Store/Bottom/Card0")!, rules.getDimonNum(ProductId.WEEK_CARD), rules.getWeekCardOnceProp(), rules.getWeekCardDailyProp(), onClickWeekBuyBtn, onClickWeekReceiveBtn);
        month = new(_viewObj.Need("Store/Bottom/Card1")!, rules.getDimonNum(ProductId.MONTH_CARD), rules.getMonthCardOnceProp(), rules.getMonthCardDailyProp(), onClickMonthBuyBtn, onClickMonthReceiveBtn);
        // The refreshes use both fields, so they come after the two cards are built.
        refreshWeekView();
        refreshMonthView();
        judgeIsCanReceive();
    }

    static void onClickWeekBuyBtn() => requests.sendBuyPropReq((int)ProductId.WEEK_CARD);

    void onClickMonthBuyBtn()
    {
        // Set before the request leaves, so that the refresh caused by the answer finds it.
        _isOnClickBtn = true;
        requests.sendBuyPropReq((int)ProductId.MONTH_CARD);
    }

    void refreshWeekView() => week.refresh(rules.isBuyWeekCard(), rules.getWeekCardRemainDay());

    void refreshMonthView()
    {
        month.refresh(rules.isBuyMonthCard(), rules.getMonthCardRemainDay());
        // This also runs when the shop opens with a card bought earlier; the flag is false then,
        // and nothing is sent.
        if (rules.isBuyMonthCard()) addMonthEffectToMainViewHead();
    }

    /// <summary>Each day brings a gift, also while the shop is open.</summary>
    public override void onUpdate()
    {
        base.onUpdate();
        // judgeIsCanReceive stores the new day, so the buttons are redrawn once per change of day
        // and not on each frame.
        if (today != DateTimeUtil.getTodayNum()) judgeIsCanReceive();
    }

    /// <summary>
    /// The day is noted together with the drawing, so a redraw after a purchase also counts as
    /// today's.
    /// </summary>
    void judgeIsCanReceive()
    {
        today = DateTimeUtil.getTodayNum();
        week.showGift(rules.isCanReceiveWCToday());
        month.showGift(rules.isCanReceiveMCToday());
    }

    void addMonthEffectToMainViewHead()
    {
        if (!_isOnClickBtn) return;
        // Cleared before telling the lobby, so one press leads to one glow however often the month
        // card is refreshed later.
        _isOnClickBtn = false;
        LobbyBar.Tell(ViewEventConstant.MAIN_ADD_MONTH_CARD_EFFECT);
    }

    /// <summary>
    /// The constants do not follow the method names: the week card goes with THREE_DAY and
    /// RECEIVED_THREE_DAY_CARD, while RECEIVED_WEEK_CARD belongs to the month card. Pairing them by
    /// name would refresh and award the wrong card.
    /// </summary>
    void onClickWeekReceiveBtn() => receive(CardType.THREE_DAY, rules.isCanReceiveWCToday(), rules.receiveWeekCard, ViewEventConstant.RECEIVED_THREE_DAY_CARD);
    void onClickMonthReceiveBtn() => receive(CardType.MONTH, rules.isCanReceiveMCToday(), rules.receiveMonthCard, ViewEventConstant.RECEIVED_WEEK_CARD);

    /// <summary>
    /// Has three outcomes: a tip when today's gift is gone, a request whose result arrives later as
    /// an event, or in console mode the gift at once.
    /// </summary>
    void receive(CardType card, bool isWaiting, Action take, int received)
    {
        if (!isWaiting)
            CommonViewManager.Instance.showTip(CommonDao.STORE_WEEK_CARD_OR_MONTH_CARD_RECEIVED);
        else if (!DebugConfig.s_isConsoleGame) requests.sendReceiveCardReq(card);
        else
        {
            // The gift is taken before show runs, because show asks the rules again whether one is
            // waiting and would otherwise draw it as still there.
            take();
            LobbyBar.Refresh();
            show(received);
        }
    }

    // ---- What has come ------------------------------------------------------------------------------------------------

    public override void onReceive(ViewEvent e)
    {
        if (e._eventType == ViewEventConstant.STORE_REFRESH_GOLD_OR_MOD)
        {
            // The product travels as one byte and is the only detail needed: kind and amount of
            // the award are looked up from it.
            var id = (ProductId)e._bundleData.GetByte(EventDataKey.PRODUCT);
            PayBiz.showAward(new() { [id <= ProductId.GOLD_3 ? PropType.GOLD : PropType.MOD] = rules.getGoldOrModNum(id) });
        }
        else show(e._eventType);
    }

    /// <summary>
    /// Maps an event to its gifts: the STORE_REFRESH events stand for a purchase and give the
    /// once-only gifts, the RECEIVED events give the daily ones.
    /// </summary>
    void show(int cardEvent)
    {
        var gifts = cardEvent switch
        {
            ViewEventConstant.STORE_REFRESH_WEEKCARD => rules.getWeekCardOnceProp(),
            ViewEventConstant.STORE_REFRESH_MONTHCARD => rules.getMonthCardOnceProp(),
            ViewEventConstant.RECEIVED_THREE_DAY_CARD => rules.getWeekCardDailyProp(),
            ViewEventConstant.RECEIVED_WEEK_CARD => rules.getMonthCardDailyProp(),
            _ => null,
        };
        // An event that concerns no card stops here, before anything is redrawn or awarded.
        if (gifts == null) return;
        if (cardEvent is ViewEventConstant.STORE_REFRESH_WEEKCARD or ViewEventConstant.RECEIVED_THREE_DAY_CARD) refreshWeekView();
        else refreshMonthView();
        // A purchase can change whether a gift is waiting today, so the gift buttons are judged
        // again after the card itself.
        judgeIsCanReceive();
        PayBiz.showAward(gifts);
        refreshMainReceiveTipIcon();
    }

    static void refreshMainReceiveTipIcon() => events.send(ViewConstant.ViewId.MAIN, ViewEventConstant.MAIN_REFRESH_CARD_OF_WEEK_OR_MONTH);

    // ---- Leaving ------------------------------------------------------------------------------------------------------

    void onClickCloseBtn()
    {
        // Brings back what init hid through ModelsBehind.
        ModelsBehind.Show();
        close();
    }

    /// <summary>
    /// The supply view is told on each close, since a purchase may have changed what it shows.
    /// </summary>
    public override void close()
    {
        events.send(ViewConstant.ViewId.SUPPLY, ViewEventConstant.SUPPLY_REFRESH);
        base.close();
    }
}

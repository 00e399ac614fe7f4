using static Overdrift.Tables.PayConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>Cards: something at once, and something on each of the next days that the player comes.</summary>
public sealed partial class PayBiz
{
    const int WeekCardDays = 3, MonthCardDays = 7;

    static PayEntity cards => EntityManager.Instance._payEntity;

    public bool isBuyWeekCard() => cards._weekCardEntity._isBuy;
    public bool isBuyMonthCard() => cards._monthCardEntity._isBuy;
    public bool isCanReceiveWCToday() => isCanReceive(cards._weekCardEntity);
    public bool isCanReceiveMCToday() => isCanReceive(cards._monthCardEntity);
    public int getWeekCardRemainDay() => WeekCardDays - cards._weekCardEntity._receivedDay;
    public int getMonthCardRemainDay() => MonthCardDays - cards._monthCardEntity._receivedDay;

    static bool isCanReceive(CardProductEntity card) => card._isBuy && card._lastReceiveDay < DateTimeUtil.getTodayNum();

    public Dictionary<PropType, int> getWeekCardOnceProp() => gifts(ProductId.WEEK_CARD, 0);
    public Dictionary<PropType, int> getWeekCardDailyProp() => gifts(ProductId.WEEK_CARD, 1);
    public Dictionary<PropType, int> getMonthCardOnceProp() => gifts(ProductId.MONTH_CARD, 0);
    public Dictionary<PropType, int> getMonthCardDailyProp() => gifts(ProductId.MONTH_CARD, 1);

    /// <summary>"at once|every day"</summary>
    static Dictionary<PropType, int> gifts(ProductId card, int part) => money.getPropMap(row(card)._propInfo.Split('|')[part]);

    public void receiveWeekCard() => receiveCard(CardType.THREE_DAY, cards._weekCardEntity._receivedDay + 1);
    public void receiveMonthCard() => receiveCard(CardType.MONTH, cards._monthCardEntity._receivedDay + 1);

    /// <summary>Pays the card's next day. The last day is paid too; then the card can be bought again.</summary>
    public void receiveCard(CardType type, int receivedDay)
    {
        (CardProductEntity card, int days, var gifts) = type == CardType.MONTH
            ? (cards._monthCardEntity, MonthCardDays, getMonthCardDailyProp())
            : ((CardProductEntity)cards._weekCardEntity, WeekCardDays, getWeekCardDailyProp());
        (card._receivedDay, card._lastReceiveDay) = (receivedDay, DateTimeUtil.getTodayNum());
        if (card._receivedDay >= days) (card._isBuy, card._receivedDay, card._lastReceiveDay) = (false, 0, 0);
        money.addProp(gifts);
        DaoManager.Instance._payDao.saveData();
    }

    /// <summary>Cards are paid when they are asked for; gold and mod points cost their diamonds when they come. False when the player has too few.</summary>
    public bool startPurchase(ProductId id) => id is ProductId.WEEK_CARD or ProductId.MONTH_CARD
        ? payments.Take(PaymentOf(id), PropType.DIAMOND, getDimonNum(id))
        : wallet[PropType.DIAMOND] >= getDimonNum(id) && payments.Take(PaymentOf(id), PropType.DIAMOND, 0);

    internal static string PaymentOf(ProductId id) => $"{id}";

    static void startCard(ProductId id, CardProductEntity card, Dictionary<PropType, int> gifts, int storeEvent)
    {
        card._isBuy = true;
        DaoManager.Instance._payDao.saveData();
        money.addProp(gifts);
        EventCenter.Instance.send(ViewConstant.ViewId.STORE, storeEvent);
    }
}

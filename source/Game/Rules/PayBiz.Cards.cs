/*
 * Runs the week card and the month card through one shared cycle. startCard marks a card as bought
 * and hands over the first part of its gift text; receive then pays the second part once per day
 * taken and ends the card after its last day. Both change the card entities in the pay entity,
 * save them, and pay through the same wallet rules. The isCan methods tell whether today's gift is
 * still open, and receive relies on the caller having asked.
 */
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
    /// <summary>
    /// Counts gifts still to come, not calendar days: after two of three it gives 1. Without a card
    /// it gives the full 3, because the counter rests at zero.
    /// </summary>
    public int getWeekCardRemainDay() => WeekCardDays - cards._weekCardEntity._receivedDay;
    public int getMonthCardRemainDay() => MonthCardDays - cards._monthCardEntity._receivedDay;

    /// <summary>
    /// Day numbers are compared, so a gift opens again when the day changes, not 24 hours later.
    /// </summary>
    static bool isCanReceive(CardProductEntity card) => card._isBuy && card._lastReceiveDay < DateTimeUtil.getTodayNum();

    public Dictionary<PropType, int> getWeekCardOnceProp() => gifts(ProductId.WEEK_CARD, 0);
    public Dictionary<PropType, int> getWeekCardDailyProp() => gifts(ProductId.WEEK_CARD, 1);
    public Dictionary<PropType, int> getMonthCardOnceProp() => gifts(ProductId.MONTH_CARD, 0);
    public Dictionary<PropType, int> getMonthCardDailyProp() => gifts(ProductId.MONTH_CARD, 1);

    /// <summary>"at once|every day"</summary>
    static Dictionary<PropType, int> gifts(ProductId card, int part) => money.getPropMap(row(card)._propInfo.Split('|')[part]);

    public void receiveWeekCard() => receive(cards._weekCardEntity, WeekCardDays, getWeekCardDailyProp());
    public void receiveMonthCard() => receive(cards._monthCardEntity, MonthCardDays, getMonthCardDailyProp());

    /// <summary>The last day is paid too; then the card can be bought again.</summary>
    static void receive(CardProductEntity card, int days, Dictionary<PropType, int> gifts)
    {
        card._receivedDay++;
        card._lastReceiveDay = DateTimeUtil.getTodayNum();
        // With a three-day card the third gift lifts the counter to 3 and clears all fields, so a
        // newly bought card starts at zero and can pay on its first day.
        if (card._receivedDay >= days) (card._isBuy, card._receivedDay, card._lastReceiveDay) = (false, 0, 0);
        money.gainPropAndSave(gifts);
        DaoManager.Instance._payDao.saveData();
    }

    static void startCard(CardProductEntity card, Dictionary<PropType, int> gifts, int storeEvent)
    {
        card._isBuy = true;
        DaoManager.Instance._payDao.saveData();
        money.gainPropAndSave(gifts);
        EventCenter.Instance.send(ViewConstant.ViewId.STORE, storeEvent);
        refreshPlayer();
    }
}

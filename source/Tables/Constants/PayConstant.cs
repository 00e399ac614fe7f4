/*
 * Gives fixed numbers to things on sale and to the ways of paying for them.
 */
namespace Overdrift.Tables;

public static class PayConstant
{
    public enum ProductId
    {
        UNKNWON = 0,
        CAR_GTR = 1,
        CAR_LBG = 2,
        CAR_BNFLN = 3,
        CAR_DZ = 4,
        CAR_BJD = 5,
        CAR_ROLL = 6,
        GOLD_1 = 7,
        GOLD_2 = 8,
        GOLD_3 = 9,
        MOD_1 = 10,
        MOD_2 = 11,
        ROLE_SHL = 12,
        ROLE_ZYX = 13,
        WEEK_CARD = 14,
        MONTH_CARD = 15,
        DIAMOND_6 = 16,
        DIAMOND_10 = 17,
        DIAMOND_15 = 18,
        DIAMOND_30 = 19,
        ROOM_CARD_1 = 20,
        ROOM_CARD_2 = 21,
        ROOM_CARD_3 = 22,
        BOX_AD_GOLD = 101,
        BOX_AD_DIMON = 102,
    }

    /// <summary>
    /// There is no member for 0, so an unset BuyType matches none. MountData._priceType uses other
    /// codes: 2 is diamonds there, but MOD here.
    /// </summary>
    public enum BuyType
    {
        GOLD = 1,
        MOD = 2,
        DIAMOND = 3,
        RMB = 4,
        CARCHIP = 5,
        WHEEL_SCROLL = 6,
        FREE = 7,
        EXTRACT_SCROLL = 8,
    }
}

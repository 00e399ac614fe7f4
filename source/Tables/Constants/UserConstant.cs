/*
 * Gives the things in a wallet fixed numbers, which tables store, so a member has to keep its
 * number.
 */
namespace Overdrift.Tables;

public static class UserConstant
{
    /// <summary>What a wallet can hold, a price can ask for and an award can give.</summary>
    public enum PropType
    {
        UNKNOWN = 0,
        GOLD = 1,
        MOD = 2,
        CLIP = 3,
        EXTRACT_SCROLL = 4,
        WHEEL_SCROLL = 5,
        CAR_GTR = 7,
        CAR_LBG = 8,
        CAR_BNFLN = 9,
        CAR_DZ = 10,
        CAR_BJD = 11,
        ROLE_SHL = 12,
        ROLE_ZYX = 13,
        CAR_SCROLL = 14,
        WEEK_CARD = 15,
        MONTH_CARD = 16,
        ROLE_LZX = 17,
        CAR_AE86 = 18,
        CAR_BWM = 19,
        CAR_F40 = 20,
        ITEM_GHOST = 21,
        ITEM_RAGE = 22,
        ITEM_BOSSY = 23,
        ROLE_GIRL = 24,
        CAR_QZBD = 25,
        DIAMOND = 26,
        ROOM_CARD = 27,
        /// <summary>
        /// Negative numbers do not fit the one unsigned byte of an enumeration column; PropData
        /// reads its id from an int column and casts it, which keeps the sign.
        /// </summary>
        JD_CARD_500 = -1,
        JD_CARD_300 = -2,
        JD_CARD_200 = -3,
        JD_CARD_100 = -4,
        TEL_CHARGE_50 = -5,
    }
}

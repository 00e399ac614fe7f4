namespace Overdrift.Tables;

public static class AIConstant
{
    /// <summary>
    /// One habit of a computer driver. HPR habits belong to cars rated above the player's, LPR habits to those below.
    /// </summary>
    public enum AIType
    {
        UNKNOWN,
        HPR_BEGIN,
        HPR_BEHIND2END,
        HPR_BEHIND_FAR,
        HPR_HEHIND_NEAR,
        HPR_LEAD2END,
        HPR_LEAD,
        HPR_NOS,
        LPR_LEAD,
        LPR_BEHIND,
        LPR_NOS,
        BLOCK,
        COOLISION,
        DODGE,
        DODGE_ITEM,
        MOVE2_ITEM,
        CHOOSE_WAY,
        NOS,
        ITEM_NOS,
        ITEM_MISSILE,
        ITEM_PROTECT,
        ITEM_IMPRISON,
        ITEM_SHELTER,
        ITEM_LANDMINE,
        ITEM_ICE_ROAD,
        ITEM_AIRSHIP,
        ITEM_RANDOMITEMBOX,
        ITEM_ACCPROTECT,
    }
}

/*
 * Builds the fixed buff masks from ids through Mask, so that one bit test can ask about several
 * buffs at once.
 */
namespace Overdrift.Game;

/// <summary>Which buffs keep which others away.</summary>
public static class BuffHelper
{
    public static readonly uint
        s_control_buff_mask = Mask(BuffBase.BUFF_IMPRISON, BuffBase.BUFF_ICE_ROAD, BuffBase.BUFF_SLOW),
        s_control_clash_buff_mask = Mask(BuffBase.BUFF_SHELTER),
        s_control_high_clash_buff_mask = Mask(BuffBase.BUFF_GHOST),
        s_attack_1lvl_mask = Mask(BuffBase.BUFF_PAUSE),
        s_attack_clash_1lvl_mask = Mask(BuffBase.BUFF_PROTECT, BuffBase.BUFF_PROTECT_2LVL),
        s_attack_2lvl_mask = Mask(BuffBase.BUFF_PAUSE_2LVL),
        s_attack_clash_2lvl_mask = Mask(BuffBase.BUFF_PROTECT_2LVL);

    /// <summary>
    /// Joins the bits of the ids with OR: a repeated id changes nothing, and no ids at all give 0.
    /// </summary>
    public static uint Mask(params ReadOnlySpan<int> ids)
    {
        uint mask = 0;
        foreach (int id in ids) mask |= BuffBase.GetMask(id);
        return mask;
    }
}

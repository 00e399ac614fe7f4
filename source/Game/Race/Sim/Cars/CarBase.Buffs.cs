namespace Overdrift.Game;

/// <summary>
/// Buffs: a list of what runs and a mask of what counts. Clashes clear bits of the mask; the buff they belonged to
/// notices and ends itself.
/// </summary>
public partial class CarBase
{
    public uint _buffFlag;
    public readonly List<BuffBase> m_buffs = new(5);

    static readonly uint accBuffs = BuffHelper.Mask(BuffBase.BUFF_ADDSPEED, BuffBase.BUFF_NOSADDSPEED,
        BuffBase.BUFF_ACCLV1, BuffBase.BUFF_ACCLV2, BuffBase.BUFF_ACCLV3);

    /// <summary>False when another buff keeps it away or when it runs already.</summary>
    public virtual bool addBuff(BuffBase? buff)
    {
        if (buff == null) return false;
        BuffArrives(buff._id);
        if (checkAndCleanClashBuff(buff) || hasBuff(buff)) return false;
        m_buffs.Add(buff);
        addBuff(BuffBase.GetMask(buff._id));
        buff.setCar(this);
        return true;
    }

    /// <summary>Computer drivers want to know what is thrown at them, even if it is refused.</summary>
    protected virtual void BuffArrives(int id) { }

    public bool checkAndCleanClashBuff(BuffBase buff)
    {
        uint own = BuffBase.GetMask(buff._id);
        bool Is(uint mask) => (own & mask) != 0;

        if (Is(BuffHelper.s_control_buff_mask)) return IsKeptAway(BuffHelper.s_control_clash_buff_mask);
        if (Is(BuffHelper.s_control_clash_buff_mask))
        {
            if (!hasBuff(BuffHelper.s_control_buff_mask)) return false;
            remBuff(BuffHelper.s_control_buff_mask);
            if (isPlayer()) RaceCareer.Current.CountDefence();
            return true;
        }
        if (Is(BuffHelper.s_attack_2lvl_mask)) return IsKeptAway(BuffHelper.s_attack_clash_2lvl_mask);
        if (Is(BuffHelper.s_attack_clash_2lvl_mask)) return false;
        if (Is(BuffHelper.s_attack_1lvl_mask)) return IsKeptAway(BuffHelper.s_attack_clash_1lvl_mask);
        if (Is(BuffHelper.s_control_high_clash_buff_mask)) remBuff(BuffHelper.s_control_buff_mask);
        return false;
    }

    /// <summary>A ghost is never hit; a shield is, and is used up by it.</summary>
    bool IsKeptAway(uint shields)
    {
        if (hasBuff(BuffHelper.s_control_high_clash_buff_mask)) return true;
        if (!hasBuff(shields)) return false;
        remBuff(shields);
        return true;
    }

    public void addBuff(uint mask) => _buffFlag |= mask;

    public bool remBuff(uint mask)
    {
        _buffFlag &= ~mask;
        return false;
    }

    public virtual bool remBuff(BuffBase buff)
    {
        if (buff.getCar() != this) return false;
        remBuff(BuffBase.GetMask(buff._id));
        buff.setCar(null);
        // The time of acceleration goes on while another boost does.
        if (isPlayer() && !hasAccBuff()) _stat?.endAcc();
        return true;
    }

    public bool hasBuff(uint mask) => (_buffFlag & mask) != 0;
    public virtual bool hasBuff(BuffBase? buff) => buff == null || hasBuff(BuffBase.GetMask(buff._id));

    public BuffBase? findBuff(int id)
    {
        foreach (var buff in m_buffs)
            if (buff._id == id && buff.getCar() != null) return buff;
        return null;
    }

    public virtual void buffLoop(float dt)
    {
        int count = m_buffs.Count;
        for (int i = 0, walked = 0; walked < count; walked++)
        {
            if (m_buffs[i].getCar() == null) m_buffs.RemoveAt(i);
            else m_buffs[i++].loop(dt);
        }
    }

    public bool hasAccBuff() => isPlayer() && hasBuff(accBuffs);

    public void addQteBuff(float value)
    {
        var buff = new BuffQTE();
        buff.setDuring(1.5f * value);
        addBuff(buff);
    }

    public void removeNosBuff()
    {
        if (_move != null && _move.isNos())
        {
            _move.setIsNos(false);
            if (isPlayer()) _stat?.endNos();
        }
        findBuff(BuffBase.BUFF_NOSADDSPEED)?.disable();
    }

    public void removeDirAccBuff() => findBuff(BuffBase.BUFF_DIR_ACC)?.disable();
}

namespace Overdrift.Game;

/// <summary>A boost that lasts as long as any of the speed additions it has placed.</summary>
public abstract class BuffAccBase : BuffBase
{
    const float Endless = 99999;
    /// <summary>A boost outlives its board by this many seconds.</summary>
    const float AfterLeaving = 1.5f;

    public readonly List<AlphaSystem.AlphaAddition> _alphaList = [];
    public float _alphaSpeed, _acc, _addspeed, _delayTime;

    protected BuffAccBase(int id, float alphaSpeed, float acc, float addspeed) : base(id)
    {
        (_alphaSpeed, _acc, _addspeed) = (alphaSpeed, acc, addspeed);
        _during = Endless;
    }

    public override void enable()
    {
        AddAlpha();
        var move = _car!.getMoveComp();
        move?.addSpeedImmediate(move.getSpeed() * _addspeed);
        NitroShow.Tell(_car, true);
        NitroShow.Begin(_car);
    }

    void AddAlpha()
    {
        if (_car?.getAlphaSystem() is { } alphas) _alphaList.Add(alphas.addSpeedAddtition(_alphaSpeed, _acc, _during, _id));
    }

    public override void loop(float dt)
    {
        if (_car == null) return;
        for (int i = _alphaList.Count - 1; i >= 0; i--)
        {
            if (_alphaList[i]._during > 0) continue;
            _alphaList.RemoveAt(i);
            NitroShow.End(_car);
        }
        if (_alphaList.Count > 0) return;
        NitroShow.Tell(_car, false);
        disable();
    }

    public override void disable() => remFromCar();

    /// <summary>On the board again before the boost has ended.</summary>
    public void enterAcc()
    {
        if (_car == null) return;
        AddAlpha();
        NitroShow.Begin(_car);
    }

    public void leaveAcc()
    {
        foreach (var addition in _alphaList) addition._during = MathF.Min(addition._during, AfterLeaving);
        _during = AfterLeaving;
    }

    /// <summary>For a car that is put back on the track.</summary>
    public void removeAllAccBuff()
    {
        if (_car == null) return;
        for (int i = _alphaList.Count; i > 0; i--)
        {
            _car.stopEffect(EffectType.Nos);
            _car.stopEffect(EffectType.LightTrail);
            _car.stopEffect(EffectType.NosRadialBlur);
            NitroShow.EndSounds(_car);
        }
        _alphaList.Clear();
        _car.stopEffect(EffectType.NosWindLine, ArtPlayMode.Immediately);
        _car.stopEffect(EffectType.NosWindLineByCam, ArtPlayMode.Immediately);
        NitroShow.Tell(_car, false);
        disable();
    }
}

/// <summary>The boosts of the three kinds of board.</summary>
public sealed class BuffAccLv1() : BuffAccBase(BUFF_ACCLV1, 0.25f, 0.25f, 0.1f);
public sealed class BuffAccLv2() : BuffAccBase(BUFF_ACCLV2, 0.3f, 0.3f, 0.12f);
public sealed class BuffAccLv3() : BuffAccBase(BUFF_ACCLV3, 0.35f, 0.35f, 0.15f);

/// <summary>What a good quick-time press earns.</summary>
public sealed class BuffQTE() : BuffAccBase(BUFF_QTE, 0.25f, 0.25f, 0.1f)
{
    public override void remFromCar()
    {
        if (_car != null) _car._isQTEFinish = true;
        base.remFromCar();
    }
}

/// <summary>The kick out of a good drift, a moment after it has ended.</summary>
public sealed class BuffDirAcc : BuffAccBase
{
    bool _isEnable;

    public BuffDirAcc() : base(BUFF_DIR_ACC, 0, 0, 0) => (_during, _delayTime) = (DirAccTest._during, DirAccTest._waitTime);

    public override void enable()
    {
        if (!_isEnable) return;
        NitroShow.Tell(_car!, true);
        NitroShow.Begin(_car!);
    }

    public override void loop(float dt)
    {
        if (_car == null) return;
        if (!_isEnable)
        {
            _delayTime -= dt;
            if (_delayTime > 0) return;
            _isEnable = true;
            enable();
        }
        _during -= dt;
        if (_during >= 0) return;
        EndShow(ArtPlayMode.Normal);
        disable();
    }

    public override void disable() => End(ArtPlayMode.Normal);

    /// <summary>For a car that is put back on the track.</summary>
    public void resetBuff() => End(ArtPlayMode.Immediately);

    void End(ArtPlayMode mode)
    {
        if (_during > 0 && _isEnable) EndShow(mode);
        remFromCar();
        _isEnable = false;
    }

    void EndShow(ArtPlayMode mode)
    {
        if (_car == null) return;
        NitroShow.End(_car, mode);
        NitroShow.Tell(_car, false);
    }
}

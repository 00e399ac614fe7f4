namespace Overdrift.Game;

/// <summary>Everything that shows and sounds while a car is boosted, whatever boosts it.</summary>
static class NitroShow
{
    static readonly object on = true, off = false;
    static readonly uint nitro = BuffHelper.Mask(BuffBase.BUFF_NOSADDSPEED, BuffBase.BUFF_ADDSPEED);

    /// <summary>Nitro has the longest breath: a board or a drift's kick that comes meanwhile neither starts its sound anew nor ends it.</summary>
    public static void Begin(CarBase car, bool isNitro = false)
    {
        car.playEffect(EffectType.Nos);
        car.playEffect(EffectType.LightTrail);
        car.playEffect(EffectType.NosWindLine);
        car.playEffect(EffectType.NosRadialBlur);
        car.playEffect(EffectType.NosWindLineByCam);
        if (!isNitro && car.hasBuff(nitro)) return;
        car.resetPlaySound(AudioManager.SOUND_WIND_NOS);
        car.resetPlaySound(AudioManager.SOUNBD_NOS);
    }

    /// <summary>The sounds fade with the last flames.</summary>
    public static void End(CarBase car, ArtPlayMode mode = ArtPlayMode.Normal)
    {
        car.stopEffect(EffectType.NosWindLine, mode);
        car.stopEffect(EffectType.Nos, mode);
        car.stopEffect(EffectType.LightTrail, mode);
        car.stopEffect(EffectType.NosRadialBlur, mode);
        car.stopEffect(EffectType.NosWindLineByCam, mode);
        EndSounds(car);
    }

    public static void EndSounds(CarBase car)
    {
        if (car._art is { Burns: true }) return;
        car.stopSound(AudioManager.SOUND_WIND_NOS);
        car.stopSound(AudioManager.SOUNBD_NOS);
    }

    /// <summary>Camera and HUD follow the player's boosts.</summary>
    public static void Tell(CarBase car, bool boosted)
    {
        if (!car.isPlayer()) return;
        NotificationCenter.getInstance().notify(Event.EVENT_NOS, boosted ? on : off);
        NotificationCenter.getInstance().notify(Event.UI_ACC, boosted ? on : off);
    }
}

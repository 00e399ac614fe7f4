/*
 * Turns nitro, wall contact and speed into effects on the main camera's picture and into wind
 * lines. For the blur and the colour split, a play call only sets flags or a timer and may switch
 * the filter on; loop then moves the strength frame by frame and switches the filter off at the
 * end. Both obey the quality setting and stay off for good once stopFilter has run. The film
 * colours are set once, at construction, and the two kinds of wind lines filter their play calls
 * through Count before the base class plays them.
 */
namespace Overdrift.Game;

/// <summary>The blur that comes and goes with the player's nitro.</summary>
public sealed class NosRadialBlur : CountedArt
{
    const float Strongest = 1.72f;

    IRadialBlur? radialBlur;
    /// <summary>
    /// Runs from 1 down to 0 over one fade, in either direction; at 0 or below loop has nothing to
    /// do.
    /// </summary>
    float timer;
    bool is_nos_state, _isStopEffect;

    public NosRadialBlur(Node car, CarArtManager artManager) : base(car, artManager) => Find()?.setEnable(false);

    static bool Allowed => QualityManager.Instance._isOpenFilter;
    /// <summary>
    /// Searches again on each call and keeps the result, because loop and stopFilter use the field
    /// without searching.
    /// </summary>
    IRadialBlur? Find() => radialBlur = RadialBlur.OfMainCamera();

    public override bool playParticle(bool isPlay, ArtPlayMode playMode)
    {
        // Count comes last, so a call refused by the setting or by the stop never reaches it.
        if (!Allowed || _isStopEffect || !Count(isPlay)) return false;
        is_nos_state = isPlay;
        timer = 1;
        if (isPlay) Find()?.setEnable(true);
        return true;
    }

    public override bool playParticleNormal(bool isPlay) => FadeOut();
    public override bool playParticleImmediately(bool isPlay) => FadeOut();

    /// <summary>
    /// Only turns the direction round and restarts the timer; the blur stays enabled until loop has
    /// brought it down.
    /// </summary>
    bool FadeOut()
    {
        if (!Allowed || _isStopEffect) return false;
        (is_nos_state, timer) = (false, 1);
        return true;
    }

    public override void loop(float dt)
    {
        if (timer <= 0 || _isStopEffect) return;
        timer -= dt;
        float share = 1 - timer;
        // With 0.25 of the timer gone the strength is 1.72 * 0.25 = 0.43 on the way up and 1.29 on
        // the way down.
        radialBlur?.setStrength(is_nos_state ? Maths.Lerp(0, Strongest, share) : Maths.Lerp(Strongest, 0, share));
        // At the end of a fade the filter stays on while the nitro burns and goes off after a
        // fade-out.
        if (timer <= 0) radialBlur?.setEnable(is_nos_state);
    }

    public override void stopFilter()
    {
        _isStopEffect = true;
        radialBlur?.setEnable(false);
    }
}

/// <summary>A breath of film colours over the whole race, where the device allows it.</summary>
public sealed class VintageScreen : ArtBase
{
    const float Amount = 0.1f;

    public VintageScreen(Node car, CarArtManager artManager) : base(car, artManager)
    {
        IVintageFastFilter? film = CameraFilter.OfMainCamera<VintageFastFilter>();
        // Read once: this class doesn't follow a later change of the setting.
        film?.setEnable(QualityManager.Instance._isOpenFilter);
        film?.setAmount(Amount);
    }
}

/// <summary>The picture's colours split while the player scrapes along a wall.</summary>
public sealed class CollisionEffect : ArtBase
{
    /// <summary>
    /// At this rate a full split is gone 0.15 seconds after the contact ends.
    /// </summary>
    const float Amount = 15, Fading = 100;

    IRGBSplitFilter? _rgbSplitFilter;
    bool _isCollision, _isStopEffect;

    public CollisionEffect(Node car, CarArtManager artManager) : base(car, artManager) => Find()?.setEnable(false);

    bool Off => _isStopEffect || !QualityManager.Instance._isOpenFilter;
    /// <summary>
    /// Keeps the filter once found; while there is none, each call searches again.
    /// </summary>
    IRGBSplitFilter? Find() => _rgbSplitFilter ??= CameraFilter.OfMainCamera<RGBSplitFilter>();

    public override bool playParticle(bool isPlay, ArtPlayMode playMode)
    {
        if (Off) return false;
        _isCollision = isPlay;
        if (isPlay) Find()?.setEnable(true);
        return true;
    }

    public override bool playParticleNormal(bool isPlay) => playParticle(isPlay, ArtPlayMode.Normal);
    public override bool playParticleImmediately(bool isPlay) => playParticle(isPlay, ArtPlayMode.Immediately);

    public override void loop(float dt)
    {
        if (Off || _rgbSplitFilter is not { } filter) return;
        // Contact holds the full amount, then the split fades, and only a frame that finds it at 0
        // switches the filter off. With dt 0.02 each frame takes 2 away: eight frames lead from 15
        // to 0, and the ninth disables.
        if (_isCollision) filter.setAmount(Amount);
        else if (filter.getAmount() > 0) filter.setAmount(MathF.Max(0, filter.getAmount() - Fading * dt));
        else if (filter.isEnable()) filter.setEnable(false);
    }

    public override void stopFilter()
    {
        _isStopEffect = true;
        _rgbSplitFilter?.setEnable(false);
    }
}

/// <summary>Lines of air round the car at speed and in flight.</summary>
public sealed class NosWindLine : CountedArt
{
    const float StopDelay = 0.5f;

    float stopDelay;

    public NosWindLine(Node car, CarArtManager artManager) : base(car, artManager)
    {
        if (Make("Effect/Effect_Car_FengXian2", CarHelper.EFFECT_WINDLINE) is { } lines) _particle.Add(lines);
    }

    public override bool playParticleNormal(bool isPlay)
    {
        if (!Count(isPlay)) return false;
        if (isPlay)
        {
            // A new start within the delay cancels the stop that is still waiting.
            stopDelay = 0;
            return base.playParticleNormal(true);
        }
        // The lines play on for half a second, so false is returned here and loop does the
        // stopping.
        stopDelay = StopDelay;
        return false;
    }

    /// <summary>
    /// Clears the count and a waiting stop first, so that neither can disturb what is ordered now.
    /// </summary>
    public override bool playParticleImmediately(bool isPlay)
    {
        (_playCount, stopDelay) = (0, 0);
        return base.playParticleImmediately(isPlay);
    }

    public override void loop(float dt)
    {
        if (stopDelay > 0)
        {
            stopDelay -= dt;
            // Goes to the base directly: the override would count this stop a second time and
            // start the delay anew.
            if (stopDelay <= 0) base.playParticleNormal(false);
        }
        base.loop(dt);
    }
}

/// <summary>Lines of air that rush towards the player's eyes.</summary>
public sealed class NosWindLineByCam : CountedArt
{
    static readonly System.Numerics.Vector3 aheadOfCamera = new(0, -2, 8.5f);

    readonly Node? lines;

    public NosWindLineByCam(Node car, CarArtManager artManager) : base(car, artManager)
    {
        lines = PrefabPool.Instance.getObject("Effect/Effect_Car_FengXian");
        if (lines == null) return;
        lines.Active = false;
        _particle.Add(lines);
        HangOnCamera();
    }

    /// <summary>
    /// Called again before plays, since there may have been no main camera at construction or
    /// another one since; returns early when the lines hang there already.
    /// </summary>
    void HangOnCamera()
    {
        if (lines == null || Camera.Main is not { } camera || lines.Parent == camera.Node) return;
        lines.SetParent(camera.Node, keepWorldPose: false);
        restTransform(lines);
        // Set after the reset, so that this offset is what stands.
        lines.LocalPosition = aheadOfCamera;
    }

    public override bool playParticle(bool isPlay, ArtPlayMode playMode)
    {
        // An immediate stop has to get through however many starts are open, so the count is set
        // as if there were just one.
        if (playMode == ArtPlayMode.Immediately && !isPlay) _playCount = 1;
        return Count(isPlay) && base.playParticle(isPlay, playMode);
    }

    public override bool playParticleNormal(bool isPlay) { HangOnCamera(); return base.playParticleNormal(isPlay); }
    public override bool playParticleImmediately(bool isPlay) { HangOnCamera(); return base.playParticleImmediately(isPlay); }
}

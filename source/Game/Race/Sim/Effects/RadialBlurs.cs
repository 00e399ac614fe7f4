namespace Overdrift.Game;

/// <summary>Lets the world streak past. One of them sits on the race's camera; nitro switches it.</summary>
public interface IRadialBlur
{
    void setEnable(bool enable);
    void setStrength(float strength);
}

/// <summary>Streaks from the whole picture, ready as soon as it is on a camera.</summary>
public class RadialBlur : CameraFilter, IRadialBlur
{
    public RadialBlur() : this(1) { }
    protected RadialBlur(float strength) : base(strength) { }

    /// <summary>Length of the streaks against those of nitro.</summary>
    public float fSampleDist { get; set; } = 1;

    public void setStrength(float strength) => setAmount(strength);

    protected override void Apply(Camera camera, float value) => (camera.RadialBlur, camera.BlurLength, camera.BlursCoarsely) = (value, Camera.LongBlur * fSampleDist, false);

    /// <summary>Whichever the camera carries that shows the race; else the one that waits for nitro.</summary>
    public static RadialBlur? OfMainCamera() => Camera.Main?.Node is { } eye ? On(eye) : null;
    public static RadialBlur On(Node eye) => eye.Get<RadialBlur>() ?? eye.Add<RadialBlurFilter>();
}

/// <summary>The same, without a trace until somebody gives it strength.</summary>
public sealed class RadialBlurFilter() : RadialBlur(0);

/// <summary>From a picture an eighth as wide: for machines that can't do more.</summary>
public sealed class RadialBlurMobile() : RadialBlur(2.09f)
{
    /// <summary>Share of the way to the middle that its one pass reaches.</summary>
    public float _sampleDist { get; set; } = 0.17f;

    protected override void Apply(Camera camera, float value) =>
        (camera.RadialBlur, camera.BlurLength, camera.BlursCoarsely) = (_sampleDist == 0 ? 0 : value, _sampleDist, true);
}

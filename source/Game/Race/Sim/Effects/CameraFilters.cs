namespace Overdrift.Game;

/// <summary>Something over the finished picture of the camera on its node: off, it leaves no trace.</summary>
public abstract class CameraFilter(float amount = 0) : Component
{
    /// <summary>Share of it that the view bears: from inside a car, only what is outside flies past.</summary>
    public float Strength
    {
        get;
        set
        {
            field = value;
            if (Enabled) Show(amount);
        }
    } = 1;

    public void setEnable(bool enable) => Enabled = enable;
    public bool isEnable() => Enabled;
    public float getAmount() => amount;

    public void setAmount(float value)
    {
        amount = value;
        if (Enabled) Show(value);
    }

    public override void OnShown() => Show(amount);
    public override void OnHidden() => Show(0);

    void Show(float value)
    {
        if (Node.Get<Camera>() is { } camera) Apply(camera, value * Strength);
    }

    protected abstract void Apply(Camera camera, float value);

    /// <summary>The filter of the camera that shows the race; null without one.</summary>
    public static T? OfMainCamera<T>() where T : CameraFilter, new() => Camera.Main?.Node.GetOrAdd<T>();
}

/// <summary>Warm, faded film colours.</summary>
public interface IVintageFastFilter
{
    void setEnable(bool enable);
    void setAmount(float amount);
}

public sealed class VintageFastFilter : CameraFilter, IVintageFastFilter
{
    protected override void Apply(Camera camera, float value) => camera.Vintage = value;
}

/// <summary>A hit tears the colours apart.</summary>
public interface IRGBSplitFilter
{
    void setEnable(bool enable);
    bool isEnable();
    float getAmount();
    void setAmount(float amount);
    /// <summary>In degrees: 0 tears them outwards.</summary>
    void setAngle(float angle);
}

public sealed class RGBSplitFilter : CameraFilter, IRGBSplitFilter
{
    public void setAngle(float angle)
    {
        if (Node.Get<Camera>() is { } camera) camera.SplitAngle = angle;
    }

    protected override void Apply(Camera camera, float value) => camera.ChannelSplit = value;
}

/// <summary>Looks at how far away all in the picture is, and lets it sink into mist: 1 leaves little beyond the next bend.</summary>
public sealed class PostProcessDepth() : CameraFilter(1)
{
    protected override void Apply(Camera camera, float value) => camera.Mist = value;
}

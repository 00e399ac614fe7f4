namespace Overdrift.Game;

/// <summary>Receives a car's picture with the number of its look.</summary>
public delegate void carImageCallback(ulong id, Sprite? photo);

/// <summary>A photo that somebody waits for. It shows the car as it is when its turn comes.</summary>
sealed class PhotoTask(CarInfo info, carImageCallback? callBack, CameraType type)
{
    /// <summary>Seconds after which nobody waits any longer.</summary>
    const float Patience = 8;

    readonly double since = Clock.RealNow;

    public CarInfo _info => info;
    public carImageCallback? _callBack => callBack;
    public CameraType _type => type;
    /// <summary>Its owner was given a plain picture meanwhile.</summary>
    public bool IsLate { get; set; }

    public bool TakesTooLong => Clock.RealNow - since > Patience;
}

/// <summary>A packed photo that is to be written under the number of its look.</summary>
public sealed record WriteTask(byte[] _bytes, ulong _name);

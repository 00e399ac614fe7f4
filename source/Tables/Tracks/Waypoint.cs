using System.Numerics;

namespace Overdrift.Tables;

/// <summary>One record of a track's way file: the road's frame at a place and how far it is to go.</summary>
public sealed record Waypoint
{
    public Vector3 Position { get; init; }
    public byte GravityMode { get; init; }
    public byte Kind { get; init; }
    /// <summary><see cref="Paved"/>, or 0 where the ground beside the asphalt is rough.</summary>
    public byte Type { get; init; }
    public const byte Paved = 1;
    /// <summary>Bends tighter than this have kerbs.</summary>
    public const float KerbBend = 1f / 150;
    public bool IsCurve { get; init; }
    public Vector3 Forward { get; init; }
    /// <summary>From the position to the road's edges.</summary>
    public Vector3 Left { get; init; }
    public Vector3 Right { get; init; }
    /// <summary>To the next waypoint.</summary>
    public float Length { get; init; }
    /// <summary>To the end of the way, its own stretch included.</summary>
    public float LengthToWayEnd { get; init; }
    /// <summary>Degrees.</summary>
    public float Slope { get; init; }
    /// <summary>Camera distance and turning rate for this stretch; 0 = the camera's own.</summary>
    public float Far { get; init; }
    public float LerpSpeed { get; init; }
    public short[] NextWays { get; init; } = [];
    public short[] PreviousWays { get; init; } = [];
}

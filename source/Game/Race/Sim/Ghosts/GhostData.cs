/*
 * Holds one sample of a drive and moves it to and from a stream. GhostRecord sets the time to the
 * next sample when that one is appended, and fills a sample of its own when it blends two. After
 * reading, it drops samples that fail IsFinite.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>One moment of a recorded drive: where the car was, how it lay and which effects were on.</summary>
public sealed class GhostData
{
    /// <summary>Metres, and degrees of yaw, that nobody sees.</summary>
    const float NearBy = 0.5f, SameWay = 3;

    public float _timestamp;
    public Vector3 _position, _carRotation, _susRotation;
    public ulong _carState;
    /// <summary>Seconds until the next sample.</summary>
    public float _during;
    public float _distance;

    public static readonly GhostData Empty = new();

    public GhostData() { }

    public GhostData(float timestamp, Vector3 position, Vector3 carRotation, Vector3 susRotation, ulong state) =>
        (_timestamp, _position, _carRotation, _susRotation, _carState) = (timestamp, position, carRotation, susRotation, state);

    public GhostData(GhostData other) : this(other._timestamp, other._position, other._carRotation, other._susRotation, other._carState) =>
        (_during, _distance) = (other._during, other._distance);

    public void setDistance(float d) => _distance = d;
    public void setDuring(float d) => _during = d;

    /// <summary>Looks the same.</summary>
    public bool equals(GhostData other) => _carState == other._carState && Vector3.Distance(_position, other._position) < NearBy
        && MathF.Abs(MathF.IEEERemainder(_carRotation.Y - other._carRotation.Y, 360)) < SameWay;

    /// <summary>
    /// Order and types must match readGhostData, and the size must match GhostRecord.SampleBytes: 4
    /// + 3 * 12 + 8 + 4 = 52. _during isn't written, since appending on load works it out again
    /// from the timestamps.
    /// </summary>
    public void writeGhostData(IWriter writer)
    {
        writer.write(_timestamp);
        writer.write(_position);
        writer.write(_carRotation);
        writer.write(_susRotation);
        writer.write(_carState);
        writer.write(_distance);
    }

    public void readGhostData(IReader reader)
    {
        _timestamp = reader.readFloat();
        _position = reader.readVec3();
        _carRotation = reader.readVec3();
        _susRotation = reader.readVec3();
        _carState = reader.readUlong();
        _distance = reader.readFloat();
    }

    /// <summary>
    /// One sum tests them all, because a NaN or an infinity in any number leaves the sum not
    /// finite.
    /// </summary>
    public bool IsFinite => float.IsFinite(_timestamp + _distance + Sum(_position) + Sum(_carRotation) + Sum(_susRotation));
    static float Sum(Vector3 v) => v.X + v.Y + v.Z;
}

using System.Numerics;

namespace Overdrift.Game;

/// <summary>One moment of a recorded drive: where the car was, how it lay and which effects were on.</summary>
public sealed class GhostData
{
    public float _timestamp;
    public Vector3 _position, _carRotation, _susRotation;
    public ulong _carState;
    /// <summary>Seconds until the next sample.</summary>
    public float _during;
    public float _distance;

    public GhostData() { }

    public GhostData(float timestamp, Vector3 position, Vector3 carRotation, Vector3 susRotation, ulong state) =>
        (_timestamp, _position, _carRotation, _susRotation, _carState) = (timestamp, position, carRotation, susRotation, state);

    public void setDistance(float d) => _distance = d;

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

    public bool IsFinite => float.IsFinite(_timestamp + _distance + Sum(_position) + Sum(_carRotation) + Sum(_susRotation));
    static float Sum(Vector3 v) => v.X + v.Y + v.Z;
}

using System.Numerics;

namespace Overdrift.Game;

/// <summary>A recorded drive: collects samples while a car drives, and tells where it was at any time.</summary>
public sealed class GhostRecord
{
    const int ExpectedSamples = 18000, SampleBytes = 52;

    List<GhostData> _ghostList = new(ExpectedSamples);
    float _recordRate = 0.125f;
    int _curIndex;
    readonly GhostData replayed = new();

    public float _totalTime { get; private set; }

    public int GetDataCount() => _ghostList.Count;
    public GhostData? GetGhostAt(int index) => _ghostList.ElementAtOrDefault(index);

    /// <summary>Seconds between two samples while the effects stay as they are.</summary>
    public void setRecordRate(float rate) => _recordRate = rate;

    public void addGhostData(GhostData sample) => addGhostData(sample, false);

    /// <summary>Keeps a sample when it is due or when the car's effects have changed.</summary>
    public void addGhostData(GhostData sample, bool force)
    {
        if (!IsDue(sample._timestamp, sample._carState) && !force) return;
        Append(sample);
    }

    /// <summary>Asked before a sample is made at all.</summary>
    public bool IsDue(float timestamp, ulong state) =>
        _ghostList.Count == 0 || timestamp - _ghostList[^1]._timestamp > _recordRate || state != _ghostList[^1]._carState;

    void Append(GhostData sample)
    {
        if (_ghostList.Count > 0) _ghostList[^1].setDuring(sample._timestamp - _ghostList[^1]._timestamp);
        _ghostList.Add(sample);
        _totalTime = sample._timestamp;
    }

    public void Save(IWriter? writer)
    {
        if (writer == null) return;
        writer.write(_ghostList.Count);
        foreach (var sample in _ghostList) sample.writeGhostData(writer);
    }

    /// <summary>Samples that hold no finite numbers, or that a cut file no longer holds, are left out.</summary>
    public void Load(QVReader reader)
    {
        int count = Math.Min(reader.RecordCount, reader.Remaining / SampleBytes);
        if (count < reader.RecordCount) D.i($"the ghost recording is cut off: {count} of {reader.RecordCount} samples");
        (_ghostList, _curIndex, _totalTime) = (new(Math.Max(0, count)), 0, 0);
        for (int i = 0; i < count; i++)
        {
            var sample = new GhostData();
            sample.readGhostData(reader);
            if (sample.IsFinite) Append(sample);
        }
    }

    /// <summary>
    /// Where the car was at a time; after the end it stands on its last sample. Between two samples the answer is the
    /// same object each time.
    /// </summary>
    public GhostData? LerpTo(float time)
    {
        if (_ghostList.Count == 0) return null;
        if (_ghostList[_curIndex]._timestamp > time) _curIndex = 0;
        while (_curIndex + 1 < _ghostList.Count && _ghostList[_curIndex + 1]._timestamp < time) _curIndex++;
        return _curIndex == _ghostList.Count - 1 ? _ghostList[_curIndex] : Blend(time, replayed);
    }

    /// <summary>The same for a drive that begins anew whenever it is over; each time it rests a moment on its last sample.</summary>
    public GhostData? GetData(float time)
    {
        if (_ghostList.Count == 0) return null;
        if (_totalTime > 0) time %= _totalTime;
        (_curIndex, int end) = (0, _ghostList.Count);
        while (end - _curIndex > 1)
        {
            int middle = (_curIndex + end) / 2;
            if (_ghostList[middle]._timestamp <= time) _curIndex = middle;
            else end = middle;
        }
        return _curIndex >= _ghostList.Count - 2 ? _ghostList[^1] : Blend(time, new());
    }

    GhostData Blend(float time, GhostData blended)
    {
        var (from, to) = (_ghostList[_curIndex], _ghostList[_curIndex + 1]);
        float share = from._during > 0 ? (time - from._timestamp) / from._during : 0.5f;
        blended._timestamp = time;
        blended._position = Maths.Lerp(from._position, to._position, share);
        blended._carRotation = Turned(from._carRotation, to._carRotation, share);
        blended._susRotation = Turned(from._susRotation, to._susRotation, share);
        blended._carState = from._carState;
        return blended;
    }

    static Vector3 Turned(Vector3 a, Vector3 b, float share) => a with { Y = Maths.LerpAngle(a.Y, b.Y, share) };
}

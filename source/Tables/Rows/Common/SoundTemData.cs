namespace Overdrift.Tables;

/// <summary>A sound as its table has it.</summary>
public sealed class SoundTemData : Row
{
    public short _soundId;
    public string _soundPath = "";
    public byte _loop;
    public float _volume;

    /// <summary>1: heard from the car it belongs to. Anything else: heard everywhere.</summary>
    public byte _isCarSound;

    public bool _isLoop;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _soundId);
        columns.Add(ref _soundPath);
        columns.Add(ref _loop);
        columns.Add(ref _volume);
        columns.Add(ref _isCarSound);
    }

    public override void ParseCells()
    {
        _isLoop = _loop == 1;
    }
}

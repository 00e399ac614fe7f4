namespace Overdrift.Tables;

/// <summary>A place on a screen that lessons point at, by its node's path.</summary>
public sealed class GuideButtonRow : Row
{
    public int _id;
    /// <summary>What lights up, what is pressed, and what cannot be used meanwhile.</summary>
    public string _hight = "", _btn = "", _unenble = "";
    public int _isRepeat;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _id);
        columns.Add(ref _hight);
        columns.Add(ref _btn);
        columns.Add(ref _unenble);
        columns.Add(ref _isRepeat);
    }
}

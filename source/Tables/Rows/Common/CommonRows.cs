namespace Overdrift.Tables;

/// <summary>A text or tuning number that the whole game finds by its id.</summary>
public sealed class CommonData : Row
{
    public short _id;
    public string _text = "";

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _id);
        columns.Add(ref _text);
    }
}

/// <summary>A line to read while the game loads.</summary>
public sealed class RandomTipData : Row
{
    public short _id;
    public string _tip = "";

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _id);
        columns.Add(ref _tip);
    }
}

/// <summary>A word that no player name may contain.</summary>
public sealed class BadWordData : Row
{
    public int _id;
    public string _word = "";

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _id);
        columns.Add(ref _word);
    }
}

/// <summary>One half of an invented driver's name.</summary>
public sealed class NameData : Row
{
    public short _id;
    public string _name = "";

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _id);
        columns.Add(ref _name);
    }
}

/// <summary>A face: its picture in the lobby and in a race.</summary>
public sealed class HeadData : Row
{
    public short _id;
    public string _pictureName = "";
    public string _racePictureName = "";

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _id);
        columns.Add(ref _pictureName);
        columns.Add(ref _racePictureName);
    }
}

/// <summary>A face to send in a room's chat, named like its sprite.</summary>
public sealed class ExpressionInfo : Row
{
    public short id;
    public string expressionWord = "";

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref id);
        columns.Add(ref expressionWord);
    }
}

/// <summary>A sentence to send in a room's chat with one press.</summary>
public sealed class QuickWordInfo : Row
{
    public short id;
    public string quickWord = "";

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref id);
        columns.Add(ref quickWord);
    }
}

namespace Overdrift.Tables;

/// <summary>How a thing in the wallet is shown, and which car or driver it stands for.</summary>
public sealed class PropData : Row
{
    public int _idInt;
    public string _name = "";
    public string _icon = "";
    public string _icon2 = "";

    /// <summary>The id of the car or driver that it is.</summary>
    public int _refId;

    public PropKind _kind;

    public UserConstant.PropType _id;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _idInt);
        columns.Add(ref _name);
        columns.Add(ref _icon);
        columns.Add(ref _icon2);
        columns.Add(ref _refId);
        columns.Add(ref _kind);
    }

    public override void ParseCells()
    {
        _id = (UserConstant.PropType)_idInt;
    }
}

/// <summary>What a thing in the wallet is.</summary>
public enum PropKind { THING, CAR, DRIVER }

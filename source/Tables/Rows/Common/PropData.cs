namespace Overdrift.Tables;

/// <summary>How a thing in the wallet is shown, and which car or driver it stands for.</summary>
public sealed class PropData : Row
{
    public int _idInt;
    public string _name = "";
    public string _icon = "";
    public string _icon2 = "";

    /// <summary>The car or driver id behind a car or driver prop.</summary>
    public int _refId;

    public UserConstant.PropType _id;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _idInt);
        columns.Add(ref _name);
        columns.Add(ref _icon);
        columns.Add(ref _icon2);
        columns.Add(ref _refId);
    }

    public override void ParseCells()
    {
        _id = (UserConstant.PropType)_idInt;
    }
}

namespace Overdrift.Tables;

/// <summary>A special item sold before a ladder race.</summary>
public sealed class CommodityInfo : Row
{
    public short id;

    /// <summary>"中文;English", as is the description.</summary>
    public string name = "";

    public string des = "";
    public int type;
    public int price;

    public UserConstant.PropType propType;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref id);
        columns.Add(ref name);
        columns.Add(ref des);
        columns.Add(ref type);
        columns.Add(ref price);
    }

    public override void ParseCells()
    {
        propType = (UserConstant.PropType)type;
    }
}

namespace Overdrift.Game;

/// <summary>The widgets of one offer among the special items of the ladder.</summary>
public sealed class SupplyInfo
{
    public required Node _choose, _unchoose, _buy;
    public required Text _name, _des, _num;
    public required Text _price;
}

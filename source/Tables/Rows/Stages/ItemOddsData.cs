namespace Overdrift.Tables;

/// <summary>How likely a box gives this item, by the place of the driver who picks it, in a race of so many cars.</summary>
public sealed class ItemOddsData : Row
{
    /// <summary>In place of an item: the box is empty.</summary>
    public const short Nothing = 12;

    public short _itemId;
    public byte _carCount;
    public int _rank1, _rank2, _rank3, _rank4, _rank5, _rank6, _rank7, _rank8;

    public int[] _weights = [];

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _itemId);
        columns.Add(ref _carCount);
        columns.Add(ref _rank1);
        columns.Add(ref _rank2);
        columns.Add(ref _rank3);
        columns.Add(ref _rank4);
        columns.Add(ref _rank5);
        columns.Add(ref _rank6);
        columns.Add(ref _rank7);
        columns.Add(ref _rank8);
    }

    public override void ParseCells() => _weights = [_rank1, _rank2, _rank3, _rank4, _rank5, _rank6, _rank7, _rank8];
}

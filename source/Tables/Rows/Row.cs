namespace Overdrift.Tables;

/// <summary>
/// One line of a table. <see cref="MapColumns"/> is the only place that says which columns a table has and in which order:
/// reader, writer and compiler all walk it. A derived row names its own columns first, then its base's.
/// </summary>
public abstract class Row
{
    public abstract void MapColumns(Columns columns);

    /// <summary>Fills the members that hold what the text columns say: lists, maps, vectors.</summary>
    public virtual void ParseCells() { }
}

/*
 * Holds one row of the track table and turns two of its text cells into vectors. MapColumns binds
 * the cells first, then ParseCells fills _carInitPos and _offsetVec from them, which is the order
 * TableFile.Read keeps.
 */
using System.Numerics;

namespace Overdrift.Tables;

/// <summary>A track: its scene, its waypoints and its mini-map.</summary>
public sealed class MapData : Row
{
    public byte _mapID;
    public string _mapName = "";
    public string _prefabName = "";
    public string _wayPointPath = "";

    /// <summary>The table of what happens along the way; empty for nothing.</summary>
    public string _sceneEvent = "";

    public string _smallMap = "";
    public string _carPos = "";
    public string _offset = "";
    public float _mapProportion;
    public string _skybox = "";

    public string _advancePic = "";
    public string _state = "";
    /// <summary>
    /// Derived from _carPos and not a column itself; it stays zero until ParseCells has run.
    /// </summary>
    public Vector3 _carInitPos;
    public Vector2 _offsetVec;

    /// <summary>
    /// The same list serves RecordReader and RecordWriter, so a column moved or added here changes
    /// both what is read and what is written.
    /// </summary>
    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _mapID);
        columns.Add(ref _mapName);
        columns.Add(ref _prefabName);
        columns.Add(ref _wayPointPath);
        columns.Add(ref _sceneEvent);
        columns.Add(ref _smallMap);
        columns.Add(ref _carPos);
        columns.Add(ref _offset);
        columns.Add(ref _mapProportion);
        columns.Add(ref _skybox);
    }

    public override void ParseCells()
    {
        _carInitPos = QVParseUtil.parseVector3(_carPos);
        _offsetVec = QVParseUtil.parseVector2(_offset);
    }
}

/*
 * Holds one car part per row, and the price of boxes. MapColumns walks the stored columns in file
 * order; ParseCells, which needs them filled, turns packed text into colours, model lookups and
 * vectors. Which text is parsed depends on _modType, because shells, wheels and the other kinds
 * use the same columns differently. The parsed fields are not columns, so a writer does not store
 * them.
 */
using System.Numerics;

namespace Overdrift.Tables;

/// <summary>A part for cars. Shells and wheels are bought, the other four kinds come from boxes.</summary>
public sealed class ModData : Row
{
    public short _modID;
    /// <summary>
    /// An unset value is 0, which is EMPENNAGE and not UNKNOWN (-1).
    /// </summary>
    public ModConstant.ModType _modType;
    public string _icon = "";
    public string _text = "";
    public string _describe = "";

    /// <summary>A sprite of the garage; a shell has its colours here.</summary>
    public string _iconName = "";

    /// <summary>Left and right swatch of a shell, 0 to 255 each.</summary>
    public string _iconColorTwo = "";

    public byte _priceType;
    public int _price;
    public byte _canBuy;

    /// <summary>One model for shells and wheels, "car,model;car,model" for the rest.</summary>
    public string _garagePrefab = "";

    public string _gamePrefab = "";
    public short _lotteryIndex;
    public float _maxSpeed;
    public float _maxAcc;
    public float _nosPerformance;
    public float _operationPerformance;
    public string _lotteryPositionStr = "";
    public string _lotteryScaleStr = "";

    public List<float> _color = [];
    public List<float> _colorTwo = [];
    /// <summary>
    /// Model by car id. Shells and wheels leave both lookups empty; their single model stays in the
    /// text column.
    /// </summary>
    public Dictionary<short, string> _garagePrefabDic = [];
    public Dictionary<short, string> _gamePrefabDic = [];
    public Vector3 _lotteryPosition;
    public Vector3 _lotteryScale;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _modID);
        columns.Add(ref _modType);
        columns.Add(ref _icon);
        columns.Add(ref _text);
        columns.Add(ref _describe);
        columns.Add(ref _iconName);
        columns.Add(ref _iconColorTwo);
        columns.Add(ref _priceType);
        columns.Add(ref _price);
        columns.Add(ref _canBuy);
        columns.Add(ref _garagePrefab);
        columns.Add(ref _gamePrefab);
        columns.Add(ref _lotteryIndex);
        columns.Add(ref _maxSpeed);
        columns.Add(ref _maxAcc);
        columns.Add(ref _nosPerformance);
        columns.Add(ref _operationPerformance);
        columns.Add(ref _lotteryPositionStr);
        columns.Add(ref _lotteryScaleStr);
    }

    public override void ParseCells()
    {
        if (_modType == ModConstant.ModType.SHELL)
        {
            // A shell reuses _iconName for its left swatch: the text holds numbers, not a sprite
            // name.
            _color = QVParseUtil.parseFloatList(_iconName);
            _colorTwo = QVParseUtil.parseFloatList(_iconColorTwo);
        }
        else if (_modType != ModConstant.ModType.WHEEL)
        {
            // Wheels skip this too, since their prefab text has no car ids. For the other kinds
            // "3,a;5,b" gives model a for car 3 and b for car 5.
            _garagePrefabDic = QVParseUtil.parseSVDictionary<short>(_garagePrefab);
            _gamePrefabDic = QVParseUtil.parseSVDictionary<short>(_gamePrefab);
            // The text gives x and y only; z is set to 0.
            _lotteryPosition = new(QVParseUtil.parseVector2(_lotteryPositionStr), 0);
            _lotteryScale = new(QVParseUtil.parseVector2(_lotteryScaleStr), 0);
        }
    }
}

/// <summary>What the n-th box costs in mod points.</summary>
public sealed class LotteryData : Row
{
    public short _index;
    public int _cost;

    /// <summary>
    /// Both columns are plain numbers, so this row has no ParseCells.
    /// </summary>
    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _index);
        columns.Add(ref _cost);
    }
}

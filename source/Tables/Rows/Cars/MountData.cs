/*
 * Describes one car model per row, from its price and parts to its handling and the camera views
 * of it. MapColumns hands the stored columns to a walker in file order, so reading, writing and
 * listing share one layout. ParseCells turns the part id texts and camera texts into lists and
 * vectors, and has to run after the columns are filled. Until then the lists are empty and the
 * vectors zero. Changing a parsed field does not change the text it came from, which is what a
 * writer stores.
 */
using System.Numerics;

namespace Overdrift.Tables;

/// <summary>A car model: its price, the parts it takes, how it drives and how it is photographed.</summary>
public sealed class MountData : Row
{
    public short _mountID;
    public string _icon = "";
    public string _text = "";
    public string _describe = "";
    public short _frameColor;
    public string _model = "";
    public string _logo = "";
    public byte _quality;
    public byte _country;
    public byte _type;
    public byte _rare;
    public int _maxlvl;
    public int _price;

    /// <summary>1 gold, 2 diamonds, 3 either, 4 ladder, 5 sign-in, 6 ranking, 7 chips.</summary>
    public byte _priceType;

    /// <summary>Diamonds, or chips for a car of price type 7.</summary>
    public int _priceRMB;

    /// <summary>1 a car to own, 3 a ghost.</summary>
    public byte _cartype;

    /// <summary>Part ids with commas between them; a car comes with its first shell and wheel.</summary>
    public string _shell = "";

    public string _wheel = "";
    public string _spoiler = "";
    public string _empennage = "";
    public string _airport = "";
    public string _airModel = "";
    public float _accRatio;
    public float _turnRatio;
    public float _driftRatio;
    public float _collideRatio;
    public string _carIcon = "";
    public int _nosNum;
    public string _prefab = "";
    public float _maxSpeed;
    public float _maxAcc;
    public float _nosPerformance;
    public float _operationPerformance;
    public float _maxSpeedRate;
    public float _maxAccRate;
    public float _currentSpeedRate;
    public float _nosDuring;
    public float _suspParam;

    /// <summary>How far behind the car the camera rides, as a negative length.</summary>
    public float _cameraParam;

    public string _productIcon = "";
    public string _loadingCameraPosition = "";
    public string _loadingCameraRotation = "";
    public string _topCameraPosition = "";
    public string _topCameraRotation = "";
    public string _garageCameraPosition = "";
    public string _garageCameraRotation = "";

    /// <summary>
    /// Keeps the order of the text, so with _shell "12,15" the first entry, 12, is the shell the
    /// car comes with. Sorting the list would change that.
    /// </summary>
    public List<short> _shellList = [];
    public List<short> _wheelList = [];
    public List<short> _spoilerList = [];
    public List<short> _empennageList = [];
    public List<short> _airportList = [];
    public List<short> _airModelList = [];
    /// <summary>
    /// The vectors are parsed from the texts with the longer names: _loadingCameraPos comes from
    /// _loadingCameraPosition.
    /// </summary>
    public Vector3 _loadingCameraPos;
    public Vector3 _loadingCameraRot;
    public Vector3 _topCameraPos;
    public Vector3 _topCameraRot;
    public Vector3 _garageCameraPos;
    public Vector3 _garageCameraRot;

    /// <summary>
    /// The order and types here are the record layout: RecordReader takes values one after another
    /// and checks no names. Swapping the int _price and the byte _priceType would make existing
    /// files give wrong values for both, and leaving a column out would shift what follows it.
    /// </summary>
    public override void MapColumns(Columns columns)
    {
        // The column's name is taken from the field passed in, so renaming a field also renames
        // its column in ColumnList.
        columns.Add(ref _mountID);
        columns.Add(ref _icon);
        columns.Add(ref _text);
        columns.Add(ref _describe);
        columns.Add(ref _frameColor);
        columns.Add(ref _model);
        columns.Add(ref _logo);
        columns.Add(ref _quality);
        columns.Add(ref _country);
        columns.Add(ref _type);
        columns.Add(ref _rare);
        columns.Add(ref _maxlvl);
        columns.Add(ref _price);
        columns.Add(ref _priceType);
        columns.Add(ref _priceRMB);
        columns.Add(ref _cartype);
        columns.Add(ref _shell);
        columns.Add(ref _wheel);
        columns.Add(ref _spoiler);
        columns.Add(ref _empennage);
        columns.Add(ref _airport);
        columns.Add(ref _airModel);
        columns.Add(ref _accRatio);
        columns.Add(ref _turnRatio);
        columns.Add(ref _driftRatio);
        columns.Add(ref _collideRatio);
        columns.Add(ref _carIcon);
        columns.Add(ref _nosNum);
        columns.Add(ref _prefab);
        columns.Add(ref _maxSpeed);
        columns.Add(ref _maxAcc);
        columns.Add(ref _nosPerformance);
        columns.Add(ref _operationPerformance);
        columns.Add(ref _maxSpeedRate);
        columns.Add(ref _maxAccRate);
        columns.Add(ref _currentSpeedRate);
        columns.Add(ref _nosDuring);
        columns.Add(ref _suspParam);
        columns.Add(ref _cameraParam);
        columns.Add(ref _productIcon);
        // Position and rotation take turns and are both strings, so a swapped pair would still
        // read without an error and leave the camera misplaced.
        columns.Add(ref _loadingCameraPosition);
        columns.Add(ref _loadingCameraRotation);
        columns.Add(ref _topCameraPosition);
        columns.Add(ref _topCameraRotation);
        columns.Add(ref _garageCameraPosition);
        columns.Add(ref _garageCameraRotation);
    }

    public override void ParseCells()
    {
        // Ids come out as short, the type of ModData._modID.
        _shellList = QVParseUtil.parseShortList(_shell);
        _wheelList = QVParseUtil.parseShortList(_wheel);
        _spoilerList = QVParseUtil.parseShortList(_spoiler);
        _empennageList = QVParseUtil.parseShortList(_empennage);
        _airportList = QVParseUtil.parseShortList(_airport);
        _airModelList = QVParseUtil.parseShortList(_airModel);
        _loadingCameraPos = QVParseUtil.parseVector3(_loadingCameraPosition);
        _loadingCameraRot = QVParseUtil.parseVector3(_loadingCameraRotation);
        _topCameraPos = QVParseUtil.parseVector3(_topCameraPosition);
        _topCameraRot = QVParseUtil.parseVector3(_topCameraRotation);
        _garageCameraPos = QVParseUtil.parseVector3(_garageCameraPosition);
        _garageCameraRot = QVParseUtil.parseVector3(_garageCameraRotation);
    }
}

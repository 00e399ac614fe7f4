namespace Overdrift.Game;

/// <summary>The player's garage.</summary>
public sealed class MountEntity
{
    /// <summary>Each car with the parts fitted to it.</summary>
    public Dictionary<short, CarModIds> _carOwnDic { get; set; } = [];
    public CarInfo? _lastUseCar { get; set; }
    public Dictionary<short, MountInfo> _mountInfoDic { get; set; } = [];

    /// <summary>The car in use, the first car when there is none yet.</summary>
    public CarInfo getLastCar()
    {
        if (_lastUseCar == null)
        {
            _lastUseCar = BusinessManager.Instance._mountBiz.getCarInfoByID(0);
            DaoManager.Instance._mountDao.saveLastCar();
        }
        return _lastUseCar;
    }
}

/// <summary>How a car is tuned: fractions for speed against acceleration, and for nitro.</summary>
public sealed class MountInfo
{
    public short _carId;
    public float _speedDebug;
    public float _nosDebug;
}

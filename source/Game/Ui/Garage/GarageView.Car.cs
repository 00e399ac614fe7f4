using System.Numerics;

namespace Overdrift.Game;

/// <summary>The real car in the hall, as it is chosen and refitted.</summary>
public sealed partial class GarageView
{
    /// <summary>A car of the row is looked at. False when it is already.</summary>
    internal bool selectCar(short id)
    {
        if (id == _selectCar._carID) return false;
        garage._carOwnDic ??= [];
        rig.showFront();
        if (garage._carOwnDic.TryGetValue(id, out var parts))
        {
            workOn(id, parts);
            _offer.IsShown = false;
            changeMainSceneCar(rules._modBiz.getCarModInfoByIds(parts, id), id);
            _selectCar = _currentCar.cloneSelf();
            _useBtn.Node.Active = true;
            setUseState();
        }
        else
        {
            _selectCar = rules._mountBiz.getCarInfoByID(id);
            changeMainSceneCar(_selectCar._carModInfo, id);
            _useBtn.Node.Active = false;
            _offer.IsShown = true;
        }
        return true;
    }

    void workOn(short id, CarModIds parts)
        => (_currentCar._carID, _currentCar._modIds, _currentCar._carModInfo) = (id, parts.cloneSelf(), rules._modBiz.getCarModInfoByIds(parts, id));

    /// <summary>Puts a car with these models into the hall, and its figures beside it.</summary>
    public void changeMainSceneCar(CarModInfo carModInfo, short id)
    {
        hall._car?.Destroy();
        hall._car = CarHelper.createCarForCarage(carModInfo, cars._playerls[id]._prefab);
        if (hall._car is { } car)
        {
            car.SetParent(hall._carNode, keepWorldPose: false);
            (car.LocalScale, car.LocalPosition, car.LocalRotation) = (Vector3.One, default, Quaternion.Identity);
            hall.updateLightAlphaList();
            if (car.Find($"{CarHelper.NAME_STATIC_PART}/{CarHelper.NAME_BODY_BASE}") is { } body) Arrival.Land(body);
        }
        if (rules._mountBiz.isOwnOneCar(id))
        {
            rules._mountBiz.getCarPerformanceByMod(_currentCar);
            _carInfoModel.setInfo(_currentCar);
            return;
        }
        rules._mountBiz.getCarPerformanceByMod(_selectCar);
        _carInfoModel.setInfoByMountData(id);
        _offer.LayOut();
    }

    /// <summary>Puts one part onto the car that stands there. Wheels and paint need a new car.</summary>
    public void changeMainSceneCarMod(ModConstant.ModType type, string path)
    {
        if (hall._car is not { } car) return;
        string folder = cars._playerls[_currentCar._carID]._prefab;
        string? slot = null;
        switch (type)
        {
            case ModConstant.ModType.EMPENNAGE: slot = CarHelper.EMPENNAGE; CarHelper.setCarModForEmpennage(path, car, folder); break;
            case ModConstant.ModType.AIRPOART: slot = CarHelper.AIRPORT; CarHelper.setCarModForAirPort(path, car, folder); break;
            case ModConstant.ModType.SPOILER: slot = CarHelper.SPOILER; CarHelper.setCarModForSpoiler(path, car, folder); break;
            case ModConstant.ModType.AIRMODEL: slot = CarHelper.AIRMODEL; CarHelper.setCarModForAirModel(path, car, folder); break;
        }
        if (slot != null && car.Find(slot)?.Children is [.., { Active: true } part]) Arrival.Fit(part);
    }

    /// <summary>Takes a part off the car that stands there.</summary>
    internal void stripMainSceneCar(ModConstant.ModType type)
    {
        if (hall._car is not { } car) return;
        switch (type)
        {
            case ModConstant.ModType.EMPENNAGE: CarHelper.unistallEmpennage(car); break;
            case ModConstant.ModType.AIRPOART: CarHelper.unistallAirport(car); break;
            case ModConstant.ModType.SPOILER: CarHelper.unistallSpoiler(car); break;
            case ModConstant.ModType.AIRMODEL: CarHelper.unistallAirModel(car); break;
        }
    }

    /// <summary>Gives a car a part for good, or takes one off: its save, and the car in use if it is this one.</summary>
    internal static void fit(short car, ModConstant.ModType type, short id)
    {
        var parts = garage._carOwnDic[car];
        parts.Set(type, id);
        cars.saveOwnCars();
        if (garage.getLastCar() is not { } last || last._carID != car) return;
        last._modIds.Set(type, id);
        last._carModInfo = rules._modBiz.getCarModInfoByIds(parts, car);
        refreshCarInUse();
    }

    /// <summary>The car on show was given a part, or has lost one.</summary>
    internal void wear(ModConstant.ModType type, short id)
    {
        workOn(_currentCar._carID, garage._carOwnDic[_currentCar._carID]);
        _selectCar._modIds.Set(type, id);
        _modIdTemp.Set(type, id);
    }

    /// <summary>A car has a part that was asked for. Meanwhile another shelf, or another car, may be looked at.</summary>
    void partFitted(short car, ModConstant.ModType type, short id)
    {
        if (car == _selectCar._carID && _modModView?.partFitted(type, id) != true)
        {
            wear(type, id);
            if (_modModView != null)
            {
                showTriedOn();
                _modModView.showGain();
            }
            else changeMainSceneCar(_currentCar._carModInfo, car);
        }
        _carItemList.photograph(car);
    }

    /// <summary>What the car can do with what it wears now.</summary>
    internal void showFigures(CarInfo car)
    {
        rules._mountBiz.getCarPerformanceByMod(car);
        _carInfoModel.setInfo(car);
    }

    /// <summary>All parts of the car on show, tried-on ones included, on a new body.</summary>
    internal void showTriedOn()
        => changeMainSceneCar(rules._modBiz.getCarModInfoByIds(_modIdTemp, _currentCar._carID), _currentCar._carID);

    /// <summary>The car on show is the one that the player races with.</summary>
    public bool isLastCar() => _selectCar._carID == garage.getLastCar()._carID;
}

using System.Numerics;

namespace Overdrift.Game;

/// <summary>A car in the garage's row: its photo, whether it is the player's, and a frame round the chosen one.</summary>
public sealed class GarageCarItem : IRowCard
{
    readonly CarItemList _carItemList;
    readonly Node _itemPrefab, _selectObj, _valueBg;
    readonly Image _bg, _carImage;
    readonly Group cover;

    public GarageCarItem(CarItemList carItemList, MountData data)
    {
        (_carItemList, _data) = (carItemList, data);
        _itemPrefab = PrefabPool.Instance.getObject("UI/Prefab/MainScene/Garage/CarItem")!;
        rect = UiRect.Of(_itemPrefab);
        _itemPrefab.SetParent(carItemList._scrollView, keepWorldPose: false);
        (rect.Offset, _itemPrefab.LocalScale, _itemPrefab.Layer) = (default, Vector3.One, carItemList._scrollView.Layer);
        cover = _itemPrefab.GetOrAdd<Group>();
        (_bg, _carImage) = (_itemPrefab.Need("bg")!.Get<Image>()!, _itemPrefab.Need("bg/car")!.Get<Image>()!);
        (_selectObj, _valueBg) = (_itemPrefab.Need("bg/Select")!, _itemPrefab.Need("bg/valueBg")!);
        _valueBg.Active = !isOwned;
        _itemPrefab.Need("bg")!.Get<Button>()!.Clicked += btnOnClick;
        bindEvent();
        setItemView();
    }

    public UiRect rect { get; }
    /// <summary>The car it shows.</summary>
    public MountData _data { get; }
    public int _index { get; set; }
    /// <summary>Where it stands in the row; 0.5 is the middle.</summary>
    public float v { get; private set; }
    /// <summary>Its size in the row.</summary>
    public float sv { get; private set; } = 1;

    bool isOwned => BusinessManager.Instance._mountBiz.isOwnOneCar(_data._mountID);

    /// <summary>A drag that begins on it moves the row, and is no click. So does the wheel over it.</summary>
    public void bindEvent()
    {
        UIHelper.bindEvent(_itemPrefab, (int)TouchKind.BeginDrag, _carItemList.OnBeginDrag);
        UIHelper.bindEvent(_itemPrefab, (int)TouchKind.Drag, _carItemList.OnDrag);
        UIHelper.bindEvent(_itemPrefab, (int)TouchKind.EndDrag, _carItemList.OnEndDrag);
        _itemPrefab.GetOrAdd<EventTrigger>().Add(TouchKind.Scroll, _carItemList.OnScroll);
    }

    /// <summary>Asks for a photo of the car as the player has it.</summary>
    public void setItemView()
    {
        var rules = BusinessManager.Instance._mountBiz;
        var car = isOwned ? rules.getCarInfo(_data._mountID, EntityManager.Instance._mountEntity._carOwnDic[_data._mountID]) : rules.getCarInfoByID(_data._mountID);
        CarPhoto.Show(_carImage, car, CameraType.GARAGE);
    }

    public void setItemName(int i) => _itemPrefab.Name = $"{i}";
    public void setSelectState(bool isShow) => _selectObj.Active = isShow;
    /// <summary>The car has become the player's.</summary>
    public void setBuyState() => _valueBg.Active = false;

    /// <summary>Along the row.</summary>
    public void drag(float value)
    {
        v += value;
        _itemPrefab.LocalPosition = _itemPrefab.LocalPosition with { X = _carItemList.GetPosition(v) };
        _bg.Alpha = cover.Alpha = _carItemList.GetApa(v);
        // What is not seen must not be pressed.
        _itemPrefab.Active = cover.Alpha > 0;
        sv = _carItemList.GetScale(v);
        _itemPrefab.LocalScale = new(sv, sv, 1);
    }

    public void stackAt(int place) => _itemPrefab.SiblingIndex = place;

    public void btnOnClick() => _carItemList.select(this);
}

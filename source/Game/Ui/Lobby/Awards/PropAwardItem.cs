using static Overdrift.Tables.ModConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>The card of one award: a thing with its count, a part, a driver, or a car on a stage of its own.</summary>
public sealed class PropAwardItem : LoopBaseObject
{
    /// <summary>How a card is laid out; rows with a car are wider.</summary>
    public enum AwardType { UNKNOWN, NORMAL, CAR, MOD }

    /// <summary>Between the middles of two cards: in odd rows, in even ones, beside a car.</summary>
    const float SPACE_OTHER = 185, SPACE_EVN = 140, SPACE_CAR = 280;
    /// <summary>From the row's middle to where the outermost card must end, and half of that card.</summary>
    const float Reach = 548, HalfCard = 80;
    const int Showcase = 4;

    readonly GainPropView _gainPropView;
    readonly PropType _type;
    readonly int _awardNum, _idx, _totalCount;
    readonly AwardType _awradType;
    CarExhibition? _carExhibitionView;

    static DaoManager tables => DaoManager.Instance;
    static TextureAtlasManager atlases => TextureAtlasManager.Instance;

    public PropAwardItem(GainPropView view, PropType type, int count, int index, int total, AwardType awardType)
    {
        (_gainPropView, _type, _awardNum, _idx, _totalCount, _awradType) = (view, type, count, index, total, awardType);
        layout();
    }

    public static bool IsCar(PropType type) => tables._propDao.carOf(type) != null;
    static bool isRole(PropType type) => type is PropType.ROLE_SHL or PropType.ROLE_ZYX or PropType.ROLE_LZX or PropType.ROLE_GIRL;

    void layout()
    {
        var card = _awradType == AwardType.MOD ? makeMod() : IsCar(_type) ? makeCar() : isRole(_type) ? makeRole() : makeProp();
        if (card == null) return;
        float half = _totalCount / 2, furthest = half * space + HalfCard, fit = Math.Min(1, Reach / furthest);
        var middle = _gainPropView._viewObj.Need("Bg/Awards/Center")!.LocalPosition;
        card.LocalPosition = middle + new System.Numerics.Vector3(placeInRow() * fit, 0, 0);
        card.LocalScale = new(fit);
    }

    float space => _awradType == AwardType.CAR ? SPACE_CAR : _totalCount % 2 == 0 ? SPACE_EVN : SPACE_OTHER;

    /// <summary>Odd rows grow from the middle, to the left first; even ones leave their middle free.</summary>
    float placeInRow()
    {
        int half = _totalCount / 2;
        if (_totalCount % 2 == 1) return space * (_idx <= half ? -_idx : _idx - half);
        return space * (_idx < half ? _idx - half : _idx - half + 1);
    }

    Node make(string template)
    {
        var card = PrefabPool.Instance.getObject(template)!;
        UIHelper.setParent(card, _gainPropView._viewObj.Need("Bg/Awards")!);
        return card;
    }

    static void show(Node card, string name, string atlas, string picture) => card.Need(name)!.Get<Image>()!.Sprite = atlases.loadAtlasSprite(atlas, picture);

    Node makeCar()
    {
        var card = make("UI/Prefab/Pay/Award_Car");
        short car = (short)tables._propDao._propMap[_type]._refId;
        show(card, "CarName", TextureAtlasManager.ATLAS_GARAGE_UI_PATH, tables._mountDao._playerls[car]._carIcon + ".png");
        _carExhibitionView = new(card.Need("CarMount")!, Showcase);
        _carExhibitionView.changeCarByCarId(car);
        return card;
    }

    Node? makeRole()
    {
        byte id = (byte)tables._propDao._propMap[_type]._refId;
        if (tables._roleDao._roleList.Find(row => row._roleId == id) is not { } role) return null;
        var card = make("UI/Prefab/Pay/Award_Role");
        card.Need("Text")!.Active = false;
        show(card, "RoleName", TextureAtlasManager.AILAS_ROLE_UI_PATH, role._roleNameImg + ".png");
        show(card, "Icon", TextureAtlasManager.AILAS_ROLE_PHOTO_PATH, role._photoBig + ".png");
        return card;
    }

    /// <summary>The type is the part's kind here, the count its number.</summary>
    Node? makeMod()
    {
        var kind = (ModType)(int)_type;
        if (BusinessManager.Instance._modBiz.getModDataByTypeAndId(kind, (short)_awardNum) is not { } part) return null;
        var card = make("UI/Prefab/Pay/Award");
        show(card, "Icon", TextureAtlasManager.ATLAS_GARAGE_UI_PATH_MOD, (kind == ModType.WHEEL ? part._iconName : part._icon) + ".png");
        card.Need("TextBg/Text")!.Get<Text>()!.text = part._text;
        return card;
    }

    Node? makeProp()
    {
        if (!tables._propDao._propMap.TryGetValue(_type, out var prop))
        {
            Log.Info($"an award of the unknown kind {_type} is not shown");
            return null;
        }
        var card = make("UI/Prefab/Pay/Award");
        if (_type == PropType.CAR_SCROLL)
        {
            show(card, "Icon", TextureAtlasManager.ATLAS_MAIN_UI_MAIN_VIEW, "zhuJie_zuHeKa.png");
            card.Need("TextBg/Text")!.Active = false;
            // A ticket says all by its picture, and that is wide: it needs no plate.
            card.Get<Image>()!.Enabled = false;
            UiRect.Of(card.Need("Icon")!).Place(-50, 15, 260, 160);
            return card;
        }
        show(card, "Icon", TextureAtlasManager.PROP_PATH, prop._icon);
        card.Need("TextBg/Text")!.Get<Text>()!.text = $"x {Amount.Of(_awardNum)}";
        return card;
    }

    public override void onUpdate()
    {
        base.onUpdate();
        _carExhibitionView?.update(Clock.Delta);
    }
}

/*
 * Draws the race's map and keeps the cars' markers on it. The constructor picks the picture, hands
 * out markers, fits the position and draws once; after that Refresh redraws at intervals and, in
 * knock-out races, takes out cars. The player's marker hangs on the outer node and only turns
 * while the picture slides beneath it. Rivals' markers belong to the picture and move along with
 * it, so their positions are in its own space.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>The track from above. It moves under the player's marker, which stands in the middle; rivals have their places on it.</summary>
public sealed class SmallMap
{
    /// <summary>Canvas units of a metre, as the maps are drawn.</summary>
    const float Proportion = 2 / 7f;
    const float TimeBetween = 0.05f;
    /// <summary>
    /// The picture's nodes npc0 to npc4 serve the rivals; a sixth rival gets no marker.
    /// </summary>
    const int Markers = 5;

    readonly Node _smallMapObj, _smallMap;
    readonly List<CarBase> _cars;
    readonly Dictionary<CarBase, Node> _carAIMarkDic = [];
    readonly MapData? row;

    Node? _playerBase, marker;
    /// <summary>
    /// Where the picture lay and where the player's car stood at the start. show measures from this
    /// pair, so both must belong to the same moment.
    /// </summary>
    Vector3 _smallMapInitPos, _playerCarInitPositin;
    float _updateTimer;

    public SmallMap(List<CarBase> cars, Node map)
    {
        (_smallMapObj, _cars) = (map, cars);
        _smallMap = map.Need("SmallMap")!;
        row = RaceCareer.Current.Map(BusinessManager.Instance._raceBiz._mapId);
        if (row != null)
        {
            var picture = _smallMap.Get<Image>()!;
            picture.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_RACE_SMALLMAP, row._smallMap);
            picture.SetNativeSize();
            // Has to be set before initMap, because placePlayer corrects this value.
            _smallMapInitPos = row._carInitPos;
        }
        initMap();
        fit();
        show();
        map.Active = true;
    }

    void initMap()
    {
        int next = 0;
        foreach (var car in _cars)
        {
            // The player's car uses up no npc number: the counter moves on only when a rival takes
            // a marker.
            var sign = car.isPlayer() ? placePlayer(car) : next < Markers ? _carAIMarkDic[car] = _smallMap.Need($"npc{next++}")! : null;
            if (sign == null) continue;
            sign.Active = true;
            if (car.getCarInfo()._carSmallMapPic is { Length: > 0 } own && sign.Get<Image>() is { } image)
                image.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_RACE_PVP, own);
        }
    }

    /// <summary>The table says where the picture lies for a car at the first waypoint.</summary>
    Node? placePlayer(CarBase car)
    {
        marker = PrefabPool.Instance.getObject("UI/Prefab/RaceScene/Base/player");
        if (marker == null || car.getStaticPart() is not { } body) return null;
        UIHelper.setParent(marker, _smallMapObj);
        (_playerBase, _playerCarInitPositin) = (body, body.Position);
        var start = car.getWpTrack()?.getWPList()[0][0] ?? car.getCurrentWP();
        // The car may not stand on the waypoint that the table means. If it is 7 metres beyond it
        // in Z, the picture starts 2 units lower.
        _smallMapInitPos -= GetMapLocalPos(body.Position - start._position);
        return marker;
    }

    public static Vector3 GetMapLocalPos(Vector3 world) => new(world.X * Proportion, world.Z * Proportion, 0);

    /// <summary>Some screens want the map elsewhere.</summary>
    void fit()
    {
        if (forShape(DaoManager.Instance._deviceDao._resolutionList, Screen.Aspect) is not { } shape) return;
        var place = _smallMapObj.LocalPosition;
        _smallMapObj.LocalPosition = new(shape._smallMapOffsetX, shape._smallMapOffsetY, place.Z);
    }

    /// <summary>The row of exactly this shape, or the first that is not much wider.</summary>
    internal static ResolutionData? forShape(List<ResolutionData> rows, float aspect)
    {
        const float tolerance = 0.1f;
        float rounded = MathF.Round(aspect, 2);
        // The order of the rows decides. With 1.78 before 1.33, an aspect of 1.7778 rounds to 1.78
        // and matches exactly; 1.6 reaches only 1.7, so it passes over 1.78 and takes 1.33. With
        // no match the map stays where it is.
        return rows.Find(row => MathF.Abs(row._aspectRatio - rounded) < 1e-4f) ?? rows.Find(row => rounded + tolerance >= row._aspectRatio);
    }

    /// <summary>Every frame.</summary>
    public void Refresh()
    {
        _updateTimer += Clock.Delta;
        if (_updateTimer > TimeBetween)
        {
            _updateTimer = 0;
            show();
        }
        // Outside the timer, so a knock-out is looked for on every call and not only when the map
        // is redrawn.
        if (BusinessManager.Instance._raceBiz.Kind.KnocksOut) removeOne();
    }

    void show()
    {
        if (_playerBase.IsAlive())
        {
            // The picture moves against the car: 35 metres along X from the start push it 10 units
            // to the left.
            _smallMap.LocalPosition = _smallMapInitPos - GetMapLocalPos(_playerBase.Position - _playerCarInitPositin);
            turn(marker!, _playerBase);
        }
        // The table's offset is in world units, its Y meant for the world's Z, so it is added
        // before the scaling.
        var offset = row == null ? default : new Vector3(row._offsetVec.X, 0, row._offsetVec.Y);
        foreach (var (car, sign) in _carAIMarkDic)
        {
            if (car.getStaticPart() is not { Alive: true } body) continue;
            sign.LocalPosition = GetMapLocalPos(body.Position + offset);
            turn(sign, body);
        }
    }

    static void turn(Node sign, Node car) => sign.LocalAngles = new(0, 0, -car.Angles.Y);

    /// <summary>A car was knocked out.</summary>
    void removeOne()
    {
        if (NotificationCenter.getInstance().recvMessage(Event.SMALLMAP_REMOVECAR) is not int id) return;
        foreach (var (car, sign) in _carAIMarkDic)
        {
            if (car._instanceID != id) continue;
            sign.Active = false;
            _carAIMarkDic.Remove(car);
            // A call takes out one car at most, and the walk ends as soon as the dictionary has
            // changed.
            return;
        }
    }
}

using System.Numerics;
using System.Text;

namespace Overdrift.Game;

/// <summary>Time, laps and the list of places.</summary>
public sealed class FirRacingViewBaseShow : IFirRacingItem
{
    const int StepsBetweenTimes = 4;
    /// <summary>Seconds for which the last lap is announced.</summary>
    const float Announced = 1.6f;
    /// <summary>Share of its way that a line still has to go after a step.</summary>
    const float Glide = 0.8f;
    /// <summary>Less than lies between two names.</summary>
    const float Way = 7;

    static readonly Vector4 white = Vector4.One, fallen = new(1, 0.45f, 0.4f, 1);
    /// <summary>Of the line of a driver who is out: the others are looked for.</summary>
    const float Faint = 0.6f;

    readonly StringBuilder str = new();
    readonly List<SpecialBuffData> _specialBuffDataList = [];
    readonly List<Line> lines = [];
    readonly CalmPlaces places = new();

    FirRacingViewBase _view = null!;
    Node lastLap = null!;
    float lastLapLeft;
    int _lastRankOfPlayerBg = -1, _lastCircleNum = -1, _timeRefreshCounter;

    /// <summary>A line of the list. Who gains places rises into it, who loses some sinks; no name leaves its line, so that no two cross.</summary>
    sealed class Line(Node node, params Widget[] parts)
    {
        readonly Vector2[] homes = Array.ConvertAll(parts, part => part.Rect.Offset);
        readonly Group[] covers = Array.ConvertAll(parts, part => part.Node.GetOrAdd<Group>());
        public readonly Group Whole = node.GetOrAdd<Group>();
        public CarInfo? Driver;
        /// <summary>How far the driver still is from the line; below 0 when they come from below.</summary>
        public float Away;

        public void Step()
        {
            if (Away == 0) return;
            Away = MathF.Abs(Away) < 0.3f ? 0 : Away * Glide;
            for (int i = 0; i < parts.Length; i++)
            {
                parts[i].Rect.Offset = homes[i] + new Vector2(0, Away);
                covers[i].Alpha = 1 - MathF.Abs(Away) / Way;
            }
        }
    }

    public void init(FirRacingViewBase view)
    {
        (_view, lastLap) = (view, view._transform.Need("LastLap")!);
        for (int i = 0; i < view._rankInfoList.Count; i++)
        {
            var name = view._rankInfoList[i];
            lines.Add(new(name.Node.Parent!, name, view._rankInfoBgList[i], name.Node.Parent!.Need("HeadFrame")!.Get<Image>()!));
        }
    }

    public void update(float dt)
    {
        showTime();
        gameCircle();
        announceLastLap();
        setRankInfo();
    }

    void showTime()
    {
        if (_timeRefreshCounter < 1 && _view._gametimeNum is { } text)
        {
            text.text = DateTimeUtil.getSecondToFormatTime(_view._time, str);
            _timeRefreshCounter = StepsBetweenTimes;
        }
        _timeRefreshCounter--;
    }

    void gameCircle()
    {
        if (_view._circleInfo == null || _view._circleNum == _lastCircleNum) return;
        _lastCircleNum = _view._circleNum;
        _view._circleInfo.text = str.Clear().Append(_lastCircleNum).Append('/').Append(_view._totalCircleNum).Append('圈').ToString();
        if (_lastCircleNum <= 1) return;
        _view._circleInfo.Node.Get<Animator>()?.Play("Next");
        if (_lastCircleNum == _view._totalCircleNum) lastLapLeft = Announced;
    }

    void announceLastLap()
    {
        if (lastLapLeft <= 0) return;
        bool shown = !_view._isCounting;
        if (shown) lastLapLeft -= Clock.StepTime;
        lastLap.Active = shown && lastLapLeft > 0 && !_view._isDecided;
    }

    // ---- Places -----------------------------------------------------------------------------------------------------

    void setRankInfo()
    {
        if (lines.Count == 0) return;
        var cars = _view._carInfoList;
        places.Follow(cars, _view._cars, Clock.StepTime);
        // Until the race counts places, the grid has them.
        var own = _view._rank > 0 && _view._rank <= cars.Count ? cars[_view._rank - 1] : cars.Find(car => car._carType == CarInfo.CarType.PLAYER);
        showOwnPlace(own == null ? _view._rank : places.Shown.IndexOf(own) + 1);
        for (int i = 0; i < lines.Count; i++)
        {
            if (i < places.Shown.Count) showDriver(i, places.Shown[i]);
            mark(i, isOut: i >= cars.Count);
        }
        foreach (var line in lines) line.Step();
    }

    void showOwnPlace(int rank)
    {
        if (rank == _lastRankOfPlayerBg) return;
        for (int i = 0; i < lines.Count; i++) _view._rankInfoBgList[i].Node.Active = i == rank - 1;
        if (_view._rankNum is { } number && rank > 0 && rank < _view._currentRankNameList.Count)
        {
            (number.Sprite, number.Enabled) = (_view._currentRankNameList[rank], true);
            if (_lastRankOfPlayerBg > 0) number.Node.Get<Animator>()?.Play(rank < _lastRankOfPlayerBg ? "Up" : "Down");
        }
        _lastRankOfPlayerBg = rank;
    }

    void showDriver(int place, CarInfo car)
    {
        var line = lines[place];
        showSpecialItem(place, car);
        if (line.Driver == car) return;
        var name = _view._rankInfoList[place];
        // Lines are filled from the first on: whoever still stands in one further down comes from there.
        if (line.Driver != null) line.Away = placeOf(car) > place ? -Way : Way;
        line.Driver = car;
        name.Node.Parent!.Active = true;
        name.text = string.IsNullOrEmpty(car._nickName) ? $"{car._carUID}" : Text.Plain(car._nickName);
        _view._rankInfoHeadList[place].Sprite = DriverFace.Of(car);
    }

    int placeOf(CarInfo car) => lines.FindIndex(line => line.Driver == car);

    /// <summary>Who is out of the race stands in red and steps back.</summary>
    void mark(int place, bool isOut)
    {
        _view._rankInfoList[place].Color = isOut ? fallen : white;
        lines[place].Whole.Alpha = isOut ? Faint : 1;
    }

    // ---- Special items ----------------------------------------------------------------------------------------------

    void showSpecialItem(int place, CarInfo car)
    {
        if (!_view.Kind.HasItems) return;
        var icon = _view._rankInfoEspecialList[place];
        var data = _specialBuffDataList.Count == 0 ? null : getEspecialBuffdata(car._nickName, car._carUID);
        icon.Node.Active = data is { isEnableBuff: true };
        if (data is { isEnableBuff: true }) icon.Sprite = getSpriteItem(data.itemId);
    }

    /// <summary>Each driver keeps the sign of their first special item.</summary>
    public void getEspecialItemData(SpecialBuffData data)
    {
        if (getEspecialBuffdata(data.name, data.caruid) is { } known) known.isEnableBuff = data.isEnableBuff;
        else _specialBuffDataList.Add(data);
    }

    /// <summary>Two drivers may have the same name.</summary>
    public SpecialBuffData? getEspecialBuffdata(string name, long caruid)
    {
        foreach (var data in _specialBuffDataList)
            if (data.name == name && data.caruid == caruid) return data;
        return null;
    }

    public static HeadData? getHeadData(int id) => DriverFace.Row(id);
    public static Sprite? getSpriteItem(int itemId) => ItemKinds.Find(itemId)?.Icon is { } name ? FirRacingViewBase.sign(name) : null;
}

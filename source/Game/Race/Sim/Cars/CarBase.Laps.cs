namespace Overdrift.Game;

/// <summary>Laps and places.</summary>
public partial class CarBase
{
    /// <summary>False after the car has backed over the start: that lap is not counted twice.</summary>
    public bool m_lap_forward = true;

    public virtual void onCross(WP wp)
    {
        _reverseFlag = false;
        if (_curWp.isEndPoint)
        {
            if (m_lap_forward) _lap++;
            else m_lap_forward = true;
        }
        _curWp = wp;
        if (wp._exEvents == null) return;
        foreach (var ex in wp._exEvents) Run(ex);
    }

    void Run(ExEventBase ex)
    {
        if (ex._eventType != Event.EXEVENT_SHOW_LASTLAP)
        {
            if (isPlayer()) ex.execute();
            return;
        }
        if (!isLastLap() || _race._lastLapEvent.GetValueOrDefault(ex._uniqueID, true)) return;
        _race._lastLapEvent[ex._uniqueID] = true;
        D.i("头名车过线，播放烟花");
        ex.execute();
    }

    public virtual void onReverse(WP wp)
    {
        _reverseFlag = true;
        if (_curWp.isBeginPoint) m_lap_forward = false;
        _curWp = wp;
    }

    public virtual void onTurn(WP wp, bool isRev) { }

    public int getLap() => _lap;
    public int getRelLap() => m_lap_forward ? _lap : _lap - 1;
    public bool isLastLap() => _lap + 1 == _race._targetLap;
    public virtual float getRemainDistance() => _track?._minLengthToEnd ?? 0;
    public float getTotalRemainDistance() =>
        _track == null ? 0 : (_race.getTotalLap() - getRelLap() - 1) * _track._totalLength + _track._minLengthToEnd;

    /// <summary>Metres along the road to another car, negative to one behind.</summary>
    public float MetresTo(CarBase other) => _track!.MetresTo(other._track!);

    /// <summary>Sorts by place: more laps first, then who has finished (earlier first), then who is further on.</summary>
    public virtual int CompareTo(CarBase? other)
    {
        if (other == null || other == this) return 0;
        if (getRelLap() != other.getRelLap()) return other.getRelLap() - getRelLap();
        if (IsHome && other.IsHome) return _finishTime.CompareTo(other._finishTime);
        if (IsHome != other.IsHome) return IsHome ? -1 : 1;
        return getRemainDistance().CompareTo(other.getRemainDistance());
    }
}

using System.Numerics;

namespace Overdrift.Game;

/// <summary>Hears of each waypoint that something passes, and when it turns round.</summary>
public interface IWPTrackListener
{
    void onCross(WP wp);
    void onReverse(WP wp);
    void onTurn(WP wp, bool isRev);
}

/// <summary>Follows one moving thing along the track: on which waypoint it is, how far along, how far aside, how far from the finish.</summary>
public sealed class WPTrack
{
    const float DirectionBlend = 0.2f;

    readonly List<WP[]> _ways;
    /// <summary>No walk is longer than the whole track, so that something far off the road cannot hold up the game.</summary>
    readonly int longestWalk;
    readonly float[] _offset_to_next = new float[WPHelper.MostNextWays];

    WP _cur_wp;
    IWPTrackListener? _listener;
    float _forward;
    Vector3 _last_forward;
    bool _is_last_reverse;

    public float _offset { get; set; }
    public float[] offsetToNext => _offset_to_next;
    public float _minLengthToEnd { get; private set; }
    public float _totalLength { get; set; }
    /// <summary>At a fork it goes where this one has gone.</summary>
    public WPTrack? Follows { get; set; }

    public WPTrack(List<WP[]> ways)
    {
        _ways = ways;
        foreach (var way in ways) longestWalk += way.Length;
        _cur_wp = ways[0][0];
        _last_forward = _cur_wp._forward;
        updateMinLengthToEnd();
        _totalLength = _minLengthToEnd;
        calcNextWayOffset();
        update(_cur_wp._position, Vector3.Zero, 0);
    }

    public void setListener(IWPTrackListener? listener) => _listener = listener;

    public void update(Vector3 pos, Vector3 dir, float dt)
    {
        if (!float.IsFinite(pos.X + pos.Y + pos.Z)) return;
        bool reverse = Vector3.Dot(dir, _cur_wp._forward) < 0;
        if (reverse != _is_last_reverse)
        {
            _is_last_reverse = reverse;
            _listener?.onTurn(_cur_wp, reverse);
        }

        _forward = getForward(pos);
        for (int i = 0; i < longestWalk && (reverse ? _forward < 0 : _forward > _cur_wp._length); i++)
        {
            if (reverse) movePre(pos);
            else moveNext(pos);
            _forward = getForward(pos);
        }

        if (MathF.Abs(getOffset(pos)) > _cur_wp._right.Length()) changeBranch(pos);
        calcNextWayOffset();
        _offset = getOffset(pos);
        _last_forward = Vector3.Normalize(Maths.Lerp(_last_forward, _cur_wp._forward, DirectionBlend));
        updateMinLengthToEnd();
    }

    public void setWP(WP wp, Vector3 pos)
    {
        _cur_wp = wp;
        _last_forward = wp._forward;
        update(pos, Vector3.Zero, 0);
    }

    void moveNext(Vector3 pos)
    {
        _cur_wp = Next(pos);
        _listener?.onCross(_cur_wp);
    }

    /// <summary>Right behind a fork one may still turn into the other road.</summary>
    void changeBranch(Vector3 pos)
    {
        if (_ways[_cur_wp._wayID][0]._preWay is not [var lead, ..]) return;
        var nearest = _cur_wp;
        foreach (int id in _ways[lead][^1]._nextWay ?? [])
            if (id != _cur_wp._wayID)
                foreach (var wp in _ways[id])
                    if (Vector3.DistanceSquared(wp._position, pos) < Vector3.DistanceSquared(nearest._position, pos)) nearest = wp;
        if (nearest == _cur_wp) return;
        _cur_wp = nearest;
        _forward = getForward(pos);
        _listener?.onCross(_cur_wp);
    }

    WP Next(Vector3 pos) => _cur_wp._next
        ?? (_cur_wp._nextWay is { Length: > 0 } ways ? Followed(ways) ?? Nearest(ways, pos, atStart: true) : _ways[0][0]);

    WP? Followed(int[] ways) => Follows?._cur_wp is { } there && ways.Contains(there._wayID) ? _ways[there._wayID][0] : null;

    void movePre(Vector3 pos)
    {
        _cur_wp = _cur_wp._pre
            ?? (_cur_wp._preWay is { Length: > 0 } ways ? Nearest(ways, pos, atStart: false) : getLastWP(_ways) ?? _ways[^1][^1]);
        _listener?.onReverse(_cur_wp);
    }

    WP Nearest(int[] ways, Vector3 pos, bool atStart)
    {
        WP? nearest = null;
        float least = float.MaxValue;
        foreach (int id in ways)
        {
            var wp = atStart ? _ways[id][0] : _ways[id][^1];
            float distance = Vector3.DistanceSquared(wp._position, pos);
            if (nearest != null && distance >= least) continue;
            (nearest, least) = (wp, distance);
        }
        return nearest!;
    }

    /// <summary>The end of a lap; of several, the one on the last way.</summary>
    public static WP? getLastWP(List<WP[]> ways) => ways.FindLast(way => way[^1]._nextWay is not { Length: > 0 })?[^1];

    /// <summary>Always by the shortest branches: ranks are made of it.</summary>
    void updateMinLengthToEnd()
    {
        float length = _cur_wp._lengthToWayEnd - _forward;
        var way = _ways[_cur_wp._wayID];
        for (int i = 0; i < _ways.Count && way[^1]._nextWay is { Length: > 0 } next; i++)
        {
            way = _ways[next[0]];
            foreach (int id in next)
                if (_ways[id][0]._lengthToWayEnd < way[0]._lengthToWayEnd) way = _ways[id];
            length += way[0]._lengthToWayEnd;
        }
        _minLengthToEnd = length;
    }

    /// <summary>Metres along the road to something else, negative to what lies behind, and never more than half a lap: the finish line may lie between them.</summary>
    public float MetresTo(WPTrack other) => ShorterWay(_minLengthToEnd - other._minLengthToEnd);

    /// <summary>The same metres along the road without a lap too many.</summary>
    public float ShorterWay(float metres) => metres - MathF.Round(metres / _totalLength) * _totalLength;

    /// <summary>How far aside each branch begins, seen from the end of this way.</summary>
    void calcNextWayOffset()
    {
        Array.Clear(_offset_to_next);
        var last = _ways[_cur_wp._wayID][^1];
        if (last._nextWay is not { } next) return;
        for (int i = 0; i < next.Length; i++) _offset_to_next[i] = getOffset(_ways[next[i]][0]._position, last);
    }

    /// <summary>Until the next update: how far aside each way ends that leads here, seen from the start of this one.</summary>
    public void calcPreWayOffset()
    {
        Array.Clear(_offset_to_next);
        var first = _ways[_cur_wp._wayID][0];
        for (int i = 0; i < first._preWay?.Length; i++) _offset_to_next[i] = getOffset(_ways[first._preWay[i]][^1]._position, first);
    }

    // ---- Where it is ---------------------------------------------------------------------------------------------

    public WP getCurWP() => _cur_wp;
    public List<WP[]> getWPList() => _ways;
    public WP getWp(int wayId, int idx) => _ways[wayId][idx];
    public float getForward() => _forward;
    public float getOffset() => _offset;
    public Vector3 getForwardDir() => _last_forward;
    public Vector3 getForwardDir(float distance) => _last_forward;
    public float getLengthToWayEnd() => _cur_wp._lengthToWayEnd - _forward;
    public bool isReverse() => _is_last_reverse;
    public void setIsReverse(bool isReverse) => _is_last_reverse = isReverse;

    public Vector3 getWayForward() => _cur_wp._forward;
    /// <summary>From the waypoint to the road's edges.</summary>
    public Vector3 getLeftBound() => _cur_wp._left;
    public Vector3 getRightBound() => _cur_wp._right;
    /// <summary>The road forks behind this waypoint.</summary>
    public bool isCross() => _cur_wp._nextWay is { Length: > 1 };

    /// <summary>Back to where the waypoint begins.</summary>
    public Vector3 reset()
    {
        _forward = 0;
        return _cur_wp._position;
    }

    public static float getForward(Vector3 pos, WP wp) => Vector3.Dot(pos - wp._position, wp._forward);
    public static float getOffset(Vector3 pos, WP wp) => Vector3.Dot(pos - wp._position, Vector3.Normalize(wp._right));
    public float getForward(Vector3 pos) => getForward(pos, _cur_wp);
    public float getOffset(Vector3 pos) => getOffset(pos, _cur_wp);

    /// <summary>Distance from the left edge, positive on the road.</summary>
    public float getOffsetByLeft(Vector3 pos) => Vector3.Dot(pos - (_cur_wp._position + _cur_wp._left), Vector3.Normalize(_cur_wp._right));
    /// <summary>Distance from the right edge, positive on the road.</summary>
    public float getOffsetByRight(Vector3 pos) => Vector3.Dot(pos - (_cur_wp._position + _cur_wp._right), Vector3.Normalize(_cur_wp._left));
    /// <summary>Distance to the right of the waypoint's line, plus by how much the right edge is further from that line than the left one.</summary>
    public float getOffsetByCenter(Vector3 pos) => getOffset(pos + _cur_wp._right + _cur_wp._left);

    // ---- Looking ahead -------------------------------------------------------------------------------------------

    /// <summary>The waypoint this many metres ahead, and how far beyond it; at a fork on the way that lies nearer to here.</summary>
    public WP getWP(float ds, out float f)
    {
        var wp = _cur_wp;
        f = _forward + (float.IsFinite(ds) ? ds : 0);
        for (int i = 0; i < longestWalk && f > wp._length; i++)
        {
            f -= wp._length;
            wp = wp._next ?? (wp._nextWay is { Length: > 0 } ways ? Nearest(ways, wp._position + Vector3.Normalize(wp._right) * _offset, atStart: true) : _ways[0][0]);
        }
        f = MathF.Min(f, wp._length);
        return wp;
    }

    /// <summary>The first waypoint from here to the way's end whose stretch holds the place.</summary>
    public WP? getWP(Vector3 pos)
    {
        var wp = _cur_wp;
        while (wp != null && getForward(pos, wp) >= wp._length) wp = wp._next;
        return wp;
    }

    /// <summary>So many waypoints on along the way; null beyond its end.</summary>
    public WP? getWP(int skip) => _ways[_cur_wp._wayID].ElementAtOrDefault(_cur_wp._index + skip);

    public WP? getWPByUniqueID(int uid)
    {
        var (way, index) = (uid >> 16, uid & 0xFFFF);
        var wp = _ways.ElementAtOrDefault(way)?.ElementAtOrDefault(index);
        if (wp == null) D.e($"the track has no waypoint {way}/{index}");
        return wp;
    }

    /// <summary>Where the next waypoint is for something that stands here.</summary>
    public Vector3 getNextWPPosition(Vector3 curPos) => Next(curPos)._position;

    /// <summary>The waypoint this many metres ahead, or the way's last one.</summary>
    public WP getWP4Camera(float ds)
    {
        var wp = _cur_wp;
        for (ds += _forward - wp._length; ds > 0 && wp._next != null; ds -= wp._length) wp = wp._next;
        return wp;
    }

    /// <summary>count + 1 waypoints ahead, or the way's last one.</summary>
    public WP getWP4CameraByCount(int count)
    {
        var wp = _cur_wp;
        for (int i = 0; i <= count && wp._next != null; i++) wp = wp._next;
        return wp;
    }
}

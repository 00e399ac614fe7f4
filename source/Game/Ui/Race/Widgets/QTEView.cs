/*
 * Runs the attempts at the bar and leaves the result in the view's _qteEffectTime. The bar starts
 * hidden; showQteView makes it visible, and setting _isMove starts the marker. From then on update
 * moves it until a click scores it or it reaches the end and counts as a miss. The view's
 * _qteTimes counts hits and misses alike, and at three update does nothing more.
 */
namespace Overdrift.Game;

/// <summary>
/// The quick-time bar: a marker runs along it, and the nearer to the mark it is stopped, the longer the boost.
/// There are three attempts; after a miss the next one comes by itself.
/// </summary>
public sealed class QTEView
{
    const float StartsAt = -18, Margin = 31;
    const int Attempts = 3;

    readonly FirRacingViewBase hud;
    readonly Node _QTEObj, _index;
    readonly float _bgLength, _markPositon;

    int _moveTimes;
    float _currentTime;
    bool missed;

    public bool _isMove { get; set; }

    public QTEView(Node parent, FirRacingViewBase hud)
    {
        this.hud = hud;
        _QTEObj = PrefabPool.Instance.getObject("UI/Prefab/RaceScene/QTEView")!;
        UIHelper.setParent(_QTEObj, parent);
        _index = _QTEObj.Need("bg/index")!;
        _markPositon = _QTEObj.Need("bg/mark")!.LocalPosition.X;
        _bgLength = UiRect.Of(_QTEObj.Need("bg")!).Width - Margin;
        UIHelper.addListener(_QTEObj.Need("starBtn")!.Get<Button>()!, btnOnClick);
        _QTEObj.Active = false;
    }

    public void showQteView() => _QTEObj.Active = true;

    /// <summary>Every frame.</summary>
    public void update()
    {
        if (hud._qteTimes >= Attempts) return;
        if (_isMove) hud.setCounting();
        // Keys go through the button's click, so that they end the attempt in the same way as a
        // press on the button.
        if (_isMove && (Input.WasPressed(Key.Space) || Input.WasPressed(PadButton.South))) _QTEObj.Need("starBtn")!.Get<Button>()!.Click();
        else if (_isMove)
        {
            // The place follows from the number of updates, not from the time passed: after n of
            // them the marker is n speeds to the right of −18.
            moveTo(GhostData4Des._speed * ++_moveTimes + StartsAt);
            if (_index.LocalPosition.X >= _bgLength) end(StartsAt, isMiss: true);
        }
        else if (missed && (_currentTime += Clock.Delta) >= GhostData4Des._qteIntervalTime)
        {
            _currentTime = 0;
            showQteView();
            _isMove = true;
        }
    }

    void moveTo(float x) => _index.LocalPosition = new(x, 0, 0);

    /// <summary>
    /// Only a miss lets update start the next attempt after the interval. After a hit, _isMove has
    /// to be set from outside.
    /// </summary>
    void end(float markerAt, bool isMiss)
    {
        (_isMove, _moveTimes, missed) = (false, 0, isMiss);
        _QTEObj.Active = false;
        moveTo(markerAt);
        hud._qteTimes++;
    }

    void btnOnClick()
    {
        // The score has to be taken first, as end moves the marker back to 0.
        float effect = score(_index.LocalPosition.X);
        end(0, isMiss: false);
        hud._qteEffectTime = effect;
    }

    /// <summary>
    /// Rises evenly from _startValue at 0 to 1 at the mark, then falls evenly to _finishValue at
    /// the bar's end. With the mark at 100 and a _startValue of 0.5, a marker stopped at 50 gives
    /// 0.5 + 0.5 × 0.5 = 0.75.
    /// </summary>
    float score(float x) => x <= _markPositon
        ? GhostData4Des._startValue + x / _markPositon * (1 - GhostData4Des._startValue)
        : 1 - (x - _markPositon) / (_bgLength - _markPositon) * (1 - GhostData4Des._finishValue);
}

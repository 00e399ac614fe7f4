namespace Overdrift.Game;

/// <summary>The panel with speed and nitro leans into bends and comes nearer with speed and boosts.</summary>
public sealed class FirRacingView3DEffect : IFirRacingItem
{
    const float Slow = -120, Fast = -90, TopSpeed = 250, BoostDepth = -50, DepthRate = 5;
    /// <summary>Degrees, the seconds of steering that lead there, and the share of the way in a step.</summary>
    const float _max = 5, _cd = 2, TiltShare = 0.1f;

    static readonly float spread = MathF.Tan(Canvas.DeepView / 2 / Maths.Degrees);
    static readonly int[] boosts = [Event.EVENT_NOS, Event.EVENT_BARNOS, Event.UI_UNSTOPPABLE];

    FirRacingViewBase _view = null!;
    float _vecZ = Slow, _curY, _heldTime;
    int _heldDir, _nosLvl;

    public void init(FirRacingViewBase view)
    {
        _view = view;
        foreach (int boost in boosts) NotificationCenter.getInstance().regNotify(boost, nosCallBack);
    }

    public void destroyEvent()
    {
        foreach (int boost in boosts) NotificationCenter.getInstance().unregNotify(boost, nosCallBack);
    }

    /// <summary>Boosts may overlap.</summary>
    bool nosCallBack(int id, object? payload)
    {
        _nosLvl = Math.Max(0, _nosLvl + (payload is true ? 1 : -1));
        return false;
    }

    public void update(float dt)
    {
        int dir = _view._carDir;
        _heldTime = dir != 0 && dir == _heldDir ? _heldTime + dt : dir != 0 ? dt : 0;
        _heldDir = dir;

        float depth = Maths.Lerp(Slow, Fast, Maths.Clamp01(_view._carSpeed / TopSpeed)) + (_nosLvl > 0 ? BoostDepth : 0);
        _vecZ = Maths.Lerp(_vecZ, depth, Maths.Clamp01(dt * DepthRate));
        _curY = Maths.Lerp(_curY, dir * _max * Maths.Clamp01(_heldTime / _cd), TiltShare);
        var panel = _view._shake;
        keepToEdges(UiRect.Of(panel));
        panel.LocalPosition = panel.LocalPosition with { Z = _vecZ };
        panel.LocalAngles = panel.LocalAngles with { Y = _curY };
    }

    /// <summary>What comes nearer spreads from the middle: the panel gets lower by as much, and its ends stay at those of the screen.</summary>
    void keepToEdges(UiRect panel)
    {
        float border = -_vecZ * spread;
        if (MathF.Abs(border - panel.CornerLow.Y) > 0.1f) panel.SetCorners(new(0, border), new(0, -border));
    }
}

using System.Numerics;

namespace Overdrift.Game;

/// <summary>All that hangs on the panel trembles, the more the faster the car is, and can be thrown towards the player or away.</summary>
public sealed class FirRacingShake : IFirRacingItem
{
    /// <summary>Seconds from one push to the next, the speed of full pushes, and the share of the way in a step.</summary>
    const float Every = 0.1f, FullSpeed = 200, Share = 0.05f;
    const float Throw = 200, ThrowTime = 0.3f;
    static readonly Vector3 most = new(30, 30, 20);

    FirRacingViewBase _view = null!;
    Vector3 push, shaken;
    float untilPush, thrown, throwLeft;

    public void init(FirRacingViewBase view) => _view = view;

    public void setZoomIn() => (thrown, throwLeft) = (-Throw, ThrowTime);
    public void setZoomOut() => (thrown, throwLeft) = (Throw, ThrowTime);

    public void update(float dt)
    {
        if ((untilPush -= dt) <= 0) (push, untilPush) = (new Vector3(any(), any(), any()) * most * _view._carSpeed / FullSpeed, Every);
        if ((throwLeft -= dt) <= 0) thrown = 0;
        var next = Vector3.Lerp(shaken, push + new Vector3(0, 0, thrown), Share);
        _view._transform3D.LocalPosition += next - shaken;
        shaken = next;
    }

    public void destroyEvent()
    {
        if (_view._transform3D.IsAlive()) _view._transform3D.LocalPosition -= shaken;
    }

    static float any() => RandomUtil.getRandomFloat(-1, 1);
}

namespace Overdrift.Game;

/// <summary>A veil over the whole screen that comes and goes in the time that it is given.</summary>
public sealed class FirRacingViewBlack : IFirRacingItem
{
    const float Darkest = 0.95f;

    Image _black = null!;
    float change;

    public void init(FirRacingViewBase view) => _black = UIHelper.addChild(ViewManager.Instance._UIRoot2D, "UI/Prefab/RaceScene/Black")!.Need("Black")!.Get<Image>()!;

    public void changBlack(float time) => change = Darkest / time;
    public void changWhite(float time) => change = -Darkest / time;

    public void update(float dt) => _black.Alpha = Math.Clamp(_black.Alpha + change * dt, 0, Darkest);

    public void destroyEvent() => _black.Node.Parent!.Destroy();
}

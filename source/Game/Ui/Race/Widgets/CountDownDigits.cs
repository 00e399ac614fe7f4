namespace Overdrift.Game;

/// <summary>What count-downs on the HUD share: a digit stands for half a second.</summary>
public abstract class CountDownDigits : IFirRacingItem
{
    const float Shown = 0.5f;

    protected FirRacingViewBase _view { get; private set; } = null!;

    /// <summary>Drawings of the digits, up to the digit itself.</summary>
    protected virtual string Series => "biSai_taoTaiJiShi";

    /// <summary>One warning at a time: the wrong way counts more than any other.</summary>
    protected virtual bool IsFree => !_view._isWrongWay;

    public virtual void init(FirRacingViewBase view) => _view = view;
    public virtual void update(float dt) { }

    protected void showDigit(Image? image, int digit)
    {
        if (image == null || !IsFree) return;
        image.Sprite = FirRacingViewBase.sign($"{Series}{digit}.png");
        image.Node.Active = true;
        _view.setCounting();
    }

    protected void showTen(Component? ten)
    {
        if (!IsFree) return;
        show(ten);
        _view.setCounting();
    }

    protected static void show(Component? shown)
    {
        if (shown.IsAlive()) shown.Node.Active = true;
    }

    protected static void hide(params ReadOnlySpan<Component?> all)
    {
        foreach (var one in all)
            if (one.IsAlive()) one.Node.Active = false;
    }

    protected static void hideSoon(params Component?[] all) => XTool.DelayCall(Shown, () => hide(all));
}

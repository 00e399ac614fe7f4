using System.Globalization;

namespace Overdrift.Game;

/// <summary>A number that runs to its new value instead of jumping there, with a bar beside it if the template has one.</summary>
public sealed class RollingFigure : Component
{
    const float Seconds = 0.45f;

    Text text = null!;
    Image? fill, gain;
    float from, wanted, fillFrom, fillWanted, passed = Seconds;
    int decimals;
    bool isFirst = true;

    /// <summary>The figure below a node: its text may lie in "Value", its bar in "Bar".</summary>
    public static RollingFigure Of(Node node)
    {
        var figure = node.GetOrAdd<RollingFigure>();
        figure.text = node.Get<Text>() ?? node.Need("Value")!.Get<Text>()!;
        (figure.fill, figure.gain) = (node.Find("Bar/Fill")?.Get<Image>(), node.Find("Bar/Gain")?.Get<Image>());
        return figure;
    }

    /// <summary>Halves go to the even neighbour; zeros at the end are left out.</summary>
    public static string Write(float value, int decimals)
    {
        // The shortest text that means this number is rounded, as a player would do it by hand.
        decimal shown = decimal.Parse(value.ToString("G7", CultureInfo.InvariantCulture), NumberStyles.Float, CultureInfo.InvariantCulture);
        return Math.Round(shown, decimals, MidpointRounding.ToEven).ToString("0.##", CultureInfo.InvariantCulture);
    }

    /// <param name="share">Of the best there is.</param>
    public void Show(float value, int decimals, float share = 0)
    {
        this.decimals = decimals;
        if (value == wanted && share == fillWanted && !isFirst) return;
        (from, fillFrom) = isFirst ? (value, 0) : (now(from, wanted), now(fillFrom, fillWanted));
        (wanted, fillWanted, passed, isFirst) = (value, Math.Clamp(share, 0, 1), 0, false);
        show();
    }

    /// <summary>How far the bar would reach; 0 for no gain.</summary>
    public void ShowGain(float share)
    {
        if (gain == null) return;
        gain.Node.Active = share > fillWanted;
        gain.Fill = Math.Clamp(share, 0, 1);
    }

    float now(float start, float end) => start + (end - start) * Ease.Out.At(passed / Seconds);

    void show()
    {
        text.text = Write(passed >= Seconds ? wanted : now(from, wanted), decimals);
        if (fill != null) fill.Fill = now(fillFrom, fillWanted);
    }

    public override void OnFrame()
    {
        if (passed >= Seconds) return;
        passed = MathF.Min(passed + Clock.Delta, Seconds);
        show();
    }

    /// <summary>Nobody sees it run: it is there.</summary>
    public override void OnHidden()
    {
        if (isFirst) return;
        passed = Seconds;
        show();
    }
}

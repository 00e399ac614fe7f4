namespace Overdrift.Game;

/// <summary>Three lines that a template gives its screen: place, size and cover by how far a list is scrolled.</summary>
public interface ICurve
{
    Curve returnPositionCurve();
    Curve returnScaleCurve();
    Curve returnApaCurve();
}

#pragma warning disable CS8981 // templates call it so
public sealed class curve : Component, ICurve
{
    public Curve PositionCurve { get; set; } = Curve.Line();
    public Curve ScaleCurve { get; set; } = Curve.Line();
    public Curve ApaCurve { get; set; } = Curve.Line();

    public Curve returnPositionCurve() => PositionCurve;
    public Curve returnScaleCurve() => ScaleCurve;
    public Curve returnApaCurve() => ApaCurve;
}

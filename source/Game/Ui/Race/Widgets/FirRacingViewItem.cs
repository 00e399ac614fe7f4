namespace Overdrift.Game;

/// <summary>Holds a widget's place and shows nothing.</summary>
public sealed class FirRacingViewItem : IFirRacingItem
{
    public void init(FirRacingViewBase view) { }
}

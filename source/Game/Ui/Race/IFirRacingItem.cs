namespace Overdrift.Game;

/// <summary>One thing that the race's HUD shows. The HUD makes those of its kind of race and holds them in a list.</summary>
public interface IFirRacingItem
{
    /// <summary>Once, right after it was made: the HUD's nodes stand.</summary>
    void init(FirRacingViewBase view);
    /// <summary>Every physics step, with the time of a frame.</summary>
    void update(float dt) { }
    /// <summary>The stage's stars as they stand, whenever the race tells them.</summary>
    void updateStar(StarCondition[] stars) { }
    /// <summary>The player's race is over.</summary>
    void isRuningOver(bool over) { }
    void destroyObj() { }
    /// <summary>The race is being torn down: listeners leave.</summary>
    void destroyEvent() { }
}

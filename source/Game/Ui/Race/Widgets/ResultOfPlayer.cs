namespace Overdrift.Game;

/// <summary>A word over the road when the player's race is over: won or lost, as the stage's first star says. Lessons have no stars and are always done.</summary>
public sealed class ResultOfPlayer : IFirRacingItem
{
    FirRacingViewBase _view = null!;
    StarCondition[]? _arr;

    public void init(FirRacingViewBase view)
    {
        _view = view;
        view._playerVictory.Node.Active = view._playreFail.Node.Active = false;
    }

    void IFirRacingItem.updateStar(StarCondition[] stars) => stateOfPassStar(stars);
    public void stateOfPassStar(StarCondition[] stars) => _arr = stars;

    public void isRuningOver(bool over)
    {
        if (!over || _arr == null && !_view.Kind.IsLesson) return;
        (_arr is [{ _isOk: false }, ..] ? _view._playreFail : _view._playerVictory).Node.Active = true;
    }
}

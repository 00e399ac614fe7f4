namespace Overdrift.Game;

/// <summary>A word over the road when the player's race is over: won or lost, as the stage's first star says.</summary>
public sealed class ResultOfPlayer : IFirRacingItem
{
    FirRacingViewBase _view = null!;
    StarCondition[]? _arr;

    public void init(FirRacingViewBase view)
    {
        _view = view;
        view._playerVictory.Node.Active = view._playreFail.Node.Active = false;
    }

    public void updateStar(StarCondition[] stars) => _arr = stars;

    public void isRuningOver(bool over)
    {
        if (over && _arr is [var pass, ..]) (pass._isOk ? _view._playerVictory : _view._playreFail).Node.Active = true;
    }
}

namespace Overdrift.Game;

/// <summary>A sign over the ladder's lobby, and after a short wait the race that lies in the mailbox.</summary>
public sealed class Match
{
    const float Wait = 5;

    Node _match = null!;
    float _waitTime;
    /// <summary>The race scene was asked for.</summary>
    bool _isChanged;

    public void start(ManyPeopleRankView manyPeople) => (_match, _waitTime, _isChanged) = (manyPeople._viewObj.Need("PopView/Match")!, Wait, false);

    public void isMatchShow() => _match.Active = true;

    public void update(float dt)
    {
        if (_isChanged || !_match.IsAlive() || !_match.Active || (_waitTime -= dt) >= 0) return;
        _isChanged = true;
        SceneManager.GetInstance().LoadScene(SceneType.RACESCENE);
    }

    public void close() => _match.Active = false;
}

namespace Overdrift.Game;

/// <summary>Drives the film beside it and says when it is over. The first time it is heard in any case, later as the player likes it.</summary>
public sealed class CGPlayer : Component, ICGPlayer
{
    IntroFilm? _movieTexture;
    CGView.PlayerHandler? _delegate;

    public override void OnCreated()
    {
        _movieTexture = Node.Get<IntroFilm>();
        if (_movieTexture == null) return;
        _movieTexture.Finished += OnFinished;
        _movieTexture.Paused = true;
        _movieTexture.HasSound = !PlayerPrefsHelper.GetBool(CGView.CGPlayFinsh) || PlayerPrefsHelper.GetBool(UserDao.KEY_IS_PlAY_SOUND);
    }

    public override void OnDestroyed()
    {
        if (_movieTexture != null) _movieTexture.Finished -= OnFinished;
    }

    void OnFinished()
    {
        Log.Info($"{IntroFilm.Path} has finished ");
        playFinshCallback();
    }

    public void playCG() => _movieTexture?.Paused = false;

    public void stopCG()
    {
        _movieTexture?.Stop();
        playFinshCallback();
    }

    public void pauseCG() { }
    public void playFinshCallback() => _delegate?.Invoke();
    public void setDelegate(CGView.PlayerHandler handler) => _delegate = handler;
}

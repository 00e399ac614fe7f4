namespace Overdrift.Game;

public delegate void SceneLoadDelegate(SceneType type);

/// <summary>Switches between the engine's scenes and tells the logic scenes before and after.</summary>
public sealed class SceneManager : MonoSingleton<SceneManager>
{
    SceneLoadDelegate? enter, exit;

    public bool UICanClick { get; private set; }
    /// <summary>−1 before the first switch, then 0 while loading and 1 when done.</summary>
    public float LoadSceneProgress { get; private set; } = -1;
    public bool IsShowProgress { get; private set; }
    public bool IsLoadingScene { get; private set; }
    public SceneType m_loadingSceneType { get; private set; } = SceneType.UNKNOWN;

    public static SceneManager GetInstance() => Instance;

    public void setDelegate(SceneLoadDelegate enter, SceneLoadDelegate exit) => (this.enter, this.exit) = (enter, exit);
    public void ResetSceneProgress() => LoadSceneProgress = -1;

    public void LoadScene(SceneType type, bool isShowProgress = false)
    {
        IsShowProgress = isShowProgress;
        StartRoutine(switchTo(type));
    }

    IEnumerator<object?> switchTo(SceneType type)
    {
        ViewManager.Instance.showFps(DebugConfig.s_isShowFps);
        exit?.Invoke(type);
        (m_loadingSceneType, UICanClick, LoadSceneProgress, IsLoadingScene) = (type, false, 0, true);
        Clock.Scale = 1;
        Scenes.Load((int)type);
        yield return null;

        LoadSceneProgress = 1;
        PrefabPool.Instance.Clear();
        TextureAtlasManager.Instance.clear();
        Moments.ClearingCaches?.Invoke();
        enter?.Invoke(type);
        (IsLoadingScene, UICanClick) = (false, true);
        ViewManager.Instance.showFps(DebugConfig.s_isShowFps);
    }
}

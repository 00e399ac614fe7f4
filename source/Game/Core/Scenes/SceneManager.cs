namespace Overdrift.Game;

public delegate void SceneLoadDelegate(SceneType type);

/// <summary>Switches between the engine's scenes and tells the logic scenes before and after.</summary>
public sealed class SceneManager : MonoSingleton<SceneManager>
{
    SceneLoadDelegate? enter, exit;
    /// <summary>Between leaving the old scene and entering the new one.</summary>
    Routine? switching;

    public bool UICanClick { get; private set; }
    /// <summary>−1 before the first switch, then 0 while loading and 1 when done.</summary>
    public float LoadSceneProgress { get; private set; } = -1;
    public bool IsShowProgress { get; private set; }
    public bool IsLoadingScene { get; private set; }
    public SceneType m_loadingSceneType { get; private set; } = SceneType.UNKNOWN;

    public static SceneManager GetInstance() => Instance;

    public void setDelegate(SceneLoadDelegate enter, SceneLoadDelegate exit) => (this.enter, this.exit) = (enter, exit);
    public void ResetSceneProgress() => LoadSceneProgress = -1;

    /// <summary>Whoever asks twice gets one scene: the last one asked for.</summary>
    public void LoadScene(SceneType type, bool isShowProgress = false)
    {
        bool hasLeft = switching is { Done: false };
        if (hasLeft && type == m_loadingSceneType) return;
        IsShowProgress = isShowProgress;
        switching?.Stop();
        switching = StartRoutine(switchTo(type, hasLeft));
    }

    IEnumerator<object?> switchTo(SceneType type, bool hasLeft)
    {
        ViewManager.Instance.showFps(DebugConfig.s_isShowFps);
        if (!hasLeft) exit?.Invoke(type);
        (m_loadingSceneType, UICanClick, LoadSceneProgress, IsLoadingScene) = (type, false, 0, true);
        Clock.Scale = 1;
        Scenes.Load((int)type);
        yield return null;

        LoadSceneProgress = 1;
        PrefabPool.Instance.Clear();
        TextureAtlasManager.Instance.clear();
        // On the way into a race its drivers have just been photographed.
        if (type == SceneType.MAINSCENE) CarImagePool.Instance.forgetOthers();
        // What only the old scene needed goes now; later it would cost a picture of the race, if anybody sees that.
        if (!Clock.FollowsFrames) GC.Collect();
        switching = null;
        enter?.Invoke(type);
        // It may have led straight on.
        if (switching != null) yield break;
        (IsLoadingScene, UICanClick) = (false, true);
        ViewManager.Instance.showFps(DebugConfig.s_isShowFps);
    }
}

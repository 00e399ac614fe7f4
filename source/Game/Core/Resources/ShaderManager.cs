namespace Overdrift.Game;

/// <summary>Which picture lies blurred behind a pop-up: the 3D scene, all that is shown, or the scene of a result.</summary>
public enum GroundGlassType { GG_3D, GG_UI, GG_RESULT }

/// <summary>Blurred pictures for the back of pop-ups, and screens without their colours.</summary>
public sealed class ShaderManager : Singleton<ShaderManager>
{
    /// <summary>The texture may be missing: then the pop-up lies on a plain ground.</summary>
    public delegate void TextureCallback(Texture? texture);

    /// <summary>The camera of the 3D picture.</summary>
    const float SceneDepth = -1;
    /// <summary>Many pop-ups show themselves only in the answer: after so many seconds they get one without a picture.</summary>
    const float Patience = 0.5f;

    Camera? _photoCamera;
    TextureCallback? _texCallback;

    public void openGroundGlass(TextureCallback callback, GroundGlassType type)
    {
        callback = once(callback);
        switch (type)
        {
            case GroundGlassType.GG_3D:
                foreach (var camera in cameras().Where(c => c.Depth == SceneDepth && filter(c) != null).ToList()) take(camera, camera, callback, withInterface: false);
                break;
            case GroundGlassType.GG_UI when top() is { } camera:
                if (QualityManager.Instance._isOpenGroundGlass) take(camera, null, callback);
                else callback(null);
                break;
            case GroundGlassType.GG_RESULT when top() is { } camera:
                take(camera, cameras().LastOrDefault(c => c.Depth == SceneDepth), callback);
                break;
        }
    }

    static IEnumerable<Camera> cameras() => Camera.All.Where(c => c.Running && c.Target == null);
    static IGroundGlassFilter? filter(Camera camera) => camera.Node.Get<IGroundGlassFilter>();
    /// <summary>Also one that rests: the interface can be pictured without the scene behind it.</summary>
    static Camera? top() => Camera.All.LastOrDefault(c => c.Target == null && c.Depth >= SceneDepth && filter(c) != null);

    void take(Camera blurred, Camera? plain, TextureCallback callback, bool withInterface = true)
    {
        if (QualityManager.Instance._isOpenGroundGlass)
        {
            var glass = filter(blurred)!;
            glass.setInterface(withInterface);
            glass.setCallback(callback);
            glass.setEnable(true);
            return;
        }
        (_photoCamera, _texCallback) = (plain, callback);
        XTool.DelayCallEndOfFrame(captureByCamera);
    }

    /// <summary>One answer, and one in any case.</summary>
    static TextureCallback once(TextureCallback callback)
    {
        bool answered = false;
        void answer(Texture? texture)
        {
            if (answered) return;
            answered = true;
            callback(texture);
        }
        IEnumerator<object?> limit()
        {
            double end = Clock.UnscaledNow + Patience;
            yield return Wait.Until(() => answered || Clock.UnscaledNow > end);
            answer(null);
        }
        XTool.Instance.StartRoutine(limit());
        return answer;
    }

    /// <summary>The picture of the remembered camera as it is, unblurred.</summary>
    void captureByCamera()
    {
        var (camera, callback) = (_photoCamera, _texCallback);
        (_photoCamera, _texCallback) = (null, null);
        if (!camera.IsAlive()) return;
        var picture = new RenderTarget(Screen.Width, Screen.Height);
        camera.Target = picture;
        camera.Draw();
        camera.Target = null;
        callback?.Invoke(picture);
    }

    /// <summary>Takes the colours from a widget, or from all active ones below it too.</summary>
    public void openGrayEffect(Node node, bool cascade, bool includeText = true) => each(node, cascade, n => setUIMaterial(n, true, includeText));

    /// <summary>Gives them back.</summary>
    public void setUIDefaultMaterial(Node node, bool cascade) => each(node, cascade, n => setUIMaterial(n, false));

    public void setUIMaterial(Node? node, bool grey, bool includeText = true)
    {
        if (!node.IsAlive()) return;
        foreach (var component in node.Components)
            if (component is Tinted widget && (includeText || widget is not Text)) widget.Grey = grey;
    }

    static void each(Node node, bool cascade, Action<Node> action)
    {
        action(node);
        if (!cascade) return;
        foreach (var child in node.Children)
            if (child.Active) each(child, cascade, action);
    }
}

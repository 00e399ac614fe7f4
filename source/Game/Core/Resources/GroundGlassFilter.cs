namespace Overdrift.Game;

/// <summary>Takes one blurred picture of what its camera shows, hands it over and switches itself off.</summary>
public interface IGroundGlassFilter
{
    void setEnable(bool enable);
    void setCallback(ShaderManager.TextureCallback? callback);
    void setSupport(bool support);
    /// <summary>The interface belongs to the picture.</summary>
    void setInterface(bool isShown);
}

public sealed class GroundGlassFilter : Component, IGroundGlassFilter
{
    ShaderManager.TextureCallback? _callback;
    bool _isSupport = true, _isInterface;

    public void setCallback(ShaderManager.TextureCallback? callback) => _callback = callback;
    public void setSupport(bool support) => _isSupport = support;

    public void setInterface(bool isShown) => _isInterface = isShown;

    public void setEnable(bool enable)
    {
        Enabled = enable;
        if (!enable || _callback is not { } callback) return;
        _callback = null;
        if (_isSupport) Camera.TakeBlurred(picture => callback(picture), _isInterface);
        else callback(null);
        Enabled = false;
    }
}

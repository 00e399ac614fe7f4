namespace Overdrift.Game;

/// <summary>One way to move the race's camera rig.</summary>
public abstract class CameraBase
{
    protected Node _camera_root = null!, _camera = null!;
    protected Node? _target;

    public abstract void init();
    public abstract void fixedUpdate(float dt);
    public virtual void setTargetAndCamera(Node? car, Node root, Node camera) => (_target, _camera_root, _camera) = (car, root, camera);
    public virtual void destroy() { }

    /// <summary>The scene's camera and, where there is one, the sky's: both always see alike.</summary>
    protected (Camera? Scene, Camera? Sky) FindCameras() => (_camera.Get<Camera>(), _camera.Find("SkyCam")?.Get<Camera>());
}

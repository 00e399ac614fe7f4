using System.Numerics;

namespace Overdrift.Game;

/// <summary>Photographs cars in two fixed poses, far away from all that is played.</summary>
public sealed class CarImageTool
{
    static readonly Vector3 away = new(10000);

    readonly Node studio = PrefabPool.Instance.getObject("Camera/PhotoCamera")!;

    public CarImageTool() => studio.Position += away;

    /// <summary>Small, for lists. Null when there is no window, or no such car.</summary>
    public RenderTarget? getViewImage(CarInfo car) => take(car, "view", 256, 128);
    /// <summary>For the garage.</summary>
    public RenderTarget? getGarageImage(CarInfo car) => take(car, "garage", 512, 256);

    RenderTarget? take(CarInfo car, string place, int width, int height)
        => PhotoTool.build(car) is not { } model ? null
            : PhotoTool.takePhoto(model, studio.Need($"pos_for_{place}")!, studio.GetBelow<Camera>()!, studio.Need("Light")!, new(width, height) { Name = $"{place}_{car._carCacheImgID}" });

    public void Destory() => studio.Destroy();
}

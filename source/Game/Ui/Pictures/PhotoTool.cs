using System.Numerics;

namespace Overdrift.Game;

/// <summary>Photographs cars in a studio of its own, so that it works in every scene.</summary>
public sealed class PhotoTool
{
    /// <summary>On good graphics; loading panels may fill the screen.</summary>
    const int Fine = 2, FineLoading = 4;

    /// <summary>Times the usual size; null: as the graphics allow.</summary>
    public int? Finer { get; init; }

    Node? studio;

    /// <summary>Null when there is no window, or no such car.</summary>
    public RenderTarget? getCarImage(CarInfo car, CameraType type)
    {
        if (build(car) is not { } model) return null;
        var (camera, light, point) = find(type);
        setPos(camera.Node, DaoManager.Instance._mountDao._cars[car._carID], type);
        var (width, height) = type switch { CameraType.GARAGE => (314, 131), CameraType.TOP => (511, 288), _ => (284, 160) };
        int finer = Finer ?? (QualityManager.Instance._gpuLevel != QualityLevel.HIGH ? 1 : type == CameraType.Loading ? FineLoading : Fine);
        return takePhoto(model, point, camera, light, new(width * finer, height * finer) { Name = $"{type} photo" });
    }

    /// <summary>Models stay in memory once they are read.</summary>
    public void prepare(CarInfo car) => build(car)?.Destroy();

    /// <summary>Null when there is no window, or no such car.</summary>
    internal static Node? build(CarInfo car)
        => Camera.Painter != null && DaoManager.Instance._mountDao._playerls.TryGetValue(car._carID, out var row) ? CarHelper.createCarForCarage(car._carModInfo, row._prefab) : null;

    /// <summary>The studio is kept: its light is costly to set up.</summary>
    (Camera Camera, Node Light, Node Point) find(CameraType type)
    {
        if (!studio.IsAlive())
        {
            studio = PrefabPool.Instance.getObject("GarageObj/GaragePreForPhoto")!;
            studio.Keep();
            studio.Add<PhotoKeeper>();
        }
        var (camera, light, point) = type switch
        {
            CameraType.GARAGE => ("GarageCamera", "GarageLight", "GaragePoint"),
            CameraType.TOP => ("RankCamera", "LoadinLight", "RankPoint"),
            _ => ("LoadingCamera", "LoadinLight", "LoadingPoint"),
        };
        return (studio.Need(camera)!.Get<Camera>()!, studio.Need(light)!, studio.Need(point)!);
    }

    static void setPos(Node camera, MountData row, CameraType type) => (camera.LocalPosition, camera.LocalAngles) = type switch
    {
        CameraType.GARAGE => (row._garageCameraPos, row._garageCameraRot),
        CameraType.TOP => (row._topCameraPos, row._topCameraRot),
        _ => (row._loadingCameraPos, row._loadingCameraRot),
    };

    /// <summary>The model was made for this one photo and goes with it.</summary>
    internal static RenderTarget? takePhoto(Node model, Node point, Camera camera, Node light, RenderTarget photo)
    {
        foreach (var effect in model.GetAll<Particles>()) effect.Node.Active = false;
        model.SetLayer(LayerManager.LAYER_PHOTO);
        (model.Position, model.Rotation) = (point.Position, point.Rotation);
        light.Active = true;
        camera.Target = photo;
        try { camera.Draw(); }
        finally
        {
            camera.Target = null;
            light.Active = false;
            model.Destroy();
        }
        if (!photo.Drawn) return null;
        photo.ReadBack();
        return photo;
    }

    public static Sprite getSprite(Texture photo) => Sprite.Whole(photo.Name, photo);
}

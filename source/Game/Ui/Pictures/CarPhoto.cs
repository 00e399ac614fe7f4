namespace Overdrift.Game;

/// <summary>Shows a car on an image exactly as its owner has it, as soon as its photo is there.</summary>
public sealed class CarPhoto : Component
{
    int asked;
    /// <summary>The image still shows this unless somebody has put another picture there.</summary>
    Sprite? shown;

    /// <summary>Until the photo comes the image keeps what it shows. A photo that comes too late, for a car that is not wanted any more, changes nothing.</summary>
    public static void Show(Image image, CarInfo car, CameraType type) => image.Node.GetOrAdd<CarPhoto>().ask(image, car, type);

    void ask(Image image, CarInfo car, CameraType type)
    {
        int mine = ++asked;
        shown = image.Sprite;
        // An image without a picture is a white plate.
        image.Enabled = shown != null;
        CarImagePool.Instance.getCarImage(car, (_, photo) =>
        {
            if (!image.IsAlive() || mine != asked || image.Sprite != shown) return;
            (image.Sprite, shown, image.Enabled) = (photo, photo, photo != null);
        }, type);
    }
}

/*
 * Hangs photos of the cars on one canvas after loading: garage cards in rows of five, then a row
 * of four for TOP and a row of four for Loading. Hang makes a coloured panel and lets CarPhoto
 * show the car in an image above it.
 */
namespace Overdrift.Gallery;

/// <summary>Every car as its photos show it: for the garage's cards, and below for lists and loading panels.</summary>
sealed class PhotosScene : GalleryScene
{
    const float Gap = 12;

    public override string Topic => World;

    public override void Build() => Launcher.StartLoaded(static () =>
    {
        var screen = new Node("Screen");
        screen.Add(new Canvas());
        var cars = DaoManager.Instance._mountDao._playerls.Keys.ToArray();
        for (int i = 0; i < cars.Length; i++) Hang(screen, cars[i], CameraType.GARAGE, i % 5 * 224 + Gap, i / 5 * 100 + Gap, 210);
        // Even entries here and odd ones in the next row, so no car is in both; together they need
        // at least eight cars.
        for (int i = 0; i < 4; i++) Hang(screen, cars[i * 2], CameraType.TOP, i * 281 + Gap, 214, 262);
        for (int i = 0; i < 4; i++) Hang(screen, cars[i * 2 + 1], CameraType.Loading, i * 281 + Gap, 420, 262);
    });

    static void Hang(Node screen, short car, CameraType type, float left, float top, float width)
    {
        var node = new Node($"{type}{car}", screen);
        // The height follows from the type: 210 wide gives about 88 for a garage card, 262 gives
        // about 148 for the others.
        UiRect.Of(node).Place(left, top, width, width * (type == CameraType.GARAGE ? 131f / 314 : 288f / 511));
        node.Add(new Image { Color = Colors.Parse("#26335A") });
        var picture = new Node("Picture", node);
        UiRect.Of(picture).Place(0, 0, UiRect.Of(node).Size.X, UiRect.Of(node).Size.Y);
        CarPhoto.Show(picture.Add(new Image { Fit = true }), BusinessManager.Instance._mountBiz.getCarInfoByID(car), type);
    }
}

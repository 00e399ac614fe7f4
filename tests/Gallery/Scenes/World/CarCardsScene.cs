/*
 * Lays out one card per car in a grid of three columns, once the launcher has loaded the data.
 * Each card is a node under one canvas and shows the sprite of the photo that the photo tool
 * returns for that car.
 */
namespace Overdrift.Gallery;

/// <summary>Every car from the side, as lists, prizes and offers show it. content/Sprites/Cars/take keeps these pictures.</summary>
sealed class CarCardsScene : GalleryScene
{
    const int Columns = 3, Finer = 4;
    const float Width = 300, Height = 126, Gap = 20;

    public override string Topic => World;

    public override void Build() => Launcher.StartLoaded(static () =>
    {
        var screen = new Node("Screen");
        screen.Add(new Canvas());
        var photographer = new PhotoTool { Finer = Finer };
        foreach (var (i, car) in DaoManager.Instance._mountDao._playerls.Values.Index())
        {
            var node = new Node(car._productIcon, screen);
            // Car 4 is in column 4 % 3 = 1 and row 4 / 3 = 1, so at left 340 and top 166.
            UiRect.Of(node).Place(Gap + i % Columns * (Width + Gap), Gap + i / Columns * (Height + Gap), Width, Height);
            // Without a photo the node stays empty and the other cards keep their places.
            if (photographer.getCarImage(BusinessManager.Instance._mountBiz.getCarInfoByID(car._mountID), CameraType.GARAGE) is { } photo)
                node.Add(new Image { Sprite = PhotoTool.getSprite(photo), Fit = true });
        }
    });
}

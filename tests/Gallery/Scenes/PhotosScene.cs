namespace Overdrift.Gallery;

/// <summary>The lobby's stage from its camera; a car photographed for its card hangs above it.</summary>
sealed class PhotosScene : GalleryScene
{
    public override string Topic => World;

    public override void Build()
    {
        TemplateReader.AddComponents(typeof(CarHelper).Assembly);
        var stage = Assets.Create("GarageObj/GaragePre")!;
        Assets.Create("GarageObj/CameraRoot");
        ShowroomScene.MakeCar("EMBRA").SetParent(stage.Find("Car"), keepWorldPose: false);

        var screen = new Node("Screen");
        screen.Add(new Canvas());
        Hang(screen, Take(stage, "GarageCamera", "GarageLight", new(6.4f, 1.3f, 0.6f), new(6, 264, 0), 628, 262), 40, 60);
        Hang(screen, Take(stage, "RankCamera", "LoadinLight", new(4.2f, 1.3f, 5.6f), new(6.5f, 217, 0), 511, 288), 400, 40);
    }

    static RenderTarget Take(Node stage, string camera, string light, Vector3 position, Vector3 angles, int width, int height)
    {
        var car = ShowroomScene.MakeCar("KESTRO");
        car.SetLayer(Layers.Number("PhotoCar"));
        var picture = new RenderTarget(width, height);
        var eye = stage.Find(camera)!;
        (eye.LocalPosition, eye.LocalAngles) = (position, angles);
        stage.Find(light)!.Active = true;
        var photo = eye.Get<Camera>()!;
        photo.Target = picture;
        photo.Draw();
        photo.Target = null;
        stage.Find(light)!.Active = false;
        car.Destroy();
        return picture;
    }

    static void Hang(Node screen, Texture picture, float left, float top)
    {
        var node = new Node("Photo", screen);
        UiRect.Of(node).Place(left, top, picture.Width / 2f, picture.Height / 2f);
        node.Add(new RawImage { Texture = picture });
    }
}

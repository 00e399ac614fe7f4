namespace Overdrift.Gallery;

/// <summary>One view and all that a camera can do with it: filters, a blurred copy, a second camera over it, a picture kept as a texture.</summary>
sealed class CamerasScene : GalleryScene
{
    public override string Topic => World;

    public override void Build()
    {
        var place = Board.Roadside();
        var camera = place.Find("Eye")!.Get<Camera>()!;
        var car = place.Find("Car")!;
        var board = new Board("Cameras", overScene: true);

        var blurred = board.Put("Blurred", 0, 0, 1136, 640);
        blurred.SiblingIndex = 0;
        blurred.Active = false;
        UiRect.Of(blurred).Hold(default, Vector2.One, new(0.5f));
        var glass = blurred.Add(new RawImage());
        var photo = board.Put("Photo", 826, 420, 280, 190).Add(new RawImage());
        photo.Node.Active = false;
        var overlay = EyeAbove(car);
        int index = 0;

        Add("Streaks", Switch<RadialBlur, RadialBlur>);
        Add("Coarse", Switch<RadialBlur, RadialBlurMobile>);
        // Outwards, round the middle, not at all.
        Add("Split", () => (camera.ChannelSplit, camera.SplitAngle) = camera switch { { ChannelSplit: 0 } => (12, 0), { SplitAngle: 0 } => (12, 90), _ => (0, 0) });
        Add("Vintage", () => camera.Vintage = 1 - camera.Vintage);
        Add("Mist", Switch<PostProcessDepth, PostProcessDepth>);
        Add("Blur", () =>
        {
            if (blurred.Active) blurred.Active = false;
            else Camera.TakeBlurred(picture => (glass.Texture, blurred.Active) = (picture, true));
        });
        Add("Overlay", () => overlay.Enabled = !overlay.Enabled);
        Add("Photo", () =>
        {
            photo.Texture = TakePhoto(car);
            photo.Node.Active = true;
        });

        void Add(string name, Action pressed) => board.Button(name, 40, 84 + index++ * 62, 170, 50, pressed);

        // Of each kind a camera carries one.
        void Switch<TKind, T>() where TKind : CameraFilter where T : TKind, new()
        {
            var on = camera.Node.Get<TKind>();
            if (on != null) camera.Node.Remove(on);
            if (on?.GetType() != typeof(T)) camera.Node.Add<T>();
        }
    }

    /// <summary>Draws nothing but the car, over what the first camera drew.</summary>
    static Camera EyeAbove(Node car)
    {
        car.SetLayer(Layers.Number("ShowCar"));
        var eye = new Node("Above") { Position = car.ToWorld(new(0, 9, -0.5f)) };
        eye.LookAt(car.Position);
        return eye.Add(new Camera { Depth = 1, Overlay = true, LayerMask = Layers.Mask("ShowCar"), FieldOfView = 50, Enabled = false });
    }

    /// <summary>Through a picture file and back, as photos that are kept or sent.</summary>
    static Texture TakePhoto(Node car)
    {
        var eye = new Node("Photographer") { Position = car.ToWorld(new(4.2f, 1.3f, 5.6f)) };
        eye.LookAt(car.ToWorld(new(0, 0.5f, 0)));
        var picture = new RenderTarget(560, 380);
        eye.Add(new Camera { Target = picture, FieldOfView = 34 }).Draw();
        eye.Destroy();
        picture.ReadBack();
        return Texture.Decode(picture.ToPng(), picture.Width);
    }
}

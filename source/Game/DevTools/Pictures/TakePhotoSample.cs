/*
 * Circles the node's own camera around the world's origin, where it looks, while buttons swap the
 * car or take a photo. TakePhoto draws the second camera once into a target of its own, reads the
 * pixels back, shows them in the corner and writes them as a PNG.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>Walks around a car and takes photos of it with a second camera.</summary>
public sealed class TakePhotoSample : GuiBehaviour
{
    const float DegreesPerSecond = 20;
    const int Width = 256, Height = 128;
    const string File = "001.png";
    /// <summary>The models behind the buttons, by their numbers in the garage.</summary>
    static readonly short[] cars = [1, 2, 0];

    public Camera? photoCamera, mainCamera;
    public Node? car, mainCameraTrans;
    public Texture? image;

    public override void OnStart()
    {
        (mainCamera, mainCameraTrans) = (Node.Get<Camera>(), Node);
        Place(cars[^1]);
    }

    public override void OnFrame()
    {
        // The division turns degrees into radians; at 20 degrees a second a round takes 18
        // seconds. Turning about the vertical axis keeps height and distance.
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, DegreesPerSecond * Clock.Delta / Maths.Degrees);
        mainCameraTrans!.Position = Vector3.Transform(mainCameraTrans.Position, turn);
        mainCameraTrans.LookAt(default);
    }

    protected override void OnGUI(DebugGui gui)
    {
        if (gui.Button("TakePhoto", new(0, 0, 100, 50))) TakePhoto();
        for (int i = 0; i < cars.Length; i++)
            if (gui.Button($"car{i + 1}", new(0, 100 + i * 60, 100, 50))) Place(cars[i]);
        if (image != null) gui.Picture("image", new(Canvas.Full.X - 200, 0, 200, 100), image);
    }

    void Place(short id)
    {
        car?.Destroy();
        // One number serves twice: as the ID of the car's data and as the index of its prefab.
        car = CarHelper.createCarForCarage(BusinessManager.Instance._mountBiz.getCarInfoByID(id)._carModInfo, DaoManager.Instance._mountDao._playerls[id]._prefab);
    }

    void TakePhoto()
    {
        if (photoCamera == null) throw new EngineException($"{Node.Path} has no camera for photos");
        var picture = new RenderTarget(Width, Height);
        photoCamera.Target = picture;
        photoCamera.Draw();
        photoCamera.Enabled = false;
        picture.ReadBack();
        if (picture.Pixels == null)
        {
            Log.Warning("nothing is drawn without a window");
            return;
        }
        // Replaced only after a successful read, so a failed attempt leaves the earlier photo on
        // show.
        image = new(Width, Height, picture.Pixels);
        ToolFiles.Write(File, image.ToPng());
    }
}

using System.Numerics;

namespace Overdrift.Game;

/// <summary>Mouse or single finger as physics steps see them: frames without a step take no press away.</summary>
sealed class HallPointer
{
    const float Reach = 100;

    public bool IsDown { get; private set; }
    public bool Began { get; private set; }
    public bool Ended { get; private set; }
    /// <summary>Pixels from the bottom left.</summary>
    public Vector2 Position { get; private set; }

    public void Step()
    {
        bool isDown = Input.PointerDown && Input.Fingers.Count < 2;
        (Began, Ended, IsDown) = (isDown && !IsDown, IsDown && !isDown, isDown);
        Position = Input.Pointer with { Y = Screen.Height - Input.Pointer.Y };
    }

    public static bool IsOnWidget => Touches.NodeAt(Input.Pointer) != null;

    /// <summary>Whether a car lies under it.</summary>
    public static bool IsOnCar(Camera camera)
    {
        var eye = camera.Node;
        float tangent = MathF.Tan(camera.FieldOfView / 2 / Maths.Degrees);
        float across = (2 * Input.Pointer.X / Screen.Width - 1) * tangent * Screen.Aspect, along = (1 - 2 * Input.Pointer.Y / Screen.Height) * tangent;
        return CollisionWorld.Ray(eye.Position, eye.Forward + eye.Right * across + eye.Up * along, Reach, LayerManager.MASK_CAR, out _);
    }
}

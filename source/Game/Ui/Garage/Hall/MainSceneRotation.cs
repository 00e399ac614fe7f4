using System.Numerics;

namespace Overdrift.Game;

/// <summary>Put it on anything to keep things turning on show: swipes drive them faster, and they never quite stop.</summary>
public sealed class MainSceneRotation : Component
{
    /// <summary>Degrees a second, and their change in a frame.</summary>
    const float maxSpeed = 300, minSpeed = 5, addSpeed = 0.5f, subtractSpeed = 0.5f;
    /// <summary>The part of the screen that takes swipes.</summary>
    const float min = 0.25f, max = 0.75f;

    readonly HallPointer pointer = new();
    Vector2 pos, lastPos;
    float speed, turned = -43;
    int dir = 1;
    bool isTouch;

    /// <summary>What is turned.</summary>
    public List<Node> rotationObj { get; } = [];

    static bool IsInArea(Vector2 point)
        => point.X > min * Screen.Width && point.X < max * Screen.Width && point.Y > min * Screen.Height && point.Y < max * Screen.Height;

    public override void OnFrame() => SetCarageCamView(Clock.Delta);

    void SetCarageCamView(float time)
    {
        readTouch();
        float way = pos.X - lastPos.X;
        if (way != 0)
        {
            dir = MathF.Sign(way);
            speed = Math.Clamp(speed + dir * addSpeed, -maxSpeed, maxSpeed);
        }
        if (!isTouch || pos == lastPos)
            speed = dir < 0 ? Math.Clamp(speed + subtractSpeed, -maxSpeed, -minSpeed) : Math.Clamp(speed - subtractSpeed, minSpeed, maxSpeed);
        turned = (turned + speed * time) % 360;
        foreach (var node in rotationObj) node.LocalAngles = new(0, -turned, 0);
        lastPos = pos;
    }

    void readTouch()
    {
        pointer.Step();
        if (pointer.Began && IsInArea(pointer.Position)) (pos, lastPos, isTouch) = (pointer.Position, pointer.Position, true);
        else if (isTouch) (pos, isTouch) = (pointer.Position, pointer.IsDown);
    }
}

using System.Numerics;

namespace Overdrift.Game;

/// <summary>Put it on a thing to turn it freely by drags, once its button "lock" is pressed; it glides on when it is let go.</summary>
public sealed class CarRotation : Component
{
    /// <summary>Degrees a second for a pixel of drag, and for the glide that follows.</summary>
    const float camSpeedX = 25, camSpeedY = 10, endCamSpeedX = 25, endCamSpeedY = 10;
    /// <summary>Seconds of glide, and of a turn to a given place.</summary>
    const float subTime = 1.2f, rotationTime = 0.5f;
    /// <summary>So many pixels from the corner a mouse throws it with full force.</summary>
    const float ratio = 8;
    static readonly Vector3 sliderRotation = new(0, 100, 0), mainRotation = new(0, 150, 0);

    readonly HallPointer pointer = new();
    Node? button;
    Vector3 currentVec = new(10, 0, 0);
    Vector2 pos, lastPos, last;
    float timer;

    /// <summary>Limits of how far it tips.</summary>
    public float minRot { get; set; }
    public float maxRot { get; set; } = 60;
    public bool _isLock { get; set; }
    /// <summary>It stands as it does beside a slider.</summary>
    public bool isSlider { get; private set; } = true;

    public override void OnStart()
    {
        button = new("lock", ViewManager.Instance._UIRoot2D);
        UiRect.Of(button).Place(50, 200, 50, 30);
        button.Add(new Image { Color = Colors.Parse("#26335A") });
        button.Add<Button>().Clicked += () => _isLock = !_isLock;
        new Node("Text", button).Add(new Text { text = "lock", Size = 16 });
    }

    public override void OnDestroyed() => button?.Destroy();

    public override void OnFrame()
    {
        if (_isLock) SetCarageCamView(Clock.Delta);
    }

    void SetCarageCamView(float time)
    {
        pointer.Step();
        if (pointer.Began) lastPos = pointer.Position;
        if (pointer.IsDown || pointer.Ended) pos = pointer.Position;
        var way = pos - lastPos;
        if (pointer.Ended) (timer, last) = (subTime, Vector2.Clamp(way, -Vector2.One, Vector2.One));
        if (pointer.IsDown) currentVec += new Vector3(way.Y * camSpeedY, -way.X * camSpeedX, 0) * time;
        else if ((timer -= time) > 0) currentVec += new Vector3(last.Y * endCamSpeedY, -last.X * endCamSpeedX, 0) * timer;
        turn();
        lastPos = pos;
    }

    void turn()
    {
        currentVec = new(Math.Clamp(currentVec.X, minRot, maxRot) % 360, currentVec.Y % 360, currentVec.Z % 360);
        Node.Angles = currentVec;
    }

    /// <summary>A frame by mouse: the further from the lower left corner it is held, the faster the thing turns.</summary>
    public void setMainViewPC()
    {
        pointer.Step();
        var at = pointer.Position;
        if (pointer.IsDown)
        {
            (timer, last) = (subTime, Vector2.Clamp(at / ratio, -Vector2.One, Vector2.One));
            currentVec += new Vector3(-at.Y * camSpeedY, at.X * camSpeedX, 0) * Clock.Delta;
        }
        else if ((timer -= Clock.Delta) > 0) currentVec += new Vector3(-last.Y, last.X, 0) * (timer / subTime);
        turn();
    }

    /// <summary>Turns it to where it stands beside a slider, or else on the main screen.</summary>
    public Routine SetGarageCamTrue(bool slider)
    {
        var (from, to) = (currentVec, slider ? sliderRotation : mainRotation);
        return Tween.Run(this, rotationTime, Ease.Linear, share => Node.Angles = currentVec = Maths.Lerp(from, to, share), () => isSlider = slider);
    }
}

using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// What the player sees of the hall. The rig says from where; the eye glides there round the car, never through it, and
/// stands further off with a longer lens, which keeps a car's proportions.
/// </summary>
public sealed class HallEye
{
    /// <summary>Times the rig's distance from the car.</summary>
    const float FurtherOff = 1.35f;
    /// <summary>And its height: low eyes make a car look proud.</summary>
    const float Lower = 0.72f;
    /// <summary>Seconds in which it covers most of the way to a new place.</summary>
    const float Glide = 0.22f;
    const float LowestEye = 0.3f;
    /// <summary>A notch of the wheel, and how near and far notches lead: factors on the distance.</summary>
    const float Notch = 0.92f, Nearest = 0.6f, Farthest = 1.12f;
    /// <summary>The first look at a car comes from so much further off, and from so many degrees aside.</summary>
    const float ComesFrom = 1.3f, ComesAside = 28;

    const float GreetsFrom = 1.07f, GreetsAside = 5;

    /// <summary>Roofs up to here fit into every view. For each metre more the eye steps back by this share.</summary>
    const float UsualHeight = 1.5f, StepsBack = 0.3f;
    /// <summary>So far from the car the room ends: whoever wants to stand further off gets a wider lens instead.</summary>
    const float Wall = 11.7f;

    readonly Node rig;
    readonly Camera camera;
    readonly Damped yaw = new(), height = new(), distance = new(), right = new(), up = new(), lens = new();
    float zoom = 1;
    bool isPlaced;

    public HallEye(Node rig, Camera camera) => (this.rig, this.camera) = (rig, camera);

    /// <summary>What the open screen wants; the eye turns there softly.</summary>
    public HallView View
    {
        get;
        set
        {
            if (field != value) zoom = 1;
            field = value;
        }
    } = HallView.Lobby;

    /// <summary>Metres by which the car is taller than most.</summary>
    float extra;

    public void Measure(Node car)
    {
        extra = 0;
        foreach (var view in car.GetAll<MeshView>())
            if (view.Mesh is { } mesh) extra = MathF.Max(extra, view.Node.ToWorld(mesh.Max).Y - car.Position.Y - UsualHeight);
    }

    /// <summary>Leans back for a moment from what is new.</summary>
    public void Greet()
    {
        yaw.Value += GreetsAside;
        distance.Value *= GreetsFrom;
    }

    /// <summary>Comes in once more, as at the first look.</summary>
    public void ComeIn() => isPlaced = false;

    public void Scroll(float notches) => zoom = Math.Clamp(zoom * MathF.Pow(Notch, notches), Nearest, Farthest);

    /// <summary>Goes where it is wanted without being seen on the way.</summary>
    public void Settle(Vector3 car)
    {
        const int steps = 200;
        for (int i = 0; i < steps; i++) Step(car, Clock.StepTime);
    }

    /// <summary>One physics step.</summary>
    public void Step(Vector3 car, float dt)
    {
        var off = rig.Position - car;
        float flat = MathF.Sqrt(off.X * off.X + off.Z * off.Z), stretch = FurtherOff * zoom * (1 + extra * StepsBack);
        Turn(MathF.Atan2(off.X, off.Z) * Maths.Degrees + View.Around);
        float tangent = MathF.Tan(View.FieldOfView * QualityManager.Instance.getScreenRatio() / 2 / Maths.Degrees) / FurtherOff;
        if (!isPlaced) Place(flat * stretch, off.Y * Lower, tangent);
        yaw.Step(Glide, dt);
        distance.To(flat * stretch, Glide, dt);
        height.To(off.Y * Lower, Glide, dt);
        right.To(View.Right, Glide, dt);
        up.To(View.Up + extra * View.UpForTall, Glide, dt);
        lens.To(tangent, Glide, dt);
        Show(car);
    }

    /// <summary>The shorter way round.</summary>
    void Turn(float to) => yaw.Wanted = yaw.Value + MathF.IEEERemainder(to - yaw.Value, 360);

    void Place(float far, float high, float tangent)
    {
        isPlaced = true;
        yaw.Value = yaw.Wanted + ComesAside;
        (distance.Value, height.Value) = (far * ComesFrom, high * ComesFrom);
        (right.Value, up.Value, lens.Value) = (View.Right, View.Up + extra * View.UpForTall, tangent);
    }

    void Show(Vector3 car)
    {
        var eye = camera.Node;
        var (sin, cos) = MathF.SinCos(yaw.Value / Maths.Degrees);
        float far = MathF.Min(distance.Value, Wall);
        var place = car + new Vector3(sin * far, height.Value, cos * far);
        eye.Position = place with { Y = MathF.Max(place.Y, car.Y + LowestEye) };
        eye.LookAt(car);
        eye.LookAt(car + eye.Right * right.Value + Vector3.UnitY * up.Value);
        camera.FieldOfView = 2 * MathF.Atan(lens.Value * distance.Value / far) * Maths.Degrees;
    }

    /// <summary>A value that goes where it is wanted without ever jerking or swinging.</summary>
    sealed class Damped
    {
        public float Value, Wanted;
        float speed;

        public void To(float wanted, float seconds, float dt)
        {
            Wanted = wanted;
            Step(seconds, dt);
        }

        public void Step(float seconds, float dt) => Value = SmoothDamp.Step(Value, Wanted, ref speed, seconds, dt);
    }
}

using System.Numerics;

namespace Overdrift.Game;

/// <summary>The own car as its driver sees it: bonnet, cabin, a gauge that works, and two arms that turn the wheel. Made when somebody first looks.</summary>
public sealed class Cockpit(CarBase car) : Component
{
    const string Name = "Cockpit", Models = "Car/Cockpit/";
    const short CEMERA_POSITION = 42;
    static readonly Vector3 usualSeat = new(-0.2f, 0.95f, 0.15f);

    /// <summary>Degrees of the steering wheel for one of the front wheels.</summary>
    const float Ratio = 2.4f;
    /// <summary>The most degrees that hands can follow.</summary>
    public const float Furthest = 55;
    const float Follow = 12;
    /// <summary>A sleeve is out of the sun: white ones would outshine the road.</summary>
    const float Shaded = 0.62f;
    /// <summary>Metres: what casts a roof's shadow reaches out over both doors.</summary>
    const float RoofWidth = 2;

    Node? wheel, tyre;
    Gauge? gauge;
    Route? route;
    Arm[] arms = [];
    Mirror? mirror;
    Particles? glow;
    float turned;

    /// <summary>Where the driver's eyes are, in the car's body.</summary>
    public static Vector3 Seat => RaceCareer.Current.Text(CEMERA_POSITION) is { Length: > 0 } seat ? QVParseUtil.parseVector3(seat) : usualSeat;

    public static void Show(Node body, CarBase car, bool shown)
    {
        var cockpit = body.Find(Name);
        if (cockpit == null && shown) cockpit = Make(body, car);
        cockpit?.Active = shown;
    }

    static Node? Make(Node body, CarBase car)
    {
        if (PrefabPool.Instance.getObject(Models + RaceCareer.Current.Car(car._info._carID)?._prefab) is not { } made) return null;
        made.Name = Name;
        made.SetParent(body, keepWorldPose: false);
        ArtBase.restTransform(made);
        made.LocalPosition = Seat;
        PrefabPool.Instance.getObject("Effect/Effect_Car_SeatGlow")?.SetParent(made, keepWorldPose: false);
        made.SetLayer(body.Layer);
        if (body.Find("model/Anim/Base/Body/m_m")?.Get<MeshView>() is { } paint) MeshView.Paint(made, paint.Tint, paint.Accent);
        foreach (string dressed in (ReadOnlySpan<string>)["Column/Wheel/Hands", "Arms"])
            if (made.Find(dressed) is { } part) SeatedDriver.Dress(part, car._info._headId, Shaded);
        bool hasRoof = made.Find("m_s")?.Get<MeshView>()?.Mesh is { } caster && caster.Max.X - caster.Min.X > RoofWidth;
        foreach (var view in made.GetAll<MeshView>()) (view.CastsShadow, view.IsUnderRoof) = (view.IsOnlyShadow, hasRoof && view.Node.Name != "Bonnet");
        made.Add(new Cockpit(car));
        return made;
    }

    public override void OnStart()
    {
        tyre = car.getBody()?.Find(CarHelper.WHEEL_ROT_FL);
        wheel = Node.Find("Column/Wheel");
        glow = Node.GetBelow<Particles>();
        if (Node.Find("Mirror") is { } pane) mirror = new(pane);
        if (Node.Find("Gauge") is { } lit) gauge = new(lit, car);
        if (Node.Find("Route") is { } screen) route = new(screen, car);
        if (wheel?.Find("Hands") is { } hands && Node.Find("Arms") is { } shoulders)
            arms = [.. shoulders.Children.Zip(hands.Children, (shoulder, wrist) => new Arm(shoulder, wrist))];
    }

    /// <summary>Vertical degrees that the cabin is made for.</summary>
    const float MadeFor = 58;

    /// <summary>
    /// The road stretches as the lens opens and the cabin stays as it was: it lies round the driver's eyes, so whatever widens it
    /// aside and upwards just as much undoes what the lens does.
    /// </summary>
    static Vector3 Held
    {
        get
        {
            float wider = MathF.Tan((Camera.Main?.FieldOfView ?? MadeFor) / 2 / Maths.Degrees) / MathF.Tan(MadeFor / 2 / Maths.Degrees);
            return new(wider, wider, 1);
        }
    }

    public override void OnShown() => gauge?.Read();

    public override void OnFrame()
    {
        if (wheel == null || tyre == null) return;
        float wanted = Math.Clamp(MathF.IEEERemainder(tyre.LocalAngles.Y, 360) * Ratio, -Furthest, Furthest);
        turned += (wanted - turned) * MathF.Min(1, Follow * Clock.Delta);
        wheel.LocalAngles = new(0, 0, -turned);
        // Arms measure: they need it in its true shape.
        Node.LocalScale = Vector3.One;
        foreach (var arm in arms) arm.Reach();
        Node.LocalScale = Held;
        mirror?.Turn(Node.LocalScale);
        Glow(burns: car.getMoveComp() is { } move && move.isNos());
        gauge?.Show();
        route?.Show();
    }

    /// <summary>The flames are out of sight: their light is not.</summary>
    void Glow(bool burns)
    {
        if (glow == null || glow.Emitting == burns) return;
        if (burns) glow.Play();
        else glow.Stop();
    }

    /// <summary>Its middle throws the driver's look straight back, however wide the cabin is held.</summary>
    sealed class Mirror(Node pane)
    {
        readonly Vector3 middle = pane.Get<MeshView>()?.Mesh is { } glass ? (glass.Min + glass.Max) / 2 : Vector3.UnitZ;

        public void Turn(Vector3 held)
        {
            var (from, to) = (Halfway(middle), Vector3.Normalize(Halfway(middle * held) / held));
            var turn = Quaternion.Normalize(new(Vector3.Cross(from, to), 1 + Vector3.Dot(from, to)));
            (pane.LocalRotation, pane.LocalPosition) = (turn, middle - Vector3.Transform(middle, turn));
        }

        /// <summary>Between the look there and straight ahead.</summary>
        static Vector3 Halfway(Vector3 place) => Vector3.Normalize(Vector3.Normalize(place) + Vector3.UnitZ);
    }

    /// <summary>Holds on to the wheel and bends at the elbow, outwards and down.</summary>
    sealed class Arm(Node shoulder, Node wrist)
    {
        readonly Node fore = shoulder.Need("Fore")!;

        public void Reach()
        {
            float upper = fore.LocalPosition.Z;
            var (from, to, cabin) = (shoulder.Position, wrist.Position, shoulder.Parent!);
            float far = Vector3.Distance(from, to);
            // Both halves are as good as equal: the elbow lies above the middle.
            float bend = MathF.Sqrt(MathF.Max(0, upper * upper - far * far / 4));
            var along = (to - from) / far;
            var outwards = cabin.Right * MathF.Sign(shoulder.LocalPosition.X) * 0.5f - cabin.Up;
            outwards = Vector3.Normalize(outwards - along * Vector3.Dot(outwards, along));
            shoulder.LookAt((from + to) / 2 + outwards * bend, cabin.Up);
            fore.LookAt(to, cabin.Up);
        }
    }

    /// <summary>A screen on the board: the road ahead as it lies before the car, piece after piece.</summary>
    sealed class Route(Node screen, CarBase car)
    {
        /// <summary>Metres of road that one piece stands for, its length on the screen, and how far to either side and up the screen reaches.</summary>
        const float Metres = 14, Length = 0.0092f, Aside = 0.088f, Up = 0.090f;
        /// <summary>Metres that the car's own sign takes up.</summary>
        const float Sign = 22;

        readonly List<Node> pieces = [.. screen.Need("Way")!.Children];

        public void Show()
        {
            if (car.getWpTrack() is not { } track || car.getBody() is not { } body) return;
            var from = At(Sign);
            for (int i = 0; i < pieces.Count; i++)
            {
                var to = At(Sign + (i + 1) * Metres);
                pieces[i].Active = IsInside(from) && IsInside(to);
                pieces[i].LocalPosition = new(from, 0);
                pieces[i].LocalAngles = new(0, 0, -MathF.Atan2(to.X - from.X, to.Y - from.Y) * Maths.Degrees);
                from = to;
            }

            Vector2 At(float ahead)
            {
                var way = track.getWP(ahead, out float beyond);
                var place = body.ToLocal(way._position + way._forward * beyond);
                return new Vector2(place.X, place.Z) * (Length / Metres);
            }
        }

        static bool IsInside(Vector2 at) => MathF.Abs(at.X) < Aside && at.Y < Up;
    }

    /// <summary>Revs on the needle, speed and gear in lit figures, nitro in a row of lamps.</summary>
    sealed class Gauge(Node lit, CarBase car)
    {
        /// <summary>Revolutions a minute at the scale's end, and how far the needle then points from straight up.</summary>
        const float FullScale = 9000, ScaleEnd = 126;
        /// <summary>Seconds between two new figures: faster ones can't be read.</summary>
        const float Reads = 0.1f;
        /// <summary>Which strokes make the figures 0 to 9: a is the lowest bit.</summary>
        static readonly byte[] strokes = [0x3F, 0x06, 0x5B, 0x4F, 0x66, 0x6D, 0x7D, 0x07, 0x7F, 0x6F];

        readonly EngineSound? engine = car.getTarget()?.Get<EngineSound>();
        readonly Node needle = lit.Need("Needle")!, gear = lit.Need("Gear")!, nitro = lit.Need("Nitro")!;
        readonly Node[] figures = [.. lit.Need("Speed")!.Children];
        float untilRead;

        /// <summary>The figures of its last use are stale.</summary>
        public void Read() => untilRead = 0;

        public void Show()
        {
            needle.LocalAngles = new(0, 0, ScaleEnd - MathF.Min((engine?.Revs ?? 0) / FullScale, 1) * ScaleEnd * 2);
            float filled = car.getNOS() * nitro.Children.Count;
            for (int i = 0; i < nitro.Children.Count; i++) nitro.Children[i].Active = filled > i + 0.5f;
            Write(gear, engine is { Gear: > 0 and var chosen } ? strokes[chosen] : 0);
            untilRead -= Clock.Delta;
            if (untilRead > 0) return;
            untilRead = Reads;
            int speed = Math.Clamp((int)MathF.Round(car.getMoveComp()?.getFactionSpeed() ?? 0), 0, 999);
            for (int i = figures.Length - 1, rest = speed; i >= 0; i--, rest /= 10)
                Write(figures[i], rest > 0 || i == figures.Length - 1 ? strokes[rest % 10] : 0);
        }

        static void Write(Node figure, int shown)
        {
            for (int i = 0; i < figure.Children.Count; i++) figure.Children[i].Active = (shown >> i & 1) != 0;
        }
    }
}

namespace Overdrift.Gallery;

/// <summary>
/// Real drifts as a photographer beside the track sees them: the pictures of the loading screens are taken here (docs/pictures/make).
/// Keys 1 to 7 choose the track; when it is worth a picture, the world stands still.
/// </summary>
sealed class PostersScene : GalleryScene
{
    /// <summary>A poster: who drifts where, in which bend that is long enough, and where the photographer stands: metres ahead of the car and towards the outside of the bend.</summary>
    sealed record Poster(string Track, string Car, string Paint, int Bend, float Ahead, float Aside, int Face);

    /// <summary>In the order of the tracks' numbers.</summary>
    static readonly Poster[] posters =
    [
        new("Coast", "EMBRA", "#E8241A", 3, 8, 2.6f, 1), new("Town", "KESTRO", "#FFB000", 1, 7.6f, 2.8f, 6), new("Forest", "MZD", "#30BCA2", 1, 6.6f, 2.4f, 7),
        new("Canyon", "SOLINE", "#FF6A2A", 1, 7.2f, 2.6f, 6), new("City", "VEXYR", "#7A35E0", 1, 7.6f, 2.4f, 2), new("Snow", "BRONDO", "#1C58E8", 1, 8.2f, 2.4f, 2),
        new("Island", "NEONA", "#E62E6B", 2, 7.8f, 2.5f, 3),
    ];

    public override string Topic => World;

    public override void Build()
    {
        Showroom.Open();
        new Node("Photographer").Add<Photographer>();
    }

    public sealed class Photographer : Component
    {
        const float Height = 0.42f, Lens = 27, LookAside = -0.1f;
        /// <summary>A drift is worth a picture after so many seconds and so many degrees.</summary>
        const float Long = 0.8f, Sideways = 15;
        /// <summary>Seconds by which the two who chase the car are behind it, and how far to the side they drive.</summary>
        static readonly (float Late, float Aside)[] chasers = [(0.34f, 1.9f), (0.62f, -1.7f)];

        readonly List<(double Time, Vector3 Place, Quaternion Turn, Quaternion Slide)> way = [];
        readonly List<(Node Car, Node Smoke)> behind = [];
        Poster poster = posters[0];
        FreeDrive? race;
        Human? hand;
        float slides;
        int bends;

        /// <summary>The picture stands.</summary>
        public bool Ready { get; private set; }

        void Go(Poster wanted)
        {
            poster = wanted;
            race = new(Showroom.Tracks.Find(track => track._prefabName == poster.Track)!, Showroom.New(Showroom.Cars.Find(car => car._prefab == poster.Car)!));
        }

        public override void OnFrame()
        {
            for (int i = 0; i < posters.Length; i++)
                if (race == null && Input.WasPressed(Key.Digit1 + i)) Go(posters[i]);
            if (race is not { Ready: true } || Ready) return;
            if (hand == null) Prepare();
            hand!.Drive();
            var car = race.Car;
            Node root = car.getStaticPart()!.Parent!, body = car.getBody()!;
            way.Add((Clock.Now, root.Position, root.Rotation, body.LocalRotation));
            Follow();
            float angle = MathF.Abs(MathF.IEEERemainder(body.LocalAngles.Y, 360));
            slides = car._driftFlag ? slides + Clock.Delta : 0;
            if (slides < Long || angle < Sideways || ++bends < poster.Bend) return;
            Shoot(root, -MathF.Sign(MathF.IEEERemainder(body.LocalAngles.Y, 360)));
        }

        void Prepare()
        {
            hand = new(race!.Car);
            Paint(race.Car.getStaticPart()!.Parent!, poster.Paint, poster.Face);
            race.Car.getTarget()!.Get<RushShow>()?.Enabled = false;
            string[] cars = ["KESTRO", "MZD", "EMBRA", "BRONDO"], paints = ["#FFC414", "#F4F4F0", "#2FBF4E", "#E83428"];
            for (int i = 0; i < chasers.Length; i++)
            {
                int which = (i * 2 + posters.IndexOf(poster)) % cars.Length;
                var info = Showroom.New(Showroom.Cars.Find(c => c._prefab == cars[which])!);
                var chaser = CarHelper.createCarForRace(info._carModInfo, cars[which], isPlayerCar: true)!;
                Paint(chaser, paints[which], i + 5);
                var smoke = Assets.Create("Effect/Effect_Car_TaiHen", new Node("Smoke", chaser) { LocalPosition = new(0, 0.03f, -1.3f) })!;
                behind.Add((chaser, smoke));
            }
        }

        static void Paint(Node car, string paint, int face)
        {
            MeshView.Paint(car, TemplateReader.Vector4(paint), TemplateReader.Vector4("#F7F7F7"));
            SeatedDriver.Enter(car, face);
        }

        /// <summary>Those behind take the same way a moment later.</summary>
        void Follow()
        {
            for (int i = 0; i < behind.Count; i++)
            {
                var (late, aside) = chasers[i];
                int at = way.FindLastIndex(then => then.Time <= Clock.Now - late);
                if (at < 0) continue;
                var then = way[at];
                var car = behind[i].Car;
                (car.Position, car.Rotation) = (then.Place + Vector3.Transform(Vector3.UnitX, then.Turn) * aside, then.Turn);
                car.Need("balance/body")!.LocalRotation = then.Slide;
            }
        }

        void Shoot(Node car, int outside)
        {
            Ready = true;
            Clock.Scale = 0;
            var eye = new Node("Eye", Node) { Position = car.ToWorld(new(poster.Aside * outside, Height, poster.Ahead)) };
            eye.LookAt(car.ToWorld(new(poster.Aside * outside * LookAside, 1.0f, 0)));
            eye.Add(new Camera { FieldOfView = Lens, Near = 0.2f, Far = 2500, Depth = 5, Detail = 10, RadialBlur = 0.35f });
        }
    }
}

/*
 * Moves six cars along a road by one shared distance that grows at a constant speed, with no
 * driving simulated. Show replaces the road, but makes the cars and the camera only the first
 * time, so they carry on from track to track. Each frame reads the keys, puts the cars on the road
 * and then sets the camera from the first car, which also carries the effects. The list of tracks
 * serves other scenes too.
 */
namespace Overdrift.Gallery;

/// <summary>
/// Six cars drive along the middle of a track. Digits choose the track, the arrows move along it, Space lights the nitro,
/// D lets tyres smoke, C looks from elsewhere.
/// </summary>
public sealed class ParadeScene : GalleryScene
{
    /// <summary>All that the game has.</summary>
    public static string[] Tracks
    {
        get
        {
            // Opened here as well, so that whoever reads the list need not do it first. Open
            // therefore runs several times and has to bear that.
            Showroom.Open();
            return [.. Showroom.Tracks.Select(map => map._prefabName)];
        }
    }

    public override string Topic => World;

    public override void Build()
    {
        Showroom.Open();
        LayerManager.init();
        var parade = new Node("Parade").Add(new Parade());
        // Has to run before the first OnFrame, which relies on the road, the eye and the first car
        // that Show makes.
        parade.Show(Tracks[0]);
    }

    sealed class Parade : Component
    {
        const float Speed = 40;
        static readonly string[] cars = ["EMBRA", "KESTRO", "MZD"];
        static readonly string[] colors = ["#F0281C", "#1F7BFF", "#FFB300", "#18C06A", "#F3F5F8", "#8A3DF0"];
        /// <summary>
        /// Distances from the shared place, one entry per car. The first is the car that the camera
        /// follows. Each entry needs its own colour above, while the names repeat by remainder.
        /// </summary>
        static readonly (float Ahead, float Aside)[] grid = [(0, -1.2f), (9.5f, 2.9f), (14, -3), (22, 1.4f), (30, -1.8f), (42, 2.6f)];
        /// <summary>Behind, in front, beside, from a tower: place in the car's space and angle of view.</summary>
        static readonly (Vector3 Eye, Vector3 Target, float Angle)[] views =
        [
            (new(0, 2.05f, -5.4f), new(0, 0.9f, 6), 62), (new(2.9f, 1.15f, 4.6f), new(0, 0.55f, 0), 42),
            (new(3.1f, 1.5f, -4.2f), new(0, 0.55f, 0), 42), (new(-14, 16, -30), new(0, 0, 30), 60),
        ];

        readonly string[] tracks = Tracks;
        readonly List<Node> driving = [];
        readonly List<Node> effects = [];
        Road? road;
        Node eye = null!;
        int view;
        float place = 30;

        public void Show(string name)
        {
            road?.Track.Destroy();
            road = new(name, Node);
            // The cars and the eye hang from this component's node and not from the road, so they
            // outlive a change of track.
            if (driving.Count > 0) return;
            eye = new Node("Eye", Node);
            eye.Add(new Camera { Near = 0.25f, Far = 2500 });
            eye.Add<StepBlend>();
            for (int i = 0; i < grid.Length; i++) driving.Add(MakeCar(i));
        }

        Node MakeCar(int number)
        {
            string name = cars[number % cars.Length];
            // The first wheel by name; the folder must hold at least one, or First throws.
            string wheel = Directory.EnumerateFiles(Assets.FileOf($"Models/Car/{name}/wheel"), "*.glb").Order().First();
            var car = CarHelper.createCarForRace(new CarModInfo { _carShell = name, _carWheel = Path.GetFileNameWithoutExtension(wheel) }, name, isPlayerCar: number == 0)!;
            car.SetParent(Node);
            // Wheels are made for the left side.
            if (car.FindDeep("WheelFR") is { } frontRight) frontRight.LocalAngles = new(0, 0, 180);
            MeshView.Paint(car, TemplateReader.Vector4(colors[number]), TemplateReader.Vector4("#F7F7F7"));
            return car;
        }

        public override void OnFrame()
        {
            for (int i = 0; i < tracks.Length; i++)
                if (Input.WasPressed(Key.Digit1 + i)) Show(tracks[i]);
            if (Input.WasPressed(Key.C)) view = (view + 1) % views.Length;
            if (Input.WasPressed(Key.Up)) place += 150;
            if (Input.WasPressed(Key.Down)) place -= 150;
            if (Input.WasPressed(Key.Space)) Toggle("Effect/Effect_Car_weipeng", "Nos");
            if (Input.WasPressed(Key.D)) Toggle("Effect/Effect_Car_TaiHen", "WheelEffect/");
            place += Speed * Clock.Delta;
            // Before the eye is placed, because its position is taken from the first car; the
            // other way round it would lag by a frame's travel.
            for (int i = 0; i < driving.Count; i++) road!.Put(driving[i], place + grid[i].Ahead, grid[i].Aside);
            var (from, to, angle) = views[view];
            eye.Position = driving[0].ToWorld(from);
            eye.LookAt(driving[0].ToWorld(to));
            var camera = eye.Get<Camera>()!;
            // The wider angle and the blur belong to the view from behind, for as long as the
            // nitro effect is in the list. The other views keep their own angle without blur.
            bool nitro = view == 0 && effects.Any(e => e.Name.EndsWith("weipeng", StringComparison.Ordinal));
            (camera.FieldOfView, camera.RadialBlur) = nitro ? (74f, 1.72f) : (angle, 0f);
        }

        /// <summary>
        /// Works as a switch: if effects of this name are running they are removed, otherwise one
        /// is created at each of two points below the first car's Effect node, such as Nos1 and
        /// Nos2, or WheelEffect/1 and WheelEffect/2. A missing point is skipped. Finding them again
        /// depends on the created node bearing the last part of the template's path.
        /// </summary>
        void Toggle(string effect, string points)
        {
            string name = effect[(effect.LastIndexOf('/') + 1)..];
            var running = effects.FindAll(e => e.Name == name);
            effects.RemoveAll(running.Contains);
            foreach (var old in running) old.Destroy();
            if (running.Count > 0) return;
            for (int i = 1; i <= 2; i++)
                if (driving[0].FindDeep("Effect")?.Find($"{points}{i}") is { } point) effects.Add(Assets.Create(effect, point)!);
        }
    }
}

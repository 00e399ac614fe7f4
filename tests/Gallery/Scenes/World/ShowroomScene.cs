/*
 * Shows one painted car at a time and moves a camera on a circle around the origin. Visitor lists
 * the car folders and, at the start and on each press of Space, replaces the car with one from
 * MakeCar. MakeCar builds a car from shell and wheel templates and serves the stage cards as well.
 */
namespace Overdrift.Gallery;

/// <summary>A car in the garage's light. The arrows walk around it, Space shows the next car.</summary>
sealed class ShowroomScene : GalleryScene
{
    public override string Topic => World;

    public override void Build()
    {
        Assets.Create("GarageObj/Showroom");
        new Node("Eye").Add<Visitor>();
    }

    /// <summary>A car with the first of its wheels.</summary>
    public static Node MakeCar(string name)
    {
        var car = Assets.Create($"Car/{name}/shell/{name}")!;
        string first = Path.GetFileNameWithoutExtension(Directory.EnumerateFiles(Assets.FileOf($"Models/Car/{name}/wheel"), "*.glb").Order().First());
        foreach (string wheel in (string[])["WheelFL", "WheelFR", "WheelBL", "WheelBR"]) Assets.Create($"Car/{name}/wheel/{first}", car.FindDeep(wheel)!);
        // Wheels are made for the left side; the model turns only the rear one.
        car.FindDeep("WheelFR")!.LocalAngles = new(0, 0, 180);
        // A caller that wants the car on another layer has to set it afterwards, as the stage
        // cards do.
        car.SetLayer(Layers.Number("ShowCar"));
        return car;
    }

    sealed class Visitor : Component
    {
        const float Speed = 60, Away = 7, Height = 1.7f;
        static readonly Vector4[] colors = [.. new[] { "#E0241C", "#2AA7E0", "#FFB300", "#F3F5F8", "#18A860", "#8A3DF0" }.Select(TemplateReader.Vector4)];

        /// <summary>
        /// Folders without wheels are left out, since MakeCar needs one. True sorts last, so the
        /// descending order puts EMBRA first; the rest follow by name.
        /// </summary>
        readonly string[] cars = [.. Directory.EnumerateDirectories(Assets.FileOf("Models/Car")).Where(d => Directory.Exists(Path.Combine(d, "wheel"))).Select(d => Path.GetFileName(d)!).OrderByDescending(d => d == "EMBRA").ThenBy(d => d)];
        /// <summary>
        /// Next counts up before it reads, so the first car has index 0.
        /// </summary>
        int shown = -1;
        Node? car;

        /// <summary>Degrees round the car.</summary>
        public float Angle { get; set; } = 35;

        public override void OnStart()
        {
            Node.Add(new Camera { FieldOfView = 36, Detail = 10, Near = 0.2f });
            Next();
        }

        void Next()
        {
            car?.Destroy();
            // The count only grows and wraps separately for cars and colours: with eight cars, the
            // ninth showing would be car 0 in colour 8 % 6 = 2.
            car = MakeCar(cars[++shown % cars.Length]);
            MeshView.Paint(car, colors[shown % colors.Length], TemplateReader.Vector4("#F7F7F7"));
        }

        public override void OnFrame()
        {
            if (Input.WasPressed(Key.Space)) Next();
            if (Input.IsDown(Key.Left)) Angle += Speed * Clock.Delta;
            if (Input.IsDown(Key.Right)) Angle -= Speed * Clock.Delta;
            // Radians from degrees: the starting 35 puts the eye at about (4.0, 1.7, 5.7).
            var (sin, cos) = MathF.SinCos(Angle / Maths.Degrees);
            Node.Position = new(sin * Away, Height, cos * Away);
            Node.LookAt(new(0, 0.55f, 0));
        }
    }
}

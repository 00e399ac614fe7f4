namespace Overdrift.Gallery;

/// <summary>A car slides through a bend: the pictures of the loading screen are taken here. Keys 1 and 2 choose one.</summary>
sealed class PostersScene : GalleryScene
{
    sealed record Poster(string Track, float Place, string Car, string Color, float Slide);

    static readonly Poster[] posters =
    [
        new("Town", 56, "EMBRA", "#F0281C", 38),
        new("City", 192.5f, "KESTRO", "#FFB300", -40),
    ];

    /// <summary>The car stands still here.</summary>
    const float SmokeAtSpeed = 100;

    public override string Topic => World;

    public override void Build()
    {
        TemplateReader.AddComponents(typeof(CarHelper).Assembly);
        new Node("Posters").Add<Changer>();
    }

    sealed class Changer : Component
    {
        Node? scene;

        public override void OnStart() => Show(posters[0]);

        void Show(Poster poster)
        {
            scene?.Destroy();
            scene = new Node("Scene", Node);
            var road = new Node("Road", scene);
            new Road(poster.Track, scene).Put(road, poster.Place);
            var car = ShowroomScene.MakeCar(poster.Car);
            car.SetParent(road, keepWorldPose: false);
            car.SetLayer(0);
            car.LocalAngles = new(0, poster.Slide, 0);
            MeshView.Paint(car, TemplateReader.Vector4(poster.Color), TemplateReader.Vector4("#F7F7F7"));
            foreach (string wheel in (string[])["WheelFL", "WheelFR"]) car.FindDeep(wheel)!.LocalAngles += new Vector3(0, -poster.Slide * 0.45f, 0);
            foreach (string wheel in (string[])["WheelBL", "WheelBR"])
                for (float behind = 2.2f; behind < 9; behind += 2)
                {
                    var smoke = Assets.Create("Effect/Effect_Car_TaiHen", new Node("Smoke", scene) { Position = car.FindDeep(wheel)!.Position - road.Forward * behind - Vector3.UnitY * 0.3f })!;
                    smoke.GetBelow<Particles>()!.Rate = SmokeAtSpeed;
                }

            var eye = new Node("Eye", road) { LocalPosition = new(MathF.Sign(poster.Slide) * 1.5f, 0.8f, 6.1f) };
            eye.LookAt(road.ToWorld(new(0, 1.3f, 0)));
            eye.Add(new Camera { FieldOfView = 46, Near = 0.2f, Far = 2500 });
        }

        public override void OnFrame()
        {
            for (int i = 0; i < posters.Length; i++)
                if (Input.WasPressed(Key.Digit1 + i)) Show(posters[i]);
        }
    }
}

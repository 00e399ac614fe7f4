using System.Numerics;

namespace Overdrift.Gallery;

/// <summary>
/// The pictures on the stages' cards are taken here, by content/Sprites/Stages/take: two places of each track in map_data.csv, "city"
/// and "city-2". The right arrow key shows the next one.
/// </summary>
sealed class StageCardsScene : GalleryScene
{
    /// <summary>Shares of the lap at which a track looks best.</summary>
    static readonly Dictionary<string, float[]> places = new()
    {
        ["Town"] = [0.07f, 0.178f], ["Forest"] = [0.74f, 0.265f], ["Canyon"] = [0.3f, 0.65f], ["City"] = [0.82f, 0.139f], ["Snow"] = [0.59f, 0.225f],
    };
    static readonly float[] usual = [0.075f, 0.65f];
    const float Height = 2.6f;

    /// <summary>Metres ahead of the eye and to the right.</summary>
    static readonly (string Car, string Color, float Ahead, float Aside)[] field =
        [("EMBRA", "#F0281C", 10.5f, -2.4f), ("KESTRO", "#FFB300", 15.5f, 2.2f), ("VEXYR", "#22C3B5", 23, -1.2f), ("BRONDO", "#2F6BFF", 31, 3)];

    public override string Topic => World;

    public override void Build()
    {
        Showroom.Open();
        new Node("Cards").Add<Changer>();
    }

    sealed class Changer : Component
    {
        readonly (string Track, float Place)[] shots = [.. ParadeScene.Tracks.SelectMany(track => places.GetValueOrDefault(track, usual).Select(place => (track, place)))];
        int shown;
        Node? scene;

        public override void OnStart() => Show(shots[0]);

        public override void OnFrame()
        {
            if (Input.WasPressed(Key.Right)) Show(shots[++shown % shots.Length]);
        }

        void Show((string Track, float Place) shot)
        {
            scene?.Destroy();
            scene = new Node("Scene", Node);
            var road = new Road(shot.Track, scene);
            float from = shot.Place * road.Length;
            foreach (var (name, color, ahead, aside) in field)
            {
                var car = ShowroomScene.MakeCar(name);
                car.SetLayer(0);
                car.SetParent(scene);
                road.Put(car, from + ahead, aside);
                MeshView.Paint(car, TemplateReader.Vector4(color), TemplateReader.Vector4("#F7F7F7"));
            }
            var eye = new Node("Eye", scene) { Position = road.At(from).Place + Vector3.UnitY * Height };
            eye.LookAt(road.At(from + 24).Place + Vector3.UnitY * 0.2f);
            eye.Add(new Camera { FieldOfView = 50, Near = 0.25f, Far = 2500, Detail = 3 });
        }
    }
}

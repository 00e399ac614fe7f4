using System.Numerics;

namespace Overdrift.Gallery;

/// <summary>The pictures on the stages' cards are taken here, by content/Sprites/Stages/take. The right arrow key shows the next one.</summary>
sealed class StageCardsScene : GalleryScene
{
    /// <param name="Place">Share of the lap.</param>
    sealed record Shot(string Track, float Place, float Height = 2.6f, float Aside = 0);

    static readonly Shot[] shots =
    [
        new("Coast", 0.075f), new("Coast", 0.65f), new("Town", 0.07f), new("Town", 0.178f), new("Forest", 0.74f), new("Forest", 0.265f),
        new("Canyon", 0.3f), new("Canyon", 0.65f), new("City", 0.82f), new("City", 0.139f), new("Snow", 0.59f), new("Snow", 0.225f),
    ];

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
        int shown;
        Node? scene;

        public override void OnStart() => Show(shots[0]);

        public override void OnFrame()
        {
            if (Input.WasPressed(Key.Right)) Show(shots[++shown % shots.Length]);
        }

        void Show(Shot shot)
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
            var eye = new Node("Eye", scene) { Position = road.At(from, shot.Aside).Place + Vector3.UnitY * shot.Height };
            eye.LookAt(road.At(from + 24).Place + Vector3.UnitY * 0.2f);
            eye.Add(new Camera { FieldOfView = 50, Near = 0.25f, Far = 2500, Detail = 3 });
        }
    }
}

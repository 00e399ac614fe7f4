namespace Overdrift.Gallery;

/// <summary>Tracks side by side, each at its finest place. Digits show one of them from a driver's eyes, all the way round.</summary>
sealed class FlightScene : GalleryScene
{
    public override void Build()
    {
        Showroom.Open();
        new Node("Flight").Add<Photographer>();
    }

    sealed class Photographer : Component
    {
        const int Places = 12, OnSheet = 6;
        /// <summary>The finest places, as a share of the lap.</summary>
        static readonly Dictionary<string, float> finest = new() { ["Town"] = 0.178f, ["Forest"] = 0.265f, ["Canyon"] = 0.295f, ["City"] = 0.139f, ["Snow"] = 0.59f, ["Island"] = 0.35f };
        const float UsuallyFinest = 0.202f;

        /// <summary>Who drives ahead in the pictures of the first sheet: metres ahead and to the right.</summary>
        static readonly (string Car, float Ahead, float Aside)[] rivals = [("EMBRA", 8.5f, -1.6f), ("KESTRO", 14, 2.6f), ("BRONDO", 23, -3)];

        readonly string[] tracks = ParadeScene.Tracks;
        ContactSheet? sheet;

        public override void OnStart()
        {
            sheet = new(3, 2);
            foreach (string track in tracks.Take(OnSheet)) Fly(track, [finest.GetValueOrDefault(track, UsuallyFinest)], _ => track, rivals);
        }

        public override void OnFrame()
        {
            for (int i = 0; i < tracks.Length; i++)
            {
                if (!Input.WasPressed(Key.Digit1 + i)) continue;
                sheet?.Destroy();
                sheet = new(4, 3);
                Fly(tracks[i], Enumerable.Range(0, Places).Select(p => p / (float)Places), place => $"{place:0.00}", []);
            }
        }

        void Fly(string name, IEnumerable<float> places, Func<float, string> label, (string Car, float Ahead, float Aside)[] others)
        {
            var road = new Road(name, Node);
            var eye = new Node("Eye", road.Track).Add(new Camera { FieldOfView = 62, Near = 0.25f, Far = 2500 });
            foreach (float place in places)
            {
                float distance = place * road.Length;
                foreach (var (car, ahead, aside) in others)
                {
                    var driven = ShowroomScene.MakeCar(car);
                    driven.SetLayer(0);
                    driven.SetParent(road.Track);
                    road.Put(driven, distance + ahead, aside);
                }
                eye.Node.Position = road.At(distance).Place + Vector3.UnitY * 2.05f;
                eye.Node.LookAt(road.At(distance + 14).Place + Vector3.UnitY * 1.4f);
                sheet!.Take(eye, label(place));
            }
            road.Track.Destroy();
        }
    }
}

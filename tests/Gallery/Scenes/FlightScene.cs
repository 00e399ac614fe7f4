namespace Overdrift.Gallery;

/// <summary>All tracks side by side, each at its finest place. Keys 1 to 6 show one of them from a driver's eyes, all the way round.</summary>
sealed class FlightScene : GalleryScene
{
    public override void Build()
    {
        TemplateReader.AddComponents(typeof(CarHelper).Assembly);
        new Node("Flight").Add<Photographer>();
    }

    sealed class Photographer : Component
    {
        const int Places = 12;
        const float Above = 3;
        /// <summary>The finest place of each track, as a share of the lap.</summary>
        static readonly (string Track, float Place)[] tracks = [("Coast", 0.225f), ("Town", 0.13f), ("Forest", 0.26f), ("Canyon", 0.57f), ("City", 0.15f), ("Snow", 0.1f)];

        /// <summary>Who drives ahead in the pictures of the first sheet: metres ahead and to the right.</summary>
        static readonly (string Car, float Ahead, float Aside)[] rivals = [("EMBRA", 8.5f, -1.6f), ("KESTRO", 14, 2.6f), ("BRONDO", 23, -3)];

        ContactSheet? sheet;
        Waypoint[] way = [];

        public override void OnStart()
        {
            sheet = new(3, 2);
            foreach (var (track, place) in tracks) Fly(track, [place], _ => track, rivals);
        }

        public override void OnFrame()
        {
            for (int i = 0; i < tracks.Length; i++)
            {
                if (!Input.WasPressed(Key.Digit1 + i)) continue;
                sheet?.Destroy();
                sheet = new(4, 3);
                Fly(tracks[i].Track, Enumerable.Range(0, Places).Select(p => p / (float)Places), place => $"{place:0.00}", []);
            }
        }

        void Fly(string name, IEnumerable<float> places, Func<float, string> label, (string Car, float Ahead, float Aside)[] others)
        {
            var track = Assets.Create($"Environment/{name}", Node)!;
            track.Find("MainCamera")?.Destroy();
            way = WayFile.Read(new MemoryStream(Assets.Read($"Way/{name}")!))[0];
            var eye = new Node("Eye", track).Add(new Camera { FieldOfView = 62, Near = 0.25f, Far = 2500 });
            foreach (float place in places)
            {
                float distance = place * way[0].LengthToWayEnd;
                var (from, to) = (OnRoad(distance), OnRoad(distance + 14));
                foreach (var (car, ahead, aside) in others) Drive(car, distance + ahead, aside).SetParent(track);
                eye.Node.Position = from + Vector3.UnitY * 2.05f;
                eye.Node.LookAt(to + Vector3.UnitY * 1.4f);
                sheet!.Take(eye, label(place));
            }
            track.Destroy();
        }

        Node Drive(string name, float distance, float aside)
        {
            var (here, next) = (OnRoad(distance), OnRoad(distance + 2));
            var car = ShowroomScene.MakeCar(name);
            car.SetLayer(0);
            car.Rotation = Maths.LookAlong(next - here, Vector3.UnitY);
            car.Position = here + car.Right * aside;
            return car;
        }

        Vector3 OnRoad(float distance)
        {
            int i = 0;
            while (distance > way[i % way.Length].Length) distance -= way[i++ % way.Length].Length;
            var (here, next) = (way[i % way.Length], way[(i + 1) % way.Length]);
            var place = Vector3.Lerp(here.Position, next.Position, distance / Math.Max(here.Length, 0.01f));
            // Jumps are no part of the way.
            return CollisionWorld.Ray(place + Vector3.UnitY * Above, -Vector3.UnitY, Above * 2, LayerManager.MASK_ALL_ROAD, out var road) ? road.Point : place;
        }
    }
}

namespace Overdrift.Gallery;

/// <summary>
/// All cars in the sun, from ahead and from behind. Keys 1 to 3 choose how finely they are drawn: as in the garage, as the player's own in a race,
/// as a rival. C shows them from where a player sees them all race long, and A from there in a drift with wheels steered against it, from ahead and from below.
/// F fits the next parts, P takes the next paint, T goes to the next track. M shows what a mirror has of them.
/// </summary>
sealed class LineupScene : GalleryScene
{
    public override string Topic => World;

    public override void Build()
    {
        Showroom.Open();
        Launcher.StartLoaded(() => new Node("Lineup").Add<Photographer>());
    }

    sealed class Photographer : Component
    {
        const float Place = 80.2f;
        /// <summary>How a chased car is turned, and how far it is thrown over.</summary>
        static readonly (float Turn, float Roll)[] sides = [(0, 0), (40, 0), (-40, 0), (90, 0), (180, 0), (20, 100)];
        const int Grades = 3, Paints = 3;
        /// <summary>Makes the close, the race and the far version appear at the photographer's distance.</summary>
        static readonly float[] details = [10, 1.5f, 0.4f];

        ContactSheet? sheet;
        Node road = null!;
        Camera eye = null!;
        int level, parts, paint, side, track, mirror;
        Road? place;
        bool chases;

        public override void OnStart()
        {
            road = new Node("Road", Node);
            Travel();
            eye = new Node("Eye", road).Add(new Camera { Near = 0.2f, Far = 2500 });
            Photograph(0, false);
        }

        public override void OnFrame()
        {
            for (int i = 0; i < details.Length; i++)
                if (Input.WasPressed(Key.Digit1 + i)) Photograph(i, chases);
            if (Input.WasPressed(Key.C)) Photograph(level, !chases);
            if (Input.WasPressed(Key.F)) Again(ref parts, Grades + 1);
            if (Input.WasPressed(Key.P)) Again(ref paint, Paints);
            if (Input.WasPressed(Key.A)) Again(ref side, sides.Length);
            if (Input.WasPressed(Key.M)) Again(ref mirror, 2);
            if (!Input.WasPressed(Key.T)) return;
            track = (track + 1) % ParadeScene.Tracks.Length;
            Travel();
            Photograph(level, chases);
        }

        void Travel()
        {
            place?.Track.Destroy();
            place = new(ParadeScene.Tracks[track], Node);
            place.Put(road, Place);
        }

        void Again(ref int choice, int choices)
        {
            choice = (choice + 1) % choices;
            Photograph(level, chases);
        }

        void Photograph(int newLevel, bool fromBehind)
        {
            (level, chases) = (newLevel, fromBehind);
            sheet?.Destroy();
            var cars = DaoManager.Instance._mountDao._playerls.Values;
            int columns = (int)MathF.Ceiling(MathF.Sqrt(cars.Count));
            sheet = new(columns, (cars.Count + columns - 1) / columns);
            eye.Detail = details[level] * (chases ? 0.5f : 1);    // it stands half as far away
            eye.FieldOfView = chases ? 34 : 22;
            eye.Node.LocalPosition = chases ? new(0, 2.05f, -5.4f) : new(0, 1.6f, -12);
            eye.Node.LookAt(road.ToWorld(new(0, chases ? 0.8f : 0.85f, 0)));
            foreach (var car in cars)
            {
                Node[] shown = chases ? [Park(car, 0, sides[side].Turn, sides[side].Roll)] : [Park(car, -2.45f, 146), Park(car, 1.75f, -34)];
                sheet.Take(eye, car._text);
                foreach (var node in shown) node.Destroy();
            }
        }

        Node Park(MountData data, float aside, float turn, float roll = 0)
        {
            var fitted = BusinessManager.Instance._mountBiz.carInfo(data)!._carModInfo.cloneSelf();
            if (paint > 0) fitted._carShell += $"({paint + 1})";
            if (parts > 0)
                (fitted._carSpoiler, fitted._carEmpennage, fitted._carAirport, fitted._carAirModel) = ($"lip_{parts}", $"wing_{parts}", $"intake_{parts}", $"splitter_{parts}");
            var car = mirror > 0 ? Mirrored(fitted, data._prefab) : CarHelper.createCarForRace(fitted, data._prefab, isPlayerCar: true)!;
            car.SetParent(road, keepWorldPose: false);
            if (roll > 0 && car.GetAll<GroundShade>() is [var shade, ..]) shade.Strength = 0;
            if (mirror == 0) SeatedDriver.Enter(car, data._mountID % 7 + 1);
            if (chases && roll == 0 && MathF.Abs(turn) < 90) new CarWheel(car.Find("balance/body")!).wheelUpdate(0, true, turn, 1);
            (car.LocalPosition, car.LocalAngles) = (new(aside, roll > 0 ? 1 : 0, 0), new(0, turn, roll));
            return car;
        }

        static Node Mirrored(CarModInfo parts, string folder)
        {
            CarHelper._prefabPath = folder;
            var car = CarHelper.createCarBaseMirror(parts)!;
            CarHelper.addCarShadow(new(), car);
            return car;
        }
    }
}

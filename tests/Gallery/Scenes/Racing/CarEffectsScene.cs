namespace Overdrift.Gallery;

/// <summary>Effects that no rule of the game asks for yet, on a car that drives itself: each button switches one, the last changes the ground.</summary>
sealed class CarEffectsScene : GalleryScene
{
    public override void Build()
    {
        Showroom.Open();
        var race = new FreeDrive(Showroom.Tracks[0], Showroom.New(Showroom.Cars[5]));
        new Node("Effects").Add(new Effects(race));
    }

    sealed class Effects(FreeDrive race) : Component
    {
        static readonly RoadType[] grounds = [RoadType.Normal, RoadType.Sand, RoadType.Water];

        readonly List<ArtBase> all = [];

        public override void OnFrame()
        {
            if (!race.Ready || all.Count > 0) return;
            NotificationCenter.getInstance().notify(Event.AUTO_DRIVE, true);
            var (car, art) = (race.Car.getStaticPart()!, race.Car._art!);
            all.AddRange([new Smoke(car, art), new BlueFire(car, art), new TireMaskSand(car, art), new Explode(car, art), new Flashing(car, art), new FlashingExplode(car, art),
                new TeslaLighting(car, art), new TipArrow(car, art), new ACCProtect(car, art), new Disturb(car, art)]);
            var board = new Board("Effects", overScene: true);
            for (int i = 0; i < all.Count; i++)
            {
                var (effect, isOn) = (all[i], false);
                board.Button(effect.GetType().Name, 40, 76 + i * 48, 180, 42, () => effect.playParticle(isOn = !isOn, ArtPlayMode.Normal));
            }
            board.Button("Ground", 40, 76 + all.Count * 48, 180, 42, () => art._roadType = grounds[(Array.IndexOf(grounds, art._roadType) + 1) % grounds.Length]);
        }

        public override void OnStep()
        {
            foreach (var effect in all) effect.loop(Clock.Delta);
        }
    }
}

namespace Overdrift.Gallery;

/// <summary>
/// A ladder race in which every item can be had at once: 1 to 0 give it to the player's car, with Shift to the one behind.
/// It is used two seconds later. G makes the car a ghost, R lets it rage. The car drives itself.
/// </summary>
sealed class ItemsScene : GalleryScene
{
    public override void Build() => Launcher.StartLoaded(() => XTool.DelayCall(0.1f, () =>
    {
        RandomUtil.Repeat(3);
        var race = LadderRace.SetUp(1);
        // In the middle of the field there is somebody to aim at.
        race._playerInfo._maxSpeed *= 0.85f;
        BusinessManager.Instance._raceBiz.enterRace(race);
        var giver = new Node("Giver");
        giver.Keep();
        giver.Add(new Giver());
    }));

    sealed class Giver : Component
    {
        /// <summary>Long enough to see whom an item aims at.</summary>
        const float Wait = 2;
        readonly List<(ItemBase Item, float At)> given = [];
        RaceControllerBase? race;

        public override void OnFrame()
        {
            race ??= Scenes.FindAll<Just4Test>().FirstOrDefault()?.controller;
            if (race?.getPlayerCar() is not CarPlayer player || race.getPauseState() != 0) return;
            player._isAutoDrive = true;
            for (int i = 0; i < ItemBox._itemTypeList.Length; i++)
                if (Input.WasPressed(i == 9 ? Key.Digit0 : Key.Digit1 + i)) Give(ItemBox._itemTypeList[i], Input.IsDown(Key.LeftShift) ? Behind(player) : player);
            if (Input.WasPressed(Key.G)) player.addBuff(new BuffGhost());
            if (Input.WasPressed(Key.R)) player.addBuff(new BuffRage());
            for (int i = given.Count - 1; i >= 0; i--)
                if (race._eclipseTime >= given[i].At)
                {
                    given[i].Item.use();
                    given.RemoveAt(i);
                }
        }

        /// <summary>The leader, when there is nobody behind.</summary>
        CarBase Behind(CarBase player)
        {
            var cars = race!.getCars();
            return cars[(cars.IndexOf(player) + 1) % cars.Count];
        }

        void Give(int id, CarBase car)
        {
            if (ItemPool.Instance.pickEmptyItem(id)?.pick(car, race!) is { } item) given.Add((item, race!._eclipseTime + Wait));
        }
    }
}

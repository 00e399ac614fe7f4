/*
 * Keeps one node through the career that fills the main scene with race buttons each time that
 * scene comes up. OnFrame compares the scene number with the last one seen and calls Offer, which
 * lays a button for each stage and each licence level.
 */
namespace Overdrift.Gallery;

/// <summary>Every stage of the career and every driving test, raced with all screens. Tab lets the car drive itself.</summary>
sealed class StagesScene : GalleryScene
{
    public override void Build() => Career.Start(() =>
    {
        var reception = new Node("Reception");
        reception.Keep();
        reception.Add<Reception>();
    });

    /// <summary>Offers all races whenever no race is on.</summary>
    sealed class Reception : Component
    {
        const int Columns = 6, Width = 168, Height = 54, Gap = 8, Left = 44, Top = 110;

        int shown = -1, placed;
        bool drivesItself;

        static RaceBiz races => BusinessManager.Instance._raceBiz;

        public override void OnFrame()
        {
            // The flag is flipped inside the call, so the message carries the new value; Offer
            // resets it, so the next Tab sends true.
            if (Input.WasPressed(Key.Tab)) NotificationCenter.getInstance().notify(Event.AUTO_DRIVE, drivesItself = !drivesItself);
            if (shown == Scenes.Current) return;
            shown = Scenes.Current;
            if (shown == (int)SceneType.MAINSCENE) Offer();
        }

        void Offer()
        {
            (placed, drivesItself) = (0, false);
            var board = new Board("Stages");
            foreach (var stage in DaoManager.Instance._stageDao._stageList)
                Offer(board, $"{stage._stageID} {stage._competitionType}", () => races.initRace(stage._stageID));
            foreach (byte level in DaoManager.Instance._licenseDao._licenseMap.Keys) Offer(board, $"Licence {level}", () => races.initLicense(level));
        }

        /// <summary>
        /// The race is built on the press, not while the grid is laid. With placed at 7 the button
        /// gets column 1 and row 1, at 220, 172.
        /// </summary>
        void Offer(Board board, string name, Func<RaceData?> race)
        {
            int column = placed % Columns, row = placed++ / Columns;
            board.Button(name, Left + column * (Width + Gap), Top + row * (Height + Gap), Width, Height, () => races.enterRace(race()));
        }
    }
}

namespace Overdrift.Gallery;

/// <summary>Pick a car, then a track, and drive laps.</summary>
sealed class DriveScene : GalleryScene
{
    const int Left = 40, Width = 1056, CarsTop = 130, TracksTop = 330, Height = 52, Gap = 8;

    public override void Build()
    {
        Showroom.Open();
        var page = new Node("Page");
        var board = new Board("Drive", page);
        var chosen = Showroom.Cars[0];
        var name = board.Write("Chosen", chosen._text, Left, CarsTop + 80, Width, 50, 40);
        Row(board, CarsTop, Showroom.Cars, car => car._text, car => name.text = (chosen = car)._text);
        Row(board, TracksTop, Showroom.Tracks, track => track._prefabName, track => Loop.AtFrameEnd(() => Start(page, track, chosen)));
        board.Write("Keys", """
            ← → or A D   steer          Space   drift          ↑ or W   nitro          R   back to the track
            C   view from inside          Tab   a good driver takes over          P   the car drives itself          T   tyres in the way
            """, Left, 480, Width, 90, 20);
    }

    static void Row<T>(Board board, int top, List<T> all, Func<T, string> name, Action<T> clicked)
    {
        float step = (Width + Gap) / (float)all.Count;
        for (int i = 0; i < all.Count; i++)
        {
            var one = all[i];
            board.Button(name(one), Left + i * step, top, step - Gap, Height, () => clicked(one));
        }
    }

    static void Start(Node page, MapData track, MountData car)
    {
        page.Destroy();
        new Node("Driver").Add(new Driver(new(track, Showroom.New(car))));
    }
}

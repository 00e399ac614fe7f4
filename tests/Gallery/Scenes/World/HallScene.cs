/*
 * Tours the lobby's hall once the launcher has loaded the data. OnStart builds the list of stops,
 * creates the main scene manager and the label, and shows the first stop; from then on OnFrame
 * steps through stops and cars. A stop joins a view with a move of the camera rig, and the car is
 * changed apart from it.
 */
namespace Overdrift.Gallery;

/// <summary>
/// The lobby's hall as its screens see it: left and right choose the screen, up and down the car, the mouse turns and walks,
/// the wheel goes nearer.
/// </summary>
sealed class HallScene : GalleryScene
{
    public override string Topic => World;

    public override void Build() => Launcher.StartLoaded(static () => new Node("Tour").Add<HallTour>());
}

/// <summary>Goes through all places that the hall's camera knows.</summary>
public sealed class HallTour : Component
{
    (string Name, HallView View, Action<CameraManager> Go)[] stops = null!;
    MainSceneManager hall = null!;
    int stop;
    /// <summary>
    /// Used as a key into _playerls and wrapped between 0 and count - 1, so the keys must run from
    /// 0 without gaps.
    /// </summary>
    short car = 5;
    Text name = null!;

    public override void OnStart()
    {
        // A move belongs to the stop that is arrived at, from either side: going left runs that
        // stop's own move, not the reverse of the last one. Tuning changes only the view.
        stops =
        [
            ("Lobby", HallView.Lobby, far), ("Ladder", HallView.Ladder, far), ("Garage", HallView.Garage, far),
            ("Near", HallView.Workshop, static rig => rig.cameraFromFarToNear()), ("Tuning", HallView.Tuning, static _ => { }),
            ("Workshop", HallView.Paint, static rig => rig.modViewIn()), ("Paint", HallView.Paint, static rig => rig.skinModelIn()),
            ("Wheels", HallView.Wheels, static rig => rig.wheelModelIn()), ("Intake", HallView.Intake, static rig => rig.airportModelIn()),
            ("Splitter", HallView.Splitter, static rig => rig.airModelModelIn()), ("Wing", HallView.Wing, static rig => rig.empennageModelIn()),
            ("Lip", HallView.Lip, static rig => rig.spoilerModelIn()), ("Back", HallView.Workshop, static rig => rig.modViewOut()),
        ];
        // Must come before show(), which needs the manager for the car and for its camera rig.
        hall = MainSceneManager.Create();
        NotificationCenter.getInstance().notify(Event.ADD_GROUND_GLASS, null);
        var screen = new Node("Screen");
        screen.Add(new Canvas());
        var label = new Node("Stop", screen);
        UiRect.Of(label).Place(24, 16, 400, 44);
        name = label.Add(new Text { Size = 28, Lean = true, Align = TextAlign.Left });
        show();
    }

    static void far(CameraManager rig) => rig.cameraFromNearToFar();

    void show()
    {
        showCar();
        arrive();
    }

    /// <summary>Each with a wing, so that its place is seen too.</summary>
    void showCar()
    {
        var (row, rules) = (DaoManager.Instance._mountDao._playerls[car], BusinessManager.Instance._mountBiz);
        // Starts from the ids that the rules give and replaces three of them; the wing runs from 1
        // to 3, so car 5 gets 5 % 3 + 1 = 3.
        var parts = rules.getCarModIds(car);
        (parts._carShell, parts._carWheel, parts._carEmpennage) = (row._shellList[0], row._wheelList[0], (short)(car % 3 + 1));
        hall.changeMainSceneCar(rules.getCarInfo(car, parts));
    }

    void arrive()
    {
        hall.View = stops[stop].View;
        stops[stop].Go(hall._cameraManager!);
        name.text = stops[stop].Name;
    }

    public override void OnFrame()
    {
        int way = (Input.WasPressed(Key.Right) ? 1 : 0) - (Input.WasPressed(Key.Left) ? 1 : 0);
        if (way != 0)
        {
            // Adding the length keeps the remainder from going negative: left from stop 0 is (0 -
            // 1 + 13) % 13 = 12, the last stop.
            stop = (stop + way + stops.Length) % stops.Length;
            arrive();
        }
        int next = (Input.WasPressed(Key.Down) ? 1 : 0) - (Input.WasPressed(Key.Up) ? 1 : 0), count = DaoManager.Instance._mountDao._playerls.Count;
        if (next == 0) return;
        car = (short)((car + next + count) % count);
        // Without arrive(), so the new car appears at the current stop and the rig's move does not
        // run again.
        showCar();
    }

    public override void OnDestroyed() => hall.recycle();
}

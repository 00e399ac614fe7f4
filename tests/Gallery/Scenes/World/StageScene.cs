/*
 * Walks through the views of the lobby's stage after the launcher has loaded the data. OnStart
 * prepares the stops, the main scene manager and a label, then shows car and stop together. Later
 * the arrow keys change one or the other: arrive() sets the view, starts the rig's move and writes
 * the name, while showCar() hands the manager a newly fitted car. The manager is recycled when the
 * tour is destroyed.
 */
namespace Overdrift.Gallery;

/// <summary>
/// The lobby's stage as its screens see it: left and right choose the screen, up and down the car, the mouse turns and walks,
/// the wheel goes nearer.
/// </summary>
sealed class StageScene : GalleryScene
{
    public override string Topic => World;

    public override void Build() => Launcher.StartLoaded(static () => new Node("Tour").Add<StageTour>());
}

/// <summary>Goes through all places that the stage's camera knows.</summary>
public sealed class StageTour : Component
{
    (string Name, StageView View, Action<CameraManager> Go)[] stops = null!;
    MainSceneManager stage = null!;
    int stop;
    /// <summary>
    /// Key of the shown car in _playerls. OnFrame wraps it by the count, which works only while the
    /// keys are 0 to count - 1.
    /// </summary>
    short car = 5;
    Text name = null!;

    public override void OnStart()
    {
        // Each entry holds the move into that stop, and the same move runs whether it is reached
        // from the left or from the right. An empty one leaves the rig to the view alone.
        stops =
        [
            ("Lobby", StageView.Lobby, far), ("Ladder", StageView.Ladder, far), ("Garage", StageView.Garage, far),
            ("Near", StageView.Workshop, static rig => rig.cameraFromFarToNear()), ("Tuning", StageView.Tuning, static _ => { }),
            ("Workshop", StageView.Paint, static rig => rig.modViewIn()), ("Paint", StageView.Paint, static rig => rig.skinModelIn()),
            ("Wheels", StageView.Wheels, static rig => rig.wheelModelIn()), ("Intake", StageView.Intake, static rig => rig.airportModelIn()),
            ("Splitter", StageView.Splitter, static rig => rig.airModelModelIn()), ("Wing", StageView.Wing, static rig => rig.empennageModelIn()),
            ("Lip", StageView.Lip, static rig => rig.spoilerModelIn()), ("Back", StageView.Workshop, static rig => rig.modViewOut()),
        ];
        // The manager has to exist before show() at the end, which passes it the car and uses its
        // camera rig.
        stage = MainSceneManager.Create();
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
        // The other parts stay as the rules give them; only shell, wheels and wing are replaced.
        // Car 4 gets wing 4 % 3 + 1 = 2.
        var parts = rules.getCarModIds(car);
        (parts._carShell, parts._carWheel, parts._carEmpennage) = (row._shellList[0], row._wheelList[0], (short)(car % 3 + 1));
        stage.changeMainSceneCar(rules.getCarInfo(car, parts));
    }

    void arrive()
    {
        stage.View = stops[stop].View;
        stops[stop].Go(stage._cameraManager!);
        name.text = stops[stop].Name;
    }

    public override void OnFrame()
    {
        // Left and right pressed in the same frame cancel out, and the stop stays.
        int way = (Input.WasPressed(Key.Right) ? 1 : 0) - (Input.WasPressed(Key.Left) ? 1 : 0);
        if (way != 0)
        {
            // The added length keeps the index from going below 0: with 13 stops, left from 0
            // leads to 12 and right from 12 leads to 0.
            stop = (stop + way + stops.Length) % stops.Length;
            arrive();
        }
        int next = (Input.WasPressed(Key.Down) ? 1 : 0) - (Input.WasPressed(Key.Up) ? 1 : 0), count = DaoManager.Instance._mountDao._playerls.Count;
        if (next == 0) return;
        // Wraps like the stops; the cast is needed because the sum is an int.
        car = (short)((car + next + count) % count);
        showCar();
    }

    public override void OnDestroyed() => stage.recycle();
}

/*
 * Assembles the node tree of one race and later stages its finish. The constructor makes one root
 * with separate branches for scene, cameras, cars, effects and items, and the load steps fill
 * them. loadScene has to succeed before initCamera, initSceneItem and the animation events can do
 * anything, since they search the track model that it stores. loadFinishCar prepares a hidden copy
 * of the player's car, which playCarFinshAnim reveals once. executeLastLapEvent shows nodes and
 * remembers them, so that playCarFinshAnim can hide them again when there is nothing to celebrate.
 */
namespace Overdrift.Game;

/// <summary>Builds the world of one race: track, grid, banners, boards, cameras and the scene of the finish.</summary>
public sealed class SceneLoader
{
    readonly string _scenePrefab;
    readonly RaceControllerBase _raceCtrl;
    readonly Node _rootObj;
    readonly Node _cameraRootObj;
    /// <summary>
    /// Both only go from false to true, so one loader serves one track load and one finish.
    /// </summary>
    bool _isLoadScene, _playingFinshAm;

    /// <summary>There is no such track.</summary>
    public bool _isMissing { get; private set; }

    /// <summary>Parent of the track, the grid and the banners.</summary>
    public Node _sceneRootObj { get; }
    public Node _carRootObj { get; }
    public Node _effectRootObj { get; }
    public Node _itemRootObj { get; }
    public Node? _sceneModelRoot { get; set; }
    public Node? _animRootObj { get; private set; }
    /// <summary>Its children are the places on the grid, "1" the first.</summary>
    public Node? _carPosition { get; private set; }
    public Node? _camTourMark { get; private set; }
    public Node? _lap_root { get; set; }
    public Node? _finish_obj { get; set; }

    /// <summary>The winner's car is alone in the picture: its finest version, from afar too.</summary>
    const float CloseUp = 8;
    /// <summary>Share of a drift's smoke: the car has to be seen in it.</summary>
    const float BrakeSmoke = 0.17f;

    Node? _finishCarRoot, _finishCar;
    Animator? _finishCarAm, _finishCameraAm;
    Camera? _senceCamera, _skyCamera;

    SceneLoader(string scenePrefab, RaceControllerBase raceCtrl)
    {
        (_scenePrefab, _raceCtrl) = (scenePrefab, raceCtrl);
        _rootObj = new("RaceRoot");
        _sceneRootObj = new("SceenRoot", _rootObj);
        _cameraRootObj = new("CameraRoot", _rootObj);
        _carRootObj = new("CarRoot", _rootObj);
        _effectRootObj = new("EffectRoot", _rootObj);
        _itemRootObj = new("ItemRoot", _rootObj);
    }

    public static SceneLoader create(string scenePrefab, RaceControllerBase raceCtrl) => new(scenePrefab, raceCtrl);

    // ---- Load steps -------------------------------------------------------------------------------------------------

    /// <summary>Goes on to the controller's next load step when the track stands.</summary>
    public IEnumerator<object?> loadScene()
    {
        // The flag is raised before the first yield, so a second enumerator started while the
        // first is waiting ends at once and can't build the track twice. It stays raised for a
        // missing track too, so there is no second try.
        if (_isLoadScene) yield break;
        _isLoadScene = true;
        yield return null;
        _sceneModelRoot = Assets.Create("Environment/" + _scenePrefab, _sceneRootObj);
        if (_sceneModelRoot == null)
        {
            _isMissing = true;
            yield break;
        }
        if (_sceneModelRoot.Get<RaceMusic>() is { } music) AudioManager.Instance.setRaceMusic(music.Piece);
        _animRootObj = _sceneModelRoot.Find("Anim");
        // Reached only with a track in place. After a failed load the step stays where it was, and
        // _isMissing is the sign to look for.
        _raceCtrl._step++;
    }

    /// <summary>
    /// Returns true whether or not a grid was made, so _carPosition may still be null afterwards.
    /// </summary>
    public bool loadCarPosition()
    {
        string grid = _raceCtrl._raceData?._competitionData?._carPosition ?? "";
        _carPosition = Put("Environment/Position/" + grid);
        return true;
    }

    public bool loadLapFinish()
    {
        // Skips the banners only when race data exists and its kind has none. Missing race data
        // doesn't match the pattern, so the banners are then loaded.
        if (_raceCtrl._raceData is { Kind.HasBanners: false }) return true;
        _lap_root = Put("Item/RoadItem/lap");
        _finish_obj = Put("Item/RoadItem/finish");
        if (_lap_root != null) _lap_root.Active = false;
        if (_finish_obj != null) _finish_obj.Active = false;
        return true;
    }

    public bool load321Go()
    {
        _camTourMark = Put("Environment/camtour_321go_01");
        return true;
    }

    /// <summary>
    /// When the pool has nothing to give, the null is passed on and nothing is attached; the fields
    /// filled from here are nullable for that reason.
    /// </summary>
    Node? Put(string template)
    {
        var made = PrefabPool.Instance.getObject(template);
        made?.SetParent(_sceneRootObj);
        return made;
    }

    public bool initCamera()
    {
        if (_sceneModelRoot?.Need("MainCamera") is not { } rig) return true;
        // Takes the rig out of the track model, so that the cameras hang under their own root and
        // not under the scene's.
        rig.SetParent(_cameraRootObj);
        (_senceCamera, _skyCamera) = (rig.Need("Camera")?.Get<Camera>(), rig.Find("Camera/SkyCam")?.Get<Camera>());
        // Sent before the search for the listener, because that search may end the method early.
        NotificationCenter.getInstance().notify(Event.ADD_GROUND_GLASS, null);
        if (Scenes.FindDeep("AudioListener") is not { } listener || rig.Need("Camera") is not { } camera) return true;
        // The listener drops its old world pose and gets a zero offset and no rotation, so that
        // sound is heard from exactly where the camera is.
        listener.SetParent(camera, keepWorldPose: false);
        (listener.LocalPosition, listener.LocalRotation) = (default, System.Numerics.Quaternion.Identity);
        return true;
    }

    /// <summary>Boards take part in the race: drivers see them coming.</summary>
    public void initSceneItem()
    {
        if (_sceneModelRoot?.Find("SceneItem") is not { } boards) return;
        if (_raceCtrl._raceData is { Kind.IsOnline: true })
        {
            // Online the boards are hidden and the method ends before binding, so none of them
            // reaches the waypoint binder.
            boards.Active = false;
            return;
        }
        // A track without this branch gives an empty list, so the search for the other kind of
        // board still runs. Nodes with other tags are passed over.
        foreach (var node in boards.Find("JumpBoard")?.Walk() ?? [])
            if (node.Tag is "JumpBoardNormal" or "JumpBoardAcc") Bind(new ItemJumpBoard(), node);
        foreach (var node in boards.Find("AccBoard")?.Walk() ?? [])
            if (node.Tag is "acclv1" or "acclv2" or "acclv3") Bind(new ItemAccBoard(), node);
    }

    void Bind(WPBinderObj board, Node node)
    {
        // The board gets its node before it is handed to the binder, which therefore never
        // receives one without a target.
        board.bindTarget(node);
        _raceCtrl._wpBinder?.bindObj(board);
    }

    // ---- Finish -------------------------------------------------------------------------------------------------------

    /// <summary>The player's car once more, in its best clothes, waiting behind the finish line.</summary>
    public void loadFinishCar()
    {
        _finishCarRoot = Put("Camera/FinshCamera");
        if (_finishCarRoot == null || _raceCtrl._raceData is not { } race) return;
        var info = race._playerInfo;
        _finishCar = CarHelper.createCarForCarage(info._carModInfo, RaceCareer.Current.Car(info._carID)?._prefab ?? "");
        // If no car could be made, the finish scene is still placed and hidden below, only without
        // a car in it.
        if (_finishCar != null)
        {
            _finishCar.Name = "CarRoot";
            SeatedDriver.Enter(_finishCar, info._headId);
            _finishCar.SetParent(_finishCarRoot.Need("Car"), keepWorldPose: false);
            _finishCar.SetLayer(LayerManager.LAYER_FINISH_CAR);
            foreach (var view in _finishCar.GetAll<MeshView>()) view.Detail = CloseUp;
            _finishCarAm = _finishCar.GetOrAdd<Animator>();
            if (Assets.Load<ClipSet>("Animation/CarRoot") is { } clips) _finishCarAm.Clips = clips;
            brakeHard(_finishCar);
        }
        if (_raceCtrl._ways is { } ways && WPTrack.getLastWP(ways) is { } last)
        {
            // Stands on the last waypoint and faces the way the road runs: at (0, 0, 100) with
            // forward (0, 0, 1) it looks at (0, 0, 101). Without waypoints it keeps the pose it
            // came with.
            _finishCarRoot.Position = last._position;
            _finishCarRoot.LookAt(last._position + last._forward);
        }
        _finishCameraAm = _finishCarRoot.Need("Camera")?.Get<Animator>();
        _finishCarRoot.Active = false;
    }

    /// <summary>It comes over the line at speed: red lamps, smoke and black marks behind the rear wheels, until it stands.</summary>
    static void brakeHard(Node car)
    {
        if (car.Find(CarHelper.NAME_STATIC_PART) is not { } body) return;
        foreach (string lamp in (ReadOnlySpan<string>)[CarHelper.EFFECT_TAILLIGHT_L, CarHelper.EFFECT_TAILLIGHT_R]) body.Find(lamp)?.Active = true;
        for (int wheel = 1; wheel <= 2; wheel++)
        {
            // The constant is a format string that takes the wheel number, 1 or 2. The place is
            // looked up first, so that nothing is taken from the pool for a car that lacks it.
            if (body.Find(string.Format(CarHelper.EFFECT_TIREMASK, wheel)) is not { } place || PrefabPool.Instance.getObject("Effect/Effect_Car_TaiHen") is not { } mark) continue;
            mark.SetParent(place, keepWorldPose: false);
            ArtBase.restTransform(mark);
            foreach (var cloud in mark.GetAll<Particles>())
            {
                (cloud.Rate, cloud.Density) = (0, BrakeSmoke);
                TireMask.BlowsOutwards(body, cloud);
            }
        }
    }

    /// <summary>The cars that raced are out of the picture from now on, with their flames, smoke and trails.</summary>
    void hideRacers()
    {
        // Only the layer changes; the nodes are not deactivated.
        _carRootObj.SetLayer(LayerManager.LAYER_NO_PHYSICS);
        _effectRootObj.SetLayer(LayerManager.LAYER_NO_PHYSICS);
    }

    public void playCarFinshAnim(bool won)
    {
        // The finish plays once. The flag is set after this test, so a call made before the finish
        // scene exists doesn't use up the one chance.
        if (_playingFinshAm || _finishCarRoot == null) return;
        _playingFinshAm = true;
        hideRacers();
        _finishCarRoot.Active = true;
        string state = won ? "Move2" : "Move1";
        // In a stage race the fireworks follow the stage's own result, not the place: with won
        // true and _isWin false the winner's animation plays, but without fireworks.
        bool celebrates = BusinessManager.Instance._raceBiz is { Kind.IsStage: true } stage ? stage._isWin : won;
        _finishCarRoot.Need("Fireworks")?.Active = celebrates;
        // Those over the line were for whoever came first.
        if (!celebrates) forFirst.ForEach(static shown => shown.Active = false);
        _finishCameraAm?.Play(state);
        _finishCarAm?.Play(state);
        if (_finishCar?.FindDeep(won ? "AlphaBack" : "AlphaForward") is { } hidden) hidden.Active = false;
        // Hands the race camera the viewpoint of the finish scene, whose animation was started
        // above.
        if (_finishCarRoot.Find("Camera") is { } view) _raceCtrl._camera?.setCarFinshCamera(view);
    }

    /// <summary>For results, behind which lies a still picture: nobody sees the track any more.</summary>
    public void stopRender()
    {
        // Each camera is tested on its own, as a track may have the main one and no sky camera.
        if (_senceCamera.IsAlive()) _senceCamera.Enabled = false;
        if (_skyCamera.IsAlive()) _skyCamera.Enabled = false;
    }

    // ---- Track events -------------------------------------------------------------------------------------------------

    public void executeAnimEvent(ExEventBase e)
    {
        // An event of another type gives an empty list, and names that aren't found under the
        // animation root are skipped.
        foreach (string name in (e as ExEventAnim)?._childNames ?? [])
            _animRootObj?.Find(name)?.GetBelow<Animator>()?.Play("Scene");
    }

    /// <summary>
    /// Filled by executeLastLapEvent and read at the finish. Nothing is removed, so a repeated
    /// event lists its nodes again.
    /// </summary>
    readonly List<Node> forFirst = [];

    public void executeLastLapEvent(ExEventBase e)
    {
        // The scene root is searched before the track model, so a node placed directly under it
        // wins over one of the same name in the model.
        foreach (string name in (e as ExEventLastLap)?._childNames ?? [])
            if ((_sceneRootObj.Find(name) ?? _sceneModelRoot?.Find(name)) is { } shown)
            {
                shown.Active = true;
                forFirst.Add(shown);
            }
    }
}

namespace Overdrift.Gallery;

/// <summary>
/// An item race that shows every item in action. The red car drives itself; 1 to 0 let it use an item, with Shift the car
/// behind it does. G makes it a ghost, R lets it rage.
/// </summary>
sealed class ItemsScene : GalleryScene
{
    public override void Build()
    {
        TemplateReader.AddComponents(typeof(CarBase).Assembly);
        (DataFiles.Read, DataFiles.LogError) = (Assets.Read, Log.Error);
        RaceCareer.Current = new();
        BuffHelper.init();
        RandomUtil.Repeat(7);
        new Node("Race").Add(new Passes());
    }

    sealed class Passes : Component
    {
        ItemRace race = null!;

        public override void OnCreated()
        {
            MainLoop.Instance.mono = this;
            race = new();
        }

        public override void OnFrame()
        {
            if (!race.initFinish()) race.stepInit();
            else race.update(Clock.Delta);
        }

        public override void OnStep()
        {
            if (race.initFinish()) race.fixedUpdate(Clock.StepTime);
        }
    }

    sealed class ItemRace : RaceControllerBase
    {
        const string Track = "Coast";
        static readonly (short Car, string Color)[] field = [(5, "#F0281C"), (1, "#1F7BFF"), (0, "#FFB300"), (5, "#18C06A"), (1, "#F3F5F8"), (0, "#8A3DF0")];

        /// <summary>Items wait a little: long enough to see whom they aim at.</summary>
        const float Wait = 2;
        readonly List<(ItemBase Item, float At)> picked = [];

        public ItemRace()
        {
            _raceData = RaceData.createPVEData(StageConstant.CompetitionType.ITEM_RANK);
            (_raceData._prefab, _raceData._wayInfo, _raceData._mapName) = (Track, Track, Track);
            _raceData._competitionData = new ItemCompetitionData { _carPosition = Track, _itemGroupId = Track, _lap = 9 };
            _step = 1;
        }

        public override bool loadScene() => _step is 5 or 6 || base.loadScene();
        public override bool loadWay() => (_ways = WPHelper.loadWay("Way/" + Track)) != null;

        public override bool initCar()
        {
            _targetLap = 9;
            for (int i = 0; i < field.Length; i++)
            {
                var car = new CarNPC(Info(i), this, 1);
                _player ??= car;
                _cars.Add(Enter(car, i));
            }
            return true;
        }

        static CarInfo Info(int number)
        {
            string model = RaceCareer.Current.Car(field[number].Car)!._prefab;
            string wheel = Directory.EnumerateFiles(Assets.FileOf($"Models/Car/{model}/wheel"), "*.glb").Order().First();
            return new()
            {
                _carID = field[number].Car, _carModInfo = new() { _carShell = model, _carWheel = Path.GetFileNameWithoutExtension(wheel) },
                _maxSpeed = 46, _maxAcc = 15, _accRatio = 1.5f, _turnRatio = 1.4f, _driftRatio = 2, _collisionRatio = 60, _operationPerformance = 2760,
                _maxSpeedNosBase = 0.25f, _maxAccNosBase = 0.5f, _currentSpeedBase = 0.1f, _nosDuringRatio = 2.4f, _suspParam = 0.5f, _aiGroupId = 1,
                _nickName = $"Car {number + 1}",
            };
        }

        static CarNPC Enter(CarNPC car, int number)
        {
            car.init();
            if (car.getTarget()!.FindDeep("WheelFR") is { } frontRight) frontRight.LocalAngles = new(0, 0, 180);
            MeshView.Paint(car.getTarget()!, TemplateReader.Vector4(field[number].Color), TemplateReader.Vector4("#F7F7F7"));
            return car;
        }

        public override bool initCarsPos()
        {
            for (int i = 0; i < _cars.Count; i++) _cars[i].initPos(_ways![0][0], _sceneLoader!._carPosition!.Need($"{(i + 2) % field.Length + 1}")!.Position);
            return true;
        }

        public override bool initItem()
        {
            var items = ItemHelp.readItem(Track);
            ItemPool.Instance.init(items, this);
            createItems(items);
            return true;
        }

        public override bool initCamera()
        {
            var body = _player!.getStaticPart()!;
            _camera = new() { _car = body.Need("body"), _carRoot = body.Need(CarHelper.NAME_BODY_BASE), _race = _raceData };
            _camera.init(null);
            _camera.setWPTracker(genWPTrack());
            _camera.changeState(CameraState.Racing);
            start();
            _raceState = GAMESTATE.RACING;
            return true;
        }

        public override void update(float dt)
        {
            base.update(dt);
            _camera?.inputDir(_player!._lastTurn);
            foreach (var car in _cars) car.update(dt);
            for (int i = 0; i < ItemBox.GivenItems.Length; i++)
                if (Input.WasPressed(i == 9 ? Key.Digit0 : Key.Digit1 + i)) Pick(ItemBox.GivenItems[i], Input.IsDown(Key.LeftShift) ? Rival : _player!);
            if (Input.WasPressed(Key.G)) _player!.addBuff(new BuffGhost());
            if (Input.WasPressed(Key.R)) _player!.addBuff(new BuffRage());
            for (int i = picked.Count - 1; i >= 0; i--)
                if (_eclipseTime >= picked[i].At)
                {
                    picked[i].Item.use();
                    picked.RemoveAt(i);
                }
        }

        /// <summary>The car behind the red one, or the leader when that is last.</summary>
        CarBase Rival => _cars[(_cars.IndexOf(_player!) + 1) % _cars.Count];

        void Pick(int id, CarBase car)
        {
            if (ItemPool.Instance.pickEmptyItem(id)?.pick(car, this) is { } item) picked.Add((item, _eclipseTime + Wait));
        }

        public override void fixedUpdate(float dt)
        {
            foreach (var car in _cars) car.fixedUpdate(dt);
            _cars.Sort();
            for (int i = 0; i < _cars.Count; i++) _cars[i].setRank((short)(i + 1));
            updateItem(dt);
            _camera?.fixedUpdate(dt);
        }
    }
}

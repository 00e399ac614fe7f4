namespace Overdrift.GameServer;

/// <summary>A race of a room: all load, all start at once, each hears where the others are, and all see the same result.</summary>
sealed class Race
{
    enum State { Finished = 1, Racing = 2, Away = 3 }

    /// <summary>The room's race cars and tracks are numbered from 0.</summary>
    const int CarKinds = 6, Tracks = 6, Loaded = 100;

    readonly Room room;
    readonly List<Driver> drivers;
    bool hasStarted;
    uint[] order = [];

    public Race(Room room, List<Seat> seats)
    {
        this.room = room;
        drivers = seats.ConvertAll(seat => new Driver(seat));
        int first = Random.Shared.Next(CarKinds);
        Grid = new Fields().PutAll(1, drivers.Select((driver, lane) => new Fields().Put(1, driver.Uid).Put(2, (first + lane) % CarKinds).Put(3, lane)))
            .Put(2, Random.Shared.Next(Tracks));
    }

    /// <summary>Who drives what, where.</summary>
    public Fields Grid { get; }
    /// <summary>Where everybody was last.</summary>
    public IEnumerable<Fields> Cars => drivers.Where(driver => driver.Car != null).Select(driver => driver.Car!);
    public bool IsOver { get; private set; }

    public void Load(Seat seat, uint percent)
    {
        Of(seat).Progress = percent;
        room.Tell(Code.Loaded, new Fields().Put(1, new Fields().Put(1, seat.Uid).Put(2, percent)));
        StartWhenLoaded();
    }

    void StartWhenLoaded()
    {
        if (hasStarted || !drivers.TrueForAll(driver => driver.IsAway || driver.Progress >= Loaded)) return;
        hasStarted = true;
        room.Tell(Code.Start);
    }

    public void Drive(Seat seat, Fields car)
    {
        const int uid = 1, clock = 3, firstFraction = 3, lastFraction = 10, remaining = 13, isFinished = 14;
        var driver = Of(seat);
        if (car.Number(uid) != seat.Uid) throw new InvalidDataException("drives another's car");
        if (Enumerable.Range(firstFraction, lastFraction - firstFraction + 1).Append(remaining).Any(member => !float.IsFinite(car.Fraction(member))))
            throw new InvalidDataException("is nowhere");
        if (!hasStarted || driver.Time != null) return;

        (driver.Car, driver.Remaining) = (car, car.Fraction(remaining));
        room.Tell(Code.Driven, new Fields().Put(1, car), but: seat.Guest);
        if (car.Number(isFinished) == 1)
        {
            driver.Time = car.Fraction(clock);
            if (drivers.Count(other => other.Time != null) == 1) room.Tell(Code.FirstHome, new Fields().Put(1, (int)driver.Time));
            TellStates();
        }
        TellRanks();
        EndWhenAllAreHome();
    }

    /// <summary>Somebody has gone.</summary>
    public void Lose()
    {
        TellStates();
        StartWhenLoaded();
        EndWhenAllAreHome();
    }

    void EndWhenAllAreHome()
    {
        if (!drivers.TrueForAll(driver => driver.IsAway || driver.Time != null)) return;
        IsOver = true;
        room.Tell(Code.Result, Ranking());
    }

    Driver Of(Seat seat) => drivers.Find(driver => driver.Seat == seat)!;

    void TellStates() => room.Tell(Code.States, new Fields().PutAll(1, drivers.Select(driver => new Fields().Put(1, driver.Uid).Put(2, (int)driver.State))));

    void TellRanks()
    {
        uint[] now = [.. Order().Select(driver => driver.Uid)];
        if (now.SequenceEqual(order)) return;
        order = now;
        room.Tell(Code.Ranks, Ranking());
    }

    /// <summary>Those at home by their time, the others by what is left.</summary>
    IEnumerable<Driver> Order() => drivers.OrderBy(driver => driver.Time ?? float.MaxValue).ThenBy(driver => driver.Remaining);

    public Fields Ranking() => new Fields().PutAll(1, Order().Select((driver, rank) => new Fields()
        .Put(1, driver.Uid).Put(2, rank).Put(3, (int)(driver.Time ?? 0)).Put(4, (int)driver.State)));

    sealed class Driver(Seat seat)
    {
        public Seat Seat => seat;
        public uint Uid => seat.Uid;
        public bool IsAway => seat.Guest == null;
        public uint Progress { get; set; }
        public Fields? Car { get; set; }
        public float Remaining { get; set; } = float.MaxValue;
        /// <summary>Seconds, once at home.</summary>
        public float? Time { get; set; }
        public State State => Time != null ? State.Finished : IsAway ? State.Away : State.Racing;
    }
}

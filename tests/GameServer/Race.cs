namespace Overdrift.GameServer;

/// <summary>A race of a room: all load, all start at once, each hears where the others are, and all see the same result.</summary>
sealed class Race
{
    enum State { Finished = 1, Racing = 2, Away = 3, Silent = 4 }

    /// <summary>The room's race cars, the fastest first: neighbours here make a close race.</summary>
    static readonly int[] cars = [4, 5, 2, 0, 1, 3];
    /// <summary>Numbered from 0.</summary>
    const int Tracks = 6, Loaded = 100, Podium = 3;
    /// <summary>Seconds: for loading, for the others once the first is home, without a word from a car, and for a race at all.</summary>
    const double LoadsWithin = 60, FinishWithin = 10.5, SilentAfter = 20, Longest = 900;
    /// <summary>Seconds by which a car's clock may differ from the race's.</summary>
    const float ClockTolerance = 1;

    readonly Room room;
    readonly List<Driver> drivers;
    readonly Func<double> now;
    readonly double allotted;
    double? started, firstHome;
    /// <summary>When the race clock stood at 0: the first car that drives says so.</summary>
    double? zero;
    uint[] order = [];

    public Race(Room room, List<Seat> seats, Func<double> now)
    {
        (this.room, this.now, allotted) = (room, now, now());
        drivers = seats.ConvertAll(seat => new Driver(seat));
        // The very fastest would leave a fourth car too far behind.
        int fastest = drivers.Count > Podium ? 1 : 0;
        int[] dealt = [.. cars.Skip(Random.Shared.Next(fastest, cars.Length - drivers.Count + 1)).Take(drivers.Count)];
        Random.Shared.Shuffle(dealt);
        Grid = new Fields().PutAll(1, drivers.Select((driver, lane) => new Fields().Put(1, driver.Uid).Put(2, dealt[lane]).Put(3, lane)))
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
        // Back in a running race: the others are driving.
        if (started != null && percent >= Loaded)
        {
            seat.Guest?.Send(Code.Start);
            TellHowItStands(seat.Guest);
        }
        StartWhenLoaded();
    }

    /// <summary>Nobody can hold up the others: who is late starts late.</summary>
    void StartWhenLoaded()
    {
        if (started != null || now() - allotted < LoadsWithin && !drivers.TrueForAll(driver => driver.IsAway || driver.Progress >= Loaded)) return;
        started = now();
        foreach (var driver in drivers) driver.Heard = now();
        room.Tell(Code.Start);
    }

    public void Drive(Seat seat, Fields car)
    {
        const int uid = 1, clock = 3, firstFraction = 3, lastFraction = 10, remaining = 13, isFinished = 14;
        var driver = Of(seat);
        if (car.Number(uid) != seat.Uid) throw new InvalidDataException("drives another's car");
        if (Enumerable.Range(firstFraction, lastFraction - firstFraction + 1).Append(remaining).Any(member => !float.IsFinite(car.Fraction(member))))
            throw new InvalidDataException("is nowhere");
        if (started == null || driver.Time != null) return;

        driver.See(car, car.Fraction(remaining), now());
        float time = SetClock(driver, car.Fraction(clock));
        room.Tell(Code.Driven, new Fields().Put(1, car), but: seat.Guest);
        if (car.Number(isFinished) == 1) Finish(driver, time);
        TellRanks();
        EndWhenAllAreHome();
    }

    /// <summary>
    /// The race's time is the server's. A car whose clock went wrong gets its own sample back, with the right one. What a line
    /// held up for a moment is only late: it comes all at once, and the last of it is right.
    /// </summary>
    float SetClock(Driver driver, float claimed)
    {
        const int clock = 3;
        zero ??= now() - claimed;
        float time = (float)(now() - zero.Value);
        bool goesOn = MathF.Abs(claimed - driver.Clock) < ClockTolerance, isRight = MathF.Abs(time - claimed) < ClockTolerance;
        driver.Clock = claimed;
        driver.Late = isRight ? null : driver.Late ?? now();
        if (isRight || goesOn && claimed < time && now() - driver.Late < ClockTolerance) return claimed;
        if (now() - driver.Corrected >= ClockTolerance)
        {
            driver.Corrected = now();
            driver.Seat.Guest?.Send(Code.Driven, new Fields().Put(1, driver.Car!.With(clock, time)));
        }
        return time;
    }

    void Finish(Driver driver, float time)
    {
        driver.Time = time;
        if (firstHome == null)
        {
            firstHome = now();
            room.Tell(Code.FirstHome, new Fields().Put(1, (int)time));
        }
        TellStates();
    }

    /// <summary>Somebody is back, and may have to load before the car can be heard of again.</summary>
    public void Welcome(Seat seat)
    {
        (Of(seat).Heard, Of(seat).IsSilent) = (now(), false);
        room.Tell(Code.States, States, but: seat.Guest);
    }

    /// <summary>To one who has missed some of it.</summary>
    public void TellHowItStands(Guest? guest)
    {
        guest?.Send(Code.Ranks, Ranking());
        guest?.Send(Code.States, States);
    }

    /// <summary>Somebody has gone.</summary>
    public void Lose()
    {
        TellStates();
        StartWhenLoaded();
        EndWhenAllAreHome();
    }

    public void Tick()
    {
        StartWhenLoaded();
        if (started == null) return;
        foreach (var driver in drivers)
        {
            bool isSilent = now() - driver.Heard > SilentAfter;
            if (isSilent == driver.IsSilent) continue;
            driver.IsSilent = isSilent;
            TellStates();
        }
        GiveOrders();
        EndWhenAllAreHome();
    }

    void GiveOrders()
    {
        if (zero == null) return;
        Driver? ahead = null;
        foreach (var driver in Order().Where(driver => driver.State == State.Racing && driver.Car != null))
        {
            driver.Orders.Give(room.Orders, driver.Seat.Guest!, now() - zero.Value, driver.Way, ahead?.Uid ?? 0, driver.Remaining - (ahead?.Remaining ?? 0));
            ahead = driver;
        }
    }

    void EndWhenAllAreHome()
    {
        bool isLate = now() - firstHome > FinishWithin || now() - allotted > Longest;
        if (IsOver || !isLate && drivers.Exists(driver => driver.Time == null && !driver.IsOut(now()))) return;
        IsOver = true;
        room.Tell(Code.Result, Ranking());
    }

    Driver Of(Seat seat) => drivers.Find(driver => driver.Seat == seat)!;

    Fields States => new Fields().PutAll(1, drivers.Select(driver => new Fields().Put(1, driver.Uid).Put(2, (int)driver.State)));
    void TellStates() => room.Tell(Code.States, States);

    void TellRanks()
    {
        uint[] places = [.. Order().Select(driver => driver.Uid)];
        if (places.SequenceEqual(order)) return;
        order = places;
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
        public bool IsSilent { get; set; }
        public uint Progress { get; set; }
        public Fields? Car { get; private set; }
        /// <summary>Metres, and how many there were at first.</summary>
        public float Remaining { get; private set; } = float.MaxValue;
        float whole;
        /// <summary>Percent of it.</summary>
        public float Way => whole > 0 ? 100 - 100 * Remaining / whole : 0;
        public double Heard { get; set; }

        public void See(Fields car, float remaining, double time)
        {
            (Car, Remaining, Heard) = (car, remaining, time);
            whole = MathF.Max(whole, remaining);
        }

        /// <summary>Nobody waits for this one any more. Who was only lost may come back.</summary>
        public bool IsOut(double time) => IsAway ? seat.IsGone || time - seat.Lost > Room.KeepsChairs : IsSilent;
        /// <summary>What the car's clock showed last, since when that is too little, and when the car was last told so.</summary>
        public float Clock { get; set; }
        public double? Late { get; set; }
        public double Corrected { get; set; }
        /// <summary>Seconds, once at home.</summary>
        public float? Time { get; set; }
        public State State => Time != null ? State.Finished : IsAway ? State.Away : IsSilent ? State.Silent : State.Racing;
        public CarOrders Orders { get; } = new();
    }
}

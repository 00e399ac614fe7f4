using System.Text;

namespace Overdrift.GameServer;

/// <summary>Up to four players who meet under a number, and the race that they drive together.</summary>
sealed class Room(uint id, string number, Func<double> now)
{
    const int Chairs = 4, Fewest = 2;
    const int InRoom = 1, InRace = 2, InLobby = 3;
    /// <summary>Seconds for which a lost player's chair is kept.</summary>
    public const double KeepsChairs = 60;

    /// <summary>In the order of their chairs.</summary>
    readonly List<Seat> seats = [];
    Race? race;
    Fields result = new();

    public uint Id => id;
    public string Number => number;
    public bool IsEmpty => seats.Count == 0;
    public bool CanEnter => race == null && seats.Count < Chairs;
    /// <summary>How the server's drivers help: as the room's maker has sent it.</summary>
    public DriverOrders Orders { get; } = new();

    public void Tell(Code code, Fields? body = null, Guest? but = null)
    {
        foreach (var seat in seats)
            if (seat.Guest != but) seat.Guest?.Send(code, body);
    }

    /// <summary>A voice is told by its address, and everybody has found the server by another one.</summary>
    public void Say(Guest speaker, ulong type, byte[] text)
    {
        const int voice = 3, longest = 1000;
        int clip = type == voice ? Voices.NumberOf(Encoding.UTF8.GetString(text)) : 0;
        if (text.Length > longest || type == voice && clip == 0) throw new InvalidDataException("says what nobody can hear");
        foreach (var seat in seats)
            seat.Guest?.Send(Code.Said, new Fields().Put(1, speaker.Account!.Uid).Put(2, type)
                .Put(3, clip == 0 ? text : Encoding.UTF8.GetBytes($"{seat.Account.Web}{Voices.Path}{clip}")));
    }

    // ---- Coming and going

    public void Enter(Guest guest)
    {
        int chair = Enumerable.Range(0, Chairs).First(chair => !seats.Exists(seat => seat.Chair == chair));
        seats.Insert(seats.Count(seat => seat.Chair < chair), new(guest.Account!, chair) { Guest = guest });
        guest.Room = this;
        TellSeats();
    }

    /// <summary>Whoever is only lost keeps the chair for a while.</summary>
    public void Leave(Guest guest, bool forGood)
    {
        var seat = Of(guest);
        (guest.Room, seat.Guest, seat.Lost) = (null, null, forGood ? double.MinValue : now());
        if (race != null) Go(race.Lose);
        else if (forGood) Clear();
        else
        {
            // The others may all get ready meanwhile: whoever comes back says again that the race can start.
            seat.IsReady = false;
            TellSeats();
        }
    }

    public bool Return(Guest guest)
    {
        if (seats.Find(seat => seat.Account == guest.Account) is not { Guest: null, IsGone: false } seat) return false;
        (guest.Room, seat.Guest) = (this, guest);
        race?.Welcome(seat);
        guest.Send(Code.Return, new Fields().Put(1, race == null ? InRoom : InRace).PutAll(2, race?.Cars ?? [])
            .Put(3, new Fields().Put(1, id).Put(2, Encoding.ASCII.GetBytes(number)).PutAll(3, SeatsFor(guest))).Put(4, race?.Grid ?? new Fields()));
        race?.TellHowItStands(guest);
        if (race == null && seat.Missed) guest.Send(Code.Settled, Settled(guest));
        seat.Missed = false;
        TellSeats();
        return true;
    }

    /// <summary>To whoever comes and has no seat anywhere.</summary>
    public static void SendToLobby(Guest guest) => guest.Send(Code.Return, new Fields().Put(1, InLobby).Put(3, new Fields()).Put(4, new Fields()));

    Seat Of(Guest guest) => seats.Find(seat => seat.Guest == guest)!;

    /// <summary>Chairs of those who are gone are free again.</summary>
    void Clear()
    {
        if (seats.RemoveAll(seat => seat.Guest == null && (seat.IsGone || now() - seat.Lost > KeepsChairs)) == 0) return;
        TellSeats();
        StartWhenReady();
    }

    void TellSeats()
    {
        foreach (var seat in seats) seat.Guest?.Send(Code.Seats, new Fields().PutAll(1, SeatsFor(seat.Guest)));
    }

    /// <summary>Each player finds pictures where they have found the server.</summary>
    IEnumerable<Fields> SeatsFor(Guest reader) => seats.Select(seat => new Fields()
        .Put(1, seat.Uid).Put(2, Encoding.UTF8.GetBytes(seat.Account.Name)).Put(4, seat.Account.RoomCards).Put(5, seat.Chair)
        .Put(10, seat.IsReady ? 1 : 0).Put(11, seat.Guest == null ? 1 : 0).Put(12, Encoding.UTF8.GetBytes(seat.Account.Face(reader))));

    // ---- Racing

    public void Ready(Guest guest)
    {
        Of(guest).IsReady = guest.Account!.RoomCards >= Account.CardsForRace;
        var readies = new Fields();
        foreach (var seat in seats) readies.Put(1, seat.IsReady ? 1 : 0);
        Tell(Code.Readies, readies);
        StartWhenReady();
    }

    void StartWhenReady()
    {
        if (race != null || seats.Count < Fewest || !seats.TrueForAll(seat => seat is { IsReady: true, Guest: not null })) return;
        race = new(this, seats, now);
        Tell(Code.Cars, race.Grid);
    }

    public void Load(Guest guest, uint percent) => Go(() => race?.Load(Of(guest), percent));
    public void Drive(Guest guest, Fields car) => Go(() => race?.Drive(Of(guest), car));

    /// <summary>Time goes by.</summary>
    public void Tick()
    {
        if (race == null) Clear();
        else Go(race.Tick);
    }

    /// <summary>Of the last race. All hear of a running one when it ends.</summary>
    public void TellResult(Guest guest)
    {
        if (race == null) guest.Send(Code.Result, result);
    }

    /// <summary>The room stays when its race is over. Who was lost on the way finds it again, and hears how it went.</summary>
    void Go(Action step)
    {
        step();
        if (race?.IsOver != true) return;
        result = Fields.Read(race.Ranking().ToBytes());
        race = null;
        foreach (var seat in seats) (seat.IsReady, seat.Missed) = (false, seat.Guest == null);
        Clear();
        TellSeats();
    }

    /// <summary>The last race for somebody who was not there at its end.</summary>
    Fields Settled(Guest reader) => new Fields().PutAll(1, result.List(1).Select(row =>
    {
        var driver = seats.Find(seat => seat.Uid == row.Number(1))?.Account;
        return new Fields().Put(1, row.Number(4)).Put(2, row.Number(1)).Put(3, row.Number(2) + 1).Put(4, (float)row.Number(3))
            .Put(5, Encoding.UTF8.GetBytes(driver?.Name ?? "")).Put(6, Encoding.UTF8.GetBytes(driver?.Face(reader) ?? ""));
    }));
}

sealed class Seat(Account account, int chair)
{
    public Account Account => account;
    public uint Uid => account.Uid;
    public int Chair => chair;
    /// <summary>Nobody while the player is away.</summary>
    public Guest? Guest { get; set; }
    public double Lost { get; set; }
    /// <summary>Has left and does not come back.</summary>
    public bool IsGone => Lost == double.MinValue;
    public bool IsReady { get; set; }
    /// <summary>Was not there when the race ended.</summary>
    public bool Missed { get; set; }
}

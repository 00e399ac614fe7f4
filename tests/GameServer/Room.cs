using System.Text;

namespace Overdrift.GameServer;

/// <summary>Up to four players who meet under a number, and the race that they drive together.</summary>
sealed class Room(uint id, string number)
{
    const int Seats = 4, Fewest = 2;
    /// <summary>Players need some to be ready.</summary>
    const int RoomCards = 1000;
    const int InRace = 2, InLobby = 3;

    readonly List<Seat> seats = [];
    Race? race;
    Fields result = new();

    public uint Id => id;
    public string Number => number;
    public bool IsEmpty => seats.TrueForAll(seat => seat.Guest == null);
    public bool CanEnter => race == null && seats.Count < Seats;

    public void Tell(Code code, Fields? body = null, Guest? but = null)
    {
        foreach (var seat in seats)
            if (seat.Guest != but) seat.Guest?.Send(code, body);
    }

    // ---- Coming and going

    public void Enter(Guest guest)
    {
        seats.Add(new(guest.Account!) { Guest = guest });
        guest.Room = this;
        TellSeats();
    }

    /// <summary>Whoever is lost in a running race keeps the seat, and may come back to it.</summary>
    public void Leave(Guest guest, bool forGood)
    {
        var seat = Of(guest);
        (guest.Room, seat.Guest, seat.IsGone) = (null, null, forGood);
        if (race == null)
        {
            seats.Remove(seat);
            TellSeats();
            StartWhenReady();
        }
        else Go(race.Lose);
    }

    public bool Return(Guest guest)
    {
        if (race == null || seats.Find(seat => seat.Account == guest.Account) is not { Guest: null, IsGone: false } seat) return false;
        (guest.Room, seat.Guest) = (this, guest);
        guest.Send(Code.Return, new Fields().Put(1, InRace).PutAll(2, race.Cars).Put(3, new Fields()).Put(4, race.Grid));
        return true;
    }

    /// <summary>To whoever comes and has no seat anywhere.</summary>
    public static void SendToLobby(Guest guest) => guest.Send(Code.Return, new Fields().Put(1, InLobby).Put(3, new Fields()).Put(4, new Fields()));

    Seat Of(Guest guest) => seats.Find(seat => seat.Guest == guest)!;

    void TellSeats() => Tell(Code.Seats, new Fields().PutAll(1, seats.Select((seat, i) => new Fields()
        .Put(1, seat.Uid).Put(2, Encoding.UTF8.GetBytes(seat.Account.Name)).Put(4, RoomCards).Put(5, i).Put(10, seat.IsReady ? 1 : 0))));

    // ---- Racing

    public void Ready(Guest guest)
    {
        Of(guest).IsReady = true;
        var readies = new Fields();
        foreach (var seat in seats) readies.Put(1, seat.IsReady ? 1 : 0);
        Tell(Code.Readies, readies);
        StartWhenReady();
    }

    void StartWhenReady()
    {
        if (race != null || seats.Count < Fewest || !seats.TrueForAll(seat => seat.IsReady)) return;
        race = new(this, seats);
        Tell(Code.Cars, race.Grid);
    }

    public void Load(Guest guest, uint percent) => Go(() => race?.Load(Of(guest), percent));
    public void Drive(Guest guest, Fields car) => Go(() => race?.Drive(Of(guest), car));

    /// <summary>Of the last race. All hear of a running one when it ends.</summary>
    public void TellResult(Guest guest)
    {
        if (race == null) guest.Send(Code.Result, result);
    }

    /// <summary>The room stays when its race is over; those who have left it do not.</summary>
    void Go(Action step)
    {
        step();
        if (race?.IsOver != true) return;
        result = race.Ranking();
        race = null;
        seats.RemoveAll(seat => seat.Guest == null);
        foreach (var seat in seats) seat.IsReady = false;
        TellSeats();
    }
}

sealed class Seat(Account account)
{
    public Account Account => account;
    public uint Uid => account.Uid;
    /// <summary>Nobody while the player is away.</summary>
    public Guest? Guest { get; set; }
    public bool IsGone { get; set; }
    public bool IsReady { get; set; }
}

using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Overdrift.GameServer;

/// <summary>A game server on this machine. One frame at a time is dealt with, and each guest waits for the end of their last one.</summary>
public sealed class Server : IDisposable
{
    const int Success = 1, Refused = 0, Full = 4, NoSuchRoom = 14, InAnother = 20;

    readonly TcpListener listener;
    readonly SemaphoreSlim turn = new(1);
    readonly Accounts accounts;
    readonly List<Guest> guests = [];
    readonly List<Room> rooms = [];
    readonly Action<string> log;
    uint lastRoom;

    /// <summary>Accounts are kept in the folder. Port 0 takes one that is free.</summary>
    public Server(Action<string> log, string folder, int port = 0)
    {
        (this.log, accounts, listener) = (log, new(folder), new(IPAddress.Loopback, port));
        listener.Start();
        _ = Welcome();
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public void Dispose()
    {
        listener.Dispose();
        InTurn(() => guests.ForEach(guest => guest.Dispose()));
    }

    void InTurn(Action act)
    {
        turn.Wait();
        try { act(); }
        finally { turn.Release(); }
    }

    /// <summary>The key is for the login here. One from an earlier time opens nothing any more.</summary>
    public (uint Uid, string Key) Register(string name)
    {
        const int longest = 40;
        if (name.Length > longest) name = name[..longest];
        (uint, string) login = default;
        InTurn(() =>
        {
            var account = accounts.Of(name);
            login = (account.Uid, account.NewKey());
            accounts.Keep();
        });
        return login;
    }

    async Task Welcome()
    {
        try
        {
            while (true) _ = Serve(new(await listener.AcceptSocketAsync()));
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException) { }
    }

    async Task Serve(Guest guest)
    {
        InTurn(() => guests.Add(guest));
        string reason;
        try
        {
            while (true)
            {
                var (code, body) = await guest.Read();
                await turn.WaitAsync();
                try { Answer(guest, code, Fields.Read(body)); }
                finally { turn.Release(); }
            }
        }
        catch (Exception e) { reason = e.Message; }
        log($"{guest.Account?.Name ?? "a stranger"}: {reason}");
        InTurn(() =>
        {
            Leave(guest, false);
            guests.Remove(guest);
        });
        guest.Dispose();
    }

    void Leave(Guest guest, bool forGood)
    {
        guest.Room?.Leave(guest, forGood);
        rooms.RemoveAll(room => room.IsEmpty);
    }

    void Answer(Guest guest, Code code, Fields asked)
    {
        if (code == Code.LogIn) LogIn(guest, asked);
        else if (code == Code.Beat) guest.Send(Code.Beaten, new Fields().Put(1, (ulong)DateTimeOffset.UtcNow.ToUnixTimeMilliseconds()));
        else if (guest.Account is not { } account) throw new InvalidDataException($"{code} before the login");
        else if ((Ladder.Answer(account, code, asked, accounts.All) ?? Career.Answer(account, code, asked)) is { } answer)
        {
            accounts.Keep();
            guest.Send(code + 1, answer);
        }
        else if (code == Code.Create) Create(guest);
        else if (code == Code.Enter) Enter(guest, asked.Text(2));
        else if (guest.Room is { } room && Enum.IsDefined(code)) AnswerInRoom(guest, room, code, asked);
        else if (!isOfCareer(code) && !Enum.IsDefined(code)) throw new InvalidDataException($"there is no message {code}");
    }

    /// <summary>What else the game tells of cars, stages and goals is left without an answer.</summary>
    static bool isOfCareer(Code code) => (int)code is >= 3000 and < 4000;

    void AnswerInRoom(Guest guest, Room room, Code code, Fields asked)
    {
        switch (code)
        {
            case Code.Ready: room.Ready(guest); break;
            case Code.Say: room.Tell(Code.Said, new Fields().Put(1, guest.Account!.Uid).Put(2, asked.Number(2)).Put(3, asked.Bytes(3))); break;
            case Code.Load: room.Load(guest, (uint)asked.Number(1)); break;
            case Code.Drive: room.Drive(guest, Fields.Read(asked.Bytes(1))); break;
            case Code.Leave:
                Leave(guest, true);
                guest.Send(Code.Left, new Fields().Put(1, Success));
                break;
            case Code.AskResult: room.TellResult(guest); break;
            case Code.SetDrivers: break;
            default: throw new InvalidDataException($"{code} is not for guests to send");
        }
    }

    void LogIn(Guest guest, Fields asked)
    {
        guest.Account = accounts.All.Find(account => account.Uid == asked.Number(1) && account.IsOpenedBy(asked.Text(2)));
        guest.Send(Code.LoggedIn, new Fields().Put(1, guest.Account == null ? Refused : Success));
        if (guest.Account == null) return;
        if (guests.Find(other => other != guest && other.Account == guest.Account) is { } older)
        {
            Leave(older, false);
            older.Account = null;
            older.Send(Code.LoggedIn, new Fields().Put(1, Refused));
        }
        if (!rooms.Exists(room => room.Return(guest))) Room.SendToLobby(guest);
    }

    void Create(Guest guest)
    {
        if (guest.Room != null)
        {
            guest.Send(Code.Created, new Fields().Put(1, Refused));
            return;
        }
        const int lowest = 100_000, beyond = 1_000_000;
        string number;
        do number = $"{Random.Shared.Next(lowest, beyond)}"; while (rooms.Exists(room => room.Number == number));
        var room = new Room(++lastRoom, number);
        rooms.Add(room);
        guest.Send(Code.Created, new Fields().Put(1, Success).Put(2, room.Id).Put(3, Encoding.ASCII.GetBytes(number)));
        room.Enter(guest);
    }

    void Enter(Guest guest, string number)
    {
        var room = rooms.Find(room => room.Number == number);
        int result = guest.Room != null ? InAnother : room == null ? NoSuchRoom : !room.CanEnter ? Full : Success;
        guest.Send(Code.Entered, new Fields().Put(1, room?.Id ?? 0).Put(2, result));
        if (result == Success) room!.Enter(guest);
    }
}

/*
 * Runs the game server: the constructor opens the port and starts two loops, Welcome for new
 * connections and Tick for the rooms' clock. Each connection gets its own Serve, which reads
 * frames and passes them to Answer, and from there to the login, Ladder, Career or the guest's
 * Room. These loops, the web calls and the host's orders change guests, rooms and accounts only
 * through InTurn, one at a time. A guest has to log in before entering a room, and a lost
 * connection keeps the chair for a while.
 */
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;

namespace Overdrift.GameServer;

/// <summary>A game server on this machine. One frame at a time is dealt with, and each guest waits for the end of their last one.</summary>
public sealed class Server : IDisposable
{
    /// <summary>
    /// Sent to the game as results. The last three come only from Enter, to say why a room stays
    /// shut.
    /// </summary>
    const int Success = 1, Refused = 0, NoSuchRoom = 4, Full = 14, InAnother = 20;
    const int MostStrangers = 100;
    /// <summary>
    /// Both the pause between two ticks and the wait after a failed accept, which keeps Welcome
    /// from spinning.
    /// </summary>
    static readonly TimeSpan between = TimeSpan.FromMilliseconds(20);

    readonly TcpListener listener;
    readonly Lock turn = new();
    readonly Accounts accounts;
    /// <summary>
    /// In order of arrival, which Admit relies on to find the stranger who has waited longest.
    /// </summary>
    readonly List<Guest> guests = [];
    readonly List<Room> rooms = [];
    readonly Action<string> log;
    readonly CancellationTokenSource end = new();
    /// <summary>
    /// Raised before use, so room ids begin at 1 and the 0 that Enter sends stands for no room.
    /// </summary>
    uint lastRoom;

    /// <summary>Accounts are kept in the folder. Port 0 takes one that is free.</summary>
    public Server(Action<string> log, string folder, HostSettings? host = null)
    {
        Settings = host ?? new() { Port = 0 };
        Settings.Check();
        (this.log, accounts, listener, Voices) = (log, new(folder), new(Settings.Address, Settings.Port), new(Settings.VoiceKey));
        // Welcome can only accept on a started listener. Both loops run unawaited, and their first
        // steps run right here, so every field must be set by now.
        listener.Start();
        _ = Welcome();
        _ = Tick();
    }

    internal HostSettings Settings { get; }
    internal Voices Voices { get; }
    internal int Guests => guests.Count;

    /// <summary>
    /// Asked of the listener, because the settings may say 0.
    /// </summary>
    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public void Dispose()
    {
        listener.Dispose();
        // Taking the lock lets a running step finish. Whatever waits behind it then finds the end
        // cancelled and does nothing.
        lock (turn)
        {
            end.Cancel();
            guests.ForEach(guest => guest.Dispose());
        }
    }

    /// <summary>What guests sent just before the end changes nothing any more.</summary>
    void InTurn(Action act)
    {
        lock (turn)
            if (!end.IsCancellationRequested) act();
    }

    /// <summary>The session's key is for the login here, and one from an earlier time opens nothing any more. Nothing for whoever may not come in.</summary>
    public (uint Uid, string Name, string Session)? Register(string name, string key, string password = "", string web = "")
    {
        const int longest = 40, shortestKey = 16;
        if (name.Trim() == "" || key.Length < shortestKey || !IsPassword(password)) return null;
        if (name.Length > longest) name = name[..longest];
        (uint, string, string)? login = null;
        // The login stays null, and so refused, when the account does not open or the server has
        // already closed.
        InTurn(() =>
        {
            if (accounts.Of(name, key) is not { } account) return;
            account.Web = web;
            login = (account.Uid, account.Name, account.NewKey());
            accounts.Keep();
        });
        return login;
    }

    /// <summary>
    /// No password in the settings lets everybody in. Otherwise the time for texts of equal length
    /// does not tell where they differ.
    /// </summary>
    bool IsPassword(string said) => Settings.Password == "" || CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(said), Encoding.UTF8.GetBytes(Settings.Password));

    /// <summary>What the web side of the ladder wants to know.</summary>
    internal Fields Ask(string question, Fields asked)
    {
        var answer = new Fields();
        // After the end this does not run, and the caller gets empty fields.
        InTurn(() => answer = Board.Answer(question, asked, accounts.All));
        return answer;
    }

    /// <summary>Races and lost chairs go by time.</summary>
    async Task Tick()
    {
        try
        {
            // The delay stands in the loop's last part, so the first tick comes at once.
            // Cancelling makes the delay throw, which is the way out of the loop.
            for (; ; await Task.Delay(between, end.Token))
                InTurn(() =>
                {
                    // Ticking first lets a room free its lost chairs, so one that becomes empty
                    // goes in the same round. Rooms are removed nowhere else.
                    foreach (var room in rooms) room.Tick();
                    rooms.RemoveAll(room => room.IsEmpty);
                });
        }
        catch (OperationCanceledException) { }
    }

    async Task Welcome()
    {
        while (!end.IsCancellationRequested)
        {
            try
            {
                var socket = await listener.AcceptSocketAsync();
                // Not awaited, so that one guest's connection does not hold up the next.
                _ = Serve(new(socket));
            }
            // One who has gone before the door was open closes it for nobody else.
            catch (Exception e) when (e is SocketException or ObjectDisposedException) { await Task.Delay(between); }
        }
    }

    async Task Serve(Guest guest)
    {
        InTurn(() => Admit(guest));
        string reason = "the server has closed";
        try
        {
            while (!end.IsCancellationRequested)
            {
                // Reading and calming down happen outside the turn; only the answer takes it, so a
                // slow guest keeps nobody waiting.
                var (code, body) = await guest.Read();
                await guest.CalmDown(Settings.Now);
                InTurn(() => Answer(guest, code, Fields.Read(body)));
            }
        }
        catch (Exception e) { reason = e.Message; }
        // A broken line and a message that Answer throws at both end here, each with its own words
        // as the reason.
        log($"{guest.Account?.Name ?? "a stranger"}: {reason}");
        InTurn(() =>
        {
            // Not for good: the room keeps the chair for Room.KeepsChairs seconds, so a new login
            // can return to it. Admit may already have taken the guest off the list, and then
            // Remove does nothing.
            Leave(guest, false);
            guests.Remove(guest);
        });
        guest.Dispose();
    }

    /// <summary>Players always get in: when many strangers stand at the door, the first of them goes.</summary>
    void Admit(Guest guest)
    {
        guests.Add(guest);
        // The newcomer is already counted, so the 101st stranger pushes out the first.
        if (guests.Count(static other => other.Account == null) <= MostStrangers) return;
        var first = guests.Find(static other => other.Account == null)!;
        guests.Remove(first);
        first.Dispose();
    }

    static void Leave(Guest guest, bool forGood) => guest.Room?.Leave(guest, forGood);

    // ---- What the host wants

    /// <summary>Answers in words.</summary>
    public string Obey(string[] order)
    {
        // Stays the answer for a player who is not logged in, a kick without a room and a gift
        // whose car is no number.
        string answer = "There is no such order.";
        InTurn(() =>
        {
            if (order.Length < 2 || guests.Find(guest => guest.Account?.Name == order[1]) is not { } guest) return;
            if (order[0] == "kick" && guest.Room != null)
            {
                // For good, so the chair is not kept for a return as it is after a lost line.
                Leave(guest, true);
                guest.Send(Code.ThrownOut, new Fields());
                answer = $"{order[1]} has left the room.";
            }
            else if (order is ["gift", _, var car] && int.TryParse(car, out int id))
            {
                var gift = guest.Account!.Pay(Code.GiftCar, new Fields().Put(1, new Fields().Put(1, id).Put(2, 1)));
                accounts.Keep();
                guest.Send(Code.GiftCar, gift);
                answer = $"{order[1]} gets car {id}.";
            }
        });
        return answer;
    }

    void Answer(Guest guest, Code code, Fields asked)
    {
        // The order of the cases matters. Login and beat are open to strangers, and every case
        // below the login check may count on an account. Ladder is asked before Career, and null
        // from both passes the message on to the rooms. A known message that needs a room is
        // dropped when the guest has none, such as a Drive arriving just after leaving; an
        // exception ends the connection.
        if (code == Code.LogIn) LogIn(guest, asked);
        else if (code == Code.Beat) Beat(guest);
        // A car that drove on without its line tells of it before its player has said who he is.
        else if (guest.Account == null && code is (Code.Drive or Code.Load)) { }
        else if (guest.Account is not { } account) throw new InvalidDataException($"{code} before the login");
        else if ((Ladder.Answer(account, code, asked, accounts.All) ?? Career.Answer(account, code, asked)) is { } answer)
        {
            accounts.Keep();
            // An answer goes out under the number that follows its question's.
            guest.Send(code + 1, answer);
            if (code == Code.BuyCar) TellNews(guest, Buying, (int)asked.Number(2));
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
            case Code.Say: room.Say(guest, asked.Number(2), asked.Bytes(3)); break;
            case Code.Load: room.Load(guest, (uint)asked.Number(1)); break;
            // The car's state is a message of its own, packed into field 1.
            case Code.Drive: room.Drive(guest, Fields.Read(asked.Bytes(1))); break;
            case Code.Leave:
                Leave(guest, true);
                guest.Send(Code.Left, new Fields().Put(1, Success));
                break;
            case Code.AskResult: room.TellResult(guest); break;
            case Code.SetDrivers: room.Orders.Take(asked); break;
            default: throw new InvalidDataException($"{code} is not for guests to send");
        }
    }

    const int Coming = 2, Buying = 3;

    /// <summary>The others read it on their marquee.</summary>
    void TellNews(Guest of, int type, int what)
    {
        var news = new Fields().Put(1, new Fields().Put(1, type).Put(2, Encoding.UTF8.GetBytes(of.Account!.Name)).Put(3, what));
        // Strangers are passed over, as is the player whom the news is about.
        foreach (var guest in guests)
            if (guest != of && guest.Account != null) guest.Send(Code.News, news);
    }

    void LogIn(Guest guest, Fields asked)
    {
        // Whoever logs in a second time comes back to their chair as if the line had been lost.
        Leave(guest, false);
        // Number and key must both fit. A failed login also takes away the account this guest had
        // before.
        guest.Account = accounts.All.Find(account => account.Uid == asked.Number(1) && account.IsOpenedBy(asked.Text(2)));
        guest.Send(Code.LoggedIn, new Fields().Put(1, guest.Account == null ? Refused : Success));
        if (guest.Account == null) return;
        if (guests.Find(other => other != guest && other.Account == guest.Account) is { } older)
        {
            // The older line must give up its chair before Return is tried below, since Return
            // takes only a chair without a guest.
            Leave(older, false);
            older.Account = null;
            older.Send(Code.LoggedIn, new Fields().Put(1, Refused));
        }
        guest.Send(Code.Player, new Fields().Put(1, new Fields().Put(1, guest.Account.Uid).Put(2, Encoding.UTF8.GetBytes(guest.Account.Name)).Put(4, guest.Account.RoomCards)));
        TellNews(guest, Coming, Ladder.Grade(guest.Account));
        // Return does the work as well as the test: it seats the guest and sends the room's state,
        // and Exists stops at the first room that succeeds.
        if (!rooms.Exists(room => room.Return(guest))) Room.SendToLobby(guest);
        foreach (var prize in guest.Account.Missed(asked.Numbers(100))) guest.Send(prize.Message, Fields.Read(prize.Body));
        accounts.Keep();
    }

    /// <summary>The first one in a new season brings what the last one was worth.</summary>
    void Beat(Guest guest)
    {
        // Strangers get this too; only the season's check needs an account.
        guest.Send(Code.Beaten, new Fields().Put(1, (ulong)DateTimeOffset.UtcNow.ToUnixTimeMilliseconds()));
        if (guest.Account is not { } account || Ladder.IsUpToDate(account)) return;
        var award = Ladder.NewSeason(account);
        accounts.Keep();
        if (award != null) guest.Send(Code.SeasonAward, award);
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
        // The upper bound is exclusive, so numbers run from 100000 to 999999. It draws again while
        // any room still listed has the number.
        do number = $"{Random.Shared.Next(lowest, beyond)}"; while (rooms.Exists(room => room.Number == number));
        var room = new Room(++lastRoom, number, Settings.Now);
        rooms.Add(room);
        // Sent before entering, because Enter sends the seats at once and the game should hear of
        // its room first.
        guest.Send(Code.Created, new Fields().Put(1, Success).Put(2, room.Id).Put(3, Encoding.ASCII.GetBytes(number)));
        room.Enter(guest);
    }

    void Enter(Guest guest, string number)
    {
        // An empty room may still be listed until the next tick, and counts as gone.
        var room = rooms.Find(room => room.Number == number && !room.IsEmpty);
        // The first reason that fits is told. A room whose race is running also answers Full, even
        // with two of its four chairs free.
        int result = guest.Room != null ? InAnother : room == null ? NoSuchRoom : !room.CanEnter ? Full : Success;
        guest.Send(Code.Entered, new Fields().Put(1, room?.Id ?? 0).Put(2, result));
        if (result == Success) room!.Enter(guest);
    }
}

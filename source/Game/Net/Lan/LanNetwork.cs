using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Overdrift.Game;

/// <summary>
/// This game's place in a race without a server: the host whom others call, one who has called a host, or neither. Calls
/// arrive in <see cref="Poll"/>, each with its sender; whoever says nothing of use is let go, and nobody else notices.
/// </summary>
public sealed class LanNetwork : Component
{
    /// <summary>Calls by others than this game's ends here; both ends say it first.</summary>
    static readonly byte[] greeting = Encoding.ASCII.GetBytes("Overdrift race 1");
    /// <summary>Callers who have not said what they want yet.</summary>
    const int MostStrangers = 16;
    /// <summary>From one sender in a frame: a game says something in every step.</summary>
    const int MostCalls = 64;

    readonly List<LanLink> strangers = [];
    readonly Dictionary<long, LanLink> peers = [];
    /// <summary>For those who come later.</summary>
    readonly List<byte[]> kept = [];
    TcpListener? door;
    LanLink? host;
    int mostPeers;
    long lastId;
    bool isGreeted;

    public bool IsHost => door != null;
    public bool IsClient => host != null && isGreeted;
    public bool IsFree => door == null && host == null;
    public int Peers => peers.Count;

    /// <summary>On the host; a peer has its number until it leaves, and no other peer ever gets it.</summary>
    public event Action<long>? PeerJoined, PeerLeft;
    /// <summary>0 is the host.</summary>
    public event Action<long, byte[]>? Heard;
    /// <summary>On the others. Lost also means: never reached, or full.</summary>
    public event Action? HostReached, HostLost;

    /// <summary>False when another program has the port.</summary>
    public bool Open(IPAddress address, int port, int connections)
    {
        var listener = new TcpListener(address, port);
        try { listener.Start(); }
        catch (SocketException e)
        {
            Log.Info($"port {port} cannot be used: {e.SocketErrorCode}");
            return false;
        }
        (door, mostPeers) = (listener, connections);
        return true;
    }

    public void Connect(IPEndPoint address) => (host, isGreeted) = (greet(new(address)), false);

    static LanLink greet(LanLink link)
    {
        link.Send(greeting);
        return link;
    }

    public void Leave()
    {
        door?.Dispose();
        foreach (var link in strangers.Concat(peers.Values)) link.Close();
        host?.Close();
        strangers.Clear();
        peers.Clear();
        kept.Clear();
        (door, host, isGreeted) = (null, null, false);
    }

    public override void OnDestroyed() => Leave();

    public void ToPeer(long id, byte[] call) => peers.GetValueOrDefault(id)?.Send(call);

    /// <summary>To the other games; only the host reaches more than one.</summary>
    public void Call(CallTarget target, byte[] call)
    {
        if (target == CallTarget.Host)
        {
            host?.Send(call);
            return;
        }
        foreach (var peer in peers.Values) peer.Send(call);
        if (IsHost && target is CallTarget.AllKept or CallTarget.OthersKept) kept.Add(call);
    }

    /// <summary>Its line is cut; the others hear that it has left.</summary>
    public void Drop(long id)
    {
        if (!peers.Remove(id, out var peer)) return;
        peer.Close();
        PeerLeft?.Invoke(id);
    }

    /// <summary>Every frame.</summary>
    public void Poll()
    {
        letIn();
        foreach (var (id, peer) in peers.ToArray())
        {
            hear(id, peer, () => peers.ContainsKey(id));
            if (peer.IsOver) Drop(id);
        }
        if (host is { } line) listen(line);
    }

    void letIn()
    {
        foreach (var stranger in strangers.ToArray())
        {
            if (!stranger.Take(out byte[] word) && !stranger.IsOver) continue;
            strangers.Remove(stranger);
            if (word == null || !word.SequenceEqual(greeting) || peers.Count >= mostPeers)
            {
                stranger.Close();
                continue;
            }
            peers[++lastId] = greet(stranger);
            kept.ForEach(stranger.Send);
            PeerJoined?.Invoke(lastId);
        }
        for (int left = MostStrangers; left > 0 && door?.Pending() == true; left--) meet(door.AcceptSocket());
    }

    /// <summary>A game greets at once: when many stand at the door in silence, the first of them goes.</summary>
    void meet(Socket caller)
    {
        if (strangers.Count == MostStrangers)
        {
            strangers[0].Close();
            strangers.RemoveAt(0);
        }
        strangers.Add(new(caller));
    }

    void listen(LanLink line)
    {
        if (!isGreeted && line.Take(out byte[] word))
        {
            isGreeted = word.SequenceEqual(greeting);
            if (isGreeted) HostReached?.Invoke();
            else line.Close();
        }
        if (isGreeted) hear(0, line, () => host == line);
        if (host != line || !line.IsOver) return;
        Leave();
        HostLost?.Invoke();
    }

    /// <summary>What has arrived, as long as the sender is welcome.</summary>
    void hear(long id, LanLink link, Func<bool> isWelcome)
    {
        for (int left = Math.Min(link.Waiting, MostCalls); left > 0 && isWelcome() && link.Take(out byte[] call); left--) Heard?.Invoke(id, call);
    }
}

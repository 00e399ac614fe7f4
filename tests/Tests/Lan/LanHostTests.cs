/*
 * Plays a race that the game itself hosts, over loopback sockets, and checks what the host
 * accepts, tells and refuses. The constructor runs before each test: it opens a host and lets in
 * two LanGuest players, uid 8 and 9, while the host's own car, uid 7, is driven through DriveOwn.
 * Start brings all three into a running race; a test then sends reports, lets game time pass with
 * Loop and reads with Hear what a guest is told. What comes over a socket has to be waited for
 * with Patience.Until, as it arrives in its own time.
 */
using System.Net;
using System.Net.Sockets;
using System.Text.Json;

namespace Overdrift.Tests;

/// <summary>The host's side of a race without a server; the guests are played by the test.</summary>
public sealed class LanHostTests : LoadedGame
{
    const uint Own = 7;

    readonly int port = Neighbours.FreePort();
    readonly LanGuest ann, bob;

    static HostController Host => HostController.Instance;

    public LanHostTests()
    {
        // createHost gets its port from this file, so it is written first; it lands in the
        // temporary folder that LoadedGame has set up.
        PlayerFiles.Write("lan.json", JsonSerializer.SerializeToUtf8Bytes(new { address = LanPlayer.Everybody, port }));
        (State._userEntity.uid, State._userEntity._name) = (Own, "主机");
        // The host's own car is played by the test too.
        LifeCycleManager.Instance._isRacing = true;
        Assert.True(HostPRC.Instance.createHost("比赛", ""));
        (ann, bob) = (new(port, 8, "Анна"), new(port, 9, "Боб"));
        // A connect can return before the host has taken the guest in, so the count is waited for;
        // otherwise a race could start with too few seats.
        Patience.Until(() => Host.Guests == 2);
    }

    public override void Dispose()
    {
        ann.Dispose();
        bob.Dispose();
        base.Dispose();
    }

    /// <summary>They give signs of life like any game, and say nothing.</summary>
    [Fact]
    public void Strangers_at_the_door_keep_no_guest_out()
    {
        var strangers = new List<TcpClient>();
        for (int i = 0; i < 40; i++)
        {
            strangers.Add(new("127.0.0.1", port));
            // Four zero bytes are the length of an empty call in the form that LanGuest.Say
            // writes. The strangers stay connected until Cat is seated.
            strangers[^1].GetStream().Write(new byte[4]);
            Loop.Run(1);
        }
        using var cat = new LanGuest(port, 10, "Cat");
        Patience.Until(() => Host.Guests == 3);
        strangers.ForEach(static stranger => stranger.Dispose());
        // Nor may a guest fill the host's memory.
        cat.Say(new byte[10_000]);
        Patience.Until(() => cat.IsOut);
    }

    static void DriveOwn(float time, float left) => HostPRC.Instance._raceHandler.sendRaceSynRequest(new() { syncInfo = new() { uid = Own, timestamp = time, speed = 50, remainDis = left } });

    /// <summary>
    /// Starts the race and has all three cars report 3000 to go. It returns only when ann has been
    /// told of both other cars, so what a test sends afterwards falls into a running race.
    /// </summary>
    void Start()
    {
        Assert.True(Host.startLoadResBC());
        DriveOwn(0.1f, 3000);
        ann.Drive(0.1f, 3000);
        bob.Drive(0.1f, 3000);
        // They need not come in one message.
        var others = new HashSet<uint>();
        while (!others.IsSupersetOf([Own, bob.Uid])) others.UnionWith(ann.Hear<RaceSyncBroadCast>(MsgCode.S2C_MSG_CAR_DATA).otherInfo.Select(car => car.uid));
    }

    [Fact]
    public void Everybody_gets_a_seat_a_lane_and_a_car_of_their_own()
    {
        using var thief = new LanGuest(port, 8, "Анна");
        Patience.Until(() => thief.IsOut);
        Assert.True(Host.startLoadResBC());
        Assert.False(Host.startLoadResBC());
        // Ordinal order goes by character code, Cyrillic before Chinese, so the check does not
        // depend on who sat down first.
        Assert.Equal(["Анна", "Боб", "主机"], ann.Hear<msg_seat_info_rep>(MsgCode.S2C_MSG_SEATS_INFO).players.Select(seat => CommonTool.bytes2String(seat.name)).Order(StringComparer.Ordinal));
        var cars = ann.Hear<RaceStartLoadBroadCast>(MsgCode.S2C_MSG_RANDOM_ALLOT_CAR).carInfo;
        Assert.Equal([0u, 1, 2], cars.Select(car => car.wayNo));
        Assert.Equal((Own, 3), (cars[^1].uid, cars.DistinctBy(car => car.carId).Count()));
    }

    [Fact]
    public void Whoever_is_silent_cheats_or_talks_nonsense_spoils_nobody_elses_race()
    {
        Start();
        // Home at once, says Bob, and that he has won; then only half of what he has to say comes.
        bob.Drive(1, 0, isHome: true);
        bob.Say([0, 0, 0, 0, 0x47, 6, 2, 0, 10, 0]);
        bob.Say([0, 0, 0, 0, 0x40, 6, 50, 0, 10]);
        Loop.RunSeconds(20);
        // About 20 seconds of game time have passed, and the reports carry times to match: 20,
        // then 21, then 61 after the 40 seconds further down.
        DriveOwn(20, 2000);
        Loop.RunSeconds(1);
        ann.Drive(21, 1900);
        while (!ann.Hear<RaceSyncBroadCast>(MsgCode.S2C_MSG_CAR_DATA).otherInfo.Exists(static car => car.uid == Own && car.timestamp == 20)) { }
        bob.Dispose();
        Assert.Equal(RaceState.OFFLINE, ann.Hear<RaceStateBroadCast>(MsgCode.S2C_MSG_PLAYER_STATE).state.Single(player => player.uid == 9).state);

        Loop.RunSeconds(40);
        ann.Drive(61, 0, isHome: true);
        // On a busy machine more game time passes before a message is there.
        Assert.InRange(ann.Hear<RaceCountDownBroadCast>(MsgCode.S2C_MSG_FIRST_REACH).timestamp, 58u, 200u);
        Loop.RunSeconds(11);
        // Bob claimed to be home after one second, yet he stands last as OFFLINE; the host's car,
        // last heard of with 2000 to go, is second as UNFINISH.
        Assert.Equal([(8u, 0u, RaceState.FINISH), (Own, 1u, RaceState.UNFINISH), (9u, 2u, RaceState.OFFLINE)],
            ann.Hear<RaceResultResp>(MsgCode.S2C_MSG_RACE_RESULT_REP).rankInfo.Select(row => (row.uid, row.rank, row.state)));
        Assert.True(Host.startLoadResBC());
    }

    /// <summary>
    /// ann and bob last reported 3000 to go at 0.1 seconds. Only the host's car goes on reporting,
    /// with 2000 to go, and it has to lead in the first rank message that ann has not yet read.
    /// </summary>
    [Fact]
    public void Whoever_passes_friends_that_have_fallen_silent_has_their_place()
    {
        Start();
        Loop.RunSeconds(20);
        for (float time = 20; time < 23; time += Clock.StepTime) DriveOwn(time, 2000);
        Assert.Equal(Own, ann.Hear<RaceRankBroadCast>(MsgCode.S2C_MSG_RANK_INFO).rankInfo[0].uid);
    }

    /// <summary>It came home on a line that stalled; a game that lies gains nothing by it.</summary>
    [Theory]
    [InlineData(47, 47)]
    [InlineData(5, 41)]
    public void A_car_that_is_heard_of_too_late_has_the_time_that_it_drove(float claimed, uint told)
    {
        Start();
        Loop.RunSeconds(60);
        // Both claims come 60 seconds after the start. 47 is told as it was claimed; 5 is not
        // believed for a car that had 3000 to go, and 41 is told instead.
        ann.Drive(claimed, 0, isHome: true);
        Assert.Equal(told, ann.Hear<RaceCountDownBroadCast>(MsgCode.S2C_MSG_FIRST_REACH).timestamp);
    }

    [Fact]
    public void What_is_kept_for_all_reaches_who_comes_later_and_the_host()
    {
        var seats = new ByteBuffer();
        seats.writeUInt(0);
        seats.writeUShort((ushort)MsgCode.S2C_MSG_SEATS_INFO);
        seats.writeBytes(Body.Write(new msg_seat_info_rep { players = { new() { uid = 77 } } }));
        HostPRC.RPC2(HostPRC.Instance.Node.Get<LanNetwork>()!, nameof(HostPRC.receiveAll), CallTarget.AllKept, seats.toBytes());
        using var cat = new LanGuest(port, 10, "Cat");
        foreach (var guest in new[] { ann, cat }) Assert.Equal(77u, guest.Hear<msg_seat_info_rep>(MsgCode.S2C_MSG_SEATS_INFO).players.Single().uid);
        Assert.Equal(77u, State._roomEntity.players!.Single().uid);
    }

    [Fact]
    public void Nobody_hosts_whom_nobody_could_find()
    {
        // The constructor's host holds the port, so it goes first. The foreign socket then makes
        // createHost fail and isHost stay false; once that socket is closed, the same call
        // succeeds.
        HostPRC.Instance.disconnect();
        using (var other = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp))
        {
            other.Bind(new IPEndPoint(IPAddress.Any, port));
            Assert.False(HostPRC.Instance.createHost("比赛", ""));
            Assert.False(HostPRC.Instance.isHost);
        }
        Assert.True(HostPRC.Instance.createHost("比赛", ""));
    }

    /// <summary>Two friends have both made a host: one of them looks for the other, and joins the first in the list.</summary>
    [Fact]
    public void A_host_finds_other_hosts_only()
    {
        ann.Dispose();
        bob.Dispose();
        Patience.Until(() => Host.Guests == 0);
        using var other = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        // The running host already uses this port for searches, so the option that lets sockets
        // share it has to be set before Bind.
        other.SetSocketOption(SocketOptionLevel.Socket, SocketOptionName.ReuseAddress, true);
        other.Bind(new IPEndPoint(IPAddress.Any, port));
        HostPRC.Instance.refresh(static () => { });
        Patience.Until(() => other.Available > 0);
        EndPoint from = new IPEndPoint(IPAddress.Any, 0);
        other.ReceiveFrom(new byte[100], ref from);
        other.SendTo(JsonSerializer.SerializeToUtf8Bytes(new HostRecord { Type = "battle", Id = Guid.NewGuid(), GameName = "Cat", ConnectedPlayers = 1, PlayerLimit = 4, Port = 1 }), from);
        Patience.Until(() => HostPRC.Instance._hostMap.Count > 0);
        Assert.Equal(["Cat"], HostPRC.Instance._hostMap.Keys);
    }

    /// <summary>
    /// With uid 8 bob reports ann's car; with 9 he reports his own, but with 500 waypoints. Either
    /// way he loses his line and ann keeps hers.
    /// </summary>
    [Theory]
    [InlineData(8, 1)]
    [InlineData(9, 500)]
    public void Whoever_drives_another_ones_car_or_floods_the_others_has_to_leave(uint uid, int words)
    {
        Start();
        bob.Drive(1, 2000, uid: uid, waypoints: words);
        Patience.Until(() => bob.IsOut);
        Assert.False(ann.IsOut);
    }
}

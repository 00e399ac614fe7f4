/*
 * Checks the game server through guests on the wire, by a clock that stands still until a test
 * moves it. The constructor puts Ann and Bob in a room, gets both ready and reports only Ann as
 * loaded, so a test begins at second 1 with a race that waits for Bob. From there the tests send a
 * message, hear what it causes and then move the clock. That order matters: the answer shows that
 * the server has dealt with the message at the old time.
 */
using System.Net.Sockets;
using System.Text.RegularExpressions;
using Overdrift.GameServer;

namespace Overdrift.Tests;

/// <summary>Players who dawdle, hang or vanish hold up nobody else. The test says what time it is.</summary>
public sealed class HostTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("overdrift-").FullName;
    readonly Server server;
    readonly WireGuest first, second;
    /// <summary>
    /// The server's Now reads this field at each call, so setting it moves the server's time at
    /// once.
    /// </summary>
    double now = 1;

    public HostTests()
    {
        server = new(_ => { }, folder, new() { Port = 0, Now = () => now });
        (first, second) = (new(server, "Ann"), new(server, "Bob"));
        first.Send(new PlayerCreateRoomRequest());
        // The passwd comes with the answer to Ann's request, so she must hear it before Bob can
        // enter.
        second.Send(new PlayerEnterRoomRequest { _msg = { passwd = first.Hear<msg_create_table_rep>(MsgCode.S2C_MSG_CREATE_TABLE_REP).passwd } });
        second.Hear<msg_seat_info_rep>(MsgCode.S2C_MSG_SEATS_INFO);
        foreach (var guest in (ReadOnlySpan<WireGuest>)[first, second]) guest.Send(new PlayerReadyRequest());
        second.Hear<RaceStartLoadBroadCast>(MsgCode.S2C_MSG_RANDOM_ALLOT_CAR);
        // Only Ann is done loading. A test that needs the race to start sends Bob's 100 itself.
        first.Send(new RoomLoadNotifyRequest { _msg = { progress = 100 } });
        first.Hear<RaceLoadProgressBroadCast>(MsgCode.S2C_MSG_LOADING_PROGRESS);
    }

    public void Dispose()
    {
        // The folder goes last, since the server keeps accounts.json in it.
        first.Dispose();
        second.Dispose();
        server.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void Strangers_are_let_in_up_to_a_number_and_the_first_of_them_goes()
    {
        const int players = 2, most = 100;
        // ToList opens all 300 connections here, in order, and holds them for the count below.
        var strangers = Enumerable.Range(0, 3 * most).Select(_ => new TcpClient("127.0.0.1", server.Port)).ToList();
        // Once the last one is answered, all have come in.
        strangers[^1].GetStream().Write(new PlayerHeartbeatRequest().encode().toBytes());
        // The answer begins with a 0 byte, while a closed line would give -1: the newest stranger
        // is still served.
        Assert.Equal(0, strangers[^1].GetStream().ReadByte());
        // Of the 300 strangers 100 are left, and Ann and Bob count besides: 102.
        Assert.Equal(players + most, server.Guests);
        strangers.ForEach(static stranger => stranger.Dispose());
    }

    /// <summary>Whoever logs in without a name sends the number of their machine.</summary>
    [Fact]
    public void Nobody_is_called_by_the_number_of_a_machine()
    {
        // The N format gives 32 hex digits without dashes, so the number needs no escaping in the
        // pattern below.
        string machine = $"{Guid.NewGuid():N}", key = "a key that nobody else has";
        var player = server.Register(machine, key)!.Value;
        Assert.Equal($"玩家{player.Uid}", player.Name);
        Assert.Equal(player.Uid, server.Register(machine, key)!.Value.Uid);

        // Servers from before that have written them down under the number.
        string accounts = File.ReadAllText(Path.Combine(folder, "accounts.json")), older = Directory.CreateDirectory(Path.Combine(folder, "older")).FullName;
        // Puts the number in place of the name and drops the Machine entry, while the rest of the
        // account stays as the server wrote it.
        File.WriteAllText(Path.Combine(older, "accounts.json"), Regex.Replace(accounts, $"\"Name\":\"[^\"]*\",\"Machine\":\"{machine}\"", $"\"Name\":\"{machine}\""));
        using var today = new Server(_ => { }, older, new() { Port = 0 });
        // A null from Register does not match the pattern and gives default, which fails the
        // comparison. The expected name is the one made from the Uid, not the number in the file.
        Assert.Equal((player.Uid, player.Name), today.Register(machine, key) is var (uid, name, _) ? (uid, name) : default);
    }

    /// <summary>Else the friends' lines would be full, and they thrown out.</summary>
    [Fact]
    public void Whoever_says_too_much_waits()
    {
        const int atOnce = 400;
        for (int i = 0; i < 3 * atOnce; i++) second.Send(new PlayerChatRequest { _msg = new() { chat_msg = [65] } });
        // The clock stands still, so 1200 lines meet a limit of 400. Hearing 390 of them first
        // leaves at most 10 for the count below.
        for (int i = 0; i < atOnce - 10; i++) first.Hear<msg_table_chat_rep>(MsgCode.S2C_MSG_TABLE_CHAT);
        first.Send(new PlayerHeartbeatRequest());
        Assert.InRange(first.CountUntil(MsgCode.S2C_MSG_HEART), 1, 10);
        // One second more on the clock, and lines that were held back go on to Ann.
        now++;
        first.Hear<msg_table_chat_rep>(MsgCode.S2C_MSG_TABLE_CHAT);
    }

    [Fact]
    public void Whoever_hangs_while_loading_is_not_waited_for()
    {
        // Bob has never reported 100, yet after 61 seconds the race starts for Ann.
        now += 61;
        first.Hear<StartRaceBroadCast>(MsgCode.S2C_MSG_FINISH_LOADING);
    }

    [Fact]
    public void Whoever_comes_back_to_a_race_has_time_to_load_and_is_away_no_more()
    {
        second.Send(new RoomLoadNotifyRequest { _msg = { progress = 100 } });
        second.Hear<StartRaceBroadCast>(MsgCode.S2C_MSG_FINISH_LOADING);
        now += 19;
        // The race started at second 1 and it is now 20, so Bob's own time is 19. Ann has sent
        // nothing since the start.
        second.Drive(19, 500);
        first.Hear<RaceSyncBroadCast>(MsgCode.S2C_MSG_CAR_DATA);
        now += 5;
        // Ann's earlier connection is still open when she logs in on a second one.
        using var back = new WireGuest(server, "Ann");
        back.Hear<ReconnectResp>(MsgCode.S2C_MSG_RECONNECT);
        second.Send(new PlayerHeartbeatRequest());
        var states = new RaceStateBroadCast();
        // Reads up to the heartbeat's answer and keeps the last states heard before it, so the
        // check below sees the newest.
        while (second.Next() is var (code, body) && code != MsgCode.S2C_MSG_HEART)
            if (code == MsgCode.S2C_MSG_PLAYER_STATE) states = Body.Read<RaceStateBroadCast>(body);
        Assert.DoesNotContain(states.state, static player => player.state == RaceState.OFFLINE);
        second.Drive(24, 0, isHome: true);
        back.Hear<RaceCountDownBroadCast>(MsgCode.S2C_MSG_FIRST_REACH);
        back.Drive(24, 0, isHome: true);
        Assert.All(back.Hear<RaceResultResp>(MsgCode.S2C_MSG_RACE_RESULT_REP).rankInfo, row => Assert.Equal(RaceState.FINISH, row.state));
    }

    [Fact]
    public void Whoever_was_lost_hears_how_the_race_ended()
    {
        second.Send(new RoomLoadNotifyRequest { _msg = { progress = 100 } });
        first.Dispose();
        // Waits until Bob is told that Ann is offline, so that he comes home only after the server
        // has noticed the loss.
        while (!second.Hear<RaceStateBroadCast>(MsgCode.S2C_MSG_PLAYER_STATE).state.Exists(static player => player.state == RaceState.OFFLINE)) { }
        second.Drive(50, 0, isHome: true);
        second.Hear<RaceCountDownBroadCast>(MsgCode.S2C_MSG_FIRST_REACH);
        // Carries the clock past the ten seconds that the others have after the first arrival, so
        // the race ends without Ann.
        now += 11;
        second.Hear<RaceResultResp>(MsgCode.S2C_MSG_RACE_RESULT_REP);
        using var back = new WireGuest(server, "Ann");
        // Ranks count from 1 in this message, but from 0 in the rankInfo of a race result. Ann
        // never came home, so her time is 0.
        Assert.Equal([("Bob", 1u, 50f), ("Ann", 2u, 0f)], back.Hear<msg_room_settle_rep>(MsgCode.S2C_MSG_SETTLE_REP).players.Select(row => (CommonTool.bytes2String(row.name), row.rank, row.time)));
    }

    /// <summary>The friends may have got ready while this one was away: all would wait for each other.</summary>
    [Fact]
    public void Whoever_comes_back_to_a_room_gets_ready_again()
    {
        using var cat = new WireGuest(server, "Cat");
        using var lost = new WireGuest(server, "Dan");
        cat.Send(new PlayerCreateRoomRequest());
        lost.Send(new PlayerEnterRoomRequest { _msg = { passwd = cat.Hear<msg_create_table_rep>(MsgCode.S2C_MSG_CREATE_TABLE_REP).passwd } });
        // Dan has to be ready before he is lost, else there would be no mark to take away.
        lost.Send(new PlayerReadyRequest());
        lost.Hear<msg_table_ready_rep>(MsgCode.S2C_MSG_TABLE_READY_REP);
        lost.Dispose();
        // The friend sees at once for whom to wait.
        while (!cat.Hear<msg_seat_info_rep>(MsgCode.S2C_MSG_SEATS_INFO).players.Exists(static seat => seat is { is_leave: true, is_ready: false })) { }
        using var dan = new WireGuest(server, "Dan");
        Assert.DoesNotContain(dan.Hear<ReconnectResp>(MsgCode.S2C_MSG_RECONNECT).roomInfo.player, seat => seat.is_ready);
        foreach (var guest in (ReadOnlySpan<WireGuest>)[cat, dan]) guest.Send(new PlayerReadyRequest());
        // The cars are allotted only once both are ready, so this shows that Dan's second request
        // counted.
        cat.Hear<RaceStartLoadBroadCast>(MsgCode.S2C_MSG_RANDOM_ALLOT_CAR);
    }

    [Fact]
    public void The_others_have_ten_seconds_and_the_time_is_the_servers()
    {
        second.Send(new RoomLoadNotifyRequest { _msg = { progress = 100 } });
        first.Hear<StartRaceBroadCast>(MsgCode.S2C_MSG_FINISH_LOADING);
        first.Drive(1, 3000);
        second.Hear<RaceSyncBroadCast>(MsgCode.S2C_MSG_CAR_DATA);
        // Bob reports at 11, 21, 31, 41 and 51 with 2600 down to 1000 to go. Ann hears each report
        // before the clock moves on, so none is dealt with at a later time.
        for (int i = 1; i <= 5; i++)
        {
            now += 10;
            second.Drive((float)now, 3000 - 400 * i);
            first.Hear<RaceSyncBroadCast>(MsgCode.S2C_MSG_CAR_DATA);
        }
        // A clock that is wrong gets the right time, and wins nothing.
        first.Drive(20, 0, isHome: true);
        // Ann claims to be home at 20 while the server has 51. She is sent the server's time, and
        // it is also the time in her result.
        Assert.Equal(51, first.Hear<RaceSyncBroadCast>(MsgCode.S2C_MSG_CAR_DATA).otherInfo.Single().timestamp, 0.1f);
        second.Drive(51, 900);
        second.Hear<RaceCountDownBroadCast>(MsgCode.S2C_MSG_FIRST_REACH);
        // Bob is still 900 short when the ten seconds are over, so he is UNFINISH with time 0.
        now += 11;
        var places = second.Hear<RaceResultResp>(MsgCode.S2C_MSG_RACE_RESULT_REP).rankInfo;
        Assert.Equal([(0u, 51u, RaceState.FINISH), (1u, 0u, RaceState.UNFINISH)], places.Select(row => (row.rank, row.time, row.state)));
    }

    /// <summary>All that was said meanwhile comes at once. An order to put the clock right would come late too, and put it back.</summary>
    [Fact]
    public void A_line_that_stalls_for_a_moment_costs_no_place()
    {
        second.Send(new RoomLoadNotifyRequest { _msg = { progress = 100 } });
        first.Hear<StartRaceBroadCast>(MsgCode.S2C_MSG_FINISH_LOADING);
        now = 10;
        foreach (var guest in (ReadOnlySpan<WireGuest>)[first, second]) guest.Drive(10, 100);
        foreach (var guest in (ReadOnlySpan<WireGuest>)[first, second]) guest.Hear<RaceSyncBroadCast>(MsgCode.S2C_MSG_CAR_DATA);
        now = 13;
        second.Drive(13, 0, isHome: true);
        first.Hear<RaceCountDownBroadCast>(MsgCode.S2C_MSG_FIRST_REACH);
        // Sends 10.5, 11, 11.5 and 12 in one go while the server is at 13. Steps of a half are
        // exact in a float, so time == 12 is met and the last one is home.
        for (float time = 10.5f; time <= 12; time += 0.5f) first.Drive(time, 0, isHome: time == 12);
        (MsgCode Code, byte[] Body) news;
        while ((news = first.Next()).Code != MsgCode.S2C_MSG_RACE_RESULT_REP) Assert.NotEqual(MsgCode.S2C_MSG_CAR_DATA, news.Code);
        // Ann's 12 stands although it came in after Bob's 13, so she is placed before him.
        Assert.Equal([12u, 13u], Body.Read<RaceResultResp>(news.Body).rankInfo.Select(row => row.time));
    }
}

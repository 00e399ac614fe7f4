/*
 * Checks how cars are followed along waypoints: laps, forks, things ahead, events beside the road,
 * and the loading of event tables and way files. Laps, things ahead and events use a SimRace on
 * the circuit, while forks use a small hand-made track whose distances can be added up in the
 * head. The loading tests replace the static DataFiles.Read with bytes written in memory and must
 * put it back, since other tests read through it too.
 */
using System.Numerics;

namespace Overdrift.Tests;

public class WayTests : SimTest
{
    [Fact]
    public void Backing_over_the_line_and_forward_again_is_no_lap()
    {
        var race = new SimRace();
        var car = race.Player();
        var track = car.getWpTrack()!;
        var way = race._ways![0];
        // Visits each waypoint from one index to the other, both included, 1 m past it and facing
        // the way of travel. Indices may run over either end: -3 is the third from last and Length
        // + 1 is waypoint 1 again. The two must differ, or nothing is visited.
        void Pass(int from, int to)
        {
            int step = Math.Sign(to - from);
            for (int i = from; i != to + step; i += step)
            {
                var wp = way[(i + way.Length) % way.Length];
                track.update(wp._position + wp._forward, wp._forward * step, 0.02f);
            }
        }

        Pass(1, way.Length + 1);
        Assert.Equal((1, 1), (car.getLap(), car.getRelLap()));
        float left = car.getTotalRemainDistance();
        // Backing over the line lowers only the relative lap. The remaining distance must grow by
        // the few metres reversed, not by a whole round.
        Pass(1, -3);
        Assert.Equal((1, 0), (car.getLap(), car.getRelLap()));
        Assert.InRange(car.getTotalRemainDistance() - left, 1, 50);
        Pass(-3, 2);
        Assert.Equal((1, 1), (car.getLap(), car.getRelLap()));
        // Only a full round after coming back counts as the second lap.
        Pass(2, way.Length + 1);
        Assert.Equal(2, car.getLap());
    }

    /// <summary>One way in, two ways on: 30 m to the left, 10 m to the right.</summary>
    static WPTrack Fork()
    {
        // The unique id holds the way in its upper 16 bits and the index in its lower 16, so way
        // 2, index 0 is 2 << 16.
        static WP Place(short way, short index, float x, float z, float length, float toEnd, int[]? next, int[]? before) => new()
        {
            _wayID = way, _index = index, _uniqueID = way << 16 | (ushort)index, _position = new(x, 0, z), _forward = Vector3.UnitZ, _up = Vector3.UnitY,
            _left = new(-5, 0, 0), _right = new(5, 0, 0), _length = length, _lengthToWayEnd = toEnd, _nextWay = next, _preWay = before,
        };
        // The lead is 4 + 6 = 10 m long and its last waypoint opens into ways 1 and 2, which must
        // stand at those places in the list.
        WP[] lead = [Place(0, 0, 0, 0, 4, 10, null, null), Place(0, 1, 0, 4, 6, 6, [1, 2], null)];
        WP.linkWay(lead);
        return new([lead, [Place(1, 0, -6, 10, 30, 30, null, [0])], [Place(2, 0, 6, 10, 10, 10, null, [0])]]);
    }

    [Fact]
    public void Branches_lead_the_nearer_way_and_the_rest_is_measured_by_the_shorter()
    {
        var track = Fork();
        // 10 m of lead and the shorter branch's 10 m.
        Assert.Equal(20, track._totalLength);
        Assert.Equal((-6, 6), (track.offsetToNext[0], track.offsetToNext[1]));
        // At x = -4 the left branch at -6 is nearer than the right one at 6. Being 2 m into its 30
        // m leaves 28.
        track.update(new(-4, 0, 12), Vector3.UnitZ, 0.02f);
        Assert.Equal(1, track.getCurWP()._wayID);
        Assert.Equal(28, track._minLengthToEnd);
        // Far beyond the end of the track, even a huge look-ahead must give a rest that lies
        // within the waypoint returned.
        track.update(new(5, 0, 1e9f), Vector3.UnitZ, 0.02f);
        Assert.True(track.getWP(1e30f, out float rest)._length >= rest);
    }

    [Fact]
    public void A_follower_knows_what_lies_round_it()
    {
        var track = Fork();
        var (lead, right) = (track.getWPList()[0], track.getWp(2, 0));
        // The second waypoint begins at 4 m, so 3 falls in the first and 5 in the second. The
        // camera's search stops at the end of the way instead of choosing a branch, hence the
        // second again for 99.
        Assert.Equal([lead[0], lead[1], lead[1]], [track.getWP4Camera(3), track.getWP4Camera(5), track.getWP4Camera(99)]);
        Assert.False(track.isCross());

        track.update(new(1, 0, 7), Vector3.UnitZ, 0.02f);
        // The list is evaluated in full, in order, before the first comparison, so reset comes
        // after the lookups that depend on the place. One waypoint ahead is null because the way
        // forks there, but the next position is the right branch's: from x = 1 it is 5 m aside,
        // the left one 7.
        foreach (var (expected, found) in (ReadOnlySpan<(object?, object?)>)
        [
            (true, track.isCross()),
            (lead[0], track.getWP(-1)),
            (null, track.getWP(1)),
            (right, track.getWPByUniqueID(right._uniqueID)),
            (right._position, track.getNextWPPosition(new(1, 0, 7))),
            (1f, track.getOffsetByCenter(new(1, 0, 7))),
            (lead[1]._position, track.reset()),
            (0f, track.getForward()),
        ]) Assert.Equal(expected, found);
        Assert.Throws<InvalidOperationException>(() => track.getWPByUniqueID(3 << 16));

        // Seen from the right branch at x = 6, the way before it at x = 0 lies at -6; the unused
        // second offset must be 0.
        track.setWP(right, right._position);
        track.calcPreWayOffset();
        Assert.Equal((-6, 0), (track.offsetToNext[0], track.offsetToNext[1]));
    }

    [Fact]
    public void Who_looks_ahead_sees_all_that_lies_there()
    {
        var race = new SimRace();
        var (car, binder) = (race.Player(), new WPBinder(race));
        foreach (float ahead in (ReadOnlySpan<float>)[40, 10, 30, 60])
        {
            var thing = new WPBinderObj();
            thing.bindTarget(new($"{ahead}") { Position = new(0, 5, ahead) });
            binder.bindObj(thing);
        }
        // The car stands 20 m along, so a reach of 25 covers 20 to 45: 10 is behind and 60 too
        // far. The result keeps the order of binding, not of distance.
        Assert.Equal(["40", "30"], binder.getForwardObjList(car, 25)!.Select(thing => thing.getTarget()!.Name));
        // Nothing in reach gives null, not an empty list.
        Assert.Null(binder.getForwardObjList(car, 5));
    }

    [Fact]
    public void Scenery_moves_for_the_player_and_fireworks_for_the_first_on_the_last_lap()
    {
        // The initialiser runs after the constructor and replaces its three laps. With one lap to
        // drive, lap 0 is the last.
        var race = new SimRace { _targetLap = 1 };
        var (player, rival) = (race.Player(), race.Add(new CarPlayer(SimRace.Info(), race, 0)));
        var place = race._ways![0][9];
        var seen = new List<int>();
        foreach (var happening in (ExEventBase[])[new ExEventAnim(), new ExEventLastLap()])
        {
            (happening._uniqueID, happening._delegate) = (place._uniqueID, ex => seen.Add(ex._eventType));
            place.addExEvent(happening);
        }
        race._lastLapEvent[place._uniqueID] = false;

        // With its lap at 1 the player is past the last lap, so it moves the scenery but sets off
        // no fireworks.
        player._lap = 1;
        player.onCross(place);
        Assert.Equal([Event.EXEVENT_SCENEANIM], seen);
        // The rival sets off the fireworks but doesn't move the scenery.
        rival.onCross(place);
        Assert.Equal([Event.EXEVENT_SCENEANIM, Event.EXEVENT_SHOW_LASTLAP], seen);
        player._lap = 0;
        // The fireworks have been shown, so the player's crossing on lap 0 adds only the scenery,
        // and reversing adds nothing.
        player.onCross(place);
        player.onReverse(place);
        Assert.Equal([Event.EXEVENT_SCENEANIM, Event.EXEVENT_SHOW_LASTLAP, Event.EXEVENT_SCENEANIM], seen);
    }

    [Fact]
    public void Without_a_race_a_track_takes_only_what_its_table_shows()
    {
        var stream = new MemoryStream();
        var table = new QVWriter();
        table.init(stream, 100, "events");
        table.write(3);
        // Of the three rows only the second may arrive: the first needs a race, and the third
        // names a waypoint that doesn't exist. The skipped rows must still be read to their end,
        // or the rows after them would be misread.
        foreach (var (type, index) in ((short, short)[])[(Event.EXEVENT_SCENEANIM, 3), (Event.EXEVENT_VISIABLE, 5), (Event.EXEVENT_VISIABLE, 999)])
        {
            foreach (short number in (ReadOnlySpan<short>)[type, 0, index]) table.write(number);
            if (type == Event.EXEVENT_SCENEANIM) table.write("Flags,Balloon");
            else foreach (byte part in (ReadOnlySpan<byte>)[1, 1, 0, 7]) table.write(part);
        }
        var (usual, ways) = (DataFiles.Read, Circuit.Ways());
        try
        {
            DataFiles.Read = _ => stream.ToArray();
            WPHelper.loadExEvent(ways, "Stage/events");
        }
        finally { DataFiles.Read = usual; }
        var place = Assert.Single(ways[0], wp => wp._exEvents != null);
        Assert.Equal(5, place._index);
        // The row's closing byte, 7, is the event's data.
        Assert.Equal([7], Assert.IsType<ExEventVisiable>(Assert.Single(place._exEvents!))._data);
    }

    /// <summary>One way of a circle of four, written as the track compiler writes it, with one thing wrong.</summary>
    static byte[] File(Action<WP[]> spoil, int claimed = 4)
    {
        var way = new WP[4];
        // Each waypoint turns a quarter further, so the corners are (0, 0), (0, 50), (50, 50) and
        // (50, 0) in x and z, and the last one leads back to the first.
        for (int i = 0; i < 4; i++)
        {
            var forward = Vector3.Transform(Vector3.UnitZ, Quaternion.CreateFromAxisAngle(Vector3.UnitY, i * MathF.PI / 2));
            var right = Vector3.Cross(Vector3.UnitY, forward) * 12;
            way[i] = new() { _forward = forward, _right = right, _left = -right, _length = 50, _lengthToWayEnd = 200 - i * 50 };
        }
        for (int i = 1; i < 4; i++) way[i]._position = way[i - 1]._position + way[i - 1]._forward * 50;
        // Spoiling comes after the positions are worked out, so a moved waypoint doesn't shift the
        // others.
        spoil(way);
        var stream = new MemoryStream();
        var file = new QVWriter();
        file.init(stream, WPHelper.WP_VER_102, "way");
        file.write(1);
        // The claimed count is written whatever the real one, so a file can promise none or far
        // more than its four waypoints.
        file.write(claimed);
        foreach (var wp in way)
        {
            file.write(wp._position);
            for (int i = 0; i < 5; i++) file.write((byte)0);
            file.write(wp._forward);
            file.write(wp._left);
            file.write(wp._right);
            foreach (float number in (ReadOnlySpan<float>)[wp._length, wp._lengthToWayEnd, 0, 0, 0]) file.write(number);
            file.write(wp._nextWay?.Length ?? 0);
            foreach (int next in wp._nextWay ?? []) file.write((short)next);
            file.write(0);
        }
        return stream.ToArray();
    }

    /// <summary>
    /// Each row holds a piece of the expected message, the change that causes it and the claimed
    /// count. The last two leave the waypoints alone and lie only about the count.
    /// </summary>
    public static TheoryData<string, Action<WP[]>, int> Faults => new()
    {
        { "open", way => way[3]._position += new Vector3(0, 0, 900), 4 },
        { "finite", way => way[2]._right = new(float.NaN, 0, 0), 4 },
        { "length", way => way[1]._length = 0, 4 },
        { "way 7", way => way[3]._nextWay = [7], 4 },
        { "leads back to itself", way => way[3]._nextWay = [0], 4 },
        { "no waypoints", _ => { }, 0 },
        { "more than the file holds", _ => { }, 30000 },
    };

    [Theory]
    [MemberData(nameof(Faults))]
    public void A_track_on_which_no_race_could_end_is_refused_by_name(string fault, Action<WP[]> spoil, int claimed)
    {
        var usual = DataFiles.Read;
        try
        {
            DataFiles.Read = _ => File(_ => { });
            // The unspoiled file must load first, with 4 * 50 = 200 m; otherwise a refusal below
            // could have some cause other than the fault.
            Assert.Equal(200, new WPTrack(WPHelper.loadWay("Way/good")!)._totalLength);
            DataFiles.Read = _ => File(spoil, claimed);
            string message = Assert.Throws<InvalidOperationException>(() => WPHelper.loadWay("Way/bad")).Message;
            Assert.Contains("Way/bad", message);
            Assert.Contains(fault, message);
        }
        finally { DataFiles.Read = usual; }
    }
}

/*
 * Checks that a drive can be recorded, saved, loaded and driven again, and how GhostRecord thins
 * out, interpolates and repeats its samples. The first test takes the whole path: a driven car
 * fills a record, QVWriter and QVReader carry it through memory, and a CarGhost in a second race
 * is compared with the first drive step by step. The others feed a GhostRecord or GhostData by
 * hand, with values simple enough to work out what must come back.
 */
using System.Numerics;

namespace Overdrift.Tests;

public class GhostTests : SimTest
{
    [Fact]
    public void A_recorded_drive_is_driven_again_from_its_file()
    {
        var race = new SimRace();
        var car = race.Player();
        car._enableGhostRecord = true;
        race.EachFrame = new Human(car).Drive;
        var driven = new List<(Vector3 Place, float Yaw)>();
        race.EachStep = () => driven.Add((car.getTarget()!.Position, car.getTarget()!.Angles.Y));
        Loop.RunSeconds(30);

        var stream = new MemoryStream();
        var file = new QVWriter();
        file.init(stream, 100, "QVWriter");
        car.getGhostRecord()!.Save(file);
        // The file holds 18 bytes plus 52 for each sample, so a change to what a sample stores
        // shows up here.
        Assert.Equal(18 + 52 * car.getGhostRecord()!.GetDataCount(), stream.Length);
        Assert.InRange(car.getGhostRecord()!.GetDataCount(), 30 * 7, 30 * 10);

        Loop.Reset();
        race = new SimRace();
        var info = SimRace.Info();
        info._carType = CarInfo.CarType.GHOST;
        var ghost = race.Add(new CarGhost(info, race, 1));
        var reader = new QVReader();
        reader.init(new MemoryStream(stream.ToArray()));
        ghost.loadGhostData(reader);
        int step = 0;
        // Step n of the ghost is held against step n of the drive. Up to 0.7 m is allowed, as the
        // ghost has only 7 to 10 samples a second to go by.
        race.EachStep = () =>
        {
            Assert.True(Vector3.Distance(driven[step].Place, ghost.getTarget()!.Position) < 0.7f, $"step {step}");
            step++;
        };
        // One second less than was recorded, so that the index stays within the list and the ghost
        // doesn't start over.
        Loop.RunSeconds(29);
        // Shows that the comparison above really ran.
        Assert.True(step > 1400);
    }

    [Fact]
    public void Samples_are_kept_when_due_or_when_effects_change()
    {
        var record = new GhostRecord();
        // Ten samples 0.1 s apart leave five, as those that come too soon are dropped.
        for (int i = 0; i < 10; i++) record.addGhostData(new(i * 0.1f, new(i, 0, 0), new(0, 350 + i * 4, 0), default, 0));
        Assert.Equal(5, record.GetDataCount());
        // Kept because its effects changed from 0 to 1.
        record.addGhostData(new(0.82f, default, default, default, 1));
        Assert.Equal(6, record.GetDataCount());
        // At 0.1 s the place is 1 and the yaw 350 + 4 = 354, whether or not that sample itself was
        // kept.
        var between = record.LerpTo(0.1f)!;
        Assert.Equal((1, 354), (between._position.X, between._carRotation.Y));
        // A time past the end gives the last sample.
        Assert.Equal(1ul, record.LerpTo(99)!._carState);
        Assert.Equal(0, record.LerpTo(0)!._position.X);
    }

    [Fact]
    public void A_repeated_drive_begins_anew_after_its_last_sample()
    {
        var record = new GhostRecord();
        Assert.Null(record.GetData(1));
        record.setRecordRate(0.9f);
        // At a rate of 0.9 a sample 0.5 s after the last kept one is dropped and one after 1 s is
        // kept, which leaves those at 0, 1, 2, 3 and 4 s.
        for (int i = 0; i <= 8; i++) record.addGhostData(new(i * 0.5f, new(i * 5, 0, 0), default, default, 0));
        Assert.Equal((5, 1f, null), (record.GetDataCount(), record.GetGhostAt(1)?._timestamp, record.GetGhostAt(5)));
        float[] times = [0, 1.5f, 3.5f, 4, 10.25f];
        // Time wraps at 4 s, so 4 gives the start and 10.25 counts as 2.25, place 22.5. Past the
        // last but one sample there is no interpolation: 3.5 gives the final 40, not 35.
        Assert.Equal([0, 15, 40, 0, 22.5f], Array.ConvertAll(times, time => record.GetData(time)!).Select(moment => moment._position.X));
    }

    /// <summary>
    /// Yaw is compared around the circle: 359 and 1 are 2 degrees apart and alike, 359 and 3 are 4
    /// apart and not. The timestamps 0 and 5 play no part.
    /// </summary>
    [Theory]
    [InlineData(0.4f, 1, 0, true), InlineData(0.6f, 1, 0, false), InlineData(0.4f, 3, 0, false), InlineData(0.4f, 1, 1, false)]
    public void Moments_look_alike_when_place_heading_and_effects_do(float aside, float yaw, ulong effects, bool alike) =>
        Assert.Equal(alike, new GhostData(0, default, new(0, 359, 0), default, 0).equals(new(5, new(aside, 0, 0), new(0, yaw, 0), default, effects)));

    [Fact]
    public void A_damaged_recording_loses_no_more_than_its_damaged_samples()
    {
        var record = new GhostRecord();
        for (int i = 0; i < 6; i++) record.addGhostData(new(i, new(i == 2 ? float.NaN : i, 0, 0), default, default, 0));
        var stream = new MemoryStream();
        var file = new QVWriter();
        file.init(stream, 100, "QVWriter");
        record.Save(file);

        var reader = new QVReader();
        // Cutting 10 bytes leaves the sixth sample incomplete. With the one that isn't a number
        // also dropped, those at 0, 1, 3 and 4 s remain, and the place at 2 s is interpolated
        // between 1 and 3.
        reader.init(new MemoryStream(stream.ToArray()[..^10]));
        var read = new GhostRecord();
        read.Load(reader);
        Assert.Equal((4, 4), (read.GetDataCount(), read._totalTime));
        Assert.Equal(2, read.LerpTo(2)!._position.X);
    }
}

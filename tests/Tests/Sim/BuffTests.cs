/*
 * Checks how buffs admit, displace and outlast one another on simulated cars. The pair test adds
 * two buffs by id and looks at the car after a moment; the career test compares how long the same
 * item holds the player and another car. The last test works on the car's alpha system directly
 * and reads the speed and acceleration additions that it leaves in the move component.
 */
namespace Overdrift.Tests;

public class BuffTests : SimTest
{
    /// <summary>
    /// Builds a fresh buff per call, so two cars never share one. An id without a case throws
    /// instead of passing a null on to addBuff.
    /// </summary>
    static BuffBase New(int id) => id switch
    {
        BuffBase.BUFF_PAUSE => new BuffPause(),
        BuffBase.BUFF_PAUSE_2LVL => new BuffPause2LVL(),
        BuffBase.BUFF_IMPRISON => new BuffImprison(),
        BuffBase.BUFF_SLOW => new BuffSlow(),
        BuffBase.BUFF_ICE_ROAD => new BuffIceRoad(),
        BuffBase.BUFF_SHELTER => new BuffShelter(),
        BuffBase.BUFF_PROTECT => new BuffProtect(),
        BuffBase.BUFF_PROTECT_2LVL => new BuffProtect_2LVL(),
        BuffBase.BUFF_GHOST => new BuffGhost(),
        _ => throw new ArgumentException($"{id}"),
    };

    /// <summary>What runs, what comes, whether it gets in, and which of the two still runs a step later.</summary>
    [Theory]
    [InlineData(BuffBase.BUFF_SLOW, BuffBase.BUFF_SLOW, false, true, true)]
    [InlineData(BuffBase.BUFF_GHOST, BuffBase.BUFF_PAUSE, false, true, false)]
    [InlineData(BuffBase.BUFF_GHOST, BuffBase.BUFF_SLOW, false, true, false)]
    [InlineData(BuffBase.BUFF_SHELTER, BuffBase.BUFF_IMPRISON, false, false, false)]
    [InlineData(BuffBase.BUFF_IMPRISON, BuffBase.BUFF_SHELTER, false, false, false)]
    [InlineData(BuffBase.BUFF_PROTECT, BuffBase.BUFF_PAUSE, false, false, false)]
    [InlineData(BuffBase.BUFF_PROTECT, BuffBase.BUFF_PAUSE_2LVL, true, true, true)]
    [InlineData(BuffBase.BUFF_PROTECT_2LVL, BuffBase.BUFF_PAUSE_2LVL, false, false, false)]
    [InlineData(BuffBase.BUFF_SLOW, BuffBase.BUFF_GHOST, true, false, true)]
    public void Buffs_keep_each_other_away(int running, int coming, bool accepted, bool firstRuns, bool secondRuns)
    {
        // A refusal can still cost the running buff: a ghost outlasts the pause it turns away,
        // while shelter and imprisonment leave neither. Slow on slow is refused, yet both flags
        // are true because both lookups use the same id and find the first one.
        var car = new SimRace(StageConstant.CompetitionType.ITEM_RANK).Player();
        Assert.True(car.addBuff(New(running)));
        Assert.Equal(accepted, car.addBuff(New(coming)));
        Loop.RunSeconds(0.1f);
        Assert.Equal((firstRuns, secondRuns), (car.findBuff(running) != null, car.findBuff(coming) != null));
    }

    sealed class Calm : RaceCareer
    {
        public override float ItemDebuffRatio => 0.5f;
    }

    [Theory]
    [InlineData(BuffBase.BUFF_IMPRISON, 2)]
    [InlineData(BuffBase.BUFF_SLOW, 4)]
    [InlineData(BuffBase.BUFF_ICE_ROAD, 3)]
    public void A_calm_driver_spares_the_player_a_part_of_what_items_do(int id, float usual)
    {
        var race = new SimRace(StageConstant.CompetitionType.ITEM_RANK);
        CarBase player = race.Player(), other = race.Add(new CarPlayer(SimRace.Info(), race, 2), 60);
        RaceCareer.Current = new Calm();
        Assert.True(player.addBuff(New(id)) && other.addBuff(New(id)));
        // Sixty percent lies between the halved and the full duration. For an item of 2 seconds
        // the check comes at 1.2, when the player's ended at 1 and the other car's still has 0.8
        // to go.
        Loop.RunSeconds(usual * 0.6f);
        Assert.Equal((false, true), (player.findBuff(id) != null, other.findBuff(id) != null));
    }

    [Fact]
    public void The_strongest_bonus_counts_and_penalties_add_up_but_never_to_a_standstill()
    {
        var car = new SimRace().Player();
        var (alphas, move) = (car.getAlphaSystem()!, car.getMoveComp()!);
        alphas.addSpeedAddtition(0.2f, 0, 1, 1);
        alphas.addSpeedAddtition(0.3f, 0, 5, 2);
        // With both bonuses running the total is 0.015 above the stronger one, far from the sum of
        // 0.5.
        Assert.Equal(0.315f, move._speed_addition, 1e-5f);
        alphas.addSpeedAddtition(-0.5f, 0, 5, 3);
        Assert.Equal(-0.185f, move._speed_addition, 1e-5f);
        alphas.addSpeedAddtition(-2, -2, 5, 3);
        // The sum would be far below -1, so the floor of -0.9 shows in both values.
        Assert.Equal((-0.9f, -0.9f), (move._speed_addition, move._acc_addition));
        alphas.removeAlphaByBuffId(3);
        // The weaker bonus was given 1 second and runs out here; the stronger one has 5 and is
        // left alone with its plain 0.3.
        alphas.loop(1.5f);
        Assert.Equal(0.3f, move._speed_addition, 1e-5f);
    }
}

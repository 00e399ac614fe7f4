using static Overdrift.Tables.StageConstant;
using ConditionType = Overdrift.Tables.StageConstant.ConditionType;

namespace Overdrift.Tools;

/// <summary>Where the results of a career come from.</summary>
public interface IRaces
{
    RaceStatistics Race(StageData stage, int rating);
}

/// <summary>Races that nobody drives: the car against the stage's recommended one, the driver's skill and luck decide.</summary>
public sealed class DrawnRaces(Player player, int seed) : IRaces
{
    /// <summary>How much luck weighs, and what one place in the field is worth, both in PR.</summary>
    const float Luck = 18, Place = 18;
    const float StarChance = 0.5f;

    readonly Random random = new(seed);

    /// <summary>Normally distributed enough.</summary>
    float Fortune => (random.NextSingle() + random.NextSingle() + random.NextSingle() - 1.5f) * 2 * Luck;

    public RaceStatistics Race(StageData stage, int rating)
    {
        float lead = rating - stage._recommendPR + player.Skill + Fortune;
        var result = new RaceStatistics { _finalRank = (short)Math.Clamp(1 + MathF.Ceiling(-lead / Place), 1, 6), _flyTimes = 2 };
        foreach (var condition in stage._passCondition[1..]) Try(condition, result);
        if (stage._passCondition[0] is { _type: ConditionType.LIMIT_TIME } limit) (result._eclipse_time, result._finalRank) = lead >= 0 ? (limit._value - 30, (short)1) : (limit._value + 1, (short)2);
        return result;
    }

    /// <summary>What a driver does for a star beside winning.</summary>
    void Try(StageCondition condition, RaceStatistics result)
    {
        bool succeeds = random.NextSingle() < StarChance;
        float most = condition._value, some = most / 2;
        switch (condition._type)
        {
            case ConditionType.DRIFT_METER: result._runtimeDriftDis = succeeds ? most : some; break;
            case ConditionType.NOS_TIME: result._runtimeNosTime = result._totalNosTime = succeeds ? most : some; break;
            case ConditionType.CD_OVERTAKE: result._beyondCount = (short)(succeeds ? most : some); break;
            case ConditionType.MAX_SPEED: result._maxSpeed = succeeds ? most : some; break;
            case ConditionType.COLLISION_TIMES: result._collisionTimes = (int)(succeeds ? most : most + 1); break;
            default: throw new NotSupportedException($"say here what a driver does for {condition._type}");
        }
    }
}

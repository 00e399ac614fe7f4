/*
 * Keeps the running speed and acceleration changes of one car and gives their total to its move
 * component. Whatever adds or removes an entry ends in Recompute, which works the total out from
 * the whole list, so nothing has to be subtracted when an entry ends. loop must be called with the
 * time passed, or entries never run out.
 */
namespace Overdrift.Game;

/// <summary>
/// The timed bonuses and penalties on a car's speed. Of the bonuses only the strongest counts, a little more when
/// there are several; penalties add up.
/// </summary>
public sealed class AlphaSystem(CarBase car)
{
    public sealed class AlphaAddition
    {
        public float _alpha, _acc, _during;
        public int _buffId;
    }

    const float SeveralBonus = 1.05f;
    /// <summary>However many penalties come together, a car keeps crawling.</summary>
    const float LowestTotal = -0.9f;

    readonly CarBase _car = car;
    readonly List<AlphaAddition> _alpha_list = new(10);

    public AlphaAddition addSpeedAddtition(float speed, float acc, float during, int buffId)
    {
        var addition = new AlphaAddition { _alpha = speed, _acc = acc, _during = during, _buffId = buffId };
        _alpha_list.Add(addition);
        Recompute();
        return addition;
    }

    public void loop(float dt)
    {
        for (int i = 0; i < _alpha_list.Count; i++)
        {
            _alpha_list[i]._during -= dt;
            if (_alpha_list[i]._during > 0) continue;
            // Steps back because the next entry slides into this place and would otherwise be
            // skipped.
            _alpha_list.RemoveAt(i--);
            Recompute();
        }
    }

    public void removeAlphaByBuffId(int buffId)
    {
        // Runs backwards so that removing leaves the places still to be visited unchanged; several
        // entries may share an id, and all of them go.
        for (int i = _alpha_list.Count - 1; i >= 0; i--)
        {
            if (_alpha_list[i]._buffId != buffId) continue;
            _alpha_list.RemoveAt(i);
            Recompute();
        }
    }

    public void resetAlphaSystem()
    {
        if (_alpha_list.Count == 0) return;
        _alpha_list.Clear();
        Recompute();
    }

    void Recompute()
    {
        float speed = 0, acc = 0, lostSpeed = 0, lostAcc = 0;
        foreach (var addition in _alpha_list)
        {
            // Starting from 0, a penalty never counts as the strongest bonus. Bonuses of 0.2 and
            // 0.3 with a penalty of -0.1 give 0.3 * 1.05 - 0.1 = 0.215.
            speed = MathF.Max(speed, addition._alpha);
            acc = MathF.Max(acc, addition._acc);
            lostSpeed += MathF.Min(0, addition._alpha);
            lostAcc += MathF.Min(0, addition._acc);
        }
        float several = _alpha_list.Count > 1 ? SeveralBonus : 1;
        var move = _car.getMoveComp();
        // Penalties of -0.6 and -0.5 add up to -1.1 and are held at -0.9.
        move?.setSpeedAddition(SpeedType.SPEED_TYPE_ALPHA, MathF.Max(LowestTotal, speed * several + lostSpeed));
        move?.setAccAddition(SpeedType.SPEED_TYPE_ALPHA, MathF.Max(LowestTotal, acc * several + lostAcc));
    }
}

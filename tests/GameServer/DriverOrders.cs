namespace Overdrift.GameServer;

/// <summary>How the server keeps a room's races close. The maker of the room sends the numbers; a game that sends none gets these.</summary>
sealed class DriverOrders
{
    const uint Most = 1000;

    /// <summary>At the start: seconds to it, percent of acceleration, seconds of it.</summary>
    public uint StartAfter { get; private set; } = 1;
    public uint StartPush { get; private set; } = 2;
    public uint StartFor { get; private set; } = 3;
    /// <summary>Metres behind the next car, seconds between two pushes, percent of the way before the first, and how many there are.</summary>
    public uint ChaseFrom { get; private set; } = 4;
    public uint ChasePause { get; private set; } = 5;
    public uint ChaseAfterWay { get; private set; } = 6;
    public uint ChaseLimit { get; private set; } = 7;
    /// <summary>Of ten chances, percent of speed, and seconds.</summary>
    public uint ChaseChances { get; private set; } = 8;
    public uint ChasePush { get; private set; } = 9;
    public uint ChaseFor { get; private set; } = 10;

    public void Take(Fields asked)
    {
        uint number(int member) => (uint)Math.Min(asked.Number(member), Most);
        (StartAfter, StartPush, StartFor) = (number(1), Math.Min(number(2), 50), number(3));
        (ChaseFrom, ChasePause, ChaseAfterWay, ChaseLimit, ChaseChances) = (number(4), number(5), number(6), number(7), number(8));
        (ChasePush, ChaseFor) = (Math.Min(number(9), 50), number(10));
    }
}

/// <summary>What one car has been told in this race. Every push is taken back.</summary>
sealed class CarOrders
{
    enum Order { Nothing, Start, Chase, OvertakeBegin, OvertakeEnd }

    const float OvertakesFrom = 15, GivesUpAt = 30;
    const int Chances = 10;

    bool hasStarted;
    uint pushed, chases, overtaken;
    double pushEnds, nextChance;

    /// <param name="way">Percent of it.</param>
    /// <param name="gap">Metres to the car ahead.</param>
    public void Give(DriverOrders rules, Guest guest, double time, float way, uint ahead, float gap)
    {
        if (pushed > 0)
        {
            if (time < pushEnds) return;
            Tell(guest, Order.Nothing, -100f * pushed / (100 + pushed));
            pushed = 0;
        }
        else if (!hasStarted && time >= rules.StartAfter)
        {
            hasStarted = true;
            Push(guest, Order.Start, rules.StartPush, time + rules.StartFor);
        }
        else if (ahead != 0 && gap > rules.ChaseFrom && way >= rules.ChaseAfterWay && chases < rules.ChaseLimit && time >= nextChance)
        {
            nextChance = time + rules.ChasePause;
            if (Random.Shared.Next(Chances) >= rules.ChaseChances) return;
            chases++;
            nextChance += rules.ChaseFor;
            Push(guest, Order.Chase, rules.ChasePush, time + rules.ChaseFor);
        }
        Overtake(guest, ahead, gap);
    }

    void Push(Guest guest, Order order, uint percent, double until)
    {
        if (percent == 0) return;
        (pushed, pushEnds) = (percent, until);
        Tell(guest, order, percent, order == Order.Chase ? percent : 0);
    }

    void Overtake(Guest guest, uint ahead, float gap)
    {
        if (overtaken != 0 && (overtaken != ahead || gap > GivesUpAt))
        {
            overtaken = 0;
            Tell(guest, Order.OvertakeEnd);
        }
        else if (overtaken == 0 && ahead != 0 && gap < OvertakesFrom)
        {
            overtaken = ahead;
            Tell(guest, Order.OvertakeBegin, target: ahead);
        }
    }

    static void Tell(Guest guest, Order order, float acceleration = 0, float speed = 0, uint target = 0)
        => guest.Send(Code.Orders, new Fields().Put(1, (int)order).Put(2, acceleration).Put(3, speed).Put(5, target));
}

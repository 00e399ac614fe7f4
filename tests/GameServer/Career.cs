namespace Overdrift.GameServer;

/// <summary>Cars, parts and purchases. The game keeps them itself and has taken their price: the server agrees.</summary>
static class Career
{
    const int WeekCard = 1, WeekCardDays = 3, MonthCardDays = 7;

    /// <summary>Nothing for what this server does not deal in.</summary>
    public static Fields? Answer(Account asking, Code code, Fields asked)
    {
        if (code == Code.TakeCard) return Agree().Put(2, Card(asking, Math.Max(asked.Number(1), WeekCard)));
        int[]? repeated = code switch
        {
            Code.SeePart or Code.TuneCar or Code.EndRace => [],
            Code.ChooseCar or Code.BuyGoods => [1],
            Code.BuyCar => [2],
            Code.BuyPart or Code.TakeGoal => [1, 2],
            Code.FitPart => [2, 3],
            _ => null,
        };
        if (repeated == null) return null;
        var answer = Agree();
        for (int i = 0; i < repeated.Length; i++) answer.Put(i + 2, asked.Number(repeated[i]));
        return answer;
    }

    static Fields Agree() => new Fields().Put(1, 1);

    /// <summary>One more day of a card.</summary>
    static Fields Card(Account asking, ulong type)
    {
        int day = asking.CardDays.GetValueOrDefault(type) % (type == WeekCard ? WeekCardDays : MonthCardDays) + 1;
        asking.CardDays[type] = day;
        return new Fields().Put(1, type).Put(2, 1).Put(3, day);
    }
}

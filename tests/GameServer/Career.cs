namespace Overdrift.GameServer;

/// <summary>Cars, parts and purchases. The game keeps them itself and has taken their price: the server agrees.</summary>
static class Career
{
    const int WeekCard = 1, MonthCard = 2, WeekCardDays = 3, MonthCardDays = 7, PresentCar = 2;
    const string OneOfEachItem = "21,1;22,1;23,1";

    /// <summary>Nothing for what this server does not deal in.</summary>
    public static Fields? Answer(Account asking, Code code, Fields asked) => code switch
    {
        Code.TakeCard => asking.Pay(Code.TakeCard + 1, Agree().Put(2, Card(asking, Math.Clamp(asked.Number(1), WeekCard, MonthCard)))),
        Code.AskGoals => Goals.List(asking),
        Code.TakeGoal => Goals.Take(asking, (int)asked.Number(1), (int)asked.Number(2)),
        Code.SeePart or Code.TuneCar or Code.EndRace => Agree(),
        Code.BuyGoods => Sell(asking, asked),
        Code.ChooseCar => Agree(asked, 1),
        Code.BuyCar => Agree(asked, 2),
        Code.BuyPart => Agree(asked, 1, 2),
        Code.FitPart => Agree(asked, 2, 3),
        Code.TakeCar => Agree().Put(2, PresentCar),
        // The game draws its parts itself.
        Code.OpenBox => new Fields().Put(1, 0),
        Code.AskItems => new Fields().Put(1, ""),
        Code.BuyItem => Agree().Put(2, OneOfEachItem),
        _ => null,
    };

    /// <summary>Some members of the request come back.</summary>
    static Fields Agree(Fields asked, params int[] repeated)
    {
        var answer = Agree();
        for (int i = 0; i < repeated.Length; i++) answer.Put(i + 2, asked.Number(repeated[i]));
        return answer;
    }

    static Fields Agree() => new Fields().Put(1, 1);

    /// <summary>A new card begins with its first day: some of the last one's may have been taken while this server was away.</summary>
    static Fields Sell(Account asking, Fields asked)
    {
        const int weekCard = 14, monthCard = 15;
        if (asked.Number(1) == weekCard) asking.CardDays.Remove(WeekCard);
        if (asked.Number(1) == monthCard) asking.CardDays.Remove(MonthCard);
        return Agree(asked, 1);
    }

    /// <summary>One more day of a card.</summary>
    static Fields Card(Account asking, ulong type)
    {
        int day = asking.CardDays.GetValueOrDefault(type) % (type == WeekCard ? WeekCardDays : MonthCardDays) + 1;
        asking.CardDays[type] = day;
        return new Fields().Put(1, type).Put(2, 1).Put(3, day);
    }
}

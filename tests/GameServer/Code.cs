/*
 * These numbers travel in a frame's head as two bytes, low byte first, and Guest turns them back
 * with a plain cast, so a number without a name here still arrives as a Code.
 */
namespace Overdrift.GameServer;

/// <summary>The messages that are understood here. An answer has the number behind its request's.</summary>
enum Code : ushort
{
    Beat = 1000, Beaten = 1001, LogIn = 1002, LoggedIn = 1003, Player = 1011, Return = 1014,
    Cars = 1500, Load = 1501, Loaded = 1502, Start = 1503,
    Drive = 1600, Driven = 1601, FirstHome = 1602, Ranks = 1603, States = 1604, Orders = 1605, AskResult = 1606, Result = 1607,
    Leave = 2003, Left = 2004, Create = 2016, Created = 2017, Enter = 2024, Entered = 2025,
    Seats = 2027, Ready = 2028, Readies = 2029, Say = 2030, Said = 2031, Settled = 2033, ThrownOut = 2013,
    /// <summary>
    /// Settle + 1 goes out as an answer without a name here, so 3206 has to stay free.
    /// </summary>
    AskRaces = 3201, AskBest = 3203, Settle = 3205, AskSeason = 3207, Match = 3209, AskAwards = 3211, AskItems = 3219, SeasonAward = 3214, GiftCar = 3216, News = 3218, BuyItem = 3221,
    BuyCar = 3301, ChooseCar = 3303, BuyPart = 3305, FitPart = 3307, OpenBox = 3309, SeePart = 3311, TuneCar = 3313, TakeCar = 3315,
    AskGoals = 3501, EndRace = 3503, TakeGoal = 3505, BuyGoods = 3701, TakeCard = 3704,
    SetDrivers = 5000,
}

namespace Overdrift.Game;

/// <summary>Driver tuning that the designers' debug request sends.</summary>
public static class AIConfig
{
    public static int
        RaceStart_Cooling = 1, RaceStart_Acceleration = 2, RaceStart_Time = 3,
        RaceChase_Distance = 4, RaceChase_Cooling = 5, RaceChase_Percent = 6, RaceChase_Limit = 7,
        RaceChase_Probability = 8, RaceChase_RaiseSpeed = 9, RaceChase_Time = 10;
}

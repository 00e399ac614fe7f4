namespace Overdrift.Game;

/// <summary>The order of the drivers as eyes can follow it: who swap places side by side stand still until one of them has got away.</summary>
public sealed class CalmPlaces
{
    /// <summary>Seconds that somebody stays before another until it is shown, and metres between them that show it at once.</summary>
    const float Lasts = 0.4f, Wide = 2;

    /// <summary>For how long each driver has been before one who is still shown before him. Every two have a time of their own: a third who passes shows nobody else's moment.</summary>
    readonly Dictionary<(CarInfo Front, CarInfo Back), float> passed = [];

    /// <summary>Who is out of the race stays behind all others.</summary>
    public List<CarInfo> Shown { get; } = [];

    public void Follow(List<CarInfo> order, List<CarBase> cars, float dt)
    {
        foreach (var driver in order)
            if (!Shown.Contains(driver)) Shown.Add(driver);
        for (int back = 1; back < Shown.Count; back++)
            for (int front = 0; front < back; front++)
            {
                var pair = (Shown[back], Shown[front]);
                passed[pair] = IsBefore(Shown[back], Shown[front], order) ? passed.GetValueOrDefault(pair) + dt : 0;
            }
        for (int next = 1; next < Shown.Count; next++)
            for (int i = next; i > 0 && HasGotAway(Shown[i], Shown[i - 1], cars); i--)
            {
                passed[(Shown[i], Shown[i - 1])] = 0;
                (Shown[i], Shown[i - 1]) = (Shown[i - 1], Shown[i]);
            }
    }

    static bool IsBefore(CarInfo one, CarInfo other, List<CarInfo> order)
    {
        int place = order.IndexOf(one), others = order.IndexOf(other);
        return place >= 0 && (others < 0 || place < others);
    }

    bool HasGotAway(CarInfo one, CarInfo other, List<CarBase> cars) =>
        passed.GetValueOrDefault((one, other)) is > 0 and var time && (time >= Lasts || Left(other, cars) - Left(one, cars) > Wide);

    static float Left(CarInfo driver, List<CarBase> cars)
    {
        foreach (var car in cars)
            if (car.getCarInfo() == driver) return car.getTotalRemainDistance();
        return 0;
    }
}

namespace Overdrift.Game;

/// <summary>The order of the drivers as eyes can follow it: who swap places side by side stand still until one of them has got away.</summary>
public sealed class CalmPlaces
{
    /// <summary>Seconds that a new order lasts before it is shown, and metres between two drivers that show it at once.</summary>
    const float Lasts = 0.4f, Wide = 2;

    float differs;

    /// <summary>Who is out of the race stays behind all others.</summary>
    public List<CarInfo> Shown { get; } = [];

    public void Follow(List<CarInfo> order, List<CarBase> cars, float dt)
    {
        differs = IsShown(order) ? 0 : differs + dt;
        if (differs == 0 || differs < Lasts && Shown.Count > 0 && !IsWide(order, cars)) return;
        differs = 0;
        Shown.RemoveAll(order.Contains);
        Shown.InsertRange(0, order);
    }

    bool IsShown(List<CarInfo> order)
    {
        for (int i = 0; i < order.Count; i++)
            if (i >= Shown.Count || Shown[i] != order[i]) return false;
        return true;
    }

    /// <summary>Somebody has passed another and is well before him.</summary>
    bool IsWide(List<CarInfo> order, List<CarBase> cars)
    {
        for (int i = 1; i < order.Count; i++)
            for (int before = 0; before < i; before++)
                if (Shown.IndexOf(order[i]) < Shown.IndexOf(order[before]) && Left(order[i], cars) - Left(order[before], cars) > Wide) return true;
        return false;
    }

    static float Left(CarInfo driver, List<CarBase> cars)
    {
        foreach (var car in cars)
            if (car.getCarInfo() == driver) return car.getTotalRemainDistance();
        return 0;
    }
}

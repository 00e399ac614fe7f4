namespace Overdrift.Tools;

/// <summary>Tells where on a lap a car touches something or nearly stands: there a bend, a wall or a rival wants mending.</summary>
sealed class Trouble(CarBase car)
{
    const float Slow = 80, Flowing = 110;
    int hits, walls;
    float before, slowest = Slow, slowestAt;

    /// <summary>Once a frame.</summary>
    public void Look()
    {
        if (car.getMoveComp() is not { } move || car.getStatistics() is not { } seen || car.getTime() < 6) return;
        float at = car._track!._totalLength - car.getRemainDistance(), speed = move.getSpeed() * Maths.KilometresPerHour;
        if (seen._collisionTimes > hits) Tell(at, $"{before:0} > {speed:0} km/h, {(seen._collisionWallTimes > walls ? "wall" : "car")}, {car._track._offset:0.0} m to the right{(car.getMoveComp()!.getSpeedAddition(SpeedType.SPEED_TYPE_NOS) > 0 ? ", burning" : "")}");
        (hits, walls, before) = (seen._collisionTimes, seen._collisionWallTimes, speed);
        if (speed < slowest) (slowest, slowestAt) = (speed, at);
        if (speed < Flowing || slowest >= Slow) return;
        Tell(slowestAt, $"down to {slowest:0} km/h");
        slowest = Slow;
    }

    void Tell(float at, string what) => Console.WriteLine($"    {car.getLap(),2} {at,5:0} m  {what}");
}

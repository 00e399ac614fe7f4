using System.Numerics;

namespace Overdrift.Game;

/// <summary>What the player sees of speed itself: dust over the road that turns into lines, the faster the more.</summary>
public sealed class RushShow(CarBase car) : Component
{
    /// <summary>Metres a second from which dust becomes lines, and at which all of them are there.</summary>
    const float From = 26, Full = 55;

    readonly List<Particles> lines = [];
    Node? rush;

    public override void OnStart()
    {
        rush = PrefabPool.Instance.getObject("Effect/Effect_Car_Rush");
        rush?.SetParent(car.getStaticPart(), keepWorldPose: false);
        rush?.GetAll(lines);
    }

    public override void OnHidden() => rush?.Active = false;

    public override void OnFrame()
    {
        float speed = car._move?.getSpeed() ?? 0, share = Maths.Clamp01((speed - From) / (Full - From));
        foreach (var line in lines) (line.Density, line.Velocity) = (share, new(0, 0, -speed));
    }
}

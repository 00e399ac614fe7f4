namespace Overdrift.Game;

/// <summary>The own car from inside: its bonnet, and the driver's hands that turn the wheel. Made when somebody first looks.</summary>
public sealed class Cockpit(CarBase car) : Component
{
    const string Name = "Cockpit", Model = "Car/Cockpit/cockpit";
    /// <summary>Degrees of the steering wheel for one of the front wheels, and the most that hands can follow.</summary>
    const float Ratio = 2, Furthest = 30;
    const float Follow = 12;

    Node? wheel, tyre;
    float turned;

    public static void Show(Node body, CarBase car, bool shown)
    {
        var cockpit = body.Find(Name);
        if (cockpit == null && shown) cockpit = Make(body, car);
        cockpit?.Active = shown;
    }

    static Node? Make(Node body, CarBase car)
    {
        if (PrefabPool.Instance.getObject(Model) is not { } made) return null;
        made.Name = Name;
        made.SetParent(body, keepWorldPose: false);
        ArtBase.restTransform(made);
        made.SetLayer(body.Layer);
        if (body.Find("model/Anim/Base/Body/m_m")?.Get<MeshView>() is { } paint) MeshView.Paint(made, paint.Tint, paint.Accent);
        if (made.Find("Column/Wheel/Hands") is { } hands) SeatedDriver.Dress(hands, car._info._headId);
        made.Add(new Cockpit(car));
        return made;
    }

    public override void OnStart()
    {
        wheel = Node.Find("Column/Wheel");
        tyre = car.getBody()?.Find(CarHelper.WHEEL_ROT_FL);
    }

    public override void OnFrame()
    {
        if (wheel == null || tyre == null) return;
        float wanted = Math.Clamp(MathF.IEEERemainder(tyre.LocalAngles.Y, 360) * Ratio, -Furthest, Furthest);
        turned += (wanted - turned) * MathF.Min(1, Follow * Clock.Delta);
        wheel.LocalAngles = new(0, 0, -turned);
    }
}

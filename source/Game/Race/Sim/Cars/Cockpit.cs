using System.Numerics;

namespace Overdrift.Game;

/// <summary>The own car from inside: its bonnet, and the driver's hands that turn the wheel. Made when somebody first looks.</summary>
public sealed class Cockpit(CarBase car) : Component
{
    const string Name = "Cockpit", Model = "Car/Cockpit/cockpit";
    /// <summary>Degrees of the steering wheel for one of the front wheels, and the most that hands can follow.</summary>
    const float Ratio = 2, Furthest = 30;
    const float Follow = 12;
    /// <summary>What the gauge ends at, in km/h, and how far its needle then points from straight up.</summary>
    const float FullScale = 320, ScaleEnd = 126;
    /// <summary>A sleeve is out of the sun: white ones would outshine the road.</summary>
    const float Shaded = 0.62f;

    Node? wheel, tyre, needle;
    (Node Elbow, Node Wrist, float Reach)[] arms = [];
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
        foreach (string dressed in (ReadOnlySpan<string>)["Column/Wheel/Hands", "Elbows"])
            if (made.Find(dressed) is { } part) SeatedDriver.Dress(part, car._info._headId, Shaded);
        made.Add(new Cockpit(car));
        return made;
    }

    public override void OnStart()
    {
        (wheel, needle) = (Node.Find("Column/Wheel"), Node.Find("Needle"));
        if (wheel?.Find("Hands") is { } hands && Node.Find("Elbows") is { } elbows)
            arms = [.. elbows.Children.Zip(hands.Children, (elbow, wrist) => (elbow, wrist, Vector3.Distance(elbow.Position, wrist.Position)))];
        tyre = car.getBody()?.Find(CarHelper.WHEEL_ROT_FL);
    }

    public override void OnFrame()
    {
        if (wheel == null || tyre == null) return;
        float wanted = Math.Clamp(MathF.IEEERemainder(tyre.LocalAngles.Y, 360) * Ratio, -Furthest, Furthest);
        turned += (wanted - turned) * MathF.Min(1, Follow * Clock.Delta);
        wheel.LocalAngles = new(0, 0, -turned);
        needle?.LocalAngles = new(0, 0, ScaleEnd - MathF.Min((car.getMoveComp()?.getFactionSpeed() ?? 0) / FullScale, 1) * ScaleEnd * 2);
        foreach (var (elbow, wrist, reach) in arms)
        {
            elbow.LookAt(wrist.Position, Node.Up);
            elbow.LocalScale = new(1, 1, Vector3.Distance(elbow.Position, wrist.Position) / reach);
        }
    }
}

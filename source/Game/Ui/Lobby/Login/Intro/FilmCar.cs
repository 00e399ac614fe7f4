/*
 * Places a scripted car on a Road, frame by frame. The caller gives Put the position, the slide
 * and the total distance spun; the car remembers only the last spun value, to turn its wheels by
 * the difference. SetSmoke may be called every frame, as it acts only on a change.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>A car that follows a script instead of a driver.</summary>
sealed class FilmCar
{
    const float WheelRadius = 0.34f;
    const string Smoke = "Effect/Effect_Car_TaiHen";

    readonly Road road;
    readonly Node[] rolling, steering;
    readonly List<Node> effects = [];
    float rolled;

    public FilmCar(Road road, string name, string shell, string wheel, string? wing = null)
    {
        this.road = road;
        Node = CarHelper.createCarForRace(new() { _carShell = shell, _carWheel = wheel, _carEmpennage = wing }, name, isPlayerCar: true)!;
        Node.SetParent(road.Track);
        rolling = Find("WheelFL/wheel", "WheelFR/wheel", "WheelBL/wheel", "WheelBR/wheel");
        steering = Find("WheelFL", "WheelFR");
    }

    public Node Node { get; }

    Node[] Find(params ReadOnlySpan<string> names)
    {
        var found = new List<Node>();
        foreach (string name in names)
            if (Node.Find($"balance/body/model/Anim/Parts/{name}") is { } node) found.Add(node);
        return [.. found];
    }

    /// <summary>Metres along the road and beside its middle; how many degrees the nose points into the bend; and how far the wheels have spun.</summary>
    public void Put(float distance, float aside, float slide, float spun)
    {
        road.Put(Node, distance, aside);
        // road.Put has just set the whole rotation, so the slide does not add up over frames.
        Node.LocalAngles += new Vector3(0, slide, 0);
        // Arc over radius gives radians: 0.17 m more at 0.34 m is 0.5, about 28.6 degrees.
        float turn = (spun - rolled) / WheelRadius * Maths.Degrees;
        rolled = spun;
        foreach (var wheel in rolling) wheel.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitX, turn / Maths.Degrees);
        // The front wheels steer against the slide: 20 degrees give -14. The second one's half
        // turn is written again, or this assignment would wipe it out.
        for (int i = 0; i < steering.Length; i++) steering[i].LocalAngles = new(0, -slide * 0.7f, i == 1 ? 180 : 0);
    }

    /// <summary>Tyre marks and smoke behind the rear wheels.</summary>
    public void SetSmoke(bool on)
    {
        // The list itself tells whether smoke is on.
        if (on == effects.Count > 0) return;
        foreach (var old in effects) old.Destroy();
        effects.Clear();
        for (int i = 1; on && i <= 2; i++)
            if (Node.Find($"balance/{string.Format(CarHelper.EFFECT_TIREMASK, i)}") is { } point && PrefabPool.Instance.getObject(Smoke) is { } smoke)
            {
                smoke.SetParent(point, keepWorldPose: false);
                effects.Add(smoke);
            }
    }
}

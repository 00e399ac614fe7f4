using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// What the car's way does to the weight of its body: it leans out of bends, dives when it slows down, squats when it is pushed,
/// drops onto its springs after a jump, and swings about before it settles. Only the picture knows of it.
/// </summary>
public sealed class BodyWeight(Node car, Node whole, Node hull)
{
    /// <summary>A number that is drawn to its goal and swings beyond it: by how fast, in radians a second, and how soon it rests, 1 being at once.</summary>
    struct Spring(float pull, float rest)
    {
        public float At, Speed;

        public void Step(float goal, float dt)
        {
            Speed += ((goal - At) * pull * pull - 2 * rest * pull * Speed) * dt;
            At += Speed * dt;
        }
    }

    /// <summary>The sharpest bend and the hardest push that bodies feel, in metres a second each second.</summary>
    const float Sharpest = 38, Hardest = 26;
    /// <summary>Degrees at these for each metre that a body is higher than a board.</summary>
    const float Lean = 4.6f, Dive = 2.5f, Board = 0.6f;
    /// <summary>Degrees by which a drift stands less across the road while its bend is wide, and more when it is tight.</summary>
    const float WideDrift = -6, TightDrift = 5;
    /// <summary>The widest angle that the movement gives a drift.</summary>
    const float FullSlide = 30;
    /// <summary>Share of a fall that goes into the springs, the least that they feel, and how far they give way, in metres.</summary>
    const float Landing = 0.28f, Bump = 1.5f, Softest = 0.06f;
    /// <summary>Metres above the road that a body leans about, and by how much it rises for each radian, or its outer wheels would come through the wings.</summary>
    const float Axles = 0.45f, Rises = 0.35f;
    /// <summary>
    /// Degrees that a car may turn in one step. The rest is a jump: after a drift it heads at once where its nose points, and walls turn it too.
    /// What is seen stays where it was and comes round; further than so many degrees it must not lag behind.
    /// </summary>
    const float MostTurn = 4, MostLag = 45;

    readonly float height = (hull.Find("Body/m_m")?.Get<MeshView>()?.Mesh?.Max.Y ?? 1.4f) - Board;
    readonly Node? marks = hull.Find("Effect/WheelEffect");

    Spring lean = new(8.5f, 0.38f), dive = new(9, 0.42f), drop = new(15, 0.3f), slide = new(11, 0.55f);
    Vector3 place = car.Position, forward = car.Forward;
    float speed, rise, bend;

    /// <summary>Each physics step, after the car has moved, with the degrees that a drift turns it by; 0 without one.</summary>
    public void Step(float newSpeed, float drift, float dt)
    {
        if (dt <= 0) return;
        Feel(newSpeed, dt, out float push);
        lean.Step(bend / Sharpest * Lean * height, dt);
        dive.Step(-push / Hardest * Dive * height, dt);
        drop.Step(0, dt);
        drop.At = Math.Clamp(drop.At, -Softest, Softest);
        slide.Step(drift * (1 + Maths.Lerp(WideDrift, TightDrift, MathF.Abs(bend) / Sharpest) / FullSlide), dt);
    }

    void Feel(float newSpeed, float dt, out float push)
    {
        push = Math.Clamp((newSpeed - speed) / dt, -Hardest, Hardest);
        float turned = MathF.Atan2(Vector3.Dot(Vector3.Cross(forward, car.Forward), car.Up), Vector3.Dot(forward, car.Forward)) * Maths.Degrees;
        float steered = Math.Clamp(turned, -MostTurn, MostTurn);
        if (turned == steered) bend = Math.Clamp(turned / Maths.Degrees / dt * newSpeed, -Sharpest, Sharpest);
        slide.At = Math.Clamp(slide.At + steered - turned, -MostLag, MostLag);
        float rises = Vector3.Dot(car.Position - place, car.Up) / dt, bump = rises - rise;
        if (MathF.Abs(bump) > Bump) drop.Speed -= Math.Clamp(bump * Landing, -Landing * 10, Landing * 10);
        (speed, rise, place, forward) = (newSpeed, rises, car.Position, car.Forward);
    }

    /// <summary>Degrees across its way at which the car is seen.</summary>
    public float Slide => slide.At;

    /// <summary>Lays it on what the suspension shows already.</summary>
    public void Show(float yaw, Vector3 nods)
    {
        whole.LocalAngles = new(0, slide.At - yaw, 0);
        var angles = nods + new Vector3(dive.At, 0, lean.At);
        hull.LocalAngles = angles;
        // About the axles: a body that leaned from the road up would leave its wheels behind.
        float radians = angles.Z / Maths.Degrees;
        hull.LocalPosition = new(Axles * radians, drop.At + Rises * MathF.Abs(radians), 0);
        // Tyres stay on the road, and so does what they leave there.
        if (marks != null) (marks.Position, marks.Rotation) = (whole.Position, whole.Rotation);
    }
}

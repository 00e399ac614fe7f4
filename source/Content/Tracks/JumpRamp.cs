using System.Numerics;

namespace Overdrift.Content;

/// <summary>
/// A ramp across the whole road. Its trigger ends well before the lip, because cars fly only once they have left it;
/// a higher gravity rate keeps the flight short.
/// </summary>
sealed class JumpRamp
{
    const float Length = 13, Height = 1.9f, Steepening = 1.35f;
    /// <summary>Half a car and one step of driving.</summary>
    const float TriggerBeforeLip = 3.6f;
    /// <summary>As far as the fastest cars fly.</summary>
    const float Flight = 110;
    const float StraightEnough = 1f / 220;
    const int Pieces = 5;

    public float Start { get; }
    public float GravityRate { get; }
    public bool Boosts { get; }

    public JumpRamp(Recipe recipe, Course course)
    {
        Start = recipe.Number("at");
        GravityRate = recipe.Number("gravity", 2);
        Boosts = recipe.Choice("kind", Kind.Normal) == Kind.Boost;
        recipe.Done();
        for (float ahead = -30; ahead < Flight; ahead += 10)
            if (MathF.Abs(course.AtDistance(Start + ahead).Bend) > StraightEnough)
                throw recipe.Wrong($"cars fly straight on, but the road bends {ahead:F0} m after the ramp at {Start:F0}");
    }

    enum Kind { Normal, Boost }

    public bool FliesOver(float distance, float lap) => ((distance - Start) % lap + lap) % lap < Length + Flight;

    static float Rise(float share) => Height * MathF.Pow(share, Steepening);

    /// <summary>The ramp in the space of its own node, which stands at the ramp's foot.</summary>
    public (Mesh Looks, Mesh Ground) Build(Course course)
    {
        var foot = course.AtDistance(Start);
        var home = Quaternion.Conjugate(Maths.LookAlong(foot.Forward, foot.Up));
        float half = course.Asphalt + 0.4f;
        Vector3 At(float share, float side, float above) =>
            Vector3.Transform(course.AtDistance(Start + share * Length).At(side, above) - foot.Position, home);

        var looks = new ShapeBuilder();
        var ground = new ShapeBuilder();
        var top = new Paint(0x2B3A52);
        var stripe = new Paint(0xFFC21F, glow: 0.12f);
        var flank = new Paint(0xED2921);
        for (int i = 0; i < Pieces; i++)
        {
            float a = i / (float)Pieces, b = (i + 1f) / Pieces, low = Rise(a), high = Rise(b);
            ground.Face(At(b, -half, high), At(b, half, high), At(a, half, low), At(a, -half, low), top);
            // Arrows of two colours that point ahead: each column is set back the further out it lies.
            const int columns = 8;
            for (int c = 0; c < columns; c++)
            {
                float left = half * (c * 2f / columns - 1), right = half * ((c + 1) * 2f / columns - 1);
                bool bright = (i + Math.Abs(c * 2 - columns + 1) / 2) % 2 == 0;
                looks.Face(At(b, left, high), At(b, right, high), At(a, right, low), At(a, left, low), bright ? stripe : top);
            }
            foreach (int side in (int[])[-1, 1])
            {
                Vector3 highEnd = At(b, side * half, high), lowEnd = At(a, side * half, low), lowFoot = At(a, side * half, -0.1f), highFoot = At(b, side * half, -0.1f);
                if (side > 0) looks.Face(lowEnd, highEnd, highFoot, lowFoot, flank);
                else looks.Face(highEnd, lowEnd, lowFoot, highFoot, flank);
            }
        }
        looks.Face(At(1, half, Height), At(1, -half, Height), At(1, -half, -0.1f), At(1, half, -0.1f), flank);
        return (looks.Build(), ground.Build());
    }

    /// <summary>Where the trigger lies in the node's space.</summary>
    public (Vector3 Centre, Vector3 Size) Trigger(Course course)
    {
        float end = Length - TriggerBeforeLip;
        return (new(0, 1, end / 2), new(course.HalfWidth * 2, 5, end));
    }
}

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
    const int Pieces = 5, Masts = 4;
    /// <summary>Of what is painted on it: above the ramp in metres, and along it as a share.</summary>
    const float Lift = 0.04f, Thick = 0.04f;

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
        var top = new Paint(0x26324A);
        var arrow = new Paint(0xFFB21F, glow: 0.5f);
        var flank = new Paint(0xED2921);
        var white = new Paint(0xF4F6FA);
        float Surface(float share)
        {
            float piece = MathF.Min(share * Pieces, Pieces - 0.001f), low = MathF.Floor(piece);
            return Noise.Mix(Rise(low / Pieces), Rise((low + 1) / Pieces), piece - low) + Lift;
        }
        void Mark(float from, float left, float to, float right, Paint paint) =>
            looks.Face(At(to, left, Surface(to)), At(to, right, Surface(to)), At(from, right, Surface(from)), At(from, left, Surface(from)), paint);
        for (int i = 0; i < Pieces; i++)
        {
            float a = i / (float)Pieces, b = (i + 1f) / Pieces, low = Rise(a), high = Rise(b);
            ground.Face(At(b, -half, high), At(b, half, high), At(a, half, low), At(a, -half, low), top);
            looks.Face(At(b, -half, high), At(b, half, high), At(a, half, low), At(a, -half, low), top);
            // Slim arrows across the whole width point ahead.
            if (i < Pieces - 1)
            {
                float wing = a + 0.02f, tip = a + 0.2f, reach = half - 0.9f;
                looks.Face(At(wing + Thick, -reach, Surface(wing + Thick)), At(tip + Thick, 0, Surface(tip + Thick)), At(tip, 0, Surface(tip)), At(wing, -reach, Surface(wing)), arrow);
                looks.Face(At(tip + Thick, 0, Surface(tip + Thick)), At(wing + Thick, reach, Surface(wing + Thick)), At(wing, reach, Surface(wing)), At(tip, 0, Surface(tip)), arrow);
            }
            foreach (int side in (int[])[-1, 1])
            {
                Vector3 highEnd = At(b, side * half, high), lowEnd = At(a, side * half, low), lowFoot = At(a, side * half, -0.1f), highFoot = At(b, side * half, -0.1f);
                if (side > 0) looks.Face(lowEnd, highEnd, highFoot, lowFoot, flank);
                else looks.Face(highEnd, lowEnd, lowFoot, highFoot, flank);
            }
        }
        // Red and white along the lip, like a kerb, and masts with lamps on both sides: a leap is seen from afar.
        const int kerbs = 12;
        for (int c = 0; c < kerbs; c++)
            Mark(0.93f, half * (c * 2f / kerbs - 1), 1, half * ((c + 1) * 2f / kerbs - 1), c % 2 == 0 ? flank : white);
        foreach (int side in (int[])[-1, 1])
            for (int i = 0; i < Masts; i++)
            {
                float share = i / (Masts - 1f), high = 1.6f + 1.1f * i;
                var root = At(share, side * (course.HalfWidth + 0.9f), 0);
                looks.Box(root + Vector3.UnitY * (high / 2 - 0.5f), new(0.13f, high / 2 + 0.5f, 0.13f), white);
                looks.Box(root + Vector3.UnitY * (high + 0.3f), new(0.24f, 0.3f, 0.24f), arrow);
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

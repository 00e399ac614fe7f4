using System.Numerics;

namespace Overdrift.Content;

/// <summary>
/// A ramp across the whole road. Its trigger ends well before the lip, because cars fly only once they have left it;
/// a higher gravity rate keeps the flight short.
/// </summary>
sealed class JumpRamp
{
    const float Length = 13, Height = 1.9f, Steepening = 1.35f;
    /// <summary>The trigger ends this many metres before the ramp does: half a car and one step of driving.</summary>
    const float TriggerBeforeLip = 3.6f;
    /// <summary>Metres that the fastest cars fly.</summary>
    const float Flight = 110;
    const float StraightEnough = 1f / 220;
    const int Pieces = 5, Masts = 4;
    /// <summary>What is painted on the ramp lies Lift metres above it; its lines are as wide as this share of the ramp is long.</summary>
    const float Lift = 0.04f, Thick = 0.04f;

    static readonly Paint dark = new(0x26324A), red = new(0xED2921), white = new(0xF4F6FA), lamp = new(0xFFB21F, glow: 0.5f);

    readonly Course course;
    readonly Station foot;
    readonly Quaternion home;
    /// <summary>From the middle of the road to the ramp's sides.</summary>
    readonly float half;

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
        (this.course, foot, half) = (course, course.AtDistance(Start), course.Asphalt + 0.4f);
        home = Quaternion.Conjugate(Maths.LookAlong(foot.Forward, foot.Up));
    }

    enum Kind { Normal, Boost }

    public bool FliesOver(float distance, float lap) => ((distance - Start) % lap + lap) % lap < Length + Flight;

    static float Rise(float share) => Height * MathF.Pow(share, Steepening);

    /// <summary>A place in the space of the ramp's own node, which stands at its foot: by the share of its length, aside and above the road.</summary>
    Vector3 At(float share, float side, float above) =>
        Vector3.Transform(course.AtDistance(Start + share * Length).At(side, above) - foot.Position, home);

    /// <summary>Just above the ramp, for what is painted on it.</summary>
    Vector3 OnTop(float share, float side)
    {
        float piece = MathF.Min(share * Pieces, Pieces - 0.001f), low = MathF.Floor(piece);
        return At(share, side, Noise.Mix(Rise(low / Pieces), Rise((low + 1) / Pieces), piece - low) + Lift);
    }

    /// <summary>The ramp as cars feel it.</summary>
    public Mesh BuildGround()
    {
        var mesh = new ShapeBuilder();
        for (int i = 0; i < Pieces; i++) Deck(mesh, i, dark);
        return mesh.Build();
    }

    public Mesh BuildLooks(RoadStyle style)
    {
        var deck = style.Wall == WallKind.Planks ? new Paint(style.Barrier * 0.7f, WorldTexture.Planks) : new Paint(Noise.Mix(dark.Color, style.RunOffOne, 0.4f), WorldTexture.Ground);
        var mesh = new ShapeBuilder();
        for (int i = 0; i < Pieces; i++)
        {
            Deck(mesh, i, deck);
            if (i < Pieces - 1) Arrow(mesh, i / (float)Pieces);
            Flanks(mesh, i);
        }
        Lip(mesh);
        PutMasts(mesh);
        mesh.Face(At(1, half, Height), At(1, -half, Height), At(1, -half, -0.1f), At(1, half, -0.1f), red);
        return mesh.Build();
    }

    void Deck(ShapeBuilder mesh, int piece, Paint paint)
    {
        float a = piece / (float)Pieces, b = (piece + 1f) / Pieces;
        mesh.Face(At(b, -half, Rise(b)), At(b, half, Rise(b)), At(a, half, Rise(a)), At(a, -half, Rise(a)), paint, new(2, 0.4f), new(0, piece * 0.4f));
    }

    /// <summary>Slim, across the whole width, pointing ahead.</summary>
    void Arrow(ShapeBuilder mesh, float from)
    {
        float wing = from + 0.02f, tip = from + 0.2f, reach = half - 0.9f;
        mesh.Face(OnTop(wing + Thick, -reach), OnTop(tip + Thick, 0), OnTop(tip, 0), OnTop(wing, -reach), lamp);
        mesh.Face(OnTop(tip + Thick, 0), OnTop(wing + Thick, reach), OnTop(wing, reach), OnTop(tip, 0), lamp);
    }

    void Flanks(ShapeBuilder mesh, int piece)
    {
        float a = piece / (float)Pieces, b = (piece + 1f) / Pieces;
        foreach (int side in (int[])[-1, 1])
        {
            Vector3 highEnd = At(b, side * half, Rise(b)), lowEnd = At(a, side * half, Rise(a)), lowFoot = At(a, side * half, -0.1f), highFoot = At(b, side * half, -0.1f);
            if (side > 0) mesh.Face(lowEnd, highEnd, highFoot, lowFoot, red);
            else mesh.Face(highEnd, lowEnd, lowFoot, highFoot, red);
        }
    }

    /// <summary>Red and white, like a kerb.</summary>
    void Lip(ShapeBuilder mesh)
    {
        const int kerbs = 12;
        const float from = 0.93f;
        for (int i = 0; i < kerbs; i++)
        {
            float left = half * (i * 2f / kerbs - 1), right = half * ((i + 1) * 2f / kerbs - 1);
            mesh.Face(OnTop(1, left), OnTop(1, right), OnTop(from, right), OnTop(from, left), i % 2 == 0 ? red : white);
        }
    }

    /// <summary>With lamps, on both sides: a leap is seen from afar.</summary>
    void PutMasts(ShapeBuilder mesh)
    {
        foreach (int side in (int[])[-1, 1])
            for (int i = 0; i < Masts; i++)
            {
                float share = i / (Masts - 1f), high = 1.6f + 1.1f * i;
                var root = At(share, side * (course.HalfWidth + 0.9f), 0);
                mesh.Box(root + Vector3.UnitY * (high / 2 - 0.5f), new(0.13f, high / 2 + 0.5f, 0.13f), white);
                mesh.Box(root + Vector3.UnitY * (high + 0.3f), new(0.24f, 0.3f, 0.24f), lamp);
            }
    }

    /// <summary>Where the trigger lies in the node's space.</summary>
    public (Vector3 Centre, Vector3 Size) Trigger
    {
        get
        {
            float end = Length - TriggerBeforeLip;
            return (new(0, 1, end / 2), new(course.HalfWidth * 2, 5, end));
        }
    }
}

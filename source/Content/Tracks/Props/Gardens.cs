/*
 * Builds the meshes of the blossom island's scenery and lists them as props. All pairs a name and
 * a few settings with a method of this class, and that method writes its tubes, boxes, blobs and
 * faces into the ShapeBuilder it is handed. Pagoda and StoneLantern first build parts in a builder
 * of their own and append them moved or turned. Every shape reaches below y = 0, so its foot stays
 * buried where the ground is a little uneven; keep that when changing heights.
 */
using System.Numerics;

namespace Overdrift.Content;

/// <summary>What the blossom island put up long before anybody raced there.</summary>
static class Gardens
{
    /// <summary>
    /// Shared between shapes: gold is on the gate and the pagoda, stone under the pagoda and in the
    /// lantern, so a change shows in both places.
    /// </summary>
    static readonly Paint red = new(0xE0402C), night = new(0x2C3444), gold = new(0xFFC94A), stone = new(0xB8B4AC, WorldTexture.Ground), slate = new(0x5C8AC4, WorldTexture.Planks), stalk = new(0x7FA046, tinted: true);

    /// <summary>
    /// Each read builds the list and its props anew. Bamboo brings two shapes: 7 stalks with 10
    /// leaves each, or 4 with 5, which makes 20 leaf triangles instead of 70.
    /// </summary>
    public static IEnumerable<Prop> All =>
    [
        new("RedGate", 1, RedGate, Range: 700),
        new("Pagoda", 12, Pagoda),
        new("StoneLantern", 0.8f, StoneLantern, Range: 150),
        new("Carps", 1, Carps, Range: 240, Sways: true),
        new("Bamboo", 1.6f, m => Bamboo(m, 7, 10), m => Bamboo(m, 4, 5), 60, Range: 330, Sways: true),
        new("SeaRock", 8, SeaRock),
    ];

    /// <summary>Spans the road over its whole width; stands in its middle. In the sea it stands alone.</summary>
    static void RedGate(ShapeBuilder m)
    {
        // Half the distance between the pillars' feet: they stand 28.8 apart and each leans in by
        // 0.5 on its way up.
        const float foot = 14.4f, high = 9;
        foreach (int side in (int[])[-1, 1])
        {
            m.Tube(new(side * foot, -1.5f, 0), new(side * (foot - 0.5f), high, 0), 0.72f, 0.58f, 7, red);
            m.Tube(new(side * foot, -1.5f, 0), new(side * (foot - 0.06f), 1, 0), 0.92f, 0.88f, 7, night, capped: true);
        }
        m.Box(new(0, 7.1f, 0), new(foot + 1.4f, 0.42f, 0.32f), red, withBottom: true);
        m.Box(new(0, 8.2f, 0), new(0.9f, 0.72f, 0.2f), gold);
        // The upper beam turns up towards its ends and carries a dark roof.
        const int pieces = 6;
        float reach = foot + 3;
        // A parabola: 9.1 in the middle and 10.4 at the ends, where x equals reach. Both layers of
        // the beam take their height from it, so they stay together along the curve.
        float Rise(float x) => high + 0.1f + 1.3f * x * x / (reach * reach);
        for (int i = 0; i < pieces; i++)
        {
            // Cuts -17.4 to 17.4 into six straight pieces of 5.8. One piece's right is the next
            // one's left, so the beam has no gaps.
            float left = reach * (2f * i / pieces - 1), right = reach * (2f * (i + 1) / pieces - 1);
            foreach (var (low, top, half, paint) in (ReadOnlySpan<(float, float, float, Paint)>)[(0, 0.75f, 0.5f, red), (0.75f, 1.1f, 0.75f, night)])
            {
                Vector3 At(float x, float up, int side) => new(x, Rise(x) + up, side * half);
                m.Face(At(left, top, -1), At(right, top, -1), At(right, low, -1), At(left, low, -1), paint);
                m.Face(At(right, top, 1), At(left, top, 1), At(left, low, 1), At(right, low, 1), paint);
                // The roof layer starts at 0.75 and gets a top; the red layer starts at 0 and gets
                // a darker underside instead.
                if (low > 0) m.Face(At(left, top, 1), At(right, top, 1), At(right, top, -1), At(left, top, -1), paint);
                else m.Face(At(left, low, -1), At(right, low, -1), At(right, low, 1), At(left, low, 1), paint, light: 0.6f);
            }
        }
    }

    /// <summary>Five roofs, one above the other, and a golden spire: seen from all over the island.</summary>
    static void Pagoda(ShapeBuilder m)
    {
        const int storeys = 5;
        m.Box(new(0, -1, 0), new(8.5f, 2, 8.5f), stone, groundLight: 0.7f);
        // The top of the base, whose centre is at -1 with a half height of 2. From here low climbs
        // by each storey's height plus 0.9 for its roof: 1, 6.5, 11.75, 16.75, 21.5, and 26 for
        // the spire.
        float low = 1;
        for (int i = 0; i < storeys; i++)
        {
            float half = 5.2f - i * 0.62f, high = 4.6f - i * 0.25f;
            // Walls and roof are built from height 0, then lifted to low as one piece.
            var tier = new ShapeBuilder();
            Buildings.PaperWalls(tier, half, high);
            Buildings.CurvedRoof(tier, half * 1.04f, half * 1.04f, high, 1.9f, slate, 1.7f);
            m.Append(tier, new(0, low, 0));
            low += high + 0.9f;
        }
        m.Tube(new(0, low, 0), new(0, low + 7, 0), 0.28f, 0.05f, 6, gold);
        // Four rings round the spire, one unit apart, each 0.1 narrower than the one below.
        for (int i = 0; i < 4; i++) m.Tube(new(0, low + 1.4f + i, 0), new(0, low + 1.6f + i, 0), 0.75f - i * 0.1f, 0.75f - i * 0.1f, 8, gold, capped: true);
    }

    static void StoneLantern(ShapeBuilder m)
    {
        m.Box(new(0, 0.1f, 0), new(0.42f, 0.3f, 0.42f), stone, groundLight: 0.6f);
        m.Tube(new(0, 0.3f, 0), new(0, 1.2f, 0), 0.2f, 0.16f, 5, stone);
        m.Box(new(0, 1.5f, 0), new(0.26f, 0.28f, 0.26f), new Paint(0xFFD98A, glow: 0.6f));
        var roof = new ShapeBuilder();
        roof.Tube(new(0, 1.78f, 0), new(0, 2.3f, 0), 0.72f, 0, 4, stone);
        // An eighth of a turn is half the angle between two corners of the four-sided roof, so its
        // corners come to lie where its sides were.
        m.Append(roof, default, MathF.PI / 4);
    }

    /// <summary>Paper fish in the wind, one for each of the family.</summary>
    static void Carps(ShapeBuilder m)
    {
        m.Tube(new(0, -0.5f, 0), new(0, 8.6f, 0), 0.09f, 0.05f, 4, new Paint(0xF4F0E6));
        ReadOnlySpan<(float High, float Long, uint Color)> fish = [(7.7f, 3.4f, 0x2B3F78), (6.2f, 2.8f, 0xE8433A), (4.9f, 2.2f, 0x3FA9D8)];
        foreach (var (high, length, color) in fish)
        {
            // Points along the fish, as shares of its length behind the mouth at x = 0.25. For the
            // longest, 3.4, the belly is at 1.44, the tail at 3.04 and the end at 3.65; it sinks a
            // little towards the end.
            Vector3 mouth = new(0.25f, high, 0), belly = new(0.25f + length * 0.35f, high - 0.06f, 0.1f), tail = new(0.25f + length * 0.82f, high - 0.3f, -0.06f), end = new(0.25f + length, high - 0.32f, -0.1f);
            float thick = length * 0.14f;
            m.Tube(mouth, belly, thick * 0.8f, thick, 6, new Paint(0xFFFFFF));
            m.Tube(belly, tail, thick, thick * 0.3f, 6, new Paint(color));
            m.Face(tail, end + new Vector3(0, thick * 1.3f, 0), end - new Vector3(0, thick * 1.3f, 0), new Paint(color));
        }
    }

    static void Bamboo(ShapeBuilder m, int stalks, int leaves)
    {
        for (int i = 0; i < stalks; i++)
        {
            // Steps of 2.4 radians, close to the golden angle, with a distance that grows as the
            // square root of i, spread the stalks evenly without rows. The first stands in the
            // middle.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float away = 0.5f * MathF.Sqrt(i), high = 8 + 3.6f * Noise.At(i, 4);
            // At 0.6 of its length a straight stalk would be 0.9 further out than its foot;
            // pulling it back by 0.45 makes it rise steeply first and then bend outwards.
            Vector3 foot = new(cos * away, -0.6f, sin * away), top = foot + new Vector3(cos * 1.5f, high, sin * 1.5f), middle = Noise.Mix(foot, top, 0.6f) - new Vector3(cos, 0, sin) * 0.45f;
            m.Tube(foot, middle, 0.14f, 0.11f, 4, stalk, groundLight: 0.5f);
            m.Tube(middle, top, 0.11f, 0, 4, stalk);
            for (int k = 0; k < leaves; k++)
            {
                // With 10 leaves t runs from 0.45 to 0.97, so the lower stalk stays bare. Leaves
                // shrink towards the top, and are larger where there are few of them, to keep the
                // clump full.
                float t = 0.42f + 0.58f * (k + 0.5f) / leaves, size = (leaves > 5 ? 2.1f : 3) * (1.2f - 0.5f * t);
                // Must split at the same 0.6 as middle, or the leaves leave the bent stalk. At t =
                // 0.8 a leaf sits halfway between middle and top.
                var at = t < 0.6f ? Noise.Mix(foot, middle, t / 0.6f) : Noise.Mix(middle, top, (t - 0.6f) / 0.4f);
                var (turnSin, turnCos) = MathF.SinCos(k * 2.1f + i);
                Vector3 out_ = new(turnCos * 0.8f, -0.62f, turnSin * 0.8f), side = new(-turnSin * 0.4f, 0.3f, turnCos * 0.4f);
                // Adds one corner and returns its index for the triangle. The leaf hangs down, but
                // its normal points upwards, so it is lit as if from above.
                int First(Vector3 place, float light) => m.Add(place, Vector3.Normalize(out_ with { Y = 0.9f }), default, new Paint(k % 2 == 0 ? 0x6FAE42u : 0x4A8A36u, tinted: true), light);
                m.Triangle(First(at + side * size * 0.5f, 0.75f), First(at + out_ * size, 1), First(at - side * size * 0.5f, 0.75f));
            }
        }
    }

    /// <summary>Stands in the surf, with a crooked pine on its head.</summary>
    static void SeaRock(ShapeBuilder m)
    {
        m.Blob(new(0, 0, 0), new(6, 7, 5), 0x6A6258, 0xB8AC98, 0.4f, 11, soft: false, tinted: false);
        m.Blob(new(5.5f, -1.5f, 2), new(3.4f, 4, 3), 0x6A6258, 0xA89C88, 0.45f, 5, detail: 0, soft: false, tinted: false);
        // The trunk starts at 6, below the rock's nominal top at 7, so that it grows out of the
        // stone.
        m.Tube(new(0.5f, 6, 0), new(-1.4f, 10, 0.4f), 0.4f, 0.2f, 5, new Paint(0x6A4630));
        foreach (var (x, y, size) in (ReadOnlySpan<(float, float, float)>)[(-1.6f, 10.3f, 2.4f), (0.9f, 9, 1.7f), (-3.4f, 9, 1.5f)])
            m.Blob(new(x, y, 0.3f), new(size, size * 0.42f, size * 0.85f), 0x2A5A3C, 0x6FA858, 0.15f, (int)(x * 3), detail: 0, tinted: false);
    }
}

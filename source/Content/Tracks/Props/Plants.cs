/*
 * Builds the shapes of trees, bushes, stones, flowers and small things on the ground. All lists
 * them with one builder, often a second with less geometry, and for the conifers a third under
 * Close. The versions of one plant keep nearly the same outline by sharing arguments or, for the
 * conifers, the method Skirt, so a change to one usually has to be made to the others. Builders
 * write into the ShapeBuilder they are given; small shapes that repeat are built apart and
 * appended. Conifer and Palm also count on Add handing out consecutive vertex numbers.
 */
using System.Numerics;

namespace Overdrift.Content;

/// <summary>What grows, and what lies among it.</summary>
static class Plants
{
    static readonly Paint bark = new(0x7A5236), palmBark = new(0xA8835A), cactus = new(0x4F9A4A, WorldTexture.Ground);

    /// <summary>
    /// Where a blob appears twice in one entry, the two differ in detail alone. Keep centre, size,
    /// colours and seed equal, or the plant would change its shape along with its detail.
    /// </summary>
    public static IEnumerable<Prop> All =>
    [
        new("Leafy", 3, m => Leafy(m, 0x2F7A3A, 0xA6D84A), m => LeafyFar(m, 0x2F7A3A, 0xA6D84A), Range: 480, Sways: true),
        new("Autumn", 3, m => Leafy(m, 0xB5481F, 0xFFC23A), m => LeafyFar(m, 0xB5481F, 0xFFC23A), Range: 480, Sways: true),
        new("Blossom", 3, m => Leafy(m, 0xFF9CC8, 0xFFF0F6), m => LeafyFar(m, 0xFF9CC8, 0xFFF0F6), Range: 480, Sways: true),
        new("Grove", 7, m => Grove(m, 0x2A6B35, 0x93C846), Range: 700),
        new("AutumnGrove", 7, m => Grove(m, 0x8F4A22, 0xE8B040), Range: 700),
        new("BlossomGrove", 7, m => Grove(m, 0xF78CBA, 0xFFE8F2), Range: 700),
        new("FirGrove", 6, m => FirGrove(m, false), Range: 700),
        new("SnowFirGrove", 6, m => FirGrove(m, true), Range: 700),
        new("Bough", 2, m => Bough(m, 0x2F7A3A, 0xA6D84A), Range: 260, Sways: true),
        new("AutumnBough", 2, m => Bough(m, 0xB5481F, 0xFFC23A), Range: 260, Sways: true),
        new("Conifer", 2, m => Conifer(m, 7, 4, false), m => Conifer(m, 4, 2, false), Range: 480, Close: m => Spruce(m, false)),
        new("SnowConifer", 2, m => Conifer(m, 7, 4, true), m => Conifer(m, 4, 2, true), Range: 400, Close: m => Spruce(m, true)),
        new("Palm", 2, m => Palm(m, 9, 4), m => Palm(m, 6, 2), 55, Range: 360, Sways: true),
        new("Cypress", 1.2f, m => Cypress(m, 1), m => Cypress(m, 0), Range: 480),
        new("Cactus", 1.5f, m => Cactus(m, 7), m => Cactus(m, 3), 45, Range: 200),
        new("DeadTree", 1.5f, DeadTree, Range: 240),
        new("Bush", 1.2f, m => m.Blob(new(0, 0.35f, 0), new(0.95f, 0.7f, 0.9f), 0x3A7D35, 0xB4DA52, 0.2f, 9), m => m.Blob(new(0, 0.35f, 0), new(0.95f, 0.7f, 0.9f), 0x3A7D35, 0xB4DA52, 0.2f, 9, detail: 0), 40, Range: 130) { Lies = true },
        new("DryBush", 1.2f, m => m.Blob(new(0, 0.3f, 0), new(0.8f, 0.55f, 0.8f), 0x8A6A35, 0xE0C070, 0.35f, 5), m => m.Blob(new(0, 0.3f, 0), new(0.8f, 0.55f, 0.8f), 0x8A6A35, 0xE0C070, 0.35f, 5, detail: 0), 40, Range: 130) { Lies = true },
        new("Rock", 1.4f, m => m.Blob(new(0, 0.2f, 0), new(1.2f, 0.9f, 1), 0x8A7D74, 0xD8CBB8, 0.5f, 7, soft: false), m => m.Blob(new(0, 0.2f, 0), new(1.2f, 0.9f, 1), 0x8A7D74, 0xD8CBB8, 0.5f, 7, soft: false, detail: 0), 40, Range: 200) { Lies = true },
        new("RedRock", 1.4f, m => m.Blob(new(0, 0.3f, 0), new(1.3f, 1.1f, 1.1f), 0x9A4A2C, 0xEBA46A, 0.55f, 7, soft: false), m => m.Blob(new(0, 0.3f, 0), new(1.3f, 1.1f, 1.1f), 0x9A4A2C, 0xEBA46A, 0.55f, 7, soft: false, detail: 0), 40, Range: 260) { Lies = true },
        new("SnowRock", 1.4f, m => m.Blob(new(0, 0.2f, 0), new(1.3f, 0.9f, 1.1f), 0x6C7F96, 0xFFFFFF, 0.45f, 3, soft: false), m => m.Blob(new(0, 0.2f, 0), new(1.3f, 0.9f, 1.1f), 0x6C7F96, 0xFFFFFF, 0.45f, 3, soft: false, detail: 0), 40, Range: 200) { Lies = true },
        new("Flowers", 1, Flowers, Range: 70, Sways: true) { Lies = true },
        new("Reed", 1, Reed, Range: 80, Sways: true),
        new("Logs", 2, Logs, Range: 150) { Lies = true },
        new("Field", 8, Field, Range: 420) { Lies = true },
        new("Sheep", 1.4f, Sheep, Range: 130) { Lies = true },
    ];

    static void Leafy(ShapeBuilder m, uint below, uint above)
    {
        // The trunk starts below zero, as most do here, so that no gap shows on uneven ground. Its
        // upper end at 2.4 lies within the crown.
        m.Tube(new(0, -0.6f, 0), new(0.1f, 2.4f, 0), 0.26f, 0.16f, 5, bark, groundLight: 0.5f);
        m.Blob(new(0, 4.1f, 0), new(1.7f, 1.6f, 1.7f), below, above, 0.12f, 1);
        m.Blob(new(1.15f, 3.2f, 0.3f), new(1.1f, 1, 1.1f), below, above, 0.12f, 2);
        m.Blob(new(-0.95f, 3.1f, 0.6f), new(1.1f, 0.95f, 1.1f), below, above, 0.12f, 3);
        m.Blob(new(-0.1f, 3.1f, -1), new(1.15f, 1, 1.1f), below, above, 0.12f, 4, detail: 0);
    }

    /// <summary>Woods for the distance: one crown beside the other.</summary>
    static void Grove(ShapeBuilder m, uint below, uint above)
    {
        // Width is a half size, and the crowns overlap along x: the left one ends at -4.2 + 3.5 =
        // -0.7, while the middle one begins at -3.8.
        ReadOnlySpan<(float X, float Z, float Wide, float High)> crowns = [(-4.2f, 0.8f, 3.5f, 4.8f), (0.2f, -0.8f, 4, 6.6f), (4.3f, 0.9f, 3.4f, 5.3f)];
        for (int i = 0; i < crowns.Length; i++)
        {
            var (x, z, wide, high) = crowns[i];
            // With its centre at 0.42 and half its height at 0.6, a crown reaches from -0.18 to
            // 1.02 of High. The foot is in the ground, which is why a grove needs no trunks.
            m.Blob(new(x, high * 0.42f, z), new(wide, high * 0.6f, wide * 0.9f), below, above, 0.16f, i + 3, detail: 0, onGround: true);
        }
    }

    static void FirGrove(ShapeBuilder m, bool snowy)
    {
        // The simple conifer is built once and appended five times. Its points and layers must
        // stay low, since their cost is multiplied by the number of places.
        var fir = new ShapeBuilder();
        Conifer(fir, 4, 2, snowy);
        ReadOnlySpan<(float X, float Z, float Size)> places = [(-4.4f, 0.4f, 1.5f), (-1.5f, -1.8f, 1.9f), (1.6f, 1, 1.6f), (4.3f, -0.6f, 1.8f), (-0.8f, 3.4f, 1.7f)];
        // x serves a second time as the angle of the turn, so that the copies don't all face the
        // same way.
        foreach (var (x, z, size) in places) m.Append(fir, new(x, 0, z), x, size);
    }

    /// <summary>An old tree that leans out over the road.</summary>
    static void Bough(ShapeBuilder m, uint below, uint above)
    {
        m.Tube(new(0, -0.8f, 0.6f), new(0.2f, 4.6f, 0), 0.5f, 0.34f, 6, bark, groundLight: 0.5f);
        // The limb runs towards -Z, so a copy has to be placed with that side to the road. It
        // starts at 4.4, below the trunk's end at 4.6, which hides the joint.
        m.Tube(new(0.2f, 4.4f, 0), new(0, 7.6f, -5.6f), 0.32f, 0.14f, 5, bark);
        m.Blob(new(0.2f, 7.4f, 0.4f), new(2.8f, 2.2f, 2.8f), below, above, 0.14f, 1, detail: 0);
        m.Blob(new(0, 8.1f, -3.2f), new(2.6f, 1.5f, 2.3f), below, above, 0.14f, 2, detail: 0);
        m.Blob(new(-0.3f, 7.9f, -5.8f), new(1.9f, 1.1f, 1.8f), below, above, 0.14f, 3, detail: 0);
    }

    static void LeafyFar(ShapeBuilder m, uint below, uint above)
    {
        m.Tube(new(0, -0.6f, 0), new(0, 2.6f, 0), 0.26f, 0.16f, 3, bark);
        // One blob in place of Leafy's four, fitted to their outline: it reaches from y 1.8 to 5.6
        // and to x 2.2, where the four together reach up to 5.7 and out to 2.25.
        m.Blob(new(0.1f, 3.7f, 0.1f), new(2.1f, 1.9f, 2), below, above, 0.15f, 1, detail: 0);
    }

    static void Cypress(ShapeBuilder m, int detail)
    {
        // detail does two jobs: it sets how fine the crown is, and at 0 it drops the trunk.
        if (detail > 0) m.Tube(new(0, -0.5f, 0), new(0, 1, 0), 0.18f, 0.14f, 4, bark);
        m.Blob(new(0, 4, 0), new(0.85f, 3.6f, 0.85f), 0x1F5A3C, 0x6FB058, 0.12f, 6, detail);
    }

    /// <summary>
    /// Held as vectors, not paints, because Noise.Mix blends them before a paint is made.
    /// </summary>
    static readonly Vector3 firBelow = Paint.Rgb(0x1F6148), firAbove = Paint.Rgb(0x3B8F55), firTip = Paint.Rgb(0x7CC96A), firSnowy = Paint.Rgb(0x2C6A5C), snowLight = Paint.Rgb(0xF6FAFF), snowShade = Paint.Rgb(0xBFD6E8);

    /// <summary>Where a skirt of needles begins and ends, and how wide it is.</summary>
    static (float Bottom, float Top, float Radius, float Share) Skirt(int layer, int layers, float foot)
    {
        float t = layer / (float)layers, bottom = foot + 5.2f * t;
        return (bottom, bottom + 6.4f / layers + 0.9f, 1.75f * (1 - t * 0.72f), t);
    }

    static void Conifer(ShapeBuilder m, int points, int layers, bool snowy)
    {
        // The number of points decides this too: seven gives a trunk with needles from 0.9 up,
        // four gives none, and the needles then start at 0.1 to come down to the ground.
        bool hasTrunk = points > 4;
        if (hasTrunk) m.Tube(new(0, -0.6f, 0), new(0, 1.4f, 0), 0.22f, 0.18f, 4, new Paint(0x6A4630), groundLight: 0.5f);
        for (int layer = 0; layer < layers; layer++)
        {
            var (bottom, top, radius, t) = Skirt(layer, layers, hasTrunk ? 0.9f : 0.1f);
            var green = Noise.Mix(firBelow, firAbove, t);
            // The tip goes in first and the rim directly after it, so rim is tip + 1. Adding any
            // vertex between the two would break the numbers used for the triangles below.
            int tip = m.Add(new(0, top, 0), Vector3.UnitY, new(0, 1), new Paint(snowy ? snowLight : Noise.Mix(firAbove, firTip, t), WorldTexture.Ground, !snowy)), rim = tip + 1;
            // One vertex more than there are corners: the last repeats the place of the first but
            // carries its own texture coordinate, so the texture doesn't run backwards across the
            // seam.
            for (int i = 0; i <= points * 2; i++)
            {
                // Adding layer turns each skirt by one radian against the one below, so their
                // points don't stand in line.
                var (sin, cos) = MathF.SinCos(i * MathF.PI / points + layer);
                bool outer = i % 2 == 0;
                var away = new Vector3(cos, 0, sin);
                // Snow lies on the boughs, between them one sees the tree.
                var paint = new Paint(snowy ? Noise.Mix(green, snowShade, outer ? 0.62f : 0.3f) : green, WorldTexture.Ground, !snowy);
                // Even corners are the points, at full radius and hanging 0.12 lower; odd ones are
                // the notches, at 0.74 of it and 0.12 higher. The normal leans upwards, since the
                // real slope is smoothed into a round cone.
                m.Add(away * radius * (outer ? 1 : 0.74f) + new Vector3(0, bottom + (outer ? -0.12f : 0.12f), 0), Vector3.Normalize(away + new Vector3(0, 0.7f, 0)), new(i * 0.3f, 0), paint, 0.5f + 0.3f * t);
            }
            for (int i = 0; i < points * 2; i++) m.Triangle(tip, rim + i + 1, rim + i);
        }
    }

    /// <summary>As one sees it from beside it: boughs of many lengths that hang over each other, in winter each under its own snow.</summary>
    static void Spruce(ShapeBuilder m, bool snowy)
    {
        const int layers = 5, boughs = 7;
        m.Tube(new(0, -0.6f, 0), new(0, 1.6f, 0), 0.24f, 0.18f, 5, new Paint(0x6A4630), groundLight: 0.5f);
        for (int layer = 0; layer < layers; layer++)
        {
            var (bottom, top, radius, t) = Skirt(layer, layers, 0.95f);
            Vector3 green = snowy ? Noise.Mix(firSnowy, snowShade, 0.2f + 0.2f * t) : Noise.Mix(firBelow, firAbove, t), above = snowy ? snowLight : Noise.Mix(firAbove, firTip, 0.25f + 0.6f * t);
            var crown = new Vector3(0, top + 0.1f, 0);
            // Gives corner i of the ragged edge; even ones are bough tips, odd ones the notches
            // between. It is called twice for each corner, by the facets on both sides, so it must
            // give the same answer for the same i.
            Vector3 Rim(int i)
            {
                bool outer = i % 2 == 0;
                // The remainder makes corner 14 draw the same chance as corner 0, and the angle
                // differs by a full turn, so the skirt closes. The layer in the second argument
                // gives each skirt boughs of its own.
                float chance = Noise.At(i % (boughs * 2), layer * 7 + 1);
                var (sin, cos) = MathF.SinCos((i + (chance - 0.5f) * 0.5f) * MathF.PI / boughs + layer * 1.3f);
                float reach = radius * (outer ? 0.92f + 0.26f * chance : 0.58f + 0.08f * chance);
                return new(cos * reach, bottom + (outer ? -0.34f + 0.2f * chance : 0.3f), sin * reach);
            }
            for (int i = 0; i < boughs * 2; i++)
            {
                // The flat direction halfway between both corners. With fourteen corners a and b
                // are never opposite each other, so the sum can't vanish.
                Vector3 a = Rim(i + 1), b = Rim(i), out_ = Vector3.Normalize((a + b) with { Y = 0 });
                // Snow ends before the needles do.
                float share = snowy ? 0.80f : 0.5f;
                // A facet is cut at share of the way from crown to rim: a triangle above, a quad
                // below. At 0.8 the snow covers most of the bough and a strip of green remains
                // under it. The lift of 0.1 bends the bough so that it hangs.
                Vector3 left = Noise.Mix(crown, a, share) + Vector3.UnitY * 0.1f, right = Noise.Mix(crown, b, share) + Vector3.UnitY * 0.1f;
                var normal = Vector3.Normalize(out_ + Vector3.UnitY * 0.8f);
                Paint upper = new(above, WorldTexture.Ground, !snowy), lower = new(green, WorldTexture.Ground, true);
                // Vertices aren't shared, so a facet keeps its single normal and both paints can
                // meet at the cut without blending into each other.
                int Corner(Vector3 at, Paint paint, float light) => m.Add(at, normal, new(at.X + at.Z, at.Y), paint, light);
                m.Triangle(Corner(crown, upper, 0.95f), Corner(left, snowy ? upper with { Color = snowShade } : lower, 0.9f), Corner(right, snowy ? upper with { Color = snowShade } : lower, 0.9f));
                // For even i corner b is a tip and a is a notch; for odd i it is the other way
                // round. The light is swapped to match, so notches get 0.42 and tips 0.6 on both
                // facets that meet there.
                m.Quad(Corner(right, lower, 0.75f), Corner(left, lower, 0.75f), Corner(a, lower, i % 2 == 0 ? 0.42f : 0.6f), Corner(b, lower, i % 2 == 0 ? 0.6f : 0.42f));
            }
        }
    }

    static void Palm(ShapeBuilder m, int leaves, int joints)
    {
        var top = new Vector3(0, -0.5f, 0);
        // joints stands for the whole level of detail: above 2 the trunk has four pieces of five
        // sides and leaves have a raised rib, otherwise two pieces of three sides and flat leaves.
        bool hasRibs = joints > 2;
        int rings = hasRibs ? 4 : 2;
        for (int i = 0; i < rings; i++)
        {
            float share = i / (float)rings;
            // Sideways steps grow with height, which bends the trunk more towards the top. The
            // rise adds up to 7 for any number of rings, so the crown is at y 6.5 in both
            // versions, at x 0.85 with four rings and 0.7 with two.
            var next = top + new Vector3((0.4f + 1.2f * share) / rings, 7f / rings, 0);
            m.Tube(top, next, 0.21f - 0.12f * share, 0.21f - 0.12f * (share + 1f / rings), hasRibs ? 5 : 3, palmBark, groundLight: i == 0 ? 0.5f : 1);
            // After the loop top is the end of the trunk, and the leaves below grow from it.
            top = next;
        }
        for (int k = 0; k < leaves; k++)
        {
            var (sin, cos) = MathF.SinCos(k * MathF.Tau / leaves + k % 2 * 0.2f);
            Vector3 away = new(cos, 0, sin), side = new(-sin, 0, cos);
            // -1 means there is no earlier joint yet, so the first one adds vertices but no quad.
            int before = -1;
            for (int i = 0; i <= joints; i++)
            {
                // Half the width of the leaf: about 0.18 at the stem, 0.48 a third of the way out
                // and 0.12 at the end. The Min holds the sine short of a half turn, so the width
                // stays positive.
                float t = i / (float)joints, width = 0.46f * MathF.Sin(MathF.Min(1, t * 1.15f + 0.12f) * MathF.PI * 0.93f) + 0.02f, light = 0.6f + 0.4f * t;
                // The leaf rises and then falls: at t = 0.5 it is about 0.16 above the crown, at t
                // = 1 it is 1.5 below.
                var spine = top + away * (3 * t) + new Vector3(0, 1.2f * MathF.Sin(t * 2.2f) * (1 - t) - 1.5f * t * t, 0);
                var normal = Vector3.Normalize(Vector3.UnitY + away * 0.3f);
                var droop = Vector3.UnitY * (width * 0.55f);
                var green = new Paint(Noise.Mix(Paint.Rgb(0x2F8A45), Paint.Rgb(0x9FD556), t), WorldTexture.Ground, true);
                int left = m.Add(spine + side * width - droop, Vector3.Normalize(normal + side * 0.5f), new(0, t), green, light);
                // The rib has to go in between left and right, because the quads join neighbouring
                // numbers: left, rib, right with ribs, or left, right without.
                if (hasRibs) m.Add(spine + new Vector3(0, 0.06f, 0), normal, new(0.5f, t), green, light);
                m.Add(spine - side * width - droop, Vector3.Normalize(normal - side * 0.5f), new(1, t), green, light);
                if (before >= 0)
                    for (int edge = 0; edge < (hasRibs ? 2 : 1); edge++) m.Quad(before + edge, left + edge, left + edge + 1, before + edge + 1);
                before = left;
            }
        }
    }

    static void Cactus(ShapeBuilder m, int sides)
    {
        m.Tube(new(0, -0.4f, 0), new(0, 3.6f, 0), 0.38f, 0.34f, sides, cactus, groundLight: 0.6f);
        m.Tube(new(0, 3.6f, 0), new(0, 3.9f, 0), 0.34f, 0, sides, cactus);
        // Two arms at different heights. Their tips end at 3 and 3.6, both below the stem's 3.9.
        foreach (var (side, height) in (ReadOnlySpan<(int, float)>)[(1, 1.5f), (-1, 2.1f)])
        {
            Vector3 elbow = new(side, height, 0), tip = elbow + new Vector3(0, 1.3f, 0);
            m.Tube(new(0, height - 0.15f, 0), elbow, 0.2f, 0.22f, sides, cactus);
            // The upright part starts 0.15 below the elbow, so it overlaps the level part and the
            // bend has no hole. The cone after it closes the open end.
            m.Tube(elbow - new Vector3(0, 0.15f, 0), tip, 0.22f, 0.2f, sides, cactus);
            m.Tube(tip, tip + new Vector3(0, 0.2f, 0), 0.2f, 0, sides, cactus);
        }
    }

    static void DeadTree(ShapeBuilder m)
    {
        var wood = new Paint(0x9A8370);
        m.Tube(new(0, -0.5f, 0), new(0.2f, 2.4f, 0), 0.24f, 0.15f, 5, wood);
        // Branches start below the trunk's end at 2.4 and inside it, which hides their open ends,
        // and they taper to nothing, so they need no cap.
        m.Tube(new(0.2f, 2.3f, 0), new(1.2f, 3.9f, 0.3f), 0.13f, 0, 4, wood);
        m.Tube(new(0.15f, 1.9f, 0), new(-1.1f, 3.3f, -0.4f), 0.12f, 0, 4, wood);
        m.Tube(new(0.2f, 2.3f, 0), new(0, 4.3f, -0.5f), 0.12f, 0, 4, wood);
    }

    /// <summary>Tufts of crossed blades, and some heads of flowers on their stalks between them.</summary>
    static void Flowers(ShapeBuilder m)
    {
        const int tufts = 7, blades = 3;
        for (int i = 0; i < tufts; i++)
        {
            // Steps of 2.4 radians with a distance growing by the square root spread the tufts
            // evenly over a disc: the first is in the middle, the last at sqrt(6 / 7) * 1.3 = 1.2.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float distance = MathF.Sqrt(i / (float)tufts) * 1.3f;
            var foot = new Vector3(cos * distance, -0.05f, sin * distance);
            for (int k = 0; k < blades; k++)
            {
                var (across, along) = MathF.SinCos(i + k * MathF.PI / blades);
                // k - 1 gives -1, 0 and 1: the middle blade stands upright and the outer two lean
                // to opposite sides.
                Vector3 side = new Vector3(along, 0, across) * 0.075f, lean = new Vector3(-across, 0, along) * (0.16f * (k - 1)) + side * (k - 1);
                float height = 0.34f + 0.26f * Noise.At(i, k + 5);
                m.Face(foot + lean + new Vector3(0, height, 0), foot + side, foot - side, new Paint(k == 1 ? 0xA2D455u : 0x7DBB41u));
            }
            // Flowers go to even tufts alone, 0, 2, 4 and 6. The blades are already in at this
            // point, so the others remain as grass.
            if (i % 2 != 0) continue;
            Vector3 head = foot + new Vector3(0.14f, 0.5f + 0.14f * Noise.At(i, 2), 0.1f), wide = new Vector3(cos, 0, sin) * 0.085f, high = new(0, 0.085f, 0);
            m.Face(head + high, head + wide, head - high, head - wide, Paint.Tint);
        }
    }

    static void Reed(ShapeBuilder m)
    {
        for (int i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            // The same spiral as for the flowers, with feet out to 0.25 * sqrt(8) = 0.71. The tips
            // lean 0.3 further outwards.
            Vector3 foot = new(cos * 0.25f * MathF.Sqrt(i), -0.3f, sin * 0.25f * MathF.Sqrt(i)), side = new Vector3(-sin, 0, cos) * 0.09f;
            var tip = foot + new Vector3(cos * 0.3f, 1.6f + Noise.At(i, 3), sin * 0.3f);
            m.Face(tip, foot + side, foot - side, new Paint(0x9BC25A));
            // The same triangle in reverse order and a darker green, so the stalk shows from
            // behind too and its two sides differ.
            m.Face(tip, foot - side, foot + side, new Paint(0x7BA346));
        }
    }

    /// <summary>Vines, lavender or tea, as the copy's colour says: rows up and down the slope.</summary>
    static void Field(ShapeBuilder m)
    {
        const int rows = 6;
        // deep lies below the ground: the flanks run on down to -0.9, so a row stays closed
        // underneath where the ground falls away from it.
        const float half = 7, apart = 2.2f, high = 0.95f, wide = 0.62f, deep = -0.9f;
        for (int i = 0; i < rows; i++)
        {
            // Rows are centred on zero, from x -5.5 to 5.5. Noise shortens them by different
            // amounts, so their ends don't form a straight line.
            float x = (i - (rows - 1) / 2f) * apart, end = half - 0.8f * Noise.At(i, 3);
            var leaves = new Paint(0xFFFFFF, WorldTexture.Turf, tinted: true);
            // A row is a tent: near and far are the ends of its ridge, and down with plus or minus
            // side leads to the foot of either flank. Two faces make the flanks and two triangles
            // close the ends.
            Vector3 near = new(x, high, -end), far = new(x, high, end), down = new(0, deep - high, 0), side = new(wide, 0, 0);
            m.Face(far, near, near + down - side, far + down - side, leaves, new(3, 1));
            m.Face(near, far, far + down + side, near + down + side, leaves, new(3, 1));
            m.Face(near, near + down + side, near + down - side, leaves, 0.7f);
            m.Face(far, far + down - side, far + down + side, leaves, 0.7f);
        }
    }

    /// <summary>Three that graze together.</summary>
    static void Sheep(ShapeBuilder m)
    {
        ReadOnlySpan<(float X, float Z, float Turn)> flock = [(0, 0, 0.4f), (1.7f, 0.9f, 2.2f), (-1.2f, 1.4f, 4)];
        foreach (var (x, z, turn) in flock)
        {
            var sheep = new ShapeBuilder();
            // The sheep looks towards -Z before it is turned. One box stands for all the legs; it
            // reaches up to 0.44, into the body, which begins at about 0.28.
            sheep.Blob(new(0, 0.68f, 0), new(0.42f, 0.40f, 0.62f), 0xD8D2C4, 0xFFFDF4, 0.1f, 2, detail: 0);
            sheep.Box(new(0, 0.86f, -0.72f), new(0.13f, 0.16f, 0.2f), new Paint(0x3A3230));
            sheep.Box(new(0, 0.2f, 0), new(0.24f, 0.24f, 0.4f), new Paint(0x4A403A));
            m.Append(sheep, new(x, 0, z), turn);
        }
    }

    static void Logs(ShapeBuilder m)
    {
        var wood = new Paint(0x9A6A42);
        // A pile of three, two and one. A log is 0.5 aside and 0.8 above the one it rests on,
        // 0.943 between centres, against twice the radius 0.47 = 0.94, so they just touch; a
        // change of radius needs new places. The lowest row sinks 0.07 into the ground.
        foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-1, 0.4f), (0, 0.4f), (1, 0.4f), (-0.5f, 1.2f), (0.5f, 1.2f), (0, 2)])
            m.Tube(new(x, y, 2.2f), new(x, y, -2.2f), 0.47f, 0.45f, 7, wood, capped: true);
    }
}

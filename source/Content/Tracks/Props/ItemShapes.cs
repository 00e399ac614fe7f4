/*
 * Builds the meshes for items on the road and for effects on cars. All is the way in: each entry
 * gives a name, a material and the method that writes the shape into a ShapeBuilder. A thing that
 * needs two materials or a moving part is split into several entries, such as Mine and MineLamp or
 * Chest and ChestLid, whose sizes must go on matching. TwoSided, Ring and Slashes serve several
 * shapes or repeat a mark. In unlit shapes the light value of a corner is its cover, that is, how
 * much it hides what is behind.
 */
using System.Numerics;

namespace Overdrift.Content;

/// <summary>What items look like on the road and on cars. Their templates put these together and let them move.</summary>
static class ItemShapes
{
    /// <summary>
    /// Shared by many shapes here, so a new tone changes boxes, missile, mine and satellite
    /// together.
    /// </summary>
    static readonly Paint white = new(0xF7FAFF, gloss: 0.7f), yellow = new(0xFFB800, gloss: 0.8f, glow: 0.06f), dark = new(0x20242E, gloss: 0.6f),
        red = new(0xE8271C, gloss: 0.85f), steel = new(0x9AA5B5, gloss: 0.9f);

    /// <summary>Name, material and shape. "unlit" keeps its colour against a bright sky, "glow" only adds to what is behind.</summary>
    public static readonly (string Name, string Material, Action<ShapeBuilder> Shape)[] All =
    [
        ("BoxFrame", "gloss", BoxFrame), ("BoxSides", "unlit", BoxSides), ("Question", "gloss", Question),
        ("Mine", "gloss", Mine), ("MineLamp", "glow", m => m.Blob(new(0, 0.6f, 0), new(0.12f), 0xFF2A12, 0xFF5A2A, 0, 1)), ("Warning", "unlit", Warning),
        ("Missile", "gloss", Missile), ("Ice", "gloss", Ice), ("Crystals", "glass", Crystals),
        ("Saucer", "gloss", Saucer), ("Beam", "unlit", Beam), ("Cage", "unlit", Cage),
        ("Chest", "gloss", Chest), ("ChestLid", "gloss", ChestLid),
        ("Bubble", "unlit", Bubble), ("Halo", "unlit", Halo), ("Rays", "unlit", Rays), ("Sights", "unlit", Sights),
        ("Arrow", "unlit", Arrow), ("Bolt", "unlit", Bolt), ("Satellite", "gloss", Satellite),
    ];

    // ---- Boxes ------------------------------------------------------------------------------------------------------

    const float HalfBox = 0.78f;

    /// <summary>
    /// Each pair of signs a and b picks one edge along each axis, so four rounds give the twelve
    /// edges once each. The inner loop adds the third sign, which gives the eight corners.
    /// </summary>
    static void BoxFrame(ShapeBuilder m)
    {
        const float bar = 0.075f;
        foreach (int a in (int[])[-1, 1])
            foreach (int b in (int[])[-1, 1])
            {
                m.Box(new(0, a * HalfBox, b * HalfBox), new(HalfBox, bar, bar), white, withBottom: true);
                m.Box(new(a * HalfBox, 0, b * HalfBox), new(bar, HalfBox, bar), white, withBottom: true);
                m.Box(new(a * HalfBox, b * HalfBox, 0), new(bar, bar, HalfBox), white, withBottom: true);
                foreach (int c in (int[])[-1, 1]) m.Box(new Vector3(a, b, c) * HalfBox, new(bar * 1.9f), yellow, withBottom: true);
            }
    }

    /// <summary>Seen from inside: the question mark stands before the far sides, each in a colour of its own.</summary>
    static void BoxSides(ShapeBuilder m)
    {
        // Handed on as light, which an unlit material takes as cover: the sides let a little of
        // the background through.
        const float cover = 0.8f;
        uint[] colors = [0x2456F0, 0x7A2DE8, 0x1490E8, 0xD02DA8];
        for (int i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 2);
            // Quarter turns: the walls face +z, +x, -z and -x in that order. Top and bottom stay
            // open.
            Vector3 out_ = new Vector3(sin, 0, cos) * HalfBox, side = new Vector3(cos, 0, -sin) * HalfBox, up = new(0, HalfBox, 0);
            // The corners run clockwise as seen from outside, the reverse of an outer wall, so
            // each wall shows its front to the middle of the box. Turn the order round and the
            // near walls cover the question mark.
            m.Face(out_ - side + up, out_ + side + up, out_ + side - up, out_ - side - up, new Paint(colors[i], glow: 0.05f), light: cover);
        }
    }

    /// <summary>A question mark that is read from both sides.</summary>
    static void Question(ShapeBuilder m)
    {
        const float thick = 0.11f, radius = 0.26f, height = 0.2f;
        var last = Vector3.Zero;
        const int steps = 9;
        for (int i = 0; i <= steps; i++)
        {
            // The hook runs from 200 degrees, at the lower left, over the top to -50 degrees, in
            // nine steps of about 28.
            float angle = (200 - i * 250f / steps) * MathF.PI / 180;
            var next = new Vector3(MathF.Cos(angle) * radius, height + MathF.Sin(angle) * radius, 0);
            // The first round only sets the starting point. Each piece runs 15 percent past its
            // end, so the bend shows no notches between the straight tubes.
            if (i > 0) m.Tube(last, next + (next - last) * 0.15f, thick, thick, 8, yellow, capped: true);
            last = next;
        }
        // From the end of the hook, near (0.17, 0), back to the middle; the dot hangs below it.
        m.Tube(last, new(0, -0.2f, 0), thick, thick, 8, yellow, capped: true);
        m.Blob(new(0, -0.45f, 0), new(thick * 1.35f), 0xFFC21F, 0xFFD95A, 0, 1, tinted: false);
    }

    // ---- The workshop's parts box -----------------------------------------------------------------------------------

    const float ChestWide = 0.95f, ChestDeep = 0.62f, ChestHigh = 0.82f, ChestWall = 0.07f, Bar = 0.06f;
    /// <summary>
    /// These belong to the chest and its lid, but Slashes uses gold too. The glow of inside makes
    /// the content shine when the lid is open.
    /// </summary>
    static readonly Paint navy = new(0x2743B8, gloss: 0.85f), deep = new(0x131D4A, gloss: 0.6f), inside = new(0xFFD76A, glow: 0.6f), gold = new(0xFF9A00, gloss: 0.8f);

    /// <summary>Open at the top; its front looks at -z.</summary>
    static void Chest(ShapeBuilder m)
    {
        float half = ChestHigh / 2;
        foreach (int side in (int[])[-1, 1])
        {
            // The wall's centre is moved in by half its thickness, so its outer face lies exactly
            // at ChestWide, where rails and posts are centred.
            m.Box(new(side * (ChestWide - ChestWall / 2), half, 0), new(ChestWall / 2, half, ChestDeep), navy);
            m.Box(new(0, half, side * (ChestDeep - ChestWall / 2)), new(ChestWide, half, ChestWall / 2), navy);
            // Rails above and below, posts between them, caps on the corners.
            foreach (float height in (float[])[Bar, ChestHigh - Bar])
            {
                // Rails sit at 0.06 and 0.76, one Bar in from the edges, so they end flush with
                // the foot and the rim.
                m.SoftBox(new(0, height, side * ChestDeep), new(ChestWide, Bar, 0.045f), 0.02f, white);
                m.SoftBox(new(side * ChestWide, height, 0), new(0.045f, Bar, ChestDeep), 0.02f, white);
                foreach (int end in (int[])[-1, 1]) m.SoftBox(new(side * ChestWide, height, end * ChestDeep), new(0.095f, 0.095f, 0.095f), 0.035f, gold);
            }
            foreach (int end in (int[])[-1, 1])
            {
                m.SoftBox(new(side * ChestWide, half, end * ChestDeep), new(0.06f, half, 0.06f), 0.02f, white);
                // Shorter by Bar at each end: these posts run from the middle of the lower rail to
                // the middle of the upper one.
                m.Box(new(side * 0.56f, half, end * ChestDeep), new(0.035f, half - Bar, 0.03f), deep);
            }
            // A handle on each end of the chest: a bar held off the wall by two blocks.
            m.SoftBox(new(side * (ChestWide + 0.05f), half + 0.06f, 0), new(0.03f, 0.03f, 0.2f), 0.015f, steel);
            foreach (int end in (int[])[-1, 1]) m.SoftBox(new(side * (ChestWide + 0.02f), half + 0.06f, end * 0.2f), new(0.05f, 0.05f, 0.04f), 0.015f, steel);
        }
        // It ends within the walls: no light comes through them.
        float wide = ChestWide - ChestWall / 2, deepness = ChestDeep - ChestWall / 2;
        // The glowing sheet reaches to 0.915, halfway into a wall that spans 0.88 to 0.95. It
        // faces upwards only.
        m.Face(new(-wide, 0.5f, deepness), new(wide, 0.5f, deepness), new(wide, 0.5f, -deepness), new(-wide, 0.5f, -deepness), inside);
        m.Box(new(0, half, -ChestDeep - 0.01f), new(0.36f, half - 0.17f, 0.03f), deep, withBottom: true);
        // The panel's front lies at 0.04 beyond ChestDeep and the marks at 0.05, so they do not
        // flicker against it. Their heights, 0.23 to 0.59, stay inside the panel's 0.17 to 0.65.
        Slashes(m, -ChestDeep - 0.05f, 0.23f, 0.59f);
    }

    /// <summary>It turns about its rear edge.</summary>
    static void ChestLid(ShapeBuilder m)
    {
        const float high = 0.27f, slope = 0.16f;
        // The origin is at the hinge, so a plain turn about x opens the lid. It reaches from 0.03
        // to -1.27 with its middle at -0.62, so it covers the chest when placed at z = ChestDeep;
        // 0.03 stands out all round.
        float wide = ChestWide + 0.03f, back = 0.03f, front = -2 * ChestDeep - 0.03f;
        Vector3 a = new(-wide, 0, front), b = new(wide, 0, front), c = new(wide, 0, back), d = new(-wide, 0, back);
        // The four upper corners are the lower ones raised and drawn in by slope, which slants all
        // four sides.
        Vector3 e = a + new Vector3(slope, high, slope), f = b + new Vector3(-slope, high, slope), g = c + new Vector3(-slope, high, -slope), h = d + new Vector3(slope, high, -slope);
        m.Face(h, g, f, e, navy);
        m.Face(e, f, b, a, navy);
        m.Face(g, h, d, c, navy);
        m.Face(f, g, c, b, navy);
        m.Face(h, e, a, d, navy);
        // The underside, seen once the lid is up; its corners run the other way round from the
        // top's.
        m.Face(a, b, c, d, deep);
        float middle = (front + back) / 2, length = (back - front) / 2;
        foreach (int side in (int[])[-1, 1])
        {
            m.SoftBox(new(side * wide, 0.03f, middle), new(0.05f, 0.055f, length), 0.02f, white);
            m.SoftBox(new(0, 0.03f, middle + side * length), new(wide, 0.055f, 0.05f), 0.02f, white);
            foreach (int end in (int[])[-1, 1]) m.SoftBox(new(side * wide, 0.03f, middle + end * length), new(0.095f, 0.08f, 0.095f), 0.035f, gold);
        }
        m.SoftBox(new(0, 0, front - 0.05f), new(0.15f, 0.13f, 0.05f), 0.035f, gold);
        m.SoftBox(new(0, -0.02f, front - 0.1f), new(0.035f, 0.05f, 0.02f), 0.008f, dark);
        // Two stripes run over the lid as they do over a car; two slashes wait inside.
        for (int i = 0; i < 2; i++)
        {
            float x = (i - 0.5f) * 0.3f;
            // Lies 0.006 above the lid so that the two surfaces do not fight over the same depth.
            // It ends where the slanted sides begin.
            m.Face(new(x - 0.09f, high + 0.006f, back - slope), new(x + 0.09f, high + 0.006f, back - slope), new(x + 0.09f, high + 0.006f, front + slope), new(x - 0.09f, high + 0.006f, front + slope), i == 0 ? gold : white);
            // The same small distance, but below the underside, and with the corners in reverse so
            // that it faces down.
            m.Face(new(x - 0.03f, -0.006f, middle - 0.3f), new(x + 0.13f, -0.006f, middle - 0.3f), new(x + 0.03f, -0.006f, middle + 0.3f), new(x - 0.13f, -0.006f, middle + 0.3f), i == 0 ? gold : white);
        }
    }

    /// <summary>The double slash on a front that looks at -z.</summary>
    static void Slashes(ShapeBuilder m, float z, float foot, float head)
    {
        // The top is shifted by a fifth of the height: 0.072 for the 0.36 on the chest. Both
        // slashes keep the same slant whatever height is passed.
        float lean = (head - foot) / 5;
        for (int i = 0; i < 2; i++)
        {
            float x = -0.17f + i * 0.2f;
            m.Face(new(x + lean, head, z), new(x + lean + 0.11f, head, z), new(x + 0.11f, foot, z), new(x, foot, z), i == 0 ? gold : white);
        }
    }

    // ---- Mine and missile -------------------------------------------------------------------------------------------

    static void Mine(ShapeBuilder m)
    {
        // Base, cone and knob stand on each other, each starting at the height where the last one
        // ends. The lamp is an entry of its own in All, hanging at 0.6, just above the knob's top
        // at 0.52.
        m.Tube(new(0, 0, 0), new(0, 0.14f, 0), 0.85f, 0.8f, 14, dark, capped: true);
        m.Tube(new(0, 0.14f, 0), new(0, 0.42f, 0), 0.68f, 0.4f, 14, red, capped: true);
        m.Tube(new(0, 0.42f, 0), new(0, 0.52f, 0), 0.24f, 0.2f, 10, steel, capped: true);
        for (int i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8);
            var out_ = new Vector3(sin, 0, cos);
            // Spikes start at 0.72, inside the base, whose radius there is about 0.81, so no gap
            // shows. Their tips at 1.08 are the widest part of the mine.
            m.Tube(out_ * 0.72f + new Vector3(0, 0.1f, 0), out_ * 1.08f + new Vector3(0, 0.24f, 0), 0.1f, 0, 5, steel);
            // Turned by the same angle as out_, so the long side of the box points away from the
            // middle.
            m.Box(out_ * 0.6f + new Vector3(0, 0.2f, 0), new(0.05f, 0.05f, 0.12f), yellow, i * MathF.Tau / 8);
        }
    }

    /// <summary>An exclamation mark in a triangle, read from both sides.</summary>
    static void Warning(ShapeBuilder m)
    {
        var sign = new Paint(0xFF3414, glow: 0.12f);
        var panel = new Paint(0xFFF3D0);
        // Corners go round the origin, because the rim and the panel are made by scaling them
        // towards it.
        Vector3[] corners = [new(0, 0.75f, 0), new(0.7f, -0.45f, 0), new(-0.7f, -0.45f, 0)];
        for (int i = 0; i < 3; i++)
        {
            Vector3 a = corners[i], b = corners[(i + 1) % 3];
            // The rim is what lies between the full triangle and the same one at 0.78. Each round
            // adds one side of it and a third of the panel.
            TwoSided(m, a, b, b * 0.78f, a * 0.78f, sign);
            m.Face(a * 0.78f, b * 0.78f, default, panel);
            m.Face(b * 0.78f, a * 0.78f, default, panel);
        }
        // The mark is drawn on both sides of the panel, 0.03 away from it. It is symmetric, so it
        // reads the same from behind.
        foreach (float z in (ReadOnlySpan<float>)[-0.03f, 0.03f])
        {
            TwoSided(m, new(-0.09f, 0.36f, z), new(0.09f, 0.36f, z), new(0.05f, -0.08f, z), new(-0.05f, -0.08f, z), sign);
            TwoSided(m, new(-0.07f, -0.15f, z), new(0.07f, -0.15f, z), new(0.07f, -0.29f, z), new(-0.07f, -0.29f, z), sign);
        }
    }

    /// <param name="cover">Of unlit shapes.</param>
    static void TwoSided(ShapeBuilder m, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Paint paint, float cover = 1)
    {
        m.Face(a, b, c, d, paint, light: cover);
        m.Face(d, c, b, a, paint, light: cover);
    }

    /// <summary>Flies towards +z.</summary>
    static void Missile(ShapeBuilder m)
    {
        // Body, nose and tip share their radii where they meet, 0.34 and 0.22, so the outline has
        // no steps.
        m.Tube(new(0, 0, -0.95f), new(0, 0, 0.55f), 0.3f, 0.34f, 12, white);
        m.Tube(new(0, 0, 0.55f), new(0, 0, 1.0f), 0.34f, 0.22f, 12, red);
        m.Tube(new(0, 0, 1.0f), new(0, 0, 1.35f), 0.22f, 0, 12, red);
        // The band is about 0.025 wider than the body beneath it, which measures 0.32 to 0.33
        // there.
        m.Tube(new(0, 0, -0.2f), new(0, 0, 0.05f), 0.345f, 0.35f, 12, yellow);
        m.Tube(new(0, 0, -0.95f), new(0, 0, -1.2f), 0.2f, 0.3f, 10, dark, capped: true);
        for (int i = 0; i < 4; i++)
        {
            // The half step puts the fins on the diagonals, at 45, 135, 225 and 315 degrees.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.PI / 2);
            var out_ = new Vector3(cos, sin, 0);
            // The root starts at 0.28, inside the body, and the outer edge lies further back, so
            // the fin is swept.
            TwoSided(m, out_ * 0.28f + new Vector3(0, 0, -0.35f), out_ * 0.78f + new Vector3(0, 0, -0.95f), out_ * 0.78f + new Vector3(0, 0, -1.25f), out_ * 0.28f + new Vector3(0, 0, -0.95f), red);
        }
    }

    // ---- Ice --------------------------------------------------------------------------------------------------------

    const float IceHalfWidth = 4.2f, IceHalfLength = 7;

    /// <summary>A frozen puddle, flat on the road: deep blue and cracked in the middle, with a torn rim of frost.</summary>
    static void Ice(ShapeBuilder m)
    {
        // The rim has 26 corners, an even number, since two neighbouring sectors share a shade.
        const int corners = 26, cracks = 9, bends = 5;
        const float height = 0.05f;
        // From the middle outwards: share of the way to the rim, and the colour up to there.
        (float To, uint Color, float Gloss)[] rings = [(0.34f, 0x2F8FCB, 0.9f), (0.62f, 0x459FD6, 0.9f), (0.84f, 0x72BDE6, 0.8f), (0.92f, 0xB4E0F4, 0.4f), (1, 0xE4F5FC, 0.1f)];
        for (int i = 0; i < corners; i++)
        {
            float from = 0;
            for (int ring = 0; ring < rings.Length; ring++)
            {
                // Each ring starts where the last one stopped, at from. The first has no inner
                // edge and is a fan of triangles round the middle.
                var (to, color, gloss) = rings[ring];
                // Floes that lie a little differently.
                var paint = new Paint(Paint.Rgb(color) * (0.9f + 0.2f * Noise.At(i / 2, ring + 20)), Gloss: gloss, Glow: 0.04f);
                if (ring == 0) m.Face(new(0, height, 0), Rim(i, to), Rim(i + 1, to), paint);
                else m.Face(Rim(i, from), Rim(i, to), Rim(i + 1, to), Rim(i + 1, from), paint);
                from = to;
            }
        }
        var crack = new Paint(0xF4FCFF, glow: 0.1f);
        for (int i = 0; i < cracks; i++)
        {
            // An even share of the circle for each crack, shifted by noise so that they do not
            // look like spokes.
            float angle = (i + 0.7f * Noise.At(i, 31)) * MathF.Tau / cracks;
            var at = Place(angle, 0.06f);
            for (int bend = 1; bend <= bends; bend++)
            {
                // The turn adds up from bend to bend, so the crack wanders instead of swinging
                // about one line.
                angle += (Noise.At(i, 40 + bend) - 0.5f) * 0.55f;
                var next = Place(angle, 0.06f + bend * 0.155f);
                // Cracks get thinner outwards: half a width of 0.065 at the first bend and 0.026
                // at the fifth, which ends at a share of 0.835.
                Crack(at, next, 0.075f * (1 - bend * 0.13f));
                // Two side branches, one to each side. The branch at bend 2 leaves at a share of
                // 0.37 and ends at 0.534.
                if (bend is 2 or 3) Crack(next, Place(angle + (bend == 2 ? 0.34f : -0.3f), 0.1f + (bend + 0.8f) * 0.155f), 0.035f);
                at = next;
            }
        }

        void Crack(Vector3 from, Vector3 to, float half)
        {
            // Crossing with the upward axis gives a sideways direction flat on the ice. The ends
            // must differ, or Normalize has no direction to work on; here each call leads further
            // out.
            var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, to - from)) * half;
            m.Face(from - side, to - side * 0.7f, to + side * 0.7f, from + side, crack);
        }

        // A point on the oval at a share of its half sizes, 0.02 above the ice so that cracks do
        // not flicker against it.
        static Vector3 Place(float angle, float share) => new(MathF.Sin(angle) * IceHalfWidth * share, height + 0.02f, MathF.Cos(angle) * IceHalfLength * share);

        static Vector3 Rim(int i, float share)
        {
            // The remainder sends corner 26 back to corner 0, in the angle and in the noise, so
            // the last sector closes exactly on the first.
            var (sin, cos) = MathF.SinCos(i % corners * MathF.Tau / corners);
            // One noise value per corner, whatever the ring, so all rings dent together and never
            // cross.
            float torn = share * (0.86f + 0.2f * Noise.At(i % corners, 7));
            return new(sin * IceHalfWidth * torn, height, cos * IceHalfLength * torn);
        }
    }

    static void Crystals(ShapeBuilder m)
    {
        var ice = new Paint(0x9FE4FF, gloss: 1, glow: 0.15f);
        for (int i = 0; i < 11; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 11 + 0.3f);
            float size = 0.5f + Noise.At(i, 3) * 0.75f;
            // Stands at 0.93 of the sizes Ice uses, so the crystals follow if the puddle is
            // resized. The foot is sunk a little into the road.
            var foot = new Vector3(sin * IceHalfWidth * 0.93f, -0.05f, cos * IceHalfLength * 0.93f);
            var lean = new Vector3(sin * 0.35f, 1, cos * 0.35f);
            // Both tubes follow the same lean and meet at 0.7 of the size, then run to a point at
            // 1.25. A size of 0.8 gives a shoulder at 0.56 and a tip at 1.
            m.Tube(foot, foot + lean * (size * 0.7f), size * 0.2f, size * 0.24f, 5, ice);
            m.Tube(foot + lean * (size * 0.7f), foot + lean * (size * 1.25f), size * 0.24f, 0, 5, ice);
        }
    }

    // ---- On cars ----------------------------------------------------------------------------------------------------

    static void Saucer(ShapeBuilder m)
    {
        m.Tube(new(0, -0.22f, 0), new(0, 0, 0), 0.7f, 1.75f, 20, steel);
        m.Tube(new(0, 0, 0), new(0, 0.32f, 0), 1.75f, 0.75f, 20, new Paint(0x7A3DF0, gloss: 0.9f), capped: true);
        m.Blob(new(0, 0.32f, 0), new(0.72f, 0.55f, 0.72f), 0x5CF0C8, 0xB8FFF0, 0, 1, detail: 2, tinted: false);
        for (int i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10);
            // At a height of 0.08 the upper hull has narrowed from 1.75 to exactly 1.5, so the
            // lamps sit half sunk in its slope. An even count keeps the two colours alternating
            // all round.
            m.Blob(new(sin * 1.5f, 0.08f, cos * 1.5f), new(0.13f), i % 2 == 0 ? 0xFFE24Au : 0xFF4FA8, 0xFFFFFF, 0, 1, detail: 0, tinted: false);
        }
    }

    /// <summary>Light from the saucer down to the car.</summary>
    static void Beam(ShapeBuilder m)
    {
        for (int i = 0; i < 20; i++)
        {
            // Multiplying by top pulls the upper edge in to 0.57, against 1.9 at the foot, 3.4
            // lower.
            Vector3 a = At(i), b = At(i + 1), top = new(0.3f, 0, 0.3f);
            TwoSided(m, a * top, b * top, b - Vector3.UnitY * 3.4f, a - Vector3.UnitY * 3.4f, new Paint(0x5CFFC8), 0.22f);
        }
        // The rings at -3.1, -2.1 and -1.1 have radii of 1.8, 1.42 and 1.04, just outside the cone
        // of light at those heights. Change the beam's slope and these must follow.
        for (int i = 0; i < 3; i++) Ring(m, -3.1f + i * 1, 1.8f - i * 0.38f, 0.08f, new Paint(0x7CFFD8, glow: 0.1f));

        static Vector3 At(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 20);
            return new(sin * 1.9f, 0, cos * 1.9f);
        }
    }

    /// <summary>
    /// Makes an upright band that rises by width from height, and a flat one that goes inwards to
    /// 0.94 of the radius, so the ring can be seen from the side and from above.
    /// </summary>
    static void Ring(ShapeBuilder m, float height, float radius, float width, Paint paint)
    {
        const int steps = 28;
        for (int i = 0; i < steps; i++)
        {
            Vector3 a = At(i), b = At(i + 1), up = new(0, width, 0);
            TwoSided(m, a + up, b + up, b, a, paint);
            TwoSided(m, a, b, b * new Vector3(0.94f, 1, 0.94f), a * new Vector3(0.94f, 1, 0.94f), paint);
        }

        Vector3 At(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / steps);
            return new(sin * radius, height, cos * radius);
        }
    }

    /// <summary>Bars of light round a car.</summary>
    static void Cage(ShapeBuilder m)
    {
        const float width = 1.35f, length = 2.5f, height = 1.9f;
        Paint bar = new(0xFF7A1C, glow: 0.15f), rail = new(0xFFC04A, glow: 0.15f);
        foreach (float y in (float[])[0.1f, height])
        {
            foreach (int side in (int[])[-1, 1])
            {
                m.Box(new(side * width, y, 0), new(0.05f, 0.05f, length), rail, withBottom: true);
                m.Box(new(0, y, side * length), new(width, 0.05f, 0.05f), rail, withBottom: true);
            }
        }
        foreach (int side in (int[])[-1, 1])
        {
            // Seven bars from -2.5 to 2.5; the first and last serve as corner posts, so the short
            // sides below only need the three between.
            for (int i = 0; i <= 6; i++) m.Box(new(side * width, height / 2, (i - 3) * length / 3), new(0.028f, height / 2, 0.028f), bar);
            for (int i = -1; i <= 1; i++) m.Box(new(i * width / 2, height / 2, side * length), new(0.028f, height / 2, 0.028f), bar);
            m.Box(new(side * width / 2, height, 0), new(0.04f, 0.04f, length), bar);
        }
    }

    /// <summary>A net of light on a faint skin.</summary>
    static void Bubble(ShapeBuilder m)
    {
        const int rows = 7, columns = 14;
        const float line = 0.005f, skinCover = 0.17f, netCover = 0.6f;
        Paint skin = new(0x49A8FF), net = new(0x8FD4FF, glow: 0.12f);
        for (int r = 0; r < rows; r++)
            for (int c = 0; c < columns; c++)
            {
                // Every other row is shifted by half a field.
                Vector3 a = At(r, c), b = At(r, c + 1), low = At(r + 1, c + 0.5f), next = At(r + 1, c + 1.5f);
                // Two triangles fill one field. The skin faces one way only, while the net is
                // drawn for both.
                m.Face(a, b, low, skin, skinCover);
                m.Face(b, next, low, skin, skinCover);
                // Three lines per field are enough within a row: the line from b to next is the
                // line from a to low of the field beside it.
                foreach (var (from, to) in ((Vector3, Vector3)[])[(a, b), (b, low), (a, low)])
                {
                    // On a sphere round the origin, from also points straight outwards, so the
                    // cross product lies along the surface and at right angles to the line.
                    var across = Vector3.Normalize(Vector3.Cross(to - from, from)) * line;
                    TwoSided(m, from + across, to + across, to - across, from - across, net, netCover);
                }
            }

        static Vector3 At(int row, float column)
        {
            // The radius is 1, to be scaled to the car. Rows run from 3.6 degrees off the top to
            // about 115, somewhat below the middle, so the bubble is open underneath. Fourteen
            // columns make a full turn, and the last joins the first.
            float tilt = MathF.PI * (0.02f + 0.62f * row / rows), turn = (column + row * 0.5f) * MathF.Tau / columns;
            return new(MathF.Sin(tilt) * MathF.Sin(turn), MathF.Cos(tilt), MathF.Sin(tilt) * MathF.Cos(turn));
        }
    }

    /// <summary>A golden ring and wings of light above the car.</summary>
    static void Halo(ShapeBuilder m)
    {
        Ring(m, 0, 0.95f, 0.12f, new Paint(0xFFC23A, glow: 0.2f));
        foreach (int side in (int[])[-1, 1])
            for (int i = 0; i < 4; i++)
            {
                // The higher a feather, the shorter: the lowest reaches 2.5 to the side, the
                // fourth 1.45. All start at 1, just outside the ring.
                float up = 0.15f + i * 0.28f, far = 2.5f - i * 0.35f;
                TwoSided(m, new(side * 1.0f, -0.9f + up, 0), new(side * far, -0.5f + up * 1.7f, -0.5f), new(side * (far - 0.25f), -0.75f + up * 1.6f, -0.45f),
                    new(side * 1.0f, -1.15f + up, 0), new Paint(0xFFE09A, glow: 0.08f), 0.85f);
            }
    }

    /// <summary>Light that rises round the car and fades.</summary>
    static void Rays(ShapeBuilder m)
    {
        const int rays = 22;
        // Hides the class's own gold within this method.
        var gold = new Paint(0xFFCF4A, glow: 0.1f);
        for (int i = 0; i < rays; i++)
        {
            Vector3 a = At(i), b = At(i + 0.55f), up = new(0, 1.1f + Noise.At(i, 5) * 1.3f, 0);
            // Corners are added by hand because Face takes one light for the whole surface. Here
            // the foot gets 0.7 and the top 0, and the cover fades between them. The quads count
            // on the four indices following each other.
            int first = m.Add(a, Vector3.UnitY, default, gold, 0.7f);
            m.Add(b, Vector3.UnitY, default, gold, 0.7f);
            m.Add(b + up, Vector3.UnitY, default, gold, 0);
            m.Add(a + up, Vector3.UnitY, default, gold, 0);
            m.Quad(first, first + 1, first + 2, first + 3);
            // The same corners in reverse order, so that a ray shows from both sides.
            m.Quad(first + 3, first + 2, first + 1, first);
        }

        static Vector3 At(float i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / rays);
            // An oval, longer along z like a car. Each ray takes 0.55 of its step and leaves the
            // rest open.
            return new(sin * 1.6f, 0, cos * 2.7f);
        }
    }

    /// <summary>The mark on a missile's target, seen from behind.</summary>
    static void Sights(ShapeBuilder m)
    {
        var line = new Paint(0xFF2010, glow: 0.15f);
        const int steps = 32;
        for (int i = 0; i < steps; i++)
            if (i % 8 is not (0 or 7)) TwoSided(m, At(i, 1.5f), At(i + 1, 1.5f), At(i + 1, 1.42f), At(i, 1.42f), line);
        for (int i = 0; i < 4; i++)
        {
            float at = i * steps / 4f;
            // Wedges at steps 0, 8, 16 and 24, narrowing from 1.62 to 1.25, so they point inwards
            // across the ring. At takes fractions and negative steps for this.
            TwoSided(m, At(at - 0.35f, 1.62f), At(at + 0.35f, 1.62f), At(at + 0.06f, 1.25f), At(at - 0.06f, 1.25f), line);
        }

        static Vector3 At(float i, float radius)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / steps);
            return new(sin * radius, cos * radius, 0);
        }
    }

    /// <summary>Two chevrons that point down at a car.</summary>
    static void Arrow(ShapeBuilder m)
    {
        const float half = 0.62f, thick = 0.3f;
        for (int i = 0; i < 2; i++)
        {
            var paint = i == 0 ? new Paint(0xFFB800, glow: 0.15f) : new Paint(0xFFF3D0, glow: 0.1f);
            foreach (int side in (int[])[-1, 1])
            {
                // The lower chevron has its tip at the origin. The second stands 0.46 higher; as
                // an arm is 0.3 thick, 0.16 stays open between them.
                Vector3 tip = new(0, i * 0.46f, 0), end = new(side * half, i * 0.46f + half, 0), up = new(0, thick, 0);
                TwoSided(m, tip, end, end + up, tip + up, paint);
            }
        }
    }

    /// <summary>Lightning, from the sky to its foot.</summary>
    static void Bolt(ShapeBuilder m)
    {
        const float high = 9;
        const int bends = 8;
        var light = new Paint(0xDFF2FF, glow: 0.4f);
        var at = Vector3.Zero;
        for (int i = 1; i <= bends; i++)
        {
            // The last point gets no sideways shift, so the bolt starts straight above its foot at
            // a height of 9.
            float wide = i == bends ? 0 : 0.9f;
            var next = new Vector3((Noise.At(i, 61) - 0.5f) * wide, high * i / bends, (Noise.At(i, 62) - 0.5f) * wide);
            // It is built from the foot upwards and thickens on the way. A piece ends with the
            // radius the next one starts with, 0.051 between the first two.
            m.Tube(at, next, 0.035f + 0.008f * i, 0.035f + 0.008f * (i + 1), 5, light);
            // Branches leave at bends 3 and 6 and run downwards to a point.
            if (i % 3 == 0) m.Tube(next, next + new Vector3(Noise.At(i, 63) - 0.5f, -0.7f, Noise.At(i, 64) - 0.5f) * 1.6f, 0.04f, 0, 4, light);
            at = next;
        }
    }

    /// <summary>Its dish looks towards +z.</summary>
    static void Satellite(ShapeBuilder m)
    {
        var cells = new Paint(0x2456F0, gloss: 0.9f, glow: 0.05f);
        m.SoftBox(default, new(0.2f, 0.22f, 0.26f), 0.05f, yellow);
        // Widens from 0.05 to 0.3 towards +z and so forms the dish; the thin rod goes on from its
        // rim.
        m.Tube(new(0, 0, 0.26f), new(0, 0, 0.42f), 0.05f, 0.3f, 14, white, capped: true);
        m.Tube(new(0, 0, 0.42f), new(0, 0, 0.6f), 0.025f, 0.025f, 6, red, capped: true);
        foreach (int side in (int[])[-1, 1])
        {
            m.Tube(new(side * 0.2f, 0, 0), new(side * 0.36f, 0, 0), 0.03f, 0.03f, 6, steel);
            // Two panels a side, 0.4 wide and 0.44 apart from centre to centre, which leaves a
            // slit of 0.04.
            for (int i = 0; i < 2; i++) m.Box(new(side * (0.58f + i * 0.44f), 0, 0), new(0.2f, 0.02f, 0.24f), cells, withBottom: true);
        }
    }
}

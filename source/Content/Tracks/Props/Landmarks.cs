/*
 * Builds the shapes of large single props from tubes, boxes, blobs and faces. All pairs a name and
 * a number with a builder method, which is handed a ShapeBuilder and adds its geometry to it, with
 * y pointing up and the base sunk a little below zero. The builders share nothing but the paints
 * and the wheel sizes, so they don't depend on being run in any order. Sails and wheel are props
 * of their own, built round the origin, so they can turn while mill and frame stand still. Uneven
 * rock takes its variation from Noise.At, which must give equal values for equal arguments, or
 * seams would open.
 */
using System.Numerics;

namespace Overdrift.Content;

/// <summary>One of a kind for each track: what people remember it by.</summary>
static class Landmarks
{
    /// <summary>
    /// The frame puts its axle at WheelHeight and the wheel puts its rim at WheelRadius. Mounted on
    /// that axle, the rim's lowest point lies 30 - 26 = 4 above zero, so a larger radius needs a
    /// higher axle.
    /// </summary>
    const float WheelRadius = 26, WheelHeight = 30;

    static readonly Paint white = new(0xFBFBF8), red = new(0xE2382B), steel = new(0x55617A), night = new(0x2A3346);

    /// <summary>
    /// An expression body, so a read makes new Prop objects; the geometry comes later, when a
    /// builder is called.
    /// </summary>
    public static IEnumerable<Prop> All =>
    [
        new("Lighthouse", 8, Lighthouse),
        new("ClockTower", 9, ClockTower),
        new("Windmill", 7, Windmill),
        new("WindmillSails", 1, WindmillSails),
        new("RockArch", 8, RockArch),
        new("Mesa", 40, Mesa),
        new("FerrisFrame", 14, FerrisFrame),
        new("FerrisWheel", 1, FerrisWheel),
        new("IcePalace", 18, IcePalace),
        new("Waterfall", 14, Waterfall),
    ];

    static void Lighthouse(ShapeBuilder m)
    {
        m.Tube(new(0, -4, 0), new(0, 1.5f, 0), 7.5f, 5.5f, 9, new Paint(0xB8A890, WorldTexture.Rock), capped: true);
        for (int i = 0; i < 6; i++)
        {
            // Each band starts with the radius the one below ended with, because both shrink by
            // 0.24 per step. The sixth runs from 21.5 to 25.5 and ends at radius 1.76, which is
            // where the gallery sits; another number of bands needs the heights below changed too.
            float low = 1.5f + i * 4, radius = 3.2f - i * 0.24f;
            m.Tube(new(0, low, 0), new(0, low + 4, 0), radius, radius - 0.24f, 12, i % 2 == 0 ? white : red);
        }
        m.Tube(new(0, 25.5f, 0), new(0, 26.2f, 0), 2.7f, 2.9f, 12, night, capped: true);
        m.Tube(new(0, 26.2f, 0), new(0, 29, 0), 1.5f, 1.5f, 8, new Paint(0xFFF0A8, glow: 0.8f));
        m.Tube(new(0, 29, 0), new(0, 31.5f, 0), 2.1f, 0, 12, red);
        // The second vector of a Box holds half sizes: this hut reaches from x 4.6 to 11.4 and up
        // to y 3.6. The two roof faces start at 4.3 and end at 11.7, so they stand out over the
        // walls.
        m.Box(new(8, 1.2f, 2), new(3.4f, 2.4f, 2.6f), white);
        m.Face(new(4.3f, 5.3f, 2), new(11.7f, 5.3f, 2), new(11.7f, 3.4f, -1), new(4.3f, 3.4f, -1), red);
        m.Face(new(11.7f, 5.3f, 2), new(4.3f, 5.3f, 2), new(4.3f, 3.4f, 5), new(11.7f, 3.4f, 5), red);
    }

    static void ClockTower(ShapeBuilder m)
    {
        Paint wall = new(0xF3DDB8, WorldTexture.Ground), stone = new(0xC9A67C, WorldTexture.Ground);
        // Stacked by half sizes: the shaft ends at 12 + 15 = 27, the white slab fills 27 to 28,
        // the belfry 28 to 34, and the roof starts at 34. Moving one means moving those above it.
        m.Box(new(0, 12, 0), new(3.8f, 15, 3.8f), wall, groundLight: 0.6f);
        foreach (int x in (int[])[-1, 1])
            foreach (int z in (int[])[-1, 1]) m.Box(new(x * 3.6f, 12, z * 3.6f), new(0.5f, 15, 0.5f), stone, groundLight: 0.6f);
        // The ledges reach out to 4.2, past the corner posts, which end at 3.6 + 0.5 = 4.1. The
        // windows further down are set to fall between them: 7.4 to 10.4 and 13.4 to 16.4.
        foreach (float ledge in (float[])[6, 12, 17.8f]) m.Box(new(0, ledge, 0), new(4.2f, 0.25f, 4.2f), stone);
        m.Box(new(0, 27.5f, 0), new(4.6f, 0.5f, 4.6f), white, withBottom: true);
        m.Box(new(0, 31, 0), new(3.6f, 3, 3.6f), wall);
        // The roof is a cone with four sides, built apart because it needs an eighth of a turn to
        // bring its flat sides parallel to the walls. With corners at 5.6 the flats lie at 5.6 *
        // cos 45° = 3.96, a little outside the belfry's 3.6.
        var top = new ShapeBuilder();
        top.Tube(new(0, 34, 0), new(0, 44, 0), 5.6f, 0, 4, new Paint(0x2F7F7A));
        m.Append(top, default, MathF.PI / 4);
        // One side of the tower, built facing -Z and then copied at four quarter turns. Depths are
        // layered to keep surfaces from coinciding: wall at -3.8, dark ring to -4.2, dial to
        // -4.25, hands from -4.26 outwards.
        var face = new ShapeBuilder();
        face.Tube(new(0, 22, -3.9f), new(0, 22, -4.2f), 2.7f, 2.7f, 16, night);
        face.Tube(new(0, 22, -4.1f), new(0, 22, -4.25f), 2.4f, 2.4f, 16, new Paint(0xFFF2C8, glow: 0.5f), capped: true);
        face.Box(new(0, 22.8f, -4.3f), new(0.14f, 0.9f, 0.04f), night);
        face.Box(new(0.6f, 22, -4.3f), new(0.65f, 0.14f, 0.04f), night);
        foreach (float window in (float[])[8.9f, 14.9f]) face.Box(new(0, window, -3.8f), new(0.55f, 1.5f, 0.06f), night);
        face.Box(new(0, 31, -3.65f), new(1.3f, 2, 0.06f), new Paint(0xFFB85A, glow: 0.5f));
        for (int i = 0; i < 4; i++) m.Append(face, default, i * MathF.PI / 2);
    }

    static void Windmill(ShapeBuilder m)
    {
        m.Tube(new(0, -1, 0), new(0, 13, 0), 4.6f, 3, 10, new Paint(0xF6EEE0), groundLight: 0.6f);
        m.Tube(new(0, 13, 0), new(0, 17, 0), 3.5f, 0, 10, new Paint(0xA8402C));
        m.Box(new(0, 1.2f, -4.3f), new(0.9f, 2, 0.3f), new Paint(0x7A4A2C));
        // The hub for the sails, pointing to -Z at height 13.2. A sail's far corner is about 9.2
        // from its middle, so sails mounted here stay clear of the ground.
        m.Tube(new(0, 13.2f, -2), new(0, 13.2f, -4.6f), 0.35f, 0.3f, 6, new Paint(0x6A4630), capped: true);
    }

    /// <summary>Turns about its own middle, in front of the mill.</summary>
    static void WindmillSails(ShapeBuilder m)
    {
        for (int i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 2);
            // arm points outwards along the sail and side is arm turned by a quarter in the same
            // plane, so one set of corners serves all four sails.
            Vector3 arm = new(cos, sin, 0), side = new(-sin, cos, 0);
            m.Tube(default, arm * 9, 0.18f, 0.12f, 4, new Paint(0x8A5A36));
            Vector3 a = arm * 2 + side * 0.1f, b = arm * 9 + side * 0.1f, c = arm * 9 + side * 1.9f, d = arm * 2 + side * 1.9f;
            m.Face(a, b, c, d, white);
            // The same four corners in reverse order, so that the cloth has a face towards the
            // back as well.
            m.Face(b, a, d, c, white);
        }
    }

    static readonly Paint layered = new(0xF2B484, WorldTexture.Strata);

    /// <summary>A red arch over the whole road; stands in its middle.</summary>
    static void RockArch(ShapeBuilder m)
    {
        const float span = 22, height = 20;
        const int pieces = 16, sides = 8;
        // The centre line is half an ellipse, sunk by 3: piece 0 lies at x 22, y -3, piece 8 at
        // the top at y 17, and piece 16 at x -22, y -3.
        Vector3 Middle(int piece)
        {
            var (sin, cos) = MathF.SinCos(piece * MathF.PI / pieces);
            return new(cos * span, sin * height - 3, 0);
        }
        Vector3 Point(int piece, int side)
        {
            var (sin, cos) = MathF.SinCos(piece * MathF.PI / pieces);
            // Before the noise, the rock is 4.2 thick at the top, where cos is 0, and 9 at the
            // feet, where cos² is 1. The remainder makes side 8 equal to side 0, in noise as in
            // angle, so the ring closes.
            float thick = (4.2f + 4.8f * cos * cos) * (0.84f + 0.34f * Noise.At(piece, side % sides));
            var (across, ahead) = MathF.SinCos(side % sides * MathF.Tau / sides);
            return Middle(piece) + new Vector3(cos, sin * 0.8f, 0) * (ahead * thick) + Vector3.UnitZ * (across * thick * 0.85f);
        }
        // Neighbouring quads add their own vertices, but place and normal depend on piece and side
        // alone. Shared corners therefore coincide and the shading runs smoothly across them.
        int Corner(int piece, int side)
        {
            var place = Point(piece, side);
            return m.Add(place, Vector3.Normalize(place - Middle(piece)), Land.StoneAt(place), layered, 0.7f + 0.3f * Noise.Step(4, 22, place.Y));
        }
        for (int piece = 0; piece < pieces; piece++)
            for (int side = 0; side < sides; side++) m.Quad(Corner(piece, side), Corner(piece + 1, side), Corner(piece + 1, side + 1), Corner(piece, side + 1));
    }

    /// <summary>A table mountain: walls in layers, ledges between them, rubble at its foot.</summary>
    static void Mesa(ShapeBuilder m)
    {
        const int sides = 14;
        // From foot to top. Steep pairs are walls and pairs one unit apart in height are ledges:
        // from (9, 29) to (10, 26) the rock steps in by 3. Eight rings make seven bands.
        ReadOnlySpan<(float Height, float Radius)> rings = [(-10, 42), (9, 29), (10, 26), (22, 24.5f), (23, 22.5f), (41, 20.5f), (42, 18.5f), (47, 17.5f)];
        // Height and radius come in as arguments because a local function can't capture the span
        // of rings. Side 14 wraps to side 0, which closes the wall.
        Vector3 Point(int ring, int side, float height, float radius)
        {
            var (sin, cos) = MathF.SinCos(side % sides * MathF.Tau / sides);
            // Buttresses run down all storeys.
            float out_ = radius * (0.90f + 0.2f * Noise.At(side % sides, 3)) * (0.97f + 0.06f * Noise.At(side % sides, ring));
            return new(cos * out_, height, sin * out_);
        }
        for (int ring = 0; ring + 1 < rings.Length; ring++)
            for (int side = 0; side < sides; side++)
            {
                var (low, wide) = rings[ring];
                var (high, narrow) = rings[ring + 1];
                Vector3 a = Point(ring + 1, side, high, narrow), b = Point(ring + 1, side + 1, high, narrow), c = Point(ring, side + 1, low, wide), d = Point(ring, side, low, wide);
                // One normal for the whole quad, with four vertices of its own, gives hard edges
                // between facets. The order of the corners makes it point outwards; swapping them
                // would turn the wall inside out.
                var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
                int Corner(Vector3 p) => m.Add(p, normal, Land.StoneAt(p), layered);
                m.Quad(Corner(a), Corner(b), Corner(c), Corner(d));
            }
        var top = rings[^1];
        // A fan round a middle raised by 0.5. It asks Point for the last ring again, with the same
        // ring number, so that the noise matches and the cap meets the wall.
        for (int side = 0; side < sides; side++)
            m.Face(new(0, top.Height + 0.5f, 0), Point(rings.Length - 1, side + 1, top.Height, top.Radius), Point(rings.Length - 1, side, top.Height, top.Radius), new Paint(0xE8B07C, WorldTexture.Ground));
    }

    static void FerrisFrame(ShapeBuilder m)
    {
        foreach (int z in (int[])[-1, 1])
        {
            foreach (int x in (int[])[-1, 1]) m.Tube(new(x * 14, -2, z * 4), new(0, WheelHeight, z * 2.5f), 0.8f, 0.6f, 6, white);
            // The bearings begin at z 2 on both sides. The wheel's hoops end at 1.6 + 0.32 = 1.92,
            // so they pass between them.
            m.Tube(new(0, WheelHeight, z * 2), new(0, WheelHeight, z * 3.2f), 1.8f, 1.8f, 10, new Paint(0xFF4D8D, glow: 0.6f), capped: true);
        }
        m.Box(new(0, 0.5f, 0), new(17, 1, 7), night);
    }

    /// <summary>Turns about its own middle.</summary>
    static void FerrisWheel(ShapeBuilder m)
    {
        const int spokes = 16;
        ReadOnlySpan<uint> lights = [0xFF4D8D, 0x22D3FF, 0xFFC21F, 0x8A5CFF];
        for (int i = 0; i < spokes; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / spokes);
            // The last step reaches a full turn and so ends where spoke 0 stands, which closes the
            // rim.
            var (nextSin, nextCos) = MathF.SinCos((i + 1) * MathF.Tau / spokes);
            Vector3 rim = new Vector3(cos, sin, 0) * WheelRadius, next = new Vector3(nextCos, nextSin, 0) * WheelRadius;
            // Sixteen spokes divide evenly by four colours, so the pattern runs on across the
            // seam. Odd spokes are steel, and the lamp at the end takes the next colour in the
            // row.
            var neon = new Paint(lights[i % 4], glow: 0.85f);
            m.Tube(default, rim, 0.2f, 0.2f, 3, i % 2 == 0 ? neon : steel);
            foreach (int z in (int[])[-1, 1]) m.Tube(rim + new Vector3(0, 0, z * 1.6f), next + new Vector3(0, 0, z * 1.6f), 0.32f, 0.32f, 4, neon);
            m.Blob(rim * 1.06f, new(1.7f, 1.7f, 1.7f), lights[(i + 1) % 4], 0xFFFFFF, 0, 0, detail: 0, tinted: false);
        }
    }

    static void IcePalace(ShapeBuilder m)
    {
        var ice = new Paint(0x3E8FE0, glow: 0.16f);
        var pale = new Paint(0xB4D8F4, glow: 0.04f);
        m.Box(new(0, 5, 0), new(13, 7, 9), pale, groundLight: 0.7f);
        foreach (var (x, z, height, radius) in (ReadOnlySpan<(float, float, float, float)>)
            [(-13, -9, 20, 3), (13, -9, 20, 3), (-13, 9, 24, 3), (13, 9, 24, 3), (0, 0, 36, 5), (-6, -4, 26, 2.4f), (6, -4, 26, 2.4f)])
        {
            m.Tube(new(x, -3, z), new(x, height, z), radius, radius * 0.86f, 7, pale);
            // Roofs scale with the tower's radius: the middle one, radius 5 and height 36, gets a
            // cone 20 high ending at 56. Its foot is 1.25 radii wide against 0.86 for the wall
            // top, which makes the eaves.
            m.Tube(new(x, height, z), new(x, height + radius * 4, z), radius * 1.25f, 0, 7, ice);
            // A lit gallery below each roof and a frozen ring half way up.
            m.Tube(new(x, height - radius * 1.1f, z), new(x, height - radius * 0.5f, z), radius * 0.93f, radius * 0.92f, 7, new Paint(0xFFE2A0, glow: 0.45f));
            m.Tube(new(x, height * 0.55f, z), new(x, height * 0.55f + 0.9f, z), radius * 1.08f, radius * 1.02f, 7, ice);
        }
        m.Box(new(0, 3, -9.05f), new(2.6f, 4.4f, 0.2f), new Paint(0x2E6FA8, glow: 0.35f));
        // Zero is left out because the door fills the middle, from x -2.6 to 2.6. Like the door,
        // these windows stand slightly out of the wall at z -9.
        foreach (int i in (int[])[-2, -1, 1, 2]) m.Box(new(i * 4.4f, 7, -9.05f), new(0.9f, 1.8f, 0.15f), new Paint(0xFFE2A0, glow: 0.6f));
    }

    static void Waterfall(ShapeBuilder m)
    {
        foreach (int side in (int[])[-1, 1])
            for (int i = 0; i < 9; i++)
            {
                // Whole-number division and remainder turn nine boulders into three storeys of
                // three: i = 7 gives height 7 / 3 * 9 = 18 and aside 9 + 7.5 plus noise. With a
                // float division the storeys would become a ramp.
                float height = i / 3 * 9, aside = 9 + i % 3 * 7.5f + Noise.At(i, side) * 2;
                m.Blob(new(side * aside, height, 4 + i % 3 * 1.5f), new(6.4f, 7, 6), 0x4C5E44, i / 3 == 2 ? 0x7FB04Au : 0x93A07Eu, 0.35f, i * 5 + side, soft: false, tinted: false);
            }
        m.Box(new(0, 10, 8), new(11, 14, 5), new Paint(0x5E6E5A, WorldTexture.Rock));
        // Ribbons of falling water, each with its own blue and its own way down.
        ReadOnlySpan<uint> blues = [0x7CC8EE, 0xE8F8FF, 0x9AD8F4, 0xFFFFFF, 0x86CEF0, 0xDDF4FF, 0x74C2EA];
        for (int i = 0; i < blues.Length; i++)
        {
            // Ribbons are 1.7 apart but 1.75 wide, so neighbours overlap and leave no slit. The
            // 3.5 centres seven of them, from -5.95 to 6; another number of blues needs another
            // value here.
            float left = (i - 3.5f) * 1.7f, ahead = 2.6f - Noise.At(i, 2) * 0.8f;
            var water = new Paint(blues[i], glow: 0.22f);
            // The upper face carries the water over the edge of the rock, whose top is at y 24 and
            // front at z 3. The lower face takes over at the same two points and falls from there.
            m.Face(new(left, 24.5f, 4), new(left + 1.75f, 24.5f, 4), new(left + 1.75f, 22.5f, ahead), new(left, 22.5f, ahead), water);
            m.Face(new(left, 22.5f, ahead), new(left + 1.75f, 22.5f, ahead), new(left + 2, -6, ahead - 2.4f), new(left - 0.2f, -6, ahead - 2.4f), water);
        }
        // Foam where the ribbons end, at y -6. Here i starts at -2, so Noise.At has to take
        // negative arguments.
        for (int i = -2; i <= 2; i++) m.Blob(new(i * 3, -5, -0.6f - Noise.At(i, 5)), new(2.8f, 2.2f, 2.2f), 0xCDEBF5, 0xFFFFFF, 0.3f, i, tinted: false);
    }
}

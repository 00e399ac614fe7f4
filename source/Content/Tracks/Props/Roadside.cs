/*
 * Builds the shapes of the roadside things, from sponsor boards to parasols. The catalogue reads
 * the list of props once into a dictionary by name; a shape's method runs when Prop.Build hands it
 * a ShapeBuilder, and adds its boxes, tubes, blobs and faces to that. The methods keep no state
 * and share only a few fixed paints, so the order of calls between props does not matter. In these
 * shapes y points up and the road lies towards −z, so lamp arms and signs reach that way. Parts in
 * Paint.Tint take the colour of the single copy; the rest looks the same in all copies.
 */
using System.Numerics;

namespace Overdrift.Content;

/// <summary>What people put up for a race: boards, lamps, stands, flags.</summary>
static class Roadside
{
    /// <summary>
    /// The glowing neon is white with Tinted set, so its colour comes from the copy, while the
    /// other paints here are fixed.
    /// </summary>
    static readonly Paint steel = new(0x39424F), white = Paint.White, dark = new(0x27344A), yellow = new(0xFFC21F), neon = new(Vector3.One, Tinted: true, Glow: 0.9f);

    /// <summary>
    /// Names must differ from those of all other prop lists too, since ToDictionary throws on a
    /// duplicate and the catalogue could then not be used at all. Board names count from 1 but the
    /// sponsor from 0: Board1 draws sponsor 0. Without a Range, as with grandstands and gantry, a
    /// prop is shown from any distance. The balloon alone has a Far shape, with 8 sides and 5 rings
    /// in place of 14 and 8, from 150 m on.
    /// </summary>
    public static IEnumerable<Prop> All =>
    [
        .. Enumerable.Range(0, 2 * BoardPictures.Sponsors).Select(sponsor => new Prop($"Board{sponsor + 1}", 3, m => Board(m, sponsor), Range: 420)),
        new("Lamp", 1, Lamp, Range: 280),
        new("NeonLamp", 1, NeonLamp, Range: 200),
        new("Lantern", 1, Lantern, Range: 200),
        new("Flag", 1, Flag, Range: 260, Sways: true),
        new("Grandstand", 16, m => Grandstand(m, Paint.Tint, white)),
        new("NightGrandstand", 16, NightGrandstand),
        new("Gantry", 1, Gantry),
        new("StartLamps", 1, StartLamps),
        new("LapBanner", 1, m => HangingBanner(m, 1)),
        new("FinishBanner", 1, m => HangingBanner(m, 2)),
        new("Footbridge", 1, Footbridge),
        new("Fans", 6, Fans, Range: 260),
        new("Tyres", 1.5f, Tyres, Range: 140),
        new("Tent", 4, Tent, Range: 320),
        new("Balloon", 6, m => Balloon(m, 14, 8), m => Balloon(m, 8, 5), 150),
        new("PartyBalloons", 1, PartyBalloons),
        new("Boat", 4, Boat, Range: 600),
        new("Fence", 1, Fence, Range: 90),
        new("Pennants", 1, Pennants, Range: 300),
        new("SkiGate", 1, SkiGate, Range: 200),
        new("Snowman", 1.2f, Snowman, Range: 130),
        new("Parasol", 2, Parasol, Range: 240),
    ];

    /// <summary>
    /// Box takes a centre and half sizes: the white panel spans y 0.99 to 2.71 and so frames the
    /// picture, which spans 1.1 to 2.6. The posts go down to −0.5, so that they still meet ground
    /// that falls away a little.
    /// </summary>
    static void Board(ShapeBuilder m, int sponsor)
    {
        foreach (int side in (int[])[-1, 1]) m.Box(new(side * 2.4f, 0.6f, 0.1f), new(0.08f, 1.1f, 0.08f), new Paint(0x47525F));
        m.Box(new(0, 1.85f, 0.08f), new(3.12f, 0.86f, 0.05f), white);
        // A picture is a quarter of its sheet high, so the offset steps by 0.25, and the second
        // half of the numbers starts again at row 0 of the other sheet. The picture lies 3 cm in
        // front of the panel; in the same plane the two would flicker.
        m.Face(new(-3, 2.6f, 0), new(3, 2.6f, 0), new(3, 1.1f, 0), new(-3, 1.1f, 0), new Paint(Vector3.One, sponsor < BoardPictures.Sponsors ? WorldTexture.Boards : WorldTexture.MoreBoards), new(1, 0.25f), new(0, sponsor % BoardPictures.Sponsors * 0.25f));
    }

    static void Lamp(ShapeBuilder m)
    {
        m.Tube(new(0, -0.5f, 0), new(0, 7, 0), 0.11f, 0.07f, 5, steel);
        m.Box(new(0, 7, -0.8f), new(0.06f, 0.05f, 0.85f), steel);
        // Drivers pass below, so this box needs its underside, which Box adds only on request.
        m.Box(new(0, 6.93f, -1.4f), new(0.13f, 0.05f, 0.35f), new Paint(0xFFF2C8, glow: 0.25f), withBottom: true);
        Banner(m, 0.12f, 3.6f, 6.2f);
    }

    /// <summary>A hanging cloth in the copy's colour with a light stripe.</summary>
    static void Banner(ShapeBuilder m, float from, float low, float high)
    {
        float to = from + 1.05f, third = (high - low) / 3;
        // Heights of the band edges at the pole and at the free end. Neighbouring bands share an
        // edge, so no gap opens. For a cloth from 3.6 to 6.2 the stripe runs from 4.99 to 4.64 at
        // the pole and from 5.33 to 4.99 at the free end: equally thick, but rising outwards.
        float[] left = [high, high - third * 1.4f, high - third * 1.8f, low], right = [high, high - third, high - third * 1.4f, low];
        for (int i = 0; i < 3; i++)
            TwoSided(m, new(from, left[i], 0), new(to, right[i], 0), new(to, right[i + 1], 0), new(from, left[i + 1], 0), i == 1 ? white : Paint.Tint);
    }

    /// <summary>
    /// A face is seen from one side only, so the same four corners are added again in the opposite
    /// turn. Swapping them in pairs keeps the upper edge first.
    /// </summary>
    static void TwoSided(ShapeBuilder m, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Paint paint, float light = 1)
    {
        m.Face(a, b, c, d, paint, light: light);
        m.Face(b, a, d, c, paint, light: light);
    }

    static void NeonLamp(ShapeBuilder m)
    {
        m.Tube(new(0, -0.5f, 0), new(0, 6.5f, 0), 0.12f, 0.1f, 5, dark);
        m.Box(new(0, 6.6f, -1.3f), new(0.1f, 0.08f, 1.6f), dark);
        m.Box(new(0, 6.5f, -1.3f), new(0.13f, 0.05f, 1.5f), neon, withBottom: true);
        // Reaches z −0.16 while the pole's radius is at most 0.12, so the strip stands out from
        // the pole on the road's side.
        m.Box(new(0, 3.2f, -0.13f), new(0.05f, 2.2f, 0.03f), neon);
    }

    static void Lantern(ShapeBuilder m)
    {
        m.Tube(new(0, -0.4f, 0), new(0, 3.2f, 0), 0.09f, 0.06f, 5, steel);
        m.Box(new(0, 3.5f, 0), new(0.2f, 0.3f, 0.2f), new Paint(0xFFD98A, glow: 0.7f));
        // A tube of four sides that ends in radius 0 is a pyramid, here the roof.
        m.Tube(new(0, 3.8f, 0), new(0, 4.1f, 0), 0.34f, 0, 4, steel);
    }

    static void Flag(ShapeBuilder m)
    {
        m.Tube(new(0, -0.4f, 0), new(0, 5.2f, 0), 0.06f, 0.04f, 4, white);
        // The free corners lie a little off the plane z = 0, which gives the cloth a slight twist
        // even at rest.
        TwoSided(m, new(0.05f, 5.1f, 0), new(1.1f, 4.7f, 0.15f), new(0.9f, 2.2f, 0.1f), new(0.05f, 1.9f, 0), Paint.Tint);
    }

    static void Grandstand(ShapeBuilder m, Paint roof, Paint rim)
    {
        var concrete = new Paint(0xE9EDF2);
        var crowd = new Paint(Vector3.One, WorldTexture.Crowd);
        for (int i = 0; i < 7; i++)
        {
            // Each row lies 1.15 m further back and 0.72 m higher. The steps are 1.2 m deep, so
            // they overlap by 5 cm and leave no slit.
            float z = i * 1.15f, y = 0.8f + i * 0.72f;
            m.Box(new(0, y - 0.6f, z), new(14, 0.9f, 0.6f), concrete);
            // The crowd's lower edge is 5 cm below the top of its step, so nobody floats. Row i
            // takes quarter i % 4 of the sheet and is shifted by 0.37 i, so that row 4, back at
            // the first quarter, does not repeat row 0.
            m.Face(new(-13.8f, y + 1.2f, z + 0.12f), new(13.8f, y + 1.2f, z + 0.12f), new(13.8f, y + 0.25f, z - 0.1f), new(-13.8f, y + 0.25f, z - 0.1f),
                crowd, new(3.5f, 0.25f), new(i * 0.37f, i % 4 * 0.25f));
        }
        for (int i = 0; i < 5; i++) m.Box(new(-13 + i * 6.5f, 5, 8.2f), new(0.14f, 5.4f, 0.14f), new Paint(0x56657A));
        Vector3 frontLeft = new(-14.6f, 9.2f, -1), frontRight = new(14.6f, 9.2f, -1), backRight = new(14.6f, 10.7f, 9), backLeft = new(-14.6f, 10.7f, 9);
        m.Face(backLeft, backRight, frontRight, frontLeft, roof);
        // The roof from below, with the corners in the opposite turn. It is not done with TwoSided
        // because it has its own colour and less light.
        m.Face(frontLeft, frontRight, backRight, backLeft, new Paint(0x9AA7B8), light: 0.7f);
        m.Box(new(0, 9.25f, -1.05f), new(14.6f, 0.42f, 0.08f), rim);
        // The roof is as thick from behind and from its ends as from ahead.
        m.Box(new(0, 10.72f, 9.05f), new(14.6f, 0.42f, 0.08f), rim, withBottom: true);
        // These heights follow from the two rims: 9.25 ± 0.42 in front gives 9.67 and 8.83, 10.72
        // ± 0.42 behind gives 11.14 and 10.3. Whoever moves a rim must move these too.
        foreach (int side in (int[])[-1, 1])
            TwoSided(m, new(side * 14.6f, 9.67f, -1.05f), new(side * 14.6f, 11.14f, 9.05f), new(side * 14.6f, 10.3f, 9.05f), new(side * 14.6f, 8.83f, -1.05f), rim);
        foreach (int side in (int[])[-1, 1])
            TwoSided(m, new(side * 14, 1, -0.6f), new(side * 14, 5.5f, 8), new(side * 14, -1, 8), new(side * 14, -1, -0.6f), concrete, 0.8f);
    }

    /// <summary>Dark, for one looks down on it from a flyover, with a neon tube along the front.</summary>
    static void NightGrandstand(ShapeBuilder m)
    {
        Grandstand(m, new(0x3A4664), new(0x4A5878));
        // Sits right on the front of the rim, which ends at z −1.13; it must move along with it.
        m.Box(new(0, 9.6f, -1.17f), new(14.6f, 0.06f, 0.04f), neon, withBottom: true);
    }

    /// <summary>Spans the road over its whole width; stands in its middle.</summary>
    static void Gantry(ShapeBuilder m)
    {
        const float foot = 14.2f;
        foreach (int side in (int[])[-1, 1])
        {
            m.Box(new(side * foot, 3.6f, 0), new(0.5f, 4.8f, 0.5f), dark);
            m.Box(new(side * foot, 0.6f, 0), new(0.85f, 1.2f, 0.85f), yellow);
        }
        m.Box(new(0, 7.7f, 0), new(foot + 1, 1.15f, 0.5f), dark, withBottom: true);
        // The beam is 0.5 deep to either side, so the words stand 2 cm before it. At 0.5 or less
        // they would flicker or vanish inside.
        Words(m, -0.52f, 7.7f, foot, 0);
        Words(m, 0.52f, 7.7f, foot, 0);
        m.Box(new(0, 9, 0), new(foot + 1.2f, 0.13f, 0.65f), yellow);
        m.Box(new(0, 6.45f, 0), new(foot + 1.2f, 0.1f, 0.65f), yellow, withBottom: true);
        // The lowest part over the road: the boxes end 5.6 m above the origin. StartLamps repeats
        // their spacing and height.
        for (int i = -2; i <= 2; i++) m.Box(new(i * 1.5f, 6, -0.2f), new(0.5f, 0.4f, 0.3f), new Paint(0x11161F), withBottom: true);
    }

    /// <summary>What shines in the gantry's five boxes.</summary>
    static void StartLamps(ShapeBuilder m)
    {
        // A prop of its own, so it fits the boxes only when placed exactly like the gantry. The
        // lamps reach 5 cm out of the boxes' front at z −0.5.
        for (int i = -2; i <= 2; i++) m.Box(new(i * 1.5f, 6, -0.52f), new(0.28f, 0.28f, 0.03f), new Paint(Vector3.One, Tinted: true, Glow: 0.7f));
    }

    /// <summary>Twice the same banner side by side, for drivers on the side of z.</summary>
    static void Words(ShapeBuilder m, float z, float height, float half, int row, float glow = 0)
    {
        // Left as the reader sees it. For z = −0.52 and half = 14.2 the face runs from −14.2 to
        // 14.2, for z = 0.52 the other way, which both turns it outwards and keeps the writing
        // from being mirrored. Its texture width of 2 gives the two copies.
        float left = z < 0 ? -half : half;
        m.Face(new(left, height + 1, z), new(-left, height + 1, z), new(-left, height - 1, z), new(left, height - 1, z),
            new Paint(Vector3.One, WorldTexture.Banner, Glow: glow), new(2, 0.25f), new(0, row * 0.25f));
    }

    /// <summary>Hangs over the finish line, 5 m above the road, to be read from both sides: the winner is seen under it.</summary>
    static void HangingBanner(ShapeBuilder m, int row)
    {
        // Unlike in most shapes here, the origin is not on the ground but up at the banner's lower
        // edge; the masts reach 5.5 m down from it, half a metre into the road's level.
        const float half = 13;
        m.Box(new(0, 1.1f, 0), new(half + 0.2f, 1.15f, 0.12f), dark, withBottom: true);
        foreach (float side in (float[])[-0.14f, 0.14f]) Words(m, side, 1.1f, half, row, 0.2f);
        foreach (int side in (int[])[-1, 1]) m.Tube(new(side * (half + 0.3f), -5.5f, 0), new(side * (half + 0.3f), 2.8f, 0), 0.2f, 0.16f, 6, yellow, capped: true);
    }

    /// <summary>People cross the road on it; stands in the road's middle.</summary>
    static void Footbridge(ShapeBuilder m)
    {
        const float foot = 15, deck = 6.6f;
        var concrete = new Paint(0xE9EDF2);
        foreach (int side in (int[])[-1, 1])
        {
            m.Box(new(side * foot, 3, 0), new(0.9f, 4.6f, 1.7f), concrete, groundLight: 0.6f);
            m.Box(new(side * foot, 1, 0), new(1.05f, 1, 1.85f), Paint.Tint);
            // Narrower than the pillar along x but 4 cm wider along z, so it shows as a panel on
            // just those two sides.
            m.Box(new(side * foot, 4.3f, 0), new(0.7f, 1.4f, 1.74f), new Paint(0xB4BECB));
            m.Box(new(side * (foot + 0.2f), deck + 2.4f, 0), new(1.3f, 2.6f, 1.9f), Paint.Tint);
        }
        m.Box(new(0, deck, 0), new(foot, 0.35f, 1.5f), concrete, withBottom: true);
        m.Box(new(0, deck + 4.2f, 0), new(foot, 0.14f, 1.8f), Paint.Tint, withBottom: true);
        var boards = new Paint(Vector3.One, WorldTexture.Boards);
        foreach (int z in (int[])[-1, 1])
        {
            // Four sponsors in a row, read from either side.
            for (int i = 0; i < 4; i++)
            {
                // The factor −z turns the row round for the far side. At z = −1 board 0 goes from
                // −13.6 to −6.8, at z = 1 from 13.6 to 6.8, so from both sides the sponsors read
                // in the same order and none is mirrored.
                float left = (i - 2) * 6.8f * -z, right = left + 6.8f * -z;
                m.Face(new(left, deck + 1.9f, z * 1.52f), new(right, deck + 1.9f, z * 1.52f), new(right, deck + 0.2f, z * 1.52f), new(left, deck + 0.2f, z * 1.52f),
                    boards, new(1, 0.25f), new(0, i * 0.25f));
            }
            for (int i = -3; i <= 3; i++) m.Box(new(i * 4.4f, deck + 3, z * 1.4f), new(0.09f, 1.2f, 0.09f), steel);
        }
    }

    /// <summary>Two rows of people who found a good place of their own.</summary>
    static void Fans(ShapeBuilder m)
    {
        var crowd = new Paint(Vector3.One, WorldTexture.Crowd);
        for (int i = 0; i < 2; i++)
        {
            float y = 0.5f + i * 0.6f, z = i * 1.1f;
            // The top is at y, where the people's feet are, and the box goes 4 m down from there,
            // so it stays closed on a slope.
            m.Box(new(0, y - 2, z), new(5.6f, 2, 0.5f), new Paint(0xC08C5C, WorldTexture.Planks));
            m.Face(new(-5.5f, y + 1.2f, z + 0.1f), new(5.5f, y + 1.2f, z + 0.1f), new(5.5f, y, z - 0.1f), new(-5.5f, y, z - 0.1f), crowd, new(1.4f, 0.25f), new(i * 0.3f, i * 0.25f));
        }
        // The road may come by behind them.
        m.Face(new(5.5f, 2.3f, 1.3f), new(-5.5f, 2.3f, 1.3f), new(-5.5f, 1.1f, 1.3f), new(5.5f, 1.1f, 1.3f), crowd, new(1.4f, 0.25f), new(0.6f, 0.5f));
        // Both cloths point towards +x, whatever the side, as one wind would have them.
        foreach (int side in (int[])[-1, 1]) TwoSided(m, new(side * 4, 4.6f, 1.2f), new(side * 4 + 1.3f, 4.4f, 1.3f), new(side * 4 + 1.3f, 3.5f, 1.3f), new(side * 4, 3.7f, 1.2f), Paint.Tint);
        foreach (int side in (int[])[-1, 1]) m.Tube(new(side * 4, 1, 1.2f), new(side * 4, 4.7f, 1.2f), 0.08f, 0.06f, 3, steel);
    }

    /// <summary>Eight metres of posts and wires behind the wall: what makes speed seen.</summary>
    static void Fence(ShapeBuilder m)
    {
        // Posts stand at −2 and 2 in a piece from −4 to 4, so pieces set 8 m apart keep a post
        // every 4 m across the joint.
        for (int i = 0; i < 2; i++) m.Box(new(i * 4 - 2, 1.7f, 0), new(0.07f, 2, 0.07f), steel);
        foreach (float high in (float[])[1.6f, 2.5f, 3.5f]) TwoSided(m, new(-4, high + 0.04f, 0), new(4, high + 0.04f, 0), new(4, high - 0.04f, 0), new(-4, high - 0.04f, 0), new Paint(0xB8C2CF));
    }

    /// <summary>Across the whole road, from mast to mast.</summary>
    static void Pennants(ShapeBuilder m)
    {
        const int count = 18;
        const float foot = 13.6f, high = 7.4f, sag = 1.5f;
        foreach (int side in (int[])[-1, 1]) m.Tube(new(side * foot, -0.5f, 0), new(side * foot, high, 0), 0.09f, 0.06f, 4, white);
        // A parabola for the hanging rope: 7.4 m at the masts, where x is ±13.6, and 5.9 m in the
        // middle. The rope itself is not drawn; the pennants' upper edges show its course.
        float Rope(float x) => high - sag * (1 - x * x / (foot * foot));
        for (int i = 0; i < count; i++)
        {
            // One pennant has 27.2 / 18 = 1.51 m of rope and fills 86 % of it, which leaves gaps
            // of about 0.21 m.
            float left = -foot + i * foot * 2 / count, right = left + foot * 2 / count * 0.86f;
            Vector3 a = new(left, Rope(left), 0), b = new(right, Rope(right), 0), c = new((left + right) / 2, Rope((left + right) / 2) - 1.1f, 0.1f);
            var paint = i % 2 == 0 ? Paint.Tint : white;
            m.Face(a, b, c, paint);
            m.Face(b, a, c, paint);
        }
    }

    static void Tyres(ShapeBuilder m)
    {
        for (int i = -1; i <= 1; i++)
            for (int layer = 0; layer < 2; layer++)
            {
                var foot = new Vector3(i * 1.25f, layer * 0.42f, 0);
                // The stacks alternate in colour along the row and upwards. For i = −1 the
                // remainder is −1, not 1, which is why it is compared with 0.
                m.Tube(foot, foot + new Vector3(0, 0.4f, 0), 0.62f, 0.58f, 8, new Paint((i + layer) % 2 == 0 ? 0x2A2E36u : 0xE8402F), capped: true);
            }
    }

    static void Tent(ShapeBuilder m)
    {
        var top = new Vector3(0, 4.4f, 0);
        Vector3[] rim = [new(-3, 2.4f, -3), new(-3, 2.4f, 3), new(3, 2.4f, 3), new(3, 2.4f, -3)];
        for (int i = 0; i < 4; i++)
        {
            // The poles stand at 87 % of the way out to the corners. Their heights are set
            // afterwards, so the scaling does not touch them; the top at 2.5 stays below the roof,
            // which is about 2.66 high there.
            m.Tube((rim[i] * 0.87f) with { Y = -2 }, (rim[i] * 0.87f) with { Y = 2.5f }, 0.06f, 0.06f, 4, white);
            m.Face(top, rim[i], rim[(i + 1) % 4], i % 2 == 0 ? Paint.Tint : white);
            m.Face(top, rim[(i + 1) % 4], rim[i], new Paint(0xB8C2CF), 0.7f);
        }
        m.Box(new(0, 0, 0), new(1.8f, 1, 0.7f), new Paint(0xF0E2C8));
    }

    static void Balloon(ShapeBuilder m, int sides, int rings)
    {
        var cream = new Paint(0xFFF3D8);
        int first = -1;
        for (int r = 0; r <= rings; r++)
            for (int i = 0; i <= sides; i++)
            {
                // Stops at 93 % of the half circle, so the envelope keeps an open mouth. Together
                // with the narrowing below, the last ring has a radius of about 1.04 and lies 1.56
                // m up, above the basket's rim at 0.5. Both corrections start from zero, so the
                // outline has no jump.
                float v = r / (float)rings, polar = v * MathF.PI * 0.93f;
                float radius = MathF.Sin(polar) * 6 * (v > 0.55f ? 1 - (v - 0.55f) * 0.45f : 1), height = MathF.Cos(polar) * 6.6f - (v > 0.6f ? (v - 0.6f) * 5 : 0);
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
                var away = new Vector3(cos, 0, sin);
                int index = m.Add(away * radius + new Vector3(0, height + 10, 0), Vector3.Normalize(away * MathF.Sin(polar) + new Vector3(0, MathF.Cos(polar) + 0.05f, 0)),
                    default, i / 2 % 2 == 0 ? Paint.Tint : cream, 1 - 0.25f * v);
                // Remembers where this grid begins. The quads below count on from here, so nothing
                // else may be added between these corners.
                if (first < 0) first = index;
            }
        for (int r = 0; r < rings; r++)
            for (int i = 0; i < sides; i++)
            {
                // A ring has sides + 1 corners, as the last lies on the first to close the circle.
                // With 14 sides, the quad at r = 1, i = 0 joins corners 15, 16, 31 and 30, counted
                // from first.
                int k = first + r * (sides + 1) + i;
                m.Quad(k, k + 1, k + sides + 2, k + sides + 1);
            }
        m.Box(new(0, -0.2f, 0), new(0.8f, 0.7f, 0.8f), new Paint(0x9A6A3C), withBottom: true);
    }

    static void PartyBalloons(ShapeBuilder m)
    {
        ReadOnlySpan<uint> colors = [0xFF4D3D, 0xFFC21F, 0x25B7D3, 0xA05BE0, 0x3CC86A, 0xFFFFFF];
        for (int i = 0; i < 34; i++)
        {
            // Only x and z are shifted by a half, so the bunch is spread around the origin but
            // rises from it: three values of 0.5 give (0, 7.15, 0).
            var place = new Vector3(Noise.At(i, 1) - 0.5f, Noise.At(i, 2) * 1.1f, Noise.At(i, 3) - 0.5f) * 13;
            uint color = colors[i % colors.Length];
            m.Blob(place, new(0.55f, 0.68f, 0.55f), color, color, 0, 0, detail: 0, tinted: false);
        }
    }

    static void Boat(ShapeBuilder m)
    {
        m.Blob(new(0, 0.2f, 0), new(0.9f, 0.8f, 3), 0xE8ECF2, 0xFFFFFF, 0, 0, tinted: false);
        Vector3 top = new(0, 7, -0.2f), foot = new(0, 1.3f, -0.2f), back = new(0, 1.3f, 2.6f);
        // The sail is flat, and TwoSided wants four corners, so both turns of the triangle are
        // written out.
        m.Face(top, back, foot, Paint.Tint);
        m.Face(top, foot, back, Paint.Tint);
        m.Tube(new(0, 0.8f, -0.2f), new(0, 7.2f, -0.2f), 0.06f, 0.04f, 4, white);
    }

    static void Snowman(ShapeBuilder m)
    {
        // The balls overlap, the lowest reaching 1.35 while the next begins at 1.07, and the
        // lowest sinks 0.25 into the ground. Only the scarf takes the copy's colour.
        m.Blob(new(0, 0.55f, 0), new(0.85f, 0.8f, 0.85f), 0xBCD2E6, 0xFFFFFF, 0, 0, tinted: false);
        m.Blob(new(0, 1.62f, 0), new(0.58f, 0.55f, 0.58f), 0xD0E0EE, 0xFFFFFF, 0, 0, detail: 0, tinted: false);
        m.Blob(new(0, 2.32f, 0), new(0.38f, 0.38f, 0.38f), 0xD8E6F2, 0xFFFFFF, 0, 0, detail: 0, tinted: false);
        m.Tube(new(0, 2.34f, -0.34f), new(0, 2.28f, -0.8f), 0.08f, 0, 4, new Paint(0xFF8A2A));
        foreach (int side in (int[])[-1, 1]) m.Tube(new(side * 0.4f, 1.7f, 0), new(side * 1.25f, 2.2f, -0.1f), 0.05f, 0.03f, 3, new Paint(0x6A4630));
        m.Tube(new(0, 1.92f, 0), new(0, 2.08f, 0), 0.47f, 0.42f, 7, Paint.Tint);
        m.Tube(new(0, 2.58f, 0), new(0, 3.05f, 0), 0.3f, 0.3f, 7, new Paint(0x2A3040), capped: true);
    }

    /// <summary>A sunshade over two towels.</summary>
    static void Parasol(ShapeBuilder m)
    {
        const int sides = 8;
        Vector3 top = new(0.2f, 2.7f, 0);
        m.Tube(new(0, -0.5f, 0), top, 0.05f, 0.04f, 4, white);
        for (int i = 0; i < sides; i++)
        {
            Vector3 Rim(int k)
            {
                var (sin, cos) = MathF.SinCos(k * MathF.Tau / sides);
                // The cosine tilts the shade: the rim is at 1.93 on the +x side and at 2.17
                // opposite. The 0.2 keeps it centred under the leaning pole's tip.
                return new(0.2f + cos * 1.7f, 2.05f - cos * 0.12f, sin * 1.7f);
            }
            // Rim(i + 1) comes first because these angles run round the other way than the tent's
            // corners; swapped, the coloured side would face down.
            m.Face(top, Rim(i + 1), Rim(i), i % 2 == 0 ? Paint.Tint : white);
            m.Face(top, Rim(i), Rim(i + 1), new Paint(0xB8C2CF), 0.7f);
        }
        foreach (int side in (int[])[-1, 1]) m.Box(new(side * 0.8f, 0.12f, 0.3f), new(0.4f, 0.1f, 0.95f), side > 0 ? Paint.Tint : white);
    }

    static void SkiGate(ShapeBuilder m)
    {
        foreach (int side in (int[])[-1, 1]) m.Tube(new(side, -0.4f, 0), new(side, 2.2f, 0), 0.05f, 0.05f, 4, Paint.Tint);
        // Spans the two poles at x = ±1, and is seen from uphill and downhill alike.
        TwoSided(m, new(-1, 2, 0), new(1, 2, 0), new(1, 1.2f, 0), new(-1, 1.2f, 0), Paint.Tint);
    }
}

/*
 * Builds the meshes of houses, towers and farm buildings and lists them as props. Each entry of
 * All names a builder function, and many name a simpler second one for the view from afar.
 * Builders put together shared pieces such as Walls, Gable, Storeys and Shops in a ShapeBuilder.
 * Heights count from the ground at y = 0, and the street lies towards negative z, where doors,
 * porches, shops and signs go. Main walls reach below zero, so that a building on a slope shows no
 * gap under it.
 */
using System.Numerics;

namespace Overdrift.Content;

/// <summary>Where people live and work.</summary>
static class Buildings
{
    /// <summary>
    /// Snow uses the Ground picture, and Gable looks at that picture to choose the boards at a
    /// roof's edge.
    /// </summary>
    static readonly Paint glass = new(0x4D6D88), roof = new(0xE07A50, WorldTexture.Planks), eveningRoof = new(0xC8623F, WorldTexture.Planks), brownRoof = new(0xB0603C, WorldTexture.Planks),
        snow = new(0xF6FAFF, WorldTexture.Ground), slate = new(0x5C8AC4, WorldTexture.Planks), timber = new(0x7A4A2C), foot = new(0x8E867E), cream = new(0xF4ECDC);

    /// <summary>
    /// Each read makes new props. The number after the name is the radius that Planting keeps free
    /// round the building, so it has to grow with the walls. Near and far builders share their main
    /// measures, or the building would jump when one replaces the other.
    /// </summary>
    public static IEnumerable<Prop> All =>
    [
        new("House", 6, m => House(m, day, roof, true), m => House(m, day, roof, false), Range: 600),
        new("TallHouse", 6, m => TallHouse(m, day, roof, true), m => TallHouse(m, day, roof, false), Range: 600),
        new("EveningHouse", 6, m => House(m, evening, eveningRoof, true), m => House(m, evening, eveningRoof, false), Range: 600),
        new("EveningTallHouse", 6, m => TallHouse(m, evening, eveningRoof, true), m => TallHouse(m, evening, eveningRoof, false), Range: 600),
        new("EveningTerrace", 10, m => Terrace(m, evening, eveningRoof, true), m => Terrace(m, evening, eveningRoof, false), Range: 600),
        new("Chalet", 7, m => Chalet(m, wood, brownRoof, true), m => Chalet(m, wood, brownRoof, false), Range: 600),
        new("SnowChalet", 7, m => Chalet(m, litWood, snow, true), m => Chalet(m, litWood, snow, false), Range: 600),
        new("SnowLodge", 10, m => Lodge(m, true), m => Lodge(m, false), Range: 700),
        new("PaperHouse", 6, m => PaperHouse(m, true), m => PaperHouse(m, false), Range: 600),
        new("Chapel", 7, Chapel),
        new("Block", 12.5f, Block, m => Storeys(m, -2, 19, 10, 8, 0xA8A2B4), 130, 560),
        new("Hotel", 10.5f, Hotel, m => Storeys(m, -2, 30, 7, 8, 0xC0A898), 170, 700),
        new("Arcade", 11.5f, m => Arcade(m, 1, 3), m => Storeys(m, -2, 11, 9, 7, 0xB49AA8), 140, 520),
        new("Theatre", 11.5f, m => Arcade(m, 2, 0), m => Storeys(m, -2, 11, 9, 7, 0xA8B4A0), 140, 520),
        new("Tower", 12.5f, Tower, TowerFar, 170),
        new("Skyscraper", 16, Skyscraper),
        new("Barn", 8, Barn),
        new("Adobe", 7, m => Adobe(m, true), m => Adobe(m, false), 70, 420),
    ];

    /// <summary>What a house's walls show: a picture, and whether its upper or its lower half.</summary>
    readonly record struct Front(WorldTexture Picture, bool Lower = false);

    /// <summary>
    /// Two fronts share one picture: the first of each pair takes its upper half, the second its
    /// lower half.
    /// </summary>
    static readonly Front day = new(WorldTexture.Plaster), evening = new(WorldTexture.Plaster, true), wood = new(WorldTexture.Timber), litWood = new(WorldTexture.Timber, true),
        paper = new(WorldTexture.FarHomes), clay = new(WorldTexture.FarHomes, true);

    /// <summary>Four walls with doors and windows, on a foot that reaches down where the ground falls away.</summary>
    static void Walls(ShapeBuilder m, Front front, float halfX, float halfZ, int floors, float x = 0, Vector3? tone = null)
    {
        // The picture is cut into four strips, each a quarter high and one storey tall. The small
        // edge, two pixels of 512, keeps the neighbouring strip from bleeding in.
        const float deep = -1.9f, edge = 0.004f, floor = 0.25f;
        float from = front.Lower ? 0.5f : 0, high = HousePictures.Storey;
        var wall = new Paint(tone ?? Vector3.One, front.Picture, Tinted: true);
        // The order matters: wall 0, between the first two corners, is the one at the street.
        Vector2[] corners = [new(-halfX, -halfZ), new(halfX, -halfZ), new(halfX, halfZ), new(-halfX, halfZ)];
        for (int i = 0; i < 4; i++)
        {
            Vector2 left = corners[i], right = corners[(i + 1) % 4];
            // The door is at the street: other walls begin beside it.
            float bays = MathF.Round(Vector2.Distance(left, right) / 2), start = i == 0 ? 0 : 2f / 3;
            // One strip of the current wall between two heights. A picture holds three bays of
            // about two metres. A side 4.8 metres long rounds to 2 bays and runs from 2/3 to 4/3,
            // past the middle bay where the porch stands.
            void Part(float low, float top, Paint paint, float v, float share, float light = 1) =>
                m.Face(new(left.X + x, top, left.Y), new(right.X + x, top, right.Y), new(right.X + x, low, right.Y), new(left.X + x, low, left.Y), paint, new(bays / 3, share - 2 * edge), new(start, v + edge), light);
            // The two lowest floors come from one face, as they lie one above the other in the
            // picture.
            int lower = Math.Min(floors, 2);
            // The strip for the ground floor is the lower one. A house of one floor therefore
            // starts a quarter further down and shows a quarter; with two floors it starts at the
            // top of its half and shows both.
            Part(0, lower * high, wall, from + (2 - lower) * floor, lower * floor);
            // Floors above the second repeat the upper strip, so no door shows up there.
            for (int k = lower; k < floors; k++) Part(k * high, (k + 1) * high, wall, from, floor);
            // The foot goes 1.9 metres into the ground and is darker than the wall.
            Part(deep, 0, foot, 0, 0, 0.7f);
        }
    }

    /// <summary>Two roof planes over a ridge along x, with walls up to it.</summary>
    static void Gable(ShapeBuilder m, float halfLength, float halfWidth, float eaves, float ridge, float overhang, Paint cover, Paint wall, float thick = 0)
    {
        // The roof goes on at the same slope beyond the wall, so its edge lies lower than the
        // eaves. For the barn: slope (8 - 5) / 3.6 = 0.83, overhang 0.5, edge at 5 - 0.42 = 4.58.
        float slope = (ridge - eaves) / halfWidth, low = eaves - slope * overhang, reach = halfWidth + overhang, end = halfLength + overhang * 0.6f;
        // The picture repeats in proportion to the roof's size, so planks look equally broad on
        // small and large houses.
        var tiles = new Vector2(end * 0.7f, reach * 0.34f);
        // The second plane swaps its ends, so that both have their corners in the same order seen
        // from outside.
        m.Face(new(-end, ridge, 0), new(end, ridge, 0), new(end, low, -reach), new(-end, low, -reach), cover, tiles);
        m.Face(new(end, ridge, 0), new(-end, ridge, 0), new(-end, low, reach), new(end, low, reach), cover, tiles);
        // The triangles under the ridge sit 0.1 lower than the roof, so they neither poke through
        // it nor flicker against it.
        m.Face(new(halfLength, ridge - 0.1f, 0), new(halfLength, eaves - 0.1f, halfWidth), new(halfLength, eaves - 0.1f, -halfWidth), wall);
        m.Face(new(-halfLength, ridge - 0.1f, 0), new(-halfLength, eaves - 0.1f, -halfWidth), new(-halfLength, eaves - 0.1f, halfWidth), wall);
        // Zero thickness leaves the roof as two bare planes, which does for far models and for
        // simple buildings.
        if (thick == 0) return;
        var below = new Paint(timber.Color * 0.8f);
        // The undersides are the same planes with their corners in reverse order, to be seen from
        // below, and darker.
        m.Face(new(end, ridge, 0), new(-end, ridge, 0), new(-end, low, -reach), new(end, low, -reach), below, light: 0.6f);
        m.Face(new(-end, ridge, 0), new(end, ridge, 0), new(end, low, reach), new(-end, low, reach), below, light: 0.6f);
        // Seen from the road, a roof is as thick as its edge.
        var board = cover.Texture == WorldTexture.Ground ? cover : cream;
        var down = Vector3.UnitY * thick;
        // Side flips x and z together, which is a half turn and not a mirror image, so the order
        // of corners holds for both passes.
        foreach (int side in (int[])[-1, 1])
        {
            Vector3 left = new(side * end, low, side * reach), right = new(-side * end, low, side * reach), top = new(side * end, ridge, 0), back = new(side * end, low, -side * reach);
            // One pass makes the board along one eave and the two sloping boards of one gable end.
            m.Face(left, right, right - down, left - down, board);
            m.Face(top, left, left - down, top - down, board);
            m.Face(back, top, top - down, back - down, board);
        }
    }

    /// <summary>
    /// The place is the middle of the box, which reaches one metre up and down from it. Its lower
    /// part has to end inside the roof.
    /// </summary>
    static void Chimney(ShapeBuilder m, Vector3 top) => m.Box(top, new(0.36f, 1, 0.36f), new Paint(0xB9826A));

    /// <summary>A small roof over the door, on two posts.</summary>
    static void Porch(ShapeBuilder m, float wall, Paint cover)
    {
        // Wall is the z of the street wall; the porch comes out from it towards negative z.
        const float half = 1.1f, deep = 1.1f;
        m.Face(new(-half, 2.9f, wall), new(half, 2.9f, wall), new(half, 2.45f, wall - deep), new(-half, 2.45f, wall - deep), cover, new(0.7f, 0.4f));
        m.Face(new(-half, 2.45f, wall - deep), new(half, 2.45f, wall - deep), new(half, 2.3f, wall - deep), new(-half, 2.3f, wall - deep), cream);
        // The doorstep: its top is at 0.05 + 0.16 = 0.21, and it ends at the wall.
        m.Box(new(0, 0.05f, wall - 0.5f), new(half, 0.16f, 0.5f), new Paint(0xCFC7BA));
    }

    static void House(ShapeBuilder m, Front front, Paint cover, bool near)
    {
        // The eaves have to be as many storeys high as the floors given to Walls, or a gap opens
        // under the roof.
        const float halfX = 3, halfZ = 2.4f, eaves = 2 * HousePictures.Storey;
        Walls(m, front, halfX, halfZ, 2);
        Gable(m, halfX, halfZ, eaves, 6.9f, 0.45f, cover, Paint.Tint, near ? 0.2f : 0);
        // What follows is too small to matter from afar, so the far model stops here.
        if (!near) return;
        Porch(m, -halfZ, cover);
        Chimney(m, new(1.7f, 6.6f, 1));
    }

    /// <summary>Three floors, with its gable to the street.</summary>
    static void TallHouse(ShapeBuilder m, Front front, Paint cover, bool near)
    {
        const float halfX = 2.7f, halfZ = 3.1f, eaves = 3 * HousePictures.Storey;
        Walls(m, front, halfX, halfZ, 3);
        // Gable can only lay its ridge along x. The roof gets a builder of its own and joins the
        // house after a quarter turn, which is why length and width are swapped in the call.
        var top = new ShapeBuilder();
        Gable(top, halfZ, halfX, eaves, 10, 0.4f, cover, Paint.Tint, near ? 0.2f : 0);
        m.Append(top, default, MathF.PI / 2);
        if (!near) return;
        Porch(m, -halfZ, cover);
        Chimney(m, new(1.3f, 9.2f, 1.4f));
        // A flat round window in the gable, a tube only 0.05 deep.
        m.Tube(new(0, 8.5f, -halfZ), new(0, 8.5f, -halfZ - 0.05f), 0.42f, 0.42f, 8, glass, capped: true);
    }

    /// <summary>Three houses wall to wall, as old streets have them.</summary>
    static void Terrace(ShapeBuilder m, Front front, Paint cover, bool near)
    {
        // Each house is 6 metres wide, so places 6 apart put them wall to wall. The middle one is
        // a floor higher.
        ReadOnlySpan<(float X, int Floors, uint Tone, float Ridge)> houses = [(-6, 2, 0xFFDCC0, 7), (0, 3, 0xFFFFFF, 9.6f), (6, 2, 0xFFE6A8, 7.3f)];
        foreach (var (x, floors, tone, ridge) in houses)
        {
            Walls(m, front, 3, 2.8f, floors, x, Paint.Rgb(tone));
            var top = new ShapeBuilder();
            // The gable takes the tone of its own house, as Walls does above, so that both match.
            Gable(top, 3, 2.8f, floors * HousePictures.Storey, ridge, 0.35f, cover, new Paint(tone, tinted: true), near ? 0.2f : 0);
            m.Append(top, new(x, 0, 0));
            if (near) Chimney(m, new(x + 1.6f, ridge - 0.4f, 0.9f));
        }
        // One porch, at x = 0: it belongs to the middle house.
        if (near) Porch(m, -2.8f, cover);
    }

    static void Chalet(ShapeBuilder m, Front front, Paint cover, bool near)
    {
        const float halfX = 3.7f, halfZ = 3.1f, eaves = 2 * HousePictures.Storey;
        Walls(m, front, halfX, halfZ, 2);
        // An overhang of 0.9 takes the roof just past the balcony, which is 0.85 deep.
        Gable(m, halfX, halfZ, eaves, 7.6f, 0.9f, cover, timber, near ? 0.32f : 0);
        if (!near) return;
        Balcony(m, halfX, halfZ);
        m.Box(new(1.9f, 6.9f, 1.2f), new(0.4f, 1.1f, 0.4f), new Paint(0xB9AFA2));
        // The pile is 0.4 to each side of its middle, so at this distance it touches the side
        // wall.
        Woodpile(m, new(-halfX - 0.4f, 0.5f, 0.6f));
    }

    static void Balcony(ShapeBuilder m, float halfX, float halfZ)
    {
        const float deep = 0.85f, low = HousePictures.Storey;
        // The floor of the balcony needs its bottom face, because one sees it from the street
        // below.
        m.Box(new(0, low, -halfZ - deep / 2), new(halfX, 0.09f, deep / 2), timber, withBottom: true);
        // The rail comes from the picture too: v from 0.18 to 0.248 is the foot of the upper
        // storey's strip. The 4/3 repeats match the chalet's front, where 7.4 metres round to 4
        // bays.
        var rail = new Paint(Vector3.One, WorldTexture.Timber);
        // The rail of the painted floor, a step before it.
        m.Face(new(-halfX, low + 0.7f, -halfZ - deep), new(halfX, low + 0.7f, -halfZ - deep), new(halfX, low, -halfZ - deep), new(-halfX, low, -halfZ - deep), rail, new(4f / 3, 0.068f), new(0, 0.18f));
    }

    /// <summary>
    /// The picture of tyres in the colour of wood gives the round ends of logs.
    /// </summary>
    static void Woodpile(ShapeBuilder m, Vector3 at) => m.Box(at, new(0.4f, 0.75f, 1.5f), new Paint(0xC89A6A, WorldTexture.Tyres));

    /// <summary>The village's inn: a long house of wood under deep snow.</summary>
    static void Lodge(ShapeBuilder m, bool near)
    {
        const float halfX = 7, halfZ = 3.8f, eaves = 3 * HousePictures.Storey;
        Walls(m, litWood, halfX, halfZ, 3);
        Gable(m, halfX, halfZ, eaves, 11, 1, snow, timber, near ? 0.4f : 0);
        if (!near) return;
        Balcony(m, halfX, halfZ);
        foreach (int side in (int[])[-1, 1])
        {
            // Dormers.
            var dormer = new ShapeBuilder();
            // Heights are those of the finished house, for the turn about the upright axis leaves
            // them alone; only x and z are set when it joins.
            Gable(dormer, 1.6f, 1.2f, 8.9f, 10.2f, 0.3f, snow, timber, 0.2f);
            m.Append(dormer, new(side * 3.4f, 0, -2.1f), MathF.PI / 2);
            m.Box(new(side * 5, 10.4f, 1.4f), new(0.45f, 1.4f, 0.45f), new Paint(0xB9AFA2));
        }
    }

    /// <summary>Dark wood and paper under a heavy roof that turns up at its eaves.</summary>
    static void PaperHouse(ShapeBuilder m, bool near)
    {
        const float halfX = 3, halfZ = 2.7f;
        Walls(m, paper, halfX, halfZ, 2);
        // From afar a plain hipped roof stands in for the curved one, a little smaller at its rim,
        // and the details are left out.
        if (!near)
        {
            Hip(m, halfX + 0.8f, halfZ + 0.8f, 2 * HousePictures.Storey - 0.1f, 2.2f, slate);
            return;
        }
        CurvedRoof(m, halfX, halfZ, 2 * HousePictures.Storey, 2.3f, slate);
        // A small roof between the floors, and lanterns beside the way in.
        m.Face(new(-halfX, 2.95f, -halfZ), new(halfX, 2.95f, -halfZ), new(halfX + 0.3f, 2.5f, -halfZ - 0.9f), new(-halfX - 0.3f, 2.5f, -halfZ - 0.9f), slate, new(2, 0.5f));
        // The front edge of the small roof, 0.14 high.
        m.Face(new(-halfX - 0.3f, 2.5f, -halfZ - 0.9f), new(halfX + 0.3f, 2.5f, -halfZ - 0.9f), new(halfX + 0.3f, 2.36f, -halfZ - 0.9f), new(-halfX - 0.3f, 2.36f, -halfZ - 0.9f), cream);
        // The lanterns hang 0.6 before the wall, under the small roof, which reaches out 0.9.
        foreach (int side in (int[])[-1, 1]) m.Tube(new(side * 1.1f, 1.7f, -halfZ - 0.6f), new(side * 1.1f, 2.3f, -halfZ - 0.6f), 0.2f, 0.2f, 6, new Paint(0xFF5A3C, glow: 0.35f), capped: true);
    }

    /// <summary>One storey of a tower, as high as it is told.</summary>
    internal static void PaperWalls(ShapeBuilder m, float half, float high)
    {
        // Built at its normal height and then stretched upwards, so a storey's picture still fits
        // once on the wall. The foot stretches as well: at one and a half storeys it reaches down
        // 2.85 instead of 1.9.
        var tier = new ShapeBuilder();
        Walls(tier, paper, half, half, 1);
        m.Append(tier, default, size: 1, high: high / HousePictures.Storey);
    }

    /// <summary>Four plain sides.</summary>
    static void Hip(ShapeBuilder m, float halfX, float halfZ, float eaves, float high, Paint cover)
    {
        // The ridge is 40 percent as long as the eaves; the two short sides slope up to its ends.
        Vector3 left = new(-halfX * 0.4f, eaves + high, 0), right = left with { X = halfX * 0.4f };
        Vector3 a = new(-halfX, eaves, -halfZ), b = new(halfX, eaves, -halfZ), c = new(halfX, eaves, halfZ), d = new(-halfX, eaves, halfZ);
        // Two long sides with four corners, then two triangles at the ends.
        m.Face(left, right, b, a, cover, new(2, 0.7f));
        m.Face(right, left, d, c, cover, new(2, 0.7f));
        m.Face(right, c, b, cover);
        m.Face(left, a, d, cover);
    }

    /// <summary>Four sides, steep above and flat towards the eaves, with their corners raised.</summary>
    internal static void CurvedRoof(ShapeBuilder m, float halfX, float halfZ, float eaves, float high, Paint cover, float overhang = 1)
    {
        // Half the length of the ridge, towards which the rings narrow.
        float ridge = halfX * 0.45f;
        // Eight points round the roof, corners at even places and middles of the sides at odd
        // ones. Only corners get the lift. Share goes from 0 at the ridge to 1 at the rim.
        Vector3[] Ring(float share, float y, float lift)
        {
            float x = Noise.Mix(ridge, halfX + overhang, share), z = (halfZ + overhang) * share;
            return [new(-x, y + lift, -z), new(0, y, -z), new(x, y + lift, -z), new(x, y, 0), new(x, y + lift, z), new(0, y, z), new(-x, y + lift, z), new(-x, y, 0)];
        }
        // Three rings give the curve: over the first half of the way out the roof drops 68 percent
        // of its height, and the rest is much flatter. At the rim the corners rise by 0.45.
        Vector3[] top = Ring(0.02f, eaves + high, 0), middle = Ring(0.55f, eaves + high * 0.32f, 0), rim = Ring(1, eaves - 0.1f, 0.45f);
        var below = new Paint(timber.Color * 0.8f);
        // Multiplying a rim point by inwards brings it back to the wall and sets its height to
        // zero; wallTop then lifts it to the eaves. So the underside spans from wall to rim for
        // any overhang.
        Vector3 thick = Vector3.UnitY * 0.18f, inwards = new(halfX / (halfX + overhang), 0, halfZ / (halfZ + overhang)), wallTop = Vector3.UnitY * eaves;
        for (int i = 0; i < 8; i++)
        {
            // The last point joins the first, which closes the ring.
            int next = (i + 1) % 8;
            m.Face(top[i], top[next], middle[next], middle[i], cover, new(1, 0.6f));
            m.Face(middle[i], middle[next], rim[next], rim[i], cover, new(1, 0.6f));
            m.Face(rim[i], rim[next], rim[next] - thick, rim[i] - thick, cream);
            // From the road one looks up between wall and roof.
            m.Face(rim[next] * inwards + wallTop, rim[i] * inwards + wallTop, rim[i] - thick, rim[next] - thick, below, light: 0.6f);
        }
    }

    static void Chapel(ShapeBuilder m)
    {
        var white = new Paint(0xFAF3E6);
        // A box is given by its middle and half its size, so the nave stands from -1 to 5, and its
        // top meets the eaves of the roof below.
        m.Box(new(0, 2, 1.5f), new(2.6f, 3, 4.5f), white, groundLight: 0.6f);
        var nave = new ShapeBuilder();
        // Made along x like other gables, then turned and moved by 1.5 to lie over the nave.
        Gable(nave, 4.5f, 2.6f, 5, 7.4f, 0.4f, roof, white);
        m.Append(nave, new(0, 0, 1.5f), MathF.PI / 2);
        m.Box(new(0, 5, -4), new(1.5f, 6, 1.5f), white, groundLight: 0.6f);
        // Four sides that end in a point make a pyramid. It begins at 11, where the tower ends.
        m.Tube(new(0, 11, -4), new(0, 16, -4), 2.3f, 0, 4, new Paint(0x3F6F8A));
        foreach (int side in (int[])[-1, 1]) m.Box(new(side * 1.5f, 9, -4), new(0.05f, 0.9f, 0.5f), glass);
        m.Box(new(0, 9, -5.5f), new(0.6f, 0.6f, 0.05f), new Paint(0xFFD54A, glow: 0.2f));
    }

    /// <summary>Four walls of windows and a flat roof.</summary>
    static void Storeys(ShapeBuilder m, float foot, float top, float halfX, float halfZ, uint color)
    {
        // Metres for each window both ways, and the windows along an edge of the picture that
        // WorldPictures.Windows paints.
        const float storey = 2.7f, windowsInPicture = 8;
        var wall = new Paint(Paint.Rgb(color), WorldTexture.Windows, Glow: 0.12f);
        Vector2[] corners = [new(-halfX, -halfZ), new(halfX, -halfZ), new(halfX, halfZ), new(-halfX, halfZ)];
        for (int i = 0; i < 4; i++)
        {
            Vector2 left = corners[i], right = corners[(i + 1) % 4];
            // Rounding keeps windows whole at the corners. The block's front of 20 metres gets 7
            // windows and its height of 21 gets 8, so it shows 7/8 by 1 of the picture.
            var windows = new Vector2(MathF.Round(Vector2.Distance(left, right) / storey), MathF.Round((top - foot) / storey)) / windowsInPicture;
            // Each wall starts three windows further on, 3/8 of the picture, so that neighbouring
            // walls don't light up alike.
            m.Face(new(left.X, top, left.Y), new(right.X, top, right.Y), new(right.X, foot, right.Y), new(left.X, foot, left.Y), wall, windows, new(i * 0.375f, 0));
        }
        m.Face(new(-halfX, top, halfZ), new(halfX, top, halfZ), new(halfX, top, -halfZ), new(-halfX, top, -halfZ), new Paint(0x39455E));
    }

    /// <summary>A ring of light round a house.</summary>
    static void Ring(ShapeBuilder m, float height, float halfX, float halfZ, Paint light)
    {
        foreach (int side in (int[])[-1, 1])
        {
            // The front and back beams are longer by the thickness of the side ones and so fill
            // the corners.
            m.Box(new(0, height, side * halfZ), new(halfX + 0.15f, 0.16f, 0.15f), light, withBottom: true);
            m.Box(new(side * halfX, height, 0), new(0.15f, 0.16f, halfZ), light, withBottom: true);
        }
    }

    /// <summary>A row of shops and an awning at the street.</summary>
    static void Shops(ShapeBuilder m, float halfX, float halfZ, int row)
    {
        const float high = 3.2f;
        // A little before the wall, since two faces in one plane would flicker.
        float half = halfX * 0.94f, z = -halfZ - 0.08f;
        // Row picks one of the four strips in the picture, 0 to 3, and 0.242 is a quarter less a
        // small edge above and below. For a half width of 9.4 the picture repeats 3 / 2 = 1.5
        // times.
        m.Face(new(-half, high, z), new(half, high, z), new(half, 0, z), new(-half, 0, z), new Paint(Vector3.One, WorldTexture.Shops, Glow: 0.07f), new(MathF.Round(half / 3) / 2, 0.242f), new(0, row * 0.25f + 0.004f));
        m.Box(new(0, 3.5f, -halfZ - 0.9f), new(half, 0.14f, 0.9f), neon, withBottom: true);
    }

    /// <summary>
    /// White and tinted, so the colour of the light comes from the tint that each placed building
    /// gets.
    /// </summary>
    static readonly Paint neon = new(Vector3.One, Tinted: true, Glow: 0.55f);

    static void Block(ShapeBuilder m)
    {
        // The far model in All repeats these numbers; change both together.
        Storeys(m, -2, 19, 10, 8, 0xA8A2B4);
        Shops(m, 10, 8, 0);
        m.Box(new(-4, 20.2f, 1), new(2.6f, 1.3f, 2), new Paint(0x2A3346));
        m.Tube(new(5, 19, 2), new(5, 23, 2), 1.5f, 1.5f, 7, new Paint(0x59657E), capped: true);
    }

    static void Hotel(ShapeBuilder m)
    {
        Storeys(m, -2, 30, 7, 8, 0xC0A898);
        Shops(m, 7, 8, 1);
        // Set out 0.2 from the walls and just above the roof, so the light stands clear of both.
        Ring(m, 30.2f, 7.2f, 8.2f, neon);
        // The name, upright at the corner.
        m.Box(new(7.5f, 20, -8.9f), new(0.35f, 7, 0.9f), new Paint(0x141A2A), withBottom: true);
        // Six blocks 2.2 apart and 1.5 high leave gaps of 0.7, like letters. They are slightly
        // wider than the board, so they stand out on both of its sides.
        for (int i = 0; i < 6; i++) m.Box(new(7.5f, 25.4f - i * 2.2f, -8.9f), new(0.42f, 0.75f, 0.6f), neon, withBottom: true);
    }

    static void Tower(ShapeBuilder m)
    {
        Storeys(m, -2, 46, 9, 9, 0x8C9AB8);
        Ring(m, 46.2f, 9.2f, 9.2f, neon);
        Ring(m, 34, 9.1f, 9.1f, neon);
        m.Box(new(2.6f, 47.8f, 0), new(2, 1.5f, 2.4f), new Paint(0x2A3346));
    }

    static void TowerFar(ShapeBuilder m)
    {
        Storeys(m, -2, 46, 9, 9, 0x8C9AB8);
        // One flat slab replaces the four beams of the upper ring; the lower ring is left out.
        m.Box(new(0, 46.2f, 0), new(9.3f, 0.25f, 9.3f), neon);
    }

    /// <summary>A low house that carries a great picture over the street.</summary>
    static void Arcade(ShapeBuilder m, int above, int below)
    {
        Storeys(m, -2, 11, 9, 7, 0xB49AA8);
        Shops(m, 9, 7, 2);
        m.Box(new(0, 16.4f, -4), new(8.2f, 4.4f, 0.3f), new Paint(0x141A2A));
        // Two pictures of 4 metres, one over the other, each a quarter of the Boards picture.
        // Above and below choose the quarters, 0 to 3. They lie 0.05 before the dark board.
        for (int i = 0; i < 2; i++)
            m.Face(new(-7.8f, 20.4f - i * 4, -4.35f), new(7.8f, 20.4f - i * 4, -4.35f), new(7.8f, 16.4f - i * 4, -4.35f), new(-7.8f, 16.4f - i * 4, -4.35f),
                new Paint(Vector3.One, WorldTexture.Boards, Glow: 0.4f), new(1, 0.25f), new(0, (i == 0 ? above : below) * 0.25f));
        // Struts from inside the roof at 11 up into the board, which starts at 12.
        foreach (int side in (int[])[-1, 1]) m.Box(new(side * 6, 11.5f, -3.8f), new(0.2f, 1.2f, 0.2f), new Paint(0x39455E));
    }

    static void Skyscraper(ShapeBuilder m)
    {
        // Each part begins at the height where the one below ends; only the lowest goes into the
        // ground.
        Storeys(m, -2, 39, 12, 12, 0x8A94B4);
        Storeys(m, 39, 70, 8.5f, 8.5f, 0x9AA6C6);
        Storeys(m, 70, 91, 5, 5, 0xB0BCDC);
        Shops(m, 12, 12, 3);
        Ring(m, 39.2f, 12.1f, 12.1f, neon);
        Ring(m, 70.2f, 8.6f, 8.6f, neon);
        Ring(m, 91.2f, 5.1f, 5.1f, neon);
        // The mast stands on the top roof and narrows from 0.6 to 0.1.
        m.Tube(new(0, 91, 0), new(0, 112, 0), 0.6f, 0.1f, 5, new Paint(0xFF5566, glow: 0.7f));
    }

    static void Barn(ShapeBuilder m)
    {
        var red = new Paint(0xB23A2A);
        // Reaches from -1 to 5, which is also the height of the eaves in the next call.
        m.Box(new(0, 2, 0), new(5, 3, 3.6f), red, groundLight: 0.6f);
        Gable(m, 5, 3.6f, 5, 8, 0.5f, new Paint(0x6E7480), red);
        // The door stands out 0.08 from the wall at 3.6.
        m.Box(new(0, 1.6f, -3.62f), new(1.5f, 1.7f, 0.06f), new Paint(0xF4ECE0));
    }

    static void Adobe(ShapeBuilder m, bool near)
    {
        var roofClay = new Paint(0xE8B07C, WorldTexture.Ground);
        Walls(m, clay, 3.8f, 3, 1);
        m.Face(new(-3.8f, 2.5f, 3), new(3.8f, 2.5f, 3), new(3.8f, 2.5f, -3), new(-3.8f, 2.5f, -3), roofClay, Vector2.One);
        // A second room on the roof.
        m.Box(new(-1.4f, 3.6f, 0.7f), new(2, 1.25f, 2), roofClay);
        if (!near) return;
        // Ends of five roof beams, 1.4 apart. They start inside the wall, so no gap shows where
        // they come out.
        for (int i = -2; i <= 2; i++) m.Tube(new(i * 1.4f, 2.26f, -2.9f), new(i * 1.4f, 2.26f, -3.5f), 0.11f, 0.11f, 5, timber, capped: true);
        m.Box(new(0, 2.66f, -2.9f), new(3.9f, 0.16f, 0.16f), roofClay);
        // The front of the upper room is at 0.7 - 2 = -1.3; its door stands just before that.
        m.Box(new(-0.9f, 3.6f, -1.32f), new(0.42f, 0.7f, 0.04f), new Paint(0x2E8A96));
        // An awning for the hot hours.
        m.Face(new(0.9f, 2.3f, -3), new(3.6f, 2.3f, -3), new(3.6f, 1.9f, -4.5f), new(0.9f, 1.9f, -4.5f), Paint.Tint);
        // The awning's posts go 2.5 metres down, so they still meet the ground where it falls away
        // from the house.
        foreach (float x in (float[])[1, 3.5f]) m.Tube(new(x, -2.5f, -4.4f), new(x, 1.95f, -4.4f), 0.06f, 0.06f, 4, timber);
    }
}

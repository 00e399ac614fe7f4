using System.Numerics;

namespace Overdrift.Content;

/// <summary>Where people live and work.</summary>
static class Buildings
{
    static readonly Paint glass = new(0x4D6D88), lit = new(0xFFD48A, glow: 0.55f), roof = new(0xD9663F), timber = new(0x7A4A2C);

    public static IEnumerable<Prop> All =>
    [
        new("House", 6, m => House(m, roof, glass), m => HouseFar(m, roof), Range: 600),
        new("EveningHouse", 6, m => House(m, new Paint(0xB9523A), lit), m => HouseFar(m, new Paint(0xB9523A)), Range: 600),
        new("Chalet", 7, m => Chalet(m, new Paint(0x9C4A2C), glass), m => HouseFar(m, new Paint(0x9C4A2C)), Range: 600),
        new("SnowChalet", 7, m => Chalet(m, new Paint(0xF6FAFF), lit), m => HouseFar(m, new Paint(0xF6FAFF)), Range: 600),
        new("Chapel", 7, Chapel),
        new("Block", 12.5f, Block, m => Storeys(m, -2, 19, 10, 8, 0xA8A2B4), 130, 560),
        new("Hotel", 10.5f, Hotel, m => Storeys(m, -2, 30, 7, 8, 0xC0A898), 170, 700),
        new("Arcade", 11.5f, Arcade, m => Storeys(m, -2, 11, 9, 7, 0xB49AA8), 140, 520),
        new("Tower", 12.5f, Tower, TowerFar, 170),
        new("Skyscraper", 16, Skyscraper),
        new("Barn", 8, Barn),
        new("Adobe", 7, m => Adobe(m, true), m => Adobe(m, false), 70, 420),
    ];

    /// <summary>Two roof planes over a ridge along x, with walls up to it.</summary>
    static void Gable(ShapeBuilder m, float halfLength, float halfWidth, float eaves, float ridge, float overhang, Paint cover, Paint wall)
    {
        float slope = (ridge - eaves) / halfWidth, low = eaves - slope * overhang, reach = halfWidth + overhang, end = halfLength + overhang * 0.6f;
        m.Face(new(-end, ridge, 0), new(end, ridge, 0), new(end, low, -reach), new(-end, low, -reach), cover);
        m.Face(new(end, ridge, 0), new(-end, ridge, 0), new(-end, low, reach), new(end, low, reach), cover);
        m.Face(new(halfLength, ridge - 0.1f, 0), new(halfLength, eaves - 0.1f, halfWidth), new(halfLength, eaves - 0.1f, -halfWidth), wall);
        m.Face(new(-halfLength, ridge - 0.1f, 0), new(-halfLength, eaves - 0.1f, -halfWidth), new(-halfLength, eaves - 0.1f, halfWidth), wall);
    }

    static void Windows(ShapeBuilder m, float halfLength, float halfWidth, float height, Paint pane)
    {
        foreach (int side in (int[])[-1, 1])
        {
            for (int k = -1; k <= 1; k++) m.Box(new(k * halfLength * 0.6f, height, side * halfWidth), new(0.45f, 0.65f, 0.05f), pane);
            for (int k = -1; k <= 1; k += 2) m.Box(new(side * halfLength, height, k * halfWidth * 0.45f), new(0.05f, 0.65f, 0.42f), pane);
        }
    }

    static void House(ShapeBuilder m, Paint cover, Paint pane)
    {
        HouseFar(m, cover);
        Windows(m, 3, 2.4f, 3.1f, pane);
    }

    static void HouseFar(ShapeBuilder m, Paint cover)
    {
        m.Box(new(0, 1.5f, 0), new(3, 3.3f, 2.4f), Paint.Tint, groundLight: 0.6f);
        Gable(m, 3, 2.4f, 4.8f, 6.5f, 0.45f, cover, Paint.Tint);
    }

    static void Chalet(ShapeBuilder m, Paint cover, Paint pane)
    {
        m.Box(new(0, 0.4f, 0), new(3.6f, 1.6f, 3), new Paint(0xE8E2D6), groundLight: 0.6f);
        m.Box(new(0, 3.2f, 0), new(3.7f, 1.3f, 3.1f), timber);
        Gable(m, 3.7f, 3.1f, 4.5f, 7, 0.9f, cover, timber);
        m.Box(new(0, 2.2f, -3.7f), new(3.7f, 0.1f, 0.6f), timber);
        m.Box(new(0, 2.75f, -4.25f), new(3.7f, 0.12f, 0.05f), new Paint(0xB98A5A));
        Windows(m, 3.7f, 3.1f, 3.4f, pane);
        m.Box(new(1.9f, 6.4f, 1.2f), new(0.4f, 1.1f, 0.4f), new Paint(0xB9AFA2));
    }

    static void Chapel(ShapeBuilder m)
    {
        var white = new Paint(0xFAF3E6);
        m.Box(new(0, 2, 1.5f), new(2.6f, 3, 4.5f), white, groundLight: 0.6f);
        var nave = new ShapeBuilder();
        Gable(nave, 4.5f, 2.6f, 5, 7.4f, 0.4f, roof, white);
        m.Append(nave, new(0, 0, 1.5f), MathF.PI / 2);
        m.Box(new(0, 5, -4), new(1.5f, 6, 1.5f), white, groundLight: 0.6f);
        m.Tube(new(0, 11, -4), new(0, 16, -4), 2.3f, 0, 4, new Paint(0x3F6F8A));
        foreach (int side in (int[])[-1, 1]) m.Box(new(side * 1.5f, 9, -4), new(0.05f, 0.9f, 0.5f), glass);
        m.Box(new(0, 9, -5.5f), new(0.6f, 0.6f, 0.05f), new Paint(0xFFD54A, glow: 0.2f));
    }

    /// <summary>Four walls of windows and a flat roof.</summary>
    static void Storeys(ShapeBuilder m, float foot, float top, float halfX, float halfZ, uint color)
    {
        const float storey = 2.7f, windowsInPicture = 8;
        var wall = new Paint(Paint.Rgb(color), WorldTexture.Windows, Glow: 0.12f);
        Vector2[] corners = [new(-halfX, -halfZ), new(halfX, -halfZ), new(halfX, halfZ), new(-halfX, halfZ)];
        for (int i = 0; i < 4; i++)
        {
            Vector2 left = corners[i], right = corners[(i + 1) % 4];
            var windows = new Vector2(MathF.Round(Vector2.Distance(left, right) / storey), MathF.Round((top - foot) / storey)) / windowsInPicture;
            m.Face(new(left.X, top, left.Y), new(right.X, top, right.Y), new(right.X, foot, right.Y), new(left.X, foot, left.Y), wall, windows, new(i * 0.375f, 0));
        }
        m.Face(new(-halfX, top, halfZ), new(halfX, top, halfZ), new(halfX, top, -halfZ), new(-halfX, top, -halfZ), new Paint(0x39455E));
    }

    /// <summary>A ring of light round a house.</summary>
    static void Ring(ShapeBuilder m, float height, float halfX, float halfZ, Paint light)
    {
        foreach (int side in (int[])[-1, 1])
        {
            m.Box(new(0, height, side * halfZ), new(halfX + 0.15f, 0.16f, 0.15f), light, withBottom: true);
            m.Box(new(side * halfX, height, 0), new(0.15f, 0.16f, halfZ), light, withBottom: true);
        }
    }

    /// <summary>Shop windows and an awning at the street.</summary>
    static void Shops(ShapeBuilder m, float halfX, float halfZ)
    {
        m.Box(new(0, 1.6f, -halfZ - 0.06f), new(halfX * 0.94f, 1.5f, 0.06f), new Paint(0xFFD9A0, glow: 0.35f));
        for (int i = -2; i <= 2; i++) m.Box(new(i * halfX * 0.42f, 1.6f, -halfZ - 0.14f), new(0.18f, 1.6f, 0.08f), new Paint(0x1C2233));
        m.Box(new(0, 3.5f, -halfZ - 0.9f), new(halfX * 0.94f, 0.14f, 0.9f), neon, withBottom: true);
    }

    static readonly Paint neon = new(Vector3.One, Tinted: true, Glow: 0.55f);

    static void Block(ShapeBuilder m)
    {
        Storeys(m, -2, 19, 10, 8, 0xA8A2B4);
        Shops(m, 10, 8);
        m.Box(new(-4, 20.2f, 1), new(2.6f, 1.3f, 2), new Paint(0x2A3346));
        m.Tube(new(5, 19, 2), new(5, 23, 2), 1.5f, 1.5f, 7, new Paint(0x59657E), capped: true);
    }

    static void Hotel(ShapeBuilder m)
    {
        Storeys(m, -2, 30, 7, 8, 0xC0A898);
        Shops(m, 7, 8);
        Ring(m, 30.2f, 7.2f, 8.2f, neon);
        // The name, upright at the corner.
        m.Box(new(7.5f, 20, -8.9f), new(0.35f, 7, 0.9f), new Paint(0x141A2A), withBottom: true);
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
        m.Box(new(0, 46.2f, 0), new(9.3f, 0.25f, 9.3f), neon);
    }

    /// <summary>A low house that carries a great picture over the street.</summary>
    static void Arcade(ShapeBuilder m)
    {
        Storeys(m, -2, 11, 9, 7, 0xB49AA8);
        Shops(m, 9, 7);
        m.Box(new(0, 16.4f, -4), new(8.2f, 4.4f, 0.3f), new Paint(0x141A2A));
        for (int i = 0; i < 2; i++)
            m.Face(new(-7.8f, 20.4f - i * 4, -4.35f), new(7.8f, 20.4f - i * 4, -4.35f), new(7.8f, 16.4f - i * 4, -4.35f), new(-7.8f, 16.4f - i * 4, -4.35f),
                new Paint(Vector3.One, WorldTexture.Boards, Glow: 0.4f), new(1, 0.25f), new(0, i * 0.5f + 0.25f));
        foreach (int side in (int[])[-1, 1]) m.Box(new(side * 6, 11.5f, -3.8f), new(0.2f, 1.2f, 0.2f), new Paint(0x39455E));
    }

    static void Skyscraper(ShapeBuilder m)
    {
        Storeys(m, -2, 39, 12, 12, 0x8A94B4);
        Storeys(m, 39, 70, 8.5f, 8.5f, 0x9AA6C6);
        Storeys(m, 70, 91, 5, 5, 0xB0BCDC);
        Shops(m, 12, 12);
        Ring(m, 39.2f, 12.1f, 12.1f, neon);
        Ring(m, 70.2f, 8.6f, 8.6f, neon);
        Ring(m, 91.2f, 5.1f, 5.1f, neon);
        m.Tube(new(0, 91, 0), new(0, 112, 0), 0.6f, 0.1f, 5, new Paint(0xFF5566, glow: 0.7f));
    }

    static void Barn(ShapeBuilder m)
    {
        var red = new Paint(0xB23A2A);
        m.Box(new(0, 2, 0), new(5, 3, 3.6f), red, groundLight: 0.6f);
        Gable(m, 5, 3.6f, 5, 8, 0.5f, new Paint(0x6E7480), red);
        m.Box(new(0, 1.6f, -3.62f), new(1.5f, 1.7f, 0.06f), new Paint(0xF4ECE0));
    }

    static void Adobe(ShapeBuilder m, bool near)
    {
        var clay = new Paint(0xE0A06A, WorldTexture.Ground);
        m.Box(new(0, 1.5f, 0), new(3.8f, 2.4f, 3), clay, groundLight: 0.6f);
        m.Box(new(-1.2f, 4.8f, 0.6f), new(2.2f, 1.2f, 2), clay);
        if (!near) return;
        for (int i = -2; i <= 2; i++) m.Tube(new(i * 1.4f, 3.4f, -2.8f), new(i * 1.4f, 3.4f, -3.5f), 0.12f, 0.12f, 5, timber, capped: true);
        m.Box(new(0, 0.9f, -3.02f), new(0.7f, 1.3f, 0.05f), new Paint(0x3F7F8A));
        m.Box(new(2.3f, 2, -3.02f), new(0.5f, 0.5f, 0.05f), glass);
    }
}

using System.Numerics;

namespace Overdrift.Content;

/// <summary>Where people live and work.</summary>
static class Buildings
{
    static readonly Paint glass = new(0x4D6D88), lit = new(0xFFD48A, glow: 0.55f), roof = new(0xD9663F), timber = new(0x7A4A2C);

    public static IEnumerable<Prop> All =>
    [
        new("House", 6, m => House(m, roof, glass), m => HouseFar(m, roof)),
        new("EveningHouse", 6, m => House(m, new Paint(0xB9523A), lit), m => HouseFar(m, new Paint(0xB9523A))),
        new("Chalet", 7, m => Chalet(m, new Paint(0x9C4A2C), glass), m => HouseFar(m, new Paint(0x9C4A2C))),
        new("SnowChalet", 7, m => Chalet(m, new Paint(0xF6FAFF), lit), m => HouseFar(m, new Paint(0xF6FAFF))),
        new("Chapel", 7, Chapel),
        new("Block", 14, m => Tower(m, 11, 9, 22, 0x3A4A6A)),
        new("Tower", 14, m => Tower(m, 9, 9, 46, 0x2E3C5C)),
        new("Skyscraper", 16, Skyscraper),
        new("Barn", 8, Barn),
        new("Adobe", 7, Adobe),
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
        const float storey = 3.4f, windowsInPicture = 8;
        var wall = new Paint(Paint.Rgb(color) * 1.6f, WorldTexture.Windows, true, Glow: 0.16f);
        Vector2[] corners = [new(-halfX, -halfZ), new(halfX, -halfZ), new(halfX, halfZ), new(-halfX, halfZ)];
        for (int i = 0; i < 4; i++)
        {
            Vector2 left = corners[i], right = corners[(i + 1) % 4];
            var windows = new Vector2(MathF.Round(Vector2.Distance(left, right) / storey), MathF.Round((top - foot) / storey)) / windowsInPicture;
            m.Face(new(left.X, top, left.Y), new(right.X, top, right.Y), new(right.X, foot, right.Y), new(left.X, foot, left.Y), wall, windows, new(i * 0.375f, 0));
        }
        m.Face(new(-halfX, top, halfZ), new(halfX, top, halfZ), new(halfX, top, -halfZ), new(-halfX, top, -halfZ), new Paint(0x39455E));
    }

    static void Tower(ShapeBuilder m, float halfX, float halfZ, float height, uint color)
    {
        Storeys(m, -2, height, halfX, halfZ, color);
        m.Box(new(0, height + 0.3f, 0), new(halfX + 0.3f, 0.5f, halfZ + 0.3f), new Paint(Vector3.One, Tinted: true, Glow: 0.5f));
        m.Box(new(halfX * 0.3f, height + 1.8f, 0), new(2, 1.5f, 2.4f), new Paint(0x2A3346));
    }

    static void Skyscraper(ShapeBuilder m)
    {
        var neon = new Paint(Vector3.One, Tinted: true, Glow: 0.8f);
        Storeys(m, -2, 39, 12, 12, 0x3A4A72);
        Storeys(m, 39, 70, 8.5f, 8.5f, 0x44588A);
        Storeys(m, 70, 91, 5, 5, 0x5A6FA6);
        m.Box(new(0, 39.2f, 0), new(12.3f, 0.4f, 12.3f), neon);
        m.Box(new(0, 70.2f, 0), new(8.8f, 0.4f, 8.8f), neon);
        m.Tube(new(0, 91, 0), new(0, 112, 0), 0.6f, 0.1f, 5, new Paint(0xFF5566, glow: 0.7f));
    }

    static void Barn(ShapeBuilder m)
    {
        var red = new Paint(0xB23A2A);
        m.Box(new(0, 2, 0), new(5, 3, 3.6f), red, groundLight: 0.6f);
        Gable(m, 5, 3.6f, 5, 8, 0.5f, new Paint(0x6E7480), red);
        m.Box(new(0, 1.6f, -3.62f), new(1.5f, 1.7f, 0.06f), new Paint(0xF4ECE0));
    }

    static void Adobe(ShapeBuilder m)
    {
        var clay = new Paint(0xE0A06A, WorldTexture.Ground);
        m.Box(new(0, 1.5f, 0), new(3.8f, 2.4f, 3), clay, groundLight: 0.6f);
        m.Box(new(-1.2f, 4.8f, 0.6f), new(2.2f, 1.2f, 2), clay);
        for (int i = -2; i <= 2; i++) m.Tube(new(i * 1.4f, 3.4f, -2.8f), new(i * 1.4f, 3.4f, -3.5f), 0.12f, 0.12f, 5, timber, capped: true);
        m.Box(new(0, 0.9f, -3.02f), new(0.7f, 1.3f, 0.05f), new Paint(0x3F7F8A));
        m.Box(new(2.3f, 2, -3.02f), new(0.5f, 0.5f, 0.05f), glass);
    }
}

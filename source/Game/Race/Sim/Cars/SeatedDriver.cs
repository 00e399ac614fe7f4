using System.Numerics;

namespace Overdrift.Game;

/// <summary>Whoever sits in a car: in the colours of the face that the lists show, and looking where the car is going.</summary>
public sealed class SeatedDriver(CarBase car) : Component
{
    const string Place = $"{CarHelper.NAME_BODY_BASE}/Driver", Head = "Head";
    /// <summary>Degrees that the head turns into a bend, and the most that it turns at all.</summary>
    const float IntoBend = 16, Furthest = 48;
    /// <summary>How fast the head follows, each second.</summary>
    const float Follow = 7;

    /// <summary>It is dark under a roof and behind glass: without a little help nobody would see who drives.</summary>
    const float Brighter = 1.3f;

    /// <summary>Helmet and suit by face.</summary>
    static readonly (string Helmet, string Suit)[] colors =
    [
        ("#F2F4F8", "#2E7BFF"), ("#FFC21A", "#FFFFFF"), ("#FFFFFF", "#FF4438"), ("#3A4C8C", "#2BE0FF"),
        ("#FF4438", "#FFC21A"), ("#1F62F0", "#FFFFFF"), ("#FF7AB0", "#FFFFFF"), ("#2FD180", "#26335A"),
    ];

    Node? body, head;
    float yaw;

    public static Node? Find(Node carRoot) => carRoot.Find($"{CarHelper.NAME_STATIC_PART}/{Place}");

    /// <summary>A car on show stands empty.</summary>
    public static void Leave(Node carRoot) => Find(carRoot)?.Active = false;

    public static Node? Enter(Node carRoot, int face)
    {
        if (Find(carRoot) is not { } driver) return null;
        driver.Active = true;
        Dress(driver, face, Brighter);
        return driver;
    }

    public static void Dress(Node driver, int face, float light = 1)
    {
        var (helmet, suit) = colors[face >= 0 && face < colors.Length ? face : 0];
        MeshView.Paint(driver, TemplateReader.Vector4(helmet) * light, TemplateReader.Vector4(suit) * light);
    }

    public override void OnStart() => (body, head) = (car.getBody(), Node.Find(Head));

    public override void OnFrame()
    {
        if (body == null || head == null) return;
        float slide = MathF.IEEERemainder(body.LocalAngles.Y, 360);
        float wanted = Math.Clamp(car._lastTurn * IntoBend - slide, -Furthest, Furthest);
        yaw += (wanted - yaw) * MathF.Min(1, Follow * Clock.Delta);
        head.LocalAngles = new(0, yaw, 0);
    }
}

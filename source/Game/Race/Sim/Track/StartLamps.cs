/*
 * Turns the lamps green when the countdown notification brings 0; they listen from creation until
 * they are destroyed.
 */
namespace Overdrift.Game;

/// <summary>Over the grid: dark until the race starts, then green.</summary>
public sealed class StartLamps : Component
{
    static readonly System.Numerics.Vector4 dark = Colors.Hex(0x1C2430), green = Colors.Hex(0x35E07A);

    public override void OnCreated() => NotificationCenter.getInstance().regNotify(Event.COUNT_DOWN, Light);
    public override void OnDestroyed() => NotificationCenter.getInstance().unregNotify(Event.COUNT_DOWN, Light);

    public override void OnStart() => Node.Get<MeshView>()!.Tint = dark;

    bool Light(int id, object? number)
    {
        // Matches a boxed int 0 alone; other numbers and null leave the colour as it is.
        if (number is 0) TurnGreen();
        return false;
    }

    public void TurnGreen() => Node.Get<MeshView>()!.Tint = green;
}

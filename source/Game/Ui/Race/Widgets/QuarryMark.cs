using System.Numerics;

namespace Overdrift.Game;

/// <summary>An arrow over the one car to catch, rival or ghost: seen from afar, and behind the next bend too. Whoever is behind the player is caught, also where the road doubles back.</summary>
public sealed class QuarryMark(FirRacingViewBase view) : Component
{
    /// <summary>Shares of the screen, from the left and the top: beyond them stand other signs. There the arrow waits and points aside.</summary>
    const float Left = 0.2f, Right = 0.75f, Top = 0.27f, Bottom = 0.6f;
    /// <summary>Metres from which the arrow is at its smallest.</summary>
    const float Far = 90, Smallest = 0.7f;

    public override void OnLateFrame()
    {
        if (Camera.Main is not { } camera || view._carTransforms is not [{ Alive: true } quarry, ..]) return;
        var place = camera.ToScreen(quarry.Position, Screen.Width, Screen.Height);
        bool isShown = place.Z > 0 && view._carDistance >= 0 && quarry.ActiveInTree && !view._isWrongWay && !view._isDecided;
        Node.GetOrAdd<Group>().Alpha = isShown ? 1 : 0;
        if (!isShown) return;
        float x = place.X / Screen.Width, y = place.Y / Screen.Height;
        var pixel = new Vector2(Math.Clamp(x, Left, Right) * Screen.Width, Math.Clamp(y, Top, Bottom) * Screen.Height);
        Node.LocalPosition = new(Canvas.ToLocal(Node.Parent!, pixel), 0);
        Node.LocalAngles = new(0, 0, x < Left ? -90 : x > Right ? 90 : 0);
        Node.LocalScale = new(Maths.Lerp(1, Smallest, Maths.Clamp01(place.Z / Far)));
    }
}

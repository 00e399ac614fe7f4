using System.Numerics;

namespace Overdrift.Game;

/// <summary>Brings what is new in the hall to its place: a body comes down onto its wheels, a part onto the body.</summary>
sealed class Arrival : Component
{
    const float LandsFrom = 0.09f, LandTime = 0.3f, ComesLarge = 1.35f, FitTime = 0.28f;

    public static void Land(Node body)
    {
        var rest = body.LocalPosition;
        Tween.Run(body.GetOrAdd<Arrival>(), LandTime, Ease.BackOut, share => body.LocalPosition = rest + new Vector3(0, LandsFrom * (1 - share), 0));
    }

    public static void Fit(Node part)
        => Tween.Run(part.GetOrAdd<Arrival>(), FitTime, Ease.BackOut, share => part.LocalScale = new(ComesLarge + (1 - ComesLarge) * share));
}

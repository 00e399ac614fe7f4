namespace Overdrift.Game;

/// <summary>What a photo of a car is for: it decides view, light, size and the file's name.</summary>
public enum CameraType
{
    /// <summary>The garage's cards.</summary>
    GARAGE,
    /// <summary>Top list, winner of a room.</summary>
    TOP,
    /// <summary>Loading panels, sign-in, players.</summary>
    Loading,
}

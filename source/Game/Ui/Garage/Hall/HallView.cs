namespace Overdrift.Game;

/// <summary>
/// How a screen wants the hall's car seen, so that its panels don't cover it: metres right of and above the car's
/// origin at which the eye looks, the upright angle of view, how far it walks round the car from where the rig stands, in degrees,
/// and how much further up it looks for each metre of a tall car.
/// </summary>
public sealed record HallView(float Right, float Up, float FieldOfView, float Around = 0, float UpForTall = 0.6f)
{
    public static readonly HallView
        Lobby = new(0, 0.58f, 29),
        Ladder = new(-0.35f, 0.5f, 39),
        Garage = new(1.05f, 0.1f, 32),
        Workshop = new(0, 0.1f, 37),
        Tuning = new(0, -0.35f, 48),
        Paint = new(0.95f, 0.3f, 43),
        Wheels = new(0.1f, 0.1f, 37),
        Wing = new(1.75f, 0.2f, 37, UpForTall: 1.5f),
        Intake = new(0.95f, 0.3f, 43),
        Lip = new(1.1f, 0.2f, 37, Around: 165),
        Splitter = new(1.05f, 0, 37);
}

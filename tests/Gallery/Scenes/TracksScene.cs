/*
 * Flies the camera of a track's scenery along the waypoints of that track. Setting Track swaps the
 * scenery and reads the way, while OnFrame turns keys into track and speed and moves Distance on.
 * Both end in Follow, which asks PlaceAt for a point behind and a point ahead.
 */
using System.Numerics;

namespace Overdrift.Gallery;

/// <summary>Flies along the tracks. Left and right change the track, up and down the speed; Space stops.</summary>
sealed class TracksScene : GalleryScene
{
    public override void Build()
    {
        TemplateReader.AddComponents(typeof(JumpBoard).Assembly);
        new Node("Flight").Add<Flight>();
    }
}

/// <summary>A camera behind a car that isn't there.</summary>
sealed class Flight : Component
{
    const float Behind = 5.4f, Above = 2.05f, Usual = 45;

    static readonly string[] tracks = ["Coast", "Town", "Forest", "Canyon", "City", "Snow"];

    Node? scene;
    Waypoint[] way = [];

    /// <summary>Set it to see another track.</summary>
    public string Track
    {
        get;
        // Scenery and way must both be replaced before Follow runs, as it takes the camera from
        // one and the lap from the other.
        set
        {
            if (field == value) return;
            field = value;
            scene?.Destroy();
            scene = Assets.Create($"Environment/{value}");
            using var file = new MemoryStream(Assets.Read($"Way/{value}")!);
            way = WayFile.Read(file)[0];
            Distance = 0;
            Follow();
        }
    } = "";

    /// <summary>Metres after the finish line.</summary>
    public float Distance { get; set; }
    public float Speed { get; set; } = Usual;

    public override void OnCreated() => Track = tracks[0];

    public override void OnFrame()
    {
        int index = Array.IndexOf(tracks, Track);
        if (Input.WasPressed(Key.Right)) Track = tracks[(index + 1) % tracks.Length];
        // Adding the length first keeps the index from going negative: from 0 it becomes 5.
        if (Input.WasPressed(Key.Left)) Track = tracks[(index + tracks.Length - 1) % tracks.Length];
        if (Input.WasPressed(Key.Up)) Speed += 15;
        // Speed may drop below zero, which flies backwards; PlaceAt wraps the distance.
        if (Input.WasPressed(Key.Down)) Speed -= 15;
        if (Input.WasPressed(Key.Space)) Speed = Speed == 0 ? Usual : 0;
        Distance += Speed * Clock.Delta;
        Follow();
    }

    void Follow()
    {
        if (scene?.Find("MainCamera/Camera") is not { } camera) return;
        Vector3 eye = PlaceAt(Distance - Behind), ahead = PlaceAt(Distance + 12);
        camera.Position = eye + Vector3.UnitY * Above;
        camera.LookAt(ahead + Vector3.UnitY * 1.1f);
    }

    Vector3 PlaceAt(float distance)
    {
        float lap = way[0].LengthToWayEnd;
        // The second remainder lifts negative distances into the lap: -5.4 on a lap of 1000 gives
        // 994.6.
        distance = (distance % lap + lap) % lap;
        int i = Array.FindLastIndex(way, p => lap - p.LengthToWayEnd <= distance);
        var (here, next) = (way[i], way[(i + 1) % way.Length]);
        // The share of the segment already covered: lap 1000, 900 left at the waypoint, length 20
        // and distance 110 give 0.5.
        return Maths.Lerp(here.Position, next.Position, (distance - lap + here.LengthToWayEnd) / here.Length);
    }
}

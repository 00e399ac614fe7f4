using System.Numerics;

namespace Overdrift.Game;

/// <summary>
/// The intro: at the lights, six cars through a bend from above, a slide past the eye. It is played by the game's own cars
/// on a track of its own, so it knows no tables and no player.
/// </summary>
public sealed class IntroFilm : Component
{
    public const string Path = "Intro";

    const string Track = "Coast", Music = "race_sun", Screech = "skid", Start = "car_start";
    /// <summary>Seconds at which each shot ends.</summary>
    const float Lights = 2.5f, Bend = Lights + 3, Slide = Bend + 3.5f;
    /// <summary>In the first shot.</summary>
    const float Green = 1.7f;
    /// <summary>Metres from the finish line.</summary>
    const float Grid = -14, BendFrom = 522, SlideTo = 500;
    const float Speed = 42;
    const float MusicVolume = 0.65f, MusicFade = 6, EngineVolume = 0.6f, EffectVolume = 0.6f;

    /// <summary>Each car's place in the field: metres ahead of the first one and beside the road's middle.</summary>
    static readonly (string Car, string Shell, string Wheel, string? Wing, float Ahead, float Aside)[] field =
    [
        ("EMBRA", "EMBRA", "blade", "wing_2", 0, 0.3f), ("KESTRO", "KESTRO", "fork", null, -6.5f, -2.9f), ("VEXYR", "VEXYR", "mesh", null, -9, 3.2f),
        ("BRONDO", "BRONDO", "star", null, -16, -0.6f), ("NEONA", "NEONA", "turbine", null, -21, 3), ("QZBD", "QZBD", "block", null, -27, -3),
    ];

    readonly List<FilmCar> cars = [];
    readonly LayeredLoop engine = new() { Value = 1200, Volume = 0 };
    Road? road;
    Node eye = null!;
    Camera camera = null!;
    Voice effects = null!;
    float time;

    public event Action? Finished;

    public bool Paused { get; set; } = true;
    public bool HasSound { get; set; } = true;

    public override void OnFrame()
    {
        if (Paused) return;
        if (road == null) Build();
        float before = time;
        time += Clock.Delta;
        if (time < Lights) AtTheLights(time, before);
        else if (time < Bend) ThroughTheBend(time - Lights, before);
        else if (time < Slide) PastTheEye(time - Bend, before);
        else
        {
            Stop();
            Finished?.Invoke();
        }
    }

    public void Stop()
    {
        Paused = true;
        road?.Track.Destroy();
        road = null;
        cars.Clear();
    }

    public override void OnDestroyed() => Stop();

    void Build()
    {
        LayerManager.init();
        road = new(Track);
        foreach (var (car, shell, wheel, wing, _, _) in field) cars.Add(new(road, car, shell, wheel, wing));
        eye = new("Eye", road.Track);
        camera = eye.Add(new Camera { Depth = -1, Near = 0.1f, Far = 2500, Detail = 3 });
        if (!HasSound) return;
        engine.Sounds = EngineCharacter.Loud.Recordings();
        eye.Add(engine);
        effects = eye.Add(new Voice { Volume = EffectVolume });
        eye.Add(new Voice { Clip = Assets.Load<SoundClip>(Music), Volume = MusicVolume, FadeTime = MusicFade }).Play();
    }

    void Look(Vector3 from, Vector3 to, float angle)
    {
        eye.Position = from;
        eye.LookAt(to);
        camera.FieldOfView = angle * MathF.Max(1, QualityManager.Instance.getScreenRatio());
    }

    /// <summary>True in the one frame in which the film passes this moment.</summary>
    bool Passes(float moment, float before) => before < moment && time >= moment;

    void Sound(string name)
    {
        if (HasSound) effects.PlayOnce(Assets.Load<SoundClip>(name));
    }

    void Rev(float revolutions, float volume = EngineVolume)
    {
        engine.Value += (revolutions - engine.Value) * MathF.Min(1, 8 * Clock.Delta);
        engine.Volume = volume;
    }

    /// <summary>A wheel and an exhaust, twice the driver's foot, and they are off.</summary>
    void AtTheLights(float t, float before)
    {
        if (Passes(Green, before))
        {
            Sound(Start);
            road!.Track.GetBelow<StartLamps>()?.TurnGreen();
        }
        float gone = MathF.Max(0, t - Green), moved = 9 * gone * gone;
        for (int i = 0; i < cars.Count; i++) cars[i].Put(Grid + field[i].Ahead + moved, field[i].Aside, 0, moved + 14 * gone);
        foreach (var car in cars) car.SetSmoke(gone > 0);
        bool foot = t is > 0.35f and < 0.65f or > 0.95f and < 1.3f || gone > 0;
        Rev(foot ? 6600 : 1400);
        // The first car's place before it left: the eye stays behind.
        var (place, forward) = road!.At(Grid, field[0].Aside);
        var right = Vector3.Cross(Vector3.UnitY, forward);
        float near = 1 - 0.22f * t / Lights;
        Look(place - forward * (3.9f * near) + right * (2.1f * near) + Vector3.UnitY * 0.42f, place + forward * 1.5f - right * 0.1f + Vector3.UnitY * 0.75f, 44);
    }

    void ThroughTheBend(float t, float before)
    {
        if (Passes(Lights + 0.5f, before)) Sound(Screech);
        for (int i = 0; i < cars.Count; i++)
        {
            float at = BendFrom + Speed * t + field[i].Ahead * 1.3f;
            cars[i].Put(at, field[i].Aside, SlideAt(at) * (1 - 0.1f * i), at);
            cars[i].SetSmoke(MathF.Abs(SlideAt(at)) > 8);
        }
        Rev(5600 + 700 * t);
        var (first, _) = road!.At(BendFrom + Speed * t - 8);
        var (middle, _) = road.At(BendFrom + Speed * 1.5f);
        Look(middle + new Vector3(12, 20 - 2 * t, 26), Vector3.Lerp(first, middle, 0.35f), 46);
    }

    /// <summary>A car's nose points into the bend by how much the road turns.</summary>
    float SlideAt(float distance)
    {
        const float ahead = 12, most = 26;
        var (_, here) = road!.At(distance - ahead);
        var (_, there) = road.At(distance + ahead);
        return Math.Clamp(Vector3.Cross(here, there).Y * 60, -most, most);
    }

    void PastTheEye(float t, float before)
    {
        const float slows = 1.1f, passes = 3.1f, left = 1.2f, straightens = 0.07f;
        if (Passes(Bend + 0.1f, before)) Sound(Screech);
        if (Passes(Bend + slows, before)) Node.Parent!.Find("Logo")?.Active = true;
        // They come fast, hang in the air of the moment, and are gone.
        float from = t < slows ? -left - Speed * (slows - t) : -left + left * (t - slows) / (passes - slows);
        if (t > passes) from = Speed * (t - passes);
        // A car that slides is wider than the gap beside the eye.
        float slide = 1 - Maths.Clamp01((t - passes) / straightens);
        for (int i = 0; i < cars.Count; i++)
        {
            cars[i].Put(SlideTo + from + field[i].Ahead, field[i].Aside, (i == 0 ? -32 : -16) * slide, from);
            cars[i].SetSmoke(i < 3);
        }
        Rev(t < slows || t > passes ? 7000 : 3000, t < slows || t > passes ? EngineVolume : EngineVolume * 0.4f);
        var (place, forward) = road!.At(SlideTo, field[0].Aside);
        var right = Vector3.Cross(Vector3.UnitY, forward);
        Look(place + forward * 5.6f - right * 1.5f + Vector3.UnitY * 0.45f, place + right * 0.8f + Vector3.UnitY * 1.7f, 54);
    }
}

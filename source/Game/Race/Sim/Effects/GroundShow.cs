namespace Overdrift.Game;

/// <summary>
/// Makes a car's wheels tell what they run over: clods, dust or snow fly, the body trembles, and the player hears it.
/// It only shows: where the car goes is none of its business.
/// </summary>
public sealed class GroundShow(CarBase car) : Component
{
    /// <summary>Metres a second below which nothing flies, and at which all is at its loudest.</summary>
    const float Creeping = 6, Fast = 38;
    /// <summary>The speed at which the sounds were recorded.</summary>
    const float Recorded = 30;
    const float KerbLoudness = 0.65f, VergeLoudness = 0.65f;

    /// <summary>Share of its dust that a crawling wheel throws up: the cloud keeps up with a slow car, and would hide it.</summary>
    const float Least = 0.15f;

    /// <summary>Share of what a wheel threw up that is gone as soon as it leaves the rough.</summary>
    const float Settles = 0.7f;

    sealed record Wheel(Node Place, Node? Dust)
    {
        public readonly List<Particles> Clouds = Dust?.GetAll<Particles>() ?? [];
    }

    static readonly uint thrown = BuffBase.GetMask(BuffBase.BUFF_PAUSE) | BuffBase.GetMask(BuffBase.BUFF_PAUSE_2LVL);

    readonly List<Wheel> wheels = [];
    Verge? verge;
    GlidingLoop? kerb, rough;
    bool trembles;

    /// <summary>False for wheels in the air, from a jump or a hit: they leave nothing on the road.</summary>
    public static bool Rolls(CarBase car) => !car._flyFlag && !car.hasBuff(thrown);

    /// <summary>0 on the road, 1 with all wheels beside it at speed: the camera trembles with the car.</summary>
    public float Roughness { get; private set; }

    public override void OnStart()
    {
        verge = car._race._sceneLoader?._sceneModelRoot?.Find("Road")?.Get<Verge>();
        if (verge == null || car.getStaticPart() is not { } body) return;
        for (int i = 1; i <= 2; i++)
            if (body.Find(string.Format(CarHelper.EFFECT_TIREMASK, i)) is { } place) wheels.Add(new(place, MakeDust(place)));
        if (!car.isPlayer()) return;
        kerb = Node.Add(new GlidingLoop { Sound = "ground_kerb" });
        rough = Node.Add(new GlidingLoop { Sound = $"ground_{verge.Kind.ToString().ToLowerInvariant()}" });
    }

    Node? MakeDust(Node place)
    {
        if (PrefabPool.Instance.getObject($"Effect/Effect_Car_{verge!.Kind}") is not { } dust) return null;
        dust.SetParent(place, keepWorldPose: false);
        ArtBase.restTransform(dust);
        foreach (var cloud in dust.GetAll<Particles>()) TireMask.BlowsOutwards(car.getStaticPart()!, cloud);
        dust.Active = false;
        return dust;
    }

    public override void OnFrame()
    {
        if (verge == null || wheels.Count == 0 || car._move is not { } move) return;
        float speed = !Rolls(car) || car._race.getPauseState() != 0 ? 0 : move.getSpeed(), share = Maths.Clamp01((speed - Creeping) / (Fast - Creeping));
        int onKerb = 0, beside = 0;
        foreach (var wheel in wheels)
        {
            var ground = verge.Under(wheel.Place.Position, car._curWp);
            if (ground == Ground.Kerb) onKerb++;
            if (ground == Ground.Verge) beside++;
            Blow(wheel, ground == Ground.Verge && speed > Creeping, Maths.Lerp(Least, 1, share));
        }
        Roughness = share * (beside + 0.6f * onKerb) / wheels.Count;
        Tremble(Roughness > 0.1f);
        float pitch = Math.Clamp(speed / Recorded, 0.5f, 1.7f);
        kerb?.Set(onKerb > 0 ? KerbLoudness * share : 0, pitch);
        rough?.Set(beside > 0 ? VergeLoudness * share : 0, 0.7f + 0.3f * pitch);
    }

    static void Blow(Wheel wheel, bool on, float density)
    {
        if (wheel.Dust is not { } dust) return;
        foreach (var cloud in wheel.Clouds) cloud.Density = density;
        if (on && !dust.Active) dust.Active = true;
        else if (dust.GetBelow<Particles>() is { } first && first.Emitting != on)
        {
            if (on)
            {
                Particles.PlayAll(dust);
                return;
            }
            Particles.StopAll(dust);
            // It flies along with the car, and nobody believes in grass over painted ground.
            foreach (var cloud in wheel.Clouds) cloud.Disperse(Settles);
        }
    }

    void Tremble(bool on)
    {
        if (on) car._sus?.setShake(true);
        else if (trembles) car._sus?.setShake(false);
        trembles = on;
    }
}

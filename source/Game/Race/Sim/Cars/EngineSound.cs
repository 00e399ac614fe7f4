namespace Overdrift.Game;

/// <summary>
/// The engine of one car: it revs through its gears with the speed, pulls or coasts, howls when the wheels spin,
/// and spits when gears change and when the nitro ends.
/// </summary>
public sealed class EngineSound(CarBase car) : Component
{
    const float Idle = 1100, ShiftUp = 7400, AfterShift = 4700;
    /// <summary>How fast the needle follows, and the foot, each second.</summary>
    const float Follow = 9, ShiftFollow = 20, FootFollow = 7;
    const float Loudness = 0.66f, RivalLoudness = 0.4f, Spit = 0.5f;
    /// <summary>Shares of it that are left when the engine idles, and when the foot is off.</summary>
    const float Idling = 0.5f, Coasting = 0.6f;
    /// <summary>Seconds in which a gear change takes the load off, and in which the engine dies away behind the finish.</summary>
    const float ShiftTime = 0.14f, DyingAway = 0.7f;
    /// <summary>Share of the top speed by which a car must slow down under a gear's end before it is taken again.</summary>
    const float Hold = 0.025f;
    /// <summary>Metres a second squared: who slows down more than this has his foot off.</summary>
    const float Coasts = -4;
    /// <summary>Revs that spinning wheels add in a full drift, and by which no engine is ever quite steady.</summary>
    const float Spin = 0.09f, Tremor = 0.012f;
    const float FullDrift = 14;
    /// <summary>A foot that stays down keeps pulling the needle up by so many revs, until after so many seconds the next gear comes: no straight is ever one tone.</summary>
    const float Strained = 1100, StrainTime = 5.5f;

    readonly LayeredLoop pull = new() { Value = Idle, Volume = 0, InSpace = true }, coast = new() { Value = Idle, Volume = 0, InSpace = true };
    EngineCharacter character = EngineCharacter.Loud;
    Voice? spits;
    SoundClip? shift, nitroEnd;
    int gear = 1;
    float sinceShift = 1, awake, load = 1, speed, gain, time, strain;
    bool burnt;

    /// <summary>What the needle of a gauge shows, in revolutions a minute.</summary>
    public float Revs => pull.Value / character.Pitch;

    /// <summary>0 where there is nothing to change.</summary>
    public int Gear => character.HasGears ? gear : 0;

    public override void OnCreated()
    {
        character = EngineCharacter.Of(RaceCareer.Current.OwnCar(car._info._carID));
        pull.Sounds = character.Recordings();
        Node.Add(pull);
        if (!car.isPlayer() || pull.Sounds.Count == 0) return;
        coast.Sounds = character.Recordings("coast_");
        Node.Add(coast);
        if (!character.HasGears) return;
        (shift, nitroEnd) = (Assets.Load<SoundClip>($"shift_{character.Sounds}"), Assets.Load<SoundClip>("nitro_pop"));
        spits = Node.Add(new Voice { InSpace = true, Volume = Spit });
    }

    public override void OnFrame()
    {
        if (car._move is not { } move) return;
        float share = move.getSpeed() / MathF.Max(move._max_speed, 1);
        ChangeGear(share);
        Strain(share);
        if (burnt && !move.isNos()) Play(nitroEnd);
        burnt = move.isNos();

        float wanted = Revolutions(share) * character.Pitch * (1 + Slip() + Unsteadiness());
        pull.Value += (wanted - pull.Value) * MathF.Min(1, (sinceShift < ShiftTime ? ShiftFollow : Follow) * Clock.Delta);
        coast.Value = pull.Value;

        bool ended = (car._race.getPauseState() & RaceControllerBase.RACE_PAUSE) != 0 || !car._race.initFinish();
        awake = Math.Clamp(awake + (ended ? -1 : 1) * Clock.Delta / DyingAway, 0, 1);
        float loud = !AudioManager.IsSoundOpen || Clock.Scale == 0 ? 0 : (car.isPlayer() ? Loudness : RivalLoudness) * awake;
        if (coast.Sounds.Count == 0) load = 1;
        else load += (Foot(move.getSpeed()) - load) * MathF.Min(1, FootFollow * Clock.Delta);
        loud *= Maths.Lerp(Idling, 1, Maths.Clamp01((pull.Value / character.Pitch - Idle) / (ShiftUp - Idle)));
        (pull.Volume, coast.Volume) = (loud * MathF.Sqrt(load), loud * Coasting * MathF.Sqrt(1 - load));
    }

    void Strain(float share)
    {
        strain = load < 0.5f || share < character.Gears[1] ? 0 : MathF.Min(strain + Clock.Delta / StrainTime, 1);
        if (strain < 1 || !character.HasGears) return;
        (strain, sinceShift) = (0, 0);
        Play(shift);
    }

    /// <summary>1 with the foot down, 0 with it off.</summary>
    float Foot(float now)
    {
        if (Clock.Delta > 0) gain += ((now - speed) / Clock.Delta - gain) * MathF.Min(1, FootFollow * Clock.Delta);
        speed = now;
        return sinceShift > ShiftTime && (gain > Coasts || car._driftFlag) ? 1 : 0;
    }

    float Slip() => car._driftFlag ? Spin * Maths.Clamp01(DriftShow.AngleOf(car) / FullDrift) : 0;

    /// <summary>Slow and quick waves that never meet in the same way again.</summary>
    float Unsteadiness()
    {
        time += Clock.Delta;
        return Tremor * (MathF.Sin(time * 2.1f) + 0.6f * MathF.Sin(time * 5.3f) + 0.4f * MathF.Sin(time * 31)) / 2;
    }

    void ChangeGear(float share)
    {
        sinceShift += Clock.Delta;
        int up = character.GearAt(share), down = character.GearAt(share + Hold);
        if (up > gear)
        {
            (strain, sinceShift) = (0, 0);
            Play(shift);
        }
        gear = Math.Clamp(gear, up, down);
    }

    void Play(SoundClip? clip)
    {
        if (clip != null && awake > 0 && AudioManager.IsSoundOpen) spits?.PlayOnce(clip);
    }

    /// <summary>Each gear pulls the needle up once more from where the last one dropped it.</summary>
    float Revolutions(float share)
    {
        var gears = character.Gears;
        float within = (share - gears[gear - 1]) / (gears[gear] - gears[gear - 1]), from = gear == 1 ? Idle : AfterShift;
        return from + (ShiftUp - from) * within + Strained * strain;
    }
}

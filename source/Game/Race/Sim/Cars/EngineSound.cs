namespace Overdrift.Game;

/// <summary>The engine of one car: it revs through its gears with the speed, spits when they change and when the nitro ends.</summary>
public sealed class EngineSound(CarBase car) : Component
{
    const float Idle = 1100, ShiftUp = 7400, AfterShift = 4300;
    /// <summary>How fast the needle follows, each second.</summary>
    const float Follow = 9;
    const float Loudness = 1, RivalLoudness = 0.35f, Spit = 0.75f;
    /// <summary>Seconds in which a gear change takes the load off, and in which the engine dies away behind the finish.</summary>
    const float ShiftTime = 0.14f, DyingAway = 0.7f;

    readonly LayeredLoop loop = new() { Value = Idle, Volume = 0, InSpace = true };
    EngineCharacter character = EngineCharacter.Of("");
    Voice? spits;
    SoundClip? shift, nitroEnd;
    int gear = 1;
    float sinceShift = 1, awake = 1;
    bool burnt;

    public override void OnCreated()
    {
        character = EngineCharacter.Of(RaceCareer.Current.Car(car._info._carID)?._prefab ?? "");
        loop.Sounds = [.. RaceCareer.Current.EngineRecordings.Select(at => ($"engine_{character.Sounds}_{at}", (float)at))];
        Node.Add(loop);
        if (!car.isPlayer() || !character.HasGears || loop.Sounds.Count == 0) return;
        (shift, nitroEnd) = (Assets.Load<SoundClip>("shift_pop"), Assets.Load<SoundClip>("nitro_pop"));
        spits = Node.Add(new Voice { InSpace = true, Volume = Spit });
    }

    public override void OnFrame()
    {
        if (car._move is not { } move) return;
        float share = move.getSpeed() / MathF.Max(move._max_speed, 1);
        ChangeGear(character.GearAt(share));
        if (burnt && !move.isNos()) Play(nitroEnd);
        burnt = move.isNos();

        loop.Value += (Revolutions(share) * character.Pitch - loop.Value) * MathF.Min(1, Follow * Clock.Delta);
        bool ended = (car._race.getPauseState() & RaceControllerBase.RACE_PAUSE) != 0;
        awake = Math.Clamp(awake + (ended ? -1 : 1) * Clock.Delta / DyingAway, 0, 1);
        float load = sinceShift < ShiftTime ? 0.35f : 1;
        loop.Volume = !AudioManager.IsSoundOpen || Clock.Scale == 0 ? 0 : (car.isPlayer() ? Loudness : RivalLoudness) * load * awake;
    }

    void ChangeGear(int wanted)
    {
        sinceShift += Clock.Delta;
        if (wanted > gear)
        {
            sinceShift = 0;
            Play(shift);
        }
        gear = wanted;
    }

    void Play(SoundClip? clip)
    {
        if (clip != null && AudioManager.IsSoundOpen) spits?.PlayOnce(clip);
    }

    /// <summary>Each gear pulls the needle up once more from where the last one dropped it.</summary>
    float Revolutions(float share)
    {
        var gears = character.Gears;
        float within = (share - gears[gear - 1]) / (gears[gear] - gears[gear - 1]), from = gear == 1 ? Idle : AfterShift;
        return from + (ShiftUp - from) * within;
    }
}

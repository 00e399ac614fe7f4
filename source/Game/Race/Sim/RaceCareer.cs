namespace Overdrift.Game;

/// <summary>
/// What a race asks of the player's career, and what it counts there. This one knows the tables and no player, so that a
/// race can run from data alone; the career puts its own in <see cref="Current"/>.
/// </summary>
public class RaceCareer
{
    static RaceCareer? current;
    List<MountData>? cars;
    List<OwnCarData>? ownCars;
    List<MapData>? maps;
    List<SoundTemData>? sounds;
    Dictionary<short, string>? texts;

    public static RaceCareer Current
    {
        get
        {
            if (current == null) FreshStart.Before(static () => current = null);
            return current ??= new();
        }
        set
        {
            FreshStart.Before(static () => current = null);
            current = value;
        }
    }

    public virtual MountData? Car(int id)
    {
        cars ??= TableFile.Load<MountData>("Car/mount_data.qv");
        return cars.Find(row => row._mountID == id);
    }

    public virtual OwnCarData? OwnCar(int id) => (ownCars ??= TableFile.Load<OwnCarData>("Car/own_cars.qv")).Find(row => row._carId == id);

    public virtual MapData? Map(int id)
    {
        maps ??= TableFile.Load<MapData>("Stage/map_data.qv");
        return maps.Find(row => row._mapID == id);
    }

    /// <summary>The sounds that every car carries.</summary>
    public virtual IEnumerable<SoundTemData> CarSounds()
    {
        sounds ??= TableFile.Load<SoundTemData>("Sound/Sound_data.qv");
        return sounds.Where(row => row._isCarSound == 1 && row._soundPath.Length > 0);
    }

    /// <summary>Revolutions a minute at which engines were recorded, lowest first.</summary>
    public virtual IReadOnlyList<int> EngineRecordings { get; } = [1200, 3000, 5200, 7800];

    public virtual string Text(short id)
    {
        texts ??= TableFile.Load<CommonData>("System/constant_data.qv").ToDictionary(row => row._id, row => row._text);
        return texts.GetValueOrDefault(id, "");
    }

    public virtual float LimitTime(byte stageId) => 0;

    /// <summary>The stage's stars as they stand; null where there are none.</summary>
    public virtual StarCondition[]? Stars(RaceStatistics statistics, byte stageId, bool ended) => null;

    /// <summary>The special item lent for this race; asking takes it.</summary>
    public virtual UserConstant.PropType TakeSpecialItem() => UserConstant.PropType.UNKNOWN;

    /// <summary>Factor on the time of cages, airships and ice, and on how long the player suffers from them, by his driver.</summary>
    public virtual float ItemDebuffRatio => 1;

    public virtual void CountDefence() { }
    public virtual void CountItemBox() { }
    public virtual void CountAttack() { }
    public virtual void CountBoost() { }

    // ---- Computer drivers -----------------------------------------------------------------------------------------

    List<AIGroupData>? drivers;
    readonly Dictionary<AIConstant.AIType, List<AIData>> habits = [];
    List<SmallGradeData>? grades;

    /// <summary>The kind of driver at this place of the table.</summary>
    public virtual AIGroupData? Driver(int position) =>
        (drivers ??= TableFile.Load<AIGroupData>("Stage/ai_data.qv")).ElementAtOrDefault(position);

    /// <summary>The numbers of a habit; null when its table has no such row.</summary>
    public virtual AIData? Habit(AIConstant.AIType type, int position)
    {
        if (!habits.TryGetValue(type, out var rows))
            habits[type] = rows = TableFile.Load($"Stage/ai_{(int)type}.qv", () => AIData.Create(type));
        return rows.ElementAtOrDefault(position);
    }

    /// <summary>The ladder's step for a score.</summary>
    public virtual SmallGradeData? Grade(int score) =>
        (grades ??= TableFile.Load<SmallGradeData>("Item/ladder_short.qv")).Find(row => score >= row._min && (row._max < 0 || score <= row._max));
}

namespace Overdrift.Game;

/// <summary>
/// What a race asks of the player's career, and what it counts there. This one knows the tables and no player, so that a
/// race can run from data alone; the career puts its own in <see cref="Current"/>.
/// </summary>
public class RaceCareer
{
    static RaceCareer? current;
    List<MountData>? cars;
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

    public virtual void CountDefence() { }
    public virtual void CountItemBox() { }
}

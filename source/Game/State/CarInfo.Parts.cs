/*
 * Keeps what is fitted to a car in two parallel forms: numeric ids in CarModIds and model names in
 * CarModInfo. Both pick the field for a part by its ModType, so a new kind of part needs a
 * property and a case in each switch, and an entry in All. Nothing here links the two: setting an
 * id leaves the model names as they were, and callers have to change both.
 */
using static Overdrift.Tables.ModConstant;

namespace Overdrift.Game;

/// <summary>The ids of a car's six fitted parts; 0 where none is.</summary>
public sealed class CarModIds
{
    /// <summary>
    /// CarInfo._carCacheImgID gives this id five bits, as it does the next four: 32 or more would
    /// run into the neighbour's bits, and two looks could share a photo key.
    /// </summary>
    public short _carShell { get; set; }
    public short _carWheel { get; set; }
    public short _carSpoiler { get; set; }
    public short _carEmpennage { get; set; }
    public short _carAirport { get; set; }
    public short _carAirModel { get; set; }

    /// <summary>
    /// Builds a new array at each call, empty slots included with id 0; writing to it doesn't
    /// change the car.
    /// </summary>
    public (ModType type, short id)[] All() =>
    [
        (ModType.EMPENNAGE, _carEmpennage), (ModType.AIRPOART, _carAirport), (ModType.WHEEL, _carWheel),
        (ModType.SPOILER, _carSpoiler), (ModType.SHELL, _carShell), (ModType.AIRMODEL, _carAirModel),
    ];

    /// <summary>
    /// A type outside the six gives 0, the same answer as an empty slot.
    /// </summary>
    public short Get(ModType type) => type switch
    {
        ModType.EMPENNAGE => _carEmpennage,
        ModType.AIRPOART => _carAirport,
        ModType.WHEEL => _carWheel,
        ModType.SPOILER => _carSpoiler,
        ModType.SHELL => _carShell,
        ModType.AIRMODEL => _carAirModel,
        _ => 0,
    };

    /// <summary>
    /// A type outside the six is ignored without an error; id 0 empties a slot.
    /// </summary>
    public void Set(ModType type, short id)
    {
        switch (type)
        {
            case ModType.EMPENNAGE: _carEmpennage = id; break;
            case ModType.AIRPOART: _carAirport = id; break;
            case ModType.WHEEL: _carWheel = id; break;
            case ModType.SPOILER: _carSpoiler = id; break;
            case ModType.SHELL: _carShell = id; break;
            case ModType.AIRMODEL: _carAirModel = id; break;
        }
    }

    /// <summary>
    /// A shallow copy is enough, since the fields are plain numbers: parts set on the copy don't
    /// reach the first car.
    /// </summary>
    public CarModIds cloneSelf() => (CarModIds)MemberwiseClone();

    /// <summary>All parts that change how the car drives: paint doesn't.</summary>
    public bool isEqual(CarModIds ids) => _carWheel == ids._carWheel && _carAirport == ids._carAirport
        && _carAirModel == ids._carAirModel && _carEmpennage == ids._carEmpennage && _carSpoiler == ids._carSpoiler;
}

/// <summary>The models of a car's six parts, for the race and (H) for the garage.</summary>
public sealed class CarModInfo
{
    public string? _carShell { get; set; }
    public string? _carWheel { get; set; }
    public string? _carSpoiler { get; set; }
    public string? _carEmpennage { get; set; }
    public string? _carAirport { get; set; }
    public string? _carAirModel { get; set; }
    public string? _carShellH { get; set; }
    public string? _carWheelH { get; set; }
    public string? _carSpoilerH { get; set; }
    public string? _carEmpennageH { get; set; }
    public string? _carAirportH { get; set; }
    public string? _carAirModelH { get; set; }
    /// <summary>Above 0 a rival's paint, which belongs to no part.</summary>
    public byte _sparePaint { get; set; }

    /// <summary>Null for no part.</summary>
    public void Set(ModType type, string? race, string? garage)
    {
        // Race and garage names are replaced together, so passing null for one clears it instead
        // of keeping the old name.
        switch (type)
        {
            case ModType.EMPENNAGE: (_carEmpennage, _carEmpennageH) = (race, garage); break;
            case ModType.AIRPOART: (_carAirport, _carAirportH) = (race, garage); break;
            case ModType.WHEEL: (_carWheel, _carWheelH) = (race, garage); break;
            case ModType.SPOILER: (_carSpoiler, _carSpoilerH) = (race, garage); break;
            case ModType.SHELL: (_carShell, _carShellH) = (race, garage); break;
            case ModType.AIRMODEL: (_carAirModel, _carAirModelH) = (race, garage); break;
        }
    }

    /// <summary>
    /// Shares only strings, which can't change, so Set on the copy leaves this one alone.
    /// _sparePaint is copied too.
    /// </summary>
    public CarModInfo cloneSelf() => (CarModInfo)MemberwiseClone();
}

/*
 * Plain values about another player and the car, with no checks or behaviour of its own.
 */
namespace Overdrift.Game;

/// <summary>What another player's car string says.</summary>
public sealed class LadderPlayerData
{
    public string _id { get; set; } = "";
    public byte _head { get; set; }
    public short _carId { get; set; }
    public byte _roleId { get; set; }
    public byte _roleLevel { get; set; }
    /// <summary>Drivers and their levels.</summary>
    public Dictionary<int, int> _roleMap { get; set; } = [];
    /// <summary>
    /// The same six ids as in CarModIds, laid out flat; they have to be copied one by one into a
    /// CarInfo's _modIds.
    /// </summary>
    public short _carShell { get; set; }
    public short _carWheel { get; set; }
    public short _carSpoiler { get; set; }
    public short _carEmpennage { get; set; }
    public short _carAirport { get; set; }
    public short _carAirModel { get; set; }
    /// <summary>
    /// These four match the fields of the same names in CarInfo.
    /// </summary>
    public float _maxSpeedDebug { get; set; }
    public float _maxAccDebug { get; set; }
    public float _nosTimeDebug { get; set; }
    public float _nosPerformanceDebug { get; set; }
}

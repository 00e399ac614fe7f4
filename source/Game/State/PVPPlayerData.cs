namespace Overdrift.Game;

/// <summary>A player in a race between players.</summary>
public sealed class PVPPlayerData
{
    public long _uid { get; set; }
    public string _head { get; set; } = "";
    public int _seatIdx { get; set; }
    public CarInfo _carInfo { get; set; } = new();
    public int _wayNo { get; set; }
    public short _pvpCarId { get; set; }
}

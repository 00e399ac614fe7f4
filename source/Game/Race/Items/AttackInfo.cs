namespace Overdrift.Game;

/// <summary>One hit, as the race screen shows it: who laughs, who cries, and about what.</summary>
public sealed class AttackInfo
{
    /// <summary>Drivers' roles.</summary>
    public int _cry, _laugh;
    public CarInfo? _cryCar, _laughCar;
    public string _cryName = "", _laughName = "";
    public int _itemId;
}

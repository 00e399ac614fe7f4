/*
 * Holds the drivers for hire and the steps of their training. A RoleUpgradeData row belongs to the
 * RoleData row with the same _roleId, and its _level tells which step it is. Neither row overrides
 * ParseCells, so text columns stay as read.
 */
namespace Overdrift.Tables;

/// <summary>A driver the player can hire.</summary>
public sealed class RoleData : Row
{
    public byte _roleId;
    public string _name = "";
    public string _unlockSkillLevel = "";
    public string _des = "";
    public string _photoName = "";
    public string _photoBig = "";
    public string _roleNameImg = "";
    public int _goldPrice;
    public bool _isMan;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _roleId);
        columns.Add(ref _name);
        columns.Add(ref _unlockSkillLevel);
        columns.Add(ref _des);
        columns.Add(ref _photoName);
        columns.Add(ref _photoBig);
        columns.Add(ref _roleNameImg);
        columns.Add(ref _goldPrice);
        columns.Add(ref _isMan);
    }
}

/// <summary>One step in a driver's training: its price, and the bonuses once it is taken.</summary>
public sealed class RoleUpgradeData : Row
{
    public byte _roleId;
    public byte _level;
    /// <summary>
    /// A short ends at 32767, so a dearer step needs a wider type here and rebuilt table files.
    /// </summary>
    public short _money;
    /// <summary>
    /// Text, unlike the float _operationPerformance below; code that needs a number has to parse
    /// it.
    /// </summary>
    public string _maxSpeed = "";
    public string _maxAcc = "";
    public string _nosPerformance = "";
    public float _operationPerformance;

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _roleId);
        columns.Add(ref _level);
        columns.Add(ref _money);
        columns.Add(ref _maxSpeed);
        columns.Add(ref _maxAcc);
        columns.Add(ref _nosPerformance);
        columns.Add(ref _operationPerformance);
    }
}

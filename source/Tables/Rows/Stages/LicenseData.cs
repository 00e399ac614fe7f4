namespace Overdrift.Tables;

/// <summary>A driving licence: who may take the test and which car it is driven in.</summary>
public sealed class LicenseData : Row
{
    public byte _level;
    public byte _unlockRoleLevel;
    public byte _challegeNeedLevel;
    public string _openDes = "";
    public string _name = "";
    public string _passCondition = "";
    public string _passAward = "";
    public byte _carId;
    public string _iconFrame = "";

    /// <summary>Position in the list of licence tests.</summary>
    public byte _licenseId;

    public string _carSheelPrefab = "";

    public override void MapColumns(Columns columns)
    {
        columns.Add(ref _level);
        columns.Add(ref _unlockRoleLevel);
        columns.Add(ref _challegeNeedLevel);
        columns.Add(ref _openDes);
        columns.Add(ref _name);
        columns.Add(ref _passCondition);
        columns.Add(ref _passAward);
        columns.Add(ref _carId);
        columns.Add(ref _iconFrame);
        columns.Add(ref _licenseId);
        columns.Add(ref _carSheelPrefab);
    }
}

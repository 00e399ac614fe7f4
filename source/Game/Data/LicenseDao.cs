/*
 * Loads the licences into a map by level; Add throws on a level that is already there, so the
 * table is loaded once.
 */
namespace Overdrift.Game;

/// <summary>The driving licences by their level.</summary>
public sealed class LicenseDao
{
    public Dictionary<byte, LicenseData> _licenseMap { get; } = [];

    public void loadLicenseData()
    {
        foreach (var row in TableFile.Load<LicenseData>("System/license_data.qv")) _licenseMap.Add(row._level, row);
    }
}

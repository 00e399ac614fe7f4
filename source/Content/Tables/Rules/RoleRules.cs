/*
 * Checks the four drivers, the rows of their training and the licences. Check reads the drivers
 * first, since the search for missing training rows runs over them. CheckLicenses then follows
 * each licence into three other tables: its test by position, its car by id, and through the car's
 * list of shells the model that the licence shows. Its limit on the level a test asks for is the
 * same HighestLevel that the training has to reach.
 */
namespace Overdrift.Content;

/// <summary>Drivers, their training and their licences.</summary>
static class RoleRules
{
    const int Roles = 4;
    const int HighestLevel = 20;

    public static void Check(Workbook book)
    {
        var roles = book.Rows<RoleData>("System/role_data");
        book.ExpectIdsInOrder(roles, nameof(RoleData._roleId), role => role._roleId);
        book.Expect(roles.Count == Roles, "System/role_data", $"there are {Roles} drivers, not {roles.Count}");
        foreach (var role in roles)
        {
            // Compares two truths, so it catches both mistakes: a man with id 3 and a woman with
            // an id from 0 to 2.
            book.Expect(role._isMan == (role._roleId < 3), role, nameof(role._isMan), "drivers 0 to 2 are men and 3 is a woman: sets count them");
            CommonRules.ExpectPicture(book, role, nameof(role._photoName), role._photoName, false);
            CommonRules.ExpectPicture(book, role, nameof(role._photoBig), role._photoBig, false);
            CommonRules.ExpectPicture(book, role, nameof(role._roleNameImg), role._roleNameImg, false);
        }

        const string path = "System/role_upgrade";
        var steps = book.Rows<RoleUpgradeData>(path);
        book.ExpectUnique(steps, nameof(RoleUpgradeData._level), step => (step._roleId, step._level));
        // Levels run from 0 to 20 with both ends included, which makes 21 rows for a driver and 84
        // for four. The unique pairs tested above rule out a second row for the same level.
        foreach (var role in roles)
            for (var level = 0; level <= HighestLevel; level++)
                book.Expect(steps.Exists(step => step._roleId == role._roleId && step._level == level), path, $"driver {role._roleId} has no row for level {level}");
        // The bonuses are kept as text, so one test covers text that is no number and numbers out
        // of range. 0 and 0.3 still pass; 0.31 does not.
        foreach (var step in steps)
            foreach (var (column, text) in new[] { (nameof(step._maxSpeed), step._maxSpeed), (nameof(step._maxAcc), step._maxAcc), (nameof(step._nosPerformance), step._nosPerformance) })
                book.Expect(float.TryParse(text, out var bonus) && bonus is >= 0 and <= .3f, step, column, $"\"{text}\" is no bonus from 0 to 0.3");

        CheckLicenses(book);
    }

    static void CheckLicenses(Workbook book)
    {
        var licenses = book.Rows<LicenseData>("System/license_data");
        var tests = book.Rows("Stage/stage_license");
        var cars = book.Rows<MountData>("Car/mount_data");
        var shells = book.Rows<ModData>("Car/mod_shell");
        book.ExpectIdsInOrder(licenses, nameof(LicenseData._level), license => license._level, 1);
        book.Expect(licenses.Count >= 4, "System/license_data", "there have to be four licences");
        foreach (var license in licenses)
        {
            CommonRules.ExpectPicture(book, license, nameof(license._iconFrame), license._iconFrame, true);
            book.Expect(license._carId is >= 3 and <= 7, license, nameof(license._carId), $"the store sells cars 3 to 7, and the test ends with an offer: not {license._carId}");
            // The id is a position in the table of tests: with 4 tests, 3 is the last.
            book.Expect(license._licenseId < tests.Count, license, nameof(license._licenseId), $"there is no test {license._licenseId} in Stage/stage_license.csv, which counts from 0");
            book.Expect(license._challegeNeedLevel <= HighestLevel, license, nameof(license._challegeNeedLevel), $"no driver gets beyond level {HighestLevel}");
            // Levels up to 1 need no mention. From 2 on the number has to stand in the text as
            // digits, so a change of the level means a change of the text.
            book.Expect(license._challegeNeedLevel <= 1 || license._openDes.Contains($"{license._challegeNeedLevel}"), license, nameof(license._openDes), $"does not say level {license._challegeNeedLevel}, which the test asks for");
            // Skipped when no car has this id. That case is still reported, by the test of the
            // shell below.
            if (cars.Find(car => car._mountID == license._carId) is { } car)
                book.Expect(license._passAward.Contains(car._text), license, nameof(license._passAward), $"does not name {car._text}, the car that the test offers");
            // Looks for a shell on the car's list whose race model is the one the licence names.
            // The result is null when the car is missing, and an id without a shell matches no
            // named model; the comparison with true turns null into a failure.
            var fits = cars.Find(car => car._mountID == license._carId)?._shellList.Exists(id => shells.Find(shell => shell._modID == id)?._gamePrefab == license._carSheelPrefab);
            book.Expect(fits == true, license, nameof(license._carSheelPrefab), $"\"{license._carSheelPrefab}\" is no shell of car {license._carId}");
        }
    }
}

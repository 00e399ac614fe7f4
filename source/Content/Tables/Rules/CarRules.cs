/*
 * Checks that each car to own has its parts, models, pictures and engine sound, and drives and is
 * filmed within limits. Check starts with rules for the car table as a whole, then calls
 * CheckParts and CheckDriving for each car to own. CheckOwnCars and CheckPreset follow, for the
 * two tables that refer to cars by id. Models and sounds are looked up in the workbook's Content,
 * and mistakes are reported through Expect without ending the run.
 */
using System.Numerics;

namespace Overdrift.Content;

/// <summary>The car table: places, prices, parts and numbers that can be driven.</summary>
static class CarRules
{
    /// <summary>
    /// The _cartype of cars that can be owned. Others are held only to the rules for the whole
    /// table, and to CheckPreset where a preset names them.
    /// </summary>
    const int PlayerCar = 1;
    /// <summary>The _priceType of a car that is had for chips; its _priceRMB is their number.</summary>
    public const byte ForChips = 7;

    /// <summary>
    /// Folder of each kind of part below a car's own folder, also the ending of its Car/mod_…
    /// table. A kind without an entry makes ExpectModel throw, so a new kind of part needs one.
    /// </summary>
    static readonly Dictionary<ModConstant.ModType, string> Folders = new()
    {
        [ModConstant.ModType.SHELL] = "shell",
        [ModConstant.ModType.WHEEL] = "wheel",
        [ModConstant.ModType.SPOILER] = "spoiler",
        [ModConstant.ModType.EMPENNAGE] = "empennage",
        [ModConstant.ModType.AIRPOART] = "airport",
        [ModConstant.ModType.AIRMODEL] = "shovel",
    };

    public static void Check(Workbook book)
    {
        var cars = book.Rows<MountData>("Car/mount_data");
        book.ExpectIdsInOrder(cars, nameof(MountData._mountID), car => car._mountID);
        // Skips the leading cars to own and wants none in the rest: types 1, 1, 2 pass, while 1,
        // 1, 2, 1 are reported.
        book.Expect(cars.SkipWhile(car => car._cartype == PlayerCar).All(car => car._cartype != PlayerCar), "Car/mount_data", $"the cars to own (_cartype {PlayerCar}) have to come first");
        book.Expect(cars.Count(car => car._priceType is 1 or 3) >= 2, "Car/mount_data", "at least two cars have to be for sale for gold (_priceType 1 or 3)");

        // The limits and parts below are for cars to own; running them on the others would report
        // numbers that no player drives.
        foreach (var car in cars.Where(car => car._cartype == PlayerCar))
        {
            CheckParts(book, car);
            CheckDriving(book, car);
            CommonRules.ExpectPicture(book, car, nameof(car._carIcon), car._carIcon, false);
            CommonRules.ExpectPicture(book, car, nameof(car._productIcon), car._productIcon, false);
            book.Expect(car._quality is >= 1 and <= 5, car, nameof(car._quality), "is a grade from 1 (D) to 5 (S)");
            book.Expect(car._priceType is >= 1 and <= 7, car, nameof(car._priceType), "is a number from 1 to 7");
        }

        // Gets the cars to own and no others, because their number is compared with the rows of
        // own_cars.
        CheckOwnCars(book, cars.FindAll(car => car._cartype == PlayerCar));

        // Presets get the whole list, so one may use a car that can't be owned.
        foreach (var preset in book.Rows<PVPCarData>("Car/mount_pvp")) CheckPreset(book, preset, cars);
    }

    /// <summary>
    /// Checks a ready-made car: its two pictures, and that each of its parts is one that the car
    /// can take.
    /// </summary>
    static void CheckPreset(Workbook book, PVPCarData preset, List<MountData> cars)
    {
        CommonRules.ExpectPicture(book, preset, nameof(preset._carSmallMapPic), preset._carSmallMapPic, true);
        CommonRules.ExpectPicture(book, preset, nameof(preset._carPicName), preset._carPicName, false);
        // Each id's position says which part it is, so their order matters as much as their
        // number.
        var ids = QVParseUtil.parseShortList(preset._mods);
        book.Expect(ids.Count == 6, preset, nameof(preset._mods), "needs six part ids: shell, wheel, spoiler, empennage, air intake, front spoiler");
        var car = cars.Find(car => car._mountID == preset._carId);
        book.Expect(car != null, preset, nameof(preset._carId), $"there is no car {preset._carId}");
        // Without the car there are no lists to compare the parts with.
        if (car == null) return;
        // Has to keep the order of _mods. The last four places also take 0, beside the parts on
        // the car's list; a shell and a wheel have to come from theirs. With spoilers 11 and 12,
        // the third id may be 0, 11 or 12.
        List<short>[] fitting = [car._shellList, car._wheelList, [0, .. car._spoilerList], [0, .. car._empennageList], [0, .. car._airportList], [0, .. car._airModelList]];
        // Zip stops at the shorter side, so a preset with too few ids, reported above, still has
        // the ones that it states checked.
        foreach (var (id, parts) in ids.Zip(fitting))
            book.Expect(parts.Contains(id), preset, nameof(preset._mods), $"{car._text} can't fit {id}: {string.Join(", ", parts)}");
    }

    /// <summary>
    /// Checks the second table about cars to own, which holds their engine, gears and pitch.
    /// </summary>
    static void CheckOwnCars(Workbook book, List<MountData> cars)
    {
        const string path = "Car/own_cars";
        var facts = book.Rows<OwnCarData>(path);
        // Ids in order and the equal count below together let these rows pair up with the cars to
        // own, which stand first in their own table.
        book.ExpectIdsInOrder(facts, nameof(OwnCarData._carId), car => car._carId);
        book.Expect(facts.Count == cars.Count, path, $"needs a row for each of the {cars.Count} cars to own in Car/mount_data.csv");
        foreach (var car in facts)
        {
            // One file stands for the whole engine: for "v8" it is engine_v8_1200. Other sounds of
            // that engine are not looked for.
            book.Expect(book.Content.Sounds.Contains($"engine_{car._engine}_1200"), car, nameof(car._engine), $"there is no engine \"{car._engine}\": the sounds engine_…");
            book.Expect(car._gears is 1 or 4 or 5 or 6, car, nameof(car._gears), "an engine has 1, 4, 5 or 6 gears");
            book.Expect(car._enginePitch is >= 0.5f and <= 2, car, nameof(car._enginePitch), $"{car._enginePitch} is not from 0.5 to 2");
        }
    }

    /// <summary>
    /// Follows each of the car's six lists to its table of parts, and from each part to the model
    /// file for this car.
    /// </summary>
    static void CheckParts(Workbook book, MountData car)
    {
        // Each call joins a table of parts, the column to blame and the ids read from it; the
        // three have to belong to the same kind of part.
        Listed("Car/mod_shell", nameof(car._shell), car._shellList);
        Listed("Car/mod_wheel", nameof(car._wheel), car._wheelList);
        Listed("Car/mod_spoiler", nameof(car._spoiler), car._spoilerList);
        Listed("Car/mod_empennage", nameof(car._empennage), car._empennageList);
        Listed("Car/mod_airport", nameof(car._airport), car._airportList);
        Listed("Car/mod_shovel", nameof(car._airModel), car._airModelList);

        // The column is only for the report; the name and the list by car come from the same cell
        // of the part.
        void ExpectModel(ModData part, string column, string name, Dictionary<short, string> byCar)
        {
            // Shells and wheels go by one name for all cars. Other parts name a model for each
            // car, as "1,wing;2,wing", and a car that isn't in the list gets an empty name, which
            // is reported.
            if (part._modType is not (ModConstant.ModType.SHELL or ModConstant.ModType.WHEEL)) name = byCar.GetValueOrDefault(car._mountID, "");
            // For the car EMBRA and the wheel "blade", if ModelOf leaves the name as it is, this
            // is "Car/EMBRA/wheel/blade", the form in which Content.Models holds its files.
            var model = $"Car/{car._prefab}/{Folders[part._modType]}/{CarTemplates.ModelOf(name)}";
            book.Expect(name != "" && book.Content.Models.Contains(model), part, column, $"has no model for car {car._mountID}, which can fit it: {model}.glb");
        }

        void Listed(string table, string column, List<short> ids)
        {
            book.Expect(ids.Count > 0, car, column, "rivals draw one of these at random: there has to be at least one");
            foreach (var id in ids)
            {
                var part = book.Rows<ModData>(table).Find(part => part._modID == id);
                book.Expect(part != null, car, column, $"there is no part {id} in {table}.csv");
                // An unknown id has been reported and has no models to look for; the remaining ids
                // still get their turn.
                if (part == null) continue;
                ExpectModel(part, nameof(part._gamePrefab), part._gamePrefab, part._gamePrefabDic);
                // A garage model that is the same as the race's is not looked up again, which
                // would report one missing file twice.
                if (part._garagePrefab != part._gamePrefab) ExpectModel(part, nameof(part._garagePrefab), part._garagePrefab, part._garagePrefabDic);
            }
        }
    }

    /// <summary>
    /// Holds the numbers for driving to fixed ranges and then tests the three cameras that look at
    /// the car.
    /// </summary>
    static void CheckDriving(Workbook book, MountData car)
    {
        Within(nameof(car._maxSpeed), car._maxSpeed, 40, 60);
        Within(nameof(car._maxAcc), car._maxAcc, 5, 21);
        Within(nameof(car._accRatio), car._accRatio, 1, 8);
        Within(nameof(car._turnRatio), car._turnRatio, 1, 3);
        Within(nameof(car._driftRatio), car._driftRatio, 1, 4);
        Within(nameof(car._collideRatio), car._collideRatio, 30, 130);
        Within(nameof(car._nosDuring), car._nosDuring, 0.7f, 3);
        Within(nameof(car._suspParam), car._suspParam, 0, 1);
        Within(nameof(car._operationPerformance), car._operationPerformance, 2401, 3400);
        // Any nearer, a car on the grid stands behind the speed and the nitro.
        Within(nameof(car._cameraParam), car._cameraParam, -8, -7);
        Within(nameof(car._nosNum), car._nosNum, 1, 4);

        // Each camera comes with the column of its position, which is also the one blamed when its
        // angles are wrong.
        foreach (var (column, position, angles) in new[]
        {
            (nameof(car._loadingCameraPosition), car._loadingCameraPos, car._loadingCameraRot),
            (nameof(car._topCameraPosition), car._topCameraPos, car._topCameraRot),
            (nameof(car._garageCameraPosition), car._garageCameraPos, car._garageCameraRot),
        })
        {
            // Positions are measured from the car, so the length is the distance to it.
            book.Expect(position.Length() > 1, car, column, "puts the camera inside the car");
            // Turns the Z axis by the camera's angles to get its view, and compares that with the
            // direction back to the car, -position. At (0, 0, -5) without any turn, the view along
            // +Z meets the car exactly; from (0, 0, 5) the same view points away and is reported.
            book.Expect(Maths.Angle(Vector3.Transform(Vector3.UnitZ, Maths.FromAngles(angles)), -position) < 20, car, column, "puts the camera where it looks past the car");
        }

        // Both limits are allowed, so a _maxSpeed of 40 or 60 passes. The car and the book are
        // taken from the method around it.
        void Within(string column, float value, float low, float high) =>
            book.Expect(value >= low && value <= high, car, column, $"{value} cannot be driven: {low} to {high}");
    }
}

/*
 * Fills empty table cells with text worked out from other cells, the car models and the tracks,
 * and reports a filled cell that disagrees. Fill runs the steps, and nearly all of them end in
 * Follow, which decides between filling, accepting and reporting. The steps change the sheets' own
 * rows in place, so a later step reads what an earlier one wrote. Quoted numbers are therefore
 * resolved before any text is copied or compared, and the cars' wallet rows are added before the
 * sign-in days look them up.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Overdrift.Content;

/// <summary>
/// Fills cells that designers needn't write, because something else says what belongs there: where a track's little map lies, how
/// long its lap is, which picture stands for a car in the wallet. A cell that says something else is a mistake.
/// </summary>
sealed partial class FollowingCells(IReadOnlyDictionary<string, Sheet> sheets, ContentNames content, Action<string, int, string> report)
{
    /// <summary>
    /// Paths are the keys of the sheets, without the .csv that messages add.
    /// </summary>
    const string Cars = "Car/mount_data", Maps = "Stage/map_data", ItemRaces = "Stage/stage_item";
    /// <summary>
    /// Cells are still text here, so the _cartype of a car that can be owned is compared as "1";
    /// CarRules has the same value as a number.
    /// </summary>
    const string PlayerCar = "1";

    /// <summary>The store's products 1 to 5 are cars 3 to 7.</summary>
    const int FirstCarSold = 3;

    /// <summary>
    /// Endings of the Stage/stage_… tables whose rows point to a track by _mapId. The ladder is not
    /// among them because its rows point to an item race instead, and FillLadder follows that extra
    /// step.
    /// </summary>
    static readonly string[] races =
        ["clasical", "item", "knockout", "license", "pursuit", "time", "pvp_auto_drive", "textbook"];

    /// <summary>
    /// Gives the sheet's own list, not a copy: FillThings adds rows through it. A path without a
    /// sheet throws.
    /// </summary>
    List<Dictionary<string, Cell>> Rows(string path) => sheets[path].Rows;

    /// <summary>
    /// FillNumbers has to stay first, or Follow would compare and copy texts with their brackets
    /// still in them. FillThings has to come before FillDays, which finds a car's name and number
    /// in the rows that it adds.
    /// </summary>
    public void Fill()
    {
        FillNumbers();
        foreach (var car in Rows(Cars)) Follow(Cars, car, "_maxSpeedRate", Text(car, "_nosPerformance"), "_nosPerformance");
        FillParts();
        FillThings();
        FillProducts();
        FillDays();
        FillSounds();
        FillTracks();
    }

    /// <summary>
    /// Texts quote the numbers that rules take from constant_data.csv: [52] is the number of row 52, [38.1] the first of row 38,
    /// [15%] that of row 15 in percent; [16+%] and [17-%] say how much row 16 is above 1 and row 17 below it.
    /// </summary>
    void FillNumbers()
    {
        // The lookup is built before any cell changes, so a quote sees the texts as they were
        // written. A quoted number that is itself a quote does not parse and is reported.
        var numbers = Rows("System/constant_data").ToLookup(row => Text(row, "_id"), row => Text(row, "_text"));
        // Replacing the value of a key that is already there doesn't disturb the running
        // enumeration of a row; adding a column here would.
        foreach (var (path, sheet) in sheets)
            foreach (var row in sheet.Rows)
                foreach (var (column, cell) in row)
                    if (cell.Text.Contains('[')) row[column] = cell with { Text = Quote().Replace(cell.Text, quote => NumberOf(quote, path, column, cell.Line)) };

        string NumberOf(Match quote, string path, string column, int line)
        {
            // Places count from 1 and default to the first. With row 38 as "3000,5", [38] and
            // [38.1] give 3000 and [38.2] gives 5.
            int place = quote.Groups["place"].Success ? int.Parse(quote.Groups["place"].Value) : 1;
            // An unknown row, or a place past the end, ends as null, which fails to parse and
            // leads to the report below.
            string? number = numbers[quote.Groups["row"].Value].FirstOrDefault()?.Split(',').ElementAtOrDefault(place - 1);
            string percent = quote.Groups["percent"].Value;
            // Without a percent sign the number is quoted as written, with its own decimals.
            // Otherwise it is rounded to two: 1.2 gives "20%" for [16+%], and 0.85 gives "15%" for
            // [17-%].
            if (float.TryParse(number, CultureInfo.InvariantCulture, out float value))
                return percent == "" ? number : Number(100 * (percent[0] switch { '+' => value - 1, '-' => 1 - value, _ => value }), "0.##") + "%";
            report(path, line, $"{column}: there is no number {quote.Value} in System/constant_data.csv");
            return quote.Value;
        }
    }

    /// <summary>
    /// Brackets around anything but digits, with an optional place and percent, don't match and
    /// stay in the text.
    /// </summary>
    [GeneratedRegex(@"\[(?<row>\d+)(\.(?<place>\d+))?(?<percent>[+-]?%)?\]")]
    private static partial Regex Quote();

    /// <summary>A plain model stands for all cars, and the garage shows what races show.</summary>
    void FillParts()
    {
        // Ids of the cars that can be owned; a plain model is written out for these and no others.
        var owned = Rows(Cars).Where(car => Text(car, "_cartype") == PlayerCar).Select(car => Text(car, "_mountID")).ToArray();
        foreach (string kind in (string[])["spoiler", "empennage", "airport", "shovel", "wheel", "shell"])
            foreach (var part in Rows("Car/mod_" + kind))
            {
                string model = Text(part, "_gamePrefab");
                // With owned cars 1 and 2, "wing" becomes "1,wing;2,wing". A comma shows that the
                // cell already names its cars. Wheels and shells keep their plain name, because
                // CarRules looks for that name in the folder of each car.
                if (kind is not ("wheel" or "shell") && model != "" && !model.Contains(','))
                    part["_gamePrefab"] = part["_gamePrefab"] with { Text = string.Join(';', owned.Select(car => $"{car},{model}")) };
                // Comes after the line above, so that the garage gets the written-out list too. A
                // garage model of its own is allowed, which is why this isn't a call of Follow.
                if (Text(part, "_garagePrefab") == "") Put(part, "_garagePrefab", Text(part, "_gamePrefab"));
            }
        FillPaints();
    }

    /// <summary>A car's first paint is the one that its model was built in.</summary>
    void FillPaints()
    {
        const string path = "Car/mod_shell";
        var models = CarTemplates.ReadModels(content.Folder);
        foreach (var paint in Rows(path))
        {
            // Strips the first character of both colours and reads the rest as bytes: "#FF8000"
            // and "#101010" give "255,128,0,16,16,16". A paint whose prefab is no model's folder
            // has to state its own colours.
            if (models.FirstOrDefault(model => model.Folder == Text(paint, "_gamePrefab")) is { } built)
                Follow(path, paint, "_iconColorTwo", string.Join(',', Convert.FromHexString(built.Paint[1..] + built.Accent[1..])), "the model's own paint");
            // Reads the cell that may just have been filled, so this order matters. The same
            // colours become shares of 255, as "255,128,0" becomes "1,0.502,0"; a value that is no
            // number is passed on as it is.
            var shares = Text(paint, "_iconColorTwo").Split(',').Select(value => float.TryParse(value, CultureInfo.InvariantCulture, out float part) ? Number(part / 255, "0.###") : value);
            Follow(path, paint, "_iconName", string.Join(',', shares), "_iconColorTwo");
        }
    }

    /// <summary>A car's thing in the wallet is called and looks like the car.</summary>
    void FillThings()
    {
        const string path = "Car/own_cars";
        var things = Rows("System/prop_data");
        foreach (var fact in Rows(path))
        {
            // A fact without a known car or a _thing cell adds no row.
            if (CarOf(Text(fact, "_carId")) is not { } car || !fact.TryGetValue("_thing", out var number)) continue;
            // Rows added by earlier turns are in the list as well, so two cars with one number are
            // caught here too. The row is added all the same.
            if (things.Find(thing => Text(thing, "_idInt") == number.Text) is { } taken) report(path, number.Line, $"_thing: {number.Text} is taken by {Text(taken, "_name")}");
            string picture = Text(car, "_productIcon") + ".png";
            things.Add(new() { ["_idInt"] = number, ["_name"] = At(Text(car, "_text")), ["_icon"] = At(picture), ["_icon2"] = At(picture), ["_refId"] = At(Text(fact, "_carId")) });
            Cell At(string text) => new(text, number.Line);
        }
    }

    /// <summary>
    /// Name, description and price of a car sold in the store come from the car table, so that they
    /// can't drift apart.
    /// </summary>
    void FillProducts()
    {
        const string path = "Pay/payInfo_android";
        foreach (var product in Rows(path))
        {
            // Products outside the run from CAR_GTR to CAR_BJD are no cars and keep what their
            // rows say.
            if (!Enum.TryParse(Text(product, "_id"), out PayConstant.ProductId id) || id is < PayConstant.ProductId.CAR_GTR or > PayConstant.ProductId.CAR_BJD) continue;
            // Product 2, for example, gives 2 - 1 + 3, which is car 4.
            string number = $"{(int)id - 1 + FirstCarSold}";
            if (CarOf(number) is not { } car) continue;
            string from = $"car {number} in {Cars}.csv";
            Follow(path, product, "_name", Text(car, "_text"), from);
            Follow(path, product, "_desc", Text(car, "_describe"), from);
            Follow(path, product, "_diamond", Text(car, "_priceRMB"), from);
        }
    }

    /// <summary>What a day's sign-in gives is told as it is: "1500 金币"; a car by the picture of its name.</summary>
    void FillDays()
    {
        const string path = "System/signIn_data";
        var things = Rows("System/prop_data").ToLookup(thing => Text(thing, "_idInt"));
        foreach (var day in Rows(path))
        {
            var told = new List<string>();
            // Awards stand as "name,count" with semicolons between them. One that has another
            // shape, or a name without a wallet row, is left out of the told text.
            foreach (string award in Text(day, "_moneyAwardsStr").Split(';'))
                if (award.Split(',') is [var name, var count] && ThingOf(name) is { } thing) told.Add($"{count} {Text(thing, "_name")}");
            Follow(path, day, "_moenyAwardsDescStr", string.Join(',', told), "_moneyAwardsStr");

            string special = Text(day, "_speicalAwardsStr").Split(',')[0];
            // The look into own_cars comes first because _refId means other things for other
            // prizes, a driver's row for example, and would be taken for a car's id. For a prize
            // that is no car the cell is left alone.
            if (ThingOf(special) is { } won && Rows("Car/own_cars").Exists(car => Text(car, "_thing") == Text(won, "_idInt")) && CarOf(Text(won, "_refId")) is { } car)
                Follow(path, day, "_speicalAwardsDescStr", Text(car, "_carIcon") + ".png", "the car's _carIcon");
        }

        Dictionary<string, Cell>? ThingOf(string name) => Enum.TryParse(name, out UserConstant.PropType type) ? things[$"{(int)type}"].FirstOrDefault() : null;
    }

    /// <summary>What is heard from a car is as loud as anywhere else.</summary>
    void FillSounds()
    {
        const string path = "Sound/Sound_data", ofCar = "_isCarSound";
        // Rows that aren't a car's, by sound file; where several share a file, the first one
        // counts.
        var everywhere = Rows(path).Where(sound => Text(sound, ofCar) != "1").ToLookup(sound => Text(sound, "_soundPath"));
        foreach (var sound in Rows(path).Where(sound => Text(sound, ofCar) == "1"))
        {
            // A sound that only cars make has nothing to follow and keeps its own _loop and
            // _volume.
            if (everywhere[Text(sound, "_soundPath")].FirstOrDefault() is not { } same) continue;
            foreach (string column in (string[])["_loop", "_volume"]) Follow(path, sound, column, Text(same, column), "the row of the same sound above");
        }
    }

    /// <summary>
    /// Gives each map what its track's name and course decide, then passes the track's name on to
    /// the races held there.
    /// </summary>
    void FillTracks()
    {
        foreach (var map in Rows(Maps))
        {
            string track = Text(map, "_prefabName");
            foreach (string column in (string[])["_wayPointPath", "_sceneEvent"]) Follow(Maps, map, column, track, "_prefabName");
            Follow(Maps, map, "_smallMap", MapSprites.NameOf(track) + ".png", "_prefabName");
            Follow(Maps, map, "_mapProportion", Number(MapSprites.UnitsPerMetre, "0.####"), "how little maps are drawn");
            // A track with a mistake has no course, so its _carPos is neither filled nor compared.
            if (content.CourseOf(track) is not { } course) continue;
            // The little map is moved against the car, hence the minus: at 0.5 units per metre, a
            // start at X 10 and Z -20 would give "-5,10,0".
            var start = -course.Stations[0].Position * MapSprites.UnitsPerMetre;
            Follow(Maps, map, "_carPos", $"{Number(start.X, "0.##")},{Number(start.Z, "0.##")},0", "where the track starts");
        }
        foreach (string kind in races)
            foreach (var race in Rows("Stage/stage_" + kind))
            {
                if (TrackOf(race) is not { } track) continue;
                Follow("Stage/stage_" + kind, race, "_carPosition", track, "_mapId");
                if (kind == "item") Follow(ItemRaces, race, "_itemGroupId", track, "_mapId");
            }
        FillLadder();
    }

    /// <summary>
    /// Goes from a place on the ladder to its item race, from there to the map, and takes the name
    /// and length of that track.
    /// </summary>
    void FillLadder()
    {
        const string path = "Stage/stage_ladder";
        foreach (var place in Rows(path))
        {
            // _competitionId is the race's position in the item table, counted from 0, not an id:
            // moving rows there changes the ladder. A place with any broken link is skipped.
            if (!int.TryParse(Text(place, "_competitionId"), out int id) || Rows(ItemRaces).ElementAtOrDefault(id) is not { } race || MapOf(race) is not { } map) continue;
            Follow(path, place, "_name", Text(map, "_mapName"), $"its track in {Maps}.csv");
            // A course of 2340 metres reads "2.3 公里".
            if (content.CourseOf(Text(map, "_prefabName")) is { } course) Follow(path, place, "_length", $"{Number(course.Length / 1000, "0.0")} 公里", "its track");
        }
    }

    /// <summary>
    /// Ids are compared as text, so "03" does not find car 3.
    /// </summary>
    Dictionary<string, Cell>? CarOf(string id) => Rows(Cars).Find(car => Text(car, "_mountID") == id);
    /// <summary>
    /// The map table spells its column _mapID and the races spell theirs _mapId; both spellings are
    /// needed.
    /// </summary>
    Dictionary<string, Cell>? MapOf(Dictionary<string, Cell> race) => Rows(Maps).Find(map => Text(map, "_mapID") == Text(race, "_mapId"));
    string? TrackOf(Dictionary<string, Cell> race) => MapOf(race) is { } map ? Text(map, "_prefabName") : null;

    /// <summary>
    /// The invariant culture keeps the decimal point, since a decimal comma would break the lists
    /// that these numbers go into.
    /// </summary>
    static string Number(float value, string format) => value.ToString(format, CultureInfo.InvariantCulture);
    /// <summary>
    /// A column that the row lacks and an empty cell both read as "".
    /// </summary>
    static string Text(Dictionary<string, Cell> row, string column) => row.GetValueOrDefault(column).Text ?? "";
    /// <summary>
    /// The new cell takes the lowest line among the row's cells, so that later reports can point to
    /// it. The row needs at least one cell.
    /// </summary>
    static void Put(Dictionary<string, Cell> row, string column, string text) => row[column] = new(text, row.Values.Min(cell => cell.Line));

    /// <summary>
    /// An empty cell is filled and an equal one accepted; a different one is reported and keeps its
    /// text, which later steps then read. Texts have to match exactly: "0.50" is a mistake where
    /// "0.5" follows.
    /// </summary>
    void Follow(string path, Dictionary<string, Cell> row, string column, string text, string from)
    {
        string said = Text(row, column);
        if (said == "") Put(row, column, text);
        else if (said != text) report(path, row[column].Line, $"{column}: is \"{said}\", but \"{text}\" follows from {from}: leave it empty");
    }
}

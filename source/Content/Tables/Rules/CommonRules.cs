/*
 * Checks the tables that the whole game shares: texts and their numbers, wallet entries, names and
 * faces, sounds, screen shapes and machines. Check runs five independent parts, each of which
 * reads its own tables and reports to the workbook. ExpectPicture is shared with the rules for
 * cars and awards, so that a sprite's name is judged alike everywhere.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Content;

/// <summary>Texts and tuning numbers, the wallet, names, sounds and screens.</summary>
static class CommonRules
{
    /// <summary>
    /// Sounds 1 to 33 each need a row that isn't a car's.
    /// </summary>
    const int Sounds = 33;
    /// <summary>
    /// CheckNames derives the smallest number of faces from this.
    /// </summary>
    const int MostRivals = 5;

    /// <summary>
    /// Ids that may be absent from the texts; a row that has one is still accepted.
    /// </summary>
    static readonly int[] UnusedTexts = [46, 51];

    /// <summary>How many numbers the rules read from a common text.</summary>
    static readonly Dictionary<int, int> Numbers = new()
    {
        [5] = 2, [6] = 2, [9] = 4, [15] = 1, [16] = 1, [17] = 1, [18] = 4, [19] = 4, [20] = 4, [21] = 1, [22] = 1, [38] = 2, [42] = 3,
        [49] = 2, [52] = 1, [53] = 1, [57] = 1, [63] = 1, [64] = 1, [65] = 1, [66] = 1, [68] = 1, [69] = 1,
    };

    /// <summary>
    /// Texts with a gap that a value is put into; without {0} the value would not appear.
    /// </summary>
    static readonly int[] Formats = [3, 8, 29, 39];

    public static void Check(Workbook book)
    {
        CheckTexts(book);
        CheckWallet(book);
        CheckNames(book);
        CheckSounds(book);
        CheckScreens(book);
    }

    /// <summary>
    /// First looks for absent ids, then tests each text by what its id demands; one text can fall
    /// under several of these tests.
    /// </summary>
    static void CheckTexts(Workbook book)
    {
        const string path = "System/constant_data";
        var texts = book.Rows<CommonData>(path);
        book.ExpectUnique(texts, nameof(CommonData._id), text => text._id);
        // The second argument of Range is a count, so this covers ids 2 to 78. Text 1 is not
        // demanded.
        foreach (var id in Enumerable.Range(2, 77).Except(UnusedTexts).Except(texts.Select(text => (int)text._id)))
            book.Report(path, $"text {id} is missing");

        var cars = book.Rows<MountData>("Car/mount_data");
        foreach (var text in texts)
        {
            // The count has to match exactly, so a number too many is reported like one too few.
            if (Numbers.TryGetValue(text._id, out var count))
                book.Expect(IsNumbers(text._text, count), text, nameof(text._text), $"text {text._id} is read as {count} number{(count > 1 ? "s with commas between them" : "")}, not \"{text._text}\"");
            if (Formats.Contains(text._id))
                book.Expect(text._text.Contains("{0}"), text, nameof(text._text), $"text {text._id} needs {{0}} where the game puts its value");
            // Both texts end with a car's id: "3000,5" gives car 5. The test with IsNumbers comes
            // first so that a text with words in it is not parsed here. Both ids need their entry
            // in Numbers, or the indexer throws.
            if (text._id is 38 or 57 && IsNumbers(text._text, Numbers[text._id]))
                book.Expect(cars.Exists(car => car._cartype == 1 && car._mountID == int.Parse(text._text.Split(',')[^1])), text, nameof(text._text), "gives a car that nobody can own");
            // The pattern matches exactly three gifts. The number of ROLE_GIRL is taken from the
            // enum, whereas the 24 in the message is written out and has to be kept in step by
            // hand.
            if (text._id == 62)
                book.Expect(text._text.Split('|') is [_, _, var last] && last.Contains($"{(int)PropType.ROLE_GIRL},1"), text, nameof(text._text), "has to be three gifts with | between them, the last with driver 24,1");
        }
        book.Expect(book.Rows("System/tip_data").Count > 0, "System/tip_data", "a loading screen needs at least one tip");
    }

    /// <summary>
    /// Turns the parser's FormatException into false, so that a mistake in a text becomes a report
    /// and doesn't end the check.
    /// </summary>
    static bool IsNumbers(string text, int count)
    {
        try
        {
            return QVParseUtil.parseFloatList(text).Count == count;
        }
        catch (FormatException)
        {
            return false;
        }
    }

    /// <summary>
    /// Compares the wallet's table with the PropType enum, then each entry with its pictures and
    /// with the car or driver that it refers to.
    /// </summary>
    static void CheckWallet(Workbook book)
    {
        const string path = "System/prop_data";
        var props = book.Rows<PropData>(path);
        book.ExpectUnique(props, nameof(PropData._idInt), prop => prop._id);
        // Each member of the enum needs a row, so a new kind of thing has to be entered in the
        // table as well.
        foreach (var missing in Enum.GetValues<PropType>().Except(props.Select(prop => prop._id)))
            book.Report(path, $"{missing} ({(int)missing}) is missing: a wallet can hold it");

        var cars = book.Rows<MountData>("Car/mount_data");
        var roles = book.Rows("System/role_data");
        foreach (var prop in props)
        {
            ExpectPicture(book, prop, nameof(prop._icon), prop._icon, true);
            ExpectPicture(book, prop, nameof(prop._icon2), prop._icon2, true);
            // The beginning of the enum's name decides what _refId means. A number without a name
            // prints as digits and gets neither test.
            var name = prop._id.ToString();
            // CAR_SCROLL begins like a car but is exempt, so its _refId is not looked up among the
            // cars.
            if (name.StartsWith("CAR_") && prop._id != PropType.CAR_SCROLL)
                book.Expect(cars.Exists(car => car._mountID == prop._refId && car._cartype == 1), prop, nameof(prop._refId), $"there is no car {prop._refId} to own");
            // Drivers are referred to by their row, counted from 0: with four rows, 0 to 3 are
            // valid.
            if (name.StartsWith("ROLE_"))
                book.Expect(prop._refId >= 0 && prop._refId < roles.Count, prop, nameof(prop._refId), $"there is no driver {prop._refId}");
        }
    }

    /// <summary>Some tables name a sprite whole, for others the game adds the ending.</summary>
    public static void ExpectPicture(Workbook book, Row row, string column, string name, bool whole)
    {
        // An empty name also fails the ending test if the whole name is wanted, but it is kept out
        // of the search for a sprite below.
        book.Expect(name != "", row, column, "names no picture");
        book.Expect(whole ? name.EndsWith(".png") : !name.Contains('.'), row, column, whole ? $"\"{name}\" has to end in .png" : $"\"{name}\" has to stand without its ending, the game adds it");
        // Sprites are known without folder or ending, so both are cut off before the search:
        // "icons/gold.png" is looked up as "gold".
        book.Expect(name == "" || book.Content.Sprites.Contains(Path.GetFileNameWithoutExtension(name)), row, column, $"there is no sprite \"{name}\"");
    }

    static void CheckNames(Workbook book)
    {
        var first = book.Rows<NameData>("System/name_first");
        var second = book.Rows<NameData>("System/name_second");
        var bad = book.Rows<BadWordData>("System/bad_word_data");
        // Contains finds an empty text in every string, so such a row would match all names.
        foreach (var word in bad) book.Expect(word._word != "", word, nameof(word._word), "an empty word would forbid every name");
        foreach (var name in first.Concat(second))
        {
            book.Expect(name._name != "", name, nameof(name._name), "is empty");
            // Passes over empty words, so that one bad row, reported above, doesn't also put every
            // name at fault.
            var hit = bad.Find(word => word._word != "" && name._name.Contains(word._word));
            book.Expect(hit == null, name, nameof(name._name), $"holds the forbidden word \"{hit?._word}\"");
        }
        book.Expect(first.Count > 0, "System/name_first", "drivers need names");
        book.Expect(second.Count > 0, "System/name_second", "drivers need names");
        foreach (var head in book.Rows<HeadData>("System/head_data"))
        {
            ExpectPicture(book, head, nameof(head._pictureName), head._pictureName, true);
            ExpectPicture(book, head, nameof(head._racePictureName), head._racePictureName, true);
        }
        // With the last face left out, five different ones need at least six rows.
        book.Expect(book.Rows("System/head_data").Count > MostRivals, "System/head_data", $"a race draws {MostRivals} different faces and never the last: there have to be more than {MostRivals}");

        var faces = book.Rows<ExpressionInfo>("Room/Expression_wheel");
        book.ExpectIdsInOrder(faces, nameof(ExpressionInfo.id), face => face.id, 1);
        foreach (var face in faces) ExpectPicture(book, face, nameof(face.expressionWord), face.expressionWord, false);
    }

    /// <summary>
    /// Checks that each sound has its file and a volume that can be heard, and that the ids are
    /// complete.
    /// </summary>
    static void CheckSounds(Workbook book)
    {
        const string path = "Sound/Sound_data";
        var sounds = book.Rows<SoundTemData>(path);
        foreach (var sound in sounds)
        {
            book.Expect(book.Content.Sounds.Contains(sound._soundPath), sound, nameof(sound._soundPath), $"there is no sound \"{sound._soundPath}\"");
            // 0 is refused and 1 allowed.
            book.Expect(sound._volume is > 0 and <= 1, sound, nameof(sound._volume), $"{sound._volume} is not above 0 and up to 1");
        }
        // Ids are unique among car sounds and among the others separately, so one id may have a
        // row of each sort.
        foreach (var list in sounds.GroupBy(sound => sound._isCarSound)) book.ExpectUnique(list, nameof(SoundTemData._soundId), sound => sound._soundId);
        // Car rows are left out before counting: an id that has only a car's row is still
        // reported.
        foreach (var id in Enumerable.Range(1, Sounds).Except(sounds.Where(sound => sound._isCarSound != 1).Select(sound => (int)sound._soundId)))
            book.Report(path, $"sound {id} needs a row with _isCarSound 0");
    }

    /// <summary>
    /// Order matters in both tables, as the first row that fits is taken.
    /// </summary>
    static void CheckScreens(Workbook book)
    {
        var screens = book.Rows<ResolutionData>("Device/resolution_data");
        // Compares each shape with the one before it: 2.1, 1.78, 1.33 pass, while an equal or
        // wider one is reported at the later row. With fewer than two rows there is nothing to
        // compare.
        for (var i = 1; i < screens.Count; i++)
            book.Expect(screens[i]._aspectRatio < screens[i - 1]._aspectRatio, screens[i], nameof(ResolutionData._aspectRatio), "shapes go from wide to narrow: the first one that fits is taken");
        var machines = book.Rows<DeviceData>("Device/device_quality_data");
        // Looks at the last row alone; an empty table doesn't match the pattern and is reported
        // too.
        book.Expect(machines is [.., { _cpu: "", _gpu: "" }], "Device/device_quality_data", "the last row has to fit every machine, with an empty _cpu and _gpu");
    }
}

/*
 * Lets cars be built without the game's real models or career data. For each test the constructor
 * writes a temporary asset folder of small templates, clips and copied sounds, points Assets at it
 * and installs a career with a single car. Dispose puts the usual folder back and deletes the
 * temporary one. A test that needs another effect, sound or car part has to have it added to the
 * lists or trees here.
 */
namespace Overdrift.Tests;

/// <summary>Base of driving tests: a car model and effects of bare nodes, and a career that knows one car.</summary>
public abstract class SimTest : Fresh
{
    sealed class OneCar : RaceCareer
    {
        /// <summary>
        /// The same row answers for any id; its prefab name leads to the Test templates.
        /// </summary>
        readonly MountData row = new() { _prefab = "Test", _nosNum = 1, _cameraParam = -7.4f, _quality = 3 };
        public override MountData? Car(int id) => row;
        public override OwnCarData? OwnCar(int id) => null;
        public override IEnumerable<SoundTemData> CarSounds() => [];
        public override IReadOnlyList<int> EngineRecordings => [];
        public override string Text(short id) => "";
    }

    static readonly string[] effects =
    [
        "weipeng", "Mocha", "MochaNPC", "TaiHen", "TaiHen_NPC", "IceRoadTaiHen", "LightTrail", "TailFire", "FengXian", "FengXian2", "DriftGlow", "DriftSparks", "Rush", "SeatGlow",
    ];

    static readonly string[] sounds = ["wind", "scrape", "drift_deep", "boost_ready", "pass", "crowd", "lap", "last_lap", "finish"];

    static readonly string[] hits = ["Idle", "roll_right", "roll_left", "roll_back", "SJ_fanzhuan"];

    /// <summary>
    /// Field initialisers run before the constructor body, so this is still the folder in use
    /// before the switch, which Dispose needs.
    /// </summary>
    readonly string usual = Assets.Folder, bare = Directory.CreateTempSubdirectory("overdrift").FullName;

    protected SimTest()
    {
        Assets.Folder = bare;
        Assets.Clear();
        RaceCareer.Current = new OneCar();
        Write("Car/Test/shell/Test", Tree("root/body/model/Anim", "Base/Body/m_m", "Parts/WheelFL", "Parts/WheelFR", "Parts/WheelBL", "Parts/WheelBR"));
        Write("Car/Test/wheel/round", "");
        Write("Car/Test_Effect", Tree("", "Shadow/patch", "Nos1", "WheelEffect/1", "WheelEffect/2", "Spark1", "Spark2", "Carlight_L", "Carlight_R", "WindLine", "CollectItem"));
        Write("Car/Cockpit/Test", Tree("", "Column/Wheel"));
        // The trail effects below contain an ImprovedTrail element, so its assembly is registered
        // for the reader.
        TemplateReader.AddComponents(typeof(ImprovedTrail).Assembly);
        Directory.CreateDirectory(Path.Combine(bare, "Templates/Animation"));
        File.WriteAllText(Path.Combine(bare, "Templates/Animation/CarHits.clips"), $"<clips>{string.Concat(hits.Select(hit => $"<state name=\"{hit}\" />"))}</clips>");
        Directory.CreateDirectory(Path.Combine(bare, "Sounds"));
        // These are copied from the usual folder, and the copy throws if one is missing there.
        foreach (string sound in sounds) File.Copy(Path.Combine(usual, $"Sounds/{sound}.ogg"), Path.Combine(bare, $"Sounds/{sound}.ogg"));
        // Names with TaiHen get the trail by which EffectTests recognises tyre marks; the rest are
        // empty nodes.
        foreach (string effect in effects) Write("Effect/Effect_Car_" + effect, effect.Contains("TaiHen") ? "<ImprovedTrail />" : "");
    }

    void Write(string template, string inside)
    {
        string file = Path.Combine(bare, "Templates", template + ".xml");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, $"<node>{inside}</node>");
    }

    static string Tree(string above, params string[] paths)
    {
        // Builds from the innermost name outwards: "a/b" becomes node a holding node b holding the
        // inside. An empty path returns the inside as it is.
        string Nest(string path, string inside) =>
            path.Split('/', StringSplitOptions.RemoveEmptyEntries).Reverse().Aggregate(inside, (all, name) => $"<node name=\"{name}\">{all}</node>");
        // Paths aren't merged, so the four Parts/Wheel paths give four sibling nodes named Parts.
        return Nest(above, string.Concat(paths.Select(path => Nest(path, ""))));
    }

    public override void Dispose()
    {
        FreshStart.Run();
        // Assets must point elsewhere before the temporary folder is deleted.
        Assets.Folder = usual;
        Assets.Clear();
        Directory.Delete(bare, recursive: true);
        base.Dispose();
        GC.SuppressFinalize(this);
    }
}

using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.Json;

namespace Overdrift.Content;

/// <summary>
/// Makes what differs from car to car only by numbers: "EMBRA(2)" is the model "EMBRA" in the paint of its row in the shell table,
/// and "EMBRA_Effect" hangs flames and lights where the model has exhausts and lamps.
/// </summary>
static class CarTemplates
{
    /// <summary>What a car's model tells of itself in cars.json.</summary>
    public sealed record Model(string Folder, string Paint, string Accent, float[][] Exhausts, float[][] Headlights, float[][] Taillights);

    public static Model[] ReadModels(string contentFolder) =>
        JsonSerializer.Deserialize<Model[]>(File.ReadAllText(Path.Combine(contentFolder, "Models/Car/cars.json")), JsonSerializerOptions.Web)!;

    public static void Write(Workbook book, string contentFolder, string outputFolder)
    {
        var models = ReadModels(contentFolder);
        var shells = book.Rows<ModData>("Car/mod_shell").ToDictionary(shell => shell._modID);
        var folder = Path.Combine(outputFolder, "Templates/Car");
        foreach (var car in book.Rows<MountData>("Car/mount_data"))
        {
            Directory.CreateDirectory(Path.Combine(folder, car._prefab, "shell"));
            foreach (var shell in car._shellList.Select(id => shells[id]).Where(shell => ModelOf(shell._gamePrefab) != shell._gamePrefab))
                WritePainted(car, shell._gamePrefab, Color(shell._colorTwo, 0), Color(shell._colorTwo, 3));
            string model = ModelOf(shells[car._shellList[0]]._gamePrefab);
            for (int paint = 0; paint < SparePaint.All.Count; paint++)
                WritePainted(car, SparePaint.NameOf(model, paint), $"#{SparePaint.All[paint].Tint:X6}", $"#{SparePaint.All[paint].Accent:X6}");

            var points = models.First(model => model.Folder == car._prefab);
            File.WriteAllText(Path.Combine(folder, car._prefab + "_Effect.xml"), Points(car, points));
            File.WriteAllText(Path.Combine(folder, car._prefab + "_Effect_Garage.xml"), Lamps(car, points));
        }

        void WritePainted(MountData car, string name, string tint, string accent)
            => File.WriteAllText(Path.Combine(folder, car._prefab, "shell", name + ".xml"), Painted(car, name, tint, accent));
    }

    /// <summary>The model behind a shell's name.</summary>
    public static string ModelOf(string shell) => shell.LastIndexOf('(') is >= 0 and var version ? shell[..version] : shell;

    static string Painted(MountData car, string name, string tint, string accent) => $"""
        <node name="{name}" extends="Car/{car._prefab}/shell/{ModelOf(name)}">
          <PaintJob Tint="{InSun(tint)}" Accent="{accent}" />
        </node>

        """;

    /// <summary>What a colour card shows as white would be a white spot on the road: a car keeps its shape in full sun.</summary>
    static string InSun(string tint)
    {
        const float brightest = 0.78f;
        var color = TemplateReader.Vector4(tint);
        color *= 255 * MathF.Min(1, brightest / Vector4.Dot(color, new(0.3f, 0.59f, 0.11f, 0)));
        return Color([color.X, color.Y, color.Z], 0);
    }

    static string Color(List<float> values, int first) => $"#{(int)values[first]:X2}{(int)values[first + 1]:X2}{(int)values[first + 2]:X2}";

    /// <summary>On show a car's lamps glow towards who looks into them; nobody brakes.</summary>
    static string Lamps(MountData car, Model model)
    {
        string Glows(string template, float[][] places) => string.Concat(places.Select((place, i) => string.Create(CultureInfo.InvariantCulture,
            $"<node name=\"{i + 1}\" extends=\"Car/{template}\" position=\"{place[0]} {place[1]} {place[2]}\" />")));
        return $"""
            <node name="{car._prefab}_Effect_Garage" extends="Car/{car._prefab}_Effect">
              <node name="Carlight_L" active="false" /><node name="Carlight_R" active="false" />
              <node name="AlphaForward">{Glows("HeadGlow", model.Headlights)}</node>
              <node name="AlphaBack">{Glows("TailGlow", model.Taillights)}</node>
            </node>

            """;
    }

    static string Points(MountData car, Model model)
    {
        var text = new StringBuilder($"<node name=\"{car._prefab}_Effect\" extends=\"Car/Points\">\n");
        void Put(string name, float[] place) => text.Append(CultureInfo.InvariantCulture, $"  <node name=\"{name}\" position=\"{place[0]} {place[1]} {place[2]}\" />\n");

        // An electric car burns its nitro behind the lamps.
        var flames = model.Exhausts.Length > 0 ? model.Exhausts : model.Taillights;
        for (var i = 0; i < car._nosNum; i++) Put($"Nos{i + 1}", flames[i % flames.Length]);
        foreach (var (side, place) in new[] { ("L", model.Taillights[0]), ("R", model.Taillights[1]) })
        {
            Put("Carlight_" + side, place);
            Put(side == "L" ? "TuoWeiLight1" : "TuoWeiLight2", place);
            Put(side == "L" ? "TailFire1" : "TailFire2", place);
        }
        return text.Append("</node>\n").ToString();
    }
}

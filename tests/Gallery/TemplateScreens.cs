namespace Overdrift.Gallery;

/// <summary>Screens that are templates and nothing else: each file of Templates/UI/Gallery is a scene of its name.</summary>
static class TemplateScreens
{
    const string Place = "UI/Gallery";

    public static IEnumerable<string> All
    {
        get
        {
            string folder = Assets.FileOf($"Templates/{Place}");
            return Directory.Exists(folder) ? Directory.EnumerateFiles(folder, "*.xml").Select(f => Path.GetFileNameWithoutExtension(f)).Order() : [];
        }
    }

    public static void Show(string screen)
    {
        var root = new Node("Screen");
        root.Add(new Canvas());
        Assets.Create($"{Place}/{screen}", root);
    }
}

/*
 * Builds a page of buttons from the lobby, the gallery's scenes and the template screens. A click
 * waits for the end of the frame and then calls Open, which starts the scene and adds a kept node.
 * The WayBack on that node watches Escape and starts the page called Name in the same delayed way.
 */
namespace Overdrift.Gallery;

/// <summary>Lists all scenes by topic; each opens with a click, and Escape leads back here.</summary>
static class ScenesPage
{
    public const string Name = "Scenes";
    const int Columns = 6, Width = 168, Height = 44, Gap = 9, Heading = 30;

    public static void Build(NamedScenes scenes)
    {
        var board = new Board("Gallery");
        float top = 76;
        foreach (var topic in Topics())
        {
            board.Write(topic.Key, topic.Key, 42, top, 400, Heading, 17).Color = Colors.Parse("mist");
            top += Heading;
            int index = 0;
            foreach (string scene in topic)
            {
                var (row, column) = Math.DivRem(index++, Columns);
                board.Button(scene, 40 + column * (Width + Gap), top + row * (Height + Gap), Width, Height, () => Loop.AtFrameEnd(() => Open(scenes, scene)));
            }
            // Rounds the rows up: 7 scenes take (7 + 5) / 6 = 2 rows, so top moves by 2 * 53 + 6 =
            // 112.
            top += (index + Columns - 1) / Columns * (Height + Gap) + 6;
        }
    }

    /// <summary>
    /// GroupBy keeps topics in the order they first appear, so Racing comes first and begins with
    /// the lobby.
    /// </summary>
    static IEnumerable<IGrouping<string, string>> Topics() => new[] { (GalleryScene.Racing, NamedScenes.Lobby) }
        .Concat(GalleryScene.All.Select(scene => (scene.Topic, scene.Name)))
        .Concat(TemplateScreens.All.Select(screen => (GalleryScene.Widgets, screen)))
        .GroupBy(scene => scene.Item1, scene => scene.Item2);

    static void Open(NamedScenes scenes, string scene)
    {
        scenes.Start(scene);
        var way = new Node("WayBack");
        way.Keep();
        way.Add(new WayBack(scenes));
    }

    sealed class WayBack(NamedScenes scenes) : Component
    {
        public override void OnFrame()
        {
            if (Input.WasPressed(Key.Escape)) Loop.AtFrameEnd(() => scenes.Start(Name));
        }
    }
}

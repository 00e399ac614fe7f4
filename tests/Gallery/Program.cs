/*
 * Registers gallery scenes, template screens and a page that lists them under their names, then
 * leaves the choice to Host.Run, whose result becomes the exit code.
 */
namespace Overdrift.Gallery;

static class Program
{
    static int Main(string[] words)
    {
        TemplateReader.AddComponents(typeof(JumpBoard).Assembly);
        var scenes = new NamedScenes();
        foreach (var scene in GalleryScene.All) scenes.Add(scene.Name, scene.Build);
        foreach (string screen in TemplateScreens.All) scenes.Add(screen, () => TemplateScreens.Show(screen));
        scenes.Add(ScenesPage.Name, () => ScenesPage.Build(scenes));
        return Host.Run(words, scenes);
    }
}

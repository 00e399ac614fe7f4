namespace Overdrift.Gallery;

static class Program
{
    static int Main(string[] words)
    {
        var stage = new Stage(Launcher.Start);
        foreach (var scene in GalleryScene.All) stage.Add(scene.Name, scene.Build);
        foreach (string screen in TemplateScreens.All) stage.Add(screen, () => TemplateScreens.Show(screen));
        return Host.Run(words, stage, "Start");
    }
}

namespace Overdrift.Gallery;

static class Program
{
    static int Main(string[] words)
    {
        TemplateReader.AddComponents(typeof(JumpBoard).Assembly);
        var stage = new Stage();
        foreach (var scene in GalleryScene.All) stage.Add(scene.Name, scene.Build);
        foreach (string screen in TemplateScreens.All) stage.Add(screen, () => TemplateScreens.Show(screen));
        stage.Add(ScenesPage.Name, () => ScenesPage.Build(stage));
        return Host.Run(words, stage);
    }
}

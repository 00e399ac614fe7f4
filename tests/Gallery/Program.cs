namespace Overdrift.Gallery;

static class Program
{
    static int Main(string[] words)
    {
        var stage = new Stage(() => { });
        foreach (var scene in GalleryScene.All) stage.Add(scene.Name, scene.Build);
        return Host.Run(words, stage, "Start");
    }
}

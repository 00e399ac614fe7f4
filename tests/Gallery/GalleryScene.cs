namespace Overdrift.Gallery;

/// <summary>
/// One thing of the game that a person can play with and a script can drive. A new class below Scenes is all it takes:
/// it is listed under its own name, without "Scene".
/// </summary>
public abstract class GalleryScene
{
    public const string Racing = "Racing", World = "World", Widgets = "Widgets", Services = "Services";

    public string Name => GetType().Name.Replace("Scene", "");

    /// <summary>The heading that it is listed below.</summary>
    public virtual string Topic => Racing;

    /// <summary>Puts its nodes into the empty scene.</summary>
    public abstract void Build();

    public static IEnumerable<GalleryScene> All =>
        typeof(GalleryScene).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(GalleryScene)) && !t.IsAbstract)
            .Select(t => (GalleryScene)Activator.CreateInstance(t)!).OrderBy(s => s.Name);
}

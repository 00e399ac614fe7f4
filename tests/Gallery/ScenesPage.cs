namespace Overdrift.Gallery;

/// <summary>Lists all scenes; each opens with a click, and Escape leads back here.</summary>
static class ScenesPage
{
    public const string Name = "Scenes";
    const int Columns = 4, Width = 250, Height = 52, Gap = 12;

    public static void Build(Stage stage)
    {
        var board = new Board("Gallery");
        int index = 0;
        foreach (string scene in stage.Names.Where(n => n != Name))
        {
            float left = 40 + index % Columns * (Width + Gap), top = 88 + index / Columns * (Height + Gap);
            board.Button(scene, left, top, Width, Height, () => Loop.AtFrameEnd(() => Open(stage, scene)));
            index++;
        }
    }

    static void Open(Stage stage, string scene)
    {
        stage.Start(scene);
        var way = new Node("WayBack");
        way.Keep();
        way.Add(new WayBack(stage));
    }

    sealed class WayBack(Stage stage) : Component
    {
        public override void OnFrame()
        {
            if (Input.WasPressed(Key.Escape)) Loop.AtFrameEnd(() => stage.Start(Name));
        }
    }
}

namespace Overdrift.Gallery;

/// <summary>The makers' tools. Each bench has one at work; the panel on the right changes its fields meanwhile.</summary>
sealed class WorkbenchScene : GalleryScene
{
    public override string Topic => Services;

    public override void Build() => new Node("Benches").Add<Chooser>();

    sealed class Chooser : GuiBehaviour
    {
        const float Left = 40, Top = 586, Width = 112, Height = 42, Gap = 6;

        public override void OnStart() => Show(Benches.All[1].Build);

        protected override void OnGUI(DebugGui gui)
        {
            for (int i = 0; i < Benches.All.Length; i++)
            {
                var (name, build) = Benches.All[i];
                if (gui.Button(name, new(Left + i * (Width + Gap), Top, Width, Height))) Loop.AtFrameEnd(() => Show(build));
            }
        }

        /// <summary>All but the row of buttons makes room.</summary>
        void Show(Action build)
        {
            foreach (var old in Scenes.Root.Children.ToArray())
                if (old != Node && old.Name != "ChooserGui") old.Destroy();
            build();
        }
    }
}

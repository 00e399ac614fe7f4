/*
 * Writes the state of all input devices into one text, anew on every frame, and moves a dot to
 * where the pointer is. Build makes the text and the dot, and Watcher polls Input and updates
 * both.
 */
namespace Overdrift.Gallery;

/// <summary>Shows what keys, pointer, fingers and gamepad do.</summary>
sealed class InputScene : GalleryScene
{
    public override string Topic => Services;

    public override void Build()
    {
        var board = new Board("Input");
        var text = board.Write("State", "", 60, 90, 1000, 400, 24, TextAlign.TopLeft);
        text.Node.Add(new Watcher(text));
        board.Put("Pointer", 0, 0, 24, 24).Add(new Image { Sprite = Sprites.Find("i-dot") });
    }

    sealed class Watcher(Text text) : Component
    {
        Node pointer = null!;

        /// <summary>
        /// The dot is put on the board after the watcher is added, so it is looked up here and not
        /// on creation.
        /// </summary>
        public override void OnStart() => pointer = Scenes.Find("Screen/Pointer")!;

        public override void OnFrame()
        {
            // Nothing is filtered until the text below joins it.
            var keys = Enum.GetValues<Key>().Where(Input.IsDown);
            var buttons = Enum.GetValues<PadButton>().Where(Input.IsDown);
            text.text = $"""
                Keys     {string.Join("  ", keys)}
                Pointer  {Input.Pointer.X:0}, {Input.Pointer.Y:0} {(Input.PointerDown ? "down" : "")}
                Fingers  {string.Join("  ", Input.Fingers.Select(f => $"{f.Position.X:0}, {f.Position.Y:0}"))}
                Gamepad  {(Input.HasPad ? string.Join("  ", buttons) : "none")}
                Sticks   {string.Join("  ", Enum.GetValues<PadAxis>().Select(a => $"{Input.Axis(a):0.00}"))}
                """;
            // Screen coordinates become the parent's local ones, then shift by the parent's place
            // in the world.
            pointer.Position = pointer.Parent!.Matrix.Translation + new Vector3(Canvas.ToLocal(pointer.Parent, Input.Pointer), 0);
        }
    }
}

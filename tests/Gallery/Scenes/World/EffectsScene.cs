/*
 * Makes a button for each effect template in the folder, in order of file name. The buttons share
 * one carrier, which holds a single effect at a time at a point just above where the hidden car
 * stands. OnFrame moves it only while the shown effect has a trail.
 */
namespace Overdrift.Gallery;

/// <summary>Every effect by a button; those that leave a trail fly a circle.</summary>
sealed class EffectsScene : GalleryScene
{
    const string Folder = "Effect";

    public override string Topic => World;

    public override void Build()
    {
        var place = Board.Roadside();
        var car = place.Find("Car")!;
        car.Active = false;
        // The buttons take the left of the screen.
        place.Find("Eye")!.LocalAngles = new(7, 121, 0);
        var carrier = new Node("Carrier").Add(new Carrier(car.ToWorld(new(0, 0.7f, 0))));
        var board = new Board("Effects", overScene: true);
        int index = 0;
        foreach (string file in Directory.EnumerateFiles(Assets.FileOf($"Templates/{Folder}"), "*.xml").Order())
        {
            string effect = Path.GetFileNameWithoutExtension(file), name = effect.Replace("Effect_", "");
            // Eleven buttons fill a column: index 13 goes to column 1, row 2, at left 208 and top
            // 180.
            board.Button(name, 40 + index / 11 * 168, 84 + index % 11 * 48, 158, 42, () => carrier.Show($"{Folder}/{effect}"));
            index++;
        }
    }

    sealed class Carrier(Vector3 middle) : Component
    {
        const float Radius = 1.6f, TurnsPerSecond = 1.2f;

        Node? shown;
        bool flies;

        public override void OnCreated() => Node.Position = middle;

        public void Show(string effect)
        {
            shown?.Destroy();
            // A flight ends anywhere on the circle, and OnFrame does not move an effect without a
            // trail, so each starts from the middle.
            Node.Position = middle;
            shown = Assets.Create(effect, Node);
            flies = shown?.GetBelow<Trail>() != null;
        }

        public override void OnFrame()
        {
            // Tau turns rounds into radians; one round takes 1 / 1.2, about 0.83 seconds.
            var (x, z) = MathF.SinCos((float)Clock.Now * TurnsPerSecond * MathF.Tau);
            if (flies) Node.Position = middle + new Vector3(x, 0, z) * Radius;
        }
    }
}

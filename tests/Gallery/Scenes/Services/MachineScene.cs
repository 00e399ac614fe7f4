/*
 * Shows facts about the machine, read once when the scene is built, above rows that each try one
 * service. The time row is rewritten by Ticker on every frame; the others change when their button
 * is pressed or a web answer arrives.
 */
namespace Overdrift.Gallery;

/// <summary>What the game knows of the machine, and its services: time, preferences, the web, the microphone.</summary>
sealed class MachineScene : GalleryScene
{
    const string Presses = "galleryPresses";

    public override string Topic => Services;

    public override void Build()
    {
        var board = new Board("Machine");
        var graphics = Machine.Graphics;
        board.Write("Facts", $"""
            Processor   {Machine.Processor}, {Machine.Cores} × {Machine.Frequency:0.0} GHz
            Memory   {Machine.FreeMegaBytes} of {Machine.MegaBytes} MB free
            Disk   {Machine.DiskMegaBytes.Free} of {Machine.DiskMegaBytes.All} MB free
            Graphics   {graphics.Name}, {graphics.Version}
            Window   {Screen.Width} × {Screen.Height}
            Network   {(Machine.HasNetwork ? "yes" : "no")}
            Battery   {Machine.Battery:P0}
            """, 44, 84, 1050, 230, 19, TextAlign.TopLeft);

        var time = Row("Time", 330);
        time.Node.Add(new Ticker(time));
        // Flips the scale between 1 and 0; the time row shows game time beside real time for
        // comparison.
        board.Button("Freeze", 44, 326, 170, 48, () => Clock.Scale = 1 - Clock.Scale);

        var saved = Row("Saved", 394);
        saved.text = $"{Preferences.Number(Presses)}";
        board.Button("Save", 44, 390, 170, 48, () =>
        {
            Preferences.Set(Presses, Preferences.Number(Presses) + 1);
            // Read back from the preferences and not counted here, so the row shows what was
            // really stored.
            saved.text = $"{Preferences.Number(Presses)}";
        });

        var answer = Row("Answer", 458);
        board.Button("Web", 44, 454, 170, 48, () =>
        {
            answer.text = "…";
            // The dots stand until the request finishes; then a non-empty error takes precedence
            // over the size.
            WebRequest.Get("https://example.com/").Finished += page => answer.text = page.Error.Length > 0 ? page.Error : $"{page.Bytes.Length} bytes";
        });

        var speaker = new Node("Speaker").Add(new Voice());
        var heard = Row("Heard", 522);
        heard.text = Microphone.Devices.Count > 0 ? string.Join(", ", Microphone.Devices) : "There is no microphone.";
        // One button does both: the first press starts recording, the next ends it and plays the
        // result. Without a device, or if the start fails, the text stays as it was.
        board.Button("Record", 44, 518, 170, 48, () =>
        {
            const float longest = 10;
            const int rate = 8000;
            if (!Microphone.IsRecording)
            {
                if (Microphone.Devices.Count > 0 && Microphone.Start(Microphone.Devices[0], longest, rate)) heard.text = "Press again to hear it.";
                return;
            }
            speaker.Clip = Microphone.End();
            speaker.Play();
            // With no clip the length reads 0.0 s.
            heard.text = $"{speaker.Clip?.Seconds ?? 0:0.0} s";
        });

        Text Row(string name, float top) => board.Write(name, "", 240, top, 850, 40, 19);
    }

    sealed class Ticker(Text text) : Component
    {
        public override void OnFrame() => text.text = $"{Clock.Now:0.0} s of game, {Clock.RealNow:0.0} s in all";
    }
}

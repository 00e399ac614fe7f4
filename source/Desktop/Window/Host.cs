/*
 * Chooses from the command line how the program runs, and returns its exit code. Run prepares
 * culture, terminal and log, takes out the options, checks the content and then calls Play, Look,
 * Check or RunWithoutWindow. A Problem from any of them ends in Run's catch as a message and exit
 * code 1. Play also logs other exceptions and turns them into a Problem, which the other ways do
 * not.
 */
using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;

namespace Overdrift.Desktop;

/// <summary>Starts the program as its words ask: in a window, for scripts, or without any window.</summary>
public static class Host
{
    const string ShowAll = "--log", Developer = "--developer", Lessons = "--lessons";
    const int Width = 1280, Height = 720;

    const string Usage = """
        overdrift [SCENE]                     play
        overdrift --look FOLDER SCRIPT…       play scripts and put their pictures into the folder
        overdrift --first-picture SCENE       say how many seconds passed until the first picture, and end
        overdrift --check                     build every template and say what is wrong
        overdrift --headless SECONDS [SCENE]  run that much game time without a window, as fast as the machine can

        With --developer the lobby has buttons to try the platform's and the network's services; that game is saved apart from yours.
        With --lessons a new player is shown how to drive, buy and fit; that game is saved apart from yours too.
        With --log the terminal shows everything that the game notes, and not only what goes wrong.
        """;

    /// <summary>The process's exit code.</summary>
    public static int Run(string[] words, NamedScenes scenes)
    {
        // Numbers are read and written with a point whatever the system's language is; the
        // float.Parse for --headless relies on it.
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Terminal.Open();
        Log.ShowsAll = words.Contains(ShowAll);
        if (words.Contains(Developer)) (DebugConfig.ShowsTools, Launcher.Saves) = (true, "developer.json");
        // With both options this line comes last, so the game is saved in lessons.json.
        if (words.Contains(Lessons)) (GuideProcess.IsWanted, Launcher.Saves) = (true, "lessons.json");
        // Options may stand anywhere among the words. Without them the patterns below stay simple,
        // and a start with only --log still counts as one without words, in the catch too.
        words = [.. words.Where(static word => word is not (ShowAll or Developer or Lessons))];
        try
        {
            CheckFiles();
            // A scene's name may not begin with a dash, so a mistyped option or a surplus word
            // falls through to the usage text and exit code 1.
            return words switch
            {
                ["--look", var folder, .. var scripts] => Look(scenes, folder, scripts),
                ["--first-picture", var scene] => Play(scenes, scene, untilFirstPicture: true),
                ["--check"] => Check(scenes),
                ["--headless", var seconds, .. var scene] => RunWithoutWindow(scenes, float.Parse(seconds), scene.FirstOrDefault(NamedScenes.Game)),
                [] => Play(scenes, NamedScenes.Game),
                [[not '-', ..] and var scene] => Play(scenes, scene),
                _ => throw new Problem(Usage),
            };
        }
        catch (Exception e) when (e is Problem or FormatException)
        {
            // A FormatException comes, for one, from --headless with SECONDS that are no number.
            Console.Error.WriteLine(e.Message);
            // Whoever started the game from an icon sees no terminal.
            if (words is []) Window.Tell(e.Message);
            return 1;
        }
    }

    /// <summary>
    /// Throws at the first fault that the game cannot run with, before any window opens; a damaged
    /// file that is not needed only leaves a warning.
    /// </summary>
    static void CheckFiles()
    {
        if (!Directory.Exists(Assets.Folder)) throw new Problem($"The game's content is missing: {Assets.Folder} does not exist. ./play makes it.");
        foreach (string file in Checksums.FindDamaged(Assets.Folder))
        {
            if (Checksums.IsNeeded(file)) throw new Problem($"A file of the game is damaged: {file}. ./play makes it anew; a game without ./play must be installed again.");
            Log.Warning($"{file} is damaged: the game goes on without it");
        }
        if (FontFace.Problem is { } font) throw new Problem(font);
    }

    static int Play(NamedScenes scenes, string scene, bool untilFirstPicture = false)
    {
        // Declared outside the try, the log is still open in the catch, when PlayInWindow has
        // already disposed its speaker and window.
        using var log = new LogFile();
        try { return PlayInWindow(scenes, scene, untilFirstPicture); }
        // Such as a graphics driver that refuses something.
        catch (Exception e) when (e is not Problem)
        {
            Log.Exception("The game had to end", e);
            throw new Problem($"The game had to end: {e.Message}\n\n{PlayerFiles.PathOf(LogFile.Name)} tells more.");
        }
    }

    static int PlayInWindow(NamedScenes scenes, string scene, bool untilFirstPicture)
    {
        // The using variables go in reverse order: first the signal handlers, then the speaker,
        // and the window last.
        using var window = new Window(Width, Height);
        window.FitScreen();
        var renderer = NewRenderer(Quality.Choose());
        using var speaker = new Speaker();
        // Speaker.Open returns at once if a stream is open or the sound server plays, so it may be
        // called for every device that appears.
        window.SoundDeviceAdded += speaker.Open;
        scenes.Start(scene);
        var player = new Player(window, renderer);
        if (untilFirstPicture) player.Shown += _ =>
        {
            // Counted from the start of the process, so the time to load the runtime and to check
            // the files is included.
            Console.WriteLine((DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds);
            Loop.AskToQuit();
        };
        // Who ends the game from outside, as a terminal or a system that shuts down, loses nothing either.
        using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Quit);
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Quit);
        using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Quit);
        player.Run(speaker);
        return 0;
    }

    /// <summary>
    /// Cancel keeps the signal from ending the process on the spot. The handler runs beside the
    /// game's own thread, so it only asks the loop to quit, and PlayInWindow can then dispose what
    /// it holds.
    /// </summary>
    static void Quit(PosixSignalContext signal)
    {
        signal.Cancel = true;
        Loop.AskToQuit();
    }

    /// <summary>
    /// Play and Look share this, so a script's pictures have the same interface pass as the game;
    /// only the grade differs, chosen by Quality in one and High in the other.
    /// </summary>
    public static Renderer NewRenderer(Grade grade)
    {
        Sprites.ReadAhead();
        var renderer = new Renderer(grade);
        renderer.DrawInterface += new InterfacePass().Draw;
        return renderer;
    }

    static int Look(NamedScenes scenes, string folder, string[] scripts)
    {
        using var window = new Window(Width, Height);
        // Pictures to judge by: here nobody waits for the next one, and nothing is left out for a slow machine.
        Machine.Graphics = ("", "", "", 0);
        using var look = new Look(window, NewRenderer(Grade.High), scenes, folder);
        // Count is what plays the scripts, in their order, and one that stops does not keep the
        // next from running. If 2 of 5 stop, the line below says 3 played and 2 stopped, and the
        // exit code is 1.
        int failed = scripts.Count(script => !look.Play(script));
        Console.WriteLine($"Scripts played: {scripts.Length - failed}, stopped: {failed}");
        return failed == 0 ? 0 : 1;
    }

    /// <summary>
    /// Needs no window. Each fault gets a line on the error stream, and a single one is enough for
    /// exit code 1.
    /// </summary>
    static int Check(NamedScenes scenes)
    {
        scenes.Clear();
        TemplateReader.AddComponents(typeof(Launcher).Assembly);
        var faults = TemplateChecker.FindFaults();
        foreach (string fault in faults) Console.Error.WriteLine($"content/Templates/{fault}");
        return faults.Count == 0 ? 0 : 1;
    }

    /// <summary>
    /// Creates no window, renderer or speaker. The seconds are game time, so the run may take less
    /// by the clock.
    /// </summary>
    static int RunWithoutWindow(NamedScenes scenes, float seconds, string scene)
    {
        scenes.Start(scene);
        Loop.RunSeconds(seconds);
        Loop.Quit();
        return 0;
    }
}

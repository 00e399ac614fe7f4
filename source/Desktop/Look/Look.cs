using System.Globalization;
using System.Numerics;

namespace Overdrift.Desktop;

/// <summary>
/// Plays scripts in the real window, on the game's own clock: a race takes as long as the machine needs to
/// simulate it, and only the pictures that are taken get drawn. tests/Looks/README.md lists the steps.
/// </summary>
sealed class Look(Window window, Renderer renderer, NamedScenes scenes, string folder) : IDisposable
{
    const float Patience = 20;

    readonly Hands hands = new();
    readonly PadSteps pad = new();
    /// <summary>Draws each frame, as a fast machine does, and cheaply; null where only pictures are drawn.</summary>
    Player? player;
    readonly string ownFiles = Path.Combine(Path.GetTempPath(), $"overdrift-look-{Environment.ProcessId}");
    int number;
    string script = "", line = "", fault = "";
    Recording? recording;
    /// <summary>The world's time, which passes as the game's does.</summary>
    DateTime date;

    /// <summary>True when every step could be done and nothing went wrong meanwhile.</summary>
    public bool Play(string file)
    {
        Clock.FollowsFrames = true;
        Window.FollowScreen(false);
        fault = "";
        date = DateTime.UtcNow;
        DateTimeUtil.Clock = () => date;
        Log.Written += Note;
        (script, number) = (Path.GetFullPath(file), 0);
        try
        {
            scenes.Clear();
            NewPlayer();
            foreach (string text in File.ReadLines(file))
            {
                number++;
                line = text.Trim();
                if (line.Length > 0 && line[0] != '#') Do(Words(line));
            }
            if (fault.Length > 0) throw new StepFailed("");
            return true;
        }
        catch (Exception e) when (e is StepFailed or Problem or FormatException or IOException or IndexOutOfRangeException)
        {
            string why = e is IndexOutOfRangeException ? "a word is missing" : e.Message;
            if (why.Length > 0) Console.Error.WriteLine($"{file}:{number}: {line}: {why}");
            if (fault.Length > 0) Console.Error.WriteLine($"{file}:{fault}");
            return false;
        }
        finally
        {
            Log.Written -= Note;
            recording?.Dispose();
            recording = null;
            pad.Pad.PullOut();
            player = null;
            Camera.Painter = renderer;
            Loop.Quit();
            DateTimeUtil.Clock = static () => DateTime.UtcNow;
        }
    }

    /// <summary>Scripts never see or touch the files of whoever plays here.</summary>
    void NewPlayer()
    {
        Preferences.Open(null);
        PlayerFiles.Folder = ownFiles;
        if (Directory.Exists(ownFiles)) Directory.Delete(ownFiles, true);
    }

    void Note(Log.Level level, string text, string trace)
    {
        if (level >= Log.Level.Error && fault.Length == 0) fault = $"{number}: {line}: the game reported: {text}";
    }

    /// <summary>Words are parted by blanks; "quotes" hold one together.</summary>
    static string[] Words(string line) =>
        [.. line.Split('"').SelectMany((part, i) => i % 2 == 1 ? [part] : part.Split(' ', StringSplitOptions.RemoveEmptyEntries))];

    void Do(string[] words)
    {
        switch (words[0])
        {
            case "scene":
                scenes.Start(words[1]);
                // Who races and how it goes is the same each time.
                RandomUtil.Repeat(words.Length > 2 ? int.Parse(words[2]) : 1);
                Frames(2);
                break;
            case "player": TakePlayer(words[1]); break;
            case "draw": player = new(window, Host.NewRenderer(Grade.Least)); break;
            case "size": window.Resize(int.Parse(words[1]), int.Parse(words[2])); Frames(1); break;
            case "wait": Wait(words); break;
            case "press": PressNode(words[1]); break;
            case "click": Click(new(Number(words[1]), Number(words[2]))); break;
            case "drag": Drag(words); break;
            case "scroll": Hands.Scroll(new(0, Number(words[1]))); Frames(1); break;
            case "hold": foreach (string key in words.AsSpan(1)) hands.Press(KeyNamed(key)); Frames(1); break;
            case "release": foreach (string key in words.AsSpan(1)) hands.Release(KeyNamed(key)); Frames(1); break;
            case "tap":
                foreach (string key in words.AsSpan(1)) { hands.Press(KeyNamed(key)); hands.Release(KeyNamed(key)); Frames(3); }
                break;
            case "pad": pad.Do(words, Frames); break;
            case "aim": Aim(words[1]); break;
            case "crawl": FocusCrawler.Crawl(way => pad.Do(["pad", way], Frames)); break;
            case "type": hands.Type(words[1]); Frames(2); break;
            case "drive":
                var driver = Scenes.FindAll<DrivingKeys>().FirstOrDefault() ?? DrivingKeys.Lay();
                (driver.Drives, driver.Pad) = (words is not [_, "off"], words is [_, "pad"] ? pad.Pad : null);
                break;
            case "date": date = Date(words); break;
            case "minimise": Loop.Pause(true); break;
            case "restore": Loop.Pause(false); Frames(1); break;
            case "quit": Loop.Quit(); break;
            case "picture" when words.Length > 2: SavePicture(words[1], words[2]); break;
            case "picture": TakePicture(words[1]); break;
            case "record":
                recording?.Dispose();
                recording = words[1] == "off" ? null : new(Path.Combine(folder, words[1] + ".wav"), words[2..]);
                break;
            case "print": Console.WriteLine($"{words[1]} = {Value.Text(Value.Read(words[1]))}"); break;
            case "tree": PrintTree(words.Length > 1 ? words[1] : null); break;
            default: throw new StepFailed("there is no such step");
        }
    }

    /// <summary>The next game goes on from these saves, named from the script's folder.</summary>
    void TakePlayer(string saves)
    {
        Directory.CreateDirectory(PlayerFiles.Folder);
        File.Copy(Path.Combine(Path.GetDirectoryName(script)!, saves), PlayerFiles.PathOf(Launcher.Saves!), true);
    }

    /// <summary>date 2027-03-01 23:59 | date +1: so many days later.</summary>
    DateTime Date(string[] words) => words[1][0] == '+'
        ? date.AddDays(Number(words[1]))
        : DateTime.Parse(string.Join(' ', words.AsSpan(1)), CultureInfo.InvariantCulture, DateTimeStyles.AssumeLocal | DateTimeStyles.AdjustToUniversal);

    static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);

    /// <summary>A digit means its key, not the key of that number.</summary>
    static Key KeyNamed(string word) => Enum.TryParse(char.IsDigit(word[0]) ? "Digit" + word : word, true, out Key key) ? key : throw new StepFailed($"there is no key {word}");

    /// <summary>The game waits for a picture that is taken for it.</summary>
    bool IsPictureAwaited => renderer.IsBlurAwaited || Camera.All.Any(c => c.Running && c.Target is { Drawn: false });

    void Frames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            window.ReadEvents();
            if (player != null) PlayAndDraw(player);
            else
            {
                Loop.Frame();
                if (IsPictureAwaited) renderer.Draw(Screen.Width, Screen.Height);
                Loop.EndFrame();
            }
            date = date.AddSeconds(Clock.FrameTime);
        }
    }

    /// <summary>By the window's own loop. What is thrown here would have ended the game.</summary>
    static void PlayAndDraw(Player player)
    {
        try { player.Play(Clock.FrameTime); }
        catch (Exception e) { throw new StepFailed($"the game ended: {e}"); }
    }

    /// <summary>wait 2 s | wait 5 frames | wait NODE | wait no NODE | wait VALUE = TEXT; the last three also "within 60".</summary>
    void Wait(string[] words)
    {
        if (words.Length == 3 && words[2] is "s" or "frames")
        {
            Frames((int)MathF.Round(Number(words[1]) * (words[2] == "s" ? 1 / Clock.FrameTime : 1)));
            return;
        }
        float patience = Patience;
        if (words.Length > 3 && words[^2] == "within") (patience, words) = (Number(words[^1]), words[..^2]);
        Func<bool> done = words switch
        {
            [_, "no", var node] => () => LookTree.FindShown(node) == null,
            [_, var node] => () => LookTree.FindShown(node) != null,
            [_, var value, "=" or "!=" or ">" or "<" or "has", var wanted] => () => Value.Holds(value, words[2], wanted),
            _ => throw new StepFailed("nothing to wait for"),
        };
        for (double end = Clock.UnscaledNow + patience; !done(); Frames(1))
            if (Clock.UnscaledNow > end) throw new StepFailed($"did not happen within {patience} s{(words.Length == 4 ? $"; it is {Value.Text(Value.Read(words[1]))}" : "")}");
    }

    Node WaitForNode(string path)
    {
        for (double end = Clock.UnscaledNow + Patience; ; Frames(1))
        {
            if (LookTree.FindShown(path) is { } node) return node;
            if (Clock.UnscaledNow > end) throw new StepFailed($"no node {path} is shown");
        }
    }

    void PressNode(string path)
    {
        WaitForNode(path);
        Click(PlaceOf(path));
    }

    /// <summary>The frame of keys and gamepad goes there.</summary>
    void Aim(string path)
    {
        var control = WaitForNode(path).Walk().Select(static node => node.Get<Control>()).FirstOrDefault(static one => one is { Reachable: true });
        Focus.Choose(control ?? throw new StepFailed($"there is nothing to press in {path}"));
        Frames(1);
    }

    static Vector2 PlaceOf(string path) =>
        LookTree.PlaceOf(LookTree.FindShown(path) ?? throw new StepFailed($"no node {path} is shown")) ?? throw new StepFailed($"{path} is out of sight");

    void Click(Vector2 place)
    {
        hands.MoveTo(place);
        Frames(1);
        hands.PressPointer();
        Frames(3);
        hands.ReleasePointer();
        Frames(2);
    }

    /// <summary>drag NODE X Y: takes it that many pixels along in a third of a second.</summary>
    void Drag(string[] words)
    {
        const int steps = 20;
        var start = PlaceOf(words[1]);
        var way = new Vector2(Number(words[2]), Number(words[3]));
        hands.MoveTo(start);
        Frames(1);
        hands.PressPointer();
        for (int i = 1; i <= steps; i++)
        {
            Frames(1);
            hands.MoveTo(start + way * i / steps);
        }
        Frames(2);
        hands.ReleasePointer();
        Frames(2);
    }

    void TakePicture(string name)
    {
        window.ReadEvents();
        Loop.Frame();
        renderer.Draw(Screen.Width, Screen.Height);
        Snapshot.Save(Path.Combine(folder, name + ".png"), Screen.Width, Screen.Height);
        Loop.EndFrame();
        window.Show();
    }

    /// <summary>What a node shows, by itself and as large as it was made.</summary>
    void SavePicture(string name, string path)
    {
        var picture = (LookTree.Find(path) ?? throw new StepFailed($"there is no node {path}")).Get<Image>()?.Shown?.Page ?? throw new StepFailed($"{path} shows no picture");
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(Path.Combine(folder, name + ".png"), picture.ToPng());
    }

    static void PrintTree(string? path)
    {
        var nodes = path == null ? Scenes.Everything() : (LookTree.Find(path) ?? throw new StepFailed($"there is no node {path}")).Walk();
        foreach (var node in nodes)
            Console.WriteLine($"{node.Path}{(node.ActiveInTree ? "" : " (hidden)")} {string.Join(' ', node.Components.Select(c => c.GetType().Name))}");
    }

    public void Dispose()
    {
        hands.Dispose();
        Preferences.Open(null);
        if (Directory.Exists(ownFiles)) Directory.Delete(ownFiles, true);
    }
}

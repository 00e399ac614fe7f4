using System.Globalization;
using System.Numerics;

namespace Overdrift.Desktop;

/// <summary>
/// Plays scripts in the real window, on the game's own clock: a race takes as long as the machine needs to
/// simulate it, and only the pictures that are taken get drawn. tests/Looks/README.md lists the steps.
/// </summary>
sealed class Look(Window window, Renderer renderer, Stage stage, string folder) : IDisposable
{
    const float Patience = 20;

    readonly Hands hands = new();
    readonly SofaPad pad = new();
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
            stage.Clear();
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
                stage.Start(words[1]);
                // Who races and how it goes is the same each time.
                RandomUtil.Repeat(words.Length > 2 ? int.Parse(words[2]) : 1);
                Frames(2);
                break;
            case "player": TakePlayer(words[1]); break;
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
            case "pad": Pad(words); break;
            case "focus": Console.WriteLine($"   focus: {Focus.Current?.Node.Path ?? "none"}{(Focus.Current is { Reachable: false } ? "  NOT REACHABLE" : "")}   selected: {Touches.Selected?.Path ?? "-"}"); break;
            case "walk": Walk(words); break;
            case "crawl": Crawl(words.Length > 1 ? int.Parse(words[1]) : 12); break;
            case "aim": Aim(words[1]); break;
            case "say": Console.WriteLine("## " + string.Join(' ', words.AsSpan(1))); break;
            case "type": hands.Type(words[1]); Frames(2); break;
            case "drive": (Scenes.FindAll<DrivingKeys>().FirstOrDefault() ?? DrivingKeys.Lay()).Drives = words.Length == 1; break;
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

    /// <summary>pad in | out | BUTTON… (taps) | hold BUTTON… | release BUTTON… | stick X Y | trigger L R</summary>
    void Pad(string[] words)
    {
        switch (words[1])
        {
            case "drives": DrivingKeys.Pad = pad; Do(["drive"]); break;
            case "in": pad.PlugIn(); Frames(3); break;
            case "out": pad.PullOut(); Frames(3); break;
            case "hold": foreach (string b in words.AsSpan(2)) pad.Set(Enum.Parse<PadButton>(b, true), true); Frames(1); break;
            case "release": foreach (string b in words.AsSpan(2)) pad.Set(Enum.Parse<PadButton>(b, true), false); Frames(1); break;
            case "stick": pad.Move(PadAxis.LeftX, Number(words[2])); pad.Move(PadAxis.LeftY, Number(words[3])); Frames(1); break;
            case "trigger": pad.Move(PadAxis.LeftTrigger, Number(words[2]) * 2 - 1); pad.Move(PadAxis.RightTrigger, Number(words[3]) * 2 - 1); Frames(1); break;
            default:
                foreach (string b in words.AsSpan(1))
                {
                    var button = Enum.Parse<PadButton>(b, true);
                    pad.Set(button, true);
                    Frames(4);
                    pad.Set(button, false);
                    Frames(4);
                }
                break;
        }
    }

    static readonly System.Reflection.PropertyInfo current = typeof(Focus).GetProperty("Current")!;

    /// <summary>As if the player had walked there, and presses the lowest button.</summary>
    void Aim(string path)
    {
        for (double end = Clock.UnscaledNow + Patience; LookTree.FindShown(path) == null; Frames(1))
            if (Clock.UnscaledNow > end) throw new StepFailed($"no node {path} is shown");
        var node = LookTree.FindShown(path)!;
        var c = node.Walk().Select(n => n.Get<Control>()).FirstOrDefault(x => x != null && x is not ScrollView) ?? throw new StepFailed("no control there");
        current.SetValue(null, c);
        Frames(2);
        Pad(["pad", "South"]);
    }

    static string Short(Control? c) => c == null ? "none" : string.Join('/', c.Node.Path.Split('/')[^Math.Min(3, c.Node.Path.Count(x => x == '/') + 1)..]);

    /// <summary>From the framed control on: which controls can be walked to at all, and which are shown but can't.</summary>
    void Crawl(int frames)
    {
        var seen = new List<Control>();
        var open = new Queue<Control>();
        if (Focus.Current == null) { Pad(["pad", "Down"]); Frames(frames); }
        if (Focus.Current is not { } first) { Console.WriteLine("   crawl: nothing takes the frame"); return; }
        seen.Add(first); open.Enqueue(first);
        while (open.TryDequeue(out var from) && seen.Count < 80)
        {
            string text = "";
            foreach (string way in new[] { "Left", "Right", "Up", "Down" })
            {
                if (!from.Node.Alive || !from.Node.ActiveInTree) { text += $"  {way}: (gone)"; continue; }
                current.SetValue(null, from);
                Pad(["pad", way]);
                Frames(frames);
                var to = Focus.Current;
                text += $"  {way}: {(to == from ? "·" : Short(to))}{(to is { Reachable: false } ? " (HIDDEN)" : "")}";
                if (to != null && !seen.Contains(to)) { seen.Add(to); open.Enqueue(to); }
            }
            var at = from.Node.Alive ? LookTree.PlaceOf(from.Node) ?? default : default;
            Console.WriteLine($"   {Short(from)} ({at.X:0},{at.Y:0}){text}");
        }
        foreach (var node in Scenes.Everything())
            if (node.ActiveInTree && node.Get<Control>() is { Enabled: true, Reachable: true } c and not (ScrollView or Scrollbar) && !seen.Contains(c))
                Console.WriteLine($"   !! never reached: {c.Node.Path} {LookTree.PlaceOf(c.Node)}");
    }

    /// <summary>walk WAY…: taps these and says each time where the frame is (d = pad, k = keys before).</summary>
    void Walk(string[] words)
    {
        bool keys = words[1] == "keys";
        foreach (string way in words.AsSpan(keys ? 2 : 1))
        {
            if (keys) { hands.Press(KeyNamed(way)); Frames(4); hands.Release(KeyNamed(way)); Frames(4); }
            else Pad(["pad", way]);
            Frames(10);
            var at = Focus.Current is { } c ? LookTree.PlaceOf(c.Node) ?? default : default;
            Console.WriteLine($"   {way,-6} -> {Focus.Current?.Node.Path ?? "none"} ({at.X:0},{at.Y:0}){(Focus.Current is { Reachable: false } ? "  NOT REACHABLE" : "")}{(Touches.Selected != null ? "  types in " + Touches.Selected.Name : "")}");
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

    static Key KeyNamed(string word) => Enum.TryParse(word, true, out Key key) ? key : throw new StepFailed($"there is no key {word}");

    /// <summary>The game waits for a picture that is taken for it.</summary>
    bool IsPictureAwaited => renderer.IsBlurAwaited || Camera.All.Any(c => c.Running && c.Target is { Drawn: false });

    void Frames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            window.ReadEvents();
            Loop.Frame();
            if (IsPictureAwaited) renderer.Draw(Screen.Width, Screen.Height);
            Loop.EndFrame();
            date = date.AddSeconds(Clock.FrameTime);
        }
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

    void PressNode(string path)
    {
        for (double end = Clock.UnscaledNow + Patience; LookTree.FindShown(path) == null; Frames(1))
            if (Clock.UnscaledNow > end) throw new StepFailed($"no node {path} is shown");
        Click(PlaceOf(path));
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
        pad.Dispose();
        Preferences.Open(null);
        if (Directory.Exists(ownFiles)) Directory.Delete(ownFiles, true);
    }
}

/*
 * Carries out written moves in the running game and checks after each that the game is still in
 * order. Begin lays out the saves and starts the game; Do reads one move, feeds the input and runs
 * frames, and then Look checks for logged errors, lost goods, unpaid money, a screen with nothing
 * to press and wrong displays. What is wrong is thrown as a Fault. Frames is where game time
 * passes, so date and Frame go forward together. Quit and kill go to Restart instead, which
 * compares the state before and after.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Overdrift.Tools;

/// <summary>
/// The kind stands before the colon, and Play decides by it whether a stretch ends. A message of
/// LOST: lost car 12 has the signature LOST: lost car N.
/// </summary>
sealed class Fault(string kind, string text) : Exception($"{kind}: {text}")
{
    /// <summary>Without numbers: the same fault elsewhere is the same fault.</summary>
    public string Signature { get; } = Regex.Replace($"{kind}: {text}", @"\d+", "N");
}

/// <summary>Where a stretch of play began; with its moves it can be played again.</summary>
sealed record Beginning(string Kind, int Luck, DateTime Date, Dictionary<string, byte[]> Files);

/// <summary>Does moves that are written as words, and looks after each whether all is well.</summary>
sealed partial class RestlessPlayer(string kind, Action<int>? draw = null)
{
    /// <summary>
    /// Seconds of game time. Start turns WayHome into frames at 60 a second, which makes 18000.
    /// </summary>
    const float Patience = 20, WayHome = 300;
    const int LoginFrames = 30;

    /// <summary>
    /// The game's calendar: DateTimeUtil reads it through Start, Frames moves it on, and the date
    /// move makes it jump.
    /// </summary>
    DateTime date = new(2026, 12, 25, 4, 0, 0, DateTimeKind.Utc);
    /// <summary>
    /// Filled by Note while the game runs and emptied by Raise; both hold the lock.
    /// </summary>
    readonly List<Fault> faults = [];
    readonly HashSet<string> mild = [];
    readonly DrawList list = new();
    DrivingKeys? hand;

    public Purse Purse { get; } = new();
    public DateTime Date => date;
    public long Frame { get; private set; }
    public HashSet<string> Warnings => mild;
    /// <summary>Something was pressed on the way into the lobby.</summary>
    bool hasGoneOn;
    /// <summary>Nobody may be asked to come home in a lesson.</summary>
    public bool IsFree => kind != "lessons";

    static EntityManager state => EntityManager.Instance;
    static bool races => LogicSceneManager.Instance._type == ScenceType.Race;

    /// <summary>Saves, and the key without which a server lets nobody back in.</summary>
    public static Dictionary<string, byte[]> Files()
        => Directory.Exists(PlayerFiles.Folder) ? Directory.GetFiles(PlayerFiles.Folder).Where(static f => f.EndsWith(".json") || Path.GetFileName(f) == "key").ToDictionary(static f => Path.GetFileName(f), File.ReadAllBytes) : [];

    public void Begin(Beginning from)
    {
        // The order matters: the folder is emptied before the saves are written, and the server's
        // addresses go into it after that, but before the game starts.
        Preferences.Open(null);
        if (Directory.Exists(PlayerFiles.Folder)) Directory.Delete(PlayerFiles.Folder, true);
        Directory.CreateDirectory(PlayerFiles.Folder);
        foreach (var (name, bytes) in from.Files) File.WriteAllBytes(PlayerFiles.PathOf(name), bytes);
        if (kind == "online") PlayServer.Open();
        date = from.Date;
        // Begin runs many times for one player; taking Note off first keeps a log line from being
        // noted twice.
        Log.Written -= Note;
        Log.Written += Note;
        Start(from.Luck);
        Purse.Begin();
    }

    void Note(Log.Level level, string text, string trace)
    {
        if (level < Log.Level.Error)
        {
            if (level == Log.Level.Warning) mild.Add(Regex.Replace(text, @"\d+", "N"));
            return;
        }
        string at = trace.Split('\n').FirstOrDefault(static l => l.Contains("Overdrift")) is { } line ? Regex.Replace(line.Trim(), @" in .*/", " ") : "";
        lock (faults) faults.Add(new("ERROR", $"{text.Split('\n')[0]} {at}"));
    }

    void Start(int luck)
    {
        // Reads the saves as they lie in the folder, so Restart can call this without Begin. The
        // clock and the choice of save file must be set before the launcher runs.
        Loop.Reset();
        FreshStart.Run();
        DateTimeUtil.Clock = () => date;
        Launcher.Saves = kind switch { "lessons" => "lessons.json", "developer" => "developer.json", _ => "player.json" };
        (DebugConfig.ShowsTools, GuideProcess.IsWanted) = (kind == "developer", kind == "lessons");
        // One luck in ten, such as 419, takes the full way in; the others start in the lobby.
        if (luck % 10 == 9) Launcher.Start();
        else Launcher.StartInLobby();
        RandomUtil.Repeat(luck);
        (hand, hasGoneOn) = (null, false);
        Frames(3);
        for (int i = 0; i < 60 * WayHome && !IsIn; i++)
        {
            // LogIn has run these frames itself, so they count towards the limit.
            if (LogIn()) i += LoginFrames;
            // A lesson may go on elsewhere, and shows what to press.
            else if (i % 30 == 29 && Eyes.Reachable() is { Count: > 0 } all)
            {
                // Once in 30 frames, each time the next control in the list: frame 29 presses the
                // first, frame 59 the second.
                Touches.Click(all[i / 30 % all.Count].Control.Node);
                hasGoneOn = true;
            }
            Frames(1);
        }
        if (!IsIn) throw new Fault("STUCK", $"the game doesn't start: {Where()} {string.Join(' ', Eyes.Reachable().Select(static one => one.Control.Node.Name))}");
    }

    /// <summary>In the lobby; or where friends still wait for the player.</summary>
    static bool IsIn => state._mountEntity != null && (LookTree.FindShown("MainView") ?? LookTree.FindShown("RoomView") ?? LookTree.FindShown("RacingView")) != null;

    /// <summary>
    /// Real time spent in frames outside and inside races, summed over all players of the process.
    /// </summary>
    public static readonly System.Diagnostics.Stopwatch Framing = new(), Racing = new();
    public int Restarts { get; private set; }
    public int Compared { get; private set; }

    /// <summary>On the login screen; false elsewhere.</summary>
    bool LogIn()
    {
        // When the button is covered, one step back is made and the caller tries again. A name
        // that is already in the field stays.
        if (LookTree.FindShown("AuthView/UserName") is not { } field) return false;
        if (LookTree.FindShown("AuthView/Normal")!.Get<Button>() is { Reachable: true } button)
        {
            if (string.IsNullOrWhiteSpace(field.Get<InputField>()!.text)) field.Get<InputField>()!.text = PlayServer.Name;
            Touches.Click(button.Node);
        }
        else BackKey.goBack();   // the list of names lies over it
        Frames(LoginFrames);
        return true;
    }

    void Frames(int count)
    {
        // Chosen once for the whole batch, so frames after a change of scene still count for the
        // old one.
        var watch = races ? Racing : Framing;
        watch.Start();
        for (int i = 0; i < count; i++)
        {
            // Game step, drawing and end of frame keep this order. The draw list is built even
            // without a window, in each frame while something has the focus and otherwise in every
            // 20th, to bring out drawing errors at less cost.
            Loop.Frame();
            // What can't be drawn ends the game.
            if (Focus.Current != null || Frame % 20 == 0)
                try { list.Build(); }
                catch (Exception e) when (e is not Fault) { Note(Log.Level.Exception, $"CRASH while drawing: {e.GetType().Name}: {e.Message}", e.StackTrace ?? ""); }
            draw?.Invoke((int)Frame);
            Loop.EndFrame();
            date = date.AddSeconds(Clock.FrameTime);
            Frame++;
            // Sockets need real time.
            if (kind == "online") Thread.Sleep(3);
        }
        watch.Stop();
    }

    static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);

    /// <summary>
    /// Names are those of Eyes.Reachable, with their number. Null when the control isn't there now;
    /// the moves then only wait, so a trail with steps taken out can still run.
    /// </summary>
    Control? Find(string name) => Eyes.Reachable().Find(one => one.Name == name).Control;

    static Vector2 Middle(Control control) => Canvas.ToScreen(control.Node, (control.Rect.Low + control.Rect.High) / 2);
    /// <summary>
    /// Fractions of the screen, so a move fits any size: 0.5 of a width of 1136 is 568. Negative
    /// ones serve as the way of a drag.
    /// </summary>
    static Vector2 Place(string x, string y) => new(Number(x) * Screen.Width, Number(y) * Screen.Height);

    void Click(Vector2 at, int held)
    {
        // The pointer rests a frame before the press, and the press lasts at least one, so the
        // game sees each step by itself. After the release the caller must run the frames.
        Input.MovePointer(at);
        Frames(1);
        Input.PressPointer();
        Frames(Math.Max(1, held));
        Input.ReleasePointer();
    }

    void Tap(PadButton button)
    {
        Input.Press(button);
        Frames(2);
        Input.Release(button);
        Frames(1);
    }

    /// <summary>
    /// The node that is hit may be a label or picture within a button, so the search goes up to the
    /// nearest control.
    /// </summary>
    static Control? Under(Vector2 at)
    {
        for (var hit = Touches.NodeAt(at); hit != null; hit = hit.Parent)
            if (hit.Get<Control>() is { } control) return control;
        return null;
    }

    /// <summary>
    /// Lesson and step as of the last move, empty when there is none; lessonSince is the time when
    /// they last changed.
    /// </summary>
    string lesson = "";
    double lessonSince;

    /// <summary>Whoever presses all that can be pressed gets on in a lesson.</summary>
    void Learn()
    {
        // The clock starts anew whenever the step changes or no lesson runs. After 240 seconds of
        // game time on one step, everything reachable is pressed in up to six rounds, and only if
        // the step still stands is it a TRAP.
        var guide = state._guideEntity;
        string now = BusinessManager.Instance._guideBiz.isHasGuide() && !races ? $"{guide._curGuide?._guideId} {guide._curStepId}" : "";
        if (now != lesson || now == "") (lesson, lessonSince) = (now, Clock.UnscaledNow);
        if (Clock.UnscaledNow - lessonSince < 240) return;
        for (int round = 0; round < 6; round++)
            foreach (var (_, control) in Eyes.Reachable())
            {
                // The list was made before the earlier presses, which may have covered or closed
                // this control.
                if (IsQuitQuestion || !control.Reachable) continue;
                Click(Middle(control), 2);
                Frames(60);
                if (races || !BusinessManager.Instance._guideBiz.isHasGuide() || $"{guide._curGuide?._guideId} {guide._curStepId}" != lesson) return;
            }
        // Gives the lesson another full term, so the fault doesn't come after every further move.
        lessonSince = Clock.UnscaledNow;
        throw new Fault("TRAP", $"lesson {lesson} doesn't go on in {Where()}");
    }

    /// <summary>What is shown must be what is.</summary>
    void Compare()
    {
        if (!IsFree || Loop.QuitAsked) return;
        if (ViewManager.Instance._popUpViewManager?._popUp2DViewList is { } open && open.GroupBy(static v => v._viewID).FirstOrDefault(static g => g.Count() > 1) is { } two && kind != "developer")
            throw new Fault("SHOWN", $"{two.Key} is open {two.Count()} times");
        // Written as the negation of being within bounds, because comparisons with NaN are false:
        // a position of NaN is thus nowhere too.
        if (races && Scenes.FindAll<Just4Test>().FirstOrDefault()?.controller?.getPlayerCar() is CarBase car && car.getBody() is { Alive: true } body && body.Position is var p && !(MathF.Abs(p.X) + MathF.Abs(p.Z) < 1e5f && MathF.Abs(p.Y) < 500))
            throw new Fault("SHOWN", "the car is nowhere");
        if (ViewManager.Instance._firstViewManager?._curView is GarageView garage && garage._currentCar is { } worked && garage._selectCar is { } chosen && LookTree.FindShown("GarageView/ModBtn") is { } workshop
            && workshop.Get<Button>() is { Reachable: true })
        {
            // The screen gets 60 frames to follow the choice. Then the first picture with a car's
            // name must contain the icon name of the chosen car; if no such picture is found, only
            // the numbers of the cars are compared.
            Frames(60);
            string? wanted = DaoManager.Instance._mountDao._playerls[chosen._carID]._carIcon;
            if (workshop.ActiveInTree && (worked._carID != chosen._carID || LookTree.FindShown("GarageView/CarNameBg")?.Walk().Select(static n => n.Get<Image>()?.Sprite?.Name).FirstOrDefault(static n => n?.Contains("CarName") == true || n?.Contains("car") == true) is { } name && !name.Contains(wanted)))
                throw new Fault("SHOWN", $"the workshop names another car than it works on: {chosen._carID} {worked._carID}");
        }
        if (!IsHome) return;
        if (Clock.Scale != 1) throw new Fault("SHOWN", $"time runs at {Clock.Scale} in the lobby");
        var wallet = state._userEntity._propMap;
        string Text(string node) => LookTree.FindShown(node)?.Get<Text>()?.text ?? "";
        bool Right() => Text("ResourceBarView/GoldBg/num") == Amount(wallet[UserConstant.PropType.GOLD]) && Text("ResourceBarView/AssetBg/num") == Amount(wallet[UserConstant.PropType.DIAMOND]);
        if (Right()) return;
        // The shown amounts may still be on their way to the new value; only what is wrong after
        // 120 more frames is a fault.
        Frames(120);
        if (IsHome && !Right()) throw new Fault("SHOWN", $"the lobby shows {Text("ResourceBarView/GoldBg/num")} gold, {Text("ResourceBarView/AssetBg/num")} diamonds in place of {Amount(wallet[UserConstant.PropType.GOLD])}, {Amount(wallet[UserConstant.PropType.DIAMOND])}");
    }

    /// <summary>
    /// With commas, as the lobby writes it: 300,000.
    /// </summary>
    static string Amount(int amount) => amount.ToString("N0", CultureInfo.InvariantCulture);

    /// <summary>One move, then a look round.</summary>
    public void Do(string move)
    {
        string[] words = move.Split('\t');
        // Cuts off decimals. Missing words throw an exception that isn't a Fault, as an unknown
        // move does, so a malformed trail isn't taken for a fault of the game.
        int N(int i) => (int)Number(words[i]);
        switch (words[0])
        {
            case "where": Console.WriteLine(Find(words[1]) is { } place ? $"{Middle(place)} {Screen.Width}x{Screen.Height}" : "not there"); break;
            case "press":
                if (Find(words[1]) is { } control) Click(Middle(control), N(2));
                Frames(N(3));
                break;
            case "twice":
                if (Find(words[1]) is { } twice)
                {
                    var at = Middle(twice);
                    Click(at, 2);
                    Frames(N(2));
                    // Taken after the wait and before the second press: the first may have brought
                    // another control to this place. Only a press that lands on another control
                    // and costs money is a fault.
                    var under = Under(at);
                    int spent = Purse.Spent;
                    Click(at, 2);
                    Frames(N(3));
                    // Who presses twice means one button.
                    if (under != null && under != twice && Purse.Spent > spent) throw new Fault("UNMEANT", $"a second press on {words[1]} paid at {under.Node.Path}");
                }
                else Frames(N(3));
                break;
            case "mash":
                if (Find(words[1]) is { } mashed)
                {
                    Focus.Choose(mashed);
                    Tap(PadButton.South);
                    Frames(N(2));
                    // The same test for the gamepad, where the focus and not the place decides
                    // what the second press hits.
                    var (framed, paid) = (Focus.Current, Purse.Spent);
                    Tap(PadButton.South);
                    Frames(N(3));
                    if (framed.IsAlive() && framed != mashed && Purse.Spent > paid) throw new Fault("UNMEANT", $"a second press of the gamepad on {words[1]} paid at {framed.Node.Path}");
                }
                else Frames(N(3));
                break;
            case "click": Click(Place(words[1], words[2]), N(3)); Frames(N(4)); break;
            case "drag":
                // The second pair is a way and not a target. With 4 steps the pointer goes a
                // quarter of it per frame.
                var (from, way) = (Place(words[1], words[2]), Place(words[3], words[4]));
                Input.MovePointer(from);
                Frames(1);
                Input.PressPointer();
                for (int i = 1, steps = N(5); i <= steps; i++)
                {
                    Frames(1);
                    Input.MovePointer(from + way * i / steps);
                }
                Frames(2);
                Input.ReleasePointer();
                Frames(N(6));
                break;
            case "scroll": Input.MovePointer(Place(words[1], words[2])); Frames(1); Input.Scroll(new(0, Number(words[3]))); Frames(N(4)); break;
            case "key":
                // Keys joined by a plus are held together: Left+Space presses both before the
                // first frame runs.
                var keys = words[1].Split('+').Select(Enum.Parse<Key>).ToArray();
                foreach (var key in keys) Input.Press(key);
                Frames(Math.Max(1, N(2)));
                foreach (var key in keys) Input.Release(key);
                Frames(N(3));
                break;
            case "pad":
                Input.HasPad = true;
                Input.Press(Enum.Parse<PadButton>(words[1]));
                Frames(Math.Max(1, N(2)));
                Input.Release(Enum.Parse<PadButton>(words[1]));
                Frames(N(3));
                break;
            case "stick":
                Input.Move(PadAxis.LeftX, Number(words[1]));
                Input.Move(PadAxis.LeftY, Number(words[2]));
                Frames(N(3));
                Input.Move(PadAxis.LeftX, 0);
                Input.Move(PadAxis.LeftY, 0);
                Frames(N(4));
                break;
            case "type": Input.Enter(words[1]); Frames(N(2)); break;
            case "date": date = date.AddHours(Number(words[1])); Frames(N(2)); break;
            case "minimise":
                Loop.Pause(true);
                Frames(N(1));
                Loop.Pause(false);
                Frames(1);
                break;
            case "size": Screen.Resize(N(1), N(2)); Frames(N(3)); break;
            case "race": Race(Number(words[1])); break;
            case "wait": Frames(N(1)); break;
            case "room": Meet(); break;
            case "server": PlayServer.Trouble(words[1], () => Frames(N(2))); Frames(60); break;
            case "home": GoHome(); break;
            // Restart makes its own comparison, so the usual look after a move is left out.
            case "quit": case "kill": Restart(words[0] == "quit", N(1)); return;
            default: throw new FormatException(move);
        }
        // The move itself led to the end of the game, so it is started again as after a polite
        // quit.
        if (Loop.QuitAsked) Restart(true, 1);
        else Look(words);
    }

    /// <summary>Into the room that somebody else opened, or into a new one; there the player gets ready.</summary>
    void Meet()
    {
        if (LookTree.FindShown("RoomView") != null)
        {
            // The number is written again if another room was noted, so the other run can find
            // this one.
            if (state._roomEntity.passwd is { Length: > 0 } number && PlayServer.Room != number) PlayServer.Room = number;
            if (Eyes.Reachable().Find(static one => one.Name.Contains("/ReadyBtn/")).Control is { } ready) Click(Middle(ready), 2);
            Frames(60);
            return;
        }
        if (!IsHome) GoHome();
        if (Eyes.Reachable().Find(static one => one.Name.Contains("/RoomComBtn")).Control is { } rooms) Click(Middle(rooms), 2);
        Frames(60);
        if (LookTree.FindShown("NumOfRoom")?.Get<InputField>() is not { } field) return;
        string room = PlayServer.Room;
        if (room != "") field.text = room;
        Frames(120);
        if (LookTree.FindShown("RoomView") != null) return;
        // The noted room didn't let the player in. It is forgotten before a new one is made, whose
        // number is noted only once the room is really shown.
        PlayServer.Room = "";
        if (Eyes.Reachable().Find(static one => one.Name.Contains("/CreatRoomBtn/")).Control is { } make) Click(Middle(make), 2);
        Frames(120);
        if (LookTree.FindShown("RoomView") != null && state._roomEntity.passwd is { Length: > 0 } own) PlayServer.Room = own;
    }

    /// <summary>Somebody who can drive takes the wheel for a while.</summary>
    void Race(float seconds)
    {
        // A start of the game clears the hand, so it is laid anew when needed. Driving stops when
        // the time is up, the scene changes or the controller says the race has ended, checked
        // every 20 frames.
        hand = hand.IsAlive() ? hand : DrivingKeys.Lay();
        hand!.Drives = true;
        for (double end = Clock.UnscaledNow + seconds; races && Clock.UnscaledNow < end && Scenes.FindAll<Just4Test>().FirstOrDefault()?.controller is { _isGameEnd: 0 };) Frames(20);
        hand.Drives = false;
        Frames(2);
    }

    void Look(string[] move)
    {
        // Logged errors come first, as a loss may only be their result. The first fault found is
        // thrown and ends the look.
        Raise();
        if (Purse.Look().FirstOrDefault() is { } lost) throw new Fault("LOST", lost);
        if (Purse.Unpaid() is { } spent)
        {
            // What was bought may come with the end of a show.
            Frames(180);
            Purse.Look();
            if (Purse.Unpaid() != null)
            {
                Purse.Forgive();
                throw new Fault("MONEY", $"{spent} for nothing, after {string.Join(' ', move)}");
            }
        }
        // The server's clock is the real one, and others may still be racing.
        var watch = System.Diagnostics.Stopwatch.StartNew();
        // Frames run until something can be pressed. More than 20 seconds of game time without it
        // is a fault; online, 90 real seconds must have passed as well.
        for (double end = Clock.UnscaledNow + Patience; Eyes.Reachable().Count == 0; Frames(10))
            if (Clock.UnscaledNow > end && (kind != "online" || watch.Elapsed.TotalSeconds > 90)) throw new Fault("STUCK", $"nothing can be pressed in {Where()}");
        if (kind == "lessons") Learn();
        Compare();
        // Learn and Compare run frames too, and these may have logged errors.
        Raise();
    }

    void Raise()
    {
        // Only the first is thrown; the others are dropped, so they aren't blamed on the next
        // move.
        Fault? first;
        lock (faults)
        {
            first = faults.FirstOrDefault();
            faults.Clear();
        }
        if (first != null) throw first;
    }

    public static string Where()
    {
        var views = ViewManager.Instance;
        return $"{LogicSceneManager.Instance._type}: {views._firstViewManager?._curView?._viewID} {string.Join(' ', views._popUpViewManager?._popUp2DViewList.Select(static v => v._viewID.ToString()) ?? [])}";
    }

    /// <summary>
    /// The button must be reachable and not just shown, so a window that lies over the lobby means
    /// not at home.
    /// </summary>
    public static bool IsHome => LogicSceneManager.Instance._type == ScenceType.Main && BackKey.button == null
        && LookTree.FindShown("MainView/BottonBtn/CompeteBtn")?.Get<Button>() is { Reachable: true };

    static readonly string[] ways = ["QuitBtn", "ExitBtn", "ExitGame", "LobbyBtn", "SureBtn", "Next", "GoBtn"];

    /// <summary>As a player who wants to get out: back, then whatever can be pressed.</summary>
    void GoHome()
    {
        // A fixed seed of its own makes the way the same in a replay.
        var random = new Random(1);
        int tries = 0;
        for (double end = Clock.UnscaledNow + WayHome; !IsHome; tries++)
        {
            if (Clock.UnscaledNow > end) throw new Fault("TRAP", $"no way home from {Where()}");
            // Do sees the same flag afterwards and restarts the game.
            if (Loop.QuitAsked) return;
            if (LogIn()) continue;
            if (races && tries % 6 == 0)
            {
                Input.Press(Key.Escape);
                Frames(1);
                Input.Release(Key.Escape);
                Frames(20);
            }
            // Outside a race three of four tries go back. When that isn't possible, or on the
            // fourth, a control is pressed: on two of three tries one with a name from ways,
            // otherwise any. Try 3 looks for such a name, try 11 doesn't.
            if (!races && tries % 4 != 3 && BackKey.goBack()) { }
            else if (Eyes.Reachable() is { Count: > 0 } all)
            {
                var one = all.Find(c => ways.Any(way => c.Name.Contains(way)) && tries % 3 != 2).Control ?? all[random.Next(all.Count)].Control;
                if (one.Node.Name != "SureBtn" || !IsQuitQuestion) Touches.Click(one.Node);
            }
            Frames(30);
            Purse.Look();
        }
    }

    static bool IsQuitQuestion => LookTree.FindShown("PopViewNode") != null;

    /// <summary>
    /// Parts of the paths that Eyes.Read gives. A path that contains one of them isn't compared
    /// after a restart, so a short entry here hides every path it occurs in.
    /// </summary>
    static readonly string[] passing = ["_serverTime", "_onlineTime", "_lastSaveTime", "_roomEntity", "_logEntity", "session", "_isAuth", "AskedOn", "_userEntity.uid", "_statisticsEntity", "_rate", "_isSignInToday", "_topListList", "_newModList", "_isNewModList", "ModPath", "_achievementEntity", "_lastUseCar._", "_gameState", "_guideEntity", "_curId", "_isTodayReceive", "_curStepId", "_curGuide", "_historyActList", "_headURL", "headURL", "_ladderEntity._reward", "_ladderEntity._endTime", "_ladderEntity._startTime", "_isHasSupply", "_seasonId", "_seasonAwardInfo", "_fast", "_showCarIdx"];

    /// <summary>Another one for who plays alone while the servers are away.</summary>
    static readonly string[] accounts = ["_userEntity._name", "_ladderEntity"];

    void Restart(bool politely, int luck)
    {
        Purse.Look();
        // A ladder race that is driven counts now.
        if (politely) Loop.Quit();
        else Preferences.Flush();
        // Read after quitting or flushing, since quitting can still change the state, and before
        // Start, which replaces it.
        var before = Eyes.Read(state);
        Start(luck);
        Purse.Look();
        var after = Eyes.Read(state);
        // The keys of both sides are joined, so a value that is gone counts as well as one that is
        // new or different.
        var changed = before.Keys.Union(after.Keys).Where(key => before.GetValueOrDefault(key, "") != after.GetValueOrDefault(key, "") && !passing.Any(key.Contains)
            && !(kind == "online" && accounts.Any(key.Contains))).ToArray();
        // The new entities become the base for later checks; otherwise the next move would be
        // blamed for what the restart changed.
        Purse.Begin();
        (Restarts, Compared) = (Restarts + 1, before.Count);
        Raise();
        // What waited for the player is handed over.
        if (changed.Length == 0 || hasGoneOn || ViewManager.Instance.hasView(ViewConstant.ViewId.GAIN_PROP_AWARD)) return;
        // Without keys and positions, a change in car 3 and one in car 5 give the same name and so
        // the same signature. The exact paths and values go into Details.
        string names = string.Join(' ', changed.Select(static key => Regex.Replace(key, @"\[.*?\]", "[]")).Distinct().Take(4));
        Details = string.Join("\n", changed.Take(30).Select(key => $"   {key}: {before.GetValueOrDefault(key, "nothing")} -> {after.GetValueOrDefault(key, "nothing")}"));
        throw new Fault("RESTART", names);
    }

    /// <summary>
    /// Set just before a RESTART fault is thrown, and printed by Play with that fault.
    /// </summary>
    public string Details { get; private set; } = "";
}

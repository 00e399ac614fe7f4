using System.Diagnostics;

namespace Overdrift.Tools;

/// <summary>Pictures of a race of six with all that its player sees, on the track that is hardest to draw, at 1280 × 720.</summary>
sealed class Frames
{
    const int Settling = 3, Rivals = 5;
    /// <summary>Seconds from the count-down's end on: the field is together, then nitro burns and tyres smoke.</summary>
    const float Before = 4, Measured = 3;
    const float LoadsWithin = 60;
    /// <summary>Seconds.</summary>
    const int Lap = 70;
    const float Small = 0.2f;

    static string? hardest;
    static Window? opened;

    readonly Window window = opened ??= new(1280, 720);
    readonly Renderer renderer;

    Frames(Grade grade, string? track = null)
    {
        Window.FollowScreen(false);
        renderer = Host.NewRenderer(grade);
        Enter(track ?? (hardest ??= FindHardest()));
    }

    string FindHardest()
    {
        Loop.Reset();
        FreshStart.Run();
        new ParadeScene().Build();
        return ParadeScene.Tracks.Index().MaxBy(track => TrianglesOf(track.Index)).Item;
    }

    int TrianglesOf(int track)
    {
        Input.Press(Key.Digit1 + track);
        Input.Release(Key.Digit1 + track);
        for (int i = 0; i < Settling; i++) Draw();
        return Gpu.Triangles;
    }

    /// <summary>Through the loading screen into the first race of six on this track, driven by a decent player.</summary>
    void Enter(string track)
    {
        HeadlessGame.Start();
        RandomUtil.Repeat(1);
        var rules = BusinessManager.Instance._raceBiz;
        var races = Enumerable.Range(1, DaoManager.Instance._stageDao._stageList.Count).Select(id => rules.initRace((byte)id)!).Where(race => race._competitionData!._npcArr.Length == Rivals);
        var race = races.MaxBy(race => race._prefab == track)!;
        race.SetMap(DaoManager.Instance._stageDao._mapDataList.Values.First(map => map._prefabName == track));
        race._competitionData!._carPosition = track;
        rules.enterRace(race);
        DrivingKeys.Lay().Drives = true;
        for (double end = Clock.UnscaledNow + LoadsWithin; !IsRacing; Loop.EndFrame())
        {
            if (Clock.UnscaledNow > end) throw new InvalidOperationException("the race did not load");
            Loop.Frame();
            // Loading waits for photos of the cars.
            if (Camera.All.Any(c => c.Running && c.Target is { Drawn: false })) renderer.Draw(Screen.Width, Screen.Height);
        }
        Loop.RunSeconds(Before);
        for (int i = 0; i < Settling; i++) Draw();
    }

    static bool IsRacing => Scenes.FindAll<Just4Test>().FirstOrDefault()?.controller is { _raceState: RaceControllerBase.GAMESTATE.RACING };

    void Draw()
    {
        window.ReadEvents();
        Loop.Frame();
        renderer.Draw(Screen.Width, Screen.Height);
        Loop.EndFrame();
        window.Show();
        Gpu.Gl.Finish();
    }

    /// <summary>Milliseconds of the middle one.</summary>
    public static double Time(Grade grade) => new Frames(grade).Middle(Stopwatch.GetTimestamp) * 1e3 / Stopwatch.Frequency;

    /// <summary>Milliseconds of all processors together: steadier than the clock while others use the machine.</summary>
    public static double Work(Grade grade) => new Frames(grade).Middle(static () => (long)Environment.CpuUsage.TotalTime.TotalMicroseconds) / 1e3;

    /// <summary>The same for each part of a picture, on one track and at every grade that needs no graphics card.</summary>
    public static int PrintParts(string track)
    {
        const int pictures = 40;
        foreach (var grade in (ReadOnlySpan<Grade>)[Grade.Low, Grade.Mid, Grade.High])
        {
            var frames = new Frames(grade, track);
            var costs = new OrderedDictionary<string, TimeSpan>();
            var last = TimeSpan.Zero;
            for (int i = 0; i < pictures; i++)
            {
                Loop.Run(Settling);
                Gpu.Gl.Finish();
                last = Environment.CpuUsage.TotalTime;
                Gpu.PartEnded = End;
                frames.renderer.Draw(Screen.Width, Screen.Height);
                Gpu.PartEnded = null;
            }
            Console.WriteLine($"{track}, {grade}: {string.Join(", ", costs.Select(c => $"{c.Key} {c.Value.TotalMilliseconds / pictures:0.0}"))}");

            void End(string part)
            {
                Gpu.Gl.Finish();
                var now = Environment.CpuUsage.TotalTime;
                costs[part] = costs.GetValueOrDefault(part) + (now - last);
                last = now;
            }
        }
        return 0;
    }

    /// <summary>Of the fullest picture in a lap of any track, shadows and all, at the dearest grade that shows it.</summary>
    public static double Triangles() => ParadeScene.Tracks.Max(FullestOf);

    /// <summary>The same on one track, with what each grade's fullest picture is made of.</summary>
    public static int FullestOf(string track)
    {
        var frames = new Frames(Grade.Mid, track);
        var grades = ((ReadOnlySpan<Grade>)[Grade.Low, Grade.Mid, Grade.High, Grade.Ultra]).ToArray();
        var renderers = Array.ConvertAll(grades, grade => grade == Grade.Mid ? frames.renderer : Host.NewRenderer(grade));
        // However few pixels it has, a picture is made of the same triangles.
        foreach (var renderer in renderers) renderer.Scale = Small;
        var fullest = new (int Triangles, string Parts)[grades.Length];
        for (int second = 0; second < Lap; second++)
        {
            Loop.RunSeconds(1);
            for (int i = 0; i < grades.Length; i++)
            {
                for (int n = 0; n < Settling; n++)
                    if (Count(renderers[i]) is var picture && picture.Triangles > fullest[i].Triangles) fullest[i] = picture;
            }
        }
        for (int i = 0; i < grades.Length; i++) Console.Error.WriteLine($"{track}, {grades[i]}: {fullest[i].Triangles} triangles: {fullest[i].Parts}");
        return fullest.Max(picture => picture.Triangles);
    }

    static (int Triangles, string Parts) Count(Renderer renderer)
    {
        var parts = new List<string>();
        int before = 0, worlds = 0;
        Gpu.PartEnded = part =>
        {
            if (part == "world") worlds++;
            if (Gpu.Triangles > before) parts.Add($"{part} {Gpu.Triangles - before}");
            before = Gpu.Triangles;
        };
        renderer.Draw(Screen.Width, Screen.Height);
        Gpu.PartEnded = null;
        // After a second unseen, all that cars mirror may be drawn anew at once; in a race each picture draws one side at most.
        return (worlds > 2 ? 0 : Gpu.Triangles, string.Join(", ", parts));
    }

    /// <summary>Bytes that an ordinary frame and its picture leave to be collected.</summary>
    public static double Garbage() => new Frames(Grade.Low).Middle(GC.GetAllocatedBytesForCurrentThread);

    double Middle(Func<long> meter)
    {
        const int every = 6;
        var costs = new long[(int)(Measured / Clock.FrameTime / every)];
        for (int i = 0; i < costs.Length; i++)
        {
            Loop.Run(every - 1);
            long before = meter();
            Draw();
            costs[i] = meter() - before;
        }
        return costs.Order().ElementAt(costs.Length / 2);
    }
}

/*
 * Checks the started game: its configuration and first scene, blur, saving on pause and quit,
 * platform messages and sounds. The tests reach the game through its singletons, send it
 * notifications and let frames pass with Loop. Several of them change shared state, such as
 * _isEnterMain, the user entity or Clock.Scale, so the order of steps within a test is part of
 * what it proves.
 */
namespace Overdrift.Tests;

public class StartTests : StartedGame
{
    [Fact]
    public void The_shipped_configuration_holds_and_the_main_scene_is_entered()
    {
        Assert.Equal((24, true, false), (DebugConfig.s_maxStageCount, DebugConfig.s_isConsoleGame, GuideProcess.IS_HAS_GUIDE));
        Assert.Equal("Ghost/rank1.qv", NotificationCenter.getInstance().recvMessage(Event.POST_GHOST_PATH));
        Assert.IsType<MainScene>(LogicSceneManager.Instance._curScene);
        Assert.Equal((int)SceneType.MAINSCENE, Scenes.Current);
    }

    [Fact]
    public void Each_camera_gets_one_blur_switched_off()
    {
        var camera = new Node("camera").Add<Camera>();
        // The second notification must find the filter that the first one added; a second filter
        // would fail Assert.Single.
        for (int i = 0; i < 2; i++) NotificationCenter.getInstance().notify(Event.ADD_GROUND_GLASS, null);
        var filter = Assert.Single(camera.Node.Components.OfType<GroundGlassFilter>());
        Assert.False(filter.Enabled);
    }

    [Fact]
    public void Leaving_saves_once_the_lobby_was_entered_and_coming_back_tells_the_race()
    {
        int told = 0;
        LoadingSteps.RunWithoutScreens();
        EventCenter.Instance.regEvent(ViewConstant.ViewId.RACE, e => told += e._eventType == ViewEventConstant.RACE_FORE_GROUND ? 1 : 0);
        // Remove tells whether today's entry existed and deletes it, so each call reports only
        // what was written since the call before.
        int Saved() => EntityManager.Instance._roleEntity._onlineTime.Remove(DateTimeUtil.getTodayNum()) ? 1 : 0;
        // Drops an entry that starting may have left, which would otherwise count as a save by the
        // first pause.
        Saved();
        Loop.Pause(true);
        Loop.Pause(false);
        // Before _isEnterMain is set, a pause writes no entry, yet coming back still sends
        // RACE_FORE_GROUND once.
        Assert.Equal((0, 1), (Saved(), told));
        LifeCycleManager.Instance._isEnterMain = true;
        Loop.Pause(true);
        Assert.Equal(1, Saved());
        // The check above has removed the entry again, so the next 1 can only come from quitting.
        Loop.Quit();
        Assert.Equal(1, Saved());
    }

    [Theory]
    [InlineData("")]
    [InlineData("nonsense;{}")]
    [InlineData("3")]
    [InlineData("3;{\"_orderId\":\"a;b\"}")]
    [InlineData("200;x")]
    public void What_the_platform_cannot_have_said_is_refused(string message)
    {
        LifeCycleManager.Instance.initStep2();
        // ThrowsAny accepts every exception type: the refusal is fixed here, not its kind.
        Assert.ThrowsAny<Exception>(() => ((Launcher)MainLoop.Instance.mono).receiveMsg(message));
    }

    [Fact]
    public void Music_tracks_replace_each_other_and_the_switch_silences_all()
    {
        var clip = SoundClip.FromSamples("tone", new float[44100], 1, 44100);
        var audio = AudioManager.Instance;
        foreach (short id in new short[] { 1, 2, 9 }) audio.add(id, clip, true, 1);
        // Number 9 is already taken by the loop above, and a duplicate is an error rather than a
        // replacement.
        Assert.Throws<ArgumentException>(() => audio.add(9, clip, false, 1));
        bool IsPlaying(short id) => audio.getAudioSource(id).IsPlaying;
        audio.play(AudioManager.SOUND_GAME_OUT_BG);
        audio.stop(AudioManager.SOUND_WIN_SETTLE);
        Assert.False(IsPlaying(2));
        audio.playBG(1);
        audio.playBG(2);
        Assert.Equal((false, true), (IsPlaying(1), IsPlaying(2)));
        audio.playBG(9);
        audio.play(9);
        Assert.Equal((false, true), (IsPlaying(2), IsPlaying(9)));
        audio.stopAll();
        EntityManager.Instance.init();
        audio.play(9);
        audio.playBG(2);
        // Switched on only after both calls, to show that a sound asked for during the silence
        // does not start late.
        EntityManager.Instance._userEntity._isOpenSound = true;
        Assert.False(IsPlaying(2) || IsPlaying(9));
    }

    [Fact]
    public void Each_sound_that_has_a_number_is_in_the_table()
    {
        LoadingSteps.RunWithoutScreens();
        // IsLiteral keeps the public constants. The cast unboxes, so a constant of another type,
        // even int, would throw here.
        var numbers = typeof(AudioManager).GetFields().Where(static field => field.IsLiteral).Select(static field => (short)field.GetRawConstantValue()!);
        Assert.All(numbers, static number => Assert.NotNull(AudioManager.Instance.getAudioSource(number).Clip));
    }

    [Fact]
    public void A_blur_that_nobody_takes_is_answered_without_a_picture()
    {
        int answers = 0;
        ShaderManager.Instance.openGroundGlass(_ => answers++, GroundGlassType.GG_3D);
        // With game time standing still the answer must come all the same, and only once.
        Clock.Scale = 0;
        Loop.RunSeconds(1);
        Assert.Equal(1, answers);
    }

    /// <summary>A weak machine shows the scene as it is behind a pop-up, or nothing.</summary>
    [Fact]
    public void Without_blur_pop_ups_open_all_the_same()
    {
        QualityManager.Instance.genDefaultLevel(QualityTests.FakeDevice.Of(gpu: "Adreno 320"), []);
        new Node("scene").Add(new Camera { Depth = -1 });
        NotificationCenter.getInstance().notify(Event.ADD_GROUND_GLASS, null);
        var pictures = new List<Texture?>();
        ShaderManager.Instance.openGroundGlass(pictures.Add, GroundGlassType.GG_UI);
        // GG_UI answers with null within the call itself, before a frame has run.
        Assert.Null(Assert.Single(pictures));
        foreach (var type in new[] { GroundGlassType.GG_3D, GroundGlassType.GG_RESULT })
        {
            pictures.Clear();
            ShaderManager.Instance.openGroundGlass(pictures.Add, type);
            // These two types answer later: nothing yet after the call, then one picture of screen
            // size after a single frame.
            Assert.Empty(pictures);
            Loop.Run(1);
            Assert.Equal((Screen.Width, Screen.Height), (Assert.Single(pictures)!.Width, pictures[0]!.Height));
        }
    }
}

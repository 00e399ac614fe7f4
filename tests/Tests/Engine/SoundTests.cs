/*
 * Plays short clips made of plain numbers and compares the mixed samples with values worked out by
 * hand. Clip makes the sound, a Voice on a node plays it, and Mix draws the next stretch from the
 * static Mixer, which moves the sounds on by as much. Where a test calls Loop.Run instead, game
 * time moves them. Since the mixer keeps its state between calls, bare calls of Mix serve to let
 * time pass.
 */
namespace Overdrift.Tests;

public class SoundTests : Fresh
{
    /// <summary>
    /// Low enough to count by hand: a tenth of a second is 60 samples.
    /// </summary>
    const int Rate = 600;

    static SoundClip Clip(params float[] samples) => SoundClip.FromSamples("test", samples, 1, Rate);

    /// <summary>
    /// Returns left and right in turn, two values a frame. As the clips have the same rate, a frame
    /// takes one sample of theirs.
    /// </summary>
    static float[] Mix(int frames)
    {
        float[] stereo = new float[frames * 2];
        Mixer.Fill(stereo, Rate);
        return stereo;
    }

    [Fact]
    public void A_loop_has_no_seam_and_a_single_sound_ends()
    {
        var voice = new Node("Voice").Add(new Voice { Clip = Clip(0.1f, 0.2f, 0.3f), Loop = true, Volume = 0.5f });
        voice.Play();
        // Seven frames go through the three samples twice and then back to the first, at half
        // volume.
        Assert.All(Mix(7).Zip([0.05f, 0.05f, 0.1f, 0.1f, 0.15f, 0.15f, 0.05f, 0.05f, 0.1f, 0.1f, 0.15f, 0.15f, 0.05f, 0.05f]), p => Assert.Equal(p.Second, p.First, 1e-3));
        voice.Loop = false;
        voice.Play();
        Mix(4);
        Assert.False(voice.IsPlaying);
        Assert.Equal(0, Mixer.PlayingCount);
    }

    [Fact]
    public void Without_a_device_sounds_pass_in_game_time()
    {
        var voice = new Node("Voice").Add(new Voice { Clip = Clip(new float[Rate / 2]) });
        voice.Play();
        // The clip lasts 0.5 s or 30 frames, and no Mix is called, so game time alone carries it.
        // The 60 paused frames do not count; 29 + 3 pass the end.
        Loop.Run(29);
        Assert.True(voice.IsPlaying);
        voice.Pause();
        Loop.Run(60);
        Assert.False(voice.IsPlaying);
        voice.Resume();
        Assert.True(voice.IsPlaying);
        Loop.Run(3);
        Assert.False(voice.IsPlaying);
    }

    [Fact]
    public void Sounds_in_space_come_from_their_side_and_fade_with_distance()
    {
        new Node("Ear").Add(new Ear());
        var node = new Node("Voice") { LocalPosition = new(20, 0, 0) };
        node.Add(new Voice { Clip = Clip(0.8f, 0.8f, 0.8f, 0.8f), Loop = true, InSpace = true }).Play();
        float[] near = Mix(2);
        Assert.Equal(0.4f, near[1], 1e-3);
        Assert.True(near[0] < near[1] / 2);
        // Straight ahead both sides are equal, and at four times the distance 0.4 has become 0.1.
        node.LocalPosition = new(0, 0, 80);
        Loop.Run(1);
        // Thrown away, so that the values checked next come after the change of place.
        Mix(2);
        Assert.All(Mix(2), s => Assert.Equal(0.1f, s, 1e-3));
    }

    [Fact]
    public void What_is_stopped_dies_away_and_music_steps_back_for_a_fanfare()
    {
        // Gives the peak of the next tenth of a second and uses that time up.
        float Loudness() => Mix(Rate / 10).Max(MathF.Abs);
        var music = new Node("Music").Add(new Voice { Clip = Clip(0.5f, 0.5f), Loop = true, FadeTime = 0.3f, StepsBack = true });
        // Silent itself, so what is measured is the music. It lasts 0.5 s and is still playing
        // after the 0.3 s mixed before its Stop.
        var fanfare = new Node("Fanfare").Add(new Voice { Clip = Clip(new float[Rate / 2]), MakesRoom = true });
        music.Play();
        Assert.Equal(0.5f, Loudness(), 1e-3);
        fanfare.Play();
        Loudness();
        Loudness();
        Assert.InRange(Loudness(), 0.1f, 0.3f);
        fanfare.Stop();
        for (int i = 0; i < 12; i++) Loudness();
        Assert.Equal(0.5f, Loudness(), 1e-3);

        music.Stop();
        Assert.False(music.IsPlaying);
        // IsPlaying turns false with Stop, but the mixer keeps the sound for the 0.3 s of its
        // FadeTime: loud in the first tenth, gone after three more.
        Assert.InRange(Loudness(), 0.3f, 0.5f);
        for (int i = 0; i < 3; i++) Loudness();
        Assert.Equal(0, Mixer.PlayingCount);
    }

    [Fact]
    public void A_pause_takes_a_sound_away_softly_and_brings_it_back_so()
    {
        var voice = new Node("Voice").Add(new Voice { Clip = Clip(0.5f, 0.5f), Loop = true });
        voice.Play();
        Mix(1);
        voice.Pause();
        // Six frames are 0.01 s, in which the sound has become quieter but not silent. Resume
        // climbs from 0 in the same way.
        Assert.InRange(Mix(Rate / 100)[^1], 0.3f, 0.45f);
        Mix(Rate / 10);
        Assert.Equal(0, Mix(1)[0]);
        voice.Resume();
        Assert.InRange(Mix(Rate / 100)[^1], 0.05f, 0.2f);
    }

    [Fact]
    public void What_may_come_back_does_so_while_it_dies_away()
    {
        var voice = new Node("Voice").Add(new Voice { Clip = Clip(0.5f, 0.5f), Loop = true, FadeTime = 0.4f, ComesBack = true });
        voice.Play();
        Mix(Rate / 10);
        voice.Stop();
        Mix(Rate / 5);
        voice.Play();
        // Half of the 0.4 s fade is over. Play takes up the sound that is dying away, so there is
        // one and not two, and it rises from about 0.25 instead of from nothing.
        Assert.Equal((true, 1), (voice.IsPlaying, Mixer.PlayingCount));
        Assert.InRange(Mix(Rate / 10).Min(), 0.2f, 0.5f);
        Mix(Rate / 2);
        Assert.Equal(0.5f, Mix(1)[0], 1e-3);
    }

    [Fact]
    public void What_plays_to_its_end_leads_on_and_what_is_stopped_does_not()
    {
        var node = new Node("Voice");
        var next = node.Add(new Voice { Clip = Clip(new float[Rate]) });
        var first = node.Add(new Voice { Clip = Clip(0.5f, 0.5f), Next = next });
        // The stopped case must come first: once begun, next lasts a whole second and would still
        // be playing when the other case is checked.
        foreach (bool stopped in new[] { true, false })
        {
            first.Play();
            if (stopped) first.Stop();
            Loop.Run(3);
            Assert.Equal(!stopped, next.IsPlaying);
        }
    }

    [Fact]
    public void A_tunnel_throws_noise_back_and_falls_silent_behind_it()
    {
        float Rest(float echoes)
        {
            Mixer.Echoes = echoes;
            new Node("Voice").Add(new Voice { Clip = Clip([.. Enumerable.Repeat(0.5f, 600)]) }).Play();
            // Plays the clip to its end, so whatever the following 4 s contain is echo.
            Mix(600);
            return Mix(2400).Max(MathF.Abs);
        }
        // The silent case goes first, as an echo left in the mixer would spoil it.
        Assert.Equal(0, Rest(0));
        Assert.InRange(Rest(1), 0.02f, 0.5f);
        Mixer.Echoes = 0;
        // At 600 samples a second this is more than five minutes, time for the echo to die out.
        Mix(200_000);
        Assert.Equal(0, Mix(2400).Max(MathF.Abs), 1e-3);
    }

    [Fact]
    public void Takes_of_a_sound_are_played_in_turn()
    {
        var voice = new Node("Voice").Add(new Voice { Clip = Assets.Load<SoundClip>("crash") });
        var heard = new HashSet<string>();
        // Notes the name and then refuses the sound. Four plays go once round the three takes and
        // begin again; the set drops the repeated name.
        Mixer.IsWanted = name => heard.Add(name) && false;
        for (int i = 0; i < 4; i++)
        {
            voice.Play();
            Mix(1);
        }
        Mixer.IsWanted = null;
        Assert.Equal(["crash", "crash-2", "crash-3"], heard.Order());
    }

    [Fact]
    public void A_voice_without_a_sound_is_harmless_and_a_hidden_one_is_silent()
    {
        var node = new Node("Voice");
        var voice = node.Add(new Voice { Loop = true });
        voice.Play();
        voice.Pause();
        voice.PlayOnce(null);
        Assert.False(voice.IsPlaying);
        // A clip without samples on a looping voice: going back to the start would never yield a
        // sample, so it must not stay in the mixer.
        voice.Clip = Clip();
        voice.Play();
        Mix(1);
        Assert.Equal(0, Mixer.PlayingCount);
        voice.Clip = Clip(1, 1);
        voice.Play();
        node.Active = false;
        Mix(1);
        Assert.Equal(0, Mixer.PlayingCount);
    }

    [Fact]
    public void A_sound_file_plays_as_soon_as_its_start_is_unpacked()
    {
        var clip = Assets.Load<SoundClip>("button")!;
        new Node("Voice").Add(new Voice { Clip = clip }).Play();
        float[] stereo = new float[512];
        // The file is unpacked while the test goes on, so Fill is asked again and again until
        // something louder than 0.05 comes, for a minute at most.
        bool heard = SpinWait.SpinUntil(() =>
        {
            Mixer.Fill(stereo, clip.Rate);
            return stereo.Any(s => MathF.Abs(s) > 0.05f);
        }, TimeSpan.FromMinutes(1));
        Assert.True(heard);
    }
}

/*
 * Builds a button for each sound file found in the folder and plays it through one of two voices.
 * Music loops on its own voice, so effects can sound over it. The engine is separate: Motor turns
 * the up key into revs that blend its layered loops.
 */
namespace Overdrift.Gallery;

/// <summary>Every sound by a button, its takes in turn; the up key revs the engine.</summary>
sealed class SoundScene : GalleryScene
{
    public override string Topic => Services;

    public override void Build()
    {
        var board = new Board("Sound");
        var speaker = new Node("Speaker");
        var music = speaker.Add(new Voice { Loop = true, Volume = 0.5f });
        var effects = speaker.Add(new Voice());
        speaker.Add(new Motor(board.Write("Revs", "", 760, 18, 340, 44, 22, TextAlign.Right)));

        string folder = Assets.FileOf("Sounds");
        int index = 0;
        foreach (string name in Directory.EnumerateFiles(folder, "*.ogg").Select(f => Path.GetFileNameWithoutExtension(f)!).Where(IsHeardAlone).Order())
        {
            // Seven to a row: index 8 lands in column 1 of row 1, at 192, 131.
            board.Button(name, 40 + index % 7 * 152, 76 + index / 7 * 55, 145, 46, () => Play(name), IsMusic(name) ? "btn-2" : "btn-3");
            index++;
        }
        board.Write("Hint", "Hold ↑ to rev the engine.", 40, 580, 1000, 36, 18);

        void Play(string name)
        {
            var clip = Assets.Load<SoundClip>(name);
            // Pressing the music that is playing stops it; another piece replaces it.
            if (!IsMusic(name)) effects.PlayOnce(clip);
            else if (music.IsPlaying && music.Clip == clip) music.Stop();
            else
            {
                music.Clip = clip;
                music.Play();
            }
        }
    }

    static bool IsMusic(string name) => name.StartsWith("race_") || name.EndsWith("music");
    /// <summary>
    /// Leaves out the engine layers, which Motor plays, and names with a hyphen.
    /// </summary>
    static bool IsHeardAlone(string name) => !name.StartsWith("engine_") && !name.Contains('-');

    sealed class Motor(Text shown) : Component
    {
        const float Idle = 1100, Most = 8000, Rise = 1.6f, Fall = 0.8f;

        readonly float[] pitches = [1200, 3000, 5200, 7800];
        LayeredLoop loop = null!;
        float revs = Idle;

        /// <summary>
        /// Each number is both part of the sound's name and the revs it stands for, so the two must
        /// agree.
        /// </summary>
        public override void OnCreated() => loop = Node.Add(new LayeredLoop { Sounds = [.. pitches.Select(p => ($"engine_eight_{p}", p))] });

        public override void OnFrame()
        {
            bool gas = Input.IsDown(Key.Up);
            // The rates are shares of the range per second: from idle to the top takes 0.625
            // seconds, the way back 1.25.
            revs = Math.Clamp(revs + (gas ? Rise : -Fall) * (Most - Idle) * Clock.Delta, Idle, Most);
            loop.Value = revs;
            // Silent only at idle with the key up, so the engine is heard while it winds down.
            loop.Volume = gas || revs > Idle ? 0.8f : 0;
            shown.text = $"{revs:0} rpm";
        }
    }
}

using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Overdrift.Desktop;

/// <summary>Lets the player hear the <see cref="Mixer"/>. Without a sound device it says so once, and the game is silent until there is one.</summary>
sealed unsafe class Speaker : IDisposable
{
    public const string Silence = "There is no sound: this machine has no sound device that answers.";
    const int Rate = 44100, MostFrames = 4096;

    readonly SoundServer? server = SoundServer.IsWanted ? new() : null;
    SDL_AudioStream* stream;

    public Speaker()
    {
        Microphone.Recorder = server != null ? new ServerRecorder(server) : new Recorder();
        if (server != null) return;
        if (SDL_Init(SDL_InitFlags.SDL_INIT_AUDIO)) Open();
        if (stream == null) Log.Info(Silence);
    }

    /// <summary>Once a device is open, the system itself goes on with the next one when it is unplugged.</summary>
    public void Open()
    {
        if (stream != null || server != null) return;
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Rate };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Feed, 0);
        if (stream == null) return;
        Mixer.IsHeard = true;
        SDL_ResumeAudioStreamDevice(stream);
    }

    /// <summary>Nobody wants to hear a game that is out of sight.</summary>
    public void Mute(bool mute)
    {
        server?.Mute(mute);
        if (stream == null) return;
        Mixer.IsHeard = !mute;
        if (mute) SDL_PauseAudioStreamDevice(stream);
        else SDL_ResumeAudioStreamDevice(stream);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Feed(nint _, SDL_AudioStream* stream, int wanted, int total)
    {
        const int frameBytes = 2 * sizeof(float);
        float* part = stackalloc float[MostFrames * 2];
        for (int frames = wanted / frameBytes; frames > 0; frames -= MostFrames)
        {
            int count = Math.Min(frames, MostFrames);
            Mixer.Fill(new(part, count * 2), Rate);
            SDL_PutAudioStreamData(stream, (nint)part, count * frameBytes);
        }
    }

    public void Dispose()
    {
        server?.Dispose();
        Mixer.IsHeard = false;
        if (stream != null) SDL_DestroyAudioStream(stream);
    }
}

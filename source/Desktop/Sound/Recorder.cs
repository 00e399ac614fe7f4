/*
 * Records one channel of float samples through SDL, fetched by the caller and not pushed by a
 * callback. Start opens the stream that Read drains and Stop destroys, while Devices works without
 * one.
 */
using SDL;
using static SDL.SDL3;

namespace Overdrift.Desktop;

/// <summary>The system's microphones.</summary>
sealed unsafe class Recorder : IRecorder
{
    const SDL_InitFlags Sound = SDL_InitFlags.SDL_INIT_AUDIO;

    SDL_AudioStream* stream;

    public IReadOnlyList<string> Devices
    {
        get
        {
            var names = new List<string>();
            // SDL counts the inits of a subsystem, so the quit below does not silence a recording
            // or playback that holds its own.
            if (!SDL_Init(Sound)) return names;
            using var ids = SDL_GetAudioRecordingDevices();
            for (int i = 0; i < (ids?.Count ?? 0); i++) names.Add(SDL_GetAudioDeviceName(ids![i]) ?? "");
            SDL_QuitSubSystem(Sound);
            return names;
        }
    }

    public bool Start(string device, int rate)
    {
        if (!SDL_Init(Sound)) return false;
        using var ids = SDL_GetAudioRecordingDevices();
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 1, freq = rate };
        for (int i = 0; i < (ids?.Count ?? 0) && stream == null; i++)
            if (SDL_GetAudioDeviceName(ids![i]) == device) stream = SDL_OpenAudioDeviceStream(ids[i], &format, null, 0);
        // A stream opens paused. If no device has the name, stream is null and Stop only gives
        // back the init.
        if (stream != null && SDL_ResumeAudioStreamDevice(stream)) return true;
        Stop();
        return false;
    }

    public int Read(Span<float> samples)
    {
        // SDL counts bytes and answers −1 on failure, which becomes 0 samples; 400 bytes are 100
        // samples.
        fixed (float* target = samples)
            return Math.Max(SDL_GetAudioStreamData(stream, (nint)target, samples.Length * sizeof(float)), 0) / sizeof(float);
    }

    public void Stop()
    {
        SDL_DestroyAudioStream(stream);
        stream = null;
        SDL_QuitSubSystem(Sound);
    }
}

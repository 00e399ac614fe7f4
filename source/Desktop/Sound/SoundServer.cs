using System.Runtime.InteropServices;

namespace Overdrift.Desktop;

/// <summary>
/// Plays through a Linux desktop's sound server, from a thread of its own, as soon and as often as it has a device.
/// SDL's own way there ends the game when the last device goes, and stays silent once the server has restarted.
/// </summary>
sealed unsafe partial class SoundServer : IDisposable
{
    const string Library = "libpulse-simple.so.0";
    const int Rate = 44100, Channels = 2, PartFrames = 512, AheadFrames = 2 * PartFrames;
    const int Playback = 1, Record = 2, FloatSamples = 5;
    static readonly TimeSpan BetweenTries = TimeSpan.FromSeconds(2), LastPart = TimeSpan.FromSeconds(1);

    readonly Thread thread;
    readonly AutoResetEvent changed = new(false);
    volatile bool muted, ended;
    bool told;

    public SoundServer()
    {
        thread = new(Run) { IsBackground = true, Priority = ThreadPriority.Highest, Name = "Sound" };
        thread.Start();
    }

    /// <summary>There is one, or nothing else that could ever sound.</summary>
    public static bool IsWanted => OperatingSystem.IsLinux() && (IsThere || !Directory.Exists("/dev/snd") && !File.Exists($"{UsersPlace}/pipewire-0")) && NativeLibrary.TryLoad(Library, out _);

    static bool IsThere => Environment.GetEnvironmentVariable("PULSE_SERVER") != null || File.Exists($"{UsersPlace}/pulse/native");
    static string? UsersPlace => Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR");

    public bool HasDevice { get; private set; }

    public void Mute(bool mute)
    {
        muted = mute;
        changed.Set();
    }

    void Run()
    {
        while (!ended)
        {
            if (!muted) Play();
            if (!ended) changed.WaitOne(BetweenTries);
        }
    }

    /// <summary>Until it is muted, or the server or its last device is gone.</summary>
    void Play()
    {
        var format = new Format(FloatSamples, Rate, Channels);
        var buffer = new Buffer(uint.MaxValue, AheadFrames * Channels * sizeof(float), uint.MaxValue, uint.MaxValue, uint.MaxValue);
        nint stream = Open(null, "Overdrift", Playback, null, "Overdrift", format, 0, buffer, out _);
        Mixer.IsHeard = HasDevice = stream != 0;
        if (!HasDevice)
        {
            if (!told) Log.Info(Speaker.Silence);
            told = true;
            return;
        }
        float* part = stackalloc float[PartFrames * Channels];
        do Mixer.Fill(new(part, PartFrames * Channels), Rate);
        while (Write(stream, part, PartFrames * Channels * sizeof(float), out _) == 0 && !muted && !ended);
        Close(stream);
        Mixer.IsHeard = HasDevice = false;
    }

    public void Dispose()
    {
        ended = true;
        changed.Set();
        // A server that hangs keeps nobody in the game.
        thread.Join(LastPart);
    }

    /// <summary>What the player's microphone hears; 0 when nobody answers.</summary>
    public static nint Listen(int rate, int partBytes)
        => Open(null, "Overdrift", Record, null, "Overdrift", new(FloatSamples, (uint)rate, 1), 0, new(uint.MaxValue, uint.MaxValue, uint.MaxValue, uint.MaxValue, (uint)partBytes), out _);

    readonly record struct Format(int Samples, uint Rate, byte Channels);
    readonly record struct Buffer(uint Most, uint Ahead, uint First, uint Least, uint Recorded);

    [LibraryImport(Library, EntryPoint = "pa_simple_new", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint Open(string? server, string program, int direction, string? device, string stream, in Format format, nint places, in Buffer buffer, out int error);
    [LibraryImport(Library, EntryPoint = "pa_simple_write")]
    private static partial int Write(nint stream, float* samples, nint bytes, out int error);
    [LibraryImport(Library, EntryPoint = "pa_simple_read")]
    public static partial int Read(nint stream, float* samples, nint bytes, out int error);
    [LibraryImport(Library, EntryPoint = "pa_simple_free")]
    public static partial void Close(nint stream);
}

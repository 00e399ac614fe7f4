using System.Runtime.InteropServices;

namespace Overdrift.Desktop;

/// <summary>
/// Records through a Linux desktop's sound server, from a thread of its own. SDL only tells which microphones there are: it
/// loses words there while nothing plays through it, and would end the game when the server has no device.
/// </summary>
sealed unsafe class ServerRecorder(SoundServer server) : IRecorder
{
    const int PartsASecond = 50;

    readonly Recorder system = new();
    Take? take;

    public IReadOnlyList<string> Devices => server.HasDevice ? system.Devices : [];

    /// <summary>The one that the player chose for the whole desktop.</summary>
    public bool Start(string device, int rate)
    {
        take = new();
        new Thread(take.Listen) { IsBackground = true, Name = "Microphone" }.Start(rate);
        return true;
    }

    public int Read(Span<float> samples) => take!.Read(samples);

    /// <summary>Nobody waits for a server that hangs.</summary>
    public void Stop() => take!.Ended = true;

    sealed class Take
    {
        readonly List<float> heard = [];
        public volatile bool Ended;

        public void Listen(object? rate)
        {
            var part = new float[(int)rate! / PartsASecond];
            int bytes = part.Length * sizeof(float);
            nint stream = SoundServer.Listen((int)rate, bytes);
            if (stream == 0) return;
            fixed (float* samples = part)
                while (!Ended && SoundServer.Read(stream, samples, bytes, out _) == 0)
                    lock (heard) heard.AddRange(part);
            SoundServer.Close(stream);
        }

        public int Read(Span<float> samples)
        {
            lock (heard)
            {
                int count = Math.Min(heard.Count, samples.Length);
                CollectionsMarshal.AsSpan(heard)[..count].CopyTo(samples);
                heard.RemoveRange(0, count);
                return count;
            }
        }
    }
}

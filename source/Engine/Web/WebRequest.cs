using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Text;

namespace Overdrift.Engine;

/// <summary>
/// Asks a web server for something. It runs by itself; its result is there from the start of a frame on,
/// so that code which waits for it sees no change in the middle of its work.
/// </summary>
public sealed class WebRequest
{
    /// <summary>Nothing that the game asks for is larger.</summary>
    const int Largest = 32 << 20;

    static readonly HttpClient client = new(new SocketsHttpHandler { ConnectTimeout = TimeSpan.FromSeconds(10) }) { Timeout = Timeout.InfiniteTimeSpan };
    static readonly List<WebRequest> running = [];

    /// <summary>From the question to the answer's last byte.</summary>
    public static TimeSpan Patience { get; set; } = TimeSpan.FromSeconds(60);

    static WebRequest() => Loop.FrameStarting += TakeResults;

    readonly CancellationTokenSource stop = new();
    readonly Task<byte[]> work;
    readonly int mostBytes;
    readonly TimeSpan patience;
    long received, expected;
    string refusal = "";

    WebRequest(string address, HttpMethod method, HttpContent? content, int mostBytes = Largest, TimeSpan? patience = null)
    {
        (Address, this.mostBytes, this.patience) = (address, mostBytes, patience < Patience ? patience.Value : Patience);
        work = Task.Run(() => Run(method, content));
        running.Add(this);
    }

    /// <summary>An answer of more than <paramref name="mostBytes"/> is an error.</summary>
    public static WebRequest Get(string address, int mostBytes = Largest) => new(address, HttpMethod.Get, null, mostBytes);

    public static WebRequest Post(string address, byte[] body, string type = "application/octet-stream")
    {
        var content = new ByteArrayContent(body);
        content.Headers.ContentType = new MediaTypeHeaderValue(type);
        return new(address, HttpMethod.Post, content);
    }

    /// <summary>As a web page's form sends its fields.</summary>
    /// <param name="patience">Of those who wait less long than others.</param>
    public static WebRequest PostForm(string address, IEnumerable<KeyValuePair<string, string>> fields, TimeSpan? patience = null) =>
        new(address, HttpMethod.Post, new FormUrlEncodedContent(fields), patience: patience);

    public string Address { get; }
    public bool Done { get; private set; }
    /// <summary>What went wrong; empty when nothing did. It names no address.</summary>
    public string Error { get; private set; } = "";
    /// <summary>The server has answered in full, be it with an error of its own.</summary>
    public bool Answered { get; private set; }
    /// <summary>Nobody has answered; <see cref="Abort"/> does not count.</summary>
    public bool TimedOut => Done && work.IsCanceled && !stop.IsCancellationRequested;
    public byte[] Bytes { get; private set; } = [];
    public string Text => Encoding.UTF8.GetString(Bytes);
    /// <summary>0 to 1; stays 0 while the length is unknown.</summary>
    public float Progress => Done ? 1 : expected > 0 ? (float)Interlocked.Read(ref received) / expected : 0;

    /// <summary>Raised in the frame in which it is done.</summary>
    public event Action<WebRequest>? Finished;

    /// <summary>Nobody waits for it any more; it ends with an error.</summary>
    public void Abort() => stop.Cancel();

    async Task<byte[]> Run(HttpMethod method, HttpContent? content)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(stop.Token);
        limit.CancelAfter(patience);
        using var message = new HttpRequestMessage(method, Address) { Content = content };
        using var answer = await client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, limit.Token);
        expected = answer.Content.Headers.ContentLength ?? 0;
        await using var stream = await answer.Content.ReadAsStreamAsync(limit.Token);
        using var whole = new MemoryStream();
        byte[] part = new byte[16384];
        for (int count; (count = await stream.ReadAsync(part, limit.Token)) > 0;)
        {
            whole.Write(part, 0, count);
            Interlocked.Add(ref received, count);
            if (whole.Length > mostBytes) throw new InvalidDataException("the answer is too large");
        }
        if (!answer.IsSuccessStatusCode) refusal = $"status {(int)answer.StatusCode}";
        return whole.ToArray();
    }

    /// <summary>In the order in which they were asked for.</summary>
    static void TakeResults()
    {
        for (int i = 0; i < running.Count;)
        {
            var request = running[i];
            if (!request.work.IsCompleted) { i++; continue; }
            running.RemoveAt(i);
            request.Finish();
        }
    }

    internal static void Reset() => running.Clear();

    void Finish()
    {
        Answered = work.IsCompletedSuccessfully;
        if (Answered) (Bytes, Error) = (work.Result, refusal);
        else Error = Describe(work.Exception?.GetBaseException());
        Done = true;
        Loop.Guard("answer from the web", () => Finished?.Invoke(this));
    }

    /// <summary>Messages of the network's exceptions tell whom the game has asked.</summary>
    static string Describe(Exception? fault) => fault switch
    {
        null => "no answer in time",
        SocketException socket => $"{socket.SocketErrorCode}",
        HttpRequestException request => $"{request.HttpRequestError}",
        InvalidDataException => fault.Message,
        _ => fault.GetType().Name,
    };
}

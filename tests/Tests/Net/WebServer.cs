using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Overdrift.Tests;

/// <summary>A web server on this machine that answers as its test says, and notes what it was asked.</summary>
sealed class WebServer : IDisposable
{
    readonly HttpListener listener;
    readonly List<(string Path, byte[] Body)> calls = [];

    public WebServer()
    {
        (listener, Address) = Listen();
        _ = Serve();
    }

    public static (HttpListener, string) Listen()
    {
        string address = FreeAddress();
        var listener = new HttpListener { Prefixes = { address } };
        listener.Start();
        return (listener, address);
    }

    public string Address { get; }
    /// <summary>By path; null for none at all.</summary>
    public ConcurrentDictionary<string, byte[]?> Answers { get; } = [];
    public int Status { get; set; } = 200;
    public (string Path, byte[] Body)[] Calls { get { lock (calls) return [.. calls]; } }

    /// <summary>On this machine, and used by nobody. Ports that a system gives out by itself are higher: nothing takes this one before its test does.</summary>
    public static string FreeAddress()
    {
        while (true)
        {
            int port = Random.Shared.Next(10_000, 30_000);
            using var probe = new TcpListener(IPAddress.Loopback, port);
            try { probe.Start(); }
            catch (SocketException) { continue; }
            return $"http://127.0.0.1:{port}/";
        }
    }

    async Task Serve()
    {
        try
        {
            while (true)
            {
                var call = await listener.GetContextAsync();
                using var body = new MemoryStream();
                await call.Request.InputStream.CopyToAsync(body);
                string path = call.Request.Url!.AbsolutePath;
                lock (calls) calls.Add((path, body.ToArray()));
                // The next server may get the same port, and must not be asked over this one's connections.
                call.Response.KeepAlive = false;
                call.Response.StatusCode = Status;
                if (Answers.GetValueOrDefault(path, []) is not { } bytes) continue;
                await call.Response.OutputStream.WriteAsync(bytes);
                call.Response.Close();
            }
        }
        catch (Exception e) when (e is HttpListenerException or ObjectDisposedException) { }
    }

    public void Dispose() => listener.Close();
}

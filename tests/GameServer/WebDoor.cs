using System.Net;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;

namespace Overdrift.GameServer;

/// <summary>Where calls from the web come in, each on a line of its own. Nobody waits for another's, and whoever dawdles loses only their own.</summary>
public sealed class WebDoor : IHttpApplication<HttpContext>, IDisposable
{
    const int LongestForm = 1 << 20, MostLines = 64;
    static readonly TimeSpan closing = TimeSpan.FromSeconds(5);

    readonly KestrelServer server;
    readonly IPEndPoint place;
    readonly Func<HttpContext, Task> answer;
    readonly TimeSpan patience;
    readonly List<ConnectionContext> lines = [];

    /// <param name="port">0 takes one that is free.</param>
    /// <param name="patience">With one call, from its first byte to the last of its answer.</param>
    public WebDoor(IPAddress address, int port, Func<HttpContext, Task> answer, TimeSpan patience)
    {
        (this.answer, this.patience) = (answer, patience);
        var options = new KestrelServerOptions { AddServerHeader = false };
        (options.Limits.MaxRequestBodySize, options.Limits.MinRequestBodyDataRate, options.Limits.MinResponseDataRate) = (LongestForm, null, null);
        ListenOptions entry = null!;
        options.Listen(address, port, listen =>
        {
            (entry, listen.Protocols) = (listen, HttpProtocols.Http1);
            listen.Use(next => line => Admit(line, next));
        });
        server = new(Options.Create(options), new SocketTransportFactory(Options.Create(new SocketTransportOptions()), NullLoggerFactory.Instance), NullLoggerFactory.Instance);
        Task.Run(() => server.StartAsync(this, default)).GetAwaiter().GetResult();
        place = entry.IPEndPoint!;
    }

    public int Port => place.Port;

    /// <summary>For callers on this machine.</summary>
    public string Address
    {
        get
        {
            var address = place.Address.Equals(IPAddress.Any) ? IPAddress.Loopback : place.Address.Equals(IPAddress.IPv6Any) ? IPAddress.IPv6Loopback : place.Address;
            return $"http://{new IPEndPoint(address, Port)}/";
        }
    }

    /// <summary>Open calls are cut off.</summary>
    public void Dispose()
    {
        Task.Run(() => server.StopAsync(new(canceled: true))).Wait(closing);
        server.Dispose();
    }

    /// <summary>A game's call takes a moment: when there are too many, the oldest has to go.</summary>
    async Task Admit(ConnectionContext line, ConnectionDelegate next)
    {
        ConnectionContext? oldest = null;
        lock (lines)
        {
            lines.Add(line);
            if (lines.Count > MostLines)
            {
                oldest = lines[0];
                lines.RemoveAt(0);
            }
        }
        oldest?.Abort();
        using var limit = new Timer(_ => line.Abort(), null, patience, Timeout.InfiniteTimeSpan);
        try { await next(line); }
        finally
        {
            lock (lines) lines.Remove(line);
        }
    }

    HttpContext IHttpApplication<HttpContext>.CreateContext(IFeatureCollection call) => new DefaultHttpContext(call);

    Task IHttpApplication<HttpContext>.ProcessRequestAsync(HttpContext call)
    {
        // The next server at this port must not be asked over this one's lines.
        call.Response.Headers.Connection = "close";
        return answer(call);
    }

    void IHttpApplication<HttpContext>.DisposeContext(HttpContext call, Exception? fault) { }
}

using System.Collections.Concurrent;
using System.Net;
using Microsoft.AspNetCore.Http;
using Overdrift.GameServer;

namespace Overdrift.Tests;

/// <summary>A web server on this machine that answers as its test says, and notes what it was asked.</summary>
sealed class WebServer : IDisposable
{
    readonly WebDoor door;
    readonly List<(string Path, byte[] Body)> calls = [];

    public WebServer() => door = new(IPAddress.Loopback, 0, Answer, Patience.Limit);

    public string Address => door.Address;
    /// <summary>By path; null for none at all.</summary>
    public ConcurrentDictionary<string, byte[]?> Answers { get; } = [];
    public int Status { get; set; } = 200;
    public (string Path, byte[] Body)[] Calls { get { lock (calls) return [.. calls]; } }

    async Task Answer(HttpContext call)
    {
        using var body = new MemoryStream();
        await call.Request.Body.CopyToAsync(body);
        string path = call.Request.Path;
        lock (calls) calls.Add((path, body.ToArray()));
        if (Answers.GetValueOrDefault(path, []) is not { } bytes) await Task.Delay(Timeout.Infinite, call.RequestAborted);
        else
        {
            call.Response.StatusCode = Status;
            await call.Response.Body.WriteAsync(bytes);
        }
    }

    public void Dispose() => door.Dispose();
}

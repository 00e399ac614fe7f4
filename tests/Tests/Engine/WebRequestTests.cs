/*
 * Starts web requests, for the most part against servers it runs itself, and checks what the
 * caller gets to see of the end: text, error, progress and the frame in which it is told. Each
 * request is awaited with Until before its result is read. WebRequest.Patience is static and so
 * shared with later requests, which is why the test that shortens it sets it back.
 */
using System.Net;
using Microsoft.AspNetCore.Http;
using Overdrift.GameServer;
using static Overdrift.Tests.Patience;
using WebRequest = Overdrift.Engine.WebRequest;

namespace Overdrift.Tests;

public class WebRequestTests : Fresh
{
    readonly WebServer server = new();

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    [Fact]
    public void A_form_is_sent_and_answered_at_the_start_of_a_frame()
    {
        server.Answers["/"] = "小明?"u8.ToArray();
        var request = WebRequest.PostForm(server.Address, [new("name", "小明 & co")]);
        long finishedIn = -1;
        request.Finished += _ => finishedIn = Clock.FrameCount;
        // Spinning blocks this thread and runs no frame. The server already has the call, yet Done
        // must stay false until a frame tells the end.
        SpinWait.SpinUntil(() => server.Calls.Length > 0, Limit);
        Assert.False(request.Done);
        Until(() => request.Done);
        // The name goes out as the percent-encoded UTF-8 bytes, a space as + and the ampersand as
        // %26, which keeps it from splitting the field.
        Assert.Equal("name=%E5%B0%8F%E6%98%8E+%26+co", System.Text.Encoding.ASCII.GetString(server.Calls.Single().Body));
        Assert.Equal((Clock.FrameCount, "小明?", "", 1f), (finishedIn, request.Text, request.Error, request.Progress));
    }

    [Fact]
    public void Errors_of_server_and_address_are_told()
    {
        (server.Status, server.Answers["/"], server.Answers["/silent"]) = (500, "oh"u8.ToArray(), null);
        var refused = WebRequest.Get(server.Address);
        Until(() => refused.Done);
        Assert.Equal(("status 500", true, "oh"), (refused.Error, refused.Answered, refused.Text));
        var nobody = WebRequest.Get("http://nobody.invalid:5054/");
        Until(() => nobody.Done);
        Assert.DoesNotContain("nobody", nobody.Error);
        var nonsense = WebRequest.Get("no address");
        Until(() => nonsense.Done);
        Assert.NotEqual("", nonsense.Error);
        var aborted = WebRequest.Get(server.Address + "silent");
        aborted.Abort();
        Until(() => aborted.Done);
        Assert.NotEqual("", aborted.Error);
    }

    /// <summary>One byte now and then is no answer.</summary>
    [Fact]
    public void An_answer_that_never_ends_is_given_up()
    {
        // One byte goes out and the answer then stays open until the connection is dropped, so
        // only the limit on the whole answer can end the request.
        using var slow = new WebDoor(IPAddress.Loopback, 0, static async call =>
        {
            await call.Response.WriteAsync("a");
            await Task.Delay(Timeout.Infinite, call.RequestAborted);
        }, Limit);
        var before = WebRequest.Patience;
        WebRequest.Patience = TimeSpan.FromSeconds(0.5);
        var request = WebRequest.PostForm(slow.Address, []);
        Until(() => request.Done);
        WebRequest.Patience = before;
        Assert.Equal((true, "no answer in time", 0), (request.TimedOut, request.Error, request.Bytes.Length));
    }
}

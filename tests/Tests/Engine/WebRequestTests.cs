using System.Net;
using static Overdrift.Tests.Patience;
using WebRequest = Overdrift.Engine.WebRequest;

namespace Overdrift.Tests;

public class WebRequestTests : Fresh
{
    readonly HttpListener server;
    readonly string address;

    public WebRequestTests() => (server, address) = WebServer.Listen();

    public override void Dispose()
    {
        server.Close();
        base.Dispose();
    }

    async Task Answer(int status)
    {
        var call = await server.GetContextAsync();
        using var body = new StreamReader(call.Request.InputStream);
        byte[] bytes = System.Text.Encoding.UTF8.GetBytes($"{call.Request.HttpMethod} {await body.ReadToEndAsync()}");
        call.Response.StatusCode = status;
        call.Response.KeepAlive = false;
        await call.Response.OutputStream.WriteAsync(bytes);
        call.Response.Close();
    }

    [Fact]
    public async Task A_form_is_sent_and_answered_at_the_start_of_a_frame()
    {
        var answer = Answer(200);
        var request = WebRequest.PostForm(address, [new("name", "小明 & co")]);
        long finishedIn = -1;
        request.Finished += _ => finishedIn = Clock.FrameCount;
        await answer;
        Assert.False(request.Done);
        Until(() => request.Done);
        Assert.Equal("POST name=%E5%B0%8F%E6%98%8E+%26+co", request.Text);
        Assert.Equal((Clock.FrameCount, "", 1f), (finishedIn, request.Error, request.Progress));
    }

    [Fact]
    public void Errors_of_server_and_address_are_told()
    {
        _ = Answer(500);
        var refused = WebRequest.Get(address);
        Until(() => refused.Done);
        Assert.Equal(("status 500", true, "GET "), (refused.Error, refused.Answered, refused.Text));
        var nobody = WebRequest.Get("http://nobody.invalid:5054/");
        Until(() => nobody.Done);
        Assert.DoesNotContain("nobody", nobody.Error);
        var nonsense = WebRequest.Get("no address");
        Until(() => nonsense.Done);
        Assert.NotEqual("", nonsense.Error);
        var aborted = WebRequest.Get(address);
        aborted.Abort();
        Until(() => aborted.Done);
        Assert.NotEqual("", aborted.Error);
    }

    /// <summary>One byte now and then is no answer.</summary>
    [Fact]
    public async Task An_answer_that_never_ends_is_given_up()
    {
        var before = WebRequest.Patience;
        WebRequest.Patience = TimeSpan.FromSeconds(0.5);
        var request = WebRequest.PostForm(address, []);
        var call = await server.GetContextAsync();
        call.Response.SendChunked = true;
        call.Response.OutputStream.WriteByte(1);
        call.Response.OutputStream.Flush();
        Until(() => request.Done);
        WebRequest.Patience = before;
        Assert.Equal((true, "no answer in time", 0), (request.TimedOut, request.Error, request.Bytes.Length));
    }
}

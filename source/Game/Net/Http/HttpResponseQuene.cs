namespace Overdrift.Game;

/// <summary>Answers that may be read until the next tick.</summary>
public sealed class HttpResponseQuene
{
    public List<HttpResponse> _responseList { get; } = [];

    public void addRespond(HttpResponse response) => _responseList.Add(response);
    public void update() => _responseList.Clear();
}

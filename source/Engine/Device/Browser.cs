namespace Overdrift.Engine;

/// <summary>The system's web browser.</summary>
public static class Browser
{
    /// <summary>The window sets it; without one nothing opens.</summary>
    public static Action<string>? Show { get; set; }

    /// <summary>False for what is no address on the web: it may come from a server, and anything else could start a program.</summary>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme != Uri.UriSchemeHttp && uri.Scheme != Uri.UriSchemeHttps) return false;
        Show?.Invoke(uri.AbsoluteUri);
        return true;
    }
}

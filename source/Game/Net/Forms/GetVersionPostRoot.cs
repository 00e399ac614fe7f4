namespace Overdrift.Game;

/// <summary>Answer to the version check: where the servers are.</summary>
public sealed class GetVersionPostRoot
{
    public string version { get; set; } = "";
    public string apkUrl { get; set; } = "";
    public string isoUrl { get; set; } = "";
    /// <summary>"1": players without an account may come in.</summary>
    public string youkeOn { get; set; } = "";
    public string ip { get; set; } = "";
    public int port { get; set; }
    public string httpurl { get; set; } = "";
}

namespace Overdrift.Game;

/// <summary>A transfer outside of the two web interfaces.</summary>
public abstract class DownLoadRequest(string url)
{
    public string url { get; } = url;

    /// <summary>Starts it.</summary>
    public abstract WebRequest getWWW();

    /// <summary>It has come through.</summary>
    public abstract void update(WebRequest www);

    /// <summary>What came is still being unpacked: the next transfer waits, or it could overtake this one.</summary>
    public virtual bool IsBusy => false;

    /// <summary>It has not.</summary>
    public virtual void fail() { }
}

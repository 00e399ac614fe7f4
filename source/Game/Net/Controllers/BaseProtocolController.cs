namespace Overdrift.Game;

/// <summary>Requests of one area of the web servers, and what is done with their answers.</summary>
public abstract class BaseProtocolController : LoopBaseObject
{
    protected BaseProtocolController() => NetworkManager.Instance._http._responseDelegate += httpResponseDelegate;

    /// <summary>Hears every answer and takes those that are its own.</summary>
    public virtual void httpResponseDelegate(HttpResponse response) { }

    public void destroy() => NetworkManager.Instance._http._responseDelegate -= httpResponseDelegate;
}

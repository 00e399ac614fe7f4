namespace Overdrift.Game;

public sealed partial class Http
{
    /// <summary>How a request to the web ended.</summary>
    public enum RequestState { Error, Finish, JasonError, ConnectionTimedOut, TimedOut, Aborted }
}

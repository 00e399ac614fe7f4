using System.Text.Json.Serialization;

namespace Overdrift.Game;

/// <summary>How many of the seven days the player has signed in, and when last.</summary>
public sealed class SignInEntity
{
    public int _lastSignInDay { get; set; }
    public bool _isSignInToday { get; set; }
    public int _signInTimes { get; set; }

    /// <summary>The day on which the lobby has last looked by itself whether the player can sign in; 0 before the first time in a run.</summary>
    [JsonIgnore] public int AskedOn { get; set; }
}

namespace Overdrift.Game;

/// <summary>How many of the seven days the player has signed in, and when last.</summary>
public sealed class SignInEntity
{
    public int _lastSignInDay { get; set; }
    public bool _isSignInToday { get; set; }
    public int _signInTimes { get; set; }
}

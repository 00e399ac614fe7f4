namespace Overdrift.Engine;

/// <summary>What keeps the player's state from being saved.</summary>
public enum SaveTrouble
{
    None,
    /// <summary>Another run of the game uses the same file. This one keeps its hands off.</summary>
    InUse,
    /// <summary>The file is there but cannot be opened. It is left as it is.</summary>
    Unreadable,
    /// <summary>The last save failed: the disk is full, or the folder may not be written. <see cref="Preferences.SaveAgain"/> may help.</summary>
    Unwritable,
}

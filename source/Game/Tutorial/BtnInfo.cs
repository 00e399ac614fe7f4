namespace Overdrift.Game;

/// <summary>A button that a guided step points at.</summary>
public sealed class BtnInfo
{
    /// <summary>Paths of the button, of what lights up round it and of what cannot be used meanwhile.</summary>
    public string _btn = "", _hight = "", _unenble = "";
    public int _isRepeat;
}

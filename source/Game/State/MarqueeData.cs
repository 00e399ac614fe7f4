namespace Overdrift.Game;

public enum MarqueeType { RISE = 1, LOGIN, BUY }

/// <summary>News of another player: risen to a grade, come into the game, or in a new car.</summary>
public sealed class MarqueeData
{
    public MarqueeType _marqueeType;
    public string _playerName;
    public int _carId, _grade;

    public MarqueeData(MarqueeType type, string playerName, int id)
    {
        (_marqueeType, _playerName) = (type, playerName);
        if (type == MarqueeType.BUY) _carId = id;
        else if (type is MarqueeType.RISE or MarqueeType.LOGIN) _grade = id;
    }
}

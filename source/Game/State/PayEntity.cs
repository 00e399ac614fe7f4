namespace Overdrift.Game;

/// <summary>The player's cards, and which car is offered next.</summary>
public sealed class PayEntity
{
    public WeekCardEntity _weekCardEntity { get; set => field = value ?? new(); } = new();
    public MonthCardEntity _monthCardEntity { get; set => field = value ?? new(); } = new();
    public int _showCarIdx { get; set; }
}

/// <summary>A card that pays something every day until it runs out.</summary>
public abstract class CardProductEntity
{
    public bool _isBuy { get; set; }
    public int _receivedDay { get; set; }
    public int _lastReceiveDay { get; set; }
}

public sealed class WeekCardEntity : CardProductEntity;
public sealed class MonthCardEntity : CardProductEntity;

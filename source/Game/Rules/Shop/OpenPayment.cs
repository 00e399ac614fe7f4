namespace Overdrift.Game;

/// <summary>What was paid for one thing that is on its way.</summary>
public sealed class OpenPayment
{
    public UserConstant.PropType Currency { get; set; }
    public int Price { get; set; }
    /// <summary>For orders at the platform.</summary>
    public PayConstant.ProductId Product { get; set; }
    /// <summary>A server was asked for it.</summary>
    public bool IsAsked { get; set; }
    /// <summary>The price went back when the server was lost. Should the thing arrive all the same, it is taken again.</summary>
    public bool IsBack { get; set; }
}

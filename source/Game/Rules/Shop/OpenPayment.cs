using System.Text.Json.Serialization;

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
    /// <summary>Real time since when it is awaited.</summary>
    [JsonIgnore] public double Since { get; set; }
    /// <summary>The price went back: the server was lost, or took too long. Should the thing arrive all the same, it is taken again.</summary>
    public bool IsBack { get; set; }
}

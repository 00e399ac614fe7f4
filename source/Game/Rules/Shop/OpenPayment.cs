using System.Text.Json.Serialization;

namespace Overdrift.Game;

/// <summary>What was paid for one thing that is on its way.</summary>
public sealed class OpenPayment
{
    public UserConstant.PropType Currency { get; set; }
    public int Price { get; set; }
    /// <summary>For orders at the platform.</summary>
    public PayConstant.ProductId Product { get; set; }
    /// <summary>Real time since when a server is asked for it.</summary>
    [JsonIgnore] public double? Since { get; set; }
    /// <summary>Older saves name what had gone back already, too.</summary>
    public bool IsBack { get; init; }
}

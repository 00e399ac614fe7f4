using System.Text.Json.Nodes;

namespace Overdrift.Game;

/// <summary>A form post: a method and its parameters as JSON, in the order in which they are added.</summary>
public sealed class CommonRequest
{
    public NetTipType type { get; init; } = NetTipType.Common;
    public JsonObject data { get; init; } = [];
}

/*
 * Carries the price list out of JSON; members missing from an item keep 0 or an empty text.
 */
using System.Text.Json.Serialization;

namespace Overdrift.Game;

/// <summary>The web server's price list.</summary>
public sealed class StoreRoot
{
    /// <summary>
    /// The list itself, not a result code as in PayRoot.
    /// </summary>
    [JsonRequired] public List<RetItem> ret { get; set; } = [];
}

public sealed class RetItem
{
    public int id { get; set; }
    public int diamond { get; set; }
    public int rmb { get; set; }
    public int extadd { get; set; }
    public int imgtype { get; set; }
    public string spid { get; set; } = "";
}

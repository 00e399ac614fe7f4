/*
 * Carries an order's answer out of JSON: read through Http, one without ret reaches the caller as
 * null, while other members that are missing keep 0 or an empty text.
 */
using System.Text.Json.Serialization;

namespace Overdrift.Game;

/// <summary>An order that a mobile wallet can pay.</summary>
public sealed class PayRoot
{
    /// <summary>0 for success.</summary>
    [JsonRequired] public int ret { get; set; }
    public int paytype { get; set; }
    public string appId { get; set; } = "";
    public string machid { get; set; } = "";
    public string orderId { get; set; } = "";
    public string prepayid { get; set; } = "";
    public string nonceStr { get; set; } = "";
    public int timeStamp { get; set; }
    public string packageValue { get; set; } = "";
    public string sign { get; set; } = "";
    public string alipayinfo { get; set; } = "";
}

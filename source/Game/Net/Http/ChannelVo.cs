namespace Overdrift.Game;

/// <summary>What the shop offers on which channel: lists with commas. Group n of channels gets the products of level n.</summary>
public sealed class ChannelVo
{
    public string? versionCode { get; set; }
    public string? poptime { get; set; }
    public string? xianshi { get; set; }
    public string? bishaTime { get; set; }
    public string? istan { get; set; }
    public string? fenliu { get; set; }
    public string? fuhuo { get; set; }
    public string? fuhuoProb { get; set; }
    public string? fuhuoUnlimit { get; set; }
    public string? popXianshiEnd { get; set; }
    public string? level1 { get; set; }
    public string? level2 { get; set; }
    public string? level3 { get; set; }
    public string? level4 { get; set; }
    public string? channel1 { get; set; }
    public string? channel2 { get; set; }
    public string? channel3 { get; set; }
    public string? channel4 { get; set; }
    /// <summary>Channels on which orders are taken.</summary>
    public string? isOrder { get; set; }
}

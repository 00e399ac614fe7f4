namespace Overdrift.Game;

/// <summary>A player's account on the server: its sessions, and the energy that grows back.</summary>
public sealed class PlayerAccountData
{
    public string SID { get; set; } = "";
    public long HttpSessionId { get; set; }
    public long SocketSessionId { get; set; }
    public long PvPRoomSessionId { get; set; }
    public PlayerConstant.Channel Channel { get; set; }
    public int Exp { get; set; }
    public int Energy { get; set; }
    public long LastEnergyTime { get; set; }
    public short EnergyFrequency { get; set; }
    public short MaxEnergy { get; set; }
    public PlayerConstant.PlayerSex Sex { get; set; }
}

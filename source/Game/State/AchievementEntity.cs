namespace Overdrift.Game;

/// <summary>How far the player is with the goals of each kind, by their ids.</summary>
public sealed class AchievementEntity
{
    public Dictionary<byte, AchievementInfoEntity> _clasicalMap { get; set; } = [];
    public Dictionary<byte, AchievementInfoEntity> _itemMap { get; set; } = [];
    public Dictionary<byte, AchievementInfoEntity> _roleMap { get; set; } = [];
    public Dictionary<byte, AchievementInfoEntity> _modMap { get; set; } = [];
    public Dictionary<byte, AchievementInfoEntity> _otherMap { get; set; } = [];
}

public sealed class AchievementInfoEntity
{
    public byte _Id { get; set; }
    public AchievementConstant.AchievementType _type { get; set; }
    public AchievementConstant.State _state { get; set; }
    public float _rate { get; set; }
}

using static Overdrift.Tables.AchievementConstant;

namespace Overdrift.Game;

/// <summary>How far the player is with the goals of each kind, by their ids.</summary>
public sealed class AchievementEntity
{
    public Dictionary<byte, AchievementInfoEntity> _clasicalMap { get; set; } = [];
    public Dictionary<byte, AchievementInfoEntity> _itemMap { get; set; } = [];
    public Dictionary<byte, AchievementInfoEntity> _roleMap { get; set; } = [];
    public Dictionary<byte, AchievementInfoEntity> _modMap { get; set; } = [];
    public Dictionary<byte, AchievementInfoEntity> _otherMap { get; set; } = [];

    public Dictionary<byte, AchievementInfoEntity> this[AchievementType kind] => kind switch
    {
        AchievementType.CLASICAL => _clasicalMap,
        AchievementType.ITEM => _itemMap,
        AchievementType.ROLE => _roleMap,
        AchievementType.MOD => _modMap,
        AchievementType.OTHER => _otherMap,
        _ => throw new ArgumentOutOfRangeException(nameof(kind), $"there are no achievements of kind {kind}"),
    };
}

public sealed class AchievementInfoEntity
{
    public byte _Id { get; set; }
    public AchievementType _type { get; set; }
    public State _state { get; set; }
    public float _rate { get; set; }

    /// <summary>A state that there is not would keep the reward away for ever: such a goal is open.</summary>
    public static State Known(int state) => Enum.IsDefined((State)state) ? (State)state : State.UNFINISH;
}

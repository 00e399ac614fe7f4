/*
 * Gathers the player's state behind one singleton, through which the rest of the game reaches it.
 * The properties are null until init has run, although their types don't admit it. Saved state
 * comes after that: LogEntity.load, for one, swaps in a saved object, or else writes to the one
 * that init made.
 */
namespace Overdrift.Game;

/// <summary>The player's state, one object for each subject. Loading replaces some of them: fetch them anew for each use.</summary>
public sealed class EntityManager : Singleton<EntityManager>
{
    public UserEntity _userEntity { get; set; } = null!;
    public RoleEntity _roleEntity { get; set; } = null!;
    public ModEntity _modEntity { get; set; } = null!;
    public MountEntity _mountEntity { get; set; } = null!;
    public StageEntity _stageEntity { get; set; } = null!;
    public LadderEntity _ladderEntity { get; set; } = null!;
    public AchievementEntity _achievementEntity { get; set; } = null!;
    public StatisticsEntity _statisticsEntity { get; set; } = null!;
    public SignInEntity _signInEntity { get; set; } = null!;
    public PayEntity _payEntity { get; set; } = null!;
    public GuideEntity _guideEntity { get; set; } = null!;
    public LogEntity _logEntity { get; set; } = null!;
    public RoomEntity _roomEntity { get; set; } = null!;

    /// <summary>
    /// Running it again drops all progress held in memory, and references taken earlier point to
    /// objects no longer in use.
    /// </summary>
    public void init()
    {
        _userEntity = new();
        // Has no drivers yet: its map stays empty until RoleEntity.Complete is called, whereas
        // ModEntity completes itself in its constructor.
        _roleEntity = new();
        _modEntity = new();
        _mountEntity = new();
        _stageEntity = new();
        _ladderEntity = new();
        _achievementEntity = new();
        _statisticsEntity = new();
        _signInEntity = new();
        _payEntity = new();
        _guideEntity = new();
        _logEntity = new();
        _roomEntity = new();
    }
}

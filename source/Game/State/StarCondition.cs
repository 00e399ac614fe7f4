namespace Overdrift.Game;

/// <summary>One star of a stage, as it stands now.</summary>
public sealed class StarCondition
{
    public bool _isOk;
    public StageConstant.ConditionType _type;
    public float _value;
}

namespace Overdrift.Game;

/// <summary>What a stage's card is made from.</summary>
/// <param name="_listId">Its place in the table of stages.</param>
public sealed record StageBtnInfo(int _listId, string _levelIcon, string _name, StageConstant.CompetitionType _competitionType);

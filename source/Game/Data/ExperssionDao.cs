/*
 * Loads the chat's faces into a map by id; Add throws on an id that is already there, so the table
 * is loaded once.
 */
namespace Overdrift.Game;

/// <summary>Faces for a room's chat.</summary>
public sealed class ExperssionDao
{
    public Dictionary<short, ExpressionInfo> _expressionDic { get; } = [];

    public void loadData()
    {
        foreach (var row in TableFile.Load<ExpressionInfo>("Room/Expression_wheel.qv")) _expressionDic.Add(row.id, row);
    }
}

/*
 * Appends the chat's sentences in table order; loading again would double them.
 */
namespace Overdrift.Game;

/// <summary>Sentences for a room's chat.</summary>
public sealed class QuickWordDao
{
    public List<QuickWordInfo> _quickWordList { get; } = [];

    public void loadData() => _quickWordList.AddRange(TableFile.Load<QuickWordInfo>("Room/QuickWord_wheel.qv"));
}

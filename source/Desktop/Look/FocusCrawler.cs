/*
 * Searches breadth-first from the focused control, pushing all four ways from each one found, then
 * prints how many were reached and which reachable ones were not.
 */
namespace Overdrift.Desktop;

/// <summary>Walks by gamepad to all that can be reached on a screen, and tells what can't.</summary>
static class FocusCrawler
{
    static readonly string[] ways = ["Left", "Right", "Up", "Down"];

    public static void Crawl(Action<string> push)
    {
        if (Focus.Current == null) push(ways[0]);
        var seen = new List<Control>();
        if (Focus.Current is { } first) seen.Add(first);
        // The list grows while it is walked, so it is both queue and memory; the search ends when
        // no push finds anything new.
        for (int i = 0; i < seen.Count; i++)
            foreach (string way in ways)
            {
                // A push may have closed or hidden this control.
                if (!seen[i].IsAlive() || !seen[i].Node.ActiveInTree) break;
                // The push before moved the focus away.
                Focus.Choose(seen[i]);
                push(way);
                if (Focus.Current is { } next && !seen.Contains(next)) seen.Add(next);
            }
        Console.WriteLine($"{seen.Count} controls are reached");
        foreach (var control in Scenes.Everything().Where(static node => node.ActiveInTree).Select(static node => node.Get<Control>()).OfType<Control>())
            if (control is { Reachable: true } and not (ScrollView or Scrollbar) && !seen.Contains(control)) Console.WriteLine($"not reached: {control.Node.Path}");
    }
}

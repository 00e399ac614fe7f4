/*
 * Supplies ViewTests with a full view and a pop-up that write their callbacks to one shared log.
 * The View attributes register each class under two ids, so a test can open either kind by id and
 * then read the order of events from Probes.Log.
 */
using static Overdrift.Game.ViewConstant;

namespace Overdrift.Tests;

/// <summary>Notes what happens to it.</summary>
static class Probes
{
    public const ViewId Full = (ViewId)190, OtherFull = (ViewId)191, Pop = (ViewId)390, Bare = (ViewId)790;
    /// <summary>
    /// Static, so it outlives a test; ViewTests empties it in its constructor.
    /// </summary>
    public static readonly List<string> Log = [];
}

[View(Probes.Full), View(Probes.OtherFull)]
sealed class FullProbe : FirstBaseView
{
    public override void init() { bindTarget("UI/Prefab/Common/WaitingView"); Probes.Log.Add($"{_viewID} init"); }
    public override void finish() => Probes.Log.Add($"{_viewID} finish");
    public override void onReceive(ViewEvent e) => Probes.Log.Add($"{_viewID} heard {e._eventType}");
    /// <summary>
    /// Noted before the base closes, so the line precedes whatever closing sets off.
    /// </summary>
    public override void close() { Probes.Log.Add($"{_viewID} close"); base.close(); }
}

[View(Probes.Pop), View(Probes.Bare)]
sealed class PopProbe : PopUpBaseView
{
    public override void init() => bindTarget("UI/Prefab/Common/WaitingView");
    public override void onReceive(ViewEvent e) => Probes.Log.Add($"heard {e._eventType}");
}

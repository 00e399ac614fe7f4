/*
 * Compares the race view with the state remembered from the last look and calls the listener only
 * on a difference, so a held control is not reported in every frame. Nothing is compared while
 * writes is off or the race has no view.
 */
namespace Overdrift.Gallery;

/// <summary>Tells the log's writer what the player does with the race's controls.</summary>
sealed class InputLog(Just4Test race) : Component
{
    public bool writes = false;

    readonly IRaceLinklayer listener = new RaceLinklayer();
    bool drifts, burns, pauses;
    int turn;

    public override void OnFrame()
    {
        if (!writes || race.controller is not { _view: { } view }) return;
        if (view._isDirt != drifts)
        {
            drifts = !drifts;
            if (drifts) listener.OnClickStartDirft();
            else listener.OnClickEndDirft();
        }
        // Stores the new state inside the condition; the call comes only when isAcc goes from true
        // to false.
        if (view.isAcc != burns && !(burns = view.isAcc)) listener.OnClickAcc();
        // Only the sign counts, so a return to 0 is reported too.
        if (Math.Sign(view._carDir) != turn) listener.OnClickCarTurn(turn = Math.Sign(view._carDir));
        if (view._isPause != pauses && (pauses = view._isPause)) listener.OnClickPause();
    }
}

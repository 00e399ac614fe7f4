namespace Overdrift.Engine;

/// <summary>Tells which presses are still meant for what an earlier one hit: that may have closed or opened a screen, and the next ones must not buy what lies there now.</summary>
struct PressEcho
{
    /// <summary>Seconds between two presses of a hand that hammers, and after which even that means what it sees.</summary>
    const double Pause = 0.4, Longest = 1;

    double first, last;

    /// <summary>One more press.</summary>
    /// <param name="isElsewhere">It would hit something else than the one before.</param>
    /// <param name="inRow">It would hit the next card of a row that glides under the finger. Whoever goes through one means each: he is only slowed down.</param>
    public bool Hears(bool isElsewhere, bool inRow = false)
    {
        double now = Clock.UnscaledNow;
        bool isEcho = isElsewhere && now - last is >= 0 and < Pause && now - first < (inRow ? Pause : Longest);
        last = now;
        if (!isEcho) first = now;
        return isEcho;
    }
}

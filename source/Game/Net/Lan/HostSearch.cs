using System.Net;

namespace Overdrift.Game;

/// <summary>Asks the local network for hosts, again and again until some have answered.</summary>
/// <param name="own">The host of this very game, who looks for others.</param>
sealed class HostSearch(LanSettings settings, int port, string type, Guid own) : IDisposable
{
    /// <summary>Seconds between two questions, and in which others may answer after the first.</summary>
    const double AsksEvery = 1, Gathers = 0.5;
    const int MostHosts = 64;

    readonly LanNotes notes = new(0);
    readonly List<HostRecord> found = [];
    double asked = double.MinValue, firstFound;

    /// <summary>All that answered, once there are any.</summary>
    public List<HostRecord> Poll()
    {
        foreach (var (note, from) in notes.Take<HostRecord>())
            if (note.Type == type && note.GameName != "" && note.Port is > 0 and <= IPEndPoint.MaxPort && found.Count < MostHosts && note.Id != own && !found.Exists(host => host.Id == note.Id))
                found.Add(note with { GameName = clean(note.GameName), Comment = clean(note.Comment), Address = new(from.Address, note.Port) });
        if (found.Count == 0) firstFound = Clock.RealNow;
        if (Clock.RealNow - asked >= AsksEvery) ask();
        return Clock.RealNow - firstFound >= Gathers ? found : [];
    }

    void ask()
    {
        asked = Clock.RealNow;
        foreach (var address in settings.Asked()) notes.Send(new HostQuestion(type), new(address, port));
    }

    /// <summary>Anybody may call themselves anything.</summary>
    public static string clean(string text, int longest = 40)
        => StringUtil.withoutMarkup(string.Concat(text.EnumerateRunes().Where(static rune => !System.Text.Rune.IsControl(rune)).Take(longest)));

    public void Dispose() => notes.Dispose();
}

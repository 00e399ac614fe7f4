/*
 * Cuts a text into units that can each stand alone, then shows as many as the unscaled time since
 * the start allows. setTypewriter starts a text, update moves it on each frame, and click or
 * closeType ends it. A non-null _curText is what marks typing as under way, for the keys and for
 * the sign of more.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Overdrift.Game;

/// <summary>The typewriter: one character after another, each complete with its colour.</summary>
public sealed partial class GuideView
{
    /// <summary>Characters that one click of the keys stands for.</summary>
    const int PerClick = 2;

    /// <summary>Seconds for each.</summary>
    readonly float _speed = 0.05f;
    readonly StringBuilder builder = new();
    readonly Image _finishImage;
    List<string> _curList = [];
    Text? _curText;
    float _timer, lastTime;
    int lastPlaySound;

    [GeneratedRegex("<[^<>]+>[^<>]*</[^<>]+>")]
    private static partial Regex tagged { get; }
    [GeneratedRegex("<[^<>]+>[^<>]+</[^<>]+>")]
    private static partial Regex filled { get; }
    [GeneratedRegex(@"(<[^<>]+>)([\w\W]+)(<[^<>]+>)")]
    private static partial Regex parts { get; }

    internal bool IsTyping => _curText != null;

    public void setTypewriter(Text curText, string cont)
    {
        takeTouches(true);
        (_curText, _curList) = (curText, unitsOf(PadSign.Read(cont)));
        curText.text = "";
        lastTime = (float)Clock.UnscaledNow;
    }

    /// <summary>What appears at once, so that every beginning of the text is well-formed.</summary>
    public static List<string> unitsOf(string text)
    {
        var units = new List<string>();
        string[] plain = tagged.Split(text);
        var coloured = filled.Matches(text);
        for (int i = 0; i < plain.Length; i++)
        {
            foreach (char letter in plain[i]) units.Add($"{letter}");
            // Split yields one plain piece more than there are runs, so the last has none after
            // it: "a<b>cd</b>e" gives "a", "<b>c</b>", "<b>d</b>", "e".
            if (i >= coloured.Count) continue;
            var run = parts.Match(coloured[i].Value).Groups;
            foreach (char letter in run[2].Value) units.Add($"{run[1]}{letter}{run[3]}");
        }
        return units;
    }

    public void update()
    {
        if (_curText == null) return;
        _timer = (float)Clock.UnscaledNow - lastTime;
        // Counted from elapsed time, so a slow frame catches up: 0.12 s / 0.05 = 2.4 shows 3. An
        // empty text clamps to 0 and closes at once.
        int shown = Math.Clamp((int)MathF.Ceiling(_timer / _speed), 0, _curList.Count);
        write(shown);
        if (shown - lastPlaySound >= PerClick)
        {
            AudioManager.Instance.playOneShot(AudioManager.SOUND_TYPE_WRITER);
            lastPlaySound = shown;
        }
        if (shown == _curList.Count) closeType();
    }

    void write(int count)
    {
        builder.Clear();
        for (int i = 0; i < count; i++) builder.Append(_curList[i]);
        _curText!.text = builder.ToString();
    }

    /// <summary>A touch anywhere shows the rest.</summary>
    public void click()
    {
        if (_curText == null) return;
        write(_curList.Count);
        closeType();
    }

    /// <summary>
    /// Leaves the text as far as it is written; harmless when nothing is being typed.
    /// </summary>
    public void closeType()
    {
        takeTouches(false);
        _curText = null;
        (_timer, lastTime, lastPlaySound) = (0, 0, 0);
        // Must follow the clearing of _curText, or the sign stays hidden.
        showMore();
    }

    /// <summary>
    /// Next offers the finish button first while it is enabled, so keys complete the text before
    /// they end the step.
    /// </summary>
    void takeTouches(bool takes) => _finishImage.Catches = _finishBtn.Enabled = takes;
}

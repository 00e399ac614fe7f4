using System.Globalization;

namespace Overdrift.Desktop;

/// <summary>What a script does with its gamepad: pad in | out | BUTTON… | hold BUTTON… | release BUTTON… | stick X Y | trigger LEFT RIGHT.</summary>
sealed class PadSteps
{
    /// <summary>Frames that a tap holds a button, and then leaves it alone.</summary>
    const int Tap = 4;

    public SofaPad Pad { get; } = new();

    public void Do(string[] words, Action<int> frames)
    {
        switch (words[1])
        {
            case "in": Pad.PlugIn(); break;
            case "out": Pad.PullOut(); break;
            case "hold": Set(words[2..], true); break;
            case "release": Set(words[2..], false); break;
            case "stick":
                Pad.Move(PadAxis.LeftX, Number(words[2]));
                Pad.Move(PadAxis.LeftY, Number(words[3]));
                break;
            case "trigger":
                Pad.Pull(PadAxis.LeftTrigger, Number(words[2]));
                Pad.Pull(PadAxis.RightTrigger, Number(words[3]));
                break;
            default:
                foreach (string button in words[1..])
                {
                    Set([button], true);
                    frames(Tap);
                    Set([button], false);
                    frames(Tap);
                }
                return;
        }
        frames(2);
    }

    void Set(string[] buttons, bool down)
    {
        foreach (string word in buttons)
            Pad.Set(Enum.TryParse(word, true, out PadButton button) ? button : throw new StepFailed($"a gamepad has no {word}"), down);
    }

    static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);
}

/*
 * Copies the view's remaining time into the label at each update, with anything below zero shown
 * as zero. Where the view has no such label, nothing is written.
 */
using System.Text;

namespace Overdrift.Game;

/// <summary>The time that a driving test leaves.</summary>
public sealed class LicenseCountDown : IFirRacingItem
{
    readonly StringBuilder str = new();
    FirRacingViewBase _view = null!;
    Text? _liceseCountDown;

    public void init(FirRacingViewBase view)
    {
        (_view, _liceseCountDown) = (view, view._liceseCountDown?.Need("LicenseCountDown/Time")?.Get<Text>());
        write(0);
    }

    public void update(float dt) => write(MathF.Max(0, _view._remainTime));

    void write(float seconds)
    {
        if (_liceseCountDown != null) _liceseCountDown.text = DateTimeUtil.getSecondToFormatTime(seconds, str);
    }
}

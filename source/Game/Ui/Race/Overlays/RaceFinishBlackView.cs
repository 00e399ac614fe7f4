/*
 * Fades an image to black and back once per finish event, as a small state machine. onReceive
 * keeps the scene loader and the outcome and starts the fade; onUpdate then moves it on by one
 * step a frame. At full black the finish animation is started, so its change of picture is
 * covered, and after the way back the view hides itself.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>A blink of black at the finish, under which the picture changes to the player's car behind the line.</summary>
[View(ViewConstant.ViewId.FINISH_BLACK, Stays = true)]
public sealed class RaceFinishBlackView : PopUpBaseView
{
    const float Speed = 40, Near = 0.02f;

    enum State { Idle, ToBlack, Back }

    Image _block = null!;
    State _state;
    SceneLoader? _sceneLoader;
    bool _isWin;

    public override void init()
    {
        bindTarget("UI/Prefab/RaceScene/PopRaceBlock");
        _viewObj.Name = "FinishBlackView";
        _block = _viewObj.Get<Image>()!;
        hide();
    }

    public override void onReceive(ViewEvent e)
    {
        if (e._eventType != ViewEventConstant.FINSH_BLACK_SHOW) return;
        show();
        _sceneLoader = e._bundleData.GetObject(EventDataKey.RACE_SCENELOADER) as SceneLoader;
        _isWin = e._bundleData.GetBoolean(EventDataKey.RACE_IS_WIN);
        _state = State.ToBlack;
    }

    public override void onUpdate()
    {
        base.onUpdate();
        if (_state == State.ToBlack) fadeIn();
        else if (_state == State.Back) fadeOut();
    }

    void fadeIn()
    {
        if (!blend(Colors.Hex(0))) return;
        _state = State.Back;
        _sceneLoader?.playCarFinshAnim(_isWin);
    }

    void fadeOut()
    {
        if (!blend(default)) return;
        _state = State.Idle;
        hide();
    }

    /// <summary>True when it is there.</summary>
    bool blend(Vector4 color)
    {
        // At 60 frames a second the share is 40/60, so the alpha runs 0.67, 0.89, 0.96, 0.99 and
        // arrives in the fourth frame. The clamp keeps a long frame from overshooting.
        _block.Color = Vector4.Lerp(_block.Color, color, Maths.Clamp01(Speed * Clock.Delta));
        return MathF.Abs(_block.Alpha - color.W) < Near;
    }
}

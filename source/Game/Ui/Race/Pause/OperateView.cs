/*
 * Lets the player pick one of two control modes and set the volumes of music and effects. A choice
 * goes to the user's settings, then as an event to the race view, and last into the marks on the
 * two buttons. The sliders start from the mixer's values and write back through Loudness.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>Chooses between brakes of their own and buttons that steer and drift at once; and how loud the game is.</summary>
[View(ViewConstant.ViewId.OPERATE_VIEW)]
public sealed class OperateView : PopUpBaseView
{
    static readonly Vector4 chosen = new(0.878f, 0.76f, 0.023f, 1);

    public override void init()
    {
        bindTarget("UI/Prefab/RaceScene/OperateView/OperateView");
        listen("FreeMode/Button", onClickFreeMode);
        listen("OneKeyMode/Button", onClickOneKeyMode);
        listen("Bg/TotalBg/CloseBtn", close);
        refreshOperateView(EntityManager.Instance._userEntity._operateMode != 0);
        var (music, effects) = (find<Slider>("Music"), find<Slider>("Effects"));
        (music.Value, effects.Value) = (Mixer.Music, Mixer.Effects);
        // Attached only after both values are filled in, so that opening the view sets no
        // loudness. Either slider sends both values.
        music.Changed = effects.Changed = _ => Loudness.Set(music.Value, effects.Value);
    }

    public override void close()
    {
        // The close button and the pause menu both end here, so the models come back either way.
        base.close();
        ModelsBehind.Show();
    }

    void refreshOperateView(bool oneKey)
    {
        mark("FreeMode", !oneKey);
        mark("OneKeyMode", oneKey);
    }

    void mark(string mode, bool isChosen)
    {
        _viewObj.Need($"{mode}/WhiteEdge")!.Active = isChosen;
        find<Text>($"{mode}/Button/Text").Color = isChosen ? chosen : Vector4.One;
    }

    void onClickFreeMode() => choose(0, ViewEventConstant.RACE_OPERATE_FREE_MODE);
    void onClickOneKeyMode() => choose(1, ViewEventConstant.RACE_OPERATE_ONEKEY_MODE);

    void choose(int mode, int tells)
    {
        BusinessManager.Instance._userBiz.changeOperateMode(mode);
        EventCenter.Instance.send(ViewConstant.ViewId.RACE, tells);
        refreshOperateView(mode != 0);
    }
}

using static Overdrift.Game.ViewConstant;

namespace Overdrift.Game;

/// <summary>The models of the screen below would be drawn over a large pop-up: they go while it is open.</summary>
static class ModelsBehind
{
    public static void Hide()
    {
        EventCenter.Instance.send(ViewId.LICENSE, ViewEventConstant.LICENSE_HIDE_CAR);
        EventCenter.Instance.send(ViewId.LOTTERY, ViewEventConstant.GARAGE_LOTTERY_BOX_HIDE);
    }

    public static void Show()
    {
        EventCenter.Instance.send(ViewId.LICENSE, ViewEventConstant.LICENSE_SHOW_CAR);
        EventCenter.Instance.send(ViewId.LOTTERY, ViewEventConstant.GARAGE_LOTTERY_BOX_SHOW);
    }
}

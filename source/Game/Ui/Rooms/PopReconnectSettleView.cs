/*
 * Fills the four ready-made rows of a pop-up with the best places of a finished race. RoomView
 * opens it and then sends it the kept result as an event; the rows are filled when that event
 * arrives, and other events or payloads are ignored.
 */
using System.Numerics;
using System.Text;

namespace Overdrift.Game;

/// <summary>How the race ended that went on without the player.</summary>
[View(ViewConstant.ViewId.PVP_OUT_SETTLE_VIEW)]
public sealed class PopReconnectSettleView : PopUpBaseView
{
    const int Rows = 4;

    public override void init()
    {
        bindTarget("UI/Prefab/MainScene/Settle/OutSettle");
        listen("Reward/Close/CloseBtn", close);
    }

    public override void onReceive(ViewEvent e)
    {
        if (e._eventType != ViewEventConstant.OUT_SETTLE || e._bundleData.GetObject() is not msg_room_settle_rep result) return;
        List<msg_room_settle_Info> places = [.. result.players.OrderBy(player => player.rank).Take(Rows)];
        for (int i = 0; i < Rows; i++)
        {
            string row = $"OutSettle/Reward/text/InfoRoom{i + 1}";
            // With two players, rows 1 and 2 are filled and rows 3 and 4 are switched off.
            _viewObj.Need(row)!.Active = i < places.Count;
            if (i < places.Count) show(places[i], row + "/InfoDes/");
        }
    }

    void show(msg_room_settle_Info player, string row)
    {
        var (rank, name, time) = (find<Text>(row + "Rank"), find<Text>(row + "Name"), find<Text>(row + "InfoContent"));
        (rank.text, name.text) = ($"{player.rank}", CommonTool.bytes2String(player.name));
        // A time is told only for those who finished; other states read as not finished.
        time.text = player.state == RaceState.FINISH ? DateTimeUtil.getSecondToFormatTimeM_S(player.time, new StringBuilder()) : "未完成";
        PlayerHead.Show(find<Image>(row + "HeadBg/Mask/HeadImg"), CommonTool.bytes2String(player.head));
        // Only the player's own row goes on from here, to get its background and white letters.
        if (player.uid != EntityManager.Instance._userEntity.uid) return;
        _viewObj.Need(row + "Bg")!.Active = true;
        rank.Color = name.Color = time.Color = Vector4.One;
    }
}

/*
 * Shows a row with picture, name and percentage for each friend in the room, up to four. init
 * builds the rows from the taken seats, and PROCESS events then move them on, matched by uid. Each
 * PlayerInfo holds its own progress and writes it to its text and bar.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>How far each player is while a race between friends is loaded.</summary>
[View(ViewConstant.ViewId.PVP_LOADING_VIEW, Stays = true)]
public sealed class PVPLoadingView : RaceLoadingScreen
{
    const int Seats = 4, Loaded = 100;
    /// <summary>
    /// Distance between rows, used to centre them: with two players the group moves by (4 - 2) *
    /// 104 / 2 = 104, with four or none it stays.
    /// </summary>
    const float RowStep = 104;

    readonly List<PlayerInfo> playerList = [];

    static RoomEntity room => EntityManager.Instance._roomEntity;

    public override void init()
    {
        bindTarget("UI/Prefab/RaceScene/Loading/RoomLoadingView");
        // Empty seats have uid 0. Leaving them out first makes the rows close up without gaps; a
        // missing player list counts as empty.
        var players = room.players?.FindAll(player => player.uid != 0) ?? [];
        for (int seat = 0; seat < Seats; seat++)
        {
            bool taken = seat < players.Count;
            _viewObj.Need($"Players/Player{seat}")!.Active = taken;
            if (taken) playerList.Add(rowOf(players[seat], $"Players/Player{seat}"));
        }
        // Few friends stand in the middle.
        UiRect.Of(_viewObj.Need("Players")!).Offset -= new Vector2(0, playerList.Count == 0 ? 0 : (Seats - playerList.Count) * RowStep / 2);
    }

    PlayerInfo rowOf(RoomSeatData seat, string path)
    {
        var row = new PlayerInfo
        {
            processImage = find<Image>(path + "/Process"), text = find<Text>(path + "/ProcessText"),
            car = find<Image>(path + "/CarImage"), uid = (uint)seat.uid,
            image = BusinessManager.Instance._roomBiz.getCarImage((uint)seat.uid),
        };
        PlayerHead.Show(find<Image>(path + "/Head/HeadPhoto/Photo"), seat.head_icon_url);
        find<Text>(path + "/Name").text = seat.name;
        row.setImage();
        // Whoever comes back to a running race finds the others in it.
        bool waits = room.ReconnectType == ReconnectType.ToMatch && seat.uid != EntityManager.Instance._userEntity.uid;
        // Even 0 has an effect here: process starts at -1, so the first call passes the check and
        // writes 0% and an empty bar.
        row.setProcess(waits ? Loaded : 0);
        return row;
    }

    public override void onReceive(ViewEvent e)
    {
        if (e._eventType == ViewEventConstant.PROCESS) setProcess(e._bundleData.GetUint(EventDataKey.UID), e._bundleData.GetInt(EventDataKey.PROCESS));
    }

    /// <summary>
    /// A report for a uid without a row is ignored.
    /// </summary>
    void setProcess(uint uid, int process) => playerList.Find(player => player.uid == uid)?.setProcess(process);
}

/// <summary>One player's row.</summary>
public sealed class PlayerInfo
{
    /// <summary>Percent; it never goes back.</summary>
    public int process { get; private set; } = -1;
    public required Image processImage, car;
    public required Text text;
    public uint uid;
    public string image = "";

    public void setProcess(int percent)
    {
        // Late or repeated reports are dropped: after 40, a 30 changes nothing. A row that began
        // at 100 keeps it.
        if (percent <= process) return;
        process = percent;
        text.text = $"{percent}%";
        // Dividing by a float keeps the fraction: 45 gives 0.45, where whole numbers would give 0.
        processImage.Fill = percent / 100f;
    }

    public void setImage()
    {
        // Without a picture name or a sprite of that name, the template's picture stays.
        if (image.Length > 0 && PrefabPool.Instance.getPrefab<Sprite>("UI/Texture/RaceScene/Loading/" + image) is { } picture) car.Sprite = picture;
    }
}

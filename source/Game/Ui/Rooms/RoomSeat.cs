/*
 * Holds the nodes of one chair and switches them between its looks: free, taken, and showing the
 * car when the race starts. RoomView makes one for each chair and decides who sits there. The
 * ready button and the state sign take the same turn: showReady leaves just one of them visible,
 * and showCar hides both.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>One of the room's chairs on the screen.</summary>
public sealed class RoomSeat
{
    readonly Node head, ready, car;
    readonly Text name;
    readonly Image state, carImage;

    public RoomSeat(Node seat)
    {
        (head, ready, car, Voice) = (seat.Need("Head/HeadPhoto")!, seat.Need("ReadyBtn")!, seat.Need("CarAbout")!, seat.Need("Voice")!);
        (name, state, carImage) = (seat.Need("Name")!.Get<Text>()!, seat.Need("State")!.Get<Image>()!, car.Need("Mask/CarImg")!.Get<Image>()!);
        (Photo, ReadyButton) = (head.Need("Photo")!.Get<Image>()!, ready.Need("Btn")!.Get<Button>()!);
        car.Active = false;
    }

    public Image Photo { get; }
    public Button ReadyButton { get; }
    public Node Voice { get; }

    public void clear(Vector4 color)
    {
        head.Active = ready.Active = Voice.Active = false;
        (name.text, name.Color) = ("玩家", color);
        // This also switches the sign on again, which showReady may have hidden behind the button.
        showState("Room_NoPlayer.png");
    }

    public void show(string who, Vector4 color, bool isReady, bool isOwn)
    {
        head.Active = true;
        (name.text, name.Color) = (who, color);
        showReady(isReady, isOwn);
    }

    /// <summary>Who is not ready yet sees a button in place of the sign.</summary>
    public void showReady(bool isReady, bool isOwn)
    {
        // First, because showState switches the sign on and the last line here may hide it again.
        // An own seat that is not ready ends with the button alone, a friend's with the
        // "Room_NoReady.png" sign.
        showState(isReady ? "Room_Ready.png" : "Room_NoReady.png");
        ready.Active = isOwn && !isReady;
        state.Node.Active = !ready.Active;
    }

    void showState(string sign)
    {
        state.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_ROOM_VIEW, sign);
        state.Node.Active = true;
    }

    /// <summary>
    /// Takes the picture's name without its ending, which is added here.
    /// </summary>
    public void showCar(string picture)
    {
        carImage.Sprite = TextureAtlasManager.Instance.loadAtlasSprite(TextureAtlasManager.ATLAS_ROOM_VIEW, picture + ".png");
        car.Active = true;
        state.Node.Active = ready.Active = false;
    }
}

/*
 * Checks what the room rules can tell about a player from the server messages put into them: seat,
 * name, cards, ready flag, head image and car. The tests hand messages to the update methods and
 * then ask by uid, so an update must come before the questions that rest on it.
 */
using System.Text;

namespace Overdrift.Tests;

public sealed class RoomTests : LoadedGame
{
    static RoomBiz Room => Rules._roomBiz;
    static byte[] Utf8(string text) => Encoding.UTF8.GetBytes(text);

    [Fact]
    public void Everybody_in_a_room_is_known_by_seat()
    {
        Assert.Equal(("", -1, -1, 0u), (Room.getPlayerName(1), Room.getPlayerRoomCard(1), Room.getPlayerSeat(1), Room.getPlayerHead(1)));
        Room.updateSeatInfo(
        [
            new seat_info { uid = 1, name = Utf8("风"), coin = 30, chairid = 2, head_icon = 5, head_icon_url = Utf8("a") },
            new seat_info { uid = uint.MaxValue },
        ]);
        Assert.Equal(("风", 30, 2, 5u), (Room.getPlayerName(1), Room.getPlayerRoomCard(1), Room.getPlayerSeat(1), Room.getPlayerHead(1)));
        // This uid is 4294967297, whose low 32 bits are 1. A lookup that cut it to uint would
        // wrongly find player 1.
        Assert.Equal(-1, Room.getPlayerSeat(1L << 32 | 1));

        Room.updateSeatInfo([0u, 1u, 1u]);
        Room.updateSeatInfo([7u]);
        Assert.Equal([true, true], State._roomEntity.players!.Select(seat => seat.is_ready));
        Assert.NotNull(Room.getHeadInMemory(""));
        Assert.Null(Room.getHeadInMemory("a"));
    }

    [Fact]
    public void The_server_deals_out_cars()
    {
        var preset = Tables._mountDao._pvpCarList[1];
        // The test itself stores the returned drivers in the room's state, before getCarImage is
        // asked by uid.
        var drivers = State._roomEntity._playersMathInfo = Room.updateRaceInfo(new() { carInfo = { new() { uid = 4, wayNo = 3 }, new() { uid = 5, carId = 1 } } });
        Assert.Equal((4, 0, 3, 3), (drivers[0]._uid, drivers[0]._seatIdx, drivers[0]._wayNo, drivers[0]._carInfo._wayNo));
        Assert.Equal((preset._carId, preset._carPicName), (drivers[1]._carInfo._carID, Room.getCarImage(5)));
        Assert.Equal("", Room.getCarImage(6));
    }
}

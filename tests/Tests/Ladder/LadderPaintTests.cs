/*
 * Checks that cars of the same kind in a ladder race can be told apart by colour, and that a rival
 * who already looks different is not repainted. Tint works out the colour a car shows, and
 * SparePaint.Distance compares two of them. The player's car is taken from _lastUseCar, so it has
 * to be set before a race is created.
 */
namespace Overdrift.Tests;

public sealed class LadderPaintTests : LoadedGame
{
    const float Apart = 0.24f;

    /// <summary>
    /// A spare paint counts from 1, and 0 means the shell's own colour. That one is packed as red,
    /// green, blue: 255, 128, 0 becomes 0xFF8000.
    /// </summary>
    static uint Tint(CarInfo car)
    {
        if (car._carModInfo._sparePaint > 0) return SparePaint.All[car._carModInfo._sparePaint - 1].Tint;
        var paint = Rules._modBiz.getshellDataById(car._modIds._carShell)!._colorTwo;
        return (uint)paint[0] << 16 | (uint)paint[1] << 8 | (uint)paint[2];
    }

    public static TheoryData<short> Cars => [.. Enumerable.Range(0, 9).Select(id => (short)id)];

    /// <summary>In every car and every paint that the player may drive.</summary>
    [Theory]
    [MemberData(nameof(Cars))]
    public void Six_of_the_same_car_are_told_apart(short id)
    {
        foreach (short shell in Tables._mountDao._playerls[id]._shellList)
        {
            var car = State._mountEntity._lastUseCar = Rules._mountBiz.getCarInfoByID(id);
            car._modIds._carShell = shell;
            // The look is rebuilt after the shell is changed, before the race is set up from it.
            car._carModInfo = Rules._modBiz.getCarModInfoByIds(car._modIds, id);
            var race = LadderRace.SetUp(1);
            CarInfo[] all = [race._playerInfo, .. race._NPCList];
            for (int i = 0; i < all.Length; i++)
                for (int other = 0; other < i; other++) Assert.True(SparePaint.Distance(Tint(all[i]), Tint(all[other])) > Apart, $"paint {shell}: {i} looks like {other}");
            Assert.Equal(6, all.Select(one => one._carCacheImgID).Distinct().Count());
            foreach (var one in all) CarHelper.createCarForRace(one._carModInfo, Tables._mountDao._playerls[id]._prefab)!.Destroy();
        }
    }

    [Fact]
    public void Who_has_a_look_of_their_own_keeps_it()
    {
        var (own, other) = (Rules._mountBiz.getCarInfoByID(1), Rules._mountBiz.getCarInfoByID(2));
        State._mountEntity._lastUseCar = own;
        string mine = Rules._ladderProtocalBiz.ladderPlayer2String();
        State._mountEntity._lastUseCar = other;
        string theirs = Rules._ladderProtocalBiz.ladderPlayer2String();
        // The player is back in car 1, so the first rival has the same look and gets a spare
        // paint, while car 2 keeps its own.
        State._mountEntity._lastUseCar = own;
        var race = Rules._ladderProtocalBiz.createRaceData([new() { uid = 1, carStatus = mine }, new() { uid = 2, carStatus = theirs }], 1)!;
        Assert.Equal((true, false), (race._NPCList[0]._carModInfo._sparePaint > 0, race._NPCList[1]._carModInfo._sparePaint > 0));
    }
}

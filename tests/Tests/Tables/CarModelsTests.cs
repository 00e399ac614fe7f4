/*
 * Builds each car of the loaded tables through CarHelper, for the race and for the garage, with
 * mod info that Rules._modBiz puts together from the part ids. A second test follows which wing
 * node is active when a car is created and after its mods are taken off.
 */
namespace Overdrift.Tests;

public class CarModelsTests : LoadedGame
{
    [Fact]
    public void Every_car_is_there_in_every_paint_and_with_every_part()
    {
        foreach (var car in Tables._mountDao._playerls.Values)
        {
            var most = new[] { car._shellList, car._wheelList, car._spoilerList, car._empennageList, car._airportList, car._airModelList }.Max(list => list.Count);
            for (var i = 0; i < most; i++)
            {
                // Shorter lists start again: with 5 shells and 3 wheels, round 3 takes shell 3 and
                // wheel 0. An empty list would throw, as i % 0 does.
                short Part(List<short> list) => list[i % list.Count];
                var info = Rules._modBiz.getCarModInfoByIds(new()
                {
                    _carShell = Part(car._shellList), _carWheel = Part(car._wheelList), _carSpoiler = Part(car._spoilerList),
                    _carEmpennage = Part(car._empennageList), _carAirport = Part(car._airportList), _carAirModel = Part(car._airModelList),
                }, car._mountID);
                Assert.NotNull(CarHelper.createCarForRace(info, car._prefab));
                Assert.NotNull(CarHelper.createCarForCarage(info, car._prefab));
            }
        }
    }

    [Theory, InlineData("", "factory"), InlineData("wing_2", "wing_2")]
    public void A_car_wears_the_wing_of_its_works_until_another_is_fitted(string fitted, string worn)
    {
        var car = CarHelper.createCarForRace(new() { _carShell = "EMBRA", _carEmpennage = fitted }, "EMBRA")!;
        Assert.Equal([worn], Worn());
        CarHelper.uninstallMod(car);
        Assert.Equal(["factory"], Worn());

        IEnumerable<string> Worn() => car.Need(CarHelper.EMPENNAGE)!.Children.Where(part => part.Active).Select(part => part.Name);
    }
}

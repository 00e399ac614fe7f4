namespace Overdrift.Tests;

/// <summary>Whole careers: everybody gets to the end, nobody gets there without driving, and there is always something to look forward to.</summary>
public sealed class CareerTests : Fresh
{
    public static TheoryData<int> Players => [.. Enumerable.Range(0, Player.All.Length)];

    [Theory]
    [MemberData(nameof(Players))]
    public void EveryCareerLeadsToTheEnd(int player)
    {
        const int longestCareer = 75, shortestCareer = 28, mostTries = 9, longestWait = 6;
        for (int seed = 1; seed <= 5; seed++)
        {
            var career = Player.All[player].Play(seed);
            Assert.True(career.IsComplete, "the last stage was never won");
            Assert.InRange(career.Races.Count, shortestCareer, longestCareer);
            Assert.InRange(career.MostTries, 1, mostTries);
            Assert.InRange(career.LongestWait, 0, longestWait);
            Assert.NotEmpty(career.Races.First(race => race.IsWon).Bought);
        }
    }
}

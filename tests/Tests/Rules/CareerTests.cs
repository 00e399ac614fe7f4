namespace Overdrift.Tests;

/// <summary>Whole careers: everybody gets to the end, nobody gets there without driving, and there is always something to look forward to.</summary>
public sealed class CareerTests : Fresh
{
    public static TheoryData<int> Players => [.. Enumerable.Range(0, Player.All.Length)];

    [Theory]
    [MemberData(nameof(Players))]
    public void Every_career_leads_to_the_end(int player)
    {
        const int longestCareer = 75, shortestCareer = 28, mostTries = 9, longestWait = 5;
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

    /// <summary>The start of a career in real races: they are won, and soon there is a new car.</summary>
    [Fact]
    public void The_first_races_are_for_winning()
    {
        var career = Player.All[0].Play(1, isDriven: true, most: 5);
        Assert.InRange(career.OpenedAfter.Count(), 3, 5);
        Assert.True(EntityManager.Instance._mountEntity._carOwnDic.Count > 1);
    }
}

/*
 * Lets a collector race on with one player's drawn races and demands that nothing sold is still
 * missing before the 150th race.
 */
namespace Overdrift.Tests;

/// <summary>Whoever goes on playing gets everything, the fastest car too.</summary>
public sealed class CollectorTests : Fresh
{
    [Fact]
    public void Everything_that_is_sold_can_be_earned_by_racing()
    {
        const int longest = 150;
        var player = Player.All[1];
        player.Play(1);
        var collector = new Collector(new DrawnRaces(player, 1));
        int races = collector.Play(longest);
        // Needing all 150 races already fails; the message then names what is missing, the money
        // left and the last five purchases.
        Assert.True(races < longest, $"after {races} races still missing: {string.Join(", ", Collector.Missing)}; {EntityManager.Instance._userEntity._propMap[UserConstant.PropType.DIAMOND]} diamonds, {EntityManager.Instance._userEntity._propMap[UserConstant.PropType.GOLD]} gold, {EntityManager.Instance._userEntity._propMap[UserConstant.PropType.MOD]} mod; last {string.Join(", ", collector.Bought.TakeLast(5))}");
    }
}

/*
 * Runs loadTestDataQV and compares the logged lines with the two rows of the test table.
 */
namespace Overdrift.Tests;

public class TestTableTests : LoadedGame
{
    [Fact]
    public void The_test_table_is_written_to_the_log()
    {
        Assert.Equal(["1 试车场: CLASICAL, 300, 1.5, 10", "2 大弯道: TIME, 450, 62.25, -1"], Logged(Tables._stageDao.loadTestDataQV));
    }
}

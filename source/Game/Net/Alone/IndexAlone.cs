/*
 * Builds the fixed start-up message for a game without a server: one car, plenty of currency, and
 * stages and roles that are unlocked.
 */
namespace Overdrift.Game;

/// <summary>The start-up values that no server sends.</summary>
static class IndexAlone
{
    /// <summary>A player who has come far.</summary>
    public static IndexRespMsg Values()
    {
        // Ids count from 0, so 24 stages are 0 to 23; shell and wheel each go into both carModInfo
        // and carInfo.
        const int stages = 24, roles = 4, level = 5, shell = 14, wheel = 5;
        var msg = new IndexRespMsg
        {
            carModInfo = new() { carshell = { shell }, carWheel = { wheel } },
            carInfo = { new carOwnInfo { carShell = shell, carWheel = wheel } },
            basicInfo = new() { diamond = 999999, gold = 99999999, refit = 999999 },
        };
        for (int id = 0; id < stages; id++) msg.stages.Add(new() { stageId = id, isUnlock = true, isNew = true });
        for (int id = 0; id < roles; id++) msg.roles.Add(new() { roleId = id, level = level, isUnlock = true });
        return msg;
    }
}

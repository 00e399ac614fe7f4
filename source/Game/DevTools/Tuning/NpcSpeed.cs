using System.Globalization;

namespace Overdrift.Game;

/// <summary>A line for each car of the race: rank, rating and speed.</summary>
public sealed class NpcSpeed : Component
{
    public string npc1 = "", npc2 = "", npc3 = "", npc4 = "", npc5 = "";
    public List<string> dataList = [];

    public override void OnStart() => dataList.AddRange([npc1, npc2, npc3, npc4, npc5]);

    public override void OnFrame()
    {
        if (NotificationCenter.getInstance().recvMessage(Event.TEST_NPC_SPEED) is not List<NPCSpeedTest> cars) return;
        for (int i = 0; i < cars.Count; i++)
        {
            string line = string.Create(CultureInfo.InvariantCulture, $"{cars[i]._rank}__{cars[i]._pr}__{cars[i]._speed}");
            // A race may have more cars than there are lines.
            if (i < dataList.Count) dataList[i] = line;
            else dataList.Add(line);
        }
    }
}

/*
 * Loads the ten digit sprites when Instance is first used and hands them out as one list under the
 * key "common".
 */
namespace Overdrift.Game;

/// <summary>The digits of the race's large numbers.</summary>
public sealed class RacingViewName
{
    static RacingViewName? instance;
    readonly Dictionary<string, List<Sprite>> m_map = [];

    public static RacingViewName Instance
    {
        get
        {
            if (instance == null) FreshStart.Before(static () => instance = null);
            return instance ??= new();
        }
    }

    RacingViewName()
    {
        var digits = new List<Sprite>();
        // Added in ascending order, so an index in the list equals its digit: entry 7 is
        // Start-number-7.
        for (int digit = 0; digit <= 9; digit++)
            digits.Add(PrefabPool.Instance.getPrefab<Sprite>($"UITexture/RaceScene/Base/RaceTextures/Start-number-{digit}")!);
        m_map["common"] = digits;
    }

    public List<Sprite>? getNameList(string key) => m_map.GetValueOrDefault(key);
}

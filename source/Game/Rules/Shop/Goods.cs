namespace Overdrift.Game;

/// <summary>Goods that a server names in texts.</summary>
static class Goods
{
    /// <summary>"code,count". False for anything that a wallet can't hold.</summary>
    public static bool TryRead(string entry, char separator, out UserConstant.PropType type, out int count)
    {
        (type, count) = (default, 0);
        if (entry.Split(separator) is not [var code, var number, ..] || !short.TryParse(code, out short id) || !int.TryParse(number, out count)) return false;
        type = (UserConstant.PropType)id;
        return Enum.IsDefined(type) && count >= 0;
    }

    /// <summary>Counts of the same thing add up; what can't be read is left out.</summary>
    public static Dictionary<UserConstant.PropType, int> Read(IEnumerable<string> entries, char separator)
    {
        var goods = new Dictionary<UserConstant.PropType, int>();
        foreach (string entry in entries)
            if (TryRead(entry, separator, out var type, out int count)) goods[type] = (int)Math.Min((long)goods.GetValueOrDefault(type) + count, int.MaxValue);
        return goods;
    }
}

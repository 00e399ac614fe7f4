namespace Overdrift.Engine;

/// <summary>What a pair of touching things is going through.</summary>
public enum Touch { Begin, Stay, End }

/// <summary>Remembers which pairs touched a step ago, so that each pair begins once, stays, and ends once, always in the same order.</summary>
public sealed class PairMemory<T>
{
    ulong[] before = new ulong[64], now = new ulong[64];
    T[] oldDetails = new T[64], details = new T[64];
    int beforeCount, nowCount;

    /// <summary>Names a pair that touches in this step, and what is to be told of it. Each pair once.</summary>
    public void Add(int first, int second, in T detail)
    {
        if (nowCount == now.Length)
        {
            Array.Resize(ref now, nowCount * 2);
            Array.Resize(ref details, nowCount * 2);
        }
        now[nowCount] = (ulong)(uint)first << 32 | (uint)second;
        details[nowCount++] = detail;
    }

    /// <summary>Closes the step and tells what happened to every pair; one that ends comes with its last detail.</summary>
    public void Report(Action<T, Touch> tell)
    {
        Array.Sort(now, details, 0, nowCount);
        int i = 0, j = 0;
        while (i < beforeCount || j < nowCount)
        {
            if (j == nowCount || i < beforeCount && before[i] < now[j]) tell(oldDetails[i++], Touch.End);
            else if (i == beforeCount || now[j] < before[i]) tell(details[j++], Touch.Begin);
            else
            {
                tell(details[j++], Touch.Stay);
                i++;
            }
        }
        (before, now, oldDetails, details) = (now, before, details, oldDetails);
        Array.Clear(details);
        (beforeCount, nowCount) = (nowCount, 0);
    }
}

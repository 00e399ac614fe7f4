namespace Overdrift.Tests;

static class Garbage
{
    /// <summary>Bytes that the quietest of several runs leaves to be collected: the runtime itself leaves some now and then.</summary>
    public static long Of(Action run, int runs = 3)
    {
        long least = long.MaxValue;
        for (int i = 0; i < runs; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            run();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}

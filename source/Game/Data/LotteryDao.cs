namespace Overdrift.Game;

/// <summary>What the n-th box of parts costs in mod points.</summary>
public sealed class LotteryDao
{
    public readonly string _looterPath = "System/lottery_data.qv";

    public Dictionary<short, int> _lotteryDataDir { get; } = [];

    public void loadDataFromQV()
    {
        foreach (var row in TableFile.Load<LotteryData>(_looterPath)) _lotteryDataDir.Add(row._index, row._cost);
    }
}

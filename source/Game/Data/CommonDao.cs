using System.Globalization;

namespace Overdrift.Game;

/// <summary>Texts and tuning numbers that everyone finds by id, tips to read while loading, and words that no name may contain.</summary>
public sealed partial class CommonDao
{
    public const string COMMON_PATH = "System/constant_data.qv";

    public Dictionary<short, string> _commonDic { get; private set; } = [];
    public List<RandomTipData> _tipList { get; private set; } = [];
    public List<string> _badWordMap { get; private set; } = [];

    public void loadRandomTipData() => _tipList = TableFile.Load<RandomTipData>("System/tip_data.qv");
    public void loadCommonData() => _commonDic = TableFile.Load<CommonData>(COMMON_PATH).ToDictionary(row => row._id, row => row._text);
    public void loadBadEWordData() => _badWordMap = TableFile.Load<BadWordData>("System/bad_word_data.qv").ConvertAll(row => row._word);

    public float Number(short id) => float.Parse(_commonDic[id], CultureInfo.InvariantCulture);
    public float[] Numbers(short id) => QVParseUtil.parseFloatArray(_commonDic[id]) ?? [];
}

/*
 * Base of the rows that tune computer drivers, with the factory that picks the row type for a
 * habit. Create returns an empty row whose own MapColumns and ParseCells then do the reading. Its
 * range cases compare the numeric values of AIType, so reordering that enum would send habits to
 * other row types. A value above ITEM_ACCPROTECT gets RivalAIData, and one that matches no case
 * throws. ParseRange serves the derived rows and needs at least two numbers.
 */
namespace Overdrift.Tables;

/// <summary>The numbers of one habit of a computer driver.</summary>
public abstract class AIData : Row
{
    public short _aiId;

    /// <summary>Seconds before the habit is considered again.</summary>
    public float _checkCD;

    public override void MapColumns(Columns columns)
    {
        // Derived rows call this after their own columns, so these two close each record: for
        // NosAIData the order is _canUsePrec, _aiId, _checkCD.
        columns.Add(ref _aiId);
        columns.Add(ref _checkCD);
    }

    /// <summary>The empty row that the table of a habit is read into.</summary>
    public static AIData Create(AIConstant.AIType type) => type switch
    {
        AIConstant.AIType.HPR_BEGIN or AIConstant.AIType.HPR_NOS or AIConstant.AIType.LPR_NOS => new PRAIData(),
        >= AIConstant.AIType.HPR_BEHIND2END and <= AIConstant.AIType.HPR_LEAD => new HPRAIData(),
        AIConstant.AIType.LPR_LEAD or AIConstant.AIType.LPR_BEHIND => new LPRAIData(),
        >= AIConstant.AIType.BLOCK and <= AIConstant.AIType.CHOOSE_WAY => new MoveAIData(),
        AIConstant.AIType.NOS => new NosAIData(),
        AIConstant.AIType.ITEM_NOS => new ItemNosAIData(),
        AIConstant.AIType.ITEM_MISSILE => new ItemMissileAIData(),
        AIConstant.AIType.ITEM_PROTECT => new ItemPotectAIData(),
        AIConstant.AIType.ITEM_IMPRISON => new ItemImprisonAIData(),
        AIConstant.AIType.ITEM_SHELTER => new ItemShelterAIData(),
        AIConstant.AIType.ITEM_LANDMINE => new ItemLandmineAIData(),
        AIConstant.AIType.ITEM_ICE_ROAD => new ItemIceAIData(),
        AIConstant.AIType.ITEM_AIRSHIP => new ItemAirshipAIData(),
        AIConstant.AIType.ITEM_RANDOMITEMBOX => new ItemRandomMitemboxAIData(),
        AIConstant.AIType.ITEM_ACCPROTECT => new ItemAccProtectAIData(),
        > AIConstant.AIType.ITEM_ACCPROTECT => new RivalAIData(),
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, "no table belongs to this habit"),
    };

    /// <summary>"min,max" in seconds.</summary>
    protected static (float min, float max) ParseRange(string text) =>
        QVParseUtil.parseFloatArray(text) is [var min, var max, ..] ? (min, max) : throw new FormatException($"\"{text}\" is not a range \"min,max\"");
}

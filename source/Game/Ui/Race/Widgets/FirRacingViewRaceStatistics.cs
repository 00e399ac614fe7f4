/*
 * Builds one row for each pass condition of the stage, with its description, its target and its
 * star, and then keeps the rows up to date. Row i belongs to entry i of the array given to
 * updateStar, so both must keep the order of the stage's conditions. The value's text is the
 * player's part followed by the target's part, and it is put together again only when the player's
 * part reads differently. Without a panel there are no rows, and updateStar does nothing.
 */
using System.Globalization;
using System.Text;
using ConditionType = Overdrift.Tables.StageConstant.ConditionType;

namespace Overdrift.Game;

/// <summary>What the stage's stars ask for, how far the player is, and which of them would be won now.</summary>
public sealed class FirRacingViewRaceStatistics : IFirRacingItem
{
    sealed record Row(Text Value, Node Star, string Target)
    {
        /// <summary>
        /// Done is the player's part as last written, Shown the raw value behind it. Both are kept
        /// to tell whether anything has to be written.
        /// </summary>
        public string Done = "";
        public float Shown;
    }

    readonly StringBuilder str = new();
    readonly List<Row> rows = [];

    public void init(FirRacingViewBase view)
    {
        // Races that show no stars have no panel for them.
        if (view._statisticsInfo is not { } panel) return;
        // Stage ids count from 1, the list from 0.
        var stage = DaoManager.Instance._stageDao._stageList[view._stageId - 1];
        for (int i = 0; i < stage._passCondition.Count; i++)
        {
            var condition = stage._passCondition[i];
            string[] about = QVParseUtil.parseStringArray(stage._conditionDesArr2[i], ';') ?? [];
            // The descriptions stand in one string, split at semicolons and picked by the
            // language's number. Where a language has no entry, the label keeps the text it had.
            if (about.ElementAtOrDefault((int)DebugConfig.language) is { } text) panel.Need($"StatisticsInfo/Statistics{i}/Content")!.Get<Text>()!.text = text;
            var row = new Row(panel.Need($"StatisticsInfo/Statistics{i}/CurrentNum")!.Get<Text>()!, panel.Need($"StatisticsInfo/StarBg{i}/Star")!,
                getFormatValueOfRight(condition._type, condition._value));
            row.Star.Active = initStarState(condition._type);
            row.Shown = condition._type == ConditionType.SINGLE_CYCLE_TIME ? BusinessManager.Instance._stageBiz.getSingleCycleMinTime(view._stageId) : 0;
            write(row, condition._type);
            rows.Add(row);
        }
    }

    /// <summary>Held until it is broken.</summary>
    static bool initStarState(ConditionType type) => type is ConditionType.COLLISION_TIMES or ConditionType.COLLISION_WALL;

    public void updateStar(StarCondition[] stars)
    {
        for (int i = 0; i < rows.Count; i++)
        {
            var (row, star) = (rows[i], stars[i]);
            if (row.Star.Active != star._isOk) row.Star.Active = star._isOk;
            if (star._value == row.Shown) continue;
            row.Shown = star._value;
            write(row, star._type);
        }
    }

    static void write(Row row, ConditionType type)
    {
        string done = getFormatValueOfLeft(type, row.Shown);
        // Different values can round to the same text: 12.3 and 12.4 metres both give 12, and
        // nothing is written. An empty label is filled in any case, as conditions without a
        // player's part give the same empty string that Done starts with.
        if (done == row.Done && row.Value.text.Length > 0) return;
        row.Done = done;
        row.Value.text = done + row.Target;
    }

    public static string getFormatValueOfLeft(ConditionType type, float value) => type switch
    {
        ConditionType.DRIFT_METER or ConditionType.CD_OVERTAKE or ConditionType.COLLISION_TIMES or ConditionType.COLLISION_WALL or ConditionType.FLY_TIMES
            => number(MathF.Round(value)),
        ConditionType.NOS_TIME or ConditionType.ACC_TIME or ConditionType.FLY_TIME => number(MathF.Round(value, 1)),
        _ => "",
    };

    /// <summary>
    /// A target that follows a running value starts with a slash, so that 120 and a target of 300
    /// read "120/300m". The others stand alone, because getFormatValueOfLeft gives nothing for
    /// them.
    /// </summary>
    public string getFormatValueOfRight(ConditionType type, float value) => type switch
    {
        ConditionType.DRIFT_METER => $"/{number(value)}m",
        ConditionType.NOS_TIME or ConditionType.ACC_TIME or ConditionType.FLY_TIME => $"/{number(value)}s",
        ConditionType.CD_OVERTAKE or ConditionType.COLLISION_TIMES or ConditionType.COLLISION_WALL or ConditionType.FLY_TIMES => $"/{number(value)}",
        ConditionType.MAX_SPEED => $"{number(value)}km/h",
        ConditionType.LEAD_DISTANCE_PASS => $"{number(value)}m",
        ConditionType.LIMIT_TIME or ConditionType.SINGLE_CYCLE_TIME => DateTimeUtil.getSecondToFormatTime(value, str),
        _ => "",
    };

    /// <summary>
    /// The decimal sign stays a point whatever the system's culture is.
    /// </summary>
    static string number(float value) => value.ToString(CultureInfo.InvariantCulture);
}

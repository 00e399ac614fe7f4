/*
 * Lists the game's tables as pairs of a path and a factory for empty rows, so that code can walk
 * through them without knowing their row classes. Named holds those with a fixed row class; All
 * adds the tables of the computer drivers' habits, whose rows Habit creates from the type.
 * DataFile and NewRow have the form that TableFile.Load takes as path and factory.
 */
namespace Overdrift.Tables;

/// <summary>A table of the game: its path without ending, which is the same in content/Tables and in the built data, and its empty row.</summary>
public sealed record TableInfo(string Path, Func<Row> NewRow)
{
    /// <summary>The file the game reads, such as "System/prop_data.qv".</summary>
    public string DataFile => Path + ".qv";
}

/// <summary>Every table there is. What stands here is compiled, checked and loaded.</summary>
public static class TableList
{
    /// <summary>
    /// The path tells tables apart, not the row class: AchievementData serves five entries and
    /// ModData six. This field must stay above All, because static fields are initialised in the
    /// order they are written and All spreads this array; below it, All would meet null and the
    /// class would fail to initialise.
    /// </summary>
    static readonly TableInfo[] Named =
    [
        Table<CommonData>("System/constant_data"),
        Table<RandomTipData>("System/tip_data"),
        Table<BadWordData>("System/bad_word_data"),
        Table<PropData>("System/prop_data"),
        Table<RoleData>("System/role_data"),
        Table<RoleUpgradeData>("System/role_upgrade"),
        Table<LicenseData>("System/license_data"),
        Table<LotteryData>("System/lottery_data"),
        Table<SignInData>("System/signIn_data"),
        Table<CommodityInfo>("System/commodity_data"),
        Table<AchievementData>("System/achievement_clasical"),
        Table<AchievementData>("System/achievement_item"),
        Table<AchievementData>("System/achievement_role"),
        Table<AchievementData>("System/achievement_mod"),
        Table<AchievementData>("System/achievement_other"),
        Table<AwardData>("System/ranking_award"),
        Table<RankingData>("System/ranking_rangking"),
        Table<NameData>("System/name_first"),
        Table<NameData>("System/name_second"),
        Table<HeadData>("System/head_data"),
        Table<FunctionRow>("System/guide_condition"),
        Table<GuideButtonRow>("System/guide_button"),
        Table<GuideHighlightRow>("System/guide_strong"),
        Table<GuideNumberRow>("System/guide_number"),
        Table<GuideHighlightRow>("System/guide_soft"),
        Table<GuideDialogueRow>("System/guide_dialogue"),
        Table<GuidePopRow>("System/guide_popView"),
        Table<GuideTipRow>("System/guide_tip"),
        Table<GuideRow>("System/guide_data"),
        Table<MountData>("Car/mount_data"),
        Table<OwnCarData>("Car/own_cars"),
        Table<PVPCarData>("Car/mount_pvp"),
        Table<ModData>("Car/mod_empennage"),
        Table<ModData>("Car/mod_spoiler"),
        Table<ModData>("Car/mod_airport"),
        Table<ModData>("Car/mod_wheel"),
        Table<ModData>("Car/mod_shell"),
        Table<ModData>("Car/mod_shovel"),
        Table<MapData>("Stage/map_data"),
        Table<StageData>("Stage/stage_data"),
        Table<ClasicalCompetitionData>("Stage/stage_clasical"),
        Table<ItemCompetitionData>("Stage/stage_item"),
        Table<KnockoutCompetitionData>("Stage/stage_knockout"),
        Table<LicenseCompetitionData>("Stage/stage_license"),
        Table<PursuitCompetitionData>("Stage/stage_pursuit"),
        Table<TimeCompetitionData>("Stage/stage_time"),
        Table<PVPAutoDriveCompetitionData>("Stage/stage_pvp_auto_drive"),
        Table<CompetitionData>("Stage/stage_textbook"),
        Table<testData>("Stage/test_test"),
        Table<NpcCarData>("Stage/npc_data"),
        Table<AIGroupData>("Stage/ai_data"),
        Table<LadderRaceData>("Stage/stage_ladder"),
        Table<BigGradeData>("Item/ladder_long"),
        Table<SmallGradeData>("Item/ladder_short"),
        Table<ELOData>("Item/ELO_data"),
        Table<LadderAIData>("Item/ladderAI_data"),
        Table<ItemOddsData>("Item/props-loot_data"),
        Table<DeviceData>("Device/device_quality_data"),
        Table<ResolutionData>("Device/resolution_data"),
        Table<SoundTemData>("Sound/Sound_data"),
        Table<QuickWordInfo>("Room/QuickWord_wheel"),
        Table<ExpressionInfo>("Room/Expression_wheel"),
        Table<AndroidPayInfoData>("Pay/payInfo_android"),
    ];

    /// <summary>
    /// Enum.GetValues sorts by value and [1..] drops the first, so the lowest AIType gets no table.
    /// The others take their number into the path: a type of value 3 gives "Stage/ai_3" and the
    /// data file "Stage/ai_3.qv". A new enum member therefore joins the list by itself.
    /// </summary>
    public static readonly IReadOnlyList<TableInfo> All = [.. Named, .. Enum.GetValues<AIConstant.AIType>()[1..].Select(Habit)];

    /// <summary>The numbers of one habit of the computer drivers.</summary>
    public static TableInfo Habit(AIConstant.AIType type) => new($"Stage/ai_{(int)type}", () => AIData.Create(type));

    /// <summary>
    /// Wraps the constructor in a lambda, so no row is made until NewRow is called, and each call
    /// gives a fresh one. A row class without a parameterless constructor does not compile here; it
    /// needs a factory of its own, as in Habit.
    /// </summary>
    static TableInfo Table<T>(string path) where T : Row, new() => new(path, () => new T());
}

/*
 * Checks the arithmetic of the ladder and the text in which a player's car travels. ThreeTiers
 * puts small grade tables in place of the loaded ones, and TwoOdds adds the odds and factors for
 * scoring, so results can be worked out by hand. LadderBiz turns scores into grades, changes and
 * pay. LadderProtocolBiz writes a car as text, reads it back, and builds races, the top list and
 * mail from what others sent. Bad entries are dropped singly, and the good ones beside them must
 * remain.
 */
using System.Text;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

/// <summary>Scores, grades, and what other players' machines say of themselves.</summary>
public sealed class LadderTests : LoadedGame
{
    static LadderBiz Ladder => Rules._ladderBiz;
    static LadderProtocolBiz Protocol => Rules._ladderProtocalBiz;

    /// <summary>A ladder of three tiers: 0 to 99 and 100 to 199, 200 to 299, and everything from 300.</summary>
    static void ThreeTiers()
    {
        // A maximum of -1 marks the open grade at the top. The factor of 20 is the most that one
        // duel can move a score.
        var grades = new[] { (0, 99), (100, 199), (200, 299), (300, -1) }
            .Select((range, i) => new SmallGradeData { _grade = (short)i, _min = (short)range.Item1, _max = (short)range.Item2, _des = $"grade {i}", _k = 20 }).ToArray();
        Tables._ladderDao._smallMap.Clear();
        for (int i = 0; i < grades.Length; i++) Tables._ladderDao._smallMap[i] = grades[i];
        Tables._ladderDao._ladderRuleMap.Clear();
        foreach (var tier in new[] { grades[..2], [grades[2]], [grades[3]] }) Tables._ladderDao._ladderRuleMap.Add(new() { _smallMap = [.. tier] });
    }

    /// <summary>
    /// Grades count from 1, with 0 for a score below them all. Stars are the place within the tier:
    /// 150 lies in the second grade of the first tier and has 2, while 299 starts a new tier with
    /// 1. The open top grade has none.
    /// </summary>
    [Theory]
    [InlineData(-5, 0, -1, -1, "")]
    [InlineData(0, 1, 1, 0, "grade 0")]
    [InlineData(99, 1, 1, 0, "grade 0")]
    [InlineData(150, 2, 2, 0, "grade 1")]
    [InlineData(299, 3, 1, 1, "grade 2")]
    [InlineData(30000, 4, 0, 2, "grade 3")]
    public void A_score_has_its_grade(int score, int grade, int stars, int tier, string name)
    {
        ThreeTiers();
        Assert.Equal((grade, stars, name), (Ladder.getGrade(score), Ladder.getStar(score), Ladder.getGradeDesByInternal(score)));
        // A tier of a single grade is open upwards, whatever its range says.
        int found = Tables._ladderDao._ladderRuleMap.FindIndex(rule => rule == Ladder.getLevelData(score));
        Assert.Equal(score > 300 ? 1 : tier, found);
        if (Ladder.getSmall(score) is { } step) Assert.Equal(stars, Ladder.getNum(step));
    }

    [Fact]
    public void A_score_on_its_way_passes_grades()
    {
        ThreeTiers();
        // On the way up from 50 the grade left behind is not listed, just the two entered.
        Assert.Equal([100, 200], Ladder.getData(50, 200).Select(grade => (int)grade._min));
        // On the way down from 250 to 150 both the grade left and the one entered are listed,
        // still from low to high.
        Assert.Equal([100, 200], Ladder.getData(250, 150).Select(grade => (int)grade._min));
    }

    /// <summary>
    /// The change is 20 x (result - odds). Equal scores have odds of 0.5, so a win gives 20 x 0.5 =
    /// 10; a favourite by 100 gets 20 x (1 - 0.9) = 2. Equal places count as a win. Not finishing
    /// against one who did halves the loss to -5, and when neither finishes, a win shrinks from 10
    /// to 8 but a loss stays at -10.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0, 2, true, true, 10)]
    [InlineData(0, 1, 0, 1, true, true, 10)]
    [InlineData(0, 2, 0, 1, true, true, -10)]
    [InlineData(100, 1, 0, 2, true, true, 2)]
    [InlineData(0, 2, 100, 1, true, true, -2)]
    [InlineData(0, 2, 0, 1, false, true, -5)]
    [InlineData(0, 1, 0, 2, false, false, 8)]
    [InlineData(0, 2, 0, 1, false, false, -10)]
    public void A_race_moves_the_score(float score, int rank, float otherScore, int otherRank, bool isFinished, bool isOtherFinished, int change)
    {
        TwoOdds();
        Assert.Equal(change, Ladder.getScore(score, rank, otherScore, otherRank, isFinished, isOtherFinished));
    }

    static void TwoOdds()
    {
        ThreeTiers();
        Tables._commonDao._commonDic[CommonDao.LADDER_ELO] = "1,0,0.5,0.2";
        Tables._ladderDao._ELODataMap.Clear();
        // The difference of 100 stands in both ranges, and the second one has to apply: the first
        // would give 10 and not 2.
        Tables._ladderDao._ELODataMap.AddRange([new() { min = 0, max = 100, win = 0.5f, lose = 0.5f }, new() { min = 100, max = 200, win = 0.9f, lose = 0.1f }]);
    }

    /// <summary>
    /// The duels are added up: the winner gets 10 + 10, the second 10 - 10 and the last -10 - 10.
    /// Breaking off halves both losses of the last, which makes -10.
    /// </summary>
    [Theory]
    [InlineData(1, false, 20)]
    [InlineData(2, false, 0)]
    [InlineData(3, false, -20)]
    [InlineData(3, true, -10)]
    public void A_race_is_settled_against_each_of_the_others(int rank, bool isBreak, int change)
    {
        TwoOdds();
        State._ladderEntity._integral = 500;
        var end = new ItemEndData { _rank = [new() { _time = 70 }, new() { _time = 71 }, new() { _time = 72 }] };
        Assert.Equal(change, PopItemSettle.getIngeral(end, end._rank[rank - 1], rank, isBreak));
        Assert.Equal(500 + change, State._ladderEntity._integral);
    }

    /// <summary>
    /// The loaded tables put the floor at 180. A loss of 50 from 200 is cut to 20, and from 180
    /// nothing is lost. Whoever is below already, as at 150, loses nothing either, while gains pass
    /// unchanged.
    /// </summary>
    [Theory]
    [InlineData(200, -50, -20)]
    [InlineData(200, -20, -20)]
    [InlineData(180, -5, 0)]
    [InlineData(181, -1, -1)]
    [InlineData(150, -10, 0)]
    [InlineData(150, 10, 10)]
    public void Nobody_falls_below_the_second_tier(int score, int loss, int left)
    {
        State._ladderEntity._integral = score;
        Assert.Equal(left, Ladder.protect(loss));
    }

    /// <summary>With a month card, which pays a fifth more gold and no more points.</summary>
    [Theory]
    [InlineData(1, true, 1500, 150)]
    [InlineData(4, true, 750, 75)]
    [InlineData(6, false, 75, 8)]
    public void A_place_pays_gold_and_points(int rank, bool isFinished, int gold, int points)
    {
        // The score of 150 lies in grade 1, whose coefficients are raised to 1.5: first place
        // makes 1000 x 1.5 = 1500 gold, and the card adds 300 more, returned as a second number.
        // Points are a tenth of the gold here, so 75 gold would mean 7.5 points, which rounds to
        // 8.
        ThreeTiers();
        (Tables._ladderDao._smallMap[1]._goldCoefficient, Tables._ladderDao._smallMap[1]._refitCoefficient) = (1.5f, 1.5f);
        foreach (var (id, text) in new[] { (CommonDao.LADDER_GOLD, "1000,300"), (CommonDao.LADDER_REFIT, "100,30"), (CommonDao.MONTH_CARD_GOLD_ADD, "0.2") })
            Tables._commonDao._commonDic[id] = text;
        State._payEntity._monthCardEntity._isBuy = true;
        Assert.Equal([gold, gold / 5], Ladder.getGold(rank, isFinished, 150));
        Assert.Equal(points, Ladder.getRefit(rank, isFinished, 150));
        Assert.Equal((gold + gold / 5, points), (Wallet[PropType.GOLD], Wallet[PropType.MOD]));
    }

    [Fact]
    public void The_players_car_travels_as_text()
    {
        var roles = State._roleEntity;
        foreach (byte id in new byte[] { 1, 2 }) roles._roleMap[id]._isUnLock = true;
        (roles._curRoleId, roles._roleMap[1]._roleLevel, roles._roleMap[2]._roleLevel) = (1, 5, 3);
        Rules._mountBiz.gainCar(2);
        var car = State._mountEntity._lastUseCar = Rules._mountBiz.getCarInfoByID(2);
        (State._mountEntity._mountInfoDic[2]._speedDebug, State._mountEntity._mountInfoDic[2]._nosDebug) = (0.1f, -0.05f);
        string text = Protocol.ladderPlayer2String();
        // Fourteen fields parted by semicolons: the driver and level, the hired drivers as pairs
        // of id and level, the car, its parts, and the tuning, where speed and nitro stand twice.
        Assert.Equal($"1;5;1,5,2,3;2;{car._modIds._carShell};{car._modIds._carWheel};0;0;0;0;0.1;0.1;-0.05;-0.05", text);

        var read = Protocol.getBaseCarinfo(text);
        Assert.Equal((car._carModInfo._carShell, car._carModInfo._carWheelH), (read._carModInfo._carShell, read._carModInfo._carWheelH));
        Assert.Equal((1, 0.1f, -0.05f), (read._curRoleId, read._maxSpeedDebug, read._nosPerformanceDebug));
        Assert.Equal(new Dictionary<int, int> { [1] = 5, [2] = 3 }, Protocol.getRole(text));
        // Without the list of pairs, the reader falls back to driver 0 at level 0, even though the
        // first two fields name driver 1 at level 5.
        Assert.Equal(new Dictionary<int, int> { [0] = 0 }, Protocol.getRole(text.Replace("1,5,2,3", "")));
        // Nothing is asserted in the loop: a random car passes when its text can be read without
        // an exception. The fixed seeds make a failure repeatable.
        for (int seed = 0; seed < 50; seed++)
        {
            RandomUtil.Repeat(seed);
            Protocol.getBaseCarinfo(Protocol.getRandomCarString());
        }
    }

    /// <summary>Whoever wrote these does not spoil the race for the others.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("hello;;;")]
    [InlineData("0;1;;0;1;1;0;0;0;0;0;0;0")]
    [InlineData("0;1;7;0;1;1;0;0;0;0;0;0;0;0")]
    [InlineData("200;1;;0;1;1;0;0;0;0;0;0;0;0")]
    [InlineData("0;1;;999;1;1;0;0;0;0;0;0;0;0")]
    [InlineData("0;1;;-1;0;0;0;0;0;0;0;0;0;0")]
    [InlineData("0;1;;0;0;0;0;0;0;0;0;0;0;0")]
    [InlineData("0;1;;0;999;1;0;0;0;0;0;0;0;0")]
    [InlineData("0;1;;0;1;1;0;0;0;0;1000;0;0;0")]
    [InlineData("0;1;;0;1;1;0;0;0;0;NaN;0;0;0")]
    public void A_car_that_nobody_can_have_stays_away(string text)
    {
        string car = Protocol.ladderPlayer2String();
        // The bad entry comes first, so a reader that gave up there would lose the good one too.
        Protocol.updateTopList([new() { carStatus = text, nikeName = "bad" }, new() { carStatus = car, nikeName = "good" }]);
        Assert.Equal("good", Assert.Single(State._ladderEntity._topListList)._name);

        var race = Protocol.createRaceData([new() { uid = 1, carStatus = text }, new() { uid = 2, carStatus = car, portrait = Encoding.UTF8.GetBytes("address") }], 1)!;
        // The pattern matches whatever it gets and merely names the single rival. The portrait
        // arrives as UTF-8 bytes and must become the address text.
        Assert.Equal(("2", "address"), Assert.Single(race._NPCList) is var rival ? (rival._id, rival._headUrl) : default);
        Assert.Null(Protocol.createRaceData([], 99));
    }

    /// <summary>
    /// The limit belongs to the beginners: at 500 points a rival has 0.8 of its strength, and at
    /// 501 all of it.
    /// </summary>
    [Theory]
    [InlineData(500, 0.8f)]
    [InlineData(501, 1)]
    public void Beginners_meet_slower_cars(int score, float strength)
    {
        Tables._commonDao._commonDic[CommonDao.NPC_LOWER] = "500,0.8";
        State._ladderEntity._integral = score;
        Rules._roleBiz.gainRole(0);
        // The rival gets the player's own car as text, so before scaling both have the same values
        // and the ratio can be checked directly.
        var race = Protocol.createRaceData([new() { uid = 1, carStatus = Protocol.ladderPlayer2String() }], 1)!;
        Assert.Equal(strength, race._NPCList[0]._formanceScale);
        Assert.Equal(race._playerInfo._maxSpeed * strength, race._NPCList[0]._maxSpeed, 3);
        Assert.Equal(race._playerInfo._maxSpeedNosBase * strength, race._NPCList[0]._maxSpeedNosBase, 3);
        Assert.Equal(score, race._playerInfo._integral);
    }

    [Fact]
    public void Only_real_goods_reach_the_wallet()
    {
        (Wallet[PropType.ITEM_GHOST], Wallet[PropType.ITEM_BOSSY], Wallet[PropType.GOLD]) = (7, 7, 50);
        // Amounts replace what is there and are not added: 7 becomes 3, and 0 is a valid amount.
        // Empty, negative, unreadable and unknown entries are skipped, so the gold stays at 50.
        Ladder.update("21,3;;1,-5;1,x;9999,4;23,0");
        Assert.Equal((3, 0, 50), (Wallet[PropType.ITEM_GHOST], Wallet[PropType.ITEM_BOSSY], Wallet[PropType.GOLD]));

        Protocol.updateMail(new RewardRes { msgItem = { new() { rewardId = 4, items = "1:500_2:30_1:5_2:-4_x_" } } });
        // Repeated kinds are added up, 500 + 5 = 505 gold. The -4 is dropped, leaving 30, and the
        // stray x and the empty end do no harm.
        Assert.Equal(new Dictionary<PropType, int> { [PropType.GOLD] = 505, [PropType.MOD] = 30 }, State._ladderEntity._reward!._awardInfo[0]._awardMap);
    }
}

/*
 * Turns the messages of the ladder's server into races, top lists, past races, awards and marquee
 * news, and keeps the results in the ladder's state or in this object. Opponents and top players
 * arrive as car texts, which getBaseCarinfo in the other half of the class reads and checks.
 * Entries of several lists pass through sensible, which drops one that can't be read and goes on
 * with the next. A race is put together in a fixed order: rivals and their performance, the easing
 * for beginners, the player's car, and last the paints. Season awards are given when their message
 * comes, while the screen about them may open later through showReward.
 */
using System.Text;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>Makes races, lists and news of what the ladder's server says. Part of it was written by other players: what makes no sense is left out.</summary>
public sealed partial class LadderProtocolBiz
{
    /// <summary>Who drives when no score fits.</summary>
    const short UsualDrivers = 1;
    /// <summary>As many as a race takes, and as much news as anybody reads: servers may send any number.</summary>
    const int MostOpponents = 5, MostNews = 20;

    /// <summary>News that the marquee has yet to show.</summary>
    public Queue<MarqueeData> _marqueeQueue { get; } = [];
    public string? _rewardInfo { get; set; }
    /// <summary>Who won what in the last season, and when it was.</summary>
    public List<LadderAwardInfo> _ladderAwardInfo { get; private set; } = [];
    public string startTime = "", endTime = "", cont = "", endRewardTime = "", startRewardTime = "";

    static LadderDao tables => DaoManager.Instance._ladderDao;
    static LadderEntity state => EntityManager.Instance._ladderEntity;

    // ---- Matches

    /// <summary>Null when there is no such track.</summary>
    public RaceDataPVE? createRaceData(List<LadderCarInfoItem> response, int mapid)
    {
        // Null comes back when either the track or the competition it points to is missing, so
        // callers must check before they start a race.
        if (getLadderRaceData(mapid) is not { } track
            || BusinessManager.Instance._stageBiz.getCompetitionData(track._competitionType, track._competitionId) is not { } competition)
        {
            Log.Info($"the ladder has no track {mapid}");
            return null;
        }
        var race = RaceData.createPVEData(track._competitionType);
        race._stageId = track._id;
        race._competitionData = competition;
        race.SetMap(DaoManager.Instance._stageDao._mapDataList[competition._mapId]);
        // The limit applies before reading, so a dropped opponent is not replaced: of seven sent
        // with the second unreadable, four race. AddRange runs the lazy sequence to its end here,
        // before the steps below change the cars.
        race._NPCList.AddRange(sensible(response.Take(MostOpponents), opponent =>
        {
            var car = math2CarInfo(opponent, state._integral);
            cars.getCarPerformanceForRank(car, getRole(opponent.carStatus));
            return car;
        }));
        if (DebugConfig.s_isConsoleGame) giveFaces(race._NPCList);
        // This scales values that getCarPerformanceForRank has worked out, so it has to come after
        // the list is filled.
        goEasyOnBeginners(race._NPCList);
        race._playerInfo = playersCar();
        LadderPaints.TellApart(race._playerInfo, race._NPCList);
        return race;
    }

    /// <summary>Opponents from a list of players, on any track that takes all their scores.</summary>
    public RaceDataPVE? createRaceData(LadderSelectList response, List<int> allIntegral)
    {
        // randomLadderData counts the same table with the same test, so its number is a valid
        // index into this list. Change the filter in one place only and the index may miss. The
        // empty list is caught first, as there would be nothing to pick.
        var tracks = tables._ladderData.FindAll(track => isCanUse(track, allIntegral));
        return tracks is [] ? null : createRaceData(response.selectLists.ConvertAll(player => new LadderCarInfoItem
        {
            uid = player.machineId.GetHashCode(),
            integral = player.integral,
            carStatus = player.carStatus,
            nikeName = player.nikeName,
        }), tracks[randomLadderData(allIntegral)]._id);
    }

    public LadderRaceData? getLadderRaceData(int mapId) => BusinessManager.Instance._ladderBiz.getLadderData(mapId);

    /// <summary>
    /// Both ends belong to the track, and a negative max leaves it open upwards: min 100 and max -1
    /// take 100 and 5000 but not 99. An empty list of scores fits every track.
    /// </summary>
    public bool isCanUse(LadderRaceData ladderRaceData, List<int> allIntegral)
        => allIntegral.TrueForAll(score => ladderRaceData.min <= score && (score <= ladderRaceData.max || ladderRaceData.max < 0));

    /// <summary>Which of the usable tracks it will be.</summary>
    public int randomLadderData(List<int> allIntegral)
        => RandomUtil.getRandomInteger(0, tables._ladderData.Count(track => isCanUse(track, allIntegral)));

    /// <summary>
    /// The score passed in chooses the computer driver, while the opponent's own score is what the
    /// car carries. An unreadable car text throws from here to the caller.
    /// </summary>
    public CarInfo math2CarInfo(LadderCarInfoItem response, int integral)
    {
        var car = getBaseCarinfo(response.carStatus);
        (car._carUID, car._id) = (response.uid, response.uid.ToString());
        (car._carType, car._aiGroupId) = (CarInfo.CarType.NPC, randomAIGround(integral));
        (car._nickName, car._integral) = (response.nikeName, response.integral);
        car._headUrl = CommonTool.bytes2String(response.portrait);
        return car;
    }

    /// <summary>The computer drivers that a score meets.</summary>
    public short randomAIGround(int integral)
    {
        // Here max is excluded, so rows of 0 to 100 and 100 to 200 don't both claim 100. No
        // matching row and a row without groups both lead to UsualDrivers.
        var groups = tables._ai.Find(row => row._min <= integral && integral < row._max)?._aiGroup ?? [];
        return groups is [] ? UsualDrivers : (short)groups[RandomUtil.getRandomInteger(0, groups.Length)];
    }

    /// <summary>Stand-alone, all come from the player's own driver.</summary>
    static void giveFaces(List<CarInfo> opponents)
    {
        var heads = DaoManager.Instance._userDao._head;
        int[] faces = RandomUtil.getRandomArray(opponents.Count, 0, heads.Count - 1);
        for (int i = 0; i < opponents.Count; i++)
        {
            opponents[i]._headId = heads[faces[i]]._id;
            // The place in the list is added so that equal drivers come out different: with four
            // drivers, five opponents who all have driver 0 get 1, 2, 3, 0 and 1.
            opponents[i]._curRoleId = (opponents[i]._curRoleId + 1 + i) % DaoManager.Instance._roleDao._roleList.Count;
        }
    }

    static void goEasyOnBeginners(List<CarInfo> opponents)
    {
        // A player exactly at the limit still gets the easier race. Without at least two numbers
        // in the table nothing is eased.
        if (DaoManager.Instance._commonDao.Numbers(CommonDao.NPC_LOWER) is not [var score, var strength, ..] || (int)score < state._integral) return;
        foreach (var car in opponents)
        {
            car._maxSpeed *= strength;
            car._maxAcc *= strength;
            // Nitro takes the change and not the factor: a strength of 0.9 multiplies speed by 0.9
            // but passes -0.1 here.
            car.changeNosPref(strength - 1);
            car._formanceScale = strength;
        }
    }

    static CarInfo playersCar()
    {
        var user = EntityManager.Instance._userEntity;
        // The race gets a clone, so that the name, score and performance set below don't go onto
        // the garage's own car object.
        var car = EntityManager.Instance._mountEntity.getLastCar().cloneSelf();
        cars.getCarPerformanceByMod(car);
        (car._nickName, car._id, car._headUrl) = (user._name, user.uid.ToString(), user.headURL);
        (car._curRoleId, car._integral) = (EntityManager.Instance._roleEntity._curRoleId, state._integral);
        return car;
    }

    // ---- Lists

    static IEnumerable<R> sensible<T, R>(IEnumerable<T> entries, Func<T, R> read)
    {
        foreach (var entry in entries)
        {
            // Held outside the try because C# allows no yield return inside a try that has a
            // catch. Only the two exceptions named are swallowed; any other ends the whole list.
            // Nothing is read until somebody enumerates the sequence.
            R result;
            try { result = read(entry); }
            catch (Exception e) when (e is FormatException or KeyNotFoundException)
            {
                Log.Info($"the ladder's server sent nonsense: {e.Message}");
                continue;
            }
            yield return result;
        }
    }

    /// <summary>
    /// The new list is built completely before it replaces the old one, so an unexpected exception
    /// leaves the old list standing. The car text is read here for the drivers and again in
    /// top2carInfo for the car.
    /// </summary>
    public void updateTopList(List<LadderTopListItem> list) => state._topListList = [.. sensible(list, player =>
    {
        var driver = string2LadderPlayer(player.carStatus);
        var car = top2carInfo(player);
        cars.getCarPerformanceForRank(car, driver._roleMap);
        return new LadderPlayer
        {
            _machineId = player.machineId,
            _head = player.portrait,
            _grade = player.grading,
            _integral = player.integral,
            _name = player.nikeName,
            _roleId = driver._roleId,
            _roleLevel = driver._roleLevel,
            _carInfo = car,
        };
    })];

    public CarInfo top2carInfo(LadderTopListItem response)
    {
        var car = getBaseCarinfo(response.carStatus);
        (car._carUID, car._carType) = (response.machineId.GetHashCode(), CarInfo.CarType.NPC);
        (car._nickName, car._aiGroupId) = (response.nikeName, UsualDrivers);
        return car;
    }

    public void updateRecent(List<HistoricalRecordItem> items) => state._recount = [.. sensible(items, race =>
    {
        var record = new LadderRecord
        {
            _carId = race.carId,
            _date = race.time,
            _getGrade = race.score,
            _rank = race.rankIndex,
            _time = GenericityUtil.convertType<float>(race.mathTime),
        };
        // The server sends only the track's id; the name comes from the table and is empty for an
        // unknown track.
        BusinessManager.Instance._ladderBiz.getRaceInfo(ref record, race.mapId);
        return record;
    })];

    // ---- Seasons and their awards

    public void initSeasonResult(SeasonResults log)
    {
        (startTime, endTime, cont) = (log.startTime, log.endTime, log.contactInfo);
        (startRewardTime, endRewardTime) = (log.startRewardTime, log.endRewardTime);
        _ladderAwardInfo = log.seasonLists.ConvertAll(player => new LadderAwardInfo { _id = player.machineId, _name = player.nickName, _items = player.items });
    }

    /// <summary>
    /// Only stores the awards for display and gives nothing out. Each one shows the same span of
    /// scores, ending at the player's score when the message comes. Items are cut at underscores,
    /// so "21:3_23:1" is read as "21:3" and "23:1".
    /// </summary>
    public void updateMail(RewardRes log) => state._reward = new()
    {
        _awardInfo = log.msgItem.ConvertAll(award => new AwardInfo
        {
            id = award.rewardId,
            seasonId = award.season,
            des = award.desc,
            start = log.lastIntegral,
            end = state._integral,
            _awardMap = Goods.Read(award.items.Split('_'), ':'),
        }),
    };

    /// <summary>What it brings is the player's at once, and the message waits for the lobby.</summary>
    public void updateMail(SeasonAwardMailRespMsg log)
    {
        state._reward = new()
        {
            _awardInfo =
            [
                new()
                {
                    des = Encoding.UTF8.GetString(log.text),
                    start = log.integral,
                    end = log.curIternal,
                    _awardMap = Goods.Read(log.info.Select(award => $"{award.id}:{award.number}"), ':'),
                },
            ],
        };
        // The awards are handed out before the flag is set and the ladder saved, so showing the
        // message later gives nothing a second time.
        take(state._reward._awardInfo[0]._awardMap);
        state._isRewardNew = true;
        tables.saveData();
        // During a race, or while something is set in OnceInLobby, the flag stays up and a later
        // call of showReward opens the message.
        if (!LifeCycleManager.Instance._isRacing && EntityManager.Instance._roomEntity.OnceInLobby == null) showReward();
    }

    static void take(Dictionary<PropType, int> awards)
    {
        // A type that stands for a car brings that car once, whatever the count. Other types are
        // added with their count if they are above zero.
        foreach (var (type, count) in awards)
            if (DaoManager.Instance._propDao.carOf(type) is { } car) BusinessManager.Instance._mountBiz.gainCar(car._carId);
            // Real things come by post.
            else if (type > 0) BusinessManager.Instance._userBiz.addProp(new() { [type] = count });
    }

    /// <summary>What a season brought is told once.</summary>
    public void showReward()
    {
        if (!state._isRewardNew) return;
        // Lowered and saved before the screen opens, so a second call does nothing.
        state._isRewardNew = false;
        tables.saveData();
        ViewManager.Instance.getView(ViewConstant.ViewId.MAIN_MASSAGE);
    }

    /// <summary>The awards are the player's.</summary>
    public void updateMailGet() => state._reward = null;

    public bool isHasNewResult() => false;

    // ---- News

    public void updateMarquee(NoticeMsgRes noticeMsgRes)
    {
        static int Number(string text) => GenericityUtil.convertType<int>(text);
        // The numbers are parsed inside the function given to sensible, so a bad one costs only
        // its own piece of news.
        foreach (var news in sensible(noticeMsgRes.msgItem, news => getMarqueeData(Number(news.type), news.palyerName, Number(news.desc))))
            announce(news);
    }

    public void updateMarquee(MarqueeRespMsg noticeMsgRes)
    {
        // Earlier ones would only be pushed out of the queue again by announce, so they aren't
        // even read.
        foreach (var news in noticeMsgRes.marqueeMessages.TakeLast(MostNews)) announce(getMarqueeData(news.type, CommonTool.bytes2String(news.playerName), news.id));
    }

    /// <summary>The oldest goes when nobody has shown it in time.</summary>
    void announce(MarqueeData news)
    {
        _marqueeQueue.Enqueue(news);
        // With 20 waiting, the new one makes 21 and the oldest leaves. One removal is enough
        // because one is added per call.
        if (_marqueeQueue.Count > MostNews) _marqueeQueue.Dequeue();
    }

    static MarqueeData getMarqueeData(int type, string playerName, int id) => new((MarqueeType)type, playerName, id);
}

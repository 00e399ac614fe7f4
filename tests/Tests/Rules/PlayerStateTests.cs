/*
 * Tests what a player has at the start, and what of it is still there after a restart. A typical
 * test changes State through Rules or writes raw text into the preferences, calls Restart, and
 * compares the State that was loaded again with what it expects. Text that is damaged or senseless
 * is planted by the action given to Restart, so that the next load has to deal with it. Other
 * tests look at the stored text itself, because State and the save may differ on purpose. The rest
 * check sums of props, the gold ratio and the start in debug mode.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

public sealed class PlayerStateTests : LoadedGame
{
    [Fact]
    public void A_new_player_owns_the_first_car_and_nothing_else()
    {
        // Assert.Single fails unless there is exactly one entry and then returns it, so this
        // checks the number of cars and the id 0 together.
        Assert.Equal(0, Assert.Single(State._mountEntity._carOwnDic).Key);
        // The wallet holds an entry for each of its 21 kinds even when the player has none of
        // them, which lets the other tests read any kind without looking for the key first.
        Assert.Equal(21, Wallet.Count);
        Assert.All(Wallet.Values, count => Assert.Equal(0, count));
        Assert.Equal([1], State._stageEntity._stageInfoList.Where(stage => stage._isUnlock).Select(stage => (int)stage._stageId));
        Assert.Equal(24, State._stageEntity._stageInfoList.Count);
        Assert.All(State._roleEntity._roleMap.Values, role => Assert.False(role._isUnLock));
        // The PR value is stored under a key of its own, so it has to agree with the car last used
        // from the first start on.
        Assert.Equal(State._mountEntity._lastUseCar!.getPRValue(), PlayerPrefsHelper.GetInt(UserDao.KEY_PR));
        Assert.True(PlayerPrefsHelper.GetBool(UserDao.KEY_OPENED_GAME));
    }

    /// <summary>
    /// Changes made through Rules are saved without further calls. The ladder score is set straight
    /// on the entity, so it needs saveData, and the login needs save, before Restart reads them
    /// back.
    /// </summary>
    [Fact]
    public void What_the_player_has_comes_back()
    {
        Rules._userBiz.addGold(700);
        Rules._userBiz.addProp(PropType.ITEM_GHOST, 2);
        Rules._userBiz.openSound(false);
        Rules._userBiz.upgradeLicense(1);
        Rules._mountBiz.gainCar(4);
        State._ladderEntity._integral = 300;
        Tables._ladderDao.saveData();
        string name = State._userEntity._name;
        State._userEntity.save("open id", "token");
        Restart();
        Assert.Equal((700, 2, 0), (Wallet[PropType.GOLD], Wallet[PropType.ITEM_GHOST], Wallet[PropType.ITEM_RAGE]));
        Assert.Equal((false, 1, name), (State._userEntity._isOpenSound, State._userEntity._licenseLevel, State._userEntity._name));
        Assert.Equal([0, 4], State._mountEntity._carOwnDic.Keys.Order().Select(id => (int)id));
        Assert.Equal(300, State._ladderEntity._integral);
        Assert.Equal(("open id", "token"), (State._userEntity._openId, State._userEntity._token));
        // The token is restored above, yet its plain text must not be found in what is stored.
        Assert.DoesNotContain("token", PlayerPrefsHelper.GetString(UserEntity.PSW_NAME));
        Rules._accountBiz.logout();
        // A second restart shows that logout has emptied the stored login and not just the one in
        // memory.
        Restart();
        Assert.Equal(("", ""), (State._userEntity._openId, State._userEntity._token));
    }

    /// <summary>Whatever happens to one part of a save, the game goes on with the rest.</summary>
    [Theory]
    [InlineData(UserDao.KEY_PROP)]
    [InlineData(UserDao.KEY_GUIDE)]
    [InlineData(UserDao.KEY_PLAYER_NAME)]
    [InlineData(StageDao.KEY_STAGE)]
    [InlineData(RoleDao.KEY_ROLE)]
    [InlineData(SignInDao.KEY_SIGN_IN)]
    [InlineData(PayDao.KEY_PAY_ENTITY)]
    [InlineData(MountDao.KEY_MOUNT_OWNCARS)]
    [InlineData(MountDao.KEY_MOUNT_LASTCAR)]
    [InlineData(MountDao.KET_MOUNT_INFO)]
    [InlineData(ModDao.KEY_MOD)]
    [InlineData(ModDao.KEY_MOD_LOTTERY)]
    [InlineData(LogEntity.LOGKEY)]
    [InlineData(LadderDao.KEY_LADDER)]
    [InlineData("ClasicalAchievement")]
    public void A_damaged_old_or_missing_part_is_mended(string key)
    {
        // A second car and a filled lottery pool give the save some content, so that the damage
        // meets more than a fresh player's defaults.
        Rules._mountBiz.gainCar(4);
        Rules._modBiz.lotteryPool();
        // Null stands for a missing key. The others are JSON cut off in the middle, an empty
        // object, a list where an object may be expected, a bare null, and an object whose known
        // fields and entry "0" are null.
        foreach (string? text in new[] { null, "{\"_a", "{}", "[]", "null", "{\"_roleMap\":null,\"_ownMod\":null,\"_stageInfoList\":null,\"_weekCardEntity\":null,\"_try\":null,\"_modIds\":null,\"0\":null}" })
        {
            Restart(() =>
            {
                if (text == null) Preferences.Remove(key);
                else Preferences.Set(key, text);
            });
            Assert.Equal(24, State._stageEntity._stageInfoList.Count);
            Assert.True(State._stageEntity._stageInfoList[0]._isUnlock);
            Assert.Equal(4, State._roleEntity._roleMap.Count);
            Assert.NotEmpty(State._userEntity._name);
            // Holds whichever of the two keys was damaged: the last car must be one the player
            // owns, even if the list of owned cars was lost.
            Assert.Contains(State._mountEntity.getLastCar()._carID, State._mountEntity._carOwnDic);
            Assert.Equal(Tables._mountDao._playerls.Count, State._mountEntity._mountInfoDic.Count);
            Assert.True(Rules._mountBiz.garageViewCarInfo(State._mountEntity.getLastCar()) > 0);
            Assert.Equal(6, State._modEntity._ownMod.Count);
            Assert.NotEmpty(Rules._modBiz.getCurMod());
            Assert.False(Rules._payBiz.isCanReceiveMCToday());
            // This call and those below it have no result to compare. They pass by not throwing on
            // state that was just mended.
            Rules._userBiz.addGold(1);
            Rules._signInBiz.isCanSignInToady();
            Rules._achievementBiz.checkAll();
            DaoManager.Instance._ladderDao.loadData();
            GiftCars.Send();
        }
        // The exact amount depends on the key: damage to KEY_PROP replaces the stored wallet in
        // each pass, and only what is added afterwards counts.
        Assert.True(Wallet[PropType.GOLD] > 0);
    }

    /// <summary>Well-formed saves from other versions of the game, or from curious players.</summary>
    [Fact]
    public void What_makes_no_sense_is_left_out()
    {
        Restart(() =>
        {
            // MOD is below zero and comes back as 0. HORSESHOES is no known kind, so the wallet
            // still has 21 entries, while the valid 700 gold beside them survives.
            Preferences.Set(UserDao.KEY_PROP, """{"GOLD":700,"MOD":-5,"HORSESHOES":3}""");
            // Level 250 is cut to 20. Role 8 claims to be a man, so the count of 3 men also shows
            // that it was dropped. With the unknown current role 9, the current level is 1.
            Preferences.Set(RoleDao.KEY_ROLE, """{"_curRoleId":9,"_receivedTimes":-1,"_firstGameDate":20241399,"_roleMap":{"1":{"_roleLevel":250,"_isUnLock":true},"8":{"_isMan":true}}}""");
            // Stage 2 keeps its unlocked state, 77 is dropped, and the stages that the text
            // doesn't mention are filled in to make 24 again.
            Preferences.Set(StageDao.KEY_STAGE, """{"_stageInfoList":[{"_stageId":2,"_isUnlock":true,"_gainStarMap":{"7":true}},{"_stageId":77}]}""");
            // Shell 999 gives way to the car's own shell while spoiler 2 stays, so a record is
            // mended field by field. Car 55 is left out, and car 0 is owned although the text
            // lacks it.
            Preferences.Set(MountDao.KEY_MOUNT_OWNCARS, """{"4":{"_carShell":999,"_carSpoiler":2},"55":{}}""");
            // Numbers out of range end differently: licence 99 becomes the highest level, 4, and
            // operate mode -3 becomes 0.
            Preferences.Set(UserDao.KEY_LICENSE_LEVEL, 99);
            Preferences.Set(UserDao.KEY_RACE_OPERATE_MODE, -3);
            Preferences.Set("hal", """[null,{"uname":null},{"uname":"ada"}]""");
        });
        Assert.Equal((700, 0, 21), (Wallet[PropType.GOLD], Wallet[PropType.MOD], Wallet.Count));
        Assert.Equal((20, 3, 1), (State._roleEntity._roleMap[1]._roleLevel, Rules._roleBiz.getManCount(), Rules._roleBiz.getCurRoleLevel()));
        Assert.Equal((true, 0), (Rules._roleBiz.isRole4ActivityOpen(), State._roleEntity._receivedTimes));
        Rules._accountBiz.loadHistoryAccount();
        Assert.Equal("ada", Assert.Single(State._userEntity._historyActList).uname);
        Assert.Equal((24, 2), (State._stageEntity._stageInfoList.Count, Rules._stageBiz.getCurUnlockMaxStage()));
        Assert.Equal([0, 4], State._mountEntity._carOwnDic.Keys.Order().Select(id => (int)id));
        Assert.Equal((Rules._mountBiz.getCarModIds(4)._carShell, (short)2), (State._mountEntity._carOwnDic[4]._carShell, State._mountEntity._carOwnDic[4]._carSpoiler));
        Assert.Equal((4, 0), (State._userEntity._licenseLevel, State._userEntity._operateMode));
    }

    /// <summary>As after a damaged car table, or in an older version of the game.</summary>
    [Fact]
    public void Cars_and_parts_that_are_unknown_today_stay_in_the_save()
    {
        // Wheel 999 and car 55 are unknown to the tables. Gaining car 1 next makes the game write
        // its owned cars again, which is when such entries could get lost.
        Restart(() => Preferences.Set(MountDao.KEY_MOUNT_OWNCARS, """{"0":{"_carShell":1,"_carWheel":1},"4":{"_carShell":1,"_carWheel":999},"55":{"_carSpoiler":3}}"""));
        Rules._mountBiz.gainCar(1);
        // Reads the stored text and not State, because unknown cars and parts are kept only in the
        // save.
        var saved = PlayerPrefsHelper.Get<Dictionary<short, CarModIds>>(MountDao.KEY_MOUNT_OWNCARS)!;
        Assert.Equal([0, 1, 4, 55], saved.Keys.Order().Select(id => (int)id));
        Assert.Equal((999, 3), (saved[4]._carWheel, saved[55]._carSpoiler));

        // Once the player changes car 4, its record in memory wins: the wheel that is saved is the
        // one in memory and no longer 999.
        State._mountEntity._carOwnDic[4]._carSpoiler = 1;
        Tables._mountDao.saveOwnCars();
        Assert.Equal(State._mountEntity._carOwnDic[4]._carWheel, PlayerPrefsHelper.Get<Dictionary<short, CarModIds>>(MountDao.KEY_MOUNT_OWNCARS)![4]._carWheel);
    }

    /// <summary>A wheel that once came with the car, and was taken off its list since.</summary>
    [Fact]
    public void A_car_in_parts_that_it_takes_no_more_finds_opponents()
    {
        // Picks a wheel that exists in the parts table but isn't on the list of car 0. First
        // throws if the tables hold no such wheel.
        short other = Tables._modDao._wheelDic.Keys.Except(Tables._mountDao._playerls[0]._wheelList).First();
        // The space between the last two braces is needed: in a string that starts with $$, two
        // closing braces together belong to an interpolation.
        Restart(() => Preferences.Set(MountDao.KEY_MOUNT_OWNCARS, $$"""{"0":{"_carWheel":{{other}},"_carShell":1} }"""));
        string car = Rules._ladderProtocalBiz.ladderPlayer2String();
        Assert.Single(Rules._ladderProtocalBiz.createRaceData([new() { uid = 1, carStatus = car }], 1)!._NPCList);
    }

    [Fact]
    public void A_full_disk_is_told_once_and_the_save_repeated()
    {
        // A folder in the way of the new file stops the write as a full disk would.
        string blocker = PlayerFiles.PathOf("player.json.new");
        // Writes what is still waiting, so that the first write to meet the blocker is the one in
        // the loop.
        Preferences.Flush();
        Directory.CreateDirectory(blocker);
        // Each pass changes the gold to give Flush something new to write, then runs two frames in
        // which a tip could appear. Three failures must still leave one tip.
        for (int i = 0; i < 3; i++)
        {
            Wallet[PropType.GOLD]++;
            Preferences.Flush();
            Loop.Run(2);
        }
        Assert.Single(CommonViewManager.Instance._tipViewList);
        Directory.Delete(blocker);
        // Nothing is changed or flushed after the folder is gone, so the trouble can only end if
        // the save is repeated by itself.
        Patience.Until(() => Preferences.Trouble == SaveTrouble.None);
        // The wallet is JSON inside a string of the JSON file, hence the escaped quotes. The 3 is
        // the gold after three passes, so the last state was written.
        Assert.Contains("\\\"GOLD\\\":3", File.ReadAllText(PlayerFiles.PathOf("player.json")));
    }

    /// <summary>
    /// Gold goes to the wallet and the statistics, while ROLE_GIRL unlocks role 3. The texts show
    /// both spellings of a prop, by name and by number: GOLD,5 and 1,2 make 7 gold, and 26,1 is one
    /// diamond.
    /// </summary>
    [Fact]
    public void Props_add_up()
    {
        Rules._userBiz.addProp(new Dictionary<PropType, int> { [PropType.GOLD] = 100, [PropType.ROLE_GIRL] = 1 });
        Assert.Equal((100, 100, true), (Wallet[PropType.GOLD], State._statisticsEntity._gold, State._roleEntity._roleMap[3]._isUnLock));
        var sum = Rules._userBiz.combinePropMap(Rules._userBiz.getPropMap("GOLD,5"), Rules._userBiz.getPropMap("26,1;1,2"));
        Assert.Equal([(PropType.GOLD, 7), (PropType.DIAMOND, 1)], sum.Select(prop => (prop.Key, prop.Value)));
    }

    /// <summary>
    /// The cards don't add up: with 0.1 and 0.2 the larger one counts, giving 1.2 and not 1.3. The
    /// driver's 0.5 is added to that, which makes 1.7.
    /// </summary>
    [Theory]
    [InlineData(false, false, false, 1)]
    [InlineData(true, false, false, 1.1)]
    [InlineData(true, true, false, 1.2)]
    [InlineData(true, true, true, 1.7)]
    public void The_better_card_and_the_first_driver_raise_gold(bool week, bool month, bool driver, float ratio)
    {
        foreach (var (id, text) in new[] { (CommonDao.WEEK_CARD_GOLD_ADD, "0.1"), (CommonDao.MONTH_CARD_GOLD_ADD, "0.2"), (CommonDao.ROLE_1_SKILL_VALUE, "0.5") })
            Tables._commonDao._commonDic[id] = text;
        (State._payEntity._weekCardEntity._isBuy, State._payEntity._monthCardEntity._isBuy) = (week, month);
        (State._roleEntity._roleMap[0]._isUnLock, State._roleEntity._roleMap[0]._roleLevel) = (driver, 11);
        // Compared to four decimals, since sums of floats such as 0.1 and 0.2 are not exact.
        Assert.Equal(ratio, Rules._userBiz.getGlodAddRatio(), 4);
    }

    [Fact]
    public void Developers_start_with_everything_open()
    {
        // Without this flag the load takes the player for a new one and hands out the starting
        // state again.
        PlayerPrefsHelper.SaveBool(UserDao.KEY_OPENED_GAME, false);
        // The flag is static and would reach other tests, so it is reset in the finally block even
        // if loading throws.
        DebugConfig.s_isDebugMode = true;
        try
        {
            for (int step = 1; step <= 12; step++) Tables.loadData(step);
            Tables._mountDao.loadData();
        }
        finally { DebugConfig.s_isDebugMode = false; }
        Assert.Equal(Tables._mountDao._playerls.Keys, State._mountEntity._carOwnDic.Keys);
        Assert.All(State._stageEntity._stageInfoList, stage => Assert.True(stage._isUnlock));
        Assert.Equal((4, 181, 30, 20), (State._userEntity._licenseLevel, State._ladderEntity._integral, Wallet[PropType.CLIP], State._roleEntity._roleMap[0]._roleLevel));
    }

    [Fact]
    public void A_whole_profile_is_kept_without_its_login()
    {
        (State._userEntity._name, State._userEntity._openId, State._userEntity.session_key) = ("Ada", "secret", "secret");
        State._userEntity._historyActList.Add(new() { uname = "ada" });
        Rules._userBiz.addGold(700);
        Tables._userDao.save();
        // The open id and the session key are both "secret", so one search covers the two.
        Assert.DoesNotContain("secret", PlayerPrefsHelper.GetString(UserDao.KEY_USER));
        // An empty entity makes sure that the values compared below come from the stored text and
        // not from memory.
        State._userEntity = new();
        Tables._userDao.load();
        Assert.Equal(("Ada", "ada", 700), (State._userEntity._name, State._userEntity._historyActList[0].uname, Wallet[PropType.GOLD]));
        // The wallet that was just loaded must still be tied to the save: one more coin has to
        // show up under KEY_PROP.
        Rules._userBiz.addGold(1);
        Assert.Contains("\"GOLD\":701", PlayerPrefsHelper.GetString(UserDao.KEY_PROP));
    }
}

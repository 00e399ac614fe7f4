/*
 * Runs the start page, where a stage and a car are chosen, bought and raced. The fields stage, car
 * and rating hold the choice: showStage and showCar each set their part and redraw it, then both
 * call refreshGo, which needs all three. Showing an owned car also saves it as the last one used.
 * Ladder matches arrive as events under a second view id and lead straight into a race.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Game;

/// <summary>Where a player starts: choose a stage and a car, race, and come back with the gold. The lobby, until it has all its rooms.</summary>
[View(ViewConstant.ViewId.MAIN, Stays = true), View(ViewConstant.ViewId.MANY_PEOPLE_RANK, Stays = true)]
public sealed class StartPage : FirstBaseView
{
    /// <summary>Between a car's name and its rating.</summary>
    const float BehindName = 22;
    const int ForGold = 1, ForGoldOrDiamonds = 3;

    /// <summary>The stage cards take the right of the screen: the car stands left of its middle.</summary>
    static readonly StageView view = new(0.95f, 0.1f, 36);
    /// <summary>
    /// Indexed by the stage's _competitionType, so the order must follow that enum, and a new kind
    /// needs an entry here.
    /// </summary>
    static readonly string[] kinds = ["", "i-flag", "i-clock", "i-knockout", "i-pursuit"];
    /// <summary>What the counter said last: new gold is counted up from there.</summary>
    static int goldSeen;

    byte stage;
    short car;
    /// <summary>What the car shown is worth in a race.</summary>
    int rating;

    static BusinessManager rules => BusinessManager.Instance;
    static StageDao stages => DaoManager.Instance._stageDao;
    static MountDao cars => DaoManager.Instance._mountDao;
    static MountEntity garage => EntityManager.Instance._mountEntity;
    static Wallet wallet => EntityManager.Instance._userEntity._propMap;

    /// <summary>The player has come in; from now on races lead back here.</summary>
    public void firstEnterMainView()
    {
        LifeCycleManager.Instance._isEnterMain = true;
        ViewManager.Instance._viewId = ViewConstant.ViewId.MAIN;
    }

    public override void init()
    {
        bindTarget("UI/Prefab/MainScene/Main/StartPage");
        listen("PrevStage", () => showStage((byte)(stage - 1)));
        listen("NextStage", () => showStage((byte)(stage + 1)));
        listen("PrevCar", () => showCar(car - 1));
        listen("NextCar", () => showCar(car + 1));
        listen("BuyBtn", buy);
        listen("GoBtn", go);
        // The handler is taken now and not at the press, so the connection must exist before the
        // page is built.
        listen("RankedBtn", NetworkManager.Instance._tcp!._ladderHandler.matchOpponent);
        listen("TestBtn", takeTest);
        listen("GarageBtn", () => ViewManager.Instance.getView(ViewConstant.ViewId.GARAGE));
        // A closed stage is named first, even if the car is missing too.
        find<Button>("GoBtn").Refused += () => CommonViewManager.Instance.showTip(isOpen ? "先买下这辆车" : "先通过上一关");
        // The car comes before the stage: refreshGo does nothing while stage is 0, and showStage
        // then finds the rating ready to compare.
        showCar(garage.getLastCar()._carID);
        byte raced = rules._raceBiz._stageId;
        // After a lost race the same stage comes up again. After a win, or with no race yet, it is
        // the highest one unlocked.
        showStage(raced == 0 || rules._raceBiz._isWin ? rules._stageBiz.getCurUnlockMaxStage() : raced);
        countGold();
    }

    public override void regEvent()
    {
        base.regEvent();
        // Ladder events are sent to this id, so they need their own registration beside the
        // base's. unregEvent has to undo it, or onMatch would go on starting races after the page
        // is gone.
        EventCenter.Instance.regEvent(ViewConstant.ViewId.MANY_PEOPLE_RANK, onMatch);
    }

    public override void unregEvent()
    {
        base.unregEvent();
        EventCenter.Instance.unregEvent(ViewConstant.ViewId.MANY_PEOPLE_RANK, onMatch);
    }

    /// <summary>The ladder has found opponents.</summary>
    static void onMatch(ViewEvent e)
    {
        // Other ladder events under this id, such as the refresh that RandomName sends, are passed
        // over here.
        if (e._eventType != ViewEventConstant.LADDER_MATH_OPPONENT || e._bundleData.GetObject() is not RaceDataPVE race) return;
        NotificationCenter.getInstance().postMessage(Event.EVENT_LOADINGINFO, race);
        rules._raceBiz.enterRace(race);
    }

    void write(string path, string text) => find<Text>(path).text = text;

    void countGold()
    {
        // Until firstEnterMainView has run, the counter starts at the present gold and nothing is
        // counted up. Later it starts at goldSeen, which is static and so outlives the page during
        // a race.
        int gold = wallet[PropType.GOLD], before = LifeCycleManager.Instance._isEnterMain ? goldSeen : gold;
        goldSeen = gold;
        var text = find<Text>("Gold/num");
        write("Diamonds/num", $"{wallet[PropType.DIAMOND]}");
        // From 1200 to 1500 a share of 0.5 shows 1350. After a purchase the difference is negative
        // and the number runs down.
        Tween.Run(text, gold == before ? 0 : 1, Ease.Out, share => text.text = $"{before + (gold - before) * share:0}");
    }

    // ---- Stages

    bool isOpen => rules._stageBiz.getStageInfo(stage)!._isUnlock;

    void showStage(byte id)
    {
        // Ids start at 1 and the list at 0. A step below the first stage or past the last one
        // stays where it is.
        stage = (byte)Math.Clamp((int)id, 1, stages._stageList.Count);
        var row = stages._stageList[stage - 1];
        var state = rules._stageBiz.getStageInfo(stage)!;
        find<Image>("Card/Mask/Picture").Sprite = Sprites.Find(row._levelIcon);
        find<Image>("Card/Mask/Picture").Grey = !state._isUnlock;
        find<Image>("Card/Kind/Icon").Sprite = Sprites.Find(kinds[(int)row._competitionType]);
        write("Card/Kind/Text", row._typeName);
        find<DigitText>("Card/Number").text = $"{stage}";
        write("Card/Name", row._name);
        _viewObj.Need("Card/Lock")!.Active = !state._isUnlock;
        for (byte i = 0; i < StageInfoEntity.Stars; i++)
        {
            bool won = state._gainStarMap[i];
            find<Image>($"Card/Star{i}").Sprite = Sprites.Find(won ? "i-star" : "i-star-off");
            find<Image>($"Stars/Star{i}").Sprite = Sprites.Find(won ? "i-star" : "i-star-off");
            write($"Stars/Text{i}", row._cnconditionDesArr[i]);
        }
        (find<Button>("PrevStage").Interactable, find<Button>("NextStage").Interactable) = (stage > 1, stage < stages._stageList.Count);
        refreshGo();
    }

    // ---- Cars

    bool isOwned => rules._mountBiz.isOwnOneCar(car);

    void showCar(int id)
    {
        // Steps wrap around: with 10 cars, -1 becomes 9 and 10 becomes 0. This needs the
        // catalogue's ids to run from 0 without gaps.
        car = (short)((id + cars._playerls.Count) % cars._playerls.Count);
        var row = cars._playerls[car];
        // An owned car comes with its owner's mods, any other with those that getCarModIds gives.
        var info = rules._mountBiz.getCarInfo(car, garage._carOwnDic.GetValueOrDefault(car) ?? rules._mountBiz.getCarModIds(car));
        // Has to run before getPRValue is read below, as the rating is that of the car with its
        // mods.
        rules._mountBiz.getCarPerformanceByMod(info);
        var name = find<Image>("CarName");
        name.Sprite = Sprites.Find(row._carIcon);
        // The height is fixed and the width follows the picture: at height 40 a sprite of 300 by
        // 100 gets 120. The rating is then placed behind it, at offset 10 on 10 + 120 + 22 = 152.
        name.Rect.Width = name.Rect.Height * name.Sprite!.Width / name.Sprite.Height;
        var ratingPlace = UiRect.Of(_viewObj.Need("Rating")!);
        ratingPlace.Offset = ratingPlace.Offset with { X = name.Rect.Offset.X + name.Rect.Width + BehindName };
        // Quality 1 is grade d and 5 is grade s; a value outside 1 to 5 throws.
        find<Image>("Grade").Sprite = Sprites.Find($"grade-{"dcbas"[row._quality - 1]}");
        rating = info.getPRValue();
        find<DigitText>("Rating/Number").text = $"{rating}";
        write("About", row._describe);
        // The pattern is tested as a whole before the &&, so an owned car hides the button for
        // both kinds of price.
        _viewObj.Need("BuyBtn")!.Active = !isOwned && row._priceType is ForGold or ForGoldOrDiamonds;
        write("BuyBtn/Text", $"{row._price}");
        _viewObj.Need("Rating/Lock")!.Active = !isOwned;
        // Looking at a car that isn't owned leaves the saved one alone, so init comes back to a
        // car that can be driven.
        if (isOwned) drive(info);
        refreshGo();
        // Here stage is the running scene and hides the field of that name. Without a scene the
        // page is already complete and only the model is left out.
        if (MainSceneManager.Current is not { } stage) return;
        stage.View = view;
        stage.changeMainSceneCar(info);
    }

    static void drive(CarInfo info)
    {
        garage._lastUseCar = info;
        cars.saveLastCar();
    }

    void buy()
    {
        if (!rules._mountBiz.buyCar(car))
        {
            CommonViewManager.Instance.showTip("金币不够，再赢几场比赛吧");
            return;
        }
        AudioManager.Instance.play(AudioManager.SOUND_PROSIT_GET);
        CommonViewManager.Instance.showTip("这辆车归你了，出发吧");
        countGold();
        // Drawn again because the car now counts as owned: the buy button and lock go, the car is
        // saved as last used, and the go button can open.
        showCar(car);
    }

    // ---- Off we go

    void refreshGo()
    {
        if (stage == 0) return;
        find<Button>("GoBtn").Interactable = isOpen && isOwned;
        // A rating below the recommended one only colours the number; it doesn't keep the player
        // from racing.
        int wanted = stages._stageList[stage - 1]._recommendPR;
        write("Stars/PR", $"推荐 PR <color={(rating < wanted ? "#FF9A90" : "#FFFFFF")}>{wanted}</color>");
    }

    /// <summary>The next licence, or the last one again.</summary>
    static void takeTest()
    {
        var licenses = DaoManager.Instance._licenseDao._licenseMap;
        // Level 2 of 5 leads to licence 3, and level 5 stays at 5.
        byte next = (byte)Math.Min(EntityManager.Instance._userEntity._licenseLevel + 1, licenses.Count);
        // A player without a driver gets that hint first, before the licence's own condition is
        // looked at.
        if (rules._roleBiz.getOwnRoleCount() == 0) CommonViewManager.Instance.showTip("通过第 2 关，第一位车手就会加入");
        else if (rules._roleBiz.isCanChallengeByLevel(next)) rules._raceBiz.enterRace(rules._raceBiz.initLicense(next));
        else CommonViewManager.Instance.showTip(licenses[next]._openDes);
    }

    void go()
    {
        AudioManager.Instance.play(AudioManager.SOUND_CAR_START);
        // Only the stage is handed over; the car was put into garage._lastUseCar when it was
        // shown.
        rules._raceBiz.enterRace(rules._raceBiz.initRace(stage));
    }
}

/*
 * Puts the cars of a ladder race at chosen distances, hands them items and checks which buffs,
 * sounds, messages and item states follow. The constructor enters track 1; Enter waits until the
 * race is no longer paused and then stalls the cars, so that one drives by itself only where a
 * test lifts its stall. Place sets a car down at rest, and Give takes an item from the pool and
 * runs the loop until it is prepared. Both work on the shared race field, so a test that wants
 * another track leaves the race and calls Enter again before it places anything.
 */
using System.Numerics;
using static Overdrift.Game.BuffBase;
using static Overdrift.Game.ItemBase;

namespace Overdrift.Tests;

/// <summary>Items in a real ladder race whose cars stand where a test puts them.</summary>
public class ItemTests : LoadedGame
{
    /// <summary>
    /// Only these bits of a car's _buffFlag are compared with what a weapon should do; other buffs
    /// that run at the same time are ignored.
    /// </summary>
    static readonly uint hits = GetMask(BUFF_PAUSE) | GetMask(BUFF_PAUSE_2LVL) | GetMask(BUFF_EXPLODE) | GetMask(BUFF_IMPRISON) | GetMask(BUFF_SLOW);

    RaceControllerPVE race = null!;

    public ItemTests() => Enter(1);

    void Enter(int track)
    {
        var headless = HeadlessRace.Ladder(track);
        headless.Hud.Driver = null;
        race = headless.Controller!;
        Assert.True(HeadlessRace.RunUntil(() => race.getPauseState() == 0, 10));
        foreach (var car in race.getCars()) car.getMoveComp()!.setStall(true);
        // The last car waits at 30 m, behind the places from 100 m on that the tests mostly use,
        // until a test moves it.
        Place(race.getCars()[^1], 30);
    }

    /// <summary>Metres from the start, and to the right of the road's middle.</summary>
    T Place<T>(T car, float ahead, float aside = 0) where T : CarBase
    {
        // The distance is counted from the first point of way 0, so a car on another way of a fork
        // has to be placed differently. Clearing the speed lets a car that was driving start from
        // rest.
        car.locate(race._ways![0][0], ahead, aside);
        car.getMoveComp()!.setSpeed(0);
        return car;
    }

    /// <summary>An item in somebody's hands, ready to be used.</summary>
    T Give<T>(int id, CarBase car) where T : ItemBase
    {
        var item = (T)ItemPool.Instance.pickEmptyItem(id)!;
        Assert.False(item.canBeUsed());
        item.pick(car, race);
        // Just over the one second for which a new item can't be used. This time passes for cars,
        // buffs and other items too, so a test that depends on timing has to count 1.1 s for each
        // Give.
        Loop.RunSeconds(1.1f);
        Assert.Equal(STATE_PREPARED, item.getState());
        return item;
    }

    /// <summary>
    /// The values are the weapon, the shield with 0 for none, and the buffs that the victim must
    /// suffer. An empty list means that the shield held: ITEM_ACCPROTECT stops a mine, for
    /// instance, but a missile still brings BUFF_PAUSE_2LVL and BUFF_EXPLODE through it.
    /// </summary>
    [Theory]
    [InlineData(ITEM_LANDMINE, 0, new[] { BUFF_PAUSE, BUFF_EXPLODE })]
    [InlineData(ITEM_LANDMINE, ITEM_PROTECT, new int[0])]
    [InlineData(ITEM_LANDMINE, ITEM_ACCPROTECT, new int[0])]
    [InlineData(ITEM_MISSILE, 0, new[] { BUFF_PAUSE_2LVL, BUFF_EXPLODE })]
    [InlineData(ITEM_MISSILE, ITEM_PROTECT, new int[0])]
    [InlineData(ITEM_MISSILE, ITEM_ACCPROTECT, new[] { BUFF_PAUSE_2LVL, BUFF_EXPLODE })]
    [InlineData(ITEM_MISSILE, ITEM_GHOST, new int[0])]
    [InlineData(ITEM_IMPRISON, 0, new[] { BUFF_IMPRISON })]
    [InlineData(ITEM_IMPRISON, ITEM_SHELTER, new int[0])]
    [InlineData(ITEM_IMPRISON, ITEM_PROTECT, new[] { BUFF_IMPRISON })]
    [InlineData(ITEM_AIRSHIP, 0, new[] { BUFF_SLOW })]
    [InlineData(ITEM_AIRSHIP, ITEM_SHELTER, new int[0])]
    [InlineData(ITEM_AIRSHIP, ITEM_GHOST, new int[0])]
    public void Each_weapon_meets_its_shield(int weapon, int shield, int[] expected)
    {
        var (attacker, victim) = (Place(race.getCars()[0], 200), Place(race.getCars()[1], 290));
        // The ranks follow the new places only once the race has run a little; then the victim, 90
        // m ahead, is first and the attacker second.
        Loop.RunSeconds(0.5f);
        Assert.Equal((2, 1), (attacker.getRank(), victim.getRank()));
        var item = Give<ItemHeld>(weapon, attacker);
        if (shield == ITEM_GHOST) victim.addBuff(new BuffGhost());
        else if (shield > 0)
        {
            // Giving the shield takes another 1.1 s, which is why it is prepared before either
            // item is used.
            var defence = Give<ItemHeld>(shield, victim);
            // A cage takes two seconds to fall.
            if (weapon == ITEM_IMPRISON)
            {
                // The cage is released first and the shield raised a second later, about halfway
                // through the fall. Against the other weapons the shield is up before the weapon
                // is used.
                item.use();
                Loop.RunSeconds(1);
            }
            Assert.True(defence.use());
        }
        // The question is there for the cage, which the shield branch may have used already.
        if (item.canBeUsed()) Assert.True(item.use());
        // Both cars are stalled, so nobody would drive onto the mine; the contact is made by hand.
        if (weapon == ITEM_LANDMINE) item.onHit(victim);

        uint suffered = 0;
        // The condition can't come true, since hits has at most five bits set. RunUntil serves to
        // look again and again for 2.5 s and to collect buffs that come and go in between, so its
        // result is not used.
        HeadlessRace.RunUntil(() => (suffered |= victim._buffFlag & hits) == uint.MaxValue, 2.5f);
        // Both sides are masks, so the order of the buffs does not matter, and an empty list folds
        // to 0.
        Assert.Equal(expected.Aggregate(0u, (all, id) => all | GetMask(id)), suffered);
    }

    /// <summary>Goals count them, and he hears them.</summary>
    [Theory]
    [InlineData(ITEM_LANDMINE, AudioManager.SOUND_LANDMINDE_EXPLODE)]
    [InlineData(ITEM_MISSILE, AudioManager.SOUND_ROCKET_EXPLODE)]
    [InlineData(ITEM_IMPRISON, AudioManager.SOUND_CONFINE_HIT)]
    [InlineData(ITEM_AIRSHIP, AudioManager.SOUND_AIRSHIPR_HIT)]
    public void A_hit_of_the_players_is_one_whatever_he_hits_with(int weapon, short sound)
    {
        var (player, rival) = (Place(race.getPlayerCar()!, 200), Place(race.getCars().First(car => !car.isPlayer()), 290));
        Loop.RunSeconds(0.5f);
        var item = Give<ItemHeld>(weapon, player);
        Assert.True(item.use());
        if (weapon == ITEM_LANDMINE) item.onHit(rival);
        // The sound is looked up in the attacker's own map, so it is the player who has to hear it
        // although the rival is hit. Only then is the hit counted, and it must be exactly one.
        Assert.True(HeadlessRace.RunUntil(() => player._soundMap[sound].IsPlaying, 2.5f));
        Assert.Equal(1, State._statisticsEntity._itemAttackNum);
    }

    [Fact]
    public void A_player_sees_that_a_shield_took_his_missile()
    {
        var (player, rival) = (Place(race.getPlayerCar()!, 200), Place(race.getCars().First(car => !car.isPlayer()), 290));
        Loop.RunSeconds(0.5f);
        var signs = new List<object?>();
        EventCenter.Instance.regEvent(ViewConstant.ViewId.RACE_CUT_IN, e => signs.Add(e._bundleData.GetObject()));
        var missile = Give<ItemMissile>(ITEM_MISSILE, player);
        // The buff is added directly, without a shield item. The one cut-in that follows within
        // two seconds must still carry ITEM_PROTECT.
        rival.addBuff(new BuffProtect_2LVL());
        Assert.True(missile.use());
        Loop.RunSeconds(2);
        Assert.Equal([ITEM_PROTECT], signs);
    }

    [Theory]
    [InlineData(ITEM_MISSILE)]
    [InlineData(ITEM_IMPRISON)]
    [InlineData(ITEM_AIRSHIP)]
    public void A_leader_is_told_that_his_weapon_found_nobody(int weapon)
    {
        // At 500 m the player is ahead of the cars left near the start, so the weapon has no
        // target in front of it. Using it must succeed all the same and leave a single tip.
        var player = Place(race.getPlayerCar()!, 500);
        Loop.RunSeconds(0.5f);
        Assert.True(Give<ItemHeld>(weapon, player).use());
        Assert.Single(CommonViewManager.Instance._tipViewList);
    }

    [Fact]
    public void A_missile_follows_the_road_to_a_car_that_is_out_of_sight()
    {
        var (attacker, victim) = (Place(race.getCars()[0], 100), Place(race.getCars()[1], 1500));
        Loop.RunSeconds(0.5f);
        var missile = Give<ItemMissile>(ITEM_MISSILE, attacker);
        Assert.True(missile.use());
        // The attacker is 1400 m further back and must have the larger value, so this distance
        // shrinks as a car gets on along the road.
        Assert.True(race._wpBinder!.getMissileDistance(attacker) > race._wpBinder.getMissileDistance(victim));
        // A track of the test's own follows the missile, so that its offset from the middle of the
        // road can be read at each look.
        var track = race.genWPTrack()!;
        bool hit = HeadlessRace.RunUntil(() =>
        {
            // The hit is asked for first, so nothing more is measured on a missile that has done
            // its work.
            if (victim.hasBuff(GetMask(BUFF_EXPLODE))) return true;
            var place = missile.getTarget()!.Position;
            track.update(place, missile.getTarget()!.Forward, Clock.StepTime);
            // These checks run inside the condition and so apply all along the flight: at most 14
            // m from the middle, and road no more than 12 m below. A missile that cut across the
            // country would fail here even if it hit in the end.
            Assert.InRange(track._offset, -14, 14);
            Assert.True(CollisionWorld.Ray(place, -Vector3.UnitY, 12, LayerManager.MASK_ALL_ROAD, out _));
            return false;
        }, 20);
        Assert.True(hit);
        Loop.RunSeconds(4.5f);
        Assert.Equal(STATE_EMPTY, missile.getState());
    }

    /// <summary>A track and where on it the missile is fired, then how far ahead its target stands and where. In a hairpin a car is near, but behind a wall.</summary>
    [Theory]
    [InlineData(2, 704, 8, 243, -6)]
    [InlineData(5, 481, -8, 75, 1)]
    [InlineData(6, 512, -8, 198, -7)]
    public void No_bend_keeps_a_missile_from_its_target(int track, float from, float aside, float ahead, float beside)
    {
        // The constructor has already entered track 1. That race is left first, and Enter then
        // points the race field at the new one.
        HeadlessRace.Leave();
        Enter(track);
        var attacker = Place(race.getCars()[0], from, aside);
        // The target's distance is relative to the attacker's: on track 2 it stands at 704 + 243 =
        // 947 m.
        Place(race.getCars()[1], from + ahead, beside);
        var missile = Give<ItemMissile>(ITEM_MISSILE, attacker);
        Assert.True(missile.use());
        // The missile's node turning inactive is taken as its arrival; one that hangs at a wall
        // would use up the four seconds.
        Assert.True(HeadlessRace.RunUntil(() => !missile.getTarget()!.Active, 4));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void At_a_fork_a_missile_takes_the_way_of_its_target(int way)
    {
        HeadlessRace.Leave();
        Enter(3);
        // The target stands on point 15 of the way under test. It needs initPos, because Place
        // counts from way 0.
        var (attacker, victim, there) = (Place(race.getCars()[0], 640), race.getCars()[1], race._ways![way][15]);
        victim.initPos(there, there._position);
        var missile = Give<ItemMissile>(ITEM_MISSILE, attacker);
        Assert.True(missile.use());
        Assert.True(HeadlessRace.RunUntil(() => !missile.getTarget()!.Active, 4));
    }

    [Fact]
    public void Drivers_see_across_the_finish_line()
    {
        var (driver, other) = (race.getCars()[0], race.getCars()[1]);
        Place(other, 20);
        // The driver is 30 m before the end of the lap and the other car 20 m after its beginning,
        // so across the line they are 30 + 20 = 50 m apart. The mine is laid where the other car
        // stands and has to turn up within 60 m.
        Place(driver, driver.getWpTrack()!._totalLength - 30);
        var mine = Give<ItemLandmine>(ITEM_LANDMINE, other);
        Assert.True(mine.use());
        var eyes = new NOSItemAI();
        eyes.initCar(driver, race);
        Assert.Equal(50, eyes.getMinForward(), 2f);
        Assert.Contains(mine, race._wpBinder!.getForwardObjList(driver, 60)!);
    }

    [Theory]
    [InlineData(ITEM_MISSILE, ITEM_PROTECT, CarHelper.EFFECT_SHIELD)]
    [InlineData(ITEM_AIRSHIP, ITEM_SHELTER, CarHelper.EFFECT_ANGELASYLUM)]
    public void Each_shield_sends_its_sparks_and_leaves_none(int weapon, int shield, string place)
    {
        var (attacker, victim) = (Place(race.getCars()[0], 200), Place(race.getCars()[1], 290));
        // Sparks count only if their node is active along with its parents and particles are
        // alive, so a hidden or burnt-out effect is no sparkle.
        bool Sparkles() => victim.getStaticPart()!.Need(place)!.GetAll<Particles>().Any(sparks => sparks.Node.ActiveInTree && sparks.Count > 0);
        // The second round shows that the effect can be sent again after it has ended. Five
        // seconds at the end of each round let it die down, and the next round starts by checking
        // that it has.
        for (int i = 0; i < 2; i++)
        {
            var (attack, defence) = (Give<ItemHeld>(weapon, attacker), Give<ItemHeld>(shield, victim));
            Assert.False(Sparkles());
            // The shield has to be up before the weapon is on its way.
            Assert.True(defence.use() && attack.use());
            Assert.True(HeadlessRace.RunUntil(Sparkles, 2));
            Loop.RunSeconds(5);
        }
        Assert.False(Sparkles());
    }

    [Fact]
    public void Two_shields_are_one_dome_that_closes_with_the_last_and_stays_away_once_it_is_broken()
    {
        var car = Place(race.getCars()[0], 200);
        // Both shields are shown by this one animator, whose state tells what the dome is doing.
        var dome = car.getStaticPart()!.Need(CarHelper.EFFECT_SHIELD)!.GetBelow<Animator>()!;
        var (heavy, light) = (Give<ItemHeld>(ITEM_PROTECT, car), Give<ItemHeld>(ITEM_ACCPROTECT, car));
        Assert.True(heavy.use());
        Loop.RunSeconds(1);
        Assert.True(light.use());
        // Counted from the heavy shield, the light one starts at 1 s, the dome must still hold at
        // 4 s and must have closed at 6 s.
        Loop.RunSeconds(3);
        Assert.Equal("Hold", dome.State);
        Loop.RunSeconds(2);
        Assert.Equal(Protect.END, dome.State);
        Assert.True(Give<ItemHeld>(ITEM_ACCPROTECT, car).use());
        // The new shield turns the buff away, hence false, and breaks in doing so. Five seconds
        // later the dome must still be in its broken state and not have gone on to the closing
        // one.
        Assert.False(car.addBuff(new BuffPause()));
        Loop.RunSeconds(5);
        Assert.Equal(Protect.BREAK, dome.State);
    }

    [Fact]
    public void An_airship_stays_above_a_car_that_is_thrown()
    {
        var car = Place(race.getCars()[0], 200);
        Assert.True(car.addBuff(new BuffSlow()) && car.addBuff(new BuffPause()));
        var ship = car.getStaticPart()!.Need(CarHelper.EFFECT_AIRSHIP)!.Children[0];
        // Here RunUntil has to run out of time: false means that at no look within 1.5 s was the
        // ship less than 3 m above the car.
        Assert.False(HeadlessRace.RunUntil(() => ship.Position.Y < car.getTarget()!.Position.Y + 3, 1.5f));
    }

    [Fact]
    public void A_mine_spares_its_owner_for_a_while_and_throws_who_drives_over_it()
    {
        var player = race.getPlayerCar()!;
        var owner = Place(race.getCars().First(car => car != player), 200, 2);
        var mine = Give<ItemLandmine>(ITEM_LANDMINE, owner);
        Assert.True(mine.use());
        // The owner is still standing where he laid the mine, yet half a second later it must be
        // active and not spent.
        Loop.RunSeconds(0.5f);
        Assert.Equal(STATE_ACTIVE, mine.getState());
        // The owner is moved out of the way, so that only the player meets the mine. He starts 30
        // m before the place where it was laid, with the same 2 m aside, and drives there himself.
        Place(owner, 260);
        Place(player, 170, 2).getMoveComp()!.setStall(false);
        Assert.True(HeadlessRace.RunUntil(() => player.hasBuff(GetMask(BUFF_EXPLODE)), 6));
        Loop.RunSeconds(0.7f);
        Assert.Equal(STATE_EMPTY, mine.getState());
    }

    [Fact]
    public void A_box_gives_an_item_and_is_back_after_two_seconds()
    {
        var player = Place(race.getPlayerCar()!, 100);
        // The search from 100 m reaches to 180 m, and the cast demands that what it finds is a
        // box. Its sideways offset then puts the player in line with it.
        var box = (ItemBox)race._wpBinder!.getForwardObj(player, 80)!;
        Place(player, 130, box._wpTrack!._offset).getMoveComp()!.setStall(false);
        // Makes the draw certain: the first kind weighs 0 at each place and the second 1, so that
        // only the missile can come out.
        ItemBox.s_PROB_LIST = [[0, 0, 0, 0, 0, 0], [1, 1, 1, 1, 1, 1]];
        Assert.True(HeadlessRace.RunUntil(() => box.getState() == STATE_PREPARED, 6));
        Assert.Equal(ITEM_MISSILE, player.getItemMap()[0]);
        player.getMoveComp()!.setStall(true);
        // The two looks, 1.8 s and 2.2 s after the box was taken, enclose the two seconds that it
        // stays away. The player is stalled first so that he doesn't drive on meanwhile.
        Loop.RunSeconds(1.8f);
        Assert.Equal(STATE_PREPARED, box.getState());
        Loop.RunSeconds(0.4f);
        Assert.Equal(STATE_IDLE, box.getState());
    }

    /// <summary>
    /// The values are the place, the number drawn and the item expected, 0 being none.
    /// </summary>
    [Theory]
    [InlineData(1, 60, ITEM_NOS)]
    [InlineData(1, 61, ITEM_MISSILE)]
    [InlineData(1, 98, ITEM_ACCPROTECT)]
    [InlineData(1, 99, 0)]
    [InlineData(1, 128, 0)]
    [InlineData(8, 1, ITEM_NOS)]
    [InlineData(8, 10, ITEM_ACCPROTECT)]
    public void The_odds_decide_by_place(int rank, int drawn, int item)
    {
        // A row is a kind of item and a column a place; the first row whose running sum reaches
        // the drawn number wins. For place 1 the sums are 60, 61, 62, 63, 64, 65, 95, 96, 97, 98
        // and 128, so 60 is still the first row, 61 the second and 98 the tenth, while 99 to 128
        // fall to the last row, which gives nothing. For place 8 the first nine rows add up to 9,
        // so 10 is the tenth row.
        int[][] odds =
        [
            [60, 50, 30, 10, 10, 1, 1, 1], [1, 10, 40, 40, 20, 1, 1, 1], [1, 1, 20, 50, 60, 30, 1, 1], [1, 1, 10, 20, 40, 60, 1, 1],
            [1, 10, 30, 50, 30, 10, 10, 1], [1, 10, 40, 50, 20, 10, 1, 1], [30, 30, 20, 20, 10, 1, 1, 1], [1, 20, 40, 40, 40, 30, 1, 1],
            [1, 1, 10, 10, 20, 50, 70, 1], [1, 1, 1, 1, 1, 20, 50, 60], [30, 30, 20, 20, 10, 1, 1, 1],
        ];
        Assert.Equal(item, ItemBox.Drawn(odds, rank, drawn));
    }

    /// <summary>Two boxes of a row are often taken within a step.</summary>
    [Theory]
    [InlineData(ITEM_MISSILE)]
    [InlineData(ITEM_NOS)]
    [InlineData(ITEM_LANDMINE)]
    public void A_driver_uses_both_of_two_equal_items(int id)
    {
        var driver = race.getCars().OfType<CarNPC>().First();
        // An empty slot is a key whose value is null, so both keys are put back after clearing;
        // the driver's slots are then known to be free.
        driver._itemMap.Clear();
        (driver._itemMap[0], driver._itemMap[1]) = (null, null);
        for (int i = 0; i < 2; i++) driver.addItem(ItemPool.Instance.pickEmptyItem(id)!.pick(driver, race));
        Assert.False(driver.isCanPickItem());
        // Nobody calls use here: the driver has to decide on both by himself within 30 s.
        Assert.True(HeadlessRace.RunUntil(() => driver._itemMap.Values.All(item => item == null), 30));
    }

    [Fact]
    public void In_a_rage_mines_lie_side_by_side_and_two_missiles_fly()
    {
        var attacker = Place(race.getCars()[0], 200);
        var (near, far) = (Place(race.getCars()[1], 290), Place(race.getCars()[2], 380));
        Loop.RunSeconds(0.5f);
        attacker.addBuff(new BuffRage());
        Assert.True(Give<ItemLandmine>(ITEM_LANDMINE, attacker).use());
        Loop.Run(2);
        // The mines are found by the name of their node and sorted by their offset from the middle
        // of the road, so the checks below can expect about -4, 0 and 4 m in this order.
        float[] mines = [.. Scenes.Everything().Where(node => node.Active && node.Name == "Effect_Item_dileijishi").Select(Aside).Order()];
        Assert.Equal(3, mines.Length);
        Assert.True(mines[0] is > -5 and < -3 && mines[1] is > -1 and < 1 && mines[2] is > 3 and < 5, string.Join(" ", mines));
        Assert.True(Give<ItemMissile>(ITEM_MISSILE, attacker).use());
        // A single use has to reach both cars ahead, at 90 m and at 180 m.
        Assert.True(HeadlessRace.RunUntil(() => near.hasBuff(GetMask(BUFF_EXPLODE)) && far.hasBuff(GetMask(BUFF_EXPLODE)), 4));

        float Aside(Node mine)
        {
            // The measuring starts from the attacker's way point, because the mines lie close to
            // him.
            var track = race.genWPTrack()!;
            track.setWP(attacker.getCurrentWP(), mine.Position);
            return track._offset;
        }
    }

    [Fact]
    public void Boxes_alone_stay_when_the_road_is_cleared()
    {
        var driver = Place(race.getCars()[0], 100);
        var real = race._wpBinder!.getForwardObj(driver, 80);
        // One item lies on the road and the other stays in the driver's hands, so both places that
        // have to be cleared are covered.
        ItemHeld laid = Give<ItemRandomBox>(ITEM_RANDOMITEMBOX, driver), held = Give<ItemMissile>(ITEM_MISSILE, driver);
        Assert.True(laid.use() && driver.addItem(held));
        race.removeOtherItem();
        Loop.RunSeconds(0.1f);
        Assert.Equal((STATE_EMPTY, STATE_EMPTY, STATE_IDLE), (laid.getState(), held.getState(), ((ItemBox)real!).getState()));
        Assert.All(driver._itemMap.Values, Assert.Null);
        // From 90 m the search again reaches to 180 m, but now starts before the place where the
        // false box was laid. Only the real one may be found.
        Assert.Same(real, race._wpBinder.getForwardObj(Place(driver, 90), 90));
    }

    [Fact]
    public void A_driver_waits_anew_with_an_item_that_he_had_lost()
    {
        var driver = Place(race.getCars().OfType<CarNPC>().First(), 700);
        var mine = ItemPool.Instance.pickEmptyItem(ITEM_LANDMINE)!.pick(driver, race);
        driver.addItem(mine);
        driver.dropItems();
        // Longer than he keeps one while nobody is behind him.
        Loop.RunSeconds(13);
        driver.dropItems();
        driver.addItem(mine);
        // A wait counted from the first time he had the mine would be over after these 13 s, and
        // he would use it straight away. That he still has it two seconds after getting it back
        // shows that the wait began anew.
        Loop.RunSeconds(2);
        Assert.Contains(mine, driver._itemMap.Values);
    }

    /// <summary>That is its trick.</summary>
    [Fact]
    public void A_false_box_looks_like_a_real_one()
    {
        // Compares the meshes and their local angles in the order of the nodes, not the type of
        // the box.
        static IEnumerable<(Mesh?, Vector3)> Look(ItemBase box) => box.getTarget()!.GetAll<MeshView>().Select(view => (view.Mesh, view.Node.LocalAngles));
        var real = Look(new ItemBox(race));
        // Two empty lists would be equal too, so there has to be something to compare.
        Assert.NotEmpty(real);
        Assert.Equal(real, Look(new ItemRandomBox(race)));
    }

    /// <summary>Whoever drives into a box that is none gets one of four surprises.</summary>
    [Fact]
    public void A_false_box_springs_each_of_its_surprises_at_once_on_the_one_who_opens_it()
    {
        var (layer, victim) = (Place(race.getCars()[0], 200), Place(race.getCars()[1], 150));
        Place(race.getCars()[2], 400);   // a leader is never caged
        var suffered = 0u;
        // Chance picks the surprise, so the buffs of forty boxes are gathered. Were the four
        // equally likely, a given one would be missed with 0.75 to the power of 40, about once in
        // 100,000 runs.
        for (int i = 0; i < 40; i++)
        {
            var box = Give<ItemRandomBox>(ITEM_RANDOMITEMBOX, layer);
            Assert.True(box.use());
            // The order matters: the fresh box spares the one who laid it, then opens for the
            // victim, and once opened it answers nobody.
            Assert.False(box.onHit(layer));
            Assert.True(box.onHit(victim));
            Assert.False(box.onHit(victim));
            Loop.RunSeconds(0.2f);
            suffered |= victim._buffFlag;
            // The flag is read 0.2 s after opening and then wiped, so that each round starts
            // without the surprise of the last one.
            victim._buffFlag = 0;
            Loop.RunSeconds(2.5f);
            Assert.Equal(STATE_EMPTY, box.getState());
        }
        foreach (int surprise in (ReadOnlySpan<int>)[BUFF_PAUSE, BUFF_IMPRISON, BUFF_ICE_ROAD, BUFF_ADDSPEED]) Assert.True((suffered & GetMask(surprise)) != 0, $"buff {surprise}");
    }

    /// <summary>The item that comes out belongs to the car that opened the box; its driver is not the one to laugh.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_false_box_is_blamed_on_whoever_laid_it(bool onHimself)
    {
        var player = Place(race.getPlayerCar()!, 150);
        var layer = onHimself ? player : Place(race.getCars().First(car => car != player), 200);
        // A third car goes to the front, so the player is not the leader and can be caged.
        Place(race.getCars().Last(car => car != player && car != layer), 400);
        // A set, since several of the twelve boxes may report the same two names.
        var told = new HashSet<(string, string)>();
        EventCenter.Instance.regEvent(ViewConstant.ViewId.RACE_CUT_IN, e => { if (e._bundleData.GetObject() is AttackInfo hit) told.Add((hit._laughName, hit._cryName)); });
        for (int i = 0; i < 12; i++)
        {
            var box = Give<ItemRandomBox>(ITEM_RANDOMITEMBOX, layer);
            box.use();
            // A box spares the one who laid it at first, so he waits before he runs into his own.
            if (onHimself) Loop.RunSeconds(3.1f);
            box.onHit(player);
            Loop.RunSeconds(2.5f);
            player._buffFlag = 0;
        }
        Assert.Equal(onHimself ? [] : [(layer.getCarInfo()._nickName, player.getCarInfo()._nickName)], told);
        // Whoever laid the box, what comes out of it is not counted as a hit of the player's.
        Assert.Equal(0, State._statisticsEntity._itemAttackNum);
    }

    /// <summary>A new item can't be used for a second; then it depends on who is near, metres ahead of the driver.</summary>
    [Theory]
    [InlineData(ITEM_NOS, 0, 1, 1.2)]
    [InlineData(ITEM_LANDMINE, -50, 1, 1.2)]
    [InlineData(ITEM_LANDMINE, 50, 7.9, 12.2)]
    [InlineData(ITEM_RANDOMITEMBOX, -50, 1, 6.2)]
    [InlineData(ITEM_RANDOMITEMBOX, 0, 7.9, 12.2)]
    [InlineData(ITEM_MISSILE, 50, 1, 6.2)]
    [InlineData(ITEM_ICE_ROAD, 50, 1, 4.2)]
    [InlineData(ITEM_ICE_ROAD, 0, 9.9, 15.2)]
    [InlineData(ITEM_SHELTER, 50, 20, 20)]
    public void A_driver_waits_for_his_moment(int id, float neighbour, double soonest, double latest)
    {
        var driver = Place(race.getCars().OfType<CarNPC>().First(), 700);
        // With 0 no car is placed near him; -50 puts one at 650 m, behind him, and 50 one at 750
        // m.
        if (neighbour != 0) Place(race.getCars().First(car => car != driver), 700 + neighbour);
        Loop.RunSeconds(0.2f);
        driver._itemMap[0] = null;
        driver.addItem(ItemPool.Instance.pickEmptyItem(id)!.pick(driver, race));
        float waited = 0;
        // Looks every 0.1 s whether the slot is empty again and gives up at 20 s, which is the
        // expected result for an item he keeps. The margins below allow for the last look and for
        // rounding in the sum.
        for (; waited < 20 && driver._itemMap[0] != null; waited += 0.1f) Loop.RunSeconds(0.1f);
        Assert.InRange(waited, soonest - 0.01, latest + 0.1);
    }

    [Fact]
    public void Every_item_is_known_by_its_own_number_and_no_buff_is_mistaken_for_another()
    {
        foreach (var kind in ItemKinds.All) Assert.Equal(kind.Id, kind.Make(race).getID());
        // C# takes the shift count of a 32-bit number modulo 32, so a plain shift would give 32 +
        // BUFF_PAUSE the same bit as BUFF_PAUSE. The mask has to refuse it instead.
        Assert.Throws<ArgumentOutOfRangeException>(() => GetMask(32 + BUFF_PAUSE));
    }

    [Fact]
    public void What_boxes_give_has_odds_a_picture_and_a_line_that_explains_it()
    {
        var odds = ItemHelp.loadItemProbability()!;
        // Each table of odds is read by the index of the kind in InBoxes, so the order of both has
        // to agree. A kind whose weights were all 0 could never be drawn.
        Assert.All(ItemKinds.InBoxes.Index(), kind => Assert.All(odds, ofSoManyCars => Assert.Contains(ofSoManyCars[kind.Index], weight => weight > 0)));
        Assert.All(ItemKinds.InBoxes, kind => Assert.NotNull(FirRacingViewBaseShow.getSpriteItem(kind.Id)));
        // One line of the text belongs to each kind, so a new kind needs a new line as well.
        Assert.Equal(ItemKinds.InBoxes.Length, Tables._commonDao._commonDic[CommonDao.ITEM_EXPLAIN].Split('\n').Length);
    }

    /// <summary>Its driver has paid for it: the first item comes with the start. Below its score the HUD shows a lock, and so it is.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(5000, true)]
    public void The_item_that_gives_items(int score, bool works)
    {
        (State._ladderEntity._integral, State._ladderEntity._curId) = (score, UserConstant.PropType.ITEM_BOSSY);
        var again = HeadlessRace.Ladder(1).Controller!;
        // Entering the race uses the item up, whether the score is high enough for it to work or
        // not.
        Assert.Equal(UserConstant.PropType.UNKNOWN, State._ladderEntity._curId);
        Assert.True(HeadlessRace.RunUntil(() => again._raceState == RaceControllerBase.GAMESTATE.RACING, 10));
        ItemBox.s_PROB_LIST = [];
        Loop.RunSeconds(0.5f);
        // Half a second after the start the first slot is filled only with the higher score.
        Assert.Equal(works, again.getPlayerCar()!._itemMap[0] != null);
    }
}

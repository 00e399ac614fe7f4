/*
 * Checks that boxes of parts are paid for, opened and shown correctly up to the twelfth and last
 * part. A bought box is a scroll in the wallet; opening it turns the scroll into a part, and the
 * tests follow both counts through Scrolls and Won. Most work on the box screen, the last on the
 * wheel, which draws from the same parts.
 */
using static Overdrift.Game.ViewConstant;
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

/// <summary>Boxes of parts: bought, opened and shown, until all parts are won.</summary>
public sealed class PartsBoxTests : Counter
{
    const string Buy = "BG/BuyBtn", Unpack = "BG/RawImage/lotteryBtn", Again = "BG/AgainBtn";

    static BaseView OpenBox() => Open(ViewId.LOTTERY);
    static int Won => Rules._modBiz.getModByLottery();
    static int Scrolls { get => Wallet[PropType.EXTRACT_SCROLL]; set => Wallet[PropType.EXTRACT_SCROLL] = value; }

    [Fact]
    public void Twelve_boxes_bring_twelve_parts_for_the_prices_shown()
    {
        var box = OpenBox();
        Assert.Equal(("免费(free)", false, false), (Text(box, $"{Buy}/Price"), Shows(box, Unpack), Shows(box, "BG/RawImage/Finger")));
        int spent = 0;
        for (int number = 1; number <= 12; number++)
        {
            // The first box is free and its label has no digits, so Number would throw on it.
            int price = number == 1 ? 0 : Number(Text(box, $"{Buy}/Price"));
            // Giving exactly the price shown and finding 0 afterwards proves that the label and
            // the charge agree.
            Give(mod: price);
            spent += price;
            Press(box, Buy);
            Assert.Equal((0, 1), (Money.mod, Scrolls));
            // There is one scroll, so the second press must win nothing more. The button for
            // another box stays disabled until the part has been shown.
            Press(box, Unpack, times: 2);
            Assert.Equal((number, 0, false), (Won, Scrolls, Part(box, Again).Get<Button>()!.Interactable));
            Loop.RunSeconds(2);
            Assert.Equal($"未获得改装件x{12 - number}", Text(box, "BG/RewardPool/Lotteryinfo"));
            Press(box, Again);
        }
        Assert.Equal((false, true, false), (Shows(box, Buy), Shows(box, "BG/Reminder"), Shows(box, Unpack)));
        // Twelve distinct entries mean that no part was drawn twice.
        Assert.Equal(12, State._modEntity._newModList.Distinct().Count());
        Assert.True(spent > 0 && Rules._modBiz.isOwnAllMod());
        Restart();
        Assert.Equal((12, 12), (Won, State._modEntity._newModList.Count));
    }

    [Fact]
    public void The_part_turns_grey_when_it_was_seen_however_long_a_frame_lasts()
    {
        Scrolls = 1;
        var box = OpenBox();
        // The mark is searched anew at each call, as an active node named Index anywhere in the
        // pool.
        bool IsMarked() => Part(box, "BG/RewardPool").Walk().Any(node => node.Name == "Index" && node.Active);
        Press(box, Unpack);
        Assert.False(IsMarked());
        // At this speed a single frame leaps far beyond the end of the animation, so marking must
        // not depend on a frame landing at a certain moment.
        Part(box, "BG/Box/BoxShow/BoxPos/Effect_Item_Chest/Mod_Effect_Chest").Get<Animator>()!.Speed = 1000;
        Loop.Run(3);
        Assert.True(IsMarked() && Part(box, Again).Get<Button>()!.Interactable);
    }

    /// <summary>Boxes come from goals and sign-in too.</summary>
    [Fact]
    public void More_boxes_than_parts_are_kept_shut()
    {
        // The pool has to be filled first, since the loop takes its parts from _lotteryData.
        // Eleven of twelve are won here, leaving one part for three boxes.
        Rules._modBiz.lotteryPool();
        foreach (var part in State._modEntity._lotteryData.Take(11)) Rules._modBiz.buyModByLettery(part);
        Scrolls = 3;
        var box = OpenBox();
        Assert.Equal((false, true, true), (Shows(box, Buy), Shows(box, "BG/Reminder"), Shows(box, Unpack)));
        Press(box, Unpack);
        Loop.RunSeconds(2);
        Press(box, Again);
        Assert.Equal((12, 2, false), (Won, Scrolls, Shows(box, Unpack)));
        // With no part left, openBox returns null and must not use up a scroll.
        Assert.Null(Rules._modBiz.openBox());
        Assert.Equal(2, Scrolls);
    }

    [Fact]
    public void Boxes_that_a_reward_brings_meanwhile_are_there_and_the_next_costs_more()
    {
        var box = OpenBox();
        Assert.False(Shows(box, Unpack));
        SignInView.open();
        // The scrolls arrive while the sign-in view is open; once it closes, the box screen has to
        // show them without being reopened.
        Scrolls += 2;
        Press(View(ViewId.SIGNIN)!, "Bg/CloseBtn");
        Assert.Equal(("x2", $"x{Rules._modBiz.getBoxPrice()}", true), (Text(box, "BG/Icon/Text"), Text(box, $"{Buy}/Price"), Shows(box, Unpack)));
    }

    [Fact]
    public void Too_few_mod_points_lead_to_the_shop_and_it_hides_the_box()
    {
        Rules._modBiz.lotteryPool();
        // Winning one part ends the free offer, so the label below holds a price that can be read.
        Rules._modBiz.buyModByLettery(State._modEntity._lotteryData[0]);
        var box = OpenBox();
        Give(mod: Number(Text(box, $"{Buy}/Price")) - 1);
        var before = Money;
        Press(box, Buy);
        Assert.Equal((before, 0, false), (Money, Scrolls, Shows(box, "BG/Box")));
        Loop.RunSeconds(1);
        Press(View(ViewId.STORE)!, "CloseBtnBg/CloseBtn");
        Assert.True(Shows(box, "BG/Box"));
    }

    [Fact]
    public void A_kill_leaves_the_box_or_its_part()
    {
        Scrolls = 1;
        var box = OpenBox();
        Press(box, Unpack);
        // Whichever frame the kill follows, either the scroll or the part is saved: a sum of 0
        // would be a loss, 2 a gift.
        foreach (string save in SavesOfNextFrames(20))
        {
            RestartFrom(save);
            Assert.Equal(1, Won + Scrolls);
        }
    }

    [Fact]
    public void The_wheel_stops_at_the_part_that_was_drawn()
    {
        var wheel = new LotteryView();
        ViewManager.Instance._popUpViewManager.addPopView(wheel);
        wheel.intEvent();
        Loop.RunSeconds(1);
        Assert.Equal("免费", Text(wheel, "Lottery/LotteryBtn/Value"));
        Press(wheel, "Lottery/LotteryBtn", times: 2);
        Assert.Equal(1, Won);
        // Closing is pressed while the wheel still turns; the award must come all the same, within
        // the 20 seconds allowed below.
        Press(wheel, "Lottery/CloseBtn");
        for (int i = 0; i < 20 && !HasAward; i++) Loop.RunSeconds(1);
        var won = State._modEntity._lotteryData[0];
        // The pointer must rest on the item whose index belongs to the first part of the pool, the
        // one just won.
        Assert.Equal(Part(wheel, $"Lottery/LotteryItem{won._lotteryIndex}").LocalPosition, Part(wheel, "Lottery/Index").LocalPosition);
        Assert.Equal((won._text, $"{Tables._lotteryDao._lotteryDataDir[1]}"), (Text(wheel, "Lottery/rewardBG/Des"), Text(wheel, "Lottery/LotteryBtn/Value")));
    }
}

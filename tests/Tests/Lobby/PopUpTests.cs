/*
 * Opens pop-up windows in a running game and judges them by what their nodes show. A test opens a
 * view with ViewManager.getView, lets the game run with Loop so that the window can build and
 * react, and then reads texts and active flags under _UIRoot2D. Input arrives as key presses,
 * typed text or button clicks. Reading before the Loop call would see the state from before the
 * input.
 */
using static Overdrift.Tables.UserConstant;

namespace Overdrift.Tests;

public class PopUpTests : LoadedGame
{
    static Node Screen(string name) => ViewManager.Instance._UIRoot2D.Find(name)!;
    /// <summary>
    /// The result is null once the view is gone, which the name test relies on; the exclamation
    /// mark only quiets the compiler.
    /// </summary>
    static BaseView View(ViewConstant.ViewId id) => ViewManager.Instance._popUpViewManager.getViewById(id)!;

    [Fact]
    public void News_come_one_after_another_and_wait_while_nobody_sees_them()
    {
        // Marquee messages wait in this queue. The test counts what is left in it to tell how many
        // the view has taken.
        var news = Rules._ladderProtocalBiz._marqueeQueue;
        ViewManager.Instance.getView(ViewConstant.ViewId.MARQUEE);
        var line = Screen("Middle/Marquee/BG/Text").Get<Text>()!;
        string grade = Tables._ladderDao._smallMap[1]._des;
        // The name holds a less-than sign on purpose: it must come out as the full-width ＜, so
        // that a player's name cannot open a markup tag.
        foreach (var type in (MarqueeType[])[MarqueeType.LOGIN, MarqueeType.BUY, MarqueeType.RISE]) news.Enqueue(new(type, "A<b>", 1));
        Loop.RunSeconds(0.1f);
        Assert.Equal($"<color=#ffba00>{grade}</color><color=#00b4ff>A＜b></color>玩家登录", line.text);
        // Together with the first 0.1 seconds this makes 7.9, and the first message still stands
        // with two waiting. At 8.2 seconds the second is shown, so each turn lasts about eight
        // seconds.
        Loop.RunSeconds(7.8f);
        Assert.Equal(2, news.Count);
        Loop.RunSeconds(0.3f);
        Assert.Equal($"玩家<color=#00b4ff>A＜b></color>购买获得<color=#89f300>{Rules._mountBiz.getCarName(1)}</color>", line.text);
        View(ViewConstant.ViewId.MARQUEE).hide();
        // Twenty seconds would be enough for two more turns, yet the last message stays queued
        // while the view is hidden.
        Loop.RunSeconds(20);
        Assert.Single(news);
        View(ViewConstant.ViewId.MARQUEE).show();
        Loop.RunSeconds(8);
        Assert.Empty(news);
        Assert.StartsWith("<color=#00b4ff>A＜b></color>成功晋级", line.text);
    }

    [Fact]
    public void A_real_prize_takes_the_last_place_and_only_three_awards_show()
    {
        // Two awards leave Item1 empty. The card goes to Item3 although it comes first in the
        // dictionary, and shows its name where gold shows its count.
        Open(new() { [PropType.JD_CARD_500] = 1, [PropType.GOLD] = 500 });
        Assert.Equal((false, true, true, false), Shown());
        Assert.Equal(("500", Tables._propDao._propMap[PropType.JD_CARD_500]._name), (Info("Item2/Num"), Info("Item3/Num")));
        // Four awards meet three places: the third, with count 3, fills Item3, and TipDown, which
        // stayed off for two awards, comes on.
        Open(new() { [PropType.GOLD] = 1, [PropType.MOD] = 2, [PropType.DIAMOND] = 3, [PropType.CAR_SCROLL] = 4 });
        Assert.Equal((true, true, true, true), Shown());
        Assert.Equal("3", Info("Item3/Num"));
        Assert.Contains("“90”", Info("Tip"));

        static void Open(Dictionary<PropType, int> awards)
        {
            // The message of the previous call must be closed before the next opens, or the nodes
            // read afterwards could be the old ones.
            ViewManager.Instance._popUpViewManager.closeAll();
            Loop.RunSeconds(1);
            State._ladderEntity._reward = new() { _awardInfo = [new() { start = 90, end = 45, des = "D", _awardMap = awards }] };
            ViewManager.Instance.getView(ViewConstant.ViewId.MAIN_MASSAGE);
        }

        static string Info(string path) => Screen($"Pop/Message/Info/{path}").Get<Text>()!.text;
        static (bool, bool, bool, bool) Shown() => (Is("Item1"), Is("Item2"), Is("Item3"), Is("TipDown"));
        static bool Is(string path) => Screen($"Pop/Message/Info/{path}").Active;
    }

    [Fact]
    public void A_name_must_be_one_and_then_leads_onto_the_ladder()
    {
        ViewManager.Instance.getView(ViewConstant.ViewId.RANDOMNAME);
        var field = Screen("Pop/RandomNameView/RandomNBg/Name").Get<InputField>()!;
        var tips = CommonViewManager.Instance._tipViewList;
        int heard = 0;
        // Counts the ladder refreshes from here to the end of the test, the three refused names
        // included; the total must be 3.
        EventCenter.Instance.regEvent(ViewConstant.ViewId.MANY_PEOPLE_RANK, e => heard += e._eventType == ViewEventConstant.LADDER_REFRESH ? 1 : 0);
        // An empty name, the default name and a listed bad word each get their own tip. A refusal
        // also leaves the field in typing mode, so the player can correct the name at once.
        foreach (var (name, refusal) in new[] { ("", "当前名字为空！"), (UserEntity.defaultName, "昵称重复!"), (Tables._commonDao._badWordMap[0], "当前包含不文明用语！") })
        {
            field.text = name;
            Input.Press(Key.Enter);
            Input.Release(Key.Enter);
            Loop.Run(2);
            Assert.Equal((refusal, true), (tips[^1].Text, field.Typing));
        }
        Press("RandomBtn");
        Assert.NotEqual("", field.text);
        // The random name passes the same check that refused the others, and the view closes
        // itself.
        Press("ConfirmBtn");
        Loop.RunSeconds(1);
        Assert.Null(View(ViewConstant.ViewId.RANDOMNAME));
        Assert.Equal(3, heard);

        static void Press(string button) => Screen($"Pop/RandomNameView/RandomNBg/{button}").Get<Button>()!.Click();
    }

    [Fact]
    public void Enter_in_a_friends_room_number_makes_no_room_of_ones_own()
    {
        ViewManager.Instance.getView(ViewConstant.ViewId.ROOMBTNS_VIEW);
        Input.Enter("123");
        // Enter is pressed twice with half a second between, so that a window or button set off by
        // the first press would have time to show before the second.
        for (int i = 0; i < 2; i++)
        {
            Input.Press(Key.Enter);
            Input.Release(Key.Enter);
            Loop.RunSeconds(0.5f);
        }
        // These digits reach the field only if the two Enters neither closed the view nor ended
        // the typing; 123 and 45 then join to 12345.
        Input.Enter("45");
        Loop.Run(2);
        Assert.Equal("12345", Screen("Pop/RoomBtnsView/NumOfRoom").Get<InputField>()!.text);
        Assert.Null(Focus.Current);
    }

    [Theory]
    [InlineData(1, "客服", 30)]
    [InlineData(2, "", 0)]
    public void Help_fills_only_for_its_own_button(byte button, string title, short text)
    {
        // The button key travels as a view argument. Button 1 fills in the title and common text
        // 30, while button 2 leaves both empty, which the test data writes as text 0.
        ViewManager.Instance.getView(ViewConstant.ViewId.SERVICE, (ServiceView.ButtonKey, button));
        Assert.Equal(title, Screen("Pop/ServiceView/Content/TitleBg/Title").Get<Text>()!.text);
        Assert.Equal(text == 0 ? "" : PadSign.Read(Tables._commonDao._commonDic[text]), Screen("Pop/ServiceView/Content/AboutContent/ScrollView/Content/Text1").Get<Text>()!.text);
        Assert.False(Screen("Pop/ServiceView/Content/MoreBtnGg").Active);
    }
}

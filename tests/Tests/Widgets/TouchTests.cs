/*
 * Plays touches, keys and gamepad buttons against small pages and checks which control answers and
 * where the focus goes. Input only notes what was pressed; the controls react when the Loop runs,
 * so each case runs frames before it looks. Listeners write into heard, whose order and length
 * tell what was clicked. Pages added later lie above earlier ones. Several cases use waits on
 * purpose, since a press soon after another may be refused.
 */
using System.Numerics;

namespace Overdrift.Tests;

public sealed class TouchTests : OnScreen
{
    readonly List<string> heard = [];

    [Fact]
    public void A_click_goes_to_the_innermost_control_and_to_all_its_listeners()
    {
        // The icon covers 150 to 250 across and 125 to 175 down on the screen. So (200, 150) hits
        // both buttons, (110, 110) only the outer one and (90, 150) neither.
        var outer = Add("<node name='T' at='100 100 200 100'><Button/><node name='Icon' at='50 25 100 50'><Button/></node></node>");
        outer.Get<Button>()!.Clicked += () => heard.Add("outer");
        var inner = outer.Find("Icon")!.Get<Button>()!;
        inner.Clicked += () => heard.Add("first");
        inner.Clicked += () => heard.Add("second");
        Click(200, 150);
        Assert.Equal(["first", "second"], heard);
        Click(110, 110);
        Assert.Equal("outer", heard[^1]);
        Click(90, 150);
        Assert.Equal(3, heard.Count);
    }

    [Fact]
    public void What_lies_above_takes_the_touch_only_when_it_is_meant_to()
    {
        var button = Add("<node name='T' at='100 100 200 100'><Button/></node>").Get<Button>()!;
        button.Clicked += () => heard.Add("click");
        var above = Add("<node name='T' anchor='fill'><Image/></node>");
        Click(200, 150);
        // An image lets touches through unless told to catch them, although it fills the screen
        // above the button.
        Assert.Single(heard);
        above.Get<Image>()!.Catches = true;
        Click(200, 150);
        Assert.Single(heard);
        // A group that does not block overrules the Catches of the image on its node, so the
        // button below is reached again.
        above.Add(new Group { BlocksTouches = false });
        Click(200, 150);
        Assert.Equal(2, heard.Count);
    }

    [Fact]
    public void A_disabled_button_refuses()
    {
        var node = Add("<node name='T'><node name='B' at='100 100 200 100'><Button/></node></node>");
        var button = node.Find("B")!.Get<Button>()!;
        button.Clicked += () => heard.Add("click");
        button.Refused += () => heard.Add("refused");
        // The group sits on the parent and still rules the button below it, which then raises
        // Refused in place of Clicked.
        node.Add(new Group { Interactable = false });
        Click(200, 150);
        Assert.Equal(["refused"], heard);
    }

    [Fact]
    public void A_press_that_becomes_a_drag_moves_the_list_and_not_the_button_in_it()
    {
        var list = Add("""
            <node name='T' at='100 100 200 200'><ScrollView horizontal='false'/><Mask/>
              <node name='Content' at='0 0 200 800' anchor='left top' pivot='0 1'><node name='Item' at='0 0 200 100'><Button/></node></node>
            </node>
            """);
        var view = list.Get<ScrollView>()!;
        list.Find("Content/Item")!.Get<Button>()!.Clicked += () => heard.Add("click");
        view.Changed += _ => heard.Add("moved");
        Loop.Run(2);
        Press(200, 180);
        // Six steps of 10 from 180 to 120 move the list by 60; sideways it stays at 0, as
        // horizontal is off.
        for (int y = 170; y >= 120; y -= 10) DragTo(200, y);
        Assert.Equal(60, view.Position.Y, 0.5f);
        Assert.Equal(0, view.Position.X);
        Input.ReleasePointer();
        Loop.Run(1);
        // Taken just after release, to show that the list goes on by itself from here.
        float thrown = view.Position.Y;
        Loop.Run(300);
        Assert.True(view.Position.Y > thrown + 5, "it swings on");
        Assert.DoesNotContain("click", heard);
        Assert.Contains("moved", heard);

        view.Position = new(0, 5000);
        Loop.Run(120);
        // A content of 800 in a view of 200 can move by 600 at most, so the list comes back from
        // 5000 to there. Place runs the other way: 1 at the top and 0 at the end.
        Assert.Equal(600, view.Position.Y, 0.5f);
        Assert.Equal(0, view.Place.Y, 0.01f);
        view.Position = default;
        Assert.Equal(1, view.Place.Y);
        // The list is at its top again, so the item lies under this point, and the drag before has
        // not left the button deaf.
        Click(200, 150);
        Assert.Contains("click", heard);
    }

    [Fact]
    public void Two_fingers_press_two_buttons()
    {
        var steer = Add("<node name='T' at='0 500 100 100'><Button/></node>").Get<Button>()!;
        var nitro = Add("<node name='T' at='1000 500 100 100'><Button/></node>").Get<Button>()!;
        Input.PutFinger(1, new(50, 550));
        Input.PutFinger(2, new(1050, 550));
        Loop.Run(1);
        Assert.True(steer.IsPressed && nitro.IsPressed);
        // Fingers are told apart by their number: lifting the first must not release the button
        // under the second.
        Input.LiftFinger(1);
        Loop.Run(1);
        Assert.True(!steer.IsPressed && nitro.IsPressed);
    }

    [Fact]
    public void Arrows_stay_in_a_field_with_text_and_a_gamepad_gets_out()
    {
        var page = Add("<node name='T'><node name='F' at='100 100 200 50'><InputField/><node name='Text'><Text/></node></node><node name='Ok' at='100 300 200 60'><Button/></node></node>");
        var field = page.Find("F")!.Get<InputField>()!;
        // Sets the text first and then selects the field, which starts the typing.
        void Begin(string text)
        {
            field.text = text;
            Touches.Select(field.Node);
        }
        // With text in it the field keeps the Down key for itself, while Down on the gamepad
        // leaves for the button below. An empty field lets the key go as well.
        Begin("阿岚");
        Input.Press(Key.Down);
        Input.Release(Key.Down);
        Loop.Run(3);
        Assert.True(field.Typing);
        Input.Press(PadButton.Down);
        Input.Release(PadButton.Down);
        Loop.Run(3);
        Assert.Equal((false, "Ok"), (field.Typing, Focus.Current!.Node.Name));
        Begin("");
        Input.Press(Key.Down);
        Input.Release(Key.Down);
        Loop.Run(3);
        Assert.Equal((false, "Ok"), (field.Typing, Focus.Current!.Node.Name));
    }

    [Fact]
    public void A_gamepad_dials_a_number_digit_by_digit()
    {
        var field = Add("<node name='F' at='100 100 200 50'><InputField kind='Number' limit='3'/><node name='Text'><Text/></node></node>").Get<InputField>()!;
        Focus.Choose(field);
        // The first South starts the typing. Two Ups dial 2, and after Right one Down turns round
        // to 9. After the last two taps a 0 stands in the third place, the limit is reached and
        // the typing has ended.
        Tap(PadButton.South, PadButton.Up, PadButton.Up, PadButton.Right, PadButton.Down, PadButton.South, PadButton.Right);
        Assert.Equal(("290", false), (field.text, field.Typing));
        // Two Lefts bring 290 back to 2, and Up dials a 1 behind it. With two of three digits the
        // field is still typing.
        Tap(PadButton.South, PadButton.Left, PadButton.Left, PadButton.Up, PadButton.South);
        Assert.Equal(("21", true), (field.text, field.Typing));
        // One Left more than there are digits: the field is emptied and then left.
        Tap(PadButton.Left, PadButton.Left, PadButton.Left);
        Assert.Equal(("", false), (field.text, field.Typing));
    }

    /// <summary>
    /// Press and release both come before the next frame, so even so short a tap must count. The
    /// frames between keep the taps apart.
    /// </summary>
    static void Tap(params ReadOnlySpan<PadButton> buttons)
    {
        foreach (var button in buttons)
        {
            Input.Press(button);
            Input.Release(button);
            Loop.Run(3);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Hammering_does_not_buy_what_the_first_press_uncovered(bool byPad)
    {
        Add("<node name='T' at='100 100 200 100'><Button/></node>").Get<Button>()!.Clicked += () => heard.Add("buy");
        // The award has the same place as the button that buys, so once it is gone the next press
        // would land on that one.
        var award = Add("<node name='T' at='100 100 200 100'><Button/></node>");
        award.Get<Button>()!.Clicked += award.Destroy;
        if (byPad) Focus.Choose(award.Get<Button>()!);
        // The first press destroys the award, and the four that follow at 0.15 seconds must not
        // buy anything.
        for (int i = 0; i < 5; i++)
        {
            Press();
            Loop.RunSeconds(0.15f);
        }
        Assert.Equal((false, 0), (award.Alive, heard.Count));
        // After this pause the hammering counts as over, and a single press buys once.
        Loop.RunSeconds(0.5f);
        Press();
        Assert.Equal(["buy"], heard);

        void Press()
        {
            if (byPad) Tap(PadButton.South);
            else Click(200, 150);
        }
    }

    [Fact]
    public void Keys_stay_on_the_card_whose_button_has_gone()
    {
        var page = Add("<node name='T'><node name='Next' at='400 300 300 60'><Image sprite='btn-1'/><Button/></node><node name='Card' at='100 100 300 100'><Button/><node name='Buy' at='200 20 80 60'><Button/></node></node></node>");
        var buy = page.Find("Card/Buy")!;
        // The button hides itself while it has the focus, which must then go to the card around it
        // and not to Next, although that one has the look of a main button.
        buy.Get<Button>()!.Clicked += () => buy.Active = false;
        Focus.Choose(buy.Get<Button>()!);
        Tap(PadButton.South);
        Assert.Equal("Card", Focus.Current!.Node.Name);
    }

    /// <summary>Behind an award lies what was bought, and a further press must not buy it again.</summary>
    [Theory]
    [InlineData("", "Opener")]
    [InlineData("<Image sprite='btn-1'/>", "Next")]
    public void From_a_page_keys_come_back_to_its_opener_but_not_from_an_award(string look, string framed)
    {
        // Next has the sprite btn-1 and Opener has none. When Close is plain, focus returns to
        // Opener; when Close has that sprite too, it goes to Next.
        var below = Add("<node name='T'><node name='Next' at='400 300 300 60'><Image sprite='btn-1'/><Button/></node><node name='Opener' at='100 100 200 60'><Button/></node></node>");
        var opener = below.Find("Opener")!.Get<Button>()!;
        opener.Clicked += () =>
        {
            var page = Add($"<node name='T'><Image catches='true'/><node name='Close' at='800 500 200 60'>{look}<Button/></node></node>");
            page.Find("Close")!.Get<Button>()!.Clicked += page.Destroy;
        };
        Focus.Choose(opener);
        // The first tap opens the page and the second closes it. The full second after each lets
        // the guard against quick presses run out.
        foreach (string next in (ReadOnlySpan<string>)["Close", framed])
        {
            Tap(PadButton.South);
            Loop.RunSeconds(1);
            Assert.Equal(next, Focus.Current!.Node.Name);
        }
    }

    /// <summary>As a row does in which each press brings the next card under the finger.</summary>
    [Fact]
    public void Quick_presses_still_go_through_the_cards_of_a_row()
    {
        var row = Add("<node name='T'><node name='1' at='100 100 200 100'><node name='Btn' anchor='fill'><Button/></node></node><node name='2' at='100 300 200 100'><node name='Btn' anchor='fill'><Button/></node></node></node>");
        // Each click swaps the two cards, so the other one comes to lie under the same point.
        foreach (var card in row.Children)
            card.Find("Btn")!.Get<Button>()!.Clicked += () =>
            {
                heard.Add(card.Name);
                var (first, second) = (row.Find("1")!, row.Find("2")!);
                (first.LocalPosition, second.LocalPosition) = (second.LocalPosition, first.LocalPosition);
            };
        for (int i = 0; i < 9; i++)
        {
            Click(200, 150);
            Loop.RunSeconds(0.15f);
        }
        // Nine clicks at the pace that is refused over a vanished award: here some may be lost,
        // but at least three must get through.
        Assert.True(heard.Count >= 3, string.Join(' ', heard));
    }

    /// <summary>The press closes the screen in the frame that is drawn next.</summary>
    [Fact]
    public void A_control_that_its_own_press_took_away_is_not_framed()
    {
        var page = Add("<node name='T'><node name='Ok' at='100 100 200 60'><Button/></node></node>");
        page.Find("Ok")!.Get<Button>()!.Clicked += page.Destroy;
        // In the first round Enter only gives Ok the focus and the page lives on. In the second it
        // clicks, and the page is gone while the focus still names its button.
        foreach (bool isAlive in new[] { true, false })
        {
            Input.Press(Key.Enter);
            Loop.Frame();
            Assert.Equal((isAlive, "Ok"), (page.Alive, Focus.Current!.Node.Name));
            Input.Release(Key.Enter);
            if (isAlive) Loop.RunSeconds(0.5f);
        }
        // Drawn with no further frame in between, while the focus is on a destroyed node; the case
        // passes if this does not throw.
        new DrawList().Build();
    }

    /// <summary>A screen that has slid away still stands there, out of the picture, where nothing covers it.</summary>
    [Fact]
    public void Keys_do_not_reach_what_lies_outside_the_window()
    {
        // The button reaches from -100 to -40 down, wholly above the window's upper edge.
        var button = Add("<node name='T' at='100 -100 200 60'><Button/></node>").Get<Button>()!;
        Assert.False(button.Reachable);
    }

    [Fact]
    public void Keys_walk_from_control_to_control_but_not_behind_a_pop_up()
    {
        string Button(string name, int x) => $"<node name='{name}' at='{x} 300 100 60'><Button/></node>";
        var page = Add($"<node name='T'>{Button("A", 100)}{Button("B", 300)}{Button("C", 500)}</node>");
        page.Find("C")!.Get<Button>()!.Clicked += () => heard.Add("C");
        page.Find("A")!.Active = false;
        // The first key only brings up the focus and clicks nothing, or C could be heard twice at
        // the end.
        Tap(Key.Enter);
        Tap(Key.Left);
        Tap(Key.Left);
        // A is switched off, so however often Left is tapped, B is the last to the left.
        Assert.Equal("B", Focus.Current!.Node.Name);
        Tap(Key.Right);
        Tap(Key.Enter);
        Assert.Equal(["C"], heard);
        Add($"<node name='T'><Image catches='true'/>{Button("Ok", 700)}</node>");
        // Ok lies to the right of everything, yet Left leads there, because the catching image
        // shuts off all controls behind it.
        Tap(Key.Left);
        Assert.Equal("Ok", Focus.Current!.Node.Name);
        // Moving the pointer and then leaving the keys alone makes the focus vanish; the next
        // press on the gamepad brings it back.
        Input.MovePointer(new(5, 5));
        Loop.Run(200);
        Assert.Null(Focus.Current);
        Input.Press(PadButton.Down);
        Input.Release(PadButton.Down);
        Loop.Run(3);
        Assert.Equal("Ok", Focus.Current!.Node.Name);

        static void Tap(Key key)
        {
            Input.Press(key);
            Input.Release(key);
            Loop.Run(3);
        }
    }

    [Fact]
    public void Arrows_move_a_list_that_is_only_read_and_go_on_at_its_end()
    {
        var page = Add("""
            <node name='T'>
              <node name='Top' at='100 20 200 60'><Button/></node>
              <node name='Beside' at='400 22 200 60'><Button/></node>
              <node name='List' at='0 100 400 200'><Mask/><ScrollView horizontal='false'/><node name='Content' at='0 0 400 500' anchor='left top' pivot='0 1'/></node>
              <node name='Below' at='100 400 200 60'><Button/></node>
            </node>
            """);
        var list = page.Find("List")!.Get<ScrollView>()!;
        // This tap only brings up the focus. The walk that follows ends at Top wherever it began,
        // going Left from Beside.
        Tap(PadButton.Up);
        while (Focus.Current!.Node.Name != "Top") Tap(Focus.Current.Node.Name == "Beside" ? PadButton.Left : PadButton.Up);
        // The list has 500 - 200 = 300 to scroll, so focus stays on it for four taps and goes on
        // to Below only with the fifth. The sixth finds nothing further down.
        Assert.Equal("Top List List List List Below Below", string.Join(' ', Enumerable.Range(0, 6).Select(_ => Tap(PadButton.Down)).Prepend("Top")));
        Assert.Equal(0, list.Place.Y, 0.01f);

        static string Tap(PadButton way)
        {
            Input.Press(way);
            Input.Release(way);
            // Long enough for the list to come to rest before the next tap.
            Loop.Run(60);
            return Focus.Current!.Node.Name;
        }
    }
}

/*
 * Checks where rectangles come to stand when templates are read, the window changes size, or a
 * node gets a new parent. The cases build nodes from short XML through the inherited Add, change
 * Screen or the node, and then compare LocalPosition, UiRect values or the middle on the screen.
 * Places in the XML count from the top left of a picture of 1136 × 640, whereas LocalPosition
 * counts upwards from the pivot of the node above. The last case does the same with the game's own
 * templates and compares them before and after a resize.
 */
using System.Numerics;

namespace Overdrift.Tests;

public sealed class PlaceTests : OnScreen
{
    /// <summary>
    /// The middle of the group is 806 + 153 = 959 across and 486 + 40 = 526 down. A window of 1493
    /// × 640 is 357 wider, so a right anchor gives 959 + 357 = 1316, a left one stays at 959 and a
    /// centred one moves by half, to 1137.5. At 2272 × 1280 all is doubled.
    /// </summary>
    [Theory]
    [InlineData(1136, 640, "right bottom", 959, 526)]
    [InlineData(1136, 852, "right bottom", 959, 738)]    // 4:3 shows more below, the group stays at its edge
    [InlineData(2272, 1280, "right bottom", 1918, 1052)]
    [InlineData(1493, 640, "right bottom", 1316, 526)]
    [InlineData(1493, 640, "left bottom", 959, 526)]
    [InlineData(1493, 640, "center", 1137.5f, 526)]
    public void A_group_keeps_its_edge_on_every_window(int width, int height, string anchor, float x, float y)
    {
        // One group is built before the resize and one after it, because laying out anew and
        // moving what already stands must end in the same place.
        var before = Add($"<node name='T'><node name='Go' at='806 486 306 80' anchor='{anchor}'/></node>").Find("Go")!;
        Screen.Resize(width, height);
        var after = Add($"<node name='T'><node name='Go' at='806 486 306 80' anchor='{anchor}'/></node>").Find("Go")!;
        foreach (var go in new[] { before, after })
        {
            Assert.Equal(x, MiddleOf(go).X, 0.6f);
            Assert.Equal(y, MiddleOf(go).Y, 0.6f);
            // The size stays 306 × 80 even where the picture is doubled, as it is told in the
            // template's units and not in pixels.
            Assert.Equal(new Vector2(306, 80), UiRect.Of(go).Size);
        }
    }

    [Fact]
    public void Local_position_is_the_truth_and_counts_from_the_pivot_above()
    {
        var panel = Add("<node name='T' at='100 100 400 200'><node name='In' at='0 0 100 50'/></node>");
        // The panel's middle is 300 from the left and 200 from the top; less half the screen, 568
        // and 320, with Y turned upwards, that makes -268 and 120.
        Assert.Equal(new Vector3(100 + 200 - 568, 320 - 200, 0), panel.LocalPosition);
        var inner = panel.Find("In")!;
        // The middle of the inner one is 50 and 25 from the panel's top left corner, so from the
        // panel's middle it is 50 - 200 = -150 and 100 - 25 = 75.
        Assert.Equal(new Vector3(-150, 75, 0), inner.LocalPosition);
        inner.LocalPosition = new(10, 20, 0);
        Assert.Equal(new Vector2(10, 20), UiRect.Of(inner).Offset);
        Screen.Resize(1136, 852);
        Assert.Equal(new Vector3(10, 20, 0), inner.LocalPosition);
    }

    [Fact]
    public void A_rectangle_that_covers_follows_the_one_above_wherever_it_goes()
    {
        var page = Add("<node name='T' anchor='fill'><node name='Edge' at='0 0 1136 60' anchor='wide top'/></node>");
        var edge = page.Find("Edge")!;
        Screen.Resize(1136, 852);
        Assert.Equal(new Vector2(1136, 852), UiRect.Of(page).Size);
        Assert.Equal(new Vector2(1136, 60), UiRect.Of(edge).Size);
        // Half of the new height less half of the strip's own 60: the strip still touches the top.
        Assert.Equal(426 - 30, edge.LocalPosition.Y);

        var small = Add("<node name='T' at='0 0 300 200'/>");
        page.SetParent(small);
        var rect = UiRect.Of(page);
        // With both corners at zero distance from its anchors the page covers its new parent
        // exactly. The strip in it must follow without being touched: 300 wide, and 200 / 2 - 30 =
        // 70 up.
        rect.SetCorners(default, default);
        Assert.Equal(new Vector2(300, 200), rect.Size);
        Assert.Equal(new Vector3(0, 0, 0), page.LocalPosition);
        Assert.Equal(300, UiRect.Of(edge).Width);
        Assert.Equal(70, edge.LocalPosition.Y);
    }

    [Fact]
    public void A_pivot_moves_the_origin_and_not_the_picture()
    {
        var list = Add("<node name='T' at='0 0 200 100'><node name='Content' at='0 0 200 100' anchor='left top' pivot='0 1'/></node>").Find("Content")!;
        // With pivot 0 1 the origin is the top left corner, which lies 100 left of and 50 above
        // the parent's middle.
        Assert.Equal(new Vector3(-100, 50, 0), list.LocalPosition);
        Assert.Equal(Vector2.Zero, UiRect.Of(list).Offset);
        // Low is the lower left corner counted from the pivot, hence a whole height of 100 below
        // it.
        Assert.Equal(new Vector2(0, -100), UiRect.Of(list).Low);
        // Growing from 100 to 900 goes downwards only, since the pivot at the top holds its place.
        UiRect.Of(list).Size = new(200, 900);
        Assert.Equal(new Vector3(-100, 50, 0), list.LocalPosition);
    }

    [Theory]
    [InlineData("<node name='In' anchor='fill'/>", 200, 100)]
    [InlineData("<node name='In'><Image/></node>", 200, 100)]
    [InlineData("<node name='In' inset='0 0 0 0'/>", 200, 100)]
    [InlineData("<node name='In' size='20 10'/>", 20, 10)]
    public void What_lies_in_a_rectangle_has_its_middle_whatever_the_pivot(string inner, float width, float height)
    {
        // The outer pivot is far from the middle, so a child laid out from the pivot instead of
        // the rectangle would be seen at once.
        var outer = Add($"<node name='T' at='300 200 200 100' pivot='0.9 1'>{inner}</node>");
        Assert.Equal(new Vector2(width, height), UiRect.Of(outer.Find("In")!).Size);
        Assert.Equal(MiddleOf(outer), MiddleOf(outer.Find("In")!));
    }

    [Fact]
    public void A_point_on_the_screen_finds_back_to_its_place_in_a_leaning_panel()
    {
        // The panel leans by 5 degrees and stands away from the canvas plane, so the way back from
        // the screen has to undo perspective as well as position.
        Root.Get<Canvas>()!.Kind = CanvasKind.Deep;
        var panel = Add("<node name='T' at='386 588 320 40' position='0 -200 -120' angles='0 5 0'/>");
        var point = new Vector2(120, -15);
        Assert.Equal(point.X, Canvas.ToLocal(panel, Canvas.ToScreen(panel, point)).X, 0.01f);
        Assert.Equal(point.Y, Canvas.ToLocal(panel, Canvas.ToScreen(panel, point)).Y, 0.01f);
    }

    [Fact]
    public void An_animated_group_keeps_its_edge_too()
    {
        var go = Add("""
            <node name='T'><node name='Go' at='806 486 306 80' anchor='right bottom'>
              <Animator><state name='In' length='0.2'><move property='offset' from='40 0 0' to='0 0 0'/></state></Animator>
            </node></node>
            """).Find("Go")!;
        // These frames let the state play to its end, where the offset is 0 and the middle is back
        // at 959; the animated offset adds to the anchored place and does not replace it.
        Loop.Run(30);
        Assert.Equal(959, MiddleOf(go).X, 0.1f);
        Screen.Resize(1493, 640);
        Loop.Run(2);
        Assert.Equal(1316, MiddleOf(go).X, 0.1f);
    }

    /// <summary>A panel and what lies on it may be held by different edges.</summary>
    [Theory]
    [InlineData(1136, 852)]
    [InlineData(1529, 640)]
    public void The_words_of_every_screen_stay_on_their_panel(int width, int height)
    {
        TemplateReader.AddComponents(typeof(Launcher).Assembly);
        string templates = Assets.FileOf("Templates");
        foreach (string file in Directory.EnumerateFiles(Path.Combine(templates, "UI/Prefab"), "*.xml", SearchOption.AllDirectories))
        {
            // The previous file left the window at the tested size, so each one starts again from
            // 1136 × 640.
            Screen.Resize(1136, 640);
            var screen = Assets.Create(Path.ChangeExtension(Path.GetRelativePath(templates, file), null), Root)!;
            var panels = screen.GetAll<Image>().Where(image => image.Node.ActiveInTree && image.Sprite?.Drawing.StartsWith("panel") == true);
            var words = screen.GetAll<Text>().Where(text => text.Node.ActiveInTree).ToList();
            // ToList is needed here: the query has to run before the resize. Left lazy, it would
            // pick only the pairs that still fit afterwards, and the check below could not fail.
            var pairs = panels.SelectMany(panel => words.Where(word => LiesOn(word, panel)), (panel, word) => (panel, word)).ToList();
            Screen.Resize(width, height);
            Assert.All(pairs, pair => Assert.True(LiesOn(pair.word, pair.panel), $"{pair.word.Node.Path} leaves {pair.panel.Node.Path}"));
            screen.Destroy();
        }

        static bool LiesOn(Text word, Image panel)
        {
            // Word and panel may have different parents, so the word's middle goes over the screen
            // into the panel's own coordinates.
            var middle = Canvas.ToLocal(panel.Node, Canvas.ToScreen(word.Node, (word.Rect.Low + word.Rect.High) / 2));
            // Clamping leaves a point as it is only when it lies within the rectangle, edges
            // included.
            return Vector2.Clamp(middle, panel.Rect.Low, panel.Rect.High) == middle;
        }
    }
}

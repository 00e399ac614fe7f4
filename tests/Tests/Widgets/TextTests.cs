/*
 * Checks how texts are broken, shortened, coloured, drawn and typed. Most cases make one Text with
 * Write, set its text and read the Layout, which keeps a cell for each UTF-16 unit, markup
 * included. Others build a DrawList and look at its vertices, or send keys and composed text
 * through Input and let the Loop run before they look at the field.
 */
using System.Numerics;

namespace Overdrift.Tests;

public sealed class TextTests : OnScreen
{
    Text Write(string xml) => Add($"<node name='T' at='0 0 200 100'>{xml}</node>").Get<Text>()!;

    /// <summary>
    /// A line is a range of the source text; trimming drops the space or line break at which it was
    /// split.
    /// </summary>
    static string[] Lines(Text text)
        => [.. text.Layout.Lines.Select(line => text.text[line.Start..line.End].Trim())];

    /// <summary>
    /// At size 20 a Chinese character is 20 wide, so ten fill the 200. In the third row the comma
    /// would be the eleventh and may not begin a line, so the character before it goes down with
    /// it.
    /// </summary>
    [Theory]
    [InlineData("去车库改装你的赛车吧", "去车库改装你的赛车吧")]
    [InlineData("完成全部比赛可以领取奖励，加油！", "完成全部比赛可以领取|奖励，加油！")]
    [InlineData("完成全部比赛可以领取，奖励", "完成全部比赛可以领|取，奖励")]        // a comma never starts a line
    [InlineData("Press the pedal gently", "Press the pedal|gently")]
    [InlineData("one\ntwo", "one|two")]
    public void Long_texts_break_where_a_reader_expects_it(string text, string lines)
    {
        var shown = Write("<Text size='20' wrap='true'/>");
        shown.text = text;
        Assert.Equal(lines.Split('|'), Lines(shown));
        Assert.True(shown.MeasuredWidth <= 200);
        Assert.Equal(shown.Layout.Lines.Count * 27, shown.MeasuredHeight, 0.01f);
    }

    /// <summary>
    /// Four characters of size 20 need 80, yet all four are shown in 70: letters shrink first, and
    /// only a name that would get too small is cut.
    /// </summary>
    [Theory]
    [InlineData("疾风骑士", "疾风骑士")]
    [InlineData("疾风知劲草烈火见真金岁寒心", "疾风知劲…")]
    [InlineData("<color=orange>Maximilian-Fox</color>", "Maximili…")]
    public void A_name_that_is_too_long_to_read_ends_with_dots(string name, string shown)
    {
        var text = Write("<Text size='20' shorten='true'/>");
        text.Rect.Width = 70;
        text.text = name;
        // Cells of markup and of cut letters have no Letter and are left out, so what remains is
        // what a reader sees.
        Assert.Equal(shown, string.Concat(text.Layout.Cells.ToArray().Where(cell => cell.Letter > 0).Select(cell => (char)cell.Letter)));
        Assert.InRange(text.MeasuredWidth, 50, 70);
    }

    [Fact]
    public void Markup_takes_no_room_and_has_its_effect()
    {
        var text = Write("<Text size='20'/>");
        text.text = "金币";
        float plain = text.MeasuredWidth;
        text.text = "<color=#ffba00>金</color>币";
        Assert.Equal(plain, text.MeasuredWidth);
        // The opening tag is 15 characters long, so cell 15 is the first letter behind it.
        Assert.Equal(Colors.Hex(0xffba00), text.Layout.Cells[15].Color);
        text.text = "<size=40>金</size>币";
        // One character at 40 and one at the text's own 20 make 60.
        Assert.Equal(60, text.MeasuredWidth, 0.01f);
        text.text = "<quad name=i-gold size=40 width=2 />";
        // The width of a quad is a factor of its size: 40 × 2.
        Assert.Equal(80, text.MeasuredWidth);
        text.text = "a < b > c";
        // With a space behind it the sign opens no tag and is shown as a letter.
        Assert.Equal('<', text.Layout.Cells[2].Letter);
        (text.Markup, text.text) = (false, "<b>");
        Assert.Equal('<', text.Layout.Cells[0].Letter);
    }

    [Fact]
    public void Every_unit_of_the_text_has_its_quad_for_effects_to_move()
    {
        var text = Write("<Text size='20' align='left'/>");
        text.text = "a<b> 金";
        var effect = text.Node.Add(new Count());
        new DrawList().Build();
        // The text has 6 units, tag and space among them, so the effect gets 24 corners and 36
        // triangle indices. An effect can thus find the quad of a letter by its index in the text.
        Assert.Equal(text.text.Length * 4, effect.Corners);
        Assert.Equal(text.text.Length * 6, effect.Triangles);
    }

    sealed class Count : Component, ITextEffect
    {
        public int Corners, Triangles;
        public void ModifyMesh(TextMesh mesh) => (Corners, Triangles) = (mesh.Vertices.Count, mesh.Triangles.Count);
    }

    [Fact]
    public void A_wrapped_text_shows_each_letter_once_and_its_own_colours()
    {
        var text = Write("<Text size='20' wrap='true' color='#FF0000'/>");
        text.text = "完成全部比赛可以领取<color=#0000FF>奖励</color>加油";
        var list = new DrawList();
        list.Build();
        // Unlike the mesh that effects get, the drawn list holds only the 14 visible letters and
        // nothing for the tags.
        Assert.Equal(14 * 4, list.Vertices.Length);
        // Red is in the lowest byte and opacity in the highest, so #FF0000 becomes 0xFF0000FF.
        // Letter 10 is the first blue one, and letter 12 is red again after the closing tag.
        Assert.Equal(0xFF0000FF, list.Vertices[0].Color);
        Assert.Equal(0xFFFF0000, list.Vertices[10 * 4].Color);
        Assert.Equal(0xFF0000FF, list.Vertices[12 * 4].Color);
    }

    [Fact]
    public void Drawing_the_same_screen_again_allocates_nothing()
    {
        Add("<node name='T' at='0 0 300 200'><Mask/><Image color='#102030'/><node name='A'><Text text='极速 198' lean='true' shadow='2'/><Button/></node></node>");
        var list = new DrawList();
        // The first builds may allocate while buffers grow and letters are prepared; only later
        // ones are measured.
        for (int i = 0; i < 3; i++) list.Build();
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (int i = 0; i < 100; i++) list.Build();
        }));
        // Drawing nothing would allocate nothing too, so more than ten quads must really be there.
        Assert.True(list.Vertices.Length > 40);
        Assert.True(list.Batches.Length == 1);
    }

    [Fact]
    public void A_field_takes_what_is_typed_and_no_more_than_it_may()
    {
        var node = Add("<node name='T' at='0 0 200 50'><InputField limit='6'/><node name='Text'><Text align='left'/></node></node>");
        var field = node.Get<InputField>()!;
        Click(100, 25);
        Assert.True(field.Typing);
        Input.Compose("sai");
        Loop.Run(1);
        Assert.Equal("sai", node.Find("Text")!.Get<Text>()!.text);
        // What is still being composed is shown but does not belong to the field's text until it
        // is entered.
        Assert.Equal("", field.text);
        Input.Enter("赛车手");
        Loop.Run(1);
        Type(Key.Left, Key.Backspace);
        // Left puts the caret before the last character, so Backspace takes the middle one.
        Assert.Equal("赛手", field.text);
        Input.Enter("𠮷abcdef");
        Loop.Run(1);
        // The limit counts UTF-16 units: two are there, the rare character takes two more, and a
        // and b fill the six. The rest is dropped, and all goes in at the caret, before the last
        // character.
        Assert.Equal("赛𠮷ab手", field.text);
        string? sent = null;
        field.Submitted += text => sent = text;
        Type(Key.Enter);
        Assert.Equal("赛𠮷ab手", sent);
        Assert.False(field.Typing);
        Assert.Null(Input.TextArea);

        static void Type(params Key[] keys)
        {
            foreach (var key in keys)
            {
                Input.Press(key);
                Input.Release(key);
                Loop.Run(2);
            }
        }
    }
}

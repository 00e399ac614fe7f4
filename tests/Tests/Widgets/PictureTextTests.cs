/*
 * Checks how pictures inside texts are measured, placed and pressed, and how effects change the
 * mesh of the letters. Write puts a text component on the screen and builds a draw list, because
 * layout, sprites and mesh are read after that build. The effect tests partly skip the screen and
 * hand a TextMesh with known corners straight to ModifyMesh.
 */
using System.Numerics;

namespace Overdrift.Tests;

/// <summary>Pictures in texts, and what changes the letters.</summary>
public sealed class PictureTextTests : OnScreen
{
    /// <summary>
    /// Templates can name InlieText and the effects only after their assembly is registered, so
    /// this comes before any Write.
    /// </summary>
    public PictureTextTests() => TemplateReader.AddComponents(typeof(InlieText).Assembly);

    T Write<T>(string component, string text, string beside = "") where T : Text
    {
        // The box begins at 100, 100 and is 200 by 100, so its own coordinates run from -100 to
        // 100 across and from 50 down to -50.
        var written = Add($"<node name='T' at='100 100 200 100'>{component}{beside}</node>").Get<T>()!;
        written.text = text;
        new DrawList().Build();
        return written;
    }

    [Fact]
    public void A_picture_stands_where_its_tag_is_on_every_line_and_can_be_pressed()
    {
        const string faces = "<node name='Sprites'><SpriteGraphic atlas='UI/Texture/MainScene/RoomView/Expression'/></node>";
        var text = Write<InlieText>("<InlieText size='20' align='topLeft' lineHeight='40'/>", "赛车手<quad name=face-cry size=30 width=2 />!\n<quad name=who size=20 width=1 />", faces);
        // The index counts the raw text, tags included: three letters, then 38 characters of tag,
        // the exclamation mark and the line break give 43.
        Assert.Equal([("face-cry", 3), ("who", 43)], text.listTagInfor.Select(tag => (tag.name, tag.index)));
        var (first, second) = (text.listSprite[0], text.listSprite[1]);
        // Three letters of 20 lie before the picture. Its line is 40 high with the middle at 20,
        // and half the picture's height of 30 is taken off below that.
        Assert.Equal(new Vector2(-100 + 60, 50 - 20 - 15), first.textpos);
        Assert.Equal(new Vector2(60, 30), first.size);
        Assert.Equal(new Vector2(-100, 50 - 60 - 10), second.textpos);
        Assert.Equal(Sprites.Find("face-laugh")!.Uv.X, second.uv.X, 1e-5f);   // an unknown one is the first

        var heard = new List<(string, bool)>();
        HrefClickEvent listener = (name, _, isDown) => heard.Add((name, isDown));
        text.addListener(listener);
        // On the screen the picture spans 160 to 220 and 105 to 135, so this hits it. The press
        // reports its name, the release an empty one.
        Click(180, 120);
        Assert.Equal([("face-cry", true), ("", false)], heard);
        Click(120, 120);
        // Beside the picture just the release is reported, which makes the third entry.
        Assert.Equal(3, heard.Count);
        text.removeListener(listener);
        Click(180, 120);
        Assert.Equal(3, heard.Count);
        text.text = "赛";
        new DrawList().Build();
        // A text without tags must also let go of the earlier pictures.
        Assert.Empty(text.listSprite);
    }

    [Theory]
    [InlineData("size=99999 width=99999", 200, 200)]
    [InlineData("size=50% width=200%", 20, 10)]
    [InlineData("size=x width=NaN", 20, 20)]
    [InlineData("size=-5 width=-1", 0, 1)]
    public void No_picture_is_larger_than_it_may_be(string sizes, float width, float height)
    {
        var cell = Write<Text>("<Text size='20'/>", $"<quad name=i-gold {sizes} />").Layout.Cells[0];
        // Size is the height, and width is a factor on it: 50% of 20 is 10, and 200% of that is
        // 20. Unreadable values fall back to the letter size and factor 1, negative ones end at
        // height 1 and width 0, and huge ones stop at 200.
        Assert.Equal((width, height), (cell.Advance, cell.Size));
    }

    [Fact]
    public void What_others_wrote_has_no_effect_in_a_text()
    {
        var text = Write<Text>("<Text size='20'/>", $"<color=red>{Text.Plain("<size=200><b>")}</color>");
        // Cells without a letter are left out. The remaining ones keep size 20 and the outer
        // colour, so the inner tags were taken as plain letters.
        Assert.All(text.Layout.Cells.ToArray().Where(cell => cell.Letter != 0), cell => Assert.Equal((20, true), (cell.Size, cell.HasColor)));
    }

    // ---- Effects ----------------------------------------------------------------------------------------------------

    static TextVertex[] Corners(Text text) => [.. text.Mesh.Vertices];

    [Fact]
    public void Spacing_moves_each_letter_by_its_number_across_lines()
    {
        const string written = "赛车\n手";
        var plain = Corners(Write<Text>("<Text size='20' align='topLeft'/>", written));
        var spread = Corners(Write<Text>("<Text size='20' align='topLeft'/><TextSpacing/>", written));
        // The step is 22 per letter. The line break counts as number 2 and has its own four
        // corners, so the letter on the second line has number 3 and moves by 66.
        Assert.Equal([0, 22, 66], new[] { 0, 1, 3 }.Select(i => spread[i * 4].Position.X - plain[i * 4].Position.X));
    }

    [Fact]
    public void A_gradient_runs_from_the_lowest_to_the_highest_point()
    {
        var mesh = new TextMesh();
        TextVertex At(float y) => new() { Position = new(0, y, 0) };
        mesh.AddQuad(At(20), At(10), At(0), At(0));
        new FontColorGradient().ModifyMesh(mesh);
        // Height decides, not the order of corners: 20 is white, 0 is black, and 10 in the middle
        // gives 7F.
        Assert.Equal([0xFFFFFFFF, 0xFF7F7F7F, 0xFF000000, 0xFF000000], mesh.Vertices.Select(corner => corner.Color));
        var list = new DrawList();
        var text = Write<Text>("<Text size='20' color='#00FF00'/><FontColorGradient topColor='#FF0000' bottomColor='#FF0000'/>", "赛");
        list.Build();
        // Red stands in the lowest byte. The gradient replaces the green of the text, since mixing
        // the two would not give pure red.
        Assert.Equal(0xFF0000FF, list.Vertices[0].Color);
        text.Node.Get<FontColorGradient>()!.Enabled = false;
        list.Build();
        Assert.Equal(0xFF00FF00, list.Vertices[0].Color);
    }

    [Fact]
    public void A_glow_enlarges_the_letter_and_leaves_its_own_place()
    {
        var mesh = new TextMesh();
        static TextVertex At(float x, float y, float u, float v) => new() { Position = new(x, y, 0), Uv0 = new(u, v) };
        mesh.AddQuad(At(0, 20, 0.1f, 0.2f), At(10, 20, 0.2f, 0.2f), At(10, 0, 0.2f, 0.4f), At(0, 0, 0.1f, 0.4f));
        new FontGlow { m_glowColor = new(1, 0.5f, 0, 0.8f) }.ModifyMesh(mesh);
        // The four corners become two triangles of three.
        Assert.Equal(6, mesh.Vertices.Count);
        foreach (var corner in mesh.Vertices)
        {
            bool right = corner.Position.X > 5, up = corner.Position.Y > 10;
            // Each side grows by 3, and the glow's alpha of 0.8 travels in Z.
            Assert.Equal(new Vector3(right ? 13 : -3, up ? 23 : -3, 0.8f), corner.Position);
            // Ten units span 0.1 of the texture across, so 3 units add 0.03 on either side; down
            // the letter 20 units span 0.2, which gives the same.
            Assert.Equal(right ? 0.23f : 0.07f, corner.Uv0.X, 1e-4f);
            Assert.Equal(up ? 0.17f : 0.43f, corner.Uv0.Y, 1e-4f);
            // The tangent keeps the letter's own texture box, least corner first, since the
            // enlarged coordinates now reach beyond it.
            Assert.Equal(new Vector4(0.1f, 0.2f, 0.2f, 0.4f), corner.Tangent);
        }
        mesh.Clear();
        new FontGlow().ModifyMesh(mesh);
        Assert.Empty(mesh.Vertices);
    }
}

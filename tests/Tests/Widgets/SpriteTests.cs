/*
 * Runs the sprite compiler on small drawings in a temporary folder and checks what the game then
 * loads, or what is told when an input is wrong. Put writes the inputs below "in", Compile turns
 * them into "out" and gathers its messages in told, and a case that reads sprites then points
 * Assets.Folder at "out". That folder is shared by the whole process, so Dispose puts the former
 * one back.
 */
using Overdrift.Content;

namespace Overdrift.Tests;

public sealed class SpriteTests : Fresh
{
    readonly string folder = Directory.CreateTempSubdirectory("sprites").FullName;
    readonly string before = Assets.Folder;
    readonly List<string> told = [];

    public override void Dispose()
    {
        Assets.Folder = before;
        Directory.Delete(folder, true);
        base.Dispose();
    }

    void Put(string file, string text)
    {
        string path = Path.Combine(folder, "in", file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    /// <summary>
    /// The whole drawing is filled with red at half opacity, so any pixel of it has a known value.
    /// </summary>
    static string Svg(int width, int height, string more = "")
        => $"<svg xmlns='http://www.w3.org/2000/svg' width='{width}' height='{height}' {more}><rect width='{width}' height='{height}' fill='#ff0000' fill-opacity='.5'/></svg>";

    bool Compile() => SpriteCompiler.Compile(Path.Combine(folder, "in"), Path.Combine(folder, "out"), told.Add);

    [Fact]
    public void Drawings_become_sprites_under_all_their_names()
    {
        Put("a/box.svg", Svg(30, 20, "data-slices='4 5 6 7' data-leans='yes' data-below='3'"));
        Put("num-0.svg", Svg(10, 10));
        Put("num-1.svg", Svg(10, 10));
        // A range counts on in both names: rank5 is num-0 and rank6 is num-1.
        Put("atlases.txt", "UI/Race\n  kuang = box\n  rank5..6 = num-0\n");
        Assert.True(Compile(), string.Join('\n', told));
        Assets.Folder = Path.Combine(folder, "out");
        // The ending in the asked name is passed over: the sprite is called kuang.
        var box = Sprites.Find("UI/Race", "kuang.png")!;
        Assert.Equal(("kuang", "box", 30f, 20f), (box.Name, box.Drawing, box.Width, box.Height));
        Assert.Equal((new(4, 5, 6, 7), true, 3f), (box.Slices, box.Leans, box.Below));
        Assert.Equal("num-1", Sprites.Find("UI/Race", "rank6")!.Drawing);
        Assert.Equal("box", Assets.Load<Sprite>("UI/Race/box")!.Name);
        // The atlas lists the names given in atlases.txt only, though box itself can be loaded
        // under the same path.
        Assert.Equal(["kuang", "rank5", "rank6"], Sprites.Atlas("UI/Race").Select(s => s.Name));

        var page = (SpritePage)box.Page;
        int x = (int)(box.Uv.X * page.Width), y = (int)(box.Uv.Y * page.Height);
        // The drawing is 30 wide but takes 60 pixels of the page, two for each unit.
        Assert.Equal(60, (box.Uv.Z - box.Uv.X) * page.Width, 0.01f);
        // Four bytes make a pixel, row after row. Red is 128 and not 255 because the colour is
        // already multiplied by its opacity of one half.
        Assert.Equal(new byte[] { 128, 0, 0, 128 }, page.Read().Skip((y * page.Width + x) * 4).Take(4).ToArray());
    }

    [Fact]
    public void A_small_sprite_shows_no_edge_of_its_neighbour()
    {
        Put("clear.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='32' height='20'/>");
        Put("filled.svg", Svg(32, 20));
        Assert.True(Compile(), string.Join('\n', told));
        Assets.Folder = Path.Combine(folder, "out");
        var clear = Sprites.Find("clear")!;
        var page = (SpritePage)clear.Page;
        // Uv.Z is where the empty drawing ends, so this is the first column beyond it. The red
        // neighbour must stay 2 to the power of Halvings pixels away, or it would bleed in when
        // the page is made smaller.
        int right = (int)(clear.Uv.Z * page.Width), y = (int)(clear.Uv.Y * page.Height);
        // What one pixel of the page's smallest size is mixed from.
        Assert.All(page.Read().Skip((y * page.Width + right) * 4).Take((1 << SpritePage.Halvings) * 4), part => Assert.Equal(0, part));
    }

    /// <summary>
    /// Names count without their folder, so b/box.svg clashes with a/box.svg. Slices of 3 and 3
    /// make 6, more than the width of 4. Messages about atlases.txt carry the line, counted from 1.
    /// </summary>
    [Theory]
    [InlineData("bad.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='4'/>", "bad.svg: the svg element needs a height")]
    [InlineData("bad.svg", "<svg", "bad.svg: ")]
    [InlineData("b/box.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='4' height='4'/>", "there is already a sprite \"box\"")]
    [InlineData("bad.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='4' height='4' data-slices='3 0 3 0'/>", "slices are larger")]
    [InlineData("atlases.txt", "UI/Race\n  a = bix\n", "atlases.txt:2: there is no drawing \"bix\"")]
    [InlineData("atlases.txt", "  a = box\n", "atlases.txt:1: an atlas path must come first")]
    public void A_mistake_is_told_with_its_file_and_nothing_is_written(string file, string text, string message)
    {
        Put("a/box.svg", Svg(30, 20));
        Put(file, text);
        Assert.False(Compile());
        Assert.Contains(told, line => line.Contains(message));
        // The good a/box.svg is there each time, so this shows that one mistake holds back the
        // whole output.
        Assert.False(Directory.Exists(Path.Combine(folder, "out")));
    }
}

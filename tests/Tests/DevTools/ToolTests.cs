/*
 * Tries the developers' small tools: paging numbers, baking tiled textures, and running ripples
 * and shock waves. Each tool is built in code with tiny inputs whose result can be worked out by
 * hand. The baking and the ripple list are called directly, whereas the pages and the wave effect
 * need Loop to run their frames.
 */
using System.Numerics;

namespace Overdrift.Tests;

public class ToolTests : Fresh
{
    /// <summary>
    /// Twenty numbers fill three pages and leave 2 for a fourth; zero makes no page at all, not an
    /// empty one.
    /// </summary>
    [Theory]
    [InlineData(20, new[] { 6, 6, 6, 2 })]
    [InlineData(6, new[] { 6 })]
    [InlineData(0, new int[0])]
    public void Numbers_fill_pages_of_six(int count, int[] sizes)
    {
        var number = new Template("Number", static node => node.Add<Text>());
        var sample = new Node("Pages").Add(new Test { cout = count, prefabPageItem = new("Page", node => node.Add(new PageItem { prefabItem = number })) });
        Loop.Run(1);
        Assert.Equal(sizes, sample.listPageItem.Select(page => page.listItem.Count));
        Assert.Equal(Enumerable.Range(0, count).Select(i => $"{i}"), sample.listPageItem.SelectMany(page => page.listItem).Select(item => item.txt!.text));
    }

    [Fact]
    public void A_texture_is_baked_as_often_as_it_is_tiled()
    {
        // Sixteen pixels of four bytes: alpha is 255, and the colours stay below 256 since i is at
        // most 62.
        byte[] pixels = [.. Enumerable.Range(0, 4 * 4 * 4).Select(i => (byte)(i % 4 == 3 ? 255 : i * 3))];
        var (picture, black) = (new Texture(4, 4, pixels), new Texture(1, 1, [0, 0, 0, 255]));
        // Only the first channel is set, so texture1 alone makes up the result and the black ones
        // add nothing.
        var onlyFirst = new Texture(4, 4, [.. Enumerable.Range(0, 4 * 4 * 4).Select(i => (byte)(i % 4 == 0 ? 255 : 0))]);
        var tool = new CombineTextureForIsland { controlTex = onlyFirst, texture1 = picture, texture2 = black, texture3 = black, texture4 = black };
        Assert.Equal(pixels, tool.Bake()!.Pixels);

        tool.tiling1 = 2;
        var twice = tool.Bake()!.Pixels!;
        // With tiling 2 a row reads pixel 0, 2, 0, 2: its halves are equal, row 2 repeats row 0,
        // and the second pixel is the source's third.
        Assert.Equal(twice[..8], twice[8..16]);
        Assert.Equal(twice[..16], twice[32..48]);
        Assert.Equal(pixels[8..12], twice[4..8]);

        tool.texture3 = null;
        Assert.Null(tool.Bake());
    }

    [Fact]
    public void A_fifth_ripple_takes_the_place_of_the_oldest()
    {
        var waves = new ShockWaveList();
        for (int i = 0; i < 4; i++)
        {
            waves.AddNew(new(i, 0, 0));
            waves.Update(0.3f);
        }
        waves.AddNew(new(9, 0, 0));
        // The list keeps four places; the new ripple goes into the oldest one's place, not to the
        // end.
        Assert.Equal([9, 1, 2, 3], waves.Select(wave => (int)wave.pos.X));
        // The ages are now 1.5, 2.4, 2.1 and 1.8 seconds, so a ripple's life ends between 1.8 and
        // 2.1.
        waves.Update(1.5f);
        Assert.Equal([true, false, false, true], waves.Select(wave => wave.active));
    }

    [Fact]
    public void Shock_waves_run_one_after_another_and_begin_anew()
    {
        var eye = new Node("Eye");
        eye.Add<Camera>();
        var effect = eye.Add<ShockWaveEffect>();
        var tool = eye.Add(new TestShockWaveEffect { duration = 0.5f });
        // The x of each mark tells which wave is running.
        for (int i = 1; i <= 2; i++) tool.transList.Add(new("Mark") { Position = new(i, 0, 9) });
        Loop.Run(2);
        Press();
        Loop.Run(3);
        Assert.Equal((true, 1f), (effect.isActive(), effect.m_pos.X));
        Loop.Run(32);
        Assert.Equal((true, 2f), (effect.isActive(), effect.m_pos.X));
        // Pressed while the second wave runs: x stays 2 for now, and the first mark comes round
        // again within the next 32 frames.
        Press();
        Loop.Run(3);
        Assert.Equal(2, effect.m_pos.X);
        Loop.Run(32);
        Assert.Equal(1, effect.m_pos.X);

        static void Press() => Scenes.FindDeep("test")!.Get<Button>()!.Click();
    }
}

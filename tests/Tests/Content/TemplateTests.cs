namespace Overdrift.Tests;

/// <summary>Builds everything that ships as a template, so that a wrong name is found here and never in a race.</summary>
public class TemplateTests : Fresh
{
    [Fact]
    public void Every_template_finds_all_that_it_names()
    {
        TemplateReader.AddComponents(typeof(Launcher).Assembly);
        TemplateReader.AddComponents(typeof(JumpBoard).Assembly);
        Assert.Empty(TemplateChecker.FindFaults());
    }

    [Fact]
    public void Every_sound_of_the_table_can_be_heard()
    {
        DataFiles.Read = Assets.Read;
        var sounds = TableFile.Load<SoundTemData>("Sound/Sound_data.qv");
        Assert.NotEmpty(sounds);
        Assert.All(sounds, sound => Assert.True(Assets.Load<SoundClip>(sound._soundPath)!.Frames > 0));
    }
}

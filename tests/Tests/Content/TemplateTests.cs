using System.Text;

namespace Overdrift.Tests;

/// <summary>Builds everything that ships as a template, so that a wrong name is found here and never in a race.</summary>
public class TemplateTests : Fresh
{
    [Fact]
    public void Every_template_finds_all_that_it_names()
    {
        TemplateReader.AddComponents(typeof(Launcher).Assembly);
        string root = Assets.FileOf("Templates");
        var wrong = new StringBuilder();
        int built = 0;
        foreach (string file in Directory.EnumerateFiles(root, "*.xml", SearchOption.AllDirectories).Order())
        {
            string path = Path.ChangeExtension(Path.GetRelativePath(root, file), null).Replace('\\', '/');
            var above = new Node("Above");
            above.Add(new Canvas());
            try
            {
                Assets.Create(path, above);
                Loop.Run(1);
                built++;
            }
            catch (Exception e) { wrong.AppendLine($"{path}: {e.GetBaseException().Message}"); }
            above.Destroy();
        }
        Assert.True(wrong.Length == 0, wrong.ToString());
        Assert.NotEqual(0, built);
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

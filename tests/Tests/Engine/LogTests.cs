namespace Overdrift.Tests;

public class LogTests
{
    [Fact]
    public void The_file_keeps_everything_with_its_time_within_bounds()
    {
        string usual = PlayerFiles.Folder;
        PlayerFiles.Folder = Directory.CreateTempSubdirectory("overdrift-").FullName;
        try
        {
            using (new LogFile(mostBytes: 2000))
                for (int i = 0; i < 100; i++) Log.Info($"line {i}");
            Log.Info("afterwards");
            var files = Directory.GetFiles(PlayerFiles.Folder);
            Assert.Equal(2, files.Length);
            Assert.All(files, file => Assert.InRange(new FileInfo(file).Length, 1, 2100));
            Assert.Matches(@"^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d\.\d{3} line 99$", File.ReadLines(PlayerFiles.PathOf(LogFile.Name)).Last());
        }
        finally
        {
            Directory.Delete(PlayerFiles.Folder, true);
            PlayerFiles.Folder = usual;
        }
    }
}

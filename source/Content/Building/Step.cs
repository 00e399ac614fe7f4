using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Overdrift.Content;

/// <summary>
/// One part of the content, from authored to game files. It is made anew only when something it is made from changed;
/// files that it no longer makes disappear.
/// </summary>
/// <param name="Name">Also the name of its entry in the build's memory.</param>
/// <param name="Sources">Files and folders that it is made from.</param>
/// <param name="Make">Writes game files into an empty folder, by the paths that the game asks for; tells what is wrong, and then returns false.</param>
sealed record Step(string Name, string[] Sources, Func<string, Action<string>, bool> Make)
{
    /// <summary>Changes with every build of the compiler: its code is a source too.</summary>
    static readonly string compiler = string.Concat(new[] { typeof(Step), typeof(Row), typeof(Node) }.Select(t => t.Module.ModuleVersionId));

    public enum Result { Unchanged, Made, Failed }

    public Result Run(string target, Action<string> log)
    {
        string memory = Path.Combine(target, ".made", Name.Replace('/', '~')), state = StateOfSources();
        string[] before = File.Exists(memory) ? File.ReadAllLines(memory) : [];
        if (before.Length > 0 && before[0] == state && before.Skip(1).All(f => File.Exists(Path.Combine(target, f)))) return Result.Unchanged;

        string fresh = memory + ".new";
        if (Directory.Exists(fresh)) Directory.Delete(fresh, true);
        Directory.CreateDirectory(fresh);
        if (!Make(fresh, log))
        {
            Directory.Delete(fresh, true);
            return Result.Failed;
        }
        string[] made = [.. Directory.EnumerateFiles(fresh, "*", SearchOption.AllDirectories).Select(f => Path.GetRelativePath(fresh, f))];
        foreach (string file in before.Skip(1).Except(made)) File.Delete(Path.Combine(target, file));
        foreach (string file in made)
        {
            string place = Path.Combine(target, file);
            Directory.CreateDirectory(Path.GetDirectoryName(place)!);
            File.Move(Path.Combine(fresh, file), place, true);
        }
        Directory.Delete(fresh, true);
        File.WriteAllLines(memory, [state, .. made]);
        return Result.Made;
    }

    string StateOfSources()
    {
        var text = new StringBuilder(compiler);
        foreach (var file in Sources.SelectMany(Files).OrderBy(f => f.FullName, StringComparer.Ordinal))
            text.Append(CultureInfo.InvariantCulture, $"{file.FullName}|{file.Length}|{file.LastWriteTimeUtc.Ticks}\n");
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text.ToString())));
    }

    static IEnumerable<FileInfo> Files(string source) =>
        File.Exists(source) ? [new(source)]
        : Directory.Exists(source) ? new DirectoryInfo(source).EnumerateFiles("*", SearchOption.AllDirectories)
        : [];

    /// <summary>A step that takes files over as they are.</summary>
    public static Step Copy(string source, string pattern, string place) => new(place, [source], (target, _) =>
    {
        if (!Directory.Exists(source)) return true;
        foreach (string file in Directory.EnumerateFiles(source, pattern, SearchOption.AllDirectories))
        {
            string copy = Path.Combine(target, place, Path.GetRelativePath(source, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        return true;
    });
}

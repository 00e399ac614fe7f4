using System.Text;

namespace Overdrift.Desktop;

/// <summary>Shader code lies in the folder of the same name; <c>#include</c> takes in another file once.</summary>
static class Shaders
{
    /// <summary>The game may look at them as at any other resource: "Shaders/Background" is background.frag.</summary>
    public static void Offer() => Assets.LoadWith(static path => path.StartsWith("Shaders/", StringComparison.Ordinal) ? new ShaderCode(Read($"{path["Shaders/".Length..].ToLowerInvariant()}.frag")) : null);

    /// <summary>Meshes and sky: NAME.vert and NAME.frag.</summary>
    public static Shader Load(string name, params ReadOnlySpan<string> defines) => new(name, Read($"{name}.vert"), Read($"{name}.frag"), defines);

    /// <summary>One pass over a whole picture: NAME.frag.</summary>
    public static Shader LoadPass(string name, params ReadOnlySpan<string> defines) => new(name, Shader.FullScreen, Read($"{name}.frag"), defines);

    static string Read(string file)
    {
        var code = new StringBuilder();
        Read(file, code, []);
        return code.ToString();
    }

    static void Read(string file, StringBuilder code, HashSet<string> taken)
    {
        if (!taken.Add(file)) return;
        using var stream = typeof(Shaders).Assembly.GetManifestResourceStream(file) ?? throw new FileNotFoundException($"there is no shader file {file}");
        using var reader = new StreamReader(stream);
        while (reader.ReadLine() is { } line)
        {
            if (line.StartsWith("#include ")) Read(line["#include ".Length..].Trim(), code, taken);
            else code.AppendLine(line);
        }
    }
}

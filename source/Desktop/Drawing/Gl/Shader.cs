/*
 * Compiles a vertex and a fragment part into one program and sets its uniforms by name. The
 * constructor does the work that is needed once: it links, ties the "View" block to binding point
 * 0 and gives each known sampler its texture unit. Later calls go through Use, which remembers the
 * current program for all shaders together, and Place, which remembers where each uniform is.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>A linked program. Sampler names choose their texture unit, see <see cref="Units"/>.</summary>
public sealed class Shader
{
    /// <summary>A sampler of this name reads from the unit of this place.</summary>
    public static readonly string[] Units = ["worldTextures", "shadowMap", "reflections", "picture", "picture2", "picture3", "picture4", "roadShine"];

    /// <summary>Units of samplers; from the last on those of "picture", "picture2", …</summary>
    public const int RoadShine = 7, Reflections = 2, Picture = 3;

    /// <summary>Vertex part of every full-screen pass; gives <c>vec2 uv</c>, (0, 0) at the bottom left.</summary>
    public const string FullScreen = """
        out vec2 uv;
        void main() {
            vec2 corner = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2);
            uv = corner;
            gl_Position = vec4(corner * 2.0 - 1.0, 0.0, 1.0);
        }
        """;

    static GL Gl => Gpu.Gl;
    /// <summary>
    /// Shared by all shaders. Calling UseProgram elsewhere would make this wrong, and Use would
    /// then skip a switch that is needed.
    /// </summary>
    static uint used;

    readonly uint program;
    readonly Dictionary<string, int> places = [];

    public string Name { get; }

    /// <param name="defines">Names that the code asks for with <c>#ifdef</c>.</param>
    public Shader(string name, string vertexCode, string fragmentCode, params ReadOnlySpan<string> defines)
    {
        Name = name;
        // The version has to be the first line of the code, and the defines must stand before
        // whatever asks for them.
        string head = "#version 330 core\n";
        foreach (string define in defines) head += $"#define {define}\n";
        uint vertex = Compile(ShaderType.VertexShader, head + vertexCode), fragment = Compile(ShaderType.FragmentShader, head + fragmentCode);
        program = Gl.CreateProgram();
        Gl.AttachShader(program, vertex);
        Gl.AttachShader(program, fragment);
        Gl.LinkProgram(program);
        Gl.GetProgram(program, ProgramPropertyARB.LinkStatus, out int linked);
        if (linked == 0) throw new InvalidOperationException($"shader {name}: {Gl.GetProgramInfoLog(program)}");
        // Still attached, they are only marked here and go when the program does.
        Gl.DeleteShader(vertex);
        Gl.DeleteShader(fragment);

        uint view = Gl.GetUniformBlockIndex(program, "View");
        // The largest number means that the program has no such block.
        if (view != uint.MaxValue) Gl.UniformBlockBinding(program, view, 0);
        // Uniform calls write to the program in use, so it must be current before the samplers are
        // set.
        Use();
        for (int unit = 0; unit < Units.Length; unit++)
            if (Place(Units[unit]) is >= 0 and var place) Gl.Uniform1(place, unit);
    }

    /// <summary>
    /// Errors carry the shader's name, so Name has to be set before this is called.
    /// </summary>
    uint Compile(ShaderType type, string code)
    {
        uint shader = Gl.CreateShader(type);
        Gl.ShaderSource(shader, code);
        Gl.CompileShader(shader);
        Gl.GetShader(shader, ShaderParameterName.CompileStatus, out int compiled);
        return compiled != 0 ? shader : throw new InvalidOperationException($"shader {Name}, {type}: {Gl.GetShaderInfoLog(shader)}");
    }

    public void Use()
    {
        if (used == program) return;
        used = program;
        Gl.UseProgram(program);
    }

    /// <summary>
    /// A name that the program lacks gives -1, which is remembered as well. OpenGL ignores writes
    /// to it, so one caller can serve variants without that uniform.
    /// </summary>
    int Place(string uniform)
    {
        if (places.TryGetValue(uniform, out int place)) return place;
        return places[uniform] = Gl.GetUniformLocation(program, uniform);
    }

    /// <summary>
    /// Four numbers are sent even when one is given, so the shader must declare a vec4; those left
    /// out become 0.
    /// </summary>
    public void Set(string uniform, float x, float y = 0, float z = 0, float w = 0)
    {
        Use();
        Gl.Uniform4(Place(uniform), x, y, z, w);
    }

    public void Set(string uniform, Vector4 value) => Set(uniform, value.X, value.Y, value.Z, value.W);
    public void Set(string uniform, Vector3 value, float w = 0) => Set(uniform, value.X, value.Y, value.Z, w);

    /// <summary>
    /// For uniforms declared as int, which don't accept the floats of Set.
    /// </summary>
    public void SetNumber(string uniform, int value)
    {
        Use();
        Gl.Uniform1(Place(uniform), value);
    }
}

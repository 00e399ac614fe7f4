using System.Globalization;
using System.Numerics;
using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Overdrift.Content;

/// <summary>
/// The race's little maps: the line of each track from above, north up, the world's origin in the middle.
/// "Coast" becomes the sprite "map-coast".
/// </summary>
static class MapSprites
{
    /// <summary>Canvas units of a metre; the race moves the map by the same.</summary>
    public const float UnitsPerMetre = 2 / 7f;
    const float Rim = 22, Line = 13, Edge = 14, GateLength = 30;

    public static IEnumerable<(string Name, string Svg)> Draw(string trackFolder)
    {
        if (!Directory.Exists(trackFolder)) yield break;
        foreach (string folder in Directory.EnumerateDirectories(trackFolder).Order(StringComparer.Ordinal))
            if (CourseIn(folder) is { } course)
                yield return (NameOf(Path.GetFileName(folder)), Draw(course));
    }

    public static string NameOf(string track) => "map-" + track.ToLowerInvariant();

    /// <summary>Null for a course with a mistake: the track itself tells of it.</summary>
    public static Course? CourseIn(string folder)
    {
        string file = Path.Combine(folder, "track.xml");
        if (!File.Exists(file)) return null;
        try { return new Course(new Recipe(XDocument.Load(file, LoadOptions.SetLineInfo | LoadOptions.SetBaseUri).Root!).Need("course")); }
        catch (Exception e) when (e is ContentException or XmlException) { return null; }
    }

    static string Draw(Course course)
    {
        var points = course.Stations.Select(s => new Vector2(s.Position.X, -s.Position.Z) * UnitsPerMetre).ToArray();
        float half = MathF.Ceiling(points.Max(p => MathF.Max(MathF.Abs(p.X), MathF.Abs(p.Y))) + Edge);
        var path = new StringBuilder();
        foreach (var p in points) path.Append(CultureInfo.InvariantCulture, $"{(path.Length == 0 ? 'M' : 'L')}{p.X:0.#} {p.Y:0.#}");
        var (start, next) = (points[0], points[1]);
        var across = Vector2.Normalize(new(next.Y - start.Y, start.X - next.X)) * GateLength / 2;
        return string.Create(CultureInfo.InvariantCulture, $"""
            <svg xmlns="http://www.w3.org/2000/svg" width="{2 * half}" height="{2 * half}" viewBox="{-half} {-half} {2 * half} {2 * half}">
            <g fill="none" stroke-linejoin="round"><path d="{path}z" stroke="#0B1026" stroke-opacity=".8" stroke-width="{Rim}"/>
            <path d="{path}z" stroke="#fff" stroke-width="{Line}"/>
            <path d="M{start.X - across.X} {start.Y - across.Y}L{start.X + across.X} {start.Y + across.Y}" stroke="#FFC21A" stroke-width="6"/></g></svg>
            """);
    }
}

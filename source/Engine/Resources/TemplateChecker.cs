using System.Xml;

namespace Overdrift.Engine;

/// <summary>Builds every template there is, so that a wrong name is found before anybody plays.</summary>
public static class TemplateChecker
{
    /// <summary>One line for each template that cannot be built: file, line and what was expected.</summary>
    public static List<string> FindFaults()
    {
        string root = Assets.FileOf("Templates");
        var faults = new SortedSet<string>(StringComparer.Ordinal);
        bool strict = Log.Strict;
        Log.Strict = true;
        foreach (string file in Directory.EnumerateFiles(root, "*.xml", SearchOption.AllDirectories))
        {
            string name = Path.GetRelativePath(root, file).Replace('\\', '/');
            var above = new Node("Above");
            above.Add(new Canvas());
            try
            {
                Assets.Create(Path.ChangeExtension(name, null), above);
                Loop.Run(1);
                foreach (var animator in above.GetAll<Animator>()) animator.Check();
            }
            catch (XmlException e) { faults.Add($"{name}:{e.LineNumber}: {e.Message}"); }
            catch (FormatException e) { faults.Add(e.Message); }
            catch (Exception e) { faults.Add($"{name}: {e.GetBaseException().Message}"); }
            above.Destroy();
        }
        Log.Strict = strict;
        return [.. faults];
    }
}

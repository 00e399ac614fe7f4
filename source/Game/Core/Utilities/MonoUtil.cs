namespace Overdrift.Game;

public static class MonoUtil
{
    /// <summary>The node itself when it has this name, else the first one below, depth first.</summary>
    public static Node? findChild(Node parent, string name)
        => parent.Name == name ? parent : parent.FindDeep(name);
}

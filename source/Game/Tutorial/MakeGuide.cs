namespace Overdrift.Game;

/// <summary>Put it on a scene's node to note what a lesson could point at.</summary>
public sealed class MakeGuide : Component
{
    public List<GuideUI> guideList = [];
}

/// <summary>One of these things, and the path under which a lesson finds it.</summary>
public sealed class GuideUI(Node? go, string path)
{
    public Node? go = go;
    public string path = path;
}

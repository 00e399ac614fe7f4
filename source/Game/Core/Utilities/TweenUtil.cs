namespace Overdrift.Game;

public static class TweenUtil
{
    /// <summary>Fades every active picture and text at and below a node, in game time.</summary>
    public static void fade(Node node, float value, float during, float delay = 0)
    {
        foreach (var widget in node.GetAll<Tinted>(inactiveToo: false))
        {
            float? from = null;
            Tween.Run(widget, during, Ease.Linear, t => widget.Alpha = Maths.Lerp(from ??= widget.Alpha, value, t), delay: delay);
        }
    }
}

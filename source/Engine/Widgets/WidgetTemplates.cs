using System.Numerics;

namespace Overdrift.Engine;

/// <summary>
/// How templates write places on the screen:
/// <c>at="806 486 306 80"</c> is left, top, width and height on the design canvas; <c>anchor="right bottom"</c> keeps it at those edges
/// on wider and higher screens (<c>fill</c>, <c>wide</c>, <c>high</c> hold both edges); <c>inset="8 0 40 6"</c> covers what is above
/// but for those borders at left, top, right and bottom; <c>size</c> and <c>pivot</c> set those alone.
/// </summary>
static class WidgetTemplates
{
    public static void Register()
    {
        var attributes = TemplateReader.NodeAttributes;
        attributes["at"] = (node, text) =>
        {
            var at = TemplateReader.Vector4(text);
            UiRect.Of(node).Place(at.X, at.Y, at.Z, at.W);
        };
        attributes["inset"] = (node, text) =>
        {
            var border = TemplateReader.Vector4(text);
            var rect = UiRect.Of(node);
            rect.Hold(default, Vector2.One, rect.Pivot);
            rect.SetCorners(new(border.X, border.W), new(-border.Z, -border.Y));
        };
        attributes["anchor"] = (node, text) =>
        {
            var rect = UiRect.Of(node);
            var (low, high) = Anchors(text);
            rect.Hold(low, high, rect.Pivot);
        };
        attributes["size"] = (node, text) =>
        {
            var rect = UiRect.Of(node);
            rect.EndCovering();
            rect.Size = TemplateReader.Vector2(text);
        };
        attributes["pivot"] = (node, text) =>
        {
            var rect = UiRect.Of(node);
            rect.Hold(rect.AnchorLow, rect.AnchorHigh, TemplateReader.Vector2(text));
        };
        TemplateReader.ReadWith(Sprites.Parse);
    }

    static (Vector2 Low, Vector2 High) Anchors(string text)
    {
        var (low, high) = (new Vector2(0.5f), new Vector2(0.5f));
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            switch (word)
            {
                case "left": low.X = high.X = 0; break;
                case "right": low.X = high.X = 1; break;
                case "bottom": low.Y = high.Y = 0; break;
                case "top": low.Y = high.Y = 1; break;
                case "wide": (low.X, high.X) = (0, 1); break;
                case "high": (low.Y, high.Y) = (0, 1); break;
                case "fill": (low, high) = (default, Vector2.One); break;
                case "center": break;
                default: throw new FormatException("an anchor is made of left, right, top, bottom, center, wide, high, fill");
            }
        }
        return (low, high);
    }
}

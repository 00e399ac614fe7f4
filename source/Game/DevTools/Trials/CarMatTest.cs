/*
 * Draws a slider and a label for each colour channel and tints all meshes below the found node
 * with the result.
 */
using System.Numerics;

namespace Overdrift.Game;

/// <summary>Paints the thing named "Body" with three sliders.</summary>
public sealed class CarMatTest : GuiBehaviour
{
    const string Painted = "Body";
    const float Most = 255, Thumb = 2;

    public float R, G, B;

    protected override void OnGUI(DebugGui gui)
    {
        R = Channel(gui, "R", R, 50);
        G = Channel(gui, "G", G, 100);
        B = Channel(gui, "B", B, 150);
        // Looked up anew in each pass, after the sliders are drawn: they work without a body, and
        // one that appears later takes on their colour.
        if (Scenes.FindDeep(Painted) is not { } body) return;
        // All distances of one model share a paint.
        foreach (var view in body.GetAll<MeshView>()) view.Tint = new(R / Most, G / Most, B / Most, 1);
    }

    static float Channel(DebugGui gui, string name, float value, float top)
    {
        value = gui.Scrollbar(name, new(100, top, 200, 30), value, Thumb, 0, Most);
        gui.TextArea($"{name}Text", new(50, top, 50, 30), $"{name}:{(int)value}");
        return value;
    }
}

/*
 * Reads a boost pad from its recipe, refuses a level or side that does not fit, and builds its
 * mesh. The corners are sampled along the course, then moved into the space of the pad's node, so
 * that the mesh follows the road's bends. TriggerCentre and TriggerSize describe a box around the
 * same pad.
 */
using System.Numerics;

namespace Overdrift.Content;

/// <summary>A glowing field on the road that makes cars faster; of three strengths.</summary>
sealed class BoostPad
{
    const float Length = 9, HalfWidth = 2.1f, Above = 0.05f;
    /// <summary>
    /// One colour for each level, found by Level - 1; the constructor's range check keeps that
    /// index valid.
    /// </summary>
    static readonly uint[] colors = [0x22D3FF, 0xFFB21F, 0xFF4D8D];

    public float At { get; }
    public float Side { get; }
    public int Level { get; }

    public BoostPad(Recipe recipe, Course course)
    {
        At = recipe.Number("at");
        Side = recipe.Number("side", 0);
        Level = recipe.Count("level", 1);
        // Has to follow all three reads, since it rejects each attribute not asked for by then.
        recipe.Done();
        if (Level is < 1 or > 3) throw recipe.Wrong($"level=\"{Level}\": 1, 2 or 3 expected");
        // Measures from the road's middle to the pad's outer edge: with Asphalt at 6, Side may go
        // up to 3.9.
        if (MathF.Abs(Side) + HalfWidth > course.Asphalt) throw recipe.Wrong($"side=\"{Side}\": the pad would lie beside the asphalt");
    }

    public string Tag => $"acclv{Level}";

    /// <summary>Three arrows ahead on a dark field, in the space of the pad's node at its middle.</summary>
    public Mesh Build(Course course)
    {
        var middle = course.AtDistance(At);
        // The conjugate of a unit quaternion is its inverse, so it turns world directions into the
        // pad's own.
        var home = Quaternion.Conjugate(Maths.LookAlong(middle.Forward, middle.Up));
        Vector3 Place(float ahead, float side, float above) =>
            Vector3.Transform(course.AtDistance(At + ahead).At(Side + side, above) - middle.At(Side), home);

        var mesh = new ShapeBuilder();
        var field = new Paint(0x10264A);
        var arrow = new Paint(colors[Level - 1], glow: 0.75f);
        const int pieces = 3;
        for (int i = 0; i < pieces; i++)
        {
            // The pieces run from -4.5 to -1.5, from -1.5 to 1.5 and from 1.5 to 4.5.
            float near = (i / (float)pieces - 0.5f) * Length, far = ((i + 1f) / pieces - 0.5f) * Length;
            mesh.Face(Place(far, -HalfWidth, Above), Place(far, HalfWidth, Above), Place(near, HalfWidth, Above), Place(near, -HalfWidth, Above), field);
            const float tip = 1.5f, thick = 1.15f, lift = Above + 0.03f;
            float foot = near + 0.2f, reach = HalfWidth * 0.8f;
            // Left half of an arrow. In the first piece its foot is at -4.3 and its tip at -1.65,
            // just short of the piece's end; lift keeps it above the dark field.
            mesh.Face(Place(foot + thick, -reach, lift), Place(foot + tip + thick, 0, lift), Place(foot + tip, 0, lift), Place(foot, -reach, lift), arrow);
            mesh.Face(Place(foot + tip + thick, 0, lift), Place(foot + thick, reach, lift), Place(foot, reach, lift), Place(foot + tip, 0, lift), arrow);
        }
        foreach (int side in (int[])[-1, 1])
        {
            float inner = side * (HalfWidth - 0.12f), outer = side * HalfWidth;
            // Sorted so that the corners run the same way round on both edges; unsorted, the left
            // strip would face down.
            float left = MathF.Min(inner, outer), right = MathF.Max(inner, outer);
            mesh.Face(Place(Length / 2, left, Above + 0.03f), Place(Length / 2, right, Above + 0.03f), Place(-Length / 2, right, Above + 0.03f), Place(-Length / 2, left, Above + 0.03f), arrow);
        }
        return mesh.Build();
    }

    /// <summary>
    /// Reaches from 0.5 below the node to 2.5 above it.
    /// </summary>
    public static readonly Vector3 TriggerCentre = new(0, 1, 0);
    public static readonly Vector3 TriggerSize = new(HalfWidth * 2, 3, Length);
}

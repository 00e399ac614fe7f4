/*
 * Hangs one triangle for each listed material below the root, then a half-transparent one, a
 * GroundShade and a Scenery with a single chunk, so that these ways of drawing are needed too.
 */
using System.Numerics;

namespace Overdrift.Desktop;

/// <summary>The smallest scene that needs every shader.</summary>
static class OneOfEverything
{
    static readonly string[] materials = ["", "leaves", "gloss", "glass", "water", "floor", "mirror", "unlit", "glow"];

    public static void Build(Node root)
    {
        foreach (string material in materials)
            new Node(material, root) { LocalPosition = new(0, 0, 5) }.Add(new MeshView { Mesh = Triangle(material) });
        new Node("Ghost", root) { LocalPosition = new(0, 0, 5) }.Add(new MeshView { Mesh = Triangle("gloss"), Opacity = 0.5f });
        new Node("Shade", root) { LocalPosition = new(0, -1, 5) }.Add(new GroundShade());
        new Node("Track", root).Add(new Scenery { File = new() { Chunks = { new(Triangle("")) }, Props = { } } });
    }

    static Mesh Triangle(string material)
    {
        Vertex At(float x, float y) => new() { Position = new(x, y, 0), Normal = Vertex.PackNormal(-Vector3.UnitZ), Color = uint.MaxValue };
        // Seen from the origin with x to the right, the corners run clockwise, and the one part
        // covers all three indices.
        return new([At(-1, 0), At(0, 1), At(1, 0)], [0, 1, 2], [new(material, 0, 3)]);
    }
}

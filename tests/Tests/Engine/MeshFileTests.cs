/*
 * Writes scenery to a temporary file, reads it back and compares its mesh and props, then cuts the
 * file short and expects it to be refused. The static triangle serves as the one chunk.
 */
using System.Numerics;

namespace Overdrift.Tests;

public class MeshFileTests
{
    /// <summary>
    /// No single corner holds the bounds: Min takes x and y from the third and z from the first,
    /// Max takes x and y from the second and z from the third.
    /// </summary>
    static readonly Mesh triangle = new(
        [new() { Position = new(1, 2, 3), Color = 0xFF102030 }, new() { Position = new(4, 5, 6) }, new() { Position = new(-1, 0, 9) }],
        [0, 1, 2], [new("paint", 0, 3)]);

    [Fact]
    public void Scenery_comes_back_whole()
    {
        string file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        try
        {
            var written = new SceneryFile { Chunks = { new(triangle) }, Props = { new("Prop/Palm", [new(new(7, 8, 9), Quaternion.Identity, Vector3.One, 5)], Sways: true, Range: 120) } };
            written.Write(file);
            var read = SceneryFile.Read(file);
            Assert.Equal(triangle.Vertices, read.Chunks[0].Mesh.Vertices);
            Assert.Equal(triangle.Indices, read.Chunks[0].Mesh.Indices);
            Assert.Equal(triangle.Parts, read.Chunks[0].Mesh.Parts);
            Assert.Equal((new Vector3(-1, 0, 3), new Vector3(4, 5, 9)), (read.Chunks[0].Mesh.Min, read.Chunks[0].Mesh.Max));
            Assert.Equal(written.Props[0].Places, read.Props[0].Places);
            Assert.Equal(("Prop/Palm", true, 120f), (read.Props[0].Model, read.Props[0].Sways, read.Props[0].Range));

            // A file that breaks off must be reported as InvalidDataException exactly; an
            // EndOfStreamException from the reader would fail the test.
            File.WriteAllBytes(file, File.ReadAllBytes(file)[..60]);
            Assert.Throws<InvalidDataException>(() => SceneryFile.Read(file));
        }
        finally { File.Delete(file); }
    }
}

using System.Runtime.InteropServices;

namespace Overdrift.Engine;

/// <summary>A mesh as a file: parts, then corners and indices just as they lie in memory.</summary>
public static class MeshFile
{
    const int Mark = 0x31534D4F;   // "OMS1"

    public static void Write(string file, Mesh mesh)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using var writer = new BinaryWriter(File.Create(file));
        writer.Write(Mark);
        writer.Write(mesh.Vertices.Length);
        writer.Write(mesh.Indices.Length);
        writer.Write(mesh.Parts.Length);
        foreach (var part in mesh.Parts)
        {
            writer.Write(part.Material);
            writer.Write(part.FirstIndex);
            writer.Write(part.IndexCount);
        }
        writer.Write(MemoryMarshal.AsBytes<Vertex>(mesh.Vertices));
        writer.Write(MemoryMarshal.AsBytes<int>(mesh.Indices));
    }

    /// <summary>The mesh at a resource path; null when there is no such file.</summary>
    public static Mesh? Load(string path)
    {
        string file = $"Meshes/{path}.mesh";
        if (!Assets.Exists(file)) return null;
        using var reader = new BinaryReader(File.OpenRead(Assets.FileOf(file)));
        if (reader.ReadInt32() != Mark) throw new InvalidDataException($"{file} is no mesh");
        var vertices = new Vertex[reader.ReadInt32()];
        var indices = new int[reader.ReadInt32()];
        var parts = new MeshPart[reader.ReadInt32()];
        for (int i = 0; i < parts.Length; i++) parts[i] = new(reader.ReadString(), reader.ReadInt32(), reader.ReadInt32());
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(vertices.AsSpan()));
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(indices.AsSpan()));
        return new Mesh(vertices, indices, parts);
    }
}

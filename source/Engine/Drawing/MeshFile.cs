/*
 * Writes a mesh as a magic number, then vertices, indices and parts, each led by its count, and
 * reads them back in the same order. Vertices and indices go through WriteAll and ReadAll as raw
 * memory, so the layout of Vertex is part of the format. Count checks each length before an array
 * is allocated for it.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Overdrift.Engine;

/// <summary>Meshes as they lie in memory, so that a whole track loads in milliseconds.</summary>
public static class MeshFile
{
    const uint Magic = 0x314D444F;   // "ODM1"

    public static void Write(string file, Mesh mesh)
    {
        // GetFullPath gives a bare file name a folder; without it the folder would be empty and
        // CreateDirectory would throw.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        using var writer = new BinaryWriter(File.Create(file), Encoding.UTF8);
        Write(writer, mesh);
    }

    public static void Write(BinaryWriter writer, Mesh mesh)
    {
        writer.Write(Magic);
        WriteAll<Vertex>(writer, mesh.Vertices);
        WriteAll<int>(writer, mesh.Indices);
        writer.Write(mesh.Parts.Length);
        foreach (var part in mesh.Parts)
        {
            writer.Write(part.Material);
            writer.Write(part.FirstIndex);
            writer.Write(part.IndexCount);
        }
    }

    public static Mesh Read(string file)
    {
        using var reader = new BinaryReader(File.OpenRead(file), Encoding.UTF8);
        try { return Read(reader); }
        catch (Exception e) when (e is InvalidDataException or EndOfStreamException) { throw new InvalidDataException($"{file}: {e.Message}", e); }
    }

    public static Mesh Read(BinaryReader reader)
    {
        if (reader.ReadUInt32() != Magic) throw new InvalidDataException("this is no mesh file; compile the content again");
        var vertices = ReadAll<Vertex>(reader);
        var indices = ReadAll<int>(reader);
        // A part has no fixed size, as its name varies, so 1 byte each serves as a lower bound.
        var parts = new MeshPart[Count(reader, 1)];
        for (int i = 0; i < parts.Length; i++) parts[i] = new(reader.ReadString(), reader.ReadInt32(), reader.ReadInt32());
        // The cast turns a negative index into a huge one: -1 becomes 4294967295, so one
        // comparison checks both ends.
        foreach (int index in indices)
            if ((uint)index >= vertices.Length) throw new InvalidDataException($"vertex {index} of {vertices.Length}");
        return new(vertices, indices, parts);
    }

    internal static void WriteAll<T>(BinaryWriter writer, ReadOnlySpan<T> items) where T : unmanaged
    {
        writer.Write(items.Length);
        writer.Write(MemoryMarshal.AsBytes(items));
    }

    internal static T[] ReadAll<T>(BinaryReader reader) where T : unmanaged
    {
        var items = new T[Count(reader, Marshal.SizeOf<T>())];
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(items.AsSpan()));
        return items;
    }

    /// <summary>A count that the rest of the file can hold.</summary>
    internal static int Count(BinaryReader reader, int itemSize)
    {
        int count = reader.ReadInt32();
        long left = reader.BaseStream.Length - reader.BaseStream.Position;
        // Multiplied as long, since an int could overflow: 100,000,000 vertices of 32 bytes make
        // 3,200,000,000.
        return count >= 0 && (long)count * itemSize <= left ? count : throw new InvalidDataException("the file is cut off");
    }
}

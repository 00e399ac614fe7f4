using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>How one vertex attribute lies in its struct; bytes become 0–1.</summary>
public readonly record struct VertexPart(int Count, VertexAttribPointerType Type, int Offset)
{
    internal void Enable(uint place, int vertexSize)
    {
        Gpu.Gl.EnableVertexAttribArray(place);
        unsafe { Gpu.Gl.VertexAttribPointer(place, Count, Type, Type != VertexAttribPointerType.Float, (uint)vertexSize, (void*)Offset); }
    }
}

/// <summary>Triangles that change every frame: write the corners into an array, <see cref="Upload"/> it, draw ranges of it.</summary>
public sealed class VertexStream<T> where T : unmanaged
{
    static GL Gl => Gpu.Gl;

    readonly uint layout, buffer;
    int room;

    public unsafe VertexStream(params ReadOnlySpan<VertexPart> parts)
    {
        layout = Gl.GenVertexArray();
        buffer = Gl.GenBuffer();
        Gl.BindVertexArray(layout);
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        for (int i = 0; i < parts.Length; i++) parts[i].Enable((uint)i, sizeof(T));
    }

    public unsafe void Upload(ReadOnlySpan<T> vertices)
    {
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        if (room < vertices.Length) room = (int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)Math.Max(vertices.Length, 1024));
        // A fresh store each time, so that the card may still read the last frame's.
        Gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(room * sizeof(T)), null, BufferUsageARB.StreamDraw);
        fixed (T* first = vertices) Gl.BufferSubData(BufferTargetARB.ArrayBuffer, 0, (nuint)(vertices.Length * sizeof(T)), first);
    }

    public void Draw(int first, int count)
    {
        if (count == 0) return;
        Gl.BindVertexArray(layout);
        Gl.DrawArrays(PrimitiveType.Triangles, first, (uint)count);
        Gpu.DrawCalls++;
        Gpu.Triangles += count / 3;
    }
}

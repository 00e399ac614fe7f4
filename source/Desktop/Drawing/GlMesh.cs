/*
 * Keeps a vertex array, a vertex buffer and an index buffer on the card for each mesh, and draws
 * ranges of it many times over. Of finds or makes the copy and uploads the mesh again when its
 * version differs. The instances of all meshes share one buffer: UploadInstances must fill it
 * before Draw names ranges in it. When a copy is collected, its finalizer hands the deletion on.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>One drawn copy of a mesh, as mesh.glsl reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
struct Instance
{
    /// <summary>
    /// PointToInstance gives these five vectors to attribute places 5 to 9 in this order, 16 bytes
    /// each, so a new or moved field changes what the shader reads.
    /// </summary>
    public Vector4 PoseX, PoseY, PoseZ, Tint, Accent;

    /// <summary>
    /// Each pose vector takes one column of the matrix with the translation last, and the fourth
    /// column is dropped, so only affine poses fit. Moved by 2 along x, PoseX is (1, 0, 0, 2), and
    /// Place turns x = 1 into 1 + 2 = 3.
    /// </summary>
    public static Instance At(in Matrix4x4 m, Vector4 tint, Vector4 accent) => new()
    {
        PoseX = new(m.M11, m.M21, m.M31, m.M41), PoseY = new(m.M12, m.M22, m.M32, m.M42), PoseZ = new(m.M13, m.M23, m.M33, m.M43),
        Tint = tint, Accent = accent,
    };

    /// <summary>Where a place of the mesh lies in the world.</summary>
    public readonly Vector3 Place(Vector3 local)
    {
        var p = new Vector4(local, 1);
        return new(Vector4.Dot(PoseX, p), Vector4.Dot(PoseY, p), Vector4.Dot(PoseZ, p));
    }
}

/// <summary>Neighbouring parts of a mesh that one shader draws.</summary>
readonly record struct MeshRun(Surface Surface, int FirstIndex, int IndexCount);

/// <summary>The graphics card's copy of a mesh.</summary>
sealed class GlMesh
{
    /// <summary>
    /// The keys are weak: an entry does not keep its mesh alive, and the copy can go when the mesh
    /// does.
    /// </summary>
    static readonly ConditionalWeakTable<Mesh, GlMesh> copies = [];
    static uint instances;
    static int lastNumber;
    /// <summary>Without a graphics card this thread places the corners while the other cores paint; they get so many triangles at a time.</summary>
    const int Portion = 4000;
    static int portion;

    static GL Gl => Gpu.Gl;

    uint layout, vertices, indices;
    int version = -1;

    /// <summary>Small and unique, to sort by.</summary>
    public int Number { get; } = ++lastNumber;
    public MeshRun[] Runs { get; private set; } = [];
    public Vector3 Middle { get; private set; }
    public float Radius { get; private set; }

    /// <summary>
    /// Finalizers run on a thread of their own, where no GL context is current, so the deletion is
    /// passed on.
    /// </summary>
    ~GlMesh() => Gpu.FreeLater(Free);

    /// <summary>Uploaded when it is new or has changed.</summary>
    public static GlMesh Of(Mesh mesh)
    {
        if (!copies.TryGetValue(mesh, out var copy)) copies.Add(mesh, copy = new());
        if (copy.version != mesh.Version) copy.Upload(mesh);
        return copy;
    }

    void Upload(Mesh mesh)
    {
        // Read before version is overwritten: the first upload counts as lasting, a later one
        // shows that the mesh changes.
        var use = version < 0 ? BufferUsageARB.StaticDraw : BufferUsageARB.StreamDraw;
        version = mesh.Version;
        if (layout == 0) Create();
        // The index buffer belongs to the bound vertex array, so without this the indices could
        // land in another mesh's buffer.
        Gl.BindVertexArray(layout);
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        Gl.BufferData<Vertex>(BufferTargetARB.ArrayBuffer, mesh.Vertices, use);
        Gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, mesh.Indices, use);
        Middle = (mesh.Min + mesh.Max) / 2;
        Radius = (mesh.Max - mesh.Min).Length() / 2;
        Runs = FindRuns(mesh);
    }

    static MeshRun[] FindRuns(Mesh mesh)
    {
        var runs = new List<MeshRun>();
        foreach (var part in mesh.Parts)
        {
            var surface = Surfaces.Of(part.Material);
            // Joins a part to the run before it when the surface is the same and the indices
            // follow on: (0, 30) and (30, 12) become (0, 42). Empty parts start no run.
            if (runs.Count > 0 && runs[^1] is var last && last.Surface == surface && last.FirstIndex + last.IndexCount == part.FirstIndex)
                runs[^1] = last with { IndexCount = last.IndexCount + part.IndexCount };
            else if (part.IndexCount > 0) runs.Add(new(surface, part.FirstIndex, part.IndexCount));
        }
        return [.. runs];
    }

    unsafe void Create()
    {
        // PointToInstance below ties the layout to this buffer, so its name must exist by then.
        if (instances == 0) instances = Gl.GenBuffer();
        layout = Gl.GenVertexArray();
        vertices = Gl.GenBuffer();
        indices = Gl.GenBuffer();
        Gl.BindVertexArray(layout);
        Gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        ReadOnlySpan<VertexPart> parts =
        [
            new(3, VertexAttribPointerType.Float, 0), new(4, VertexAttribPointerType.Int2101010Rev, 12), new(2, VertexAttribPointerType.Float, 16),
            new(4, VertexAttribPointerType.UnsignedByte, 24), new(4, VertexAttribPointerType.UnsignedByte, 28),
        ];
        for (int i = 0; i < parts.Length; i++) parts[i].Enable((uint)i, sizeof(Vertex));
        for (uint place = FirstInstancePart; place < FirstInstancePart + InstanceParts; place++)
        {
            Gl.EnableVertexAttribArray(place);
            Gl.VertexAttribDivisor(place, 1);
        }
        PointToInstance(0);
    }

    const uint FirstInstancePart = 5, InstanceParts = 5;

    public static unsafe void UploadInstances(ReadOnlySpan<Instance> all)
    {
        if (instances == 0) instances = Gl.GenBuffer();
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, instances);
        Gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(all.Length * sizeof(Instance)), all, BufferUsageARB.StreamDraw);
    }

    /// <summary>Draws a run of indices once for each of some uploaded instances.</summary>
    public unsafe void Draw(int firstIndex, int indexCount, int firstInstance, int instanceCount)
    {
        Gl.BindVertexArray(layout);
        void* indices = (void*)(firstIndex * sizeof(int));
        if (Gpu.KnowsFirstInstance)
            Gl.DrawElementsInstancedBaseInstance(PrimitiveType.Triangles, (uint)indexCount, DrawElementsType.UnsignedInt, indices, (uint)instanceCount, (uint)firstInstance);
        else
        {
            // Without a base instance the attributes themselves move: instance 3 starts at byte 3
            // * 80 = 240.
            PointToInstance(firstInstance);
            Gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)indexCount, DrawElementsType.UnsignedInt, indices, (uint)instanceCount);
        }
        Gpu.DrawCalls++;
        Gpu.Triangles += indexCount / 3 * instanceCount;
        // Counts over all meshes, and only in software: 2500 and then 1600 triangles make 4100,
        // which flushes and starts again at 0.
        if (!Gpu.IsSoftware || (portion += indexCount / 3 * instanceCount) < Portion) return;
        portion = 0;
        Gl.Flush();
    }

    /// <summary>Where the bound layout finds its first instance.</summary>
    static unsafe void PointToInstance(int first)
    {
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, instances);
        for (uint i = 0; i < InstanceParts; i++)
            Gl.VertexAttribPointer(FirstInstancePart + i, 4, VertexAttribPointerType.Float, false, (uint)sizeof(Instance), (void*)(first * sizeof(Instance) + (int)i * sizeof(Vector4)));
    }

    /// <summary>
    /// The instance buffer stays, since the other copies still use it.
    /// </summary>
    void Free()
    {
        Gl.DeleteVertexArray(layout);
        Gl.DeleteBuffer(vertices);
        Gl.DeleteBuffer(indices);
    }
}

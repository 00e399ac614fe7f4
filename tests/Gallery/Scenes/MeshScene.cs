namespace Overdrift.Gallery;

/// <summary>A turning block under a camera; the arrow keys turn it too.</summary>
sealed class MeshScene : GalleryScene
{
    public override void Build()
    {
        var camera = new Node("Camera") { LocalPosition = new(0, 2, -6), LocalAngles = new(15, 0, 0) };
        camera.Add(new Camera());
        var block = new Node("Block");
        block.Add(new MeshView { Mesh = Block(1.2f) });
        block.Add(new Turning());
    }

    static Mesh Block(float half)
    {
        var vertices = new List<Vertex>();
        var indices = new List<int>();
        foreach (var out_ in new[] { Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ })
        {
            var right = new Vector3(out_.Y, out_.Z, out_.X);
            var up = Vector3.Cross(out_, right);
            int first = vertices.Count;
            foreach (var (x, y) in new[] { (-1, -1), (-1, 1), (1, 1), (1, -1) })
                vertices.Add(new() { Position = (out_ + right * x + up * y) * half, Normal = Vertex.PackNormal(out_), Color = Vertex.PackColor(1, 0.4f, 0.1f) });
            indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }
        return new([.. vertices], [.. indices]);
    }

    sealed class Turning : Component
    {
        public override void OnFrame()
        {
            const float speed = 60;
            float turn = Input.IsDown(Key.Left) ? 3 : Input.IsDown(Key.Right) ? -3 : 0.5f;
            Node.LocalAngles += new Vector3(0, turn * speed * Clock.Delta, 0);
        }
    }
}

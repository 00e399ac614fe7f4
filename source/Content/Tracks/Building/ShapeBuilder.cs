/*
 * Collects vertices and triangle indices and hands them out as a Mesh. Add stores one corner and
 * returns its index, Triangle and Quad join such indices, and the shape methods are built upon
 * these. Everything is appended, so methods that count indices themselves first note how many
 * vertices there are. The order of a face's corners decides where its normal points, and therefore
 * SoftBox and Ball turn triangles that would look inwards.
 */
using System.Numerics;

namespace Overdrift.Content;

/// <summary>Puts meshes together from faces, boxes, tubes and blobs. Corners run clockwise as seen from outside.</summary>
sealed class ShapeBuilder
{
    readonly List<Vertex> vertices = [];
    /// <summary>
    /// Three for each triangle, each a place in vertices.
    /// </summary>
    readonly List<int> indices = [];

    /// <summary>
    /// Goes by triangles: corners that were added but never joined leave the builder empty.
    /// </summary>
    public bool IsEmpty => indices.Count == 0;

    public Vertex this[int corner] => vertices[corner];

    /// <summary>
    /// Copies both lists into one part that spans all indices, so building may go on afterwards
    /// without changing this mesh.
    /// </summary>
    public Mesh Build(string material = "") => new([.. vertices], [.. indices], [new(material, 0, indices.Count)]);

    /// <summary>
    /// Normal, picture place and light belong to the corner, so faces that differ in any of these
    /// cannot share one.
    /// </summary>
    public int Add(Vector3 position, Vector3 normal, Vector2 uv, Paint paint, float light = 1)
    {
        vertices.Add(new Vertex
        {
            Position = position, Normal = Vertex.PackNormal(normal), Uv = uv, Color = paint.Shaded(light), Material = paint.Material,
        });
        return vertices.Count - 1;
    }

    public void Triangle(int a, int b, int c) => indices.AddRange([a, b, c]);

    /// <summary>
    /// Cut along the diagonal from a to c, so the four corners have to be given in order around the
    /// edge.
    /// </summary>
    public void Quad(int a, int b, int c, int d) => indices.AddRange([a, b, c, a, c, d]);

    /// <summary>A flat face with the picture's part from (0, 0) at the first corner to <paramref name="uv"/> at the third.</summary>
    public void Face(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Paint paint, Vector2 uv = default, Vector2 from = default, float light = 1)
    {
        // Across both: where two corners meet there is still a face.
        var across = Vector3.Cross(c - a, d - b);
        // Has to come before Normalize, which would make NaN of a zero vector.
        if (IsNothing(across)) return;
        var normal = Vector3.Normalize(across);
        // With from (0, 0) and uv (2, 1) the corners get (0, 0), (2, 0), (2, 1) and (0, 1). Left
        // at its default, uv gives all four the same point of the picture.
        Quad(Add(a, normal, from, paint, light), Add(b, normal, new(from.X + uv.X, from.Y), paint, light),
            Add(c, normal, from + uv, paint, light), Add(d, normal, new(from.X, from.Y + uv.Y), paint, light));
    }

    public void Face(Vector3 a, Vector3 b, Vector3 c, Paint paint, float light = 1)
    {
        var across = Vector3.Cross(b - a, c - a);
        if (IsNothing(across)) return;
        var normal = Vector3.Normalize(across);
        Triangle(Add(a, normal, default, paint, light), Add(b, normal, default, paint, light), Add(c, normal, default, paint, light));
    }

    /// <summary>A face without area looks nowhere, and its light would black out whatever mirrors it.</summary>
    static bool IsNothing(Vector3 across) => across.LengthSquared() < 1e-12f;

    /// <summary>A box without its bottom, which nobody sees.</summary>
    public void Box(Vector3 centre, Vector3 half, Paint paint, float yaw = 0, bool withBottom = false, float groundLight = 1)
    {
        var turn = Quaternion.CreateFromYawPitchRoll(yaw, 0, 0);
        // x, y and z are signs, -1 or 1, that pick a corner; it is turned about the box's own
        // centre before it is moved.
        Vector3 At(int x, int y, int z) => centre + Vector3.Transform(half * new Vector3(x, y, z), turn);
        void Side(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
        {
            // Unlike Face, this has no test for empty faces, so half has to be above 0 on each
            // axis.
            var normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
            // The walls below name their two upper corners first, so groundLight reaches only c
            // and d, and the wall darkens towards its foot.
            Quad(Add(a, normal, default, paint), Add(b, normal, new(1, 0), paint), Add(c, normal, Vector2.One, paint, groundLight), Add(d, normal, new(0, 1), paint, groundLight));
        }
        Side(At(-1, 1, -1), At(1, 1, -1), At(1, -1, -1), At(-1, -1, -1));
        Side(At(1, 1, 1), At(-1, 1, 1), At(-1, -1, 1), At(1, -1, 1));
        Side(At(1, 1, -1), At(1, 1, 1), At(1, -1, 1), At(1, -1, -1));
        Side(At(-1, 1, 1), At(-1, 1, -1), At(-1, -1, -1), At(-1, -1, 1));
        Face(At(-1, 1, 1), At(1, 1, 1), At(1, 1, -1), At(-1, 1, -1), paint, Vector2.One);
        if (withBottom) Face(At(-1, -1, -1), At(1, -1, -1), At(1, -1, 1), At(-1, -1, 1), paint, Vector2.One, light: 0.6f);
    }

    /// <summary>A box whose edges are rounded and catch the light.</summary>
    public void SoftBox(Vector3 centre, Vector3 half, float round, Paint paint)
    {
        // Three corners for each of a box's: one on every side that meets there, looking out of it.
        int[,,,] corners = new int[2, 2, 2, 3];
        for (int x = 0; x < 2; x++)
            for (int y = 0; y < 2; y++)
                for (int z = 0; z < 2; z++)
                    for (int axis = 0; axis < 3; axis++)
                    {
                        Vector3 sign = new(2 * x - 1, 2 * y - 1, 2 * z - 1), normal = default;
                        normal[axis] = sign[axis];
                        // Each copy keeps its full reach along its own axis and is drawn in by
                        // round on the other two. With half (2, 1, 1) and round 0.1, the x copy of
                        // the corner (+, +, +) lies at (2, 0.9, 0.9) from the centre. A round
                        // larger than a half size would make the sides cross over.
                        corners[x, y, z, axis] = Add(centre + sign * half - round * (sign - normal), normal, default, paint);
                    }

        for (int a = 0; a < 2; a++)
        {
            // The six flat sides, two in each pass; all four corners share one normal.
            Outward(corners[a, 0, 0, 0], corners[a, 0, 1, 0], corners[a, 1, 1, 0], corners[a, 1, 0, 0]);
            Outward(corners[0, a, 0, 1], corners[0, a, 1, 1], corners[1, a, 1, 1], corners[1, a, 0, 1]);
            Outward(corners[0, 0, a, 2], corners[0, 1, a, 2], corners[1, 1, a, 2], corners[1, 0, a, 2]);
            for (int b = 0; b < 2; b++)
            {
                // The twelve strips along the edges reuse the corners of the sides they join, so
                // the normal changes across a strip and it looks round.
                Outward(corners[a, b, 0, 0], corners[a, b, 1, 0], corners[a, b, 1, 1], corners[a, b, 0, 1]);
                Outward(corners[a, 0, b, 0], corners[a, 1, b, 0], corners[a, 1, b, 2], corners[a, 0, b, 2]);
                Outward(corners[0, a, b, 1], corners[1, a, b, 1], corners[1, a, b, 2], corners[0, a, b, 2]);
                // The eight small triangles at the corners; naming the last corner twice tells
                // Outward that there is no fourth.
                for (int c = 0; c < 2; c++) Outward(corners[a, b, c, 0], corners[a, b, c, 1], corners[a, b, c, 2], corners[a, b, c, 2]);
            }
        }

        void Outward(int a, int b, int c, int d)
        {
            Vector3 p = vertices[a].Position, across = Vector3.Cross(vertices[b].Position - p, vertices[c].Position - p);
            // The sum is twice the way from the box's centre to the middle between a and c. A
            // negative product means that the face looks inwards, and swapping b and d reverses
            // it.
            if (Vector3.Dot(across, p + vertices[c].Position - 2 * centre) < 0) (b, d) = (d, b);
            Triangle(a, b, c);
            // Skipped for a triangle that kept its order, as c equals d. After a swap b equals c
            // instead, so the triangle above has no area and this one draws the face.
            if (c != d && a != d) Triangle(a, c, d);
        }
    }

    /// <summary>A round post between two points; a radius of 0 makes a point of its end.</summary>
    public void Tube(Vector3 from, Vector3 to, float fromRadius, float toRadius, int sides, Paint paint, bool capped = false, float groundLight = 1)
    {
        // The two ends have to differ, or there is no direction to normalize.
        var along = Vector3.Normalize(to - from);
        // A cross product with a parallel vector is zero, so posts that stand nearly upright are
        // measured against X instead of Y.
        var u = Vector3.Normalize(Vector3.Cross(MathF.Abs(along.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY, along));
        var v = Vector3.Cross(along, u);
        int first = vertices.Count;
        // One step more than there are sides: the last pair lies on the first but has 1 as its
        // picture place instead of 0. Eight sides make 18 vertices.
        for (int i = 0; i <= sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
            var out_ = u * cos + v * sin;
            // Leans the normal towards the thinner end: radii 2 and 1 over a length of 4 add a
            // quarter of along.
            var normal = Vector3.Normalize(out_ + along * ((fromRadius - toRadius) / Vector3.Distance(from, to)));
            Add(from + out_ * fromRadius, normal, new(i / (float)sides, 0), paint, groundLight);
            Add(to + out_ * toRadius, normal, new(i / (float)sides, 1), paint);
        }
        for (int i = 0; i < sides; i++)
        {
            // Each step added two vertices, so k and k + 1 are one side's lower and upper corner,
            // k + 2 and k + 3 the next side's.
            int k = first + i * 2;
            // At a radius of 0 the upper corners fall together, and half of the quad would have no
            // area.
            if (toRadius > 0) Quad(k + 2, k + 3, k + 1, k);
            else Triangle(k + 2, k + 1, k);
        }
        if (!capped) return;
        // Only the end at to gets a lid. It needs a rim of its own because its normals point along
        // the post; rim is read after the middle was added, so it is the index of the first rim
        // corner.
        int middle = Add(to, along, default, paint), rim = vertices.Count;
        for (int i = 0; i <= sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
            Add(to + (u * cos + v * sin) * toRadius, along, default, paint);
        }
        for (int i = 0; i < sides; i++) Triangle(middle, rim + i, rim + i + 1);
    }

    /// <summary>A lumpy ball of leaves, stone or snow, darker below and lighter above.</summary>
    public void Blob(Vector3 centre, Vector3 radius, uint below, uint above, float roughness, int seed, int detail = 1, bool soft = true, bool tinted = true, bool onGround = false)
    {
        // Points are directions of length 1, and faces name them by threes. For onGround, faces
        // are dropped when their three heights add up to -1.6 or less; the points stay, so the
        // remaining indices still fit.
        var (points, faces) = Ball(detail);
        // Nobody sees what such a ball stands on.
        if (onGround) faces = [.. faces.Chunk(3).Where(f => points[f[0]].Y + points[f[1]].Y + points[f[2]].Y > -1.6f).SelectMany(f => f)];
        Vector3 dark = Paint.Rgb(below), light = Paint.Rgb(above);
        // The bump depends only on direction and seed, so faces that meet at a point put it in the
        // same place and no gap opens.
        Vector3 Place(Vector3 d) => centre + d * radius * (1 + roughness * (Noise.At((int)(d.X * 50) + seed, (int)(d.Y * 50 + d.Z * 91)) - 0.5f));
        int Corner(Vector3 d, Vector3 normal)
        {
            float height = Noise.Step(-0.9f, 0.9f, d.Y);
            // The light rises with height, from 0.45 at 0 to 1 at 1.
            return Add(Place(d), normal, new(d.X + d.Z, d.Y), new Paint(Noise.Mix(dark, light, height), WorldTexture.Ground, tinted), 0.45f + 0.55f * height);
        }
        if (soft)
        {
            // Normals bend upwards: leaves catch the sky's light from all sides.
            int first = vertices.Count;
            // Dividing by radius gives the normal of a stretched ball. Multiplying by radius.Y
            // brings its height back to d.Y, so the upward bend weighs the same for small and
            // large balls.
            foreach (var d in points) Corner(d, Vector3.Normalize(d / radius * radius.Y + new Vector3(0, 0.35f, 0)));
            foreach (int i in faces) indices.Add(first + i);
            return;
        }
        for (int i = 0; i < faces.Length; i += 3)
        {
            Vector3 a = points[faces[i]], b = points[faces[i + 1]], c = points[faces[i + 2]];
            // Hard faces share no corners: each gets three of its own with one normal, taken from
            // the displaced places so that it fits the bumps.
            var normal = Vector3.Normalize(Vector3.Cross(Place(b) - Place(a), Place(c) - Place(a)));
            Triangle(Corner(a, normal), Corner(b, normal), Corner(c, normal));
        }
    }

    static (Vector3[] Points, int[] Faces) Ball(int detail)
    {
        // The golden ratio, which makes the twelve points below the corners of a regular
        // icosahedron.
        float t = (1 + MathF.Sqrt(5)) / 2;
        var points = new List<Vector3>
        {
            new(-1, t, 0), new(1, t, 0), new(-1, -t, 0), new(1, -t, 0), new(0, -1, t), new(0, 1, t),
            new(0, -1, -t), new(0, 1, -t), new(t, 0, -1), new(t, 0, 1), new(-t, 0, -1), new(-t, 0, 1),
        }.ConvertAll(Vector3.Normalize);
        int[] faces =
        [
            0, 11, 5, 0, 5, 1, 0, 1, 7, 0, 7, 10, 0, 10, 11, 1, 5, 9, 5, 11, 4, 11, 10, 2, 10, 7, 6, 7, 1, 8,
            3, 9, 4, 3, 4, 2, 3, 2, 6, 3, 6, 8, 3, 8, 9, 4, 9, 5, 2, 4, 11, 6, 2, 10, 8, 6, 7, 9, 8, 1,
        ];
        // Each round makes four faces of one: 20, then 80, then 320, with 12, 42 and 162 points.
        for (int round = 0; round < detail; round++)
        {
            var middles = new Dictionary<(int, int), int>();
            int Middle(int a, int b)
            {
                // Two faces share an edge and may name its ends in either order. Sorting them
                // finds the same middle for both, so no point is made twice.
                var key = (Math.Min(a, b), Math.Max(a, b));
                if (middles.TryGetValue(key, out int known)) return known;
                points.Add(Vector3.Normalize(points[a] + points[b]));
                return middles[key] = points.Count - 1;
            }
            faces = [.. faces.Chunk(3).SelectMany(f =>
            {
                int x = Middle(f[0], f[1]), y = Middle(f[1], f[2]), z = Middle(f[2], f[0]);
                // Three triangles at the old corners and one between the middles, each in the
                // order of the face it came from.
                return (int[])[f[0], x, z, f[1], y, x, f[2], z, y, x, y, z];
            })];
        }
        for (int i = 0; i < faces.Length; i += 3)
        {
            Vector3 a = points[faces[i]], b = points[faces[i + 1]], c = points[faces[i + 2]];
            // The ball lies around the origin, so a normal that points against its own corner
            // looks inwards; swapping two corners turns it.
            if (Vector3.Dot(Vector3.Cross(b - a, c - a), a) < 0) (faces[i + 1], faces[i + 2]) = (faces[i + 2], faces[i + 1]);
        }
        return ([.. points], faces);
    }

    /// <summary>A copy of another mesh, turned about the vertical, sized, stretched in height and moved.</summary>
    public void Append(ShapeBuilder other, Vector3 at, float yaw = 0, float size = 1, float high = 1)
    {
        var turn = Quaternion.CreateFromYawPitchRoll(yaw, 0, 0);
        // Taken before anything is added, as the copied indices are shifted by it: after 24
        // vertices, the other's corner 3 becomes 27.
        int first = vertices.Count;
        // The other builder stays as it is. It must not be this one, since a list cannot grow
        // while it is being walked through.
        foreach (var vertex in other.vertices)
            vertices.Add(vertex with
            {
                Position = at + Vector3.Transform(vertex.Position, turn) * new Vector3(size, size * high, size),
                Normal = Vertex.PackNormal(Vector3.Transform(Vertex.UnpackNormal(vertex.Normal), turn)),
            });
        foreach (int index in other.indices) indices.Add(first + index);
    }
}

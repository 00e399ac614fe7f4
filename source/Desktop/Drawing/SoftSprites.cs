using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>Particles and trails: soft pictures in the world, all in one draw. Covering and adding mix freely.</summary>
sealed class SoftSprites
{
    [StructLayout(LayoutKind.Sequential)]
    struct Corner
    {
        public Vector3 Position;
        public Vector2 Uv;
        public Vector4 Color;
    }

    /// <summary>Smoke and flashes this near to the eye fade, or they would fill the whole picture; lights of the cabin are smaller than that.</summary>
    const float FadeFrom = 1.5f, FadeTo = 4.2f, SmallLight = 0.5f;

    /// <summary>A spark before the eye would be a beam across the picture.</summary>
    const float SparkGone = 1, SparkWhole = 2.6f;

    /// <summary>Ribbons of light end before the eye: nearer, the fastest car's would look like tape on the road.</summary>
    const float GlowGone = 2.2f, GlowWhole = 6;

    /// <summary>How squarely a lamp must look at the eye to be seen, and to be at its brightest.</summary>
    const float LampHidden = 0.45f, LampWhole = 0.8f;

    /// <summary>A car this near to the eye is the one that the player looks at, and no puff may cut it in two. Its own smoke is born behind its middle.</summary>
    const float LookedAt = 11, OwnSmoke = 0.4f;

    /// <summary>Nobody sees less cover than this, but it costs as much as any.</summary>
    const float Faintest = 0.015f;

    /// <summary>Share of their size by which grounded ones are lifted: the road would cut their lower edge off.</summary>
    const float Raised = 0.4f;

    /// <summary>Large clouds are drawn nearer to the eye, and smaller alike: they look the same, but the road no longer cuts them off.</summary>
    const float LargeFrom = 1, MostNearer = 0.7f;

    /// <summary>Metres above the ground that keep a shade from flickering.</summary>
    const float Lift = 0.03f;

    /// <summary>Share of the way to the eye by which a shade is drawn nearer, and smaller alike: where the road bends, leans or is mended, it would cut the shade in two.</summary>
    const float ShadeNearer = 0.05f;

    /// <summary>Size against distance from which a round one is worth more corners than four.</summary>
    const float SeemsLarge = 0.1f;

    /// <summary>Eight corners, clockwise, that leave out only what is empty of a round shape.</summary>
    static readonly Vector2[] rim = [new(-Cut, 1), new(Cut, 1), new(1, Cut), new(1, -Cut), new(Cut, -1), new(-Cut, -1), new(-1, -Cut), new(-1, Cut)];
    const float Cut = 0.343f;

    readonly VertexStream<Corner> stream = new(
        new(3, VertexAttribPointerType.Float, 0), new(2, VertexAttribPointerType.Float, 12), new(4, VertexAttribPointerType.Float, 20));
    readonly Shader shader = Shaders.Load("sprite");
    readonly uint shapes = SoftShapes.Paint();
    Corner[] corners = new Corner[6 * 1024];
    int count;
    Vector3 eye, right, up, ambient;
    GroundShade? car;

    public void Draw(in ViewBlock view, Sky sky, int layers)
    {
        count = 0;
        eye = new(view.Eye.X, view.Eye.Y, view.Eye.Z);
        right = new(view.Right.X, view.Right.Y, view.Right.Z);
        up = new(view.Up.X, view.Up.Y, view.Up.Z);
        ambient = sky.Around * 1.1f + sky.Sun * 0.22f;
        // A low sun would dye dust orange.
        ambient = Vector3.Lerp(ambient, new((ambient.X + ambient.Y + ambient.Z) / 3), 0.45f);
        if (sky.Stars > 0)
            foreach (var scenery in Scenery.All)
                if (scenery is { Running: true, File: not null } && Sees(layers, scenery)) SceneryCopy.Of(scenery).Pools.Draw(this, eye);
        float nearest = LookedAt;
        car = null;
        for (int i = 0; i < GroundShade.All.Count; i++)
            if (GroundShade.All[i] is { Running: true } shade && Sees(layers, shade))
            {
                Add(shade);
                if (Vector3.Distance(shade.Node.Position, eye) is var away && away < nearest) (car, nearest) = (shade, away);
                if (sky.Stars > 0) AddHeadlights(shade.Node);
            }
        for (int i = 0; i < Trail.All.Count; i++)
            if (Trail.All[i] is { Alive: true } trail && Sees(layers, trail)) Add(trail);
        for (int i = 0; i < Particles.All.Count; i++)
            if (Particles.All[i] is { Count: > 0 } particles && Sees(layers, particles)) Add(particles);
        if (count == 0) return;
        stream.Upload(corners.AsSpan(0, count));
        Gpu.Bind(Shader.Picture, TextureTarget.Texture2D, shapes);
        shader.Use();
        stream.Draw(0, count);
    }

    static bool Sees(int layers, Component component) => (layers & 1 << component.Node.Layer) != 0;

    /// <summary>Colour as a screen shows it to light; light above 0 adds instead of covering.</summary>
    Vector4 Paint(Vector4 color, float light, bool lit)
    {
        var shown = new Vector3(color.X * color.X, color.Y * color.Y, color.Z * color.Z) * color.W;
        if (light > 0) return new(shown * light, 0);
        return new(lit ? shown * ambient : shown, color.W);
    }

    void Add(GroundShade shade)
    {
        var node = shade.Node;
        float size = 1 - ShadeNearer;
        AddQuad(Vector3.Lerp(node.Position + node.Up * Lift, eye, ShadeNearer), node.Right * shade.Size.X * size, node.Forward * shade.Size.Y * size, SoftShape.Shade, new(0, 0, 0, shade.Strength));
    }

    /// <summary>What a car's lamps throw on the road before it. The player's own light the whole scene.</summary>
    void AddHeadlights(Node car)
    {
        const float nearest = 9, ahead = 8.5f, wide = 2.3f, deep = 6.5f, lift = 0.09f;
        if (Vector3.Distance(car.Position, eye) < nearest) return;
        AddGround(car.Position + car.Up * lift + car.Forward * ahead, car.Right * wide, car.Forward * deep, new Vector3(0.80f, 0.72f, 0.56f) * 0.55f);
    }

    void Add(Particles particles)
    {
        var node = particles.Node;
        var pose = node.Matrix;
        float scale = particles.Attached ? node.Scale.X : 1, faces = Facing(particles, pose);
        if (faces <= 0) return;
        foreach (ref readonly var p in particles.Living)
        {
            float age = p.Age / p.Life, size = particles.Size.At(age) * p.Size * scale;
            var color = particles.Color.At(age);
            var position = particles.Attached ? Vector3.Transform(p.Position, pose) : p.Position;
            if (particles.Grounded) position.Y += size * Raised;
            color.W *= faces * particles.Opacity;
            if (particles.Stretch > 0) color.W *= Maths.Clamp01((Vector3.Distance(position, eye) - SparkGone) / (SparkWhole - SparkGone));
            else if (particles.Light <= 0 || size > SmallLight)
            {
                float near = Maths.Clamp01((Vector3.Distance(position, eye) - FadeFrom) / (FadeTo - FadeFrom));
                color.W *= near * near;
                if (particles.Lit && car != null) color.W *= Beside(car, position, size);
            }
            if (color.W < Faintest || size <= 0) continue;
            var (across, along) = (right, up);
            if (particles.Stretch > 0)
            {
                var flight = particles.Attached ? Vector3.TransformNormal(p.Velocity, pose) : p.Velocity;
                float speed = flight.Length();
                if (speed < 0.01f) continue;
                var side = Vector3.Cross(flight, eye - position);
                across = side.LengthSquared() < 1e-8f ? right : Vector3.Normalize(side);
                along = flight / speed * Math.Max(1, speed * particles.Stretch / size);
            }
            else if (particles.Flat) (across, along) = (node.Right, node.Forward);
            else if (size > LargeFrom && !particles.Grounded)
            {
                var way = position - eye;
                float nearer = MathF.Min((size - LargeFrom) / way.Length(), MostNearer);
                position -= way * nearer;
                size *= 1 - nearer;
            }
            if (p.Turn != 0)
            {
                var (sin, cos) = MathF.SinCos(p.Turn / Maths.Degrees);
                (across, along) = (across * cos + along * sin, along * cos - across * sin);
            }
            AddQuad(position, across * (size / 2), along * (size / 2), particles.Shape, Paint(color, particles.Light, particles.Lit));
        }
    }

    /// <summary>How much of a puff is left where a car drives into it: all of it beside the car, nothing within.</summary>
    static float Beside(GroundShade car, Vector3 position, float size)
    {
        var place = car.Node.ToLocal(position);
        if (place.Z < -car.Size.Y * OwnSmoke) return 1;
        var off = new Vector2(MathF.Max(MathF.Abs(place.X) - car.Size.X, 0), MathF.Max(place.Z - car.Size.Y, 0));
        float share = Maths.Clamp01(off.Length() / size);
        return share * share;
    }

    /// <summary>How much of a lamp's light comes to the eye; all of what has no front.</summary>
    float Facing(Particles particles, in Matrix4x4 pose)
    {
        if (particles.Faces == default) return 1;
        var (front, way) = (Vector3.TransformNormal(particles.Faces, pose), eye - pose.Translation);
        return Noise.Step(LampHidden, LampWhole, Vector3.Dot(front, way) / MathF.Max(front.Length() * way.Length(), 1e-5f));
    }

    void Add(Trail trail)
    {
        var points = trail.Points;
        for (int i = 1; i < points.Length; i++)
        {
            ref readonly var a = ref points[i - 1];
            ref readonly var b = ref points[i];
            Vector3 from = Side(trail, a), to = Side(trail, b);
            if (Vector3.Dot(from, to) < 0) from = -from;
            // The old end fades even while its next place is still bright.
            var (early, late) = (i == 1 ? default : Color(trail, a), Color(trail, b));
            if (early.W + late.W + early.X + early.Y + early.Z + late.X + late.Y + late.Z < 0.005f) continue;
            AddStrip(a.Position - from, a.Position + from, b.Position + to, b.Position - to, trail.Shape, early, late);
        }
    }

    Vector3 Side(Trail trail, in TrailPoint point)
    {
        var side = Vector3.Cross(point.Direction, trail.Flat ? Vector3.UnitY : eye - point.Position);
        float length = side.Length();
        return length < 1e-5f ? right * 0.01f : side * (trail.Width.At(1 - point.Life) / 2 / length);
    }

    Vector4 Color(Trail trail, in TrailPoint point)
    {
        var color = trail.Color.At(1 - point.Life);
        color.W *= point.Cover;
        if (trail.Light > 0) color.W *= Maths.Clamp01((Vector3.Distance(point.Position, eye) - GlowGone) / (GlowWhole - GlowGone));
        return Paint(color, trail.Light, lit: false);
    }

    /// <summary>Light that lies on the ground.</summary>
    public void AddGround(Vector3 middle, Vector3 across, Vector3 along, Vector3 light) => AddQuad(middle, across, along, SoftShape.Glow, new(light, 0));

    void AddQuad(Vector3 middle, Vector3 across, Vector3 along, SoftShape shape, Vector4 color)
    {
        var (min, max) = SoftShapes.PlaceOf(shape);
        if (SoftShapes.IsRound(shape) && across.LengthSquared() > SeemsLarge * SeemsLarge * Vector3.DistanceSquared(middle, eye))
        {
            AddRound(middle, across, along, (min + max) / 2, (max - min) / 2, color);
            return;
        }
        AddCorners(middle - across + along, middle + across + along, middle + across - along, middle - across - along, min, max, color, color);
    }

    /// <summary>With its corners cut off: without a graphics card those cost as much as what one sees.</summary>
    void AddRound(Vector3 middle, Vector3 across, Vector3 along, Vector2 uv, Vector2 half, Vector4 color)
    {
        if (count + 18 > corners.Length) Array.Resize(ref corners, corners.Length * 2);
        for (int i = 2; i < rim.Length; i++)
        {
            corners[count++] = At(rim[0]);
            corners[count++] = At(rim[i - 1]);
            corners[count++] = At(rim[i]);
        }

        Corner At(Vector2 place) => new() { Position = middle + across * place.X + along * place.Y, Uv = uv + half * place * new Vector2(1, -1), Color = color };
    }

    /// <summary>A piece of ribbon: the shape's middle line runs along it.</summary>
    void AddStrip(Vector3 a, Vector3 b, Vector3 c, Vector3 d, SoftShape shape, Vector4 from, Vector4 to)
    {
        var (min, max) = SoftShapes.PlaceOf(shape);
        float middle = (min.Y + max.Y) / 2;
        AddCorners(a, b, c, d, min with { Y = middle }, max with { Y = middle }, from, to);
    }

    void AddCorners(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector2 min, Vector2 max, Vector4 from, Vector4 to)
    {
        if (count + 6 > corners.Length) Array.Resize(ref corners, corners.Length * 2);
        var first = new Corner { Position = a, Uv = min, Color = from };
        var third = new Corner { Position = c, Uv = max, Color = to };
        corners[count++] = first;
        corners[count++] = new() { Position = b, Uv = new(max.X, min.Y), Color = from };
        corners[count++] = third;
        corners[count++] = first;
        corners[count++] = third;
        corners[count++] = new() { Position = d, Uv = new(min.X, max.Y), Color = to };
    }
}

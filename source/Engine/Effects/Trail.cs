using System.Numerics;

namespace Overdrift.Engine;

/// <summary>One place a trail went through.</summary>
public struct TrailPoint
{
    public Vector3 Position, Direction;
    /// <summary>1 new – 0 gone.</summary>
    public float Life;
    public float Cover;
}

/// <summary>A ribbon that its node leaves behind in the world: tyre marks, light and fire trails.</summary>
public class Trail : Component
{
    const int MostPoints = 256;
    /// <summary>Metres in one frame that no car drives.</summary>
    const float Jump = 5;
    /// <summary>A change of cover by this much needs a new place.</summary>
    const float Step = 0.1f;
    static readonly List<Trail> all = [];
    public static IReadOnlyList<Trail> All => all;

    readonly TrailPoint[] points = new TrailPoint[MostPoints];
    /// <summary>All places, and those of strokes that have ended: the next one does not join on to them.</summary>
    int count, ended;
    /// <summary>Metres of the stroke so far.</summary>
    float drawn;

    /// <summary>Seconds until a place has faded.</summary>
    public float Life { get; set; } = 1;
    /// <summary>Metres between places on a straight; bends take more of them.</summary>
    public float Segment { get; set; } = 1;
    /// <summary>Degrees of bend that need a new place.</summary>
    public float Bend { get; set; } = 10;
    /// <summary>Metres across, from new to old.</summary>
    public Ramp Width { get; set; } = new(0.25f);
    public Gradient Color { get; set; } = new(Vector4.One, Vector4.One with { W = 0 });
    public SoftShape Shape { get; set; } = SoftShape.Band;
    /// <summary>Adds light instead of covering; above 1 it blooms.</summary>
    public float Light { get; set; }
    /// <summary>Lies on the ground instead of facing the eye.</summary>
    public bool Flat { get; set; }
    /// <summary>Off: what is there fades, nothing is added.</summary>
    public bool Drawing { get; set; } = true;
    /// <summary>Cover of places added from now on.</summary>
    public float Cover { get; set; } = 1;
    /// <summary>Metres over which a stroke gets its cover, and loses it again where it ends.</summary>
    public float Taper { get; set; }

    /// <summary>Metres a second by which places move on, in the node's own directions; they slow down with age.</summary>
    public Vector3 Drift { get; set; }
    /// <summary>Above 1 they slow down sooner, at 0 not at all.</summary>
    public float velocityFalloffPower { get; set; } = 1;

    /// <summary>The node goes when nothing of its ribbon is left, or when it never drew one.</summary>
    public bool destroyWhenInvisible { get; set; }

    /// <summary>Old to new.</summary>
    public ReadOnlySpan<TrailPoint> Points => points.AsSpan(0, count);

    /// <summary>Something is to be seen.</summary>
    public bool Alive => count > 1;

    public override void OnCreated() => all.Add(this);
    public override void OnDestroyed() => all.Remove(this);
    public override void OnHidden() => Clear();

    public void Clear() => count = ended = 0;

    /// <summary>Forgets what is drawn and begins anew where the node is now.</summary>
    public void ResetMesh()
    {
        Clear();
        Extend(Node.Position);
    }

    public override void OnLateFrame()
    {
        bool hadBegun = count > 0;
        Age(Life > 0 ? Clock.Delta / Life : 1);
        if (Drift != default) MoveOn(Vector3.Transform(Drift, Node.Rotation) * Clock.Delta);
        if (Drawing) Extend(Node.Position);
        else if (count > ended) End();
        // A ribbon that has just begun, or was put elsewhere, is drawn from the next frame on.
        if (destroyWhenInvisible && !Alive && (!Drawing || hadBegun && count > 0)) Node.Destroy();
    }

    void Age(float share)
    {
        int gone = 0;
        for (int i = 0; i < count; i++)
        {
            points[i].Life -= share;
            if (points[i].Life <= 0 && gone == i) gone++;
        }
        if (gone == 0) return;
        Drop(gone);
    }

    void Drop(int oldest)
    {
        count -= oldest;
        ended = Math.Max(ended - oldest, 0);
        Array.Copy(points, oldest, points, 0, count);
    }

    void Add(in TrailPoint point)
    {
        if (count == MostPoints) Drop(1);
        points[count++] = point;
    }

    void End()
    {
        float way = 0;
        for (int i = count - 1; i >= ended && way <= Taper; i--)
        {
            points[i].Cover *= Taper > 0 ? way / Taper : 0;
            if (i > ended) way += Vector3.Distance(points[i].Position, points[i - 1].Position);
        }
        // A lone place draws nothing.
        if (count == ended + 1) count--;
        ended = count;
    }

    /// <summary>All but the newest, which is where the node is.</summary>
    void MoveOn(Vector3 way)
    {
        for (int i = 0; i < count - 1; i++) points[i].Position += way * MathF.Pow(MathF.Max(points[i].Life, 0), velocityFalloffPower);
    }

    void Extend(Vector3 position)
    {
        var here = new TrailPoint { Position = position, Direction = Vector3.UnitZ, Life = 1 };
        if (count == ended)
        {
            drawn = 0;
            Add(here);
            return;
        }
        // The newest place moves with the node until it is far enough from the one before.
        ref var before = ref points[Math.Max(count - 2, ended)];
        var way = position - before.Position;
        float length = way.Length();
        if (length > Segment + Jump)
        {
            // The node was put elsewhere: the ribbon must not follow through the air.
            Clear();
            return;
        }
        if (length < 0.001f) { points[count - 1].Life = 1; return; }
        here.Direction = way / length;
        here.Cover = drawn + length < Taper ? Cover * (drawn + length) / Taper : Cover;
        bool first = count == ended + 1;
        if (first) before.Direction = here.Direction;
        else points[count - 1] = here;
        bool changes = length > Segment / 2 && (Maths.Angle(here.Direction, before.Direction) > Bend || MathF.Abs(here.Cover - before.Cover) > Step);
        if (!first && length < Segment && !changes) return;
        if (count > ended + 2) Smooth(ref points[count - 2], points[count - 3], here);
        if (!first) drawn += length;
        Add(here);
    }

    /// <summary>Whoever draws trembles: without this each ribbon would have kinks.</summary>
    static void Smooth(ref TrailPoint point, in TrailPoint before, in TrailPoint after)
    {
        point.Position = (before.Position + 2 * point.Position + after.Position) / 4;
        var way = after.Position - before.Position;
        if (way != default) point.Direction = Vector3.Normalize(way);
    }
}

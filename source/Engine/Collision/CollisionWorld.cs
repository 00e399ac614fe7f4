using System.Numerics;

namespace Overdrift.Engine;

/// <summary>What a ray met.</summary>
public struct RayHit
{
    public float Distance;
    public Vector3 Point, Normal;
    public Collider Collider;

    public readonly Node Node => Collider.Node;
}

/// <summary>Two bodies touch, as one of them sees it: the normal points towards that one, and two boxes overlap by the depth along it.</summary>
public readonly record struct Contact(Collider Other, Vector3 Point, Vector3 Normal, float Depth = 0);

/// <summary>Hears what happens to the colliders on its own node, after every physics step.</summary>
public interface ICollisionListener
{
    /// <summary>Bodies that bump into each other or into a wall.</summary>
    void OnContact(in Contact contact, Touch touch);

    /// <summary>A body enters and leaves a trigger; both hear of it. The other one may be gone by the time it ends.</summary>
    void OnTrigger(Collider other, Touch touch);
}

/// <summary>All colliders of the loaded scenes: answers rays and sweeps at any time, finds contacts once a step.</summary>
public static class CollisionWorld
{
    const int NearbyTriangles = 256;
    /// <summary>Bodies reach this far down for movers. Else one on a crest would climb over the one before it.</summary>
    const float Skirt = 1;

    readonly record struct Pair(Collider First, Collider Second, Vector3 Point, Vector3 Normal, float Depth = 0);

    static readonly List<BoxCollider> boxes = [];
    static readonly List<MeshCollider> meshes = [];
    static readonly PairMemory<Pair> contacts = new(), triggers = new();
    static readonly Action<Pair, Touch> tellContact = TellContact, tellTrigger = TellTrigger;

    static CollisionWorld() => Loop.StepDone += FindContacts;

    internal static void Enter(Collider collider)
    {
        if (collider is BoxCollider box) boxes.Add(box);
        else if (collider is MeshCollider mesh) meshes.Add(mesh);
    }

    internal static void Leave(Collider collider)
    {
        if (collider is BoxCollider box) boxes.Remove(box);
        else if (collider is MeshCollider mesh) meshes.Remove(mesh);
    }

    /// <summary>The nearest solid thing on the masked layers along a ray. Triggers are not felt.</summary>
    public static bool Ray(Vector3 origin, Vector3 direction, float length, int layerMask, out RayHit hit)
    {
        hit = new RayHit { Distance = length };
        direction = Vector3.Normalize(direction);
        bool found = false;
        for (int i = 0; i < meshes.Count; i++)
            if ((layerMask >> meshes[i].Node.Layer & 1) != 0) found |= meshes[i].Ray(origin, direction, ref hit);
        for (int i = 0; i < boxes.Count; i++)
            if ((layerMask >> boxes[i].Node.Layer & 1) != 0) found |= boxes[i].Ray(origin, direction, ref hit);
        return found;
    }

    /// <summary>The first thing that would stop a sphere on its way; what belongs to the mover itself doesn't count.</summary>
    internal static bool Sweep(Node mover, Vector3 centre, float radius, Vector3 way, ref SweepHit hit)
    {
        bool found = false;
        for (int i = 0; i < meshes.Count; i++)
            if (!meshes[i].IsGround && Layers.Meet(mover, meshes[i].Node)) found |= meshes[i].Tree.Sweep(centre, radius, way, ref hit);
        for (int i = 0; i < boxes.Count; i++)
        {
            var box = boxes[i];
            if (box.IsTrigger || !Layers.Meet(mover, box.Node) || IsBelow(box.Node, mover)) continue;
            var body = box.Box;
            body.Centre -= body.Y * (Skirt / 2);
            body.Half.Y += Skirt / 2;
            found |= body.Sweep(centre, radius, way, ref hit);
        }
        return found;
    }

    static bool IsBelow(Node node, Node top)
    {
        for (var above = node; above != null; above = above.Parent)
            if (above == top) return true;
        return false;
    }

    static void FindContacts()
    {
        for (int i = 0; i < boxes.Count; i++) boxes[i].Standing = boxes[i].Box;
        for (int i = 0; i < boxes.Count; i++)
        {
            var body = boxes[i];
            if (body.IsTrigger) continue;
            for (int m = 0; m < meshes.Count; m++)
                if (!meshes[m].IsGround && Layers.Meet(body.Node, meshes[m].Node)) TouchMesh(body, meshes[m]);
            for (int j = 0; j < boxes.Count; j++)
            {
                var other = boxes[j];
                if (j <= i && !other.IsTrigger || !Layers.Meet(body.Node, other.Node)) continue;
                if (!body.Standing.Touches(other.Standing, out var normal, out float depth)) continue;
                if (other.IsTrigger) triggers.Add(body.Order, other.Order, new Pair(body, other, default, default));
                else contacts.Add(body.Order, other.Order, new Pair(body, other, (body.Standing.Centre + other.Standing.Centre) / 2, normal, depth));
            }
        }
        triggers.Report(tellTrigger);
        contacts.Report(tellContact);
    }

    /// <summary>One contact a mesh, however many triangles are touched: the one nearest to the body's middle speaks for all.</summary>
    static void TouchMesh(BoxCollider body, MeshCollider mesh)
    {
        ref var box = ref body.Standing;
        var extent = box.Extent;
        Span<int> near = stackalloc int[NearbyTriangles];
        int count = mesh.Tree.Near(box.Centre - extent, box.Centre + extent, near);
        float nearest = float.MaxValue;
        Vector3 point = default, normal = default;
        foreach (int index in near[..count])
        {
            ref readonly var triangle = ref mesh.Tree.Triangles[index];
            if (!box.Touches(triangle)) continue;
            var closest = Collide.ClosestPoint(box.Centre, triangle);
            float distance = Vector3.DistanceSquared(closest, box.Centre);
            if (distance >= nearest) continue;
            (nearest, point) = (distance, closest);
            normal = Vector3.Dot(box.Centre - triangle.A, triangle.Normal) < 0 ? -triangle.Normal : triangle.Normal;
        }
        if (nearest < float.MaxValue) contacts.Add(body.Order, mesh.Order, new Pair(body, mesh, point, normal));
    }

    static void TellContact(Pair pair, Touch touch)
    {
        Tell(pair.First, new Contact(pair.Second, pair.Point, pair.Normal, pair.Depth), touch, false);
        Tell(pair.Second, new Contact(pair.First, pair.Point, -pair.Normal, pair.Depth), touch, false);
    }

    static void TellTrigger(Pair pair, Touch touch)
    {
        Tell(pair.First, new Contact(pair.Second, default, default), touch, true);
        Tell(pair.Second, new Contact(pair.First, default, default), touch, true);
    }

    static void Tell(Collider collider, in Contact contact, Touch touch, bool isTrigger)
    {
        if (!collider.Node.Alive) return;
        var components = collider.Node.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not ICollisionListener listener || !components[i].Enabled) continue;
            try
            {
                if (isTrigger) listener.OnTrigger(contact.Other, touch);
                else listener.OnContact(contact, touch);
            }
            catch (Exception e) { Log.Exception(collider.Node.Path, e); }
        }
    }
}

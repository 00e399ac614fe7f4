using System.Numerics;

namespace Overdrift.Engine;

/// <summary>What can be felt by rays, movers and other colliders while its node is active.</summary>
public abstract class Collider : Component
{
    static int lastOrder;

    internal readonly int Order = ++lastOrder;

    public override void OnShown() => CollisionWorld.Enter(this);
    public override void OnHidden() => CollisionWorld.Leave(this);

    /// <summary>Nearest hit of a ray of unit direction that is closer than the one already found.</summary>
    internal abstract bool Ray(Vector3 origin, Vector3 direction, ref RayHit hit);
}

/// <summary>A box that moves with its node: a car's body, an item, a board. As a trigger it stops nothing and only notices.</summary>
public sealed class BoxCollider : Collider
{
    public Vector3 Centre { get; set; }
    public Vector3 Size { get; set; } = Vector3.One;
    public bool IsTrigger { get; set; }

    /// <summary>Where it stands now, in the world.</summary>
    public SolidBox Box => new(Node.ToWorld(Centre), Node.Rotation, Vector3.Abs(Size * Node.Scale) / 2);

    /// <summary>Its place at the end of the running step.</summary>
    internal SolidBox Standing;

    internal override bool Ray(Vector3 origin, Vector3 direction, ref RayHit hit)
    {
        if (IsTrigger || !Box.Ray(origin, direction, hit.Distance, out float distance, out var normal)) return false;
        hit = new RayHit { Distance = distance, Point = origin + direction * distance, Normal = normal, Collider = this };
        return true;
    }
}

/// <summary>
/// Triangles that stand still once shown: a road, a wall. Ground is felt by rays alone, so that things drive on it
/// instead of bumping into it, and only from its front; everything else stops movers.
/// </summary>
public sealed class MeshCollider : Collider
{
    Bvh? tree;

    /// <summary>Its shape, in the node's space; the looks don't matter.</summary>
    public Mesh? Mesh { get; set; }

    public bool IsGround { get; set; }

    internal Bvh Tree => tree ??= Build();

    Bvh Build()
    {
        if (Mesh == null) return new Bvh([]);
        var corners = Array.ConvertAll(Mesh.Vertices, v => Node.ToWorld(v.Position));
        return new Bvh(Mesh.Indices.Chunk(3).Select(t => new Triangle(corners[t[0]], corners[t[1]], corners[t[2]])));
    }

    public override void OnShown()
    {
        _ = Tree;
        base.OnShown();
    }

    internal override bool Ray(Vector3 origin, Vector3 direction, ref RayHit hit)
    {
        if (!Tree.Ray(origin, direction, hit.Distance, IsGround, out var found)) return false;
        var normal = Vector3.Dot(found.Normal, direction) > 0 ? -found.Normal : found.Normal;
        hit = new RayHit { Distance = found.Distance, Point = origin + direction * found.Distance, Normal = normal, Collider = this };
        return true;
    }
}

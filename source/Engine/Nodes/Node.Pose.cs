using System.Numerics;

namespace Overdrift.Engine;

/// <summary>
/// Where a node is: its own pose, and that in the world, which is composed when somebody asks for it. That needs no matrices:
/// its bits are then the same on every processor.
/// </summary>
public sealed partial class Node
{
    Vector3 localPosition, localScale = Vector3.One, position, scale = Vector3.One;
    Quaternion localRotation = Quaternion.Identity, rotation = Quaternion.Identity;
    Matrix4x4 matrix = Matrix4x4.Identity;
    bool poseStale, matrixStale;

    public Vector3 LocalPosition { get => localPosition; set { localPosition = value; MarkMoved(); } }
    public Quaternion LocalRotation { get => localRotation; set { localRotation = value; MarkMoved(); } }
    public Vector3 LocalScale { get => localScale; set { localScale = value; MarkMoved(); } }

    /// <summary>Degrees, applied z, x, y.</summary>
    public Vector3 LocalAngles { get => Maths.ToAngles(localRotation); set => LocalRotation = Maths.FromAngles(value); }

    public Vector3 Position
    {
        get { Compose(); return position; }
        set => LocalPosition = parent == null ? value
            : Divide(Vector3.Transform(value - parent.Position, Quaternion.Conjugate(parent.Rotation)), parent.Scale);
    }

    public Quaternion Rotation
    {
        get { Compose(); return rotation; }
        set => LocalRotation = parent == null ? value : Quaternion.Normalize(Quaternion.Conjugate(parent.Rotation) * value);
    }

    public Vector3 Angles { get => Maths.ToAngles(Rotation); set => Rotation = Maths.FromAngles(value); }

    /// <summary>Product of all scales from the top down.</summary>
    public Vector3 Scale { get { Compose(); return scale; } }

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    /// <summary>Setting it turns the node to look that way, upright.</summary>
    public Vector3 Forward { get => Vector3.Transform(Vector3.UnitZ, Rotation); set => Rotation = Maths.LookAlong(value, Vector3.UnitY); }

    public void LookAt(Vector3 target, Vector3? up = null) => Rotation = Maths.LookAlong(target - Position, up ?? Vector3.UnitY);
    public Vector3 ToWorld(Vector3 local) => Position + Vector3.Transform(local * Scale, Rotation);
    public Vector3 ToLocal(Vector3 world) => Divide(Vector3.Transform(world - Position, Quaternion.Conjugate(Rotation)), Scale);

    /// <summary>For drawing: the exact chain of all local poses, mirrored parents included.</summary>
    public Matrix4x4 Matrix
    {
        get
        {
            if (!matrixStale) return matrix;
            var own = Matrix4x4.CreateScale(localScale) * Matrix4x4.CreateFromQuaternion(localRotation);
            own.Translation = localPosition;
            matrix = parent == null ? own : own * parent.Matrix;
            matrixStale = false;
            return matrix;
        }
    }

    void Compose()
    {
        if (!poseStale) return;
        if (parent == null) (position, rotation, scale) = (localPosition, localRotation, localScale);
        else
        {
            position = parent.ToWorld(localPosition);
            rotation = parent.Rotation * localRotation;
            scale = parent.Scale * localScale;
        }
        poseStale = false;
    }

    void MarkMoved()
    {
        if (poseStale && matrixStale) return;   // then all below are stale already
        poseStale = matrixStale = true;
        foreach (var child in children) child.MarkMoved();
    }

    static Vector3 Divide(Vector3 a, Vector3 b) => new(b.X == 0 ? 0 : a.X / b.X, b.Y == 0 ? 0 : a.Y / b.Y, b.Z == 0 ? 0 : a.Z / b.Z);
}

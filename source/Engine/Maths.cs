/*
 * Converts between angles in degrees, quaternions and directions, and blends or measures floats
 * and vectors. The methods keep no state, so they can be called in any order. Node stores its
 * rotation as a quaternion and comes here whenever angles are read or set or a node is turned
 * towards something. LookAlong builds three perpendicular axes and hands them to FromAxes;
 * degenerate input gets a fixed answer instead of a division by zero.
 */
using System.Numerics;

namespace Overdrift.Engine;

/// <summary>
/// The one place for angles and blends. Left-handed; angles in degrees, applied z, x, y; positive yaw turns right,
/// positive pitch looks down. Only operations whose bits are the same on every processor.
/// </summary>
public static class Maths
{
    public const float Degrees = 180 / MathF.PI;
    /// <summary>In one metre a second.</summary>
    public const float KilometresPerHour = 3.6f;

    public static Quaternion FromAngles(Vector3 degrees) => FromAngles(degrees.X, degrees.Y, degrees.Z);

    public static Quaternion FromAngles(float pitch, float yaw, float roll)
    {
        const float half = 0.5f / Degrees;
        var (sx, cx) = MathF.SinCos(pitch * half);
        var (sy, cy) = MathF.SinCos(yaw * half);
        var (sz, cz) = MathF.SinCos(roll * half);
        // The product yaw * pitch * roll written out, so roll acts first. Yaw 90 alone gives (0,
        // 0.707, 0, 0.707).
        return new(cy * sx * cz + sy * cx * sz, sy * cx * cz - cy * sx * sz, cy * cx * sz - sy * sx * cz, cy * cx * cz + sy * sx * sz);
    }

    /// <summary>0 to 360 each.</summary>
    public static Vector3 ToAngles(Quaternion q)
    {
        float sinPitch = 2 * (q.W * q.X - q.Y * q.Z);
        Vector3 angles;
        // Within about 0.26° of straight up or down, yaw and roll turn about the same axis, so yaw
        // takes both and roll is 0. This also keeps Asin from an input just past 1, which would
        // give NaN.
        if (MathF.Abs(sinPitch) > 0.99999f)
            angles = new(MathF.CopySign(90, sinPitch), 2 * MathF.Atan2(q.Y, q.W) * Degrees, 0);
        else
            angles = new(MathF.Asin(sinPitch) * Degrees,
                MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y)) * Degrees,
                MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z)) * Degrees);
        return new(Turn(angles.X), Turn(angles.Y), Turn(angles.Z));

        // −90 becomes 270, but rounding noise such as −0.00001 becomes 0 rather than nearly 360.
        static float Turn(float a) => a < -1e-4f ? a + 360 : MathF.Max(a, 0);
    }

    /// <summary>Looks along a direction with its top towards <paramref name="up"/>.</summary>
    public static Quaternion LookAlong(Vector3 forward, Vector3 up)
    {
        if (forward.LengthSquared() < 1e-12f) return Quaternion.Identity;
        var z = Vector3.Normalize(forward);
        var x = Vector3.Cross(up, z);
        // With up parallel to the view the cross product vanishes, so another up steps in; looking
        // straight up or down, right then stays world x.
        if (x.LengthSquared() < 1e-10f) x = Vector3.Cross(MathF.Abs(z.Y) < 0.9f ? Vector3.UnitY : -Vector3.UnitZ * MathF.Sign(z.Y), z);
        x = Vector3.Normalize(x);
        var y = Vector3.Cross(z, x);
        return FromAxes(x, y, z);
    }

    static Quaternion FromAxes(Vector3 x, Vector3 y, Vector3 z)
    {
        float trace = x.X + y.Y + z.Z;
        // Each branch divides by four times a component that is large enough; a half turn about y
        // has trace −1 and takes the y branch with s = 4.
        if (trace > 0)
        {
            float s = MathF.Sqrt(trace + 1) * 2;
            return new((y.Z - z.Y) / s, (z.X - x.Z) / s, (x.Y - y.X) / s, s / 4);
        }
        if (x.X > y.Y && x.X > z.Z)
        {
            float s = MathF.Sqrt(1 + x.X - y.Y - z.Z) * 2;
            return new(s / 4, (x.Y + y.X) / s, (z.X + x.Z) / s, (y.Z - z.Y) / s);
        }
        if (y.Y > z.Z)
        {
            float s = MathF.Sqrt(1 + y.Y - x.X - z.Z) * 2;
            return new((x.Y + y.X) / s, s / 4, (y.Z + z.Y) / s, (z.X - x.Z) / s);
        }
        else
        {
            float s = MathF.Sqrt(1 + z.Z - x.X - y.Y) * 2;
            return new((z.X + x.Z) / s, (y.Z + z.Y) / s, s / 4, (x.Y - y.X) / s);
        }
    }

    public static float Clamp01(float t) => t < 0 ? 0 : t > 1 ? 1 : t;
    /// <summary>Stays between the ends.</summary>
    public static float Lerp(float a, float b, float t) => a + (b - a) * Clamp01(t);
    public static Vector3 Lerp(Vector3 a, Vector3 b, float t) => a + (b - a) * Clamp01(t);
    public static Vector3 LerpFree(Vector3 a, Vector3 b, float t) => a + (b - a) * t;

    /// <summary>The shorter way round, in degrees.</summary>
    public static float LerpAngle(float a, float b, float t)
    {
        // The remainder keeps its sign, hence both corrections: 350 to 10 gives −340, then 20. The
        // result is not wrapped, so halfway is 360.
        float way = (b - a) % 360;
        if (way > 180) way -= 360;
        if (way < -180) way += 360;
        return a + way * Clamp01(t);
    }

    /// <summary>Degrees between two directions, 0 to 180.</summary>
    public static float Angle(Vector3 a, Vector3 b)
    {
        float lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        // Rounding can push the quotient past 1, where Acos returns NaN.
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) * Degrees;
    }

    public static Vector3 Project(Vector3 v, Vector3 onto)
    {
        float length = onto.LengthSquared();
        return length < 1e-15f ? default : onto * (Vector3.Dot(v, onto) / length);
    }

    /// <summary>The same place for the game's purposes.</summary>
    public static bool Same(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 1e-10f;
}

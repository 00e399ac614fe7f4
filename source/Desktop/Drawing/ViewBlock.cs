/*
 * Gathers a view's camera, light and haze into one block that goes to the GPU as it lies in
 * memory, and tests spheres and boxes against the six planes taken from a view's matrix. Look and
 * Light only fill in the struct; shaders see nothing of it until Use uploads it. The upload goes
 * to one buffer shared by all views, so the last Use before a draw counts. Points are row vectors
 * multiplied from the left, and the plane code relies on that order.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>What all shaders know of a view; laid out like <c>View</c> in view.glsl.</summary>
[StructLayout(LayoutKind.Sequential)]
struct ViewBlock
{
    /// <summary>
    /// Field order is the buffer's layout: two matrices and thirteen vectors, 336 bytes without
    /// padding. A change here needs the same change in the shaders' block.
    /// </summary>
    public Matrix4x4 ToScreen, ToShadow;
    public Vector4 Eye, ToSun, SunLight, LightAbove, LightAround, LightBelow, Haze, HazeAtSun, Right, Up, Forward, ShadowStep, Screen;

    static uint buffer;

    /// <summary>Where the view stands and looks, with a vertical angle in degrees.</summary>
    public void Look(Vector3 eye, Vector3 right, Vector3 up, Vector3 forward, float fieldOfView, float aspect, float near, float far)
    {
        float tangent = MathF.Tan(fieldOfView / Maths.Degrees / 2);
        // Eye.W is kept. Right.W and Up.W carry the half extents at distance 1: 90 degrees with an
        // aspect of 2 gives 2 and 1.
        Eye = new(eye, Eye.W);
        (Right, Up, Forward) = (new(right, tangent * aspect), new(up, tangent), new(forward, 0));
        ToScreen = Towards(eye, right, up, forward) * Perspective(tangent, aspect, near, far);
    }

    /// <summary>
    /// Inverts the camera's pose by transposing it, which holds only while the three directions are
    /// perpendicular and of unit length.
    /// </summary>
    public static Matrix4x4 Towards(Vector3 eye, Vector3 right, Vector3 up, Vector3 forward) => new(
        right.X, up.X, forward.X, 0, right.Y, up.Y, forward.Y, 0, right.Z, up.Z, forward.Z, 0,
        -Vector3.Dot(right, eye), -Vector3.Dot(up, eye), -Vector3.Dot(forward, eye), 1);

    /// <summary>Left-handed, depth from −1 to 1.</summary>
    static Matrix4x4 Perspective(float tangent, float aspect, float near, float far) => new(
        1 / (tangent * aspect), 0, 0, 0, 0, 1 / tangent, 0, 0,
        0, 0, (far + near) / (far - near), 1, 0, 0, -2 * far * near / (far - near), 0);

    public void Light(Sky sky)
    {
        // W tells an open sky (1) from any other (0); Surroundings picks the layers it mirrors by
        // it.
        ToSun = new(Vector3.Normalize(sky.ToSun), sky.Backdrop == Backdrop.Open ? 1 : 0);
        // Eyes get used to the dark: the dimmer the sun, the more a lamp shines.
        float sun = (sky.Sun.X + sky.Sun.Y + sky.Sun.Z) / 3;
        // W is the lamps' strength: a mean sun of 1 gives 2.6 / 1.3 = 2, and below about 0.57 it
        // stays at 3.
        SunLight = new(sky.Sun, Math.Clamp(2.6f / (sun + 0.3f), 0.8f, 3));
        (LightAbove, LightAround, LightBelow) = (new(sky.Above, 0), new(sky.Around, 0), new(sky.Below, 0));
        (Haze, HazeAtSun) = (new(sky.Haze, sky.HazeDensity), new(sky.HazeAtSun, sky.HazeFall));
    }

    /// <summary>All shaders see these values from now on.</summary>
    public readonly unsafe void Use()
    {
        var gl = Gpu.Gl;
        if (buffer == 0)
        {
            buffer = gl.GenBuffer();
            // Binding point 0 keeps this buffer from here on, so once is enough.
            gl.BindBufferBase(BufferTargetARB.UniformBuffer, 0, buffer);
        }
        gl.BindBuffer(BufferTargetARB.UniformBuffer, buffer);
        // Replacing the whole store lets draws already issued keep the values they were given.
        gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)sizeof(ViewBlock), in this, BufferUsageARB.StreamDraw);
    }
}

/// <summary>The six sides of what a view sees.</summary>
struct Frustum
{
    Vector4 left, right, bottom, top, near, far;

    public Frustum(in Matrix4x4 m)
    {
        // A clip coordinate is the point times a matrix column, so −w ≤ x ≤ w becomes w + x ≥ 0
        // and w − x ≥ 0: all normals point inwards.
        Vector4 x = new(m.M11, m.M21, m.M31, m.M41), y = new(m.M12, m.M22, m.M32, m.M42), z = new(m.M13, m.M23, m.M33, m.M43), w = new(m.M14, m.M24, m.M34, m.M44);
        (left, right, bottom, top, near, far) = (Unit(w + x), Unit(w - x), Unit(w + y), Unit(w - y), Unit(w + z), Unit(w - z));
    }

    /// <summary>
    /// With a unit normal the dot product is a true distance, which the sphere test compares with a
    /// radius.
    /// </summary>
    static Vector4 Unit(Vector4 plane) => plane / new Vector3(plane.X, plane.Y, plane.Z).Length();

    public readonly bool Sees(Vector3 middle, float radius)
    {
        var at = new Vector4(middle, 1);
        return Vector4.Dot(left, at) > -radius && Vector4.Dot(right, at) > -radius && Vector4.Dot(near, at) > -radius
            && Vector4.Dot(bottom, at) > -radius && Vector4.Dot(top, at) > -radius && Vector4.Dot(far, at) > -radius;
    }

    public readonly bool Sees(Vector3 min, Vector3 max)
        => Reaches(left, min, max) && Reaches(right, min, max) && Reaches(near, min, max) && Reaches(bottom, min, max) && Reaches(top, min, max) && Reaches(far, min, max);

    /// <summary>A box in the space of a pose.</summary>
    public readonly bool Sees(in Matrix4x4 pose, Vector3 min, Vector3 max)
        => Reaches(Local(left, pose), min, max) && Reaches(Local(right, pose), min, max) && Reaches(Local(near, pose), min, max)
            && Reaches(Local(bottom, pose), min, max) && Reaches(Local(top, pose), min, max) && Reaches(Local(far, pose), min, max);

    /// <summary>
    /// Moves the plane into the box's space instead of moving eight corners out of it. The normal
    /// may lose its unit length under a scaled pose, but Reaches needs only the sign.
    /// </summary>
    static Vector4 Local(Vector4 plane, in Matrix4x4 m) => new(
        plane.X * m.M11 + plane.Y * m.M12 + plane.Z * m.M13, plane.X * m.M21 + plane.Y * m.M22 + plane.Z * m.M23,
        plane.X * m.M31 + plane.Y * m.M32 + plane.Z * m.M33, plane.X * m.M41 + plane.Y * m.M42 + plane.Z * m.M43 + plane.W);

    /// <summary>
    /// Tests just the corner farthest along the normal: for the plane x &gt; 5 and a box from 2 to
    /// 6, 6 − 5 &gt; 0 lets it pass.
    /// </summary>
    static bool Reaches(Vector4 plane, Vector3 min, Vector3 max)
        => plane.X * (plane.X > 0 ? max.X : min.X) + plane.Y * (plane.Y > 0 ? max.Y : min.Y) + plane.Z * (plane.Z > 0 ? max.Z : min.Z) + plane.W > 0;
}

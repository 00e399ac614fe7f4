/*
 * Computes the colour of one point of a roadside wall, with a method for each kind: stone, steel
 * rail, panels, tyres, hay and pickets. Each scales u and v to find the piece the point lies in
 * and its place within that piece, shades it by the distance to the edges, and roughens it with
 * Spots. They keep no state and do not call one another, so points can be asked for in any order.
 */
using System.Numerics;
using static Overdrift.Content.WorldPictures;

namespace Overdrift.Content;

/// <summary>What walls show to the road: u runs from the ground up, v along them.</summary>
static class WallPictures
{
    static readonly Vector3 paper = new(0.97f, 0.97f, 0.95f);

    public static Vector3 Stone(float u, float v)
    {
        const int courses = 4, blocks = 10;
        const float cap = 0.84f;
        bool isCap = u > cap;
        int row = isCap ? courses : (int)(u / cap * courses), count = isCap ? 8 : blocks + row % 2 * 2;
        // Count is whole, so v from 0 to 1 passes a whole number of blocks whatever the row's
        // shift. In row 1 along runs from 0.37 to 12.37, and the remainder by 12 on the next line
        // brings block 12 back to 0, so tones meet at the seam.
        float along = v * count + row * 0.37f, high = isCap ? (u - cap) / (1 - cap) : u / cap * courses - row;
        int block = (int)along % count;
        float wide = along - MathF.Floor(along), edge = MathF.Min(MathF.Min(wide, 1 - wide) * 2.2f, MathF.Min(high, 1 - high));
        float tone = Noise.At(block, row * 7 + 3), light = (isCap ? 0.93f : 0.66f + 0.26f * tone) + (Spots(u, v, 16, 4) - 0.47f) * 0.26f;
        // Each block is lit on its upper edge.
        light += 0.07f * Noise.Step(0.6f, 0.85f, high) - 0.08f * Noise.Step(0.35f, 0.1f, high);
        var color = new Vector3(light, light * (0.985f - 0.04f * tone), light * (0.95f - 0.09f * tone));
        return color * (0.48f + 0.52f * Noise.Step(0.03f, 0.13f, edge));
    }

    /// <summary>Two ridges with a valley between them, a bolt and a reflector at each post.</summary>
    public static Vector3 Rail(float u, float v)
    {
        // The cosine is 1 in the valley at u = 0.5 and -1 on the ridges at 0.25 and 0.75, hence it
        // is subtracted. The shifted sine lights one flank more than the other.
        float ridge = MathF.Cos((u - 0.5f) * MathF.Tau * 2), light = 0.66f - 0.20f * ridge + 0.16f * MathF.Sin((u - 0.5f) * MathF.Tau * 2 + 0.6f);
        light += (Spots(u * 0.25f, v, 16, 3) - 0.45f) * 0.10f;
        if (u is < 0.05f or > 0.95f) light = u > 0.5f ? 0.95f : 0.34f;
        // Distance to the nearer end of v, where the post stands; each end shows half a reflector
        // and the halves join when the picture repeats.
        float bolt = MathF.Min(v, 1 - v) * 4;
        if (bolt < 0.03f) light *= 0.6f;
        if (bolt < 0.09f && MathF.Abs(u - 0.5f) < 0.17f) return new(0.98f, 0.42f, 0.10f);
        return new(light, light * 1.01f, light * 1.03f);
    }

    public static Vector3 Panels(float u, float v)
    {
        float light = 0.80f + (Spots(u, v, 8, 5) - 0.47f) * 0.16f - 0.14f * Noise.Step(0.24f, 0, u), panel = v * 2 % 1;
        var color = new Vector3(light, light, light * 1.01f) * (0.5f + 0.5f * Seam(v, 0.006f));
        // Reflectors, red and white by turns, in the middle of each panel.
        if (MathF.Abs(panel - 0.5f) < 0.09f && u is > 0.46f and < 0.68f) return (panel - 0.5f) * 12 + u * 3 % 1 is > 0.6f and < 1.4f ? paper : new(0.95f, 0.24f, 0.20f);
        return color;
    }

    public static Vector3 Tyres(float u, float v)
    {
        const int high = 3, along = 6;
        float place = v * along, across = place - MathF.Floor(place) - 0.5f, up = u * high - MathF.Floor(u * high) - 0.5f;
        // Round from side to side and from rim to rim, with a line of tread.
        float round = MathF.Sqrt(MathF.Max(0, 1 - 3.9f * across * across)), rim = MathF.Sqrt(MathF.Max(0, 1 - 3.7f * up * up));
        float light = 0.20f + 0.76f * round * (0.35f + 0.65f * rim) + 0.10f * up;
        // Nine grooves to a tyre; the sign shifts the upper and lower halves by a quarter each
        // way, so their grooves stand half a step apart.
        if (MathF.Abs(up) < 0.30f && MathF.Abs(across) < 0.46f && (v * along * 9 + 0.25f * MathF.Sign(up)) % 1 < 0.22f) light *= 0.80f;
        return new Vector3(light) * (0.95f + (Spots(u, v, 16, 3) - 0.45f) * 0.2f);
    }

    public static Vector3 Hay(float u, float v)
    {
        const int along = 5;
        int row = u < 0.5f ? 0 : 1;
        // The upper row is shifted by half a bale, so that joints do not stand above one another.
        float place = v * along + row * 0.5f, across = place - MathF.Floor(place), up = u * 2 - row;
        float straw = Spots(u * 2, v * 0.25f, 64, 2), light = 0.84f + (straw - 0.38f) * 0.5f + 0.12f * (up - 0.5f) + 0.1f * (Noise.At((int)place % along, row) - 0.5f);
        float edge = MathF.Min(MathF.Min(across, 1 - across) * 2.4f, MathF.Min(up, 1 - up));
        if (MathF.Abs(across - 0.28f) < 0.014f || MathF.Abs(across - 0.72f) < 0.014f) light *= 0.62f;
        return new Vector3(light, light * 0.82f, light * 0.45f) * (0.5f + 0.5f * Noise.Step(0, 0.14f, edge));
    }

    public static Vector3 Pickets(float u, float v)
    {
        const int count = 26;
        float place = v * count, across = MathF.Abs(place - MathF.Floor(place) - 0.5f), leaf = Spots(u * 0.5f, v, 48, 2);
        var hedge = Noise.Mix(new Vector3(0.16f, 0.36f, 0.14f), new(0.46f, 0.68f, 0.25f), Math.Clamp((leaf - 0.2f) * 1.6f + u * 0.25f, 0, 1)) * (0.55f + 0.45f * u);
        // Half a picket is 0.29 of its spacing up to u = 0.70, then narrows to a point near 0.82,
        // above which only the hedge is left.
        bool picket = across < 0.29f - MathF.Max(0, u - 0.70f) * 2.4f, rail = u is > 0.18f and < 0.27f or > 0.52f and < 0.61f;
        if (!picket && !rail) return hedge;
        // Where both meet the picket's shading wins, so the rails seem to pass behind.
        return paper * (picket ? 1 - 0.22f * Noise.Step(0.16f, 0.29f, across) : 0.80f) * (0.80f + 0.20f * Noise.Step(0, 0.3f, u));
    }
}

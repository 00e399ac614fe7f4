/*
 * Paints square pictures pixel by pixel and saves them as PNG files. Write goes through the values
 * of WorldTexture, picks a painter for each and encodes the bitmap it gets back. A painter here is
 * a function from a place in the picture, u across and v down, both between 0 and 1, to a colour;
 * Draw calls it for each pixel. Their irregular parts come from Spots and Wrapped, whose noise
 * grid joins its last cell to its first. Banner goes one step further and lets Stamp write words
 * over what Draw has painted.
 */
using System.Numerics;
using SkiaSharp;

namespace Overdrift.Content;

/// <summary>Paints the pictures that all scenery shares, one for each <see cref="WorldTexture"/>. All repeat without a seam.</summary>
static class WorldPictures
{
    /// <summary>
    /// Pixels along each edge. Asphalt and RunOff multiply by it too, to get one noise value for
    /// each pixel.
    /// </summary>
    const int Size = 512;

    static readonly Vector3 white = new(0.97f, 0.97f, 0.95f);

    /// <summary>
    /// A file takes its name from its enum value, so renaming a value renames its picture on disk.
    /// Files of the same name are replaced.
    /// </summary>
    public static void Write(string folder)
    {
        // File.Create makes no folders, so the folder has to be there before the first picture;
        // one that exists already is left as it is.
        Directory.CreateDirectory(folder);
        foreach (var texture in Enum.GetValues<WorldTexture>())
        {
            // The bitmap belongs to this pass of the loop and is freed at its end, whether its
            // pixels came from Draw or from another class.
            using var bitmap = texture switch
            {
                WorldTexture.Asphalt => Draw(Asphalt),
                WorldTexture.Ground => Draw(Ground),
                WorldTexture.Turf => Draw(Turf),
                WorldTexture.Kerb => Draw((u, v) => Kerb(u, v, new(0.93f, 0.16f, 0.13f))),
                WorldTexture.KerbBlue => Draw((u, v) => Kerb(u, v, new(0.10f, 0.36f, 0.86f))),
                WorldTexture.KerbDark => Draw((u, v) => Kerb(u, v, new(0.16f, 0.17f, 0.20f))),
                WorldTexture.Stone => Draw(WallPictures.Stone),
                WorldTexture.Rail => Draw(WallPictures.Rail),
                WorldTexture.Panels => Draw(WallPictures.Panels),
                WorldTexture.Tyres => Draw(WallPictures.Tyres),
                WorldTexture.Hay => Draw(WallPictures.Hay),
                WorldTexture.Pickets => Draw(WallPictures.Pickets),
                WorldTexture.Barrier => Draw(Barrier),
                WorldTexture.Boards => BoardPictures.First(),
                WorldTexture.MoreBoards => BoardPictures.Second(),
                WorldTexture.RoadNames => BoardPictures.OnRoad(),
                WorldTexture.Countdown => BoardPictures.Countdown(),
                WorldTexture.Crowd => Draw(Crowd),
                WorldTexture.Banner => Banner(),
                WorldTexture.Windows => Draw(Windows),
                WorldTexture.Rock => Draw(Rock),
                WorldTexture.Planks => Draw(Planks),
                WorldTexture.Chevrons => Draw(Chevrons),
                WorldTexture.Cobbles => Draw(Cobbles),
                WorldTexture.Strata => Draw(Strata),
                WorldTexture.RunOff => Draw(RunOff),
                WorldTexture.Ice => Draw(Ice),
                WorldTexture.Plaster => HousePictures.Plaster(),
                WorldTexture.Timber => HousePictures.Timber(),
                WorldTexture.FarHomes => HousePictures.FarHomes(),
                WorldTexture.Shops => HousePictures.Shops(),
                _ => null,
            };
            // A value without a painter gets null above and leaves no file behind.
            if (bitmap == null) continue;
            using var file = File.Create(Path.Combine(folder, $"{texture}.png"));
            bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
        }
    }

    /// <summary>
    /// The caller owns the bitmap and has to dispose it. Colours are sampled at pixel centres, so u
    /// and v run from 0.001 to 0.999 and never reach 0 or 1. Painters rely on this: (int)(v *
    /// count) stays below count and can serve as an index.
    /// </summary>
    public static unsafe SKBitmap Draw(Func<float, float, Vector3> colorAt)
    {
        var bitmap = new SKBitmap(Size, Size, SKColorType.Rgba8888, SKAlphaType.Opaque);
        // The loop writes straight into the bitmap's memory and counts on rows of Size * 4 bytes
        // with no gap between them.
        byte* pixels = (byte*)bitmap.GetPixels();
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
            {
                // Painters may go above 1 or below 0, as 1.02 * 255 = 260 would not fit a byte;
                // clamping has to come before the cast, which then drops the fraction.
                var c = Vector3.Clamp(colorAt((x + 0.5f) / Size, (y + 0.5f) / Size), Vector3.Zero, Vector3.One) * 255;
                // Four bytes a pixel in the order of Rgba8888: the pixel at x = 3, y = 2 begins at
                // byte (2 * 512 + 3) * 4 = 4108.
                byte* pixel = pixels + (y * Size + x) * 4;
                (pixel[0], pixel[1], pixel[2], pixel[3]) = ((byte)c.X, (byte)c.Y, (byte)c.Z, 255);
            }
        return bitmap;
    }

    /// <summary>Noise that meets itself at the edges.</summary>
    public static float Spots(float u, float v, int period, int layers)
    {
        // Each layer has half the weight of the one before: three layers weigh 0.5 + 0.25 + 0.125
        // = 0.875 together. With noise that averages a half, the sum averages about 0.44, or 0.47
        // for four layers, which is why painters subtract such numbers to keep their mean
        // brightness.
        float strength = 0.5f, sum = 0;
        // Doubling keeps the period whole, and the place is scaled by the same number, so u = 0
        // and u = 1 fall on the same grid point in each layer. Adding a constant to u or v shifts
        // the pattern without opening a seam.
        for (int i = 0; i < layers; i++, period *= 2, strength /= 2) sum += strength * Wrapped(u * period, v * period, period);
        return sum;
    }

    /// <summary>
    /// One layer of smooth noise over a grid that starts again after period cells. There is no seam
    /// only if the caller's x and y cover a whole number of periods across the picture; period must
    /// be above zero.
    /// </summary>
    static float Wrapped(float x, float y, int period)
    {
        // Floor, not a plain cast, because a cast would round negative places towards zero and
        // leave a double cell there.
        int ix = (int)MathF.Floor(x), iy = (int)MathF.Floor(y);
        float fx = x - ix, fy = y - iy;
        // Eases the fraction so that the slope is flat at grid points and cells meet without a
        // crease: 0.25 becomes 0.156, 0.5 stays.
        fx = fx * fx * (3 - 2 * fx);
        fy = fy * fy * (3 - 2 * fy);
        // The remainder of a negative number is negative in C#, hence the second step: with a
        // period of 4, -1 gives -1 + 4 = 3, and 4 gives 0.
        int Wrap(int a) => (a % period + period) % period;
        // Blends along x on the upper and the lower grid row, then between both along y. The right
        // neighbour of the last column is column 0.
        return Noise.Mix(Noise.Mix(Noise.At(Wrap(ix), Wrap(iy)), Noise.At(Wrap(ix + 1), Wrap(iy)), fx),
            Noise.Mix(Noise.At(Wrap(ix), Wrap(iy + 1)), Noise.At(Wrap(ix + 1), Wrap(iy + 1)), fx), fy);
    }

    /// <summary>A soft bell of this width round a place.</summary>
    public static float Bell(float x, float width) => MathF.Exp(-x * x / (width * width));

    /// <summary>
    /// A piece of road seen from above: u goes across it, v along it. Dark wear and tyre tracks
    /// come first, and paint is laid over them.
    /// </summary>
    public static Vector3 Asphalt(float u, float v)
    {
        // Metres that the picture spans, so that places below can be given in metres from the
        // middle, -8 to 8.
        const float width = 16;
        float metres = (u - 0.5f) * width;
        float grain = Spots(u, v, 64, 3), wear = Spots(u + 0.3f, v, 4, 4), speckle = Noise.At((int)(u * Size), (int)(v * Size));
        float grey = 0.375f + (wear - 0.47f) * 0.055f + (grain - 0.45f) * 0.06f + (speckle - 0.5f) * 0.05f;
        // The absolute value mirrors one bell into two dark lanes, each centred 2.4 metres from
        // the middle.
        grey -= 0.055f * Bell(MathF.Abs(metres) - 2.4f, 1.4f);
        // Two pairs of tracks, the wheels of each 1.7 metres apart. They sway by a full sine turn
        // over v and so close at the edge; the track's own place shifts the phase, so they don't
        // sway in step. Noise breaks them up.
        foreach (float tyre in (ReadOnlySpan<float>)[-3.3f, -1.6f, 1.4f, 3.1f])
            grey -= 0.075f * Bell(metres - tyre - 0.25f * MathF.Sin(v * MathF.Tau + tyre), 0.13f) * Noise.Step(0.40f, 0.62f, Spots(tyre * 0.1f, v, 4, 3));
        var color = new Vector3(grey, grey * 0.985f, grey);
        float worn = 0.8f + 0.2f * Noise.Step(0.3f, 0.5f, Spots(u, v, 32, 3));
        // The step's limits run downwards, so paint is full within 0.11 metres of the line's
        // middle and gone at 0.17. That middle lies where the distance is 8 - 0.45 = 7.55 metres,
        // on both sides.
        color = Noise.Mix(color, white, Noise.Step(0.17f, 0.11f, MathF.Abs(MathF.Abs(metres) - width / 2 + 0.45f)) * worn * 0.95f);
        // The middle line is 0.2 metres wide and fills the first 36 percent of the picture's
        // length; repeating the picture makes the dashes.
        return MathF.Abs(metres) < 0.1f && v < 0.36f ? Noise.Mix(color, white, 0.8f * worn) : color;
    }

    static Vector3 Ground(float u, float v)
    {
        float spots = Spots(u, v, 6, 5), light = 0.88f + (spots - 0.47f) * 0.34f + (Wrapped(u * 64, v * 64, 64) - 0.5f) * 0.09f;
        // Two layers reach 0.75 at most, so a limit of 0.62 leaves only the peaks as small dark
        // flecks.
        light -= 0.07f * Noise.Step(0.62f, 0.72f, Spots(u + 0.4f, v, 16, 2));
        return new(light * (1 + (spots - 0.47f) * 0.25f), light + 0.01f, light * 0.94f);
    }

    /// <summary>Tufts that catch the light on their tips, with bare spots and a few small flowers.</summary>
    static Vector3 Turf(float u, float v)
    {
        // The blades use 128 by 96 cells with a period of 32, which is four and three whole
        // repeats, so they still meet at the edges.
        float spots = Spots(u, v, 5, 4), tufts = Wrapped(u * 40, v * 40, 40), blades = Wrapped(u * 128, v * 96, 32), light = 0.80f + (spots - 0.47f) * 0.42f;
        light += (tufts - 0.45f) * 0.22f + (blades - 0.5f) * 0.18f;
        float bare = Noise.Step(0.66f, 0.74f, Spots(u + 0.37f, v + 0.2f, 9, 3));
        var color = new Vector3(light * (0.97f + (spots - 0.47f) * 0.35f), light, light * 0.86f);
        color = Noise.Mix(color, new Vector3(1.02f, 0.84f, 0.72f) * light, bare * 0.6f);
        // A grid of 40 by 40 cells for the flowers; x and y below are measured from the middle of
        // the cell.
        int column = (int)(u * 40), row = (int)(v * 40);
        float x = u * 40 - column - 0.5f, y = v * 40 - row - 0.5f;
        // The few cells whose noise passes 0.965 get a flower. Its radius is the root of 0.10,
        // about 0.32 of a cell or 4 pixels, so it never crosses into the next cell.
        return Noise.At(column * 3, row * 7) > 0.965f && x * x + y * y < 0.10f ? new(1, 1, 0.92f) : color;
    }

    /// <summary>
    /// Goes from 0 on a joint to 1 at this width from it. Joints lie at v = 0, 0.5 and 1, which
    /// suits pictures of two equal pieces. Callers scale it to darken the joint.
    /// </summary>
    public static float Seam(float v, float width) => Noise.Step(0, width, MathF.Min(MathF.Abs(v - 0.5f), MathF.Min(v, 1 - v)));

    static Vector3 Kerb(float u, float v, Vector3 dark)
    {
        var color = v < 0.5f ? dark : white;
        return color * (0.94f + (Spots(u, v, 16, 3) - 0.45f) * 0.16f) * (0.85f + 0.15f * Seam(v, 0.012f)) * (0.88f + 0.12f * Noise.Step(0, 0.2f, u));
    }

    /// <summary>Panels of blue and white with the makers' double slash.</summary>
    static Vector3 Barrier(float u, float v)
    {
        bool blue = v < 0.5f;
        var color = new Vector3(0.86f, 0.88f, 0.91f);
        if (u is > 0.30f and < 0.86f) color = blue ? new(0.07f, 0.36f, 0.82f) : new(0.88f, 0.90f, 0.93f);
        // The remainder starts again in each half, so both panels carry the same slash; the u term
        // makes it lean.
        float slash = v * 2 % 1 + (u - 0.5f) * 0.25f;
        // Two strokes, each 0.12 of a panel thick, round 0.3 and 0.5, which leaves a gap of 0.08
        // between them.
        if (u is > 0.42f and < 0.74f && (MathF.Abs(slash - 0.5f) < 0.06f || MathF.Abs(slash - 0.3f) < 0.06f)) color = blue ? Vector3.One : new(1, 0.72f, 0.1f);
        return color * (0.97f + (Spots(u, v, 8, 4) - 0.47f) * 0.08f) * (0.55f + 0.45f * Seam(v, 0.006f)) * (0.84f + 0.16f * Noise.Step(0, 0.25f, u));
    }

    static Vector3 Crowd(float u, float v)
    {
        // Each cell holds one person, 32 pixels wide and 128 high.
        const int columns = 16, rows = 4;
        ReadOnlySpan<Vector3> shirts = [new(0.95f, 0.3f, 0.25f), new(0.98f, 0.78f, 0.2f), new(0.2f, 0.6f, 0.9f), white, new(0.3f, 0.75f, 0.45f), new(0.95f, 0.5f, 0.7f), new(0.25f, 0.3f, 0.5f)];
        int column = (int)(u * columns), row = (int)(v * rows);
        // Here y runs down from the cell's top, so a larger value of tall puts the head lower.
        float x = u * columns - column - 0.5f, y = v * rows - row, tall = Noise.At(column + 40, row * 5 + 1), top = 0.12f + 0.16f * tall;
        // The head is tested first and so covers the shirt. Squaring the noise makes the lighter
        // skin tones more frequent.
        if (new Vector2(x, (y - top - 0.14f) * 1.8f).Length() < 0.2f) return Noise.Mix(new Vector3(0.98f, 0.80f, 0.66f), new(0.55f, 0.36f, 0.26f), tall * tall);
        // Shoulders start about where the head ends. The factor 6.99 keeps the index at 6 or less
        // even when the noise reaches 1; it has to follow the number of shirts.
        if (y > top + 0.25f && MathF.Abs(x) < 0.42f) return shirts[(int)(Noise.At(column, row * 7 + 3) * 6.99f)] * (1 - 0.25f * (y - 0.4f));
        return new(0.30f, 0.36f, 0.46f);
    }

    static Vector3 Windows(float u, float v)
    {
        // Buildings.Storeys counts on eight windows each way when it sizes its walls.
        const int count = 8;
        int column = (int)(u * count), row = (int)(v * count);
        float x = MathF.Abs(u * count - column - 0.5f), y = v * count - row;
        if (x > 0.34f || y is < 0.2f or > 0.82f) return new Vector3(0.42f, 0.46f, 0.56f) * (y > 0.92f ? 0.7f : 1);
        // One number decides about the window: above 0.52 it is lit warm, from there down to 0.44
        // it is cool and bright, below that dark.
        float chance = Noise.At(column * 3 + 1, row * 5 + 2), shade = 0.8f + 0.2f * y;
        if (chance > 0.52f) return new Vector3(1, 0.86f - 0.2f * (chance - 0.5f), 0.52f) * shade;
        return chance > 0.44f ? new Vector3(0.6f, 0.9f, 1) * shade : new Vector3(0.14f, 0.18f, 0.3f) * (1.3f - 0.4f * y);
    }

    static Vector3 Rock(float u, float v)
    {
        // Six layers fit into v, bent by noise; line is the distance to the nearest whole layer
        // number, where the dark groove runs.
        float layer = v * 6 + (Spots(u, v, 4, 3) - 0.5f) * 1.2f, line = MathF.Abs(layer - MathF.Round(layer));
        // The double remainder gives layers 6 and 0 the same tone, so the bottom edge matches the
        // top.
        float light = 0.82f + 0.12f * Noise.At(((int)MathF.Round(layer) % 6 + 6) % 6, 4) + (Spots(u, v, 12, 4) - 0.47f) * 0.3f;
        return new Vector3(light, light * 0.985f, light * 0.96f) * (0.78f + 0.22f * Noise.Step(0, 0.09f, line));
    }

    /// <summary>Cream, orange and dark red by turns, each layer with a shaded ledge below it.</summary>
    static Vector3 Strata(float u, float v)
    {
        ReadOnlySpan<Vector3> layers = [new(1, 0.97f, 0.90f), new(0.90f, 0.66f, 0.52f), new(0.98f, 0.82f, 0.68f), new(0.74f, 0.44f, 0.34f), new(0.94f, 0.72f, 0.56f), new(0.84f, 0.56f, 0.42f)];
        const int count = 12;
        float place = v * count + (Spots(u, v, 3, 4) - 0.47f) * 1.5f;
        // Noise can push the place below 0 or beyond 12; wrapped, -1 becomes layer 11.
        int layer = ((int)MathF.Floor(place) % count + count) % count;
        float high = place - MathF.Floor(place), light = 0.96f + (Spots(u, v * 4, 12, 3) - 0.45f) * 0.22f;
        // Picture rows run downwards, so the ledge hangs at the start.
        light *= 0.80f + 0.20f * Noise.Step(0, 0.16f, high) + 0.06f * Noise.Step(0.8f, 1, high);
        // Five steps in a list of six walk it backwards: 0, 5, 4, 3, 2, 1. The division moves the
        // upper six layers on by one, to 1, 0, 5, 4, 3, 2.
        return layers[(layer * 5 + layer / 6) % layers.Length] * light;
    }

    /// <summary>Broad slanted stripes in two tones, a white line along the kerb, and the seams of the slabs below.</summary>
    static Vector3 RunOff(float u, float v)
    {
        const int stripes = 4, slabs = 2;
        // The distance from the middle of a repeat, 0 to 0.5. The step below changes tone round
        // 0.25, so both tones are equally broad.
        float slant = v * stripes + u * 1.2f, stripe = MathF.Abs(slant - MathF.Floor(slant) - 0.5f);
        float worn = Spots(u, v, 12, 4), light = 0.72f + 0.24f * Noise.Step(0.235f, 0.265f, stripe) + (worn - 0.47f) * 0.16f + (Noise.At((int)(u * Size), (int)(v * Size)) - 0.5f) * 0.07f;
        var color = new Vector3(light);
        // Whiter than 1 on purpose, so that a half-worn line still comes out bright; Draw cuts off
        // the rest.
        if (u is > 0.05f and < 0.10f) color = Noise.Mix(color, new(1.25f), 0.55f + worn * 0.4f);
        float seam = v * slabs - MathF.Floor(v * slabs);
        return color * (0.62f + 0.38f * Noise.Step(0, 0.012f, MathF.Min(seam, 1 - seam))) * (0.7f + 0.3f * Noise.Step(0, 0.012f, MathF.Abs(u - 0.55f)));
    }

    /// <summary>Dark and clear in places, frosted in others; white cracks run through it, each with a fainter one in its depth.</summary>
    static Vector3 Ice(float u, float v)
    {
        // A crack follows the contour where the noise equals 0.44, close to its average, so it
        // winds through the whole picture. Width is measured in noise, not in pixels.
        static float Crack(float u, float v, int period, float width) => Noise.Step(width, 0, MathF.Abs(Spots(u, v, period, 3) - 0.44f));
        float frost = Noise.Step(0.42f, 0.66f, Spots(u + 0.2f, v, 5, 4)), deep = Spots(u, v + 0.4f, 3, 3);
        var color = Noise.Mix(new Vector3(0.40f, 0.62f, 0.78f) * (0.82f + 0.4f * deep), new(0.86f, 0.94f, 0.98f), frost * 0.75f);
        // The same cracks moved by some 6 and 8 pixels, wider and fainter. They go on first, so
        // the white ones lie above them.
        color = Noise.Mix(color, new(0.72f, 0.86f, 0.95f), 0.5f * Crack(u + 0.012f, v + 0.015f, 4, 0.012f));
        // The stronger of two cracks counts, not their sum, so crossings don't turn brighter.
        return Noise.Mix(color, new(0.97f, 0.99f, 1), 0.85f * MathF.Max(Crack(u, v, 4, 0.007f), 0.6f * Crack(u + 0.5f, v + 0.3f, 7, 0.008f)));
    }

    static Vector3 Planks(float u, float v)
    {
        const int count = 5;
        int plank = (int)(v * count);
        float across = v * count - plank, grain = Spots(u * 0.5f, v, 32, 2), light = 0.78f + 0.16f * Noise.At(plank, 7) + (grain - 0.4f) * 0.18f;
        return new Vector3(light, light * 0.86f, light * 0.68f) * (0.6f + 0.4f * Noise.Step(0, 0.06f, MathF.Min(across, 1 - across)));
    }

    static Vector3 Chevrons(float u, float v)
    {
        // Distance from the middle row shifts the stripe, which bends it into an arrow with its
        // tip at v = 0.5, towards larger u. Four whole repeats let it join along u.
        float place = (u * 4 + MathF.Abs(v - 0.5f) * 1.1f) % 1;
        var color = place is > 0.42f and < 0.86f ? white : new Vector3(0.90f, 0.14f, 0.12f);
        return v is < 0.05f or > 0.95f ? new(0.16f, 0.18f, 0.22f) : color;
    }

    static Vector3 Cobbles(float u, float v)
    {
        // The number of rows has to stay even: every second row is shifted by half a stone, and
        // row 17 must meet an unshifted row 0.
        const int rows = 18, columns = 14;
        int row = (int)(v * rows);
        float shifted = u * columns + (row % 2 == 0 ? 0 : 0.5f);
        // In a shifted row the last half stone gets number 14, which wraps to 0, so it has the
        // tone of the half at the left edge.
        int column = (int)shifted % columns;
        float x = MathF.Abs(shifted - MathF.Floor(shifted) - 0.5f), y = MathF.Abs(v * rows - row - 0.5f), edge = MathF.Max(x, y * 1.05f);
        float light = 0.52f + 0.2f * (Noise.At(column, row * 3 + 1) - 0.5f) + (Spots(u, v, 32, 2) - 0.4f) * 0.12f;
        return new Vector3(light, light * 0.97f, light * 0.92f) * (0.55f + 0.45f * Noise.Step(0.49f, 0.38f, edge));
    }

    static SKBitmap Banner()
    {
        (string Words, uint Ground)[] rows = [("OVERDRIFT GP", 0x12204A), ("最后一圈  LAST LAP", 0xE0301F), ("终点  FINISH", 0x12204A), ("起点  START", 0x0F8A5A)];
        // The bands and the chequered ends are painted first, because Stamp needs a finished
        // bitmap to write on.
        var bitmap = Draw((u, v) =>
        {
            int row = (int)(v * rows.Length);
            bool chequered = u is < 0.08f or > 0.92f;
            // Squares of 1/50 by 1/16 of the picture, about 10 by 32 pixels; an even sum of column
            // and row is white.
            return !chequered ? new Paint(rows[row].Ground).Color : ((int)(u * 50) + (int)(v * 16)) % 2 == 0 ? white : new(0.08f, 0.09f, 0.12f);
        });
        // Each frame is a quarter of the height and leaves out the chequered ends. The 4 has to
        // match the number of rows.
        for (int i = 0; i < rows.Length; i++)
            Stamp(bitmap, rows[i].Words, SKColors.White, new(Size * 0.08f, i * Size / 4, Size * 0.92f, (i + 1) * Size / 4), 0.57f);
        return bitmap;
    }

    /// <summary>Words as large as their frame allows.</summary>
    /// <param name="squeeze">How much narrower letters are than normal: the picture gets stretched when it is shown.</param>
    public static void Stamp(SKBitmap bitmap, string words, SKColor color, SKRect frame, float squeeze)
    {
        using var canvas = new SKCanvas(bitmap);
        using var face = Lettering.Face(SKFontStyle.BoldItalic);
        // Size 100 serves only for measuring; the canvas scales the letters to their real size.
        using var font = new SKFont(face, 100) { Edging = SKFontEdging.Antialias, SkewX = -0.18f };
        using var paint = new SKPaint { Color = color, IsAntialias = true };
        // The smaller of two scales wins, so words fit both ways. In a banner row of 430 by 128,
        // words measuring 600 by 70 would allow 370 / 342 = 1.08 by width and 79 / 70 = 1.13 by
        // height, and get 1.08.
        float width = font.MeasureText(words, out var bounds), size = MathF.Min(frame.Width * 0.86f / (width * squeeze), frame.Height * 0.62f / bounds.Height);
        // Moving before scaling keeps the frame's middle as the origin; the offset in DrawText
        // then centres the ink itself, not the baseline.
        canvas.Translate(frame.MidX, frame.MidY);
        canvas.Scale(size * squeeze, size);
        canvas.DrawText(words, 0, -bounds.MidY, SKTextAlign.Center, font, paint);
    }
}

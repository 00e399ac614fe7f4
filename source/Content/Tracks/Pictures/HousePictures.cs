/*
 * Paints house fronts and night shops by laying flat shapes over a wall. Paint has
 * WorldPictures.Draw colour the whole wall from u and v, then calls a floor painter for strips 0
 * to 3 from the top down, each with a new Brush. The Brush sets the canvas so that shapes are
 * given in metres from the strip's lower left corner, and builds windows, shutters, flowers and
 * doors from boxes and dots. Shapes cover what was painted before them, so the order of calls
 * decides what is seen. Shops uses the same Brush at half width, to set two shops in each strip.
 */
using System.Numerics;
using SkiaSharp;

namespace Overdrift.Content;

/// <summary>
/// Fronts of houses with all that makes them lived in. A picture holds two kinds of house, one above the other: each an upper floor
/// over its ground floor, 6 m wide in three bays that go on without a seam.
/// </summary>
static class HousePictures
{
    public const float Wide = 6, Storey = 2.5f;
    /// <summary>
    /// Strips 0 and 1 are the upper and ground floor of the upper house, 2 and 3 those of the lower
    /// one. The painters rely on this: an odd index is a ground floor, and one above 1 belongs to
    /// the lower house.
    /// </summary>
    const int Floors = 4;
    const float Bay = Wide / 3;

    static readonly SKColor glass = new(0x3E, 0x5C, 0x78), sheen = new(0x7F, 0xA6, 0xC4), lamp = new(0xFF, 0xC2, 0x5A), lampHeart = new(0xFF, 0xE6, 0xA0),
        frame = new(0xF4, 0xF0, 0xE6), leaf = new(0x4F, 0x8F, 0x3C), shade = new(0, 0, 0, 70);
    /// <summary>
    /// Flowers picks from these by a sum that reaches 3, so there must be at least four.
    /// </summary>
    static readonly SKColor[] blooms = [new(0xE8, 0x3A, 0x4A), new(0xFF, 0x8F, 0xB0), new(0xFF, 0xC9, 0x3A), SKColors.White];

    /// <summary>Plaster: by day above, with lamps lit below.</summary>
    public static SKBitmap Plaster() => Paint((u, v) => Wall(u, v, 0.97f, 0.93f), (floors, i) =>
    {
        bool lit = i > 1, ground = i % 2 == 1;
        var shutters = lit ? new SKColor(0x4A, 0x6E, 0x5E) : new SKColor(0x3F, 0x86, 0x8C);
        if (ground)
        {
            floors.Box(0, 0, Wide, 0.42f, new(0x9C, 0x92, 0x88));
            floors.Box(0, 0.42f, Wide, 0.05f, new(0xC8, 0xC0, 0xB4));
            // The door fills the middle bay, at 3 m; the loop below leaves that bay out on the
            // ground floor.
            floors.Door(Bay * 1.5f, 1.06f, 2.02f, lit ? new(0x7A, 0x42, 0x2A) : new(0x2F, 0x6A, 0x52), lit);
        }
        else floors.Box(0, 2.4f, Wide, 0.1f, new(0xE2, 0xDA, 0xCC));
        for (int bay = 0; bay < 3; bay++)
        {
            if (ground && bay == 1) continue;
            float x = Bay * (bay + 0.5f), sill = ground ? 0.95f : 0.75f;
            // One bay of the lower house stays dark on both floors, so that not everybody seems to
            // be at home.
            floors.Window(x, sill, 0.86f, 1.16f, lit && bay != 2);
            floors.Shutters(x, sill, 0.86f, 1.16f, shutters);
            if (!ground || bay == 0) floors.Flowers(x, sill, 1.1f, bay + i);
        }
    });

    /// <summary>Mountain houses: wood above a foot of stone; by day above, with lamps lit below.</summary>
    public static SKBitmap Timber() => Paint((u, v) => Boards(u, v), (floors, i) =>
    {
        bool lit = i > 1, ground = i % 2 == 1;
        if (ground)
        {
            floors.Stones(0, 0, Wide, 0.85f);
            floors.Door(Bay * 1.5f, 1.1f, 2.05f, new(0x3E, 0x6A, 0x48), lit);
        }
        else
        {
            floors.Box(0, 2.36f, Wide, 0.14f, new(0x5A, 0x36, 0x20));
            // The balcony's rail, with hearts cut out of it.
            floors.Box(0, 0, Wide, 0.62f, new(0xB4, 0x7C, 0x4A));
            // Dark slits from 0.1 to 5.85 m. The step of 0.25 divides the 6 m evenly, so the
            // spacing goes on unbroken where the picture repeats.
            for (float x = 0.1f; x < Wide; x += 0.25f) floors.Box(x, 0.06f, 0.05f, 0.5f, new(0x6E, 0x42, 0x26));
            floors.Box(0, 0.6f, Wide, 0.08f, new(0xDA, 0xA8, 0x6C));
        }
        for (int bay = 0; bay < 3; bay++)
        {
            if (ground && bay == 1) continue;
            // The sills clear what lies below: the ground floor's flower box starts at 0.76 and
            // overlaps the stone only a little, while upstairs the window stands above the rail's
            // top at 0.68.
            float x = Bay * (bay + 0.5f), sill = ground ? 1.08f : 0.9f;
            floors.Window(x, sill, 0.8f, 0.98f, lit);
            floors.Shutters(x, sill, 0.8f, 0.98f, new(0xC2, 0x3A, 0x2E));
            // Three times the floor leaves seed % 3 equal to the bay, so a bay keeps its pair of
            // colours on both floors.
            floors.Flowers(x, sill, 1, bay + i * 3);
        }
    });

    /// <summary>The island's houses of paper and dark wood above, the desert's of clay below.</summary>
    public static SKBitmap FarHomes() => Paint((u, v) => v < 0.5f ? Wall(u, v, 0.98f, 0.96f) : Wall(u, v, 0.97f, 0.9f) * new Vector3(1, 0.93f, 0.84f), (floors, i) =>
    {
        // This split has to agree with v < 0.5 in the wall function, or paper houses would stand
        // on clay walls.
        if (i < 2) Paper(floors, i == 1);
        else Clay(floors, i == 3);
    });

    static void Paper(Brush floors, bool ground)
    {
        SKColor wood = new(0x4A, 0x34, 0x2C), paper = new(0xFF, 0xF0, 0xCC);
        if (ground) floors.Stones(0, 0, Wide, 0.3f);
        floors.Box(0, 2.36f, Wide, 0.14f, wood);
        floors.Box(0, ground ? 0.3f : 0, Wide, 0.1f, wood);
        for (int bay = 0; bay < 3; bay++)
        {
            floors.Box(Bay * bay - 0.07f, 0, 0.14f, Storey, wood);
            // Here high is the height of the screen and not its top: it covers 0.4 to 2.0 on the
            // ground floor and 0.7 to 1.8 above.
            float x = Bay * (bay + 0.5f), low = ground ? 0.4f : 0.7f, high = ground ? 1.6f : 1.1f;
            floors.Box(x - 0.72f, low, 1.44f, high, wood);
            floors.Box(x - 0.66f, low + 0.06f, 1.32f, high - 0.12f, paper);
            // Four bars cut the 1.32 m of paper into five panes of 0.264; taking off 0.015 centres
            // each bar on its cut.
            for (int k = 1; k < 5; k++) floors.Box(x - 0.66f + k * 0.264f - 0.015f, low, 0.03f, high, wood);
            // Ends 0.1 short of the top so that no bar crowds the frame: four on the ground floor,
            // from 0.75 to 1.80, and two upstairs.
            for (float y = low + 0.35f; y < low + high - 0.1f; y += 0.35f) floors.Box(x - 0.66f, y, 1.32f, 0.03f, wood);
        }
        if (!ground) return;
        // A short curtain hangs over the way in.
        for (int k = 0; k < 4; k++) floors.Box(Bay * 1.5f - 0.74f + k * 0.375f, 1.25f, 0.35f, 0.85f, new(0x2E, 0x4E, 0x9A));
        floors.Dot(Bay * 1.5f, 1.7f, 0.2f, SKColors.White);
    }

    static void Clay(Brush floors, bool ground)
    {
        SKColor blue = new(0x2E, 0x8A, 0x96), beam = new(0x7A, 0x4A, 0x2C);
        if (ground)
        {
            floors.Box(0, 0, Wide, 0.3f, new(0xB8, 0x7A, 0x52));
            floors.Door(Bay * 1.5f, 1.1f, 1.95f, blue, false);
        }
        for (int bay = 0; bay < 3; bay++)
        {
            float x = Bay * (bay + 0.5f);
            // Beam ends at -0.66, 0 and 0.66 from the bay's middle. The bound of 0.7 leaves room
            // for rounding in the added steps.
            for (float away = -0.66f; away < 0.7f; away += 0.66f) floors.Dot(x + away, 2.26f, 0.09f, beam);
            // Skipped only after the beams, so they run on above the door.
            if (ground && bay == 1) continue;
            floors.Box(x - 0.5f, 0.86f, 1, 1.12f, SKColors.White);
            floors.Window(x, 0.95f, 0.7f, 0.9f, false);
            floors.Shutters(x, 0.95f, 0.7f, 0.9f, blue);
        }
        if (!ground) floors.Box(0, 2.42f, Wide, 0.08f, new(0xE8, 0xB4, 0x84));
    }

    /// <summary>Four rows of shops at night, each 12 m long.</summary>
    public static SKBitmap Shops()
    {
        // Two to a strip and four strips: eight shops fill the picture, and a ninth would fall
        // below it.
        ReadOnlySpan<(string Name, uint Sign, uint Light)> shops =
        [
            ("拉面馆", 0xE0403A, 0xFFC878), ("城南书店", 0x2F6AD0, 0xFFE2B0), ("电玩城", 0x8A3CF0, 0xC8A0FF), ("夜咖啡", 0x1F8A5A, 0xFFD49A),
            ("轮胎行", 0x20242E, 0xBFE4FF), ("花店", 0xD0407A, 0xFFC8DC), ("深夜食堂", 0xD0781F, 0xFFB870), ("老唱片", 0x1F2A4A, 0x9AE0F0),
        ];
        var bitmap = WorldPictures.Draw((_, _) => new(0.13f, 0.15f, 0.22f));
        using var canvas = new SKCanvas(bitmap);
        for (int i = 0; i < shops.Length; i++)
        {
            // In metres, as on a floor; two shops stand side by side.
            var (name, sign, light) = shops[i];
            // The start is in metres of the full 6 m width, before halving: 3 m puts the second
            // shop at pixel 256.
            var brush = new Brush(canvas, i / 2, i % 2 * Wide / 2, 0.5f);
            SKColor glow = Opaque(light), dark = new(0x20, 0x26, 0x36);
            brush.Box(0.15f, 0.25f, 5.7f, 1.55f, glow);
            brush.Box(0.15f, 0.25f, 5.7f, 0.35f, Dimmed(glow, 0.82f));
            for (int k = 0; k < 7; k++)
            {
                // Goods on shelves, and somebody who looks at them.
                float x = 0.4f + k * 0.78f, tall = 0.25f + 0.5f * Noise.At(i, k);
                // The fourth place would begin at 2.74 m, where the door stands from 2.55 to 3.45.
                if (k == 3) continue;
                brush.Box(x, 0.25f, 0.5f, tall, Dimmed(Opaque(k % 2 == 0 ? sign : light), 0.55f));
                brush.Box(x - 0.08f, 1.1f, 0.66f, 0.06f, Dimmed(glow, 0.6f));
                brush.Box(x + 0.05f, 1.16f, 0.14f, 0.22f, Opaque(sign));
                brush.Box(x + 0.26f, 1.16f, 0.18f, 0.16f, Dimmed(Opaque(sign), 0.7f));
            }
            float guest = 1.2f + 3.2f * Noise.At(i, 9);
            brush.Box(guest, 0.25f, 0.42f, 0.95f, dark);
            brush.Dot(guest + 0.21f, 1.34f, 0.17f, dark);
            // Painted after goods and guest, so a guest who happens to stand here is hidden by the
            // door.
            brush.Box(2.55f, 0.1f, 0.9f, 1.7f, dark);
            brush.Box(2.65f, 0.2f, 0.7f, 1.5f, Dimmed(glow, 0.92f));
            for (float x = 0.08f; x < 6; x += 1.94f) brush.Box(x, 0.1f, 0.08f, 1.75f, dark);
            brush.Box(0.1f, 1.86f, 5.8f, 0.58f, Opaque(sign));
            canvas.ResetMatrix();
            // Back in pixels for Stamp: the sign board from 1.86 to 2.44 m lies about 3 to 33
            // pixels below the strip's top, which the text's box matches.
            float left = i % 2 * 256, top = i / 2 * 128;
            WorldPictures.Stamp(bitmap, name, SKColors.White, new(left + 10, top + 2, left + 246, top + 34), 1);
        }
        return bitmap;
    }

    static SKColor Opaque(uint rgb) => new(rgb | 0xFF000000);

    /// <summary>
    /// The result is opaque whatever alpha came in, so this is no use for shade. Keep light between
    /// 0 and 1, for the cast to byte does not clamp.
    /// </summary>
    static SKColor Dimmed(SKColor color, float light) => new((byte)(color.Red * light), (byte)(color.Green * light), (byte)(color.Blue * light));

    static SKBitmap Paint(Func<float, float, Vector3> wall, Action<Brush, int> floor)
    {
        var bitmap = WorldPictures.Draw(wall);
        using var canvas = new SKCanvas(bitmap);
        for (int i = 0; i < Floors; i++) floor(new Brush(canvas, i, 0, 1), i);
        return bitmap;
    }

    static Vector3 Wall(float u, float v, float light, float warm)
    {
        // Runs from 0 at a strip's top to 1 at its foot, so the next line darkens the wall towards
        // the foot of every floor.
        float low = v * Floors % 1, spots = WorldPictures.Spots(u, v, 8, 4) - 0.47f;
        light += spots * 0.12f - 0.05f * Noise.Step(0.6f, 1, low);
        // Green falls half as far as blue: with warm = 0.9 the factors are 1, 0.95 and 0.9.
        return new(light, light * (0.5f + warm / 2), light * warm);
    }

    static Vector3 Boards(float u, float v)
    {
        const int boards = 36;
        // 36 boards make nine to a floor, so a joint falls on each border between floors. The
        // spots are sampled at half u and eight times v, which draws them out along the board as
        // grain.
        float place = v * boards, high = place - MathF.Floor(place), light = 0.82f + 0.2f * Noise.At((int)place, 3) + (WorldPictures.Spots(u * 0.5f, v * 8, 32, 2) - 0.4f) * 0.16f;
        return new Vector3(0.70f, 0.44f, 0.27f) * light * (0.62f + 0.38f * Noise.Step(0, 0.16f, MathF.Min(high, 1 - high)));
    }

    /// <summary>Paints on one floor, in metres from its lower left corner.</summary>
    sealed class Brush
    {
        readonly SKCanvas canvas;

        /// <summary>
        /// Each new Brush resets the matrix of the shared canvas, so an older one must not be used
        /// after it. Nothing clips to the strip: a shape below 0 or above 2.5 m lands on the
        /// neighbour.
        /// </summary>
        public Brush(SKCanvas canvas, int floor, float from, float share)
        {
            // Side of the picture in pixels; it must agree with the bitmap, or the strips miss the
            // quarters of the wall.
            const float size = 512;
            this.canvas = canvas;
            canvas.ResetMatrix();
            canvas.Translate(from * size / Wide, (floor + 1) * size / Floors);
            // The negative scale turns y upwards. On floor 0 at full width, the point 3 m along
            // and 1 m up lands on pixel 256, 76.8. A metre is 85.3 pixels across but 51.2 high, so
            // a Dot is round only once the picture covers 6 by 10 m.
            canvas.Scale(size / Wide * share, -size / Floors / Storey);
        }

        public void Box(float x, float y, float wide, float high, SKColor color)
        {
            using var paint = new SKPaint { Color = color, IsAntialias = true };
            canvas.DrawRect(x, y, wide, high, paint);
        }

        public void Dot(float x, float y, float radius, SKColor color)
        {
            using var paint = new SKPaint { Color = color, IsAntialias = true };
            canvas.DrawCircle(x, y, radius, paint);
        }

        public void Window(float middle, float sill, float wide, float high, bool lit)
        {
            float left = middle - wide / 2;
            // Reaches 0.05 m past the frame on the right, and that strip is what remains visible
            // as its shadow.
            Box(left - 0.09f, sill - 0.05f, wide + 0.22f, high + 0.12f, shade);
            Box(left - 0.08f, sill - 0.06f, wide + 0.16f, high + 0.16f, frame);
            Box(left, sill, wide, high, lit ? lamp : glass);
            // Dark glass shines up to its upper edge; a lit pane stops at 0.85 of the height and
            // leaves a darker strip of lamplight above.
            Box(left, sill + high * 0.45f, wide, high * (lit ? 0.4f : 0.55f), lit ? lampHeart : sheen);
            Box(middle - 0.03f, sill, 0.06f, high, frame);
            Box(left, sill + high * 0.58f, wide, 0.05f, frame);
            Box(left - 0.14f, sill - 0.1f, wide + 0.28f, 0.08f, Dimmed(frame, 0.86f));
        }

        public void Shutters(float middle, float sill, float wide, float high, SKColor color)
        {
            const float leafWide = 0.4f;
            foreach (int side in (int[])[-1, 1])
            {
                // For a window 0.86 wide the leaves lie 0.52 to 0.92 m from its middle. A window
                // wider than about 1.02 m would push them over the border of its 2 m bay, and at
                // the picture's edge they would be cut off.
                float left = middle + side * (wide / 2 + 0.09f + leafWide / 2) - leafWide / 2;
                Box(left + 0.05f, sill - 0.08f, leafWide, high + 0.04f, shade);
                Box(left, sill - 0.04f, leafWide, high + 0.08f, color);
                for (float y = sill + 0.06f; y < sill + high - 0.06f; y += 0.13f) Box(left + 0.05f, y, leafWide - 0.1f, 0.045f, Dimmed(color, 0.72f));
            }
        }

        /// <summary>
        /// Call it after Window and Shutters, as the box is wider than the pane and overlaps them.
        /// The seed must not be negative, or the index into blooms could be.
        /// </summary>
        public void Flowers(float middle, float sill, float wide, int seed)
        {
            Box(middle - wide / 2, sill - 0.32f, wide, 0.24f, new(0xA8, 0x5A, 0x36));
            for (int i = 0; i < 9; i++) Dot(middle + wide * (i / 8f - 0.5f), sill - 0.06f, 0.1f, leaf);
            // Blooms sit halfway between the nine leaves and take turns between two neighbouring
            // colours: seed 4 starts at 4 % 3 = 1 and so alternates entries 1 and 2.
            for (int i = 0; i < 8; i++) Dot(middle + wide * ((i + 0.5f) / 8 - 0.5f), sill - 0.04f + 0.12f * Noise.At(i, seed), 0.075f, blooms[(i + seed) % 2 + seed % 3]);
        }

        public void Door(float middle, float wide, float high, SKColor color, bool lit)
        {
            float left = middle - wide / 2;
            Box(left - 0.16f, 0, wide + 0.32f, high + 0.16f, Dimmed(frame, 0.9f));
            Box(left, 0.1f, wide, high - 0.1f, color);
            Box(left, 0, wide, 0.1f, Dimmed(frame, 0.7f));
            foreach (int side in (int[])[-1, 1]) Box(middle + side * wide * 0.24f - wide * 0.17f, 0.3f, wide * 0.34f, 0.65f, Dimmed(color, 0.76f));
            Box(left + 0.14f, high - 0.75f, wide - 0.28f, 0.5f, lit ? lampHeart : sheen);
            // Comes after the panels and the glass, so that the gap between the leaves divides the
            // glass too.
            Box(middle - 0.02f, 0.1f, 0.04f, high - 0.1f, Dimmed(color, 0.6f));
            Dot(middle + 0.12f, 1.08f, 0.05f, new(0xF0, 0xC8, 0x50));
        }

        public void Stones(float x, float y, float wide, float high)
        {
            const float course = 0.28f, block = 0.5f;
            Box(x, y, wide, high, new(0x7A, 0x76, 0x74));
            // The same 0.05 ends the loop and trims the last course, so no stone gets a height of
            // zero or less. A wall 0.85 high gets three courses, one of 0.3 a single one.
            for (int row = 0; row * course < high - 0.05f; row++)
                for (int i = 0; i <= (int)(wide / block); i++)
                {
                    // Odd courses shift left by half a block, which takes one block more to fill
                    // the width; the first is cut at x, leaving 0.22 m of it.
                    float left = x + i * block - row % 2 * block / 2, from = MathF.Max(x, left + 0.03f);
                    // The remainder gives the last block the tone of the first, so a stone cut by
                    // the picture's edge matches its other half.
                    byte tone = (byte)(0x9C + 0x34 * Noise.At(i % (int)(wide / block), row * 3 + 1));
                    Box(from, y + row * course + 0.03f, left + block - 0.03f - from, MathF.Min(course - 0.05f, high - row * course - 0.05f), new(tone, (byte)(tone * 0.97f), (byte)(tone * 0.93f)));
                }
        }
    }
}

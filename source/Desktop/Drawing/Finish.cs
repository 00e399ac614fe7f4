/*
 * Takes the drawn scene through a chain of full-screen passes, each reading one target and writing
 * another. Show runs the chain for the window: bloom, streaks, grading, edge smoothing, ripples
 * and a last copy, leaving out what quality or camera don't ask for. Resize makes the targets in
 * between and has to follow each change of the scene's size. These targets are reused for each
 * picture, so what Streak or Bend returns holds only until the next one. Develop and Blur are
 * separate ways in, which write to a target of the caller.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>Turns the light of a scene into the picture on the screen: bloom, streaks, colours, smooth edges, final size.</summary>
sealed class Finish
{
    /// <summary>
    /// Number of bloom pictures, each half as wide and high as the one before.
    /// </summary>
    const int BloomSteps = 5;
    const float BloomFrom = 1.05f, BloomSpread = 0.85f, Vignette = 0.34f;
    /// <summary>Share of a long streak: two passes of six samples make one streak of 36.</summary>
    const float ShortStreak = 0.17f;
    /// <summary>Coarse streaks come from a picture so many times smaller.</summary>
    const int Coarse = 8;
    /// <summary>The strength of nitro's streaks.</summary>
    const float FullStreaks = 1.72f;
    /// <summary>A hit's split by this is 4 pixels at the picture's sides.</summary>
    const float FullSplit = 2400;
    /// <summary>
    /// The strengths of all ripples travel in one Vector4, so more than four would need another
    /// uniform.
    /// </summary>
    const int MostRipples = 4;
    const float ThinnestRipple = 0.002f;
    static readonly Vector2 streakMiddle = new(0.5f, 0.52f);

    static GL Gl => Gpu.Gl;

    readonly Quality quality;
    readonly Shader bright = Shaders.LoadPass("bright"), halve = Shaders.LoadPass("halve"), twice = Shaders.LoadPass("double");
    readonly Shader radial = Shaders.LoadPass("radial"), edges = Shaders.LoadPass("edges"), copy = Shaders.LoadPass("copy"), turned = Shaders.LoadPass("copy", "UPSIDE_DOWN");
    readonly Shader photo = Shaders.LoadPass("grade", "PHOTO");
    /// <summary>Only made when somebody needs it.</summary>
    Shader? ripples;
    /// <summary>The last also splits colours: hardly a picture in a hundred needs that.</summary>
    readonly Shader plainGrade, gradeWithStreaks, gradeWithAll;
    readonly Target[] glow = new Target[BloomSteps];
    Target longStreaks, streaks, graded, smooth;
    /// <summary>
    /// Made at the first coarse streak after a Resize, and null until then.
    /// </summary>
    Target? small, coarseStreaks;

    public Finish(Quality quality, int width, int height)
    {
        this.quality = quality;
        string bloom = quality.Bloom ? "BLOOM" : "NO_BLOOM";
        plainGrade = Shaders.LoadPass("grade", bloom);
        gradeWithStreaks = Shaders.LoadPass("grade", bloom, "STREAKS");
        gradeWithAll = Shaders.LoadPass("grade", bloom, "STREAKS", "SPLIT");
        Resize(width, height);
    }

    /// <summary>To the size of the 3D picture.</summary>
    [MemberNotNull(nameof(longStreaks), nameof(streaks), nameof(graded), nameof(smooth))]
    public void Resize(int width, int height)
    {
        // The constructor comes through here with nothing made yet, hence the null checks. Dispose
        // frees at once, so this must run on the thread of the OpenGL context.
        foreach (var target in (ReadOnlySpan<Target?>)[.. glow, longStreaks, streaks, graded, smooth, small, coarseStreaks]) target?.Dispose();
        // Addition binds tighter than the shift, so the first picture has a quarter of the size:
        // 1920 gives 480, 240, 120, 60 and 30. The lower limit of 2 keeps tiny windows from
        // reaching zero.
        for (int i = 0; i < BloomSteps; i++) glow[i] = new(Math.Max(2, width >> i + 2), Math.Max(2, height >> i + 2), Target.Light);
        longStreaks = new(width / 2, height / 2, Target.Light);
        streaks = new(width / 2, height / 2, Target.Light);
        graded = new(width, height);
        smooth = new(width, height);
        // Their size hangs on the scene too, so the disposed ones are forgotten and StreakCoarsely
        // makes new ones.
        small = coarseStreaks = null;
    }

    /// <summary>Puts the finished picture into the window.</summary>
    public void Show(Target scene, Camera camera, Sky sky, int width, int height)
    {
        // Full-screen passes have no depth of their own, and a test left on from the scene could
        // reject them.
        Gl.Disable(EnableCap.DepthTest);
        if (quality.Bloom) Bloom(scene);
        Gpu.PartEnded?.Invoke("bloom");
        // Too small a blur counts as none, which spares the streak passes and picks the cheaper
        // grade.
        bool blurs = quality.Streaks && camera.RadialBlur > 0.01f;
        float speed = Math.Min(camera.RadialBlur / FullStreaks, 1);
        // Without blur the scene itself stands in for the streaks. The variant that splits colours
        // is built with streaks as well, so it needs a picture there even then.
        var streaked = !blurs ? scene : camera.BlursCoarsely ? StreakCoarsely(scene, camera.BlurLength * speed) : Streak(scene, camera.BlurLength * speed);
        Gpu.PartEnded?.Invoke("streaks");
        var grade = camera.ChannelSplit > 0.01f ? gradeWithAll : blurs ? gradeWithStreaks : plainGrade;
        // The second value grows with the square of the speed and is full at half speed: 0.25
        // gives 0.25, and 0.5 already gives 1.
        grade.Set("strength", sky.Bloom, Math.Min(4 * speed * speed, 1), Vignette, sky.Exposure);
        grade.Set("tone", sky.Saturation, sky.Contrast, camera.ChannelSplit / FullSplit, camera.Vintage);
        var (sine, cosine) = MathF.SinCos(camera.SplitAngle / Maths.Degrees);
        grade.Set("turn", cosine, sine);
        if (blurs) KeepCarsSharp(grade, camera, (float)width / height);
        // Pass binds only the first picture. The glow and the streaks are the second and third
        // that the grade reads, so they are bound by hand before it runs.
        Read(glow[0], 1);
        Read(streaked, 2);
        // What already has the window's size needs no copy of its own.
        bool fits = scene.Width == width && scene.Height == height && camera.Ripples.Length == 0;
        // With equal sizes, no ripples and no smoothing, the grade can draw straight into the
        // window and save a pass.
        if (fits && !quality.SmoothEdges)
        {
            Target.BindWindow(width, height);
            Pass(grade, scene);
            return;
        }
        Pass(grade, scene, graded);
        Gpu.PartEnded?.Invoke("grade");
        // A pass can't read the target it writes, so two of equal size take turns: picture holds
        // the latest result, spare may be overwritten.
        var (picture, spare) = (graded, smooth);
        if (quality.SmoothEdges)
        {
            const int rounds = 2;
            edges.Set("texel", 1f / graded.Width, 1f / graded.Height, 0, rounds);
            if (fits)
            {
                Target.BindWindow(width, height);
                Pass(edges, graded);
                Gpu.PartEnded?.Invoke("edges");
                return;
            }
            Pass(edges, graded, smooth);
            Gpu.PartEnded?.Invoke("edges");
            (picture, spare) = (smooth, graded);
        }
        // Ripples come after the smoothing, so edges are found in the unbent picture.
        picture = Bend(picture, spare, camera);
        Target.BindWindow(width, height);
        // This copy also brings the picture to the window's size when the two differ.
        Pass(copy, picture);
        Gpu.PartEnded?.Invoke("window");
    }

    /// <summary>Tells the two cars that seem largest at the picture's sides: the scenery streaks past, but whom one overtakes is to be seen.</summary>
    static void KeepCarsSharp(Shader grade, Camera camera, float aspect)
    {
        // In order: half the box's height, the least depth of a corner that counts, how far from
        // the middle a car must reach, and the margin around it.
        const float height = 0.7f, nearest = 1, aside = 0.2f, wider = 1.25f;
        Vector4 first = default, second = default;
        for (int i = 0; i < GroundShade.All.Count; i++)
        {
            if (GroundShade.All[i] is not { Running: true } car) continue;
            Vector2 min = new(float.MaxValue), max = new(float.MinValue);
            for (int corner = 0; corner < 8; corner++)
            {
                // The three bits of the number choose the corner: bit 0 left or right, bit 1
                // bottom or top, bit 2 back or front. Number 5 gives (1, 0, 1). The box stands on
                // the car's origin and is 1.4 high.
                var place = new Vector3((corner & 1) * 2 - 1, (corner >> 1 & 1) * 2, (corner >> 2) * 2 - 1) * new Vector3(car.Size.X, height, car.Size.Y);
                var at = camera.ToScreen(car.Node.Position + Vector3.Transform(place, car.Node.Rotation), aspect, 1);
                // Corners too near or behind the camera would land in wrong places. If all eight
                // drop out, min keeps its huge start value and the next check skips the car.
                if (at.Z < nearest) continue;
                // Dividing by the aspect brings x to 0 to 1, and y is turned to count from the
                // bottom as the shaders' uv does.
                var seen = new Vector2(at.X / aspect, 1 - at.Y);
                (min, max) = (Vector2.Min(min, seen), Vector2.Max(max, seen));
            }
            if (min.X > 1 || max.X < 0 || min.Y > 1 || max.Y < 0) continue;
            var (middle, half) = ((min + max) / 2, (max - min) / 2 * wider);
            // A car that stays around the middle is left out. With its middle at 0.55 and half a
            // width of 0.1 it reaches 0.15, under the limit; at 0.7 with 0.05 it reaches 0.25 and
            // counts.
            if (MathF.Abs(middle.X - 0.5f) + half.X < aside) continue;
            var oval = new Vector4(middle, 1 / half.X, 1 / half.Y);
            // Widths are kept as reciprocals, so the smaller z is the wider car, and a zero vector
            // marks a free place. Half widths of 0.1, 0.2 and 0.15 give 10, 5 and 6.7: the second
            // car pushes the first down, and the third then replaces it.
            if (first == default || oval.Z < first.Z) (first, second) = (oval, first);
            else if (second == default || oval.Z < second.Z) second = oval;
        }
        grade.Set("car", first);
        grade.Set("car2", second);
    }

    /// <summary>
    /// Returns whichever target holds the result: the given picture untouched, or spare after a
    /// pass.
    /// </summary>
    Target Bend(Target picture, Target spare, Camera camera)
    {
        if (camera.Ripples.Length == 0) return picture;
        ripples ??= Shaders.LoadPass("ripples");
        var strength = Vector4.Zero;
        // Unused places are written too, with strength zero, or rings of an earlier picture would
        // stay in the shader. Ripples beyond the fourth are dropped.
        for (int i = 0; i < MostRipples; i++)
        {
            var ring = i < camera.Ripples.Length ? camera.Ripples[i] : default;
            ripples.Set($"ring{i}", ring.Place.X, 1 - ring.Place.Y, ring.Radius, MathF.Max(ring.Width, ThinnestRipple));
            strength[i] = ring.Strength;
        }
        ripples.Set("strength", strength);
        ripples.Set("ratio", (float)picture.Width / picture.Height);
        Pass(ripples, picture, spare);
        return spare;
    }

    /// <summary>A picture for the interface: no bloom, own cover, top row first, at half the scene's size.</summary>
    public void Develop(Target scene, Target into, Sky sky)
    {
        Gl.Disable(EnableCap.DepthTest);
        photo.Set("strength", 0, 0, 0, sky.Exposure);
        photo.Set("tone", sky.Saturation, sky.Contrast);
        Pass(photo, scene, into);
    }

    void Bloom(Target scene)
    {
        bright.Set("texel", 1f / scene.Width, 1f / scene.Height, BloomFrom);
        Pass(bright, scene, glow[0]);
        // On the way down each pass replaces what its target held, so blending is switched on only
        // afterwards.
        for (int i = 1; i < BloomSteps; i++) Halve(glow[i - 1], glow[i]);
        Gl.Enable(EnableCap.Blend);
        Gl.BlendFunc(BlendingFactor.One, BlendingFactor.One);
        // On the way up each smaller picture is added onto the next larger one, until the first
        // holds the glow of all sizes.
        for (int i = BloomSteps - 1; i > 0; i--) Double(glow[i], glow[i - 1], BloomSpread);
        Gl.Disable(EnableCap.Blend);
    }

    /// <summary>Softly blurred and small, like looking through ground glass.</summary>
    public void Blur(Target picture, Target into)
    {
        Gl.Disable(EnableCap.DepthTest);
        const int steps = 4;
        // These hide the field of the same name and live for this call only. A picture 1280 wide
        // gives 640, 320, 160 and 80.
        var small = new Target[steps];
        var from = picture;
        for (int i = 0; i < steps; i++)
        {
            small[i] = new(picture.Width >> i + 1, picture.Height >> i + 1);
            Halve(from, small[i]);
            from = small[i];
        }
        // The way up ends at the second picture, a quarter of the size; the first serves only as a
        // step down.
        for (int i = steps - 1; i > 1; i--) Double(small[i], small[i - 1], 1);
        Pass(turned, small[1], into);
        foreach (var target in small) target.Dispose();
    }

    void Streak(Target from, Target to, float length)
    {
        radial.Set("streak", streakMiddle.X, streakMiddle.Y, length);
        Pass(radial, from, to);
    }

    Target Streak(Target scene, float length)
    {
        Streak(scene, longStreaks, length);
        // The short second pass spreads each sample of the first over the gap to the next one.
        Streak(longStreaks, streaks, length * ShortStreak);
        return streaks;
    }

    /// <summary>
    /// One pass on an eighth of the width and height, in place of two on half of them.
    /// </summary>
    Target StreakCoarsely(Target scene, float length)
    {
        small ??= new(scene.Width / Coarse, scene.Height / Coarse, Target.Light);
        coarseStreaks ??= new(small.Width, small.Height, Target.Light);
        Halve(scene, small);
        Streak(small, coarseStreaks, length);
        return coarseStreaks;
    }

    void Halve(Target from, Target to)
    {
        halve.Set("texel", 1f / from.Width, 1f / from.Height);
        Pass(halve, from, to);
    }

    void Double(Target from, Target to, float strength)
    {
        // Half a texel of the smaller source, where Halve gives a whole one of the larger source.
        twice.Set("texel", 0.5f / from.Width, 0.5f / from.Height, strength);
        Pass(twice, from, to);
    }

    static void Read(Target picture, int which) => Gpu.Bind(Shader.Picture + which, TextureTarget.Texture2D, picture.Texture);

    static void Pass(Shader shader, Target from, Target to)
    {
        to.Bind();
        Pass(shader, from);
    }

    /// <summary>Into what is bound.</summary>
    static void Pass(Shader shader, Target from)
    {
        Read(from, 0);
        Gpu.DrawFullScreen(shader);
    }
}

/*
 * Renders one camera into a target in a fixed order, since later steps use what earlier ones leave
 * behind. Draw settles the sky and the view, has surroundings, shadows, floor mirror and rear view
 * prepared, and only then binds the target for solid, faded and see-through things and sprites.
 * The fields isNight, sunInView, surroundings and seen hold what belongs to the camera being
 * drawn; Draw sets them anew and its helpers read them. DrawSolid also serves mirrored views with
 * a list of their own, the painted sky's cube and fewer shaders.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>Draws what one camera sees, as light, into a target with depth.</summary>
sealed class ScenePass
{
    /// <summary>Pixels of the sky's sides for one across the picture: a thumbnail needs no large sky.</summary>
    const int LargestSky = 4;

    /// <summary>
    /// Stands in when neither the camera's node nor the place has a sky, so LightFor never returns
    /// null.
    /// </summary>
    static readonly Sky plain = new();

    static GL Gl => Gpu.Gl;

    readonly Quality quality;
    readonly WorldTextures textures;
    readonly ShadowMap shadows;
    /// <summary>
    /// Keyed weakly by sky: each keeps its own surroundings from picture to picture, and the entry
    /// does not keep a sky alive.
    /// </summary>
    readonly ConditionalWeakTable<Sky, Surroundings> everySurroundings = [];
    Surroundings surroundings = new();
    readonly SoftSprites sprites = new();
    /// <summary>
    /// Two lists, because the floor's mirror is searched and drawn while the contents of seen are
    /// still needed.
    /// </summary>
    readonly SceneList seen = new(), mirroredHere = new();
    readonly RearView rearView = new();
    /// <summary>What one place must save says nothing about the next.</summary>
    readonly ConditionalWeakTable<Sky, Thrift> everyThrift = [];
    readonly Shader world, fading, night, nightLand, leaves, gloss, glass, water, floor, mirror, turned, unlit, glow, sky, plainSky;
    /// <summary>
    /// Built once in the constructor. The night choice still follows isNight, as the lambda reads
    /// the field at each call.
    /// </summary>
    readonly Func<Surface, Shader> solid, still;
    readonly Func<Surface, Shader?> clear, fadingSolid;
    Target? upsideDown;
    /// <summary>Lamps are lit: the road shows it.</summary>
    bool isNight;
    bool sunInView;

    public ScenePass(Quality quality)
    {
        this.quality = quality;
        textures = new(quality.Anisotropy);
        shadows = new(quality.Shadow);
        string shadow = quality.Shadow == 0 ? "NO_SHADOWS" : quality.SoftShadows ? "SOFT_SHADOWS" : "HARD_SHADOWS";
        string reflections = quality.Reflections ? "REFLECTIONS" : "NO_REFLECTIONS";
        world = Shaders.Load("world", shadow);
        fading = Shaders.Load("world", shadow, "FADES");
        // Without reflections ShineOnRoad is not called, so the night shaders are then loaded as
        // DAY.
        string dark = quality.Reflections ? "NIGHT" : "DAY";
        night = Shaders.Load("world", shadow, dark, "DAMP");
        nightLand = Shaders.Load("world", shadow, dark);
        leaves = Shaders.Load("world", shadow, "SWAYS");
        gloss = Shaders.Load("gloss", shadow, reflections);
        glass = Shaders.Load("gloss", shadow, reflections, "GLASS");
        water = Shaders.Load("gloss", "NO_SHADOWS", "WATER");
        floor = Shaders.Load("gloss", shadow, reflections, "FLOOR");
        mirror = Shaders.Load("mirror");
        turned = Shaders.Load("gloss", "NO_SHADOWS", reflections, "UPSIDE_DOWN");
        unlit = Shaders.Load("flat");
        glow = Shaders.Load("flat", "ADDS");
        sky = Shaders.Load("sky", "SUN");
        plainSky = Shaders.Load("sky");
        solid = surface => surface switch { Surface.Gloss => gloss, Surface.Water => water, Surface.Floor => floor, Surface.Mirror => mirror, Surface.Leaves => leaves, Surface.Road when isNight => night, Surface.Land when isNight => nightLand, _ => world };
        still = surface => surface switch { Surface.Water => water, Surface.Leaves => leaves, _ => world };
        // Null makes SceneList.Draw skip a batch; this and fadingSolid split the surfaces between
        // them, so a faded thing's parts are each drawn by just one of the two.
        clear = surface => surface switch { Surface.Glass => glass, Surface.Unlit => unlit, Surface.Glow => glow, _ => null };
        fadingSolid = surface => surface switch { Surface.Glass or Surface.Unlit or Surface.Glow => null, Surface.Gloss => gloss, _ => fading };
    }

    /// <summary>A fading car still hides its own wheels and far side: how near it is goes first. Its panes come last.</summary>
    void DrawFaded()
    {
        Gl.DepthMask(true);
        // The first go writes depth alone. The second then passes only where a surface is the
        // nearest, thanks to the Lequal set in DrawSolid, so hidden parts do not shine through.
        Gl.ColorMask(false, false, false, false);
        seen.Draw(DrawOrder.Faded, fadingSolid);
        Gl.ColorMask(true, true, true, true);
        // Stays off afterwards, as the see-through things that follow need it.
        Gl.DepthMask(false);
        seen.Draw(DrawOrder.Faded, fadingSolid);
        seen.Draw(DrawOrder.Faded, clear);
    }

    /// <summary>Its own, or that of the place.</summary>
    public static Sky LightFor(Camera camera) => camera.Node.Get<Sky>() ?? Sky.Current ?? plain;

    /// <param name="keep">Draws over what is there already, with a fresh depth.</param>
    public void Draw(Camera camera, Target into, float aspect, bool keep)
    {
        var node = camera.Node;
        var light = LightFor(camera);
        // Rounds down to a power of two: a target 110 wide gives 440, so sides of 256, unless the
        // quality's own size is smaller.
        var painted = SkyCube.Of(light, Math.Min(quality.SkySize, 1 << BitOperations.Log2((uint)(into.Width * LargestSky))));
        var view = new ViewBlock();
        view.Light(light);
        // Starts again each hour, because a float that grew without end would lose the fractions
        // of a second.
        view.Eye.W = (float)(Clock.UnscaledNow % 3600);
        view.Screen = new(1f / into.Width, 1f / into.Height, light.GlassCover, light.Polish);
        view.Look(node.Position, node.Right, node.Up, node.Forward, camera.FieldOfView, aspect, camera.Near, camera.Far);

        // Needs the sun from Light and the directions from Look, so it comes after both.
        sunInView = SeesSun(view);

        textures.Bind();
        shadows.Bind();
        isNight = light.Stars > 0;
        surroundings = everySurroundings.GetOrCreateValue(light);
        // Triangles are counted from here on, to tell what reflections and shadows cost; both
        // numbers go to the thrift below.
        int before = Gpu.Triangles;
        if (quality.Reflections)
        {
            surroundings.Follow(view, painted, this, alone: camera.Target != null);
            if (isNight) surroundings.ShineOnRoad();
        }
        Gpu.PartEnded?.Invoke("reflections");
        int mirrored = Gpu.Triangles - before;
        // Takes the view by reference and may change it, so view.Use waits until this is done.
        if (quality.Shadow > 0) shadows.Draw(ref view, light, camera.LayerMask);
        Gpu.PartEnded?.Invoke("shadows");

        view.Use();
        SceneList.Search search = new()
        {
            Frustum = new(view.ToScreen), Eye = node.Position, Layers = camera.LayerMask, LayerDistances = camera.LayerDistances,
            Detail = quality.Detail * camera.Detail, Reach = quality.Reach,
        };
        // Photos for the interface are looked at closely, and one at a time.
        if (camera.Target == null) everyThrift.GetOrCreateValue(light).Find(seen, search, mirrored, Gpu.Triangles - before - mirrored + rearView.Triangles);
        else seen.Find(search);
        // Needs the finished search for the floor's height, and binds another target, so it
        // belongs between Find and into.Bind.
        if (seen.Has(DrawOrder.Floor)) DrawUpsideDown(view, node.Position, camera.LayerMask, into);
        if (!seen.Has(DrawOrder.Mirror)) rearView.Forget();
        else rearView.Draw(view, camera.LayerMask, painted, this, mirror);
        Gpu.PartEnded?.Invoke("rear view");
        // Only now, because the floor's mirror uploads its own instances on the way here.
        seen.Upload();

        into.Bind();
        Clear(camera.Background, keep);
        // The sky is left out over a background colour, and over an earlier camera's picture,
        // which it would cover.
        DrawSolid(seen, camera.Background == null && !keep ? painted : null, mirrored: false);

        Gpu.BlendOver();
        Gl.Disable(EnableCap.CullFace);
        // Again, since DrawSolid binds the painted sky's cube when it draws the sky.
        surroundings.Bind();
        // See-through things are tested against depth but do not write it, so one does not cut
        // away another behind it.
        Gl.DepthMask(false);
        if (seen.Has(DrawOrder.Faded)) DrawFaded();
        seen.Draw(DrawOrder.SeeThrough, clear);
        Gpu.PartEnded?.Invoke("see-through");
        sprites.Draw(view, light, camera.LayerMask);
        // Back on for whatever draws next; a depth clear would do nothing while it is off.
        Gl.DepthMask(true);
        Gl.Disable(EnableCap.Blend);
        Gl.Disable(EnableCap.DepthTest);
        Gpu.PartEnded?.Invoke("sprites");
    }

    /// <summary>With the glow around it.</summary>
    static bool SeesSun(in ViewBlock view)
    {
        const float glow = 0.13f;
        var toSun = new Vector3(view.ToSun.X, view.ToSun.Y, view.ToSun.Z);
        float ahead = Vector3.Dot(toSun, new(view.Forward.X, view.Forward.Y, view.Forward.Z));
        float aside = Math.Abs(Vector3.Dot(toSun, new(view.Right.X, view.Right.Y, view.Right.Z)));
        float above = Math.Abs(Vector3.Dot(toSun, new(view.Up.X, view.Up.Y, view.Up.Z)));
        // Right.W and Up.W serve as slopes, the reach aside for each unit ahead. With a slope of
        // 1, a sun 45 degrees aside has 0.71 against a limit of 0.97 and counts as seen; at 60
        // degrees it is 0.87 against 0.76 and does not.
        return ahead > 0 && aside < ahead * view.Right.W + glow * (1 + view.Right.W) && above < ahead * view.Up.W + glow * (1 + view.Up.W);
    }

    static void Clear(Vector4? background, bool keep)
    {
        Gl.DepthMask(true);
        uint what = (uint)ClearBufferMask.DepthBufferBit;
        // Without a background the old colours stay, as either the sky or the kept picture fills
        // them.
        if (background is { } color && !keep)
        {
            // Squared because the target holds light, and multiplied by its opacity: a half grey
            // of 0.5 at full opacity becomes 0.25.
            Gl.ClearColor(color.X * color.X * color.W, color.Y * color.Y * color.W, color.Z * color.Z * color.W, color.W);
            what |= (uint)ClearBufferMask.ColorBufferBit;
        }
        Gl.Clear(what);
    }

    /// <summary>Near to far as far as can be: what lies behind then costs next to nothing. The sky comes last.</summary>
    internal void DrawSolid(SceneList list, SkyCube? painted, bool mirrored)
    {
        // A mirrored view brings its target already bound; the camera's own target had its depth
        // cleared before this call.
        if (mirrored) Gl.Clear((uint)ClearBufferMask.DepthBufferBit);
        Gl.Enable(EnableCap.DepthTest);
        Gl.DepthFunc(DepthFunction.Lequal);
        Gl.Enable(EnableCap.CullFace);
        // A mirrored caller must therefore pass a sky, while the camera's own pass may give null.
        if (mirrored) painted!.Cube.Bind();
        else surroundings.Bind();
        var choose = mirrored ? still : solid;
        // Without a graphics card the other cores paint the ground's many pixels while this one places the many corners of all else.
        if (Gpu.IsSoftware) list.Draw(DrawOrder.Ground, choose);
        Gpu.PartEnded?.Invoke("ground");
        list.Draw(DrawOrder.Gloss, choose);
        Gpu.PartEnded?.Invoke("gloss");
        list.Draw(DrawOrder.World, choose);
        if (!Gpu.IsSoftware) list.Draw(DrawOrder.Ground, choose);
        Gpu.PartEnded?.Invoke("world");
        // Leaves are seen from both sides, so culling pauses for them alone.
        Gl.Disable(EnableCap.CullFace);
        list.Draw(DrawOrder.Leaves, choose);
        Gpu.PartEnded?.Invoke("leaves");
        Gl.Enable(EnableCap.CullFace);
        if (!mirrored && upsideDown != null) Gpu.Bind(Shader.Picture, TextureTarget.Texture2D, upsideDown.Texture);
        list.Draw(DrawOrder.Floor, choose);
        list.Draw(DrawOrder.Water, choose);
        if (list.Has(DrawOrder.Mirror))
        {
            rearView.Bind();
            list.Draw(DrawOrder.Mirror, choose);
        }
        if (painted == null) return;
        painted.Cube.Bind();
        Gpu.PartEnded?.Invoke("floor and water");
        // The shader with the sun is used only when the sun or its glow can be in the picture, and
        // not in mirrored views.
        Gpu.DrawFullScreen(mirrored || !sunInView ? plainSky : sky);
        Gpu.PartEnded?.Invoke("sky");
    }

    /// <summary>Metres above a polished floor at which its mirror has lost a thing: what touches it is seen, what is high melts into its sheen.</summary>
    const float MirroredTo = 1.1f;
    /// <summary>Blurred as it is, the simplest version of a car does but for a close look.</summary>
    const float MirroredDetail = 0.08f;
    /// <summary>
    /// Not 0, since a GroundReach of 0 means no limit. Ground whose box holds the eye is still
    /// found, but only the Gloss stage is drawn here.
    /// </summary>
    const float Nowhere = 0.01f;

    /// <summary>What shines and stands on a polished floor, as the floor mirrors it, at half the size.</summary>
    void DrawUpsideDown(in ViewBlock from, Vector3 eye, int layers, Target main)
    {
        int width = main.Width / 2, height = main.Height / 2;
        // Kept between pictures and made anew only when the size changes: 1920 by 1080 asks for
        // 960 by 540.
        if (upsideDown == null || upsideDown.Width != width || upsideDown.Height != height)
        {
            upsideDown?.Dispose();
            upsideDown = new(width, height, InternalFormat.Rgba16f, withDepth: true);
        }
        var view = from;
        // Turns heights over at the floor before the view is applied: with the floor at 1, a point
        // at 1.5 goes to 2 - 1.5 = 0.5. The eye moves alike, while directions only change sign.
        view.ToScreen = new Matrix4x4(1, 0, 0, 0, 0, -1, 0, 0, 0, 0, 1, 0, 0, 2 * seen.FloorHeight, 0, 1) * view.ToScreen;
        view.Eye.Y = 2 * seen.FloorHeight - view.Eye.Y;
        (view.Right.Y, view.Up.Y, view.Forward.Y) = (-view.Right.Y, -view.Up.Y, -view.Forward.Y);
        view.Use();
        upsideDown.Bind();
        Clear(Vector4.Zero, keep: false);
        // Mirroring reverses the order of a triangle's corners, so the front is the other way
        // round until this pass ends; without it culling would take the wrong sides.
        Gl.FrontFace(FrontFaceDirection.Ccw);
        Gl.Enable(EnableCap.DepthTest);
        Gl.Enable(EnableCap.CullFace);
        surroundings.Bind();
        turned.Set("ground", seen.FloorHeight, MirroredTo);
        // The things keep their true places and only the view is mirrored, so the frustum comes
        // from the mirrored matrix and the distances from the real eye.
        mirroredHere.Find(new() { Frustum = new(view.ToScreen), Eye = eye, Layers = layers, Detail = MirroredDetail, AtLeast = Model.CloseTo, Reach = Nowhere, GroundReach = Nowhere });
        mirroredHere.Upload();
        mirroredHere.Draw(DrawOrder.Gloss, _ => turned);
        Gl.FrontFace(FrontFaceDirection.CW);
        upsideDown.MakeSmallerCopies();
        // Puts the camera's own view back, as the rear view and the main picture come next.
        from.Use();
    }
}

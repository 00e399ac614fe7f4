/*
 * Builds the workbench scenes by code, each entry of All pairing a scene's name with the method
 * that sets it up. Apart from Race, which RaceBench handles, a builder makes its nodes, attaches
 * the tool components and hands them to FieldPanel.Open, so that their fields and methods can be
 * used while the scene runs. Screen, Put and WriteLog supply the flat parts, and Draw and Ball
 * compute textures and a mesh. Island and Material share Hang, which shows the picture file that
 * their tools write.
 */
namespace Overdrift.Gallery;

/// <summary>Small scenes with a tool each, on a thing that it works on.</summary>
static class Benches
{
    public static readonly (string Name, Action Build)[] All =
    [
        ("Race", RaceBench.Open), ("Paint", Paint), ("Pages", Pages), ("Island", Island), ("Material", Material),
        ("Photo", Photo), ("Shock", Shock), ("Balls", Balls), ("Demo", Demo),
    ];

    static void Paint()
    {
        var place = Board.Roadside();
        // Renamed before the tools are attached, so from their first call on they meet this node
        // as Body and not as Car.
        place.Find("Car")!.Name = "Body";
        FieldPanel.Open(place.Add(new CarMatTest { R = 30, G = 150, B = 220 }), place.Add<CarTest>());
        WriteLog();
    }

    static void Pages()
    {
        var screen = Screen("Samples");
        var pages = FieldPanel.Put(screen, "Pages", 40, 130, 660, 300);
        // The template for one number: a picture with a text child and an Item. The page template
        // below passes it on as prefabItem, so numbers are made inside pages and pages inside the
        // Pages node.
        var item = new Template("Number", static node =>
        {
            UiRect.Of(node).Size = new(86, 52);
            node.Add(new Image { Sprite = Sprites.Find("btn-2") });
            FieldPanel.Put(node, "Text", 0, 0, 86, 48).Add(new Text { Size = 24 });
            node.Add<Item>();
        });
        var sample = pages.Add(new Test { prefabPageItem = new("Page", node =>
        {
            UiRect.Of(node).Size = new(660, 60);
            node.Add(new PageItem { prefabItem = item });
        }) });
        pages.Add<Arrangement>();
        var text = FieldPanel.Put(screen, "Ping", 40, 70, 400, 40).Add(new Text { text = "ping", Size = 24, Align = TextAlign.Left });
        if (HttpProtocolId.game_Url == "") HttpProtocolId.game_Url = "127.0.0.1";
        // The counter sits on the text's own node and writes into that same text; the sample is
        // named first, so the panel opens with its fields.
        FieldPanel.Open(sample, text.Node.Add(new PingCounter { _text = text }));
        WriteLog();
    }

    /// <summary>Copies come to the middle of their place; here they get one of their own.</summary>
    sealed class Arrangement : Component
    {
        /// <summary>
        /// Places pages and their items anew each frame, since copies may be added at any time.
        /// Pages go down in steps of 72 (112, 40, -32) and items go right in steps of 106 (-270,
        /// -164, -58), which leaves 20 between items 86 wide.
        /// </summary>
        public override void OnLateFrame()
        {
            for (int i = 0; i < Node.Children.Count; i++)
            {
                var page = Node.Children[i];
                page.LocalPosition = new(0, 112 - i * 72, 0);
                for (int j = 0; j < page.Children.Count; j++) page.Children[j].LocalPosition = new(-270 + j * 106, 0, 0);
            }
        }
    }

    static void Island()
    {
        var screen = Screen("Textures");
        // A map of four weights, one channel for each of the four textures below, in the same
        // order: green, sand, checkered rock, water.
        var control = Draw(256, static (x, y) =>
        {
            // Distance from the middle, bent by up to 0.04 so that the shores are not perfect
            // circles.
            float far = new Vector2(x - 0.5f, y - 0.5f).Length() + 0.04f * MathF.Sin(x * 23) * MathF.Cos(y * 17);
            // Each band fades in over a short stretch: sand from 0.34, sea from 0.42, rock inwards
            // from 0.14. Sea is taken off sand, so at far = 0.44 sea is 0.4 and sand 0.6.
            float sea = Maths.Clamp01((far - 0.42f) * 20), sand = Maths.Clamp01((far - 0.34f) * 20) - sea, rock = Maths.Clamp01((0.14f - far) * 14);
            // The first channel gets what is left, so the four add up to 1. This holds because
            // rock has ended at 0.14, well before sand begins at 0.34; bands that overlap could
            // push it below zero.
            return new(1 - sea - sand - rock, sand, rock, sea);
        });
        var tool = screen.Add(new CombineTextureForIsland
        {
            controlTex = control, tiling1 = 8, tiling2 = 16, tiling3 = 4, tiling4 = 6,
            texture1 = Draw(64, static (x, y) => new(0.2f, 0.55f + 0.15f * MathF.Sin(x * 19) * MathF.Sin(y * 13), 0.2f, 1)),
            texture2 = Draw(64, static (x, y) => new(0.93f, 0.82f - 0.06f * MathF.Sin(y * 12.5f), 0.58f, 1)),
            texture3 = Draw(64, static (x, y) => new Vector4(new Vector3(0.5f + ((x > 0.5f) == (y > 0.5f) ? 0.1f : 0)), 1)),
            texture4 = Draw(64, static (x, y) => new(0.1f, 0.45f + 0.1f * MathF.Sin((x + y) * MathF.Tau), 0.8f, 1)),
        });
        Hang(screen);
        FieldPanel.Open(tool);
        WriteLog();
    }

    /// <summary>
    /// Fills a square texture row by row, four bytes to a pixel, by asking color for each point.
    /// Both x and y run from 0 to just under 1: at size 64 the last is 63 / 64.
    /// </summary>
    static Texture Draw(int size, Func<float, float, Vector4> color)
    {
        var pixels = new byte[size * size * 4];
        for (int i = 0; i < size * size; i++)
        {
            // Clamped first, because a value outside 0 to 255 does not fit the byte cast below.
            // The cast drops fractions, so 0.5 becomes 127.
            var ink = Vector4.Clamp(color((float)(i % size) / size, (float)(i / size) / size), default, Vector4.One) * byte.MaxValue;
            for (int j = 0; j < 4; j++) pixels[i * 4 + j] = (byte)ink[j];
        }
        return new(size, size, pixels);
    }

    static void Material()
    {
        Board.Roadside();
        // Without a ground of its own, so the roadside stays visible behind the picture and the
        // panel.
        var screen = Screen("Materials", overScene: true);
        Hang(screen);
        FieldPanel.Open(screen.Add(new CombineTextureBlit { mat = "water" }));
        WriteLog();
    }

    /// <summary>The picture that the combiners wrote last.</summary>
    static void Hang(Node screen)
    {
        var frame = FieldPanel.Put(screen, "Combined", 330, 90, 320, 320);
        frame.Add<RawImage>();
        frame.Add<Combined>();
    }

    /// <summary>
    /// Shows a picture once its file has been written anew. The time of combine.jpg is the signal
    /// while the pixels come from combine.png, so the png must be complete by the time the jpg
    /// changes.
    /// </summary>
    sealed class Combined : Component
    {
        const int LargestSide = 4096;
        DateTime written;

        /// <summary>
        /// Remembers the time of a picture left from an earlier run, so only one written from now
        /// on is shown. A missing file does no harm here: its time is a fixed early date, not an
        /// exception.
        /// </summary>
        public override void OnCreated() => written = Time;

        static DateTime Time => File.GetLastWriteTimeUtc(ToolFiles.PathOf("combine.jpg"));

        public override void OnFrame()
        {
            if (Time == written) return;
            written = Time;
            Node.Get<RawImage>()!.Texture = Texture.Decode(File.ReadAllBytes(ToolFiles.PathOf("combine.png")), LargestSide);
        }
    }

    static void Photo() => Launcher.StartLoaded(static () =>
    {
        Assets.Create("GarageObj/Showroom");
        var photographer = new Node("Photographer") { Position = new(4, 1.4f, 4) };
        photographer.LookAt(new(0, 0.5f, 0));
        var walker = new Node("Walker") { Position = new(0, 1.7f, 7) };
        walker.Add(new Camera { FieldOfView = 40, Detail = 10, Depth = 1 });
        // The photographer's camera starts disabled and is only handed to the tool; the view comes
        // from the walker's camera.
        FieldPanel.Open(walker.Add(new TakePhotoSample { photoCamera = photographer.Add(new Camera { FieldOfView = 36, Enabled = false }) }));
    });

    static void Shock()
    {
        var place = Board.Roadside();
        var eye = place.Find("Eye")!;
        eye.Add<ShockWaveEffect>();
        var car = place.Find("Car")!;
        var tool = new TestShockWaveEffect { transList = [car] };
        // The marks are given in the car's own space and turned into world positions once, so they
        // lie around the car wherever the roadside has put it.
        foreach (var way in (ReadOnlySpan<Vector3>)[new(-3, 1, 6), new(3, 1, 12)]) tool.transList.Add(new("Mark") { Position = car.ToWorld(way) });
        FieldPanel.Open(eye.Add(tool), eye.Get<ShockWaveEffect>()!);
    }

    static void Balls()
    {
        var eye = new Node("Eye") { Position = new(0, 0, -60) };
        eye.Add<Camera>();
        eye.Add<Sky>();
        // One component serves both sides: the balls get it as postRender, and the panel lists it
        // for tuning.
        var ripples = eye.Add<CameraPostRender>();
        var mesh = Ball();
        var cloud = new Node("Balls");
        var ball = new Template("Ball", node =>
        {
            node.Add(new MeshView { Mesh = mesh, Tint = Colors.Hex(0xFFC21A) });
            node.Add<BallBounce>();
        });
        FieldPanel.Open(cloud.Add(new Game.Balls { ball = ball, postRender = ripples }), ripples);
    }

    /// <summary>
    /// A sphere of radius 1 around the origin, from 11 rings of 21 points, 231 in all. With that
    /// radius and centre a point's position is also its normal.
    /// </summary>
    static Mesh Ball()
    {
        const int around = 20, up = 10;
        var mesh = new MeshBuilder();
        mesh.Begin("paint");
        // Both loops include their last value. The last point of a ring lies on its first, which
        // closes the seam without an index that wraps round.
        for (int i = 0; i <= up; i++)
            for (int j = 0; j <= around; j++)
            {
                // Runs from -90 to 90 degrees: ring is 0 at both poles and 1 at i = 5, where
                // height is 0.
                var (height, ring) = MathF.SinCos((i / (float)up - 0.5f) * MathF.PI);
                var (z, x) = MathF.SinCos(j / (float)around * MathF.Tau);
                var way = new Vector3(x * ring, height, z * ring);
                mesh.Add(new() { Position = way, Normal = Vertex.PackNormal(way), Color = uint.MaxValue, Material = Vertex.PackMaterial(0, 1, 0.8f, 0) });
            }
        for (int i = 0; i < up; i++)
            for (int j = 0; j < around; j++)
            {
                // A ring holds around + 1 = 21 points, so b lies right above a. For i = 1, j = 2,
                // a is 23 and b is 44, giving the triangles 23, 44, 24 and 24, 44, 45.
                int a = i * (around + 1) + j, b = a + around + 1;
                mesh.AddTriangle(a, b, a + 1);
                mesh.AddTriangle(a + 1, b, b + 1);
            }
        return mesh.ToMesh();
    }

    static void Demo()
    {
        var car = Board.Roadside().Find("Car")!;
        FieldPanel.Open(car.Add<DemoShow>(), car.Add(new TestAC { ac = [new(0, 0, 0, 2, 0), new(1, 1, 0, 0, 0)] }), car.Add<TestShader>());
        WriteLog();
    }

    /// <summary>
    /// A node with a canvas, and behind everything a dark ground of the design's size. With
    /// overScene the ground is left out, so what lies below shows through.
    /// </summary>
    static Node Screen(string name, bool overScene = false)
    {
        var screen = new Node(name);
        screen.Add(new Canvas());
        if (overScene) return screen;
        var ground = FieldPanel.Put(screen, "Ground", 0, 0, Canvas.Design.X, Canvas.Design.Y);
        UiRect.Of(ground).Hold(default, Vector2.One, new(0.5f));
        ground.Add(new Image { Color = Colors.Hex(0x18224A) });
        return screen;
    }

    /// <summary>
    /// Adds the log on a canvas of its own, so it works over a flat screen as well as over a scene.
    /// Markup is off, so tags in a logged line appear as plain text.
    /// </summary>
    static void WriteLog()
    {
        var console = FieldPanel.Put(Screen("Log", overScene: true), "Console", 40, 430, 640, 140);
        console.Add(new Image { Color = Colors.Hex(0x0E1430) with { W = 0.8f } });
        var lines = FieldPanel.Put(console, "Lines", 12, 6, 616, 128);
        lines.Add(new Text { Size = 13, Align = TextAlign.TopLeft, Markup = false });
        lines.Add<LogConsole>();
    }
}

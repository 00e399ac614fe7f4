namespace Overdrift.Gallery;

/// <summary>Photographs side by side, each with its name in a corner.</summary>
sealed class ContactSheet(int columns, int rows)
{
    const float Width = 1136, Height = 640, Gap = 4;
    /// <summary>Pixels of a photograph for one of the sheet: more than a window shows, so that edges are smooth.</summary>
    const float Sharpness = 2.8f;

    readonly Node root = MakeRoot();
    int hung;

    static Node MakeRoot()
    {
        var root = new Node("Sheet");
        root.Add(new Canvas());
        var back = new Node("Back", root);
        UiRect.Of(back).Hold(default, Vector2.One, new(0.5f));
        back.Add(new Image { Color = Colors.Hex(0x0E1430) });
        return root;
    }

    /// <summary>Photographs what the camera sees now and hangs it at the next place.</summary>
    public void Take(Camera camera, string name)
    {
        float width = (Width - Gap) / columns - Gap, height = (Height - Gap) / rows - Gap;
        var picture = new RenderTarget((int)(width * Sharpness), (int)(height * Sharpness));
        camera.Target = picture;
        camera.Draw();
        camera.Target = null;

        var photo = new Node("Photo", root);
        UiRect.Of(photo).Place(Gap + hung % columns * (width + Gap), Gap + hung / columns * (height + Gap), width, height);
        photo.Add(new RawImage { Texture = picture });
        var label = new Node("Name", photo);
        UiRect.Of(label).Place(10, 4, width - 20, 26);
        label.Add(new Text { text = name, Size = 18, Lean = true, Align = TextAlign.Left });
        hung++;
    }

    public void Destroy() => root.Destroy();
}

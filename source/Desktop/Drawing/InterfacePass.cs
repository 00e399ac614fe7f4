/*
 * Draws a list of quads over the picture. Draw builds the list, brings the glyph texture up to
 * date, uploads all corners and then takes batch after batch, splitting each where letters and
 * other quads alternate. Four corners make a quad, and a fixed index pattern turns them into two
 * triangles. The constructor sets up layout, buffers and glyph texture before WarmUp draws once
 * with each shader.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Overdrift.Desktop;

/// <summary>Draws the widgets over the picture: one upload, and a new draw call only where texture, mask or kind of ink changes.</summary>
public sealed class InterfacePass
{
    static GL Gl => Gpu.Gl;

    readonly DrawList list = new();
    readonly Shader plain = Shaders.Load("interface"), masked = Shaders.Load("interface", "MASKED");
    readonly Shader letters = Shaders.Load("interface", "GLYPHS"), maskedLetters = Shaders.Load("interface", "GLYPHS", "MASKED");
    readonly SpritePages pages = new();
    readonly uint layout, corners, order, glyphs;
    /// <summary>
    /// Quads for which the corner and index stores have room; both only grow. WarmUp leaves them at
    /// 0, so the first UploadCorners replaces its small buffers.
    /// </summary>
    int corneredQuads, orderedQuads;
    /// <summary>Who drew last knows all letters; another one missed some.</summary>
    static InterfacePass? last;

    public unsafe InterfacePass()
    {
        layout = Gl.GenVertexArray();
        (corners, order) = (Gl.GenBuffer(), Gl.GenBuffer());
        Gl.BindVertexArray(layout);
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, corners);
        Gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, order);
        VertexPart[] parts = [new(2, VertexAttribPointerType.Float, 0), new(2, VertexAttribPointerType.Float, 8),
            new(4, VertexAttribPointerType.UnsignedByte, 16), new(4, VertexAttribPointerType.UnsignedByte, 20)];
        for (uint i = 0; i < parts.Length; i++) parts[i].Enable(i, sizeof(UiVertex));

        glyphs = Gl.GenTexture();
        Gl.BindTexture(TextureTarget.Texture2D, glyphs);
        Gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.R8, GlyphPage.Size, GlyphPage.Size, 0, PixelFormat.Red, PixelType.UnsignedByte, null);
        GlTexture.Filter(TextureTarget.Texture2D, GLEnum.Linear, GLEnum.ClampToEdge);
        UploadGlyphs(0, GlyphPage.Size);
        WarmUp();
    }

    public void Draw(int width, int height)
    {
        pages.BringAhead();
        list.Build();
        // Returns before TakeChanged, so no changed rows are taken without being uploaded.
        if (list.Vertices.IsEmpty) return;
        bool grew = GlyphPage.TakeChanged(out int top, out int bottom);
        // The passes share GlyphPage, but each has a texture of its own. If A, B and A draw in
        // turn, the third draw uploads the whole page, since B may have taken rows that A lacks.
        if (last != this) UploadGlyphs(0, GlyphPage.Size);
        else if (grew) UploadGlyphs(top, bottom);
        last = this;
        UploadCorners();

        Gl.Disable(EnableCap.DepthTest);
        Gl.Disable(EnableCap.CullFace);
        Gpu.BlendOver();
        // GL's window is 2 units across: at a width of 1280 pixels, x = 1280 becomes 2. The minus
        // turns y over, as GL counts upwards.
        foreach (var shader in (ReadOnlySpan<Shader>)[plain, masked, letters, maskedLetters]) shader.Set("window", 2f / width, -2f / height);
        // With the depth test off, later batches cover earlier ones, so their order must stay.
        foreach (ref readonly var batch in list.Batches) Draw(batch);
        Gl.Disable(EnableCap.Blend);
    }

    void Draw(in UiBatch batch)
    {
        // Fresh pictures are uploaded through the unit that is bound right after.
        Gl.ActiveTexture(TextureUnit.Texture0 + Shader.Picture);
        // GL never names a texture 0, so 0 stands for no mask here and below.
        uint maskPage = batch.Clip.Mask is { } cover ? IdOf(cover.Page) : 0;
        uint picture = batch.Texture != null ? IdOf(batch.Texture) : glyphs;
        if (maskPage != 0) Gpu.Bind(Shader.Picture + 2, TextureTarget.Texture2D, maskPage);
        int end = batch.FirstQuad + batch.Quads;
        // Each turn draws the longest run of one kind: quads 10 to 15 with letters at 12 to 14
        // give the draws 10–11, 12–14 and 15.
        for (int first = batch.FirstQuad, next; first < end; first = next)
        {
            bool writes = IsGlyph(first);
            for (next = first + 1; next < end && IsGlyph(next) == writes; next++) { }
            Gpu.Bind(Shader.Picture, TextureTarget.Texture2D, writes ? glyphs : picture);
            Prepare(maskPage == 0 ? writes ? letters : plain : writes ? maskedLetters : masked, batch.Clip);
            DrawQuads(first, next - first);
        }
    }

    /// <summary>
    /// Only the first of a quad's four corners is asked, so all four must carry the same Look.
    /// </summary>
    bool IsGlyph(int quad) => (UiInk)list.Vertices[quad * 4].Look == UiInk.Glyph;

    static void Prepare(Shader shader, in UiClip clip)
    {
        shader.Set("box", clip.Box);
        // The mask's uniforms go to the masked shaders only; Draw chose those by the same
        // Clip.Mask.
        if (clip.Mask is not { } mask) return;
        shader.Set("maskU", clip.U);
        shader.Set("maskV", clip.V);
        shader.Set("maskPlace", mask.Uv);
    }

    unsafe void DrawQuads(int firstQuad, int quads)
    {
        Gl.BindVertexArray(layout);
        Gl.DrawElements(PrimitiveType.Triangles, (uint)quads * 6, DrawElementsType.UnsignedInt, (void*)(firstQuad * 6 * sizeof(uint)));
        Gpu.DrawCalls++;
        Gpu.Triangles += quads * 2;
    }

    unsafe void UploadCorners()
    {
        var vertices = list.Vertices;
        int quads = vertices.Length / 4;
        Gl.BindVertexArray(layout);
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, corners);
        // Room grows in powers of two from 1024, so 1500 quads get 2048 and the index buffer is
        // seldom rebuilt.
        if (quads > corneredQuads) corneredQuads = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(quads, 1024));
        // A fresh store each time, so that the card may still read the last frame's.
        Gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(corneredQuads * 4 * sizeof(UiVertex)), null, BufferUsageARB.StreamDraw);
        fixed (UiVertex* first = vertices) Gl.BufferSubData(BufferTargetARB.ArrayBuffer, 0, (nuint)(vertices.Length * sizeof(UiVertex)), first);
        if (orderedQuads >= corneredQuads) return;

        orderedQuads = corneredQuads;
        uint[] indices = new uint[orderedQuads * 6];
        ReadOnlySpan<uint> quad = [0, 1, 2, 0, 2, 3];
        // Index 7 belongs to quad 1 and becomes 4 + quad[1] = 5; quad 1 as a whole is 4, 5, 6, 4,
        // 6, 7.
        for (int i = 0; i < indices.Length; i++) indices[i] = (uint)(i / 6 * 4) + quad[i % 6];
        fixed (uint* first = indices) Gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)(indices.Length * sizeof(uint)), first, BufferUsageARB.StaticDraw);
    }

    unsafe void UploadGlyphs(int top, int bottom)
    {
        Gl.BindTexture(TextureTarget.Texture2D, glyphs);
        // Rows run from top up to but without bottom, at full width, so they lie in one piece in
        // Pixels.
        fixed (byte* first = &GlyphPage.Pixels[top * GlyphPage.Size])
            Gl.TexSubImage2D(TextureTarget.Texture2D, 0, 0, top, GlyphPage.Size, (uint)(bottom - top), PixelFormat.Red, PixelType.UnsignedByte, first);
    }

    uint IdOf(Texture texture) => texture is SpritePage page ? pages.IdOf(page) : GlTexture.Of(texture);

    /// <summary>Drivers translate a shader when it first draws: better now than when the race begins.</summary>
    void WarmUp()
    {
        // With smaller copies, and only its width a power of two: so are the pages, and some drivers translate anew for others.
        var picture = new Texture(4, 5, new byte[4 * 5 * 4]);
        Gl.BindVertexArray(layout);
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, corners);
        Gl.BufferData<UiVertex>(BufferTargetARB.ArrayBuffer, new UiVertex[4], BufferUsageARB.StreamDraw);
        // Six zero indices make triangles without area: the draw calls are real, but nothing
        // shows.
        Gl.BufferData<uint>(BufferTargetARB.ElementArrayBuffer, new uint[6], BufferUsageARB.StaticDraw);
        Target.BindWindow(Screen.Width, Screen.Height);
        Gl.Disable(EnableCap.DepthTest);
        Gl.Disable(EnableCap.CullFace);
        Gpu.BlendOver();
        Gpu.Bind(Shader.Picture + 2, TextureTarget.Texture2D, GlTexture.Of(picture));
        foreach (var shader in (ReadOnlySpan<Shader>)[plain, masked, letters, maskedLetters])
        {
            Gpu.Bind(Shader.Picture, TextureTarget.Texture2D, shader == letters || shader == maskedLetters ? glyphs : GlTexture.Of(picture));
            shader.Use();
            DrawQuads(0, 1);
        }
        Gl.Disable(EnableCap.Blend);
    }
}

/*
 * Keeps the GPU copy of a texture and, once something draws into it or reads it back, the
 * framebuffers for that. The copy is created on first request, stored on the source texture and
 * uploaded again whenever the version numbers differ. With several samples, drawing goes to a
 * separate framebuffer, so Resolve has to run before the texture or a readback shows the result.
 * All of this calls OpenGL and belongs on the main thread, except that freeing only queues the ids
 * for later deletion.
 */
namespace Engine;

/// <summary>A texture as the graphics card holds it, with what it takes to draw into it.</summary>
sealed unsafe class CardTexture
{
    readonly CardObject texture = new(CardKind.Texture);
    /// <summary>
    /// Framebuffers and renderbuffers made by Make, so that Free reaches them all. The texture is
    /// held separately.
    /// </summary>
    readonly List<CardObject> parts = [];
    CardObject? framebuffer;
    /// <summary>
    /// Stays null for depth textures and for a single sample; drawing then goes straight into the
    /// texture.
    /// </summary>
    CardObject? sampledFramebuffer;
    /// <summary>
    /// The source version last uploaded; -1 means that the texture has no storage on the card yet.
    /// </summary>
    int version = -1;

    CardTexture() { }

    public uint Id => texture.Id;

    /// <summary>Brings the texture to the card if it is new or has changed.</summary>
    public static CardTexture Of(Texture source)
    {
        var card = source.Card ??= new CardTexture();
        if (card.version != source.Version) card.Upload(source);
        return card;
    }

    /// <summary>What to draw into; with several samples it is not the texture itself until <see cref="Resolve"/>.</summary>
    public uint Target(RenderTexture source)
    {
        // Must come before the next line, because MakeFramebuffer also sets sampledFramebuffer.
        framebuffer ??= MakeFramebuffer(source);
        return (sampledFramebuffer ?? framebuffer).Id;
    }

    public void Resolve(RenderTexture source)
    {
        if (sampledFramebuffer is null) return;
        Gl.glBindFramebuffer(Gl.ReadFramebuffer, sampledFramebuffer.Id);
        // Not null here: sampledFramebuffer is set only while this framebuffer is being made.
        Gl.glBindFramebuffer(Gl.DrawFramebuffer, framebuffer!.Id);
        // Merges the samples into the texture. Both rectangles have the same size, as OpenGL
        // demands for a multisampled source. Only color is copied, not depth.
        Gl.glBlitFramebuffer(0, 0, source.Width, source.Height, 0, 0, source.Width, source.Height, Gl.ColorBit, Gl.Nearest);
    }

    /// <summary>The framebuffer that holds the finished picture.</summary>
    public uint Picture(RenderTexture source)
    {
        framebuffer ??= MakeFramebuffer(source);
        return framebuffer.Id;
    }

    public void Read(RenderTexture source, Span<byte> pixels)
    {
        Gl.glBindFramebuffer(Gl.ReadFramebuffer, Picture(source));
        // Rows are packed without padding. With OpenGL's default alignment of 4, a row of 5
        // one-byte pixels would take 8 bytes.
        Gl.glPixelStorei(Gl.PackAlignment, 1);
        var (format, kind) = FormatOf(source);
        // OpenGL gets only a pointer, so the span must have room for the whole picture.
        fixed (byte* data = pixels) Gl.glReadPixels(0, 0, source.Width, source.Height, format, kind, data);
    }

    public void Free()
    {
        texture.Free();
        foreach (var part in parts) part.Free();
    }

    void Upload(Texture source)
    {
        Device.BindTexture(0, Id);
        Gl.glPixelStorei(Gl.UnpackAlignment, 1);
        // The first upload covers all rows, later ones only the changed range, whose end is
        // exclusive: (10, 14) sends 4 rows, starting with row 10.
        var (first, end) = version < 0 ? (0, source.Height) : source.ChangedRows;
        fixed (byte* pixels = source.Pixels)
        {
            var (format, kind) = FormatOf(source);
            if (version < 0)
            {
                // Without pixels the pointer is null, and OpenGL reserves the storage without
                // filling it.
                Gl.glTexImage2D(Gl.Texture2D, 0, (int)SizedFormatOf(source), source.Width, source.Height, 0, format, kind, pixels);
                SetSampling(source);
            }
            else if (pixels is not null)
            {
                var rows = pixels + first * source.Width * Texture.BytesPerPixel(source.Format);
                Gl.glTexSubImage2D(Gl.Texture2D, 0, 0, first, source.Width, end - first, format, kind, rows);
            }
        }
        // The smaller levels are computed from the full image, so even a change of a few rows
        // requires them all again.
        if (source.HasMipmaps) Gl.glGenerateMipmap(Gl.Texture2D);
        source.ChangedRows = default;
        version = source.Version;
    }

    static (uint Format, uint Kind) FormatOf(Texture source) => source.Format switch
    {
        TextureFormat.Color => (Gl.Rgba, Gl.UnsignedByte),
        TextureFormat.Opacity => (Gl.Red, Gl.UnsignedByte),
        _ => (Gl.DepthComponent, Gl.UnsignedInt),
    };

    static uint SizedFormatOf(Texture source) => source.Format switch
    {
        TextureFormat.Color => Gl.Rgba8,
        TextureFormat.Opacity => Gl.R8,
        _ => Gl.Depth24,
    };

    static void SetSampling(Texture source)
    {
        var isSharp = source.Filter == TextureFilter.Sharp;
        var shrinking = source.HasMipmaps ? isSharp ? Gl.NearestMipmapNearest : Gl.LinearMipmapLinear : isSharp ? Gl.Nearest : Gl.Linear;
        Set(Gl.MinFilter, shrinking);
        // Magnification has no mipmap modes, so only the filter for shrinking depends on
        // HasMipmaps.
        Set(Gl.MagFilter, isSharp ? Gl.Nearest : Gl.Linear);
        Set(Gl.WrapS, source.Repeats ? Gl.Repeat : Gl.ClampToEdge);
        Set(Gl.WrapT, source.Repeats ? Gl.Repeat : Gl.ClampToEdge);
        if (source.Format == TextureFormat.Opacity)
        {
            // The card stores one channel. Reading it as all four gives a shader 0.5, 0.5, 0.5,
            // 0.5 for an opacity of 0.5.
            var white = stackalloc int[] { (int)Gl.Red, (int)Gl.Red, (int)Gl.Red, (int)Gl.Red };
            Gl.glTexParameteriv(Gl.Texture2D, Gl.SwizzleAll, white);
        }
        if (source.Format == TextureFormat.Depth)
        {
            // Shaders that sample the depth texture get the result of a comparison with their
            // reference depth, not the stored depth.
            Set(Gl.CompareMode, Gl.CompareToTexture);
            Set(Gl.CompareFunction, Gl.LessOrEqual);
        }

        static void Set(uint name, uint value) => Gl.glTexParameteri(Gl.Texture2D, name, (int)value);
    }

    CardObject MakeFramebuffer(RenderTexture source)
    {
        var plain = Make(CardKind.Framebuffer);
        Gl.glBindFramebuffer(Gl.Framebuffer, plain.Id);
        if (source.Format == TextureFormat.Depth)
        {
            Gl.glFramebufferTexture2D(Gl.Framebuffer, Gl.DepthAttachment, Gl.Texture2D, Id, 0);
            // There is no color attachment, so drawing and reading of color are switched off;
            // otherwise the framebuffer may count as incomplete.
            Gl.glDrawBuffer(0);
            Gl.glReadBuffer(0);
            return plain;
        }
        Gl.glFramebufferTexture2D(Gl.Framebuffer, Gl.ColorAttachment, Gl.Texture2D, Id, 0);
        if (source.Samples > 1)
        {
            sampledFramebuffer = Make(CardKind.Framebuffer);
            Gl.glBindFramebuffer(Gl.Framebuffer, sampledFramebuffer.Id);
            AddBuffer(source, Gl.ColorAttachment, SizedFormatOf(source));
        }
        // Attaches to the framebuffer bound last: the multisampled one if it exists, otherwise the
        // plain one. All attachments of a framebuffer need the same number of samples.
        if (source.HasDepth) AddBuffer(source, Gl.DepthAttachment, Gl.Depth24);
        return plain;
    }

    void AddBuffer(RenderTexture source, uint place, uint format)
    {
        var buffer = Make(CardKind.Renderbuffer);
        Gl.glBindRenderbuffer(Gl.Renderbuffer, buffer.Id);
        // A sample count of 0 gives ordinary storage without multisampling.
        Gl.glRenderbufferStorageMultisample(Gl.Renderbuffer, source.Samples > 1 ? source.Samples : 0, format, source.Width, source.Height);
        Gl.glFramebufferRenderbuffer(Gl.Framebuffer, place, Gl.Renderbuffer, buffer.Id);
    }

    CardObject Make(CardKind kind)
    {
        var made = new CardObject(kind);
        parts.Add(made);
        return made;
    }
}

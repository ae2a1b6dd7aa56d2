namespace Engine;

/// <summary>A texture in GPU memory, with the framebuffer to render into it.</summary>
sealed unsafe class GpuTexture
{
    const int UploadUnit = 14;

    readonly GpuObject texture = new(GpuObjectKind.Texture);
    GpuObject? framebuffer;
    GpuObject? depth;
    int version = -1;
    int skippedMipmaps;

    GpuTexture() { }

    public uint Id => texture.Id;

    /// <summary>Returns the GPU texture. Uploads the pixels first if they are new or have changed.</summary>
    public static GpuTexture Get(Texture source)
    {
        if (source.IsCompressed) source.Decode();
        var gpuTexture = source.GpuTexture ??= new GpuTexture();
        if (gpuTexture.version != source.Version) gpuTexture.Upload(source);
        // Do not reduce render textures: they already have the size in which they are displayed.
        if (source.HasMipmaps && source is not RenderTexture && gpuTexture.skippedMipmaps != Quality.TextureReduction) gpuTexture.SkipMipmaps(Quality.TextureReduction);
        return gpuTexture;
    }

    /// <summary>Returns the id of the framebuffer for rendering into the texture and reading from it.</summary>
    public uint GetFramebuffer(RenderTexture source) => (framebuffer ??= MakeFramebuffer(source)).Id;

    public void Read(RenderTexture source, Span<byte> pixels)
    {
        Gl.glBindFramebuffer(Gl.ReadFramebuffer, GetFramebuffer(source));
        Gl.glPixelStorei(Gl.PackAlignment, 1);
        var (format, kind) = FormatOf(source);
        fixed (byte* data = pixels) Gl.glReadPixels(0, 0, source.Width, source.Height, format, kind, data);
    }

    /// <summary>Creates the mipmaps again after the texture was rendered.</summary>
    public void CreateMipmaps()
    {
        Device.BindTexture(UploadUnit, Id);
        Gl.glGenerateMipmap(Gl.Texture2D);
    }

    public void Free()
    {
        texture.Free();
        framebuffer?.Free();
        depth?.Free();
    }

    void Upload(Texture source)
    {
        // Use a separate texture unit: the textures of the next draw call may already be bound to the others.
        Device.BindTexture(UploadUnit, Id);
        Gl.glPixelStorei(Gl.UnpackAlignment, 1);
        var (first, end) = version < 0 ? (0, source.Height) : source.ChangedRows;
        fixed (byte* pixels = source.Pixels)
        {
            var (format, kind) = FormatOf(source);
            if (version < 0)
            {
                // Set the mipmap filter before the pixels, so that the driver reserves memory for the mipmaps, too.
                SetSampling(source);
                Gl.glTexImage2D(Gl.Texture2D, 0, (int)SizedFormatOf(source.Format), source.Width, source.Height, 0, format, kind, pixels);
            }
            else if (pixels is not null)
            {
                var rows = pixels + first * source.Width * Texture.BytesPerPixel(source.Format);
                Gl.glTexSubImage2D(Gl.Texture2D, 0, 0, first, source.Width, end - first, format, kind, rows);
            }
        }
        if (source.HasMipmaps)
        {
            if (source.Mipmaps is { } mipmaps) UploadMipmaps(source, mipmaps);
            else Gl.glGenerateMipmap(Gl.Texture2D);
        }
        source.ChangedRows = default;
        version = source.Version;
        if (!source.KeepsPixels) source.DropPixels();
    }

    static void UploadMipmaps(Texture source, byte[][] mipmaps)
    {
        var (format, kind) = FormatOf(source);
        for (var level = 1; level <= mipmaps.Length; level++)
            fixed (byte* pixels = mipmaps[level - 1])
                Gl.glTexImage2D(Gl.Texture2D, level, (int)SizedFormatOf(source.Format), Math.Max(1, source.Width >> level), Math.Max(1, source.Height >> level), 0, format, kind, pixels);
    }

    /// <summary>
    /// Skips the finest mipmap levels. The other levels keep their numbers and <c>textureSize</c> returns the full size, so that shaders work the same with
    /// every reduction.
    /// </summary>
    void SkipMipmaps(int levels)
    {
        Device.BindTexture(UploadUnit, Id);
        Gl.glTexParameteri(Gl.Texture2D, Gl.MinLod, levels);
        skippedMipmaps = levels;
    }

    static (uint Format, uint Kind) FormatOf(Texture source) => source.Format switch
    {
        TextureFormat.Color or TextureFormat.Bright => (Gl.Rgba, Gl.UnsignedByte),
        TextureFormat.Opacity => (Gl.Red, Gl.UnsignedByte),
        _ => (Gl.DepthComponent, Gl.UnsignedInt),
    };

    public static uint SizedFormatOf(TextureFormat format) => format switch
    {
        TextureFormat.Color => Gl.Rgba8,
        TextureFormat.Opacity => Gl.R8,
        TextureFormat.Bright => Gl.Rgba16F,
        _ => Gl.Depth24,
    };

    static void SetSampling(Texture source)
    {
        var isSharp = source.Filter == TextureFilter.Sharp;
        var shrinking = source.HasMipmaps ? isSharp ? Gl.NearestMipmapNearest : Gl.LinearMipmapLinear : isSharp ? Gl.Nearest : Gl.Linear;
        Set(Gl.MinFilter, shrinking);
        Set(Gl.MagFilter, isSharp ? Gl.Nearest : Gl.Linear);
        Set(Gl.WrapS, source.Repeats ? Gl.Repeat : Gl.ClampToEdge);
        Set(Gl.WrapT, source.Repeats ? Gl.Repeat : Gl.ClampToEdge);
        if (source.Format == TextureFormat.Opacity)
        {
            var white = stackalloc int[] { (int)Gl.Red, (int)Gl.Red, (int)Gl.Red, (int)Gl.Red };
            Gl.glTexParameteriv(Gl.Texture2D, Gl.SwizzleAll, white);
        }
        if (source.Format == TextureFormat.Depth)
        {
            Set(Gl.CompareMode, Gl.CompareToTexture);
            Set(Gl.CompareFunction, Gl.LessOrEqual);
        }

        static void Set(uint name, uint value) => Gl.glTexParameteri(Gl.Texture2D, name, (int)value);
    }

    GpuObject MakeFramebuffer(RenderTexture source)
    {
        var framebufferObject = new GpuObject(GpuObjectKind.Framebuffer);
        Gl.glBindFramebuffer(Gl.Framebuffer, framebufferObject.Id);
        if (source.Format == TextureFormat.Depth)
        {
            Gl.glFramebufferTexture2D(Gl.Framebuffer, Gl.DepthAttachment, Gl.Texture2D, Id, 0);
            Gl.glDrawBuffer(0);
            Gl.glReadBuffer(0);
            return framebufferObject;
        }
        Gl.glFramebufferTexture2D(Gl.Framebuffer, Gl.ColorAttachment, Gl.Texture2D, Id, 0);
        if (!source.HasDepth) return framebufferObject;
        depth = new GpuObject(GpuObjectKind.Renderbuffer);
        Gl.glBindRenderbuffer(Gl.Renderbuffer, depth.Id);
        Gl.glRenderbufferStorageMultisample(Gl.Renderbuffer, 0, Gl.Depth24, source.Width, source.Height);
        Gl.glFramebufferRenderbuffer(Gl.Framebuffer, Gl.DepthAttachment, Gl.Renderbuffer, depth.Id);
        return framebufferObject;
    }
}

namespace Engine;

/// <summary>A temporary render target with several samples per pixel or with colors brighter than white. The result is then copied into a texture.</summary>
sealed unsafe class MultisampledTarget
{
    const long KeepDuration = 2000;

    static readonly List<MultisampledTarget> pool = [];

    readonly GpuObject framebuffer = new(GpuObjectKind.Framebuffer);
    readonly GpuObject color = new(GpuObjectKind.Renderbuffer);
    readonly GpuObject depth = new(GpuObjectKind.Renderbuffer);
    readonly (int Width, int Height, int Samples, TextureFormat Format) shape;
    long usedAt;

    MultisampledTarget((int Width, int Height, int Samples, TextureFormat Format) shape)
    {
        this.shape = shape;
        Gl.glBindFramebuffer(Gl.Framebuffer, framebuffer.Id);
        Add(color, Gl.ColorAttachment, GpuTexture.SizedFormatOf(shape.Format));
        Add(depth, Gl.DepthAttachment, Gl.Depth24);
    }

    public static MultisampledTarget Get(RenderTexture texture, int samples)
    {
        var shape = (texture.Width, texture.Height, samples, texture.Format);
        foreach (var known in pool)
            if (known.shape == shape) return known;
        pool.Add(new MultisampledTarget(shape));
        return pool[^1];
    }

    /// <summary>Frees targets that were not used for <see cref="KeepDuration"/> milliseconds. Each takes up to 100 MB.</summary>
    public static void FreeUnused() => pool.RemoveAll(static target =>
    {
        var isUnused = Environment.TickCount64 - target.usedAt > KeepDuration;
        if (isUnused) target.Free();
        return isUnused;
    });

    public void Begin()
    {
        usedAt = Environment.TickCount64;
        Device.SetTarget(framebuffer.Id, 0, 0, shape.Width, shape.Height);
    }

    public void CopyInto(RenderTexture texture)
    {
        Device.SetCopyFramebuffers(framebuffer.Id, GpuTexture.Get(texture).GetFramebuffer(texture));
        Gl.glBlitFramebuffer(0, 0, shape.Width, shape.Height, 0, 0, shape.Width, shape.Height, Gl.ColorBit, Gl.Nearest);
    }

    void Add(GpuObject buffer, uint place, uint format)
    {
        Gl.glBindRenderbuffer(Gl.Renderbuffer, buffer.Id);
        Gl.glRenderbufferStorageMultisample(Gl.Renderbuffer, shape.Samples, format, shape.Width, shape.Height);
        Gl.glFramebufferRenderbuffer(Gl.Framebuffer, place, Gl.Renderbuffer, buffer.Id);
    }

    void Free()
    {
        framebuffer.Free();
        color.Free();
        depth.Free();
    }
}

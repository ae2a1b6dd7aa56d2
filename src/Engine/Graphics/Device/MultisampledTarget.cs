/*
 * Keeps framebuffers with color and depth buffers in a static pool, matched by size, sample count
 * and format. A caller takes one with Get, calls Begin before drawing and CopyInto afterwards;
 * FreeUnused later drops those whose last Begin is too long ago. Textures with equal descriptions
 * share one target, so a result must be copied out before the next use draws over it.
 */
namespace Engine;

/// <summary>A temporary render target with several samples per pixel or with colors brighter than white. The result is then copied into a texture.</summary>
sealed unsafe class MultisampledTarget
{
    const long KeepDuration = 2000;

    static readonly List<MultisampledTarget> pool = [];

    readonly GpuObject framebuffer = new(GpuObjectKind.Framebuffer);
    readonly GpuObject color = new(GpuObjectKind.Renderbuffer);
    readonly GpuObject depth = new(GpuObjectKind.Renderbuffer);
    readonly (int Width, int Height, int Samples, TextureFormat Format) description;
    /// <summary>
    /// Tick count of the last Begin, in milliseconds. It stays 0 until then, so Begin must follow
    /// Get before FreeUnused runs.
    /// </summary>
    long usedAt;

    MultisampledTarget((int Width, int Height, int Samples, TextureFormat Format) description)
    {
        this.description = description;
        // Add attaches buffers to the framebuffer that is bound, and reads the description, so
        // both must be set first.
        Gl.glBindFramebuffer(Gl.Framebuffer, framebuffer.Id);
        Add(color, Gl.ColorAttachment, GpuTexture.SizedFormatOf(description.Format));
        Add(depth, Gl.DepthAttachment, Gl.Depth24);
    }

    public static MultisampledTarget Get(RenderTexture texture, int samples)
    {
        var description = (texture.Width, texture.Height, samples, texture.Format);
        foreach (var target in pool)
            if (target.description == description) return target;
        pool.Add(new MultisampledTarget(description));
        return pool[^1];
    }

    /// <summary>Frees targets that were not used for <see cref="KeepDuration"/> milliseconds. Each takes up to 100 MB.</summary>
    public static void FreeUnused() => pool.RemoveAll(static target =>
    {
        var isUnused = Environment.TickCount64 - target.usedAt > KeepDuration;
        // Returning true also takes the target out of the pool, so Get cannot return it with freed
        // buffers.
        if (isUnused) target.Free();
        return isUnused;
    });

    public void Begin()
    {
        usedAt = Environment.TickCount64;
        Device.SetTarget(framebuffer.Id, 0, 0, description.Width, description.Height);
    }

    public void CopyInto(RenderTexture texture)
    {
        Device.SetCopyFramebuffers(framebuffer.Id, GpuTexture.Get(texture).GetFramebuffer(texture));
        // OpenGL demands equal rectangles when it resolves several samples into one. Depth is not
        // copied.
        Gl.glBlitFramebuffer(0, 0, description.Width, description.Height, 0, 0, description.Width, description.Height, Gl.ColorBit, Gl.Nearest);
    }

    void Add(GpuObject buffer, uint attachment, uint format)
    {
        Gl.glBindRenderbuffer(Gl.Renderbuffer, buffer.Id);
        Gl.glRenderbufferStorageMultisample(Gl.Renderbuffer, description.Samples, format, description.Width, description.Height);
        Gl.glFramebufferRenderbuffer(Gl.Framebuffer, attachment, Gl.Renderbuffer, buffer.Id);
    }

    void Free()
    {
        framebuffer.Free();
        color.Free();
        depth.Free();
    }
}

/*
 * Lends out framebuffers with their own color and depth storage, and reuses one whenever size,
 * sample count and format are equal. The order is For, Begin, drawing, CopyInto; TidyUp releases
 * what no Begin has touched for a while. Since equal requests get the same object, its content
 * lasts only until the next user draws.
 */
namespace Engine;

/// <summary>A temporary render target with several samples per pixel or with colors brighter than white. The result is then copied into a texture.</summary>
sealed unsafe class SampledTarget
{
    const long KeptFor = 2000;

    static readonly List<SampledTarget> kept = [];

    readonly CardObject framebuffer = new(CardKind.Framebuffer);
    readonly CardObject color = new(CardKind.Renderbuffer);
    readonly CardObject depth = new(CardKind.Renderbuffer);
    readonly (int Width, int Height, int Samples, TextureFormat Format) shape;
    /// <summary>
    /// Only Begin sets this time. Looking a target up with For does not extend its life.
    /// </summary>
    long usedAt;

    SampledTarget((int Width, int Height, int Samples, TextureFormat Format) shape)
    {
        this.shape = shape;
        Gl.glBindFramebuffer(Gl.Framebuffer, framebuffer.Id);
        Add(color, Gl.ColorAttachment, CardTexture.SizedFormatOf(shape.Format));
        Add(depth, Gl.DepthAttachment, Gl.Depth24);
    }

    public static SampledTarget For(RenderTexture texture, int samples)
    {
        var shape = (texture.Width, texture.Height, samples, texture.Format);
        // Tuples compare by value, so a texture resized from 800x600 to 1024x768 finds no match
        // and gets a new target, while the old one ages until TidyUp.
        foreach (var known in kept)
            if (known.shape == shape) return known;
        kept.Add(new SampledTarget(shape));
        return kept[^1];
    }

    /// <summary>Frees targets that were not used for <see cref="KeptFor"/> milliseconds. Each takes up to 100 MB.</summary>
    public static void TidyUp() => kept.RemoveAll(static target =>
    {
        var isUnused = Environment.TickCount64 - target.usedAt > KeptFor;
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
        Device.Connect(framebuffer.Id, CardTexture.Of(texture).Target(texture));
        // Copies color only, pixel for pixel without scaling, so the texture must still have the
        // size in the shape.
        Gl.glBlitFramebuffer(0, 0, shape.Width, shape.Height, 0, 0, shape.Width, shape.Height, Gl.ColorBit, Gl.Nearest);
    }

    void Add(CardObject buffer, uint place, uint format)
    {
        Gl.glBindRenderbuffer(Gl.Renderbuffer, buffer.Id);
        Gl.glRenderbufferStorageMultisample(Gl.Renderbuffer, shape.Samples, format, shape.Width, shape.Height);
        // Affects the framebuffer bound at this moment, which the constructor has bound before
        // calling this method.
        Gl.glFramebufferRenderbuffer(Gl.Framebuffer, place, Gl.Renderbuffer, buffer.Id);
    }

    void Free()
    {
        framebuffer.Free();
        color.Free();
        depth.Free();
    }
}

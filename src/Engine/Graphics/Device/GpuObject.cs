using System.Collections.Concurrent;

namespace Engine;

enum GpuObjectKind { Texture, Framebuffer, Renderbuffer, VertexArray, Buffer, Program }

/// <summary>
/// The ID of an object in GPU memory, such as a texture or a buffer. The object in GPU memory is deleted after <see cref="Free"/> was called, or after the
/// garbage collector has removed this C# object.
/// </summary>
sealed unsafe class GpuObject
{
    // OpenGL may be called only on the main thread, but the garbage collector runs on its own thread.
    static readonly ConcurrentQueue<(GpuObjectKind Kind, uint Id)> freed = new();

    readonly GpuObjectKind kind;

    public GpuObject(GpuObjectKind kind)
    {
        this.kind = kind;
        Id = kind switch
        {
            GpuObjectKind.Texture => Gl.Make(Gl.glGenTextures),
            GpuObjectKind.Framebuffer => Gl.Make(Gl.glGenFramebuffers),
            GpuObjectKind.Renderbuffer => Gl.Make(Gl.glGenRenderbuffers),
            GpuObjectKind.VertexArray => Gl.Make(Gl.glGenVertexArrays),
            GpuObjectKind.Buffer => Gl.Make(Gl.glGenBuffers),
            _ => Gl.glCreateProgram(),
        };
    }

    ~GpuObject() => freed.Enqueue((kind, Id));

    public uint Id { get; }

    public void Free()
    {
        GC.SuppressFinalize(this);
        freed.Enqueue((kind, Id));
    }

    /// <summary>Deletes all freed objects. Returns false if there were none.</summary>
    public static bool DeleteFreed()
    {
        if (freed.IsEmpty) return false;
        while (freed.TryDequeue(out var old)) Delete(old.Kind, old.Id);
        return true;
    }

    static void Delete(GpuObjectKind kind, uint id)
    {
        switch (kind)
        {
            case GpuObjectKind.Texture: Gl.glDeleteTextures(1, &id); break;
            case GpuObjectKind.Framebuffer: Gl.glDeleteFramebuffers(1, &id); break;
            case GpuObjectKind.Renderbuffer: Gl.glDeleteRenderbuffers(1, &id); break;
            case GpuObjectKind.VertexArray: Gl.glDeleteVertexArrays(1, &id); break;
            case GpuObjectKind.Buffer: Gl.glDeleteBuffers(1, &id); break;
            default: Gl.glDeleteProgram(id); break;
        }
    }
}

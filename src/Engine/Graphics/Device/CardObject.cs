using System.Collections.Concurrent;

namespace Engine;

enum CardKind { Texture, Framebuffer, Renderbuffer, VertexArray, Buffer, Program }

/// <summary>The id of an object in GPU memory. The object is deleted after <see cref="Free"/> or when the garbage collector has found this one.</summary>
sealed unsafe class CardObject
{
    // OpenGL may be called only on the main thread, but the garbage collector runs on its own thread.
    static readonly ConcurrentQueue<(CardKind Kind, uint Id)> unused = new();

    readonly CardKind kind;

    public CardObject(CardKind kind)
    {
        this.kind = kind;
        Id = kind switch
        {
            CardKind.Texture => Gl.Make(Gl.glGenTextures),
            CardKind.Framebuffer => Gl.Make(Gl.glGenFramebuffers),
            CardKind.Renderbuffer => Gl.Make(Gl.glGenRenderbuffers),
            CardKind.VertexArray => Gl.Make(Gl.glGenVertexArrays),
            CardKind.Buffer => Gl.Make(Gl.glGenBuffers),
            _ => Gl.glCreateProgram(),
        };
    }

    ~CardObject() => unused.Enqueue((kind, Id));

    public uint Id { get; }

    public void Free()
    {
        GC.SuppressFinalize(this);
        unused.Enqueue((kind, Id));
    }

    /// <summary>Deletes all freed objects. Returns false if there were none.</summary>
    public static bool DeleteUnused()
    {
        if (unused.IsEmpty) return false;
        while (unused.TryDequeue(out var old)) Delete(old.Kind, old.Id);
        return true;
    }

    static void Delete(CardKind kind, uint id)
    {
        switch (kind)
        {
            case CardKind.Texture: Gl.glDeleteTextures(1, &id); break;
            case CardKind.Framebuffer: Gl.glDeleteFramebuffers(1, &id); break;
            case CardKind.Renderbuffer: Gl.glDeleteRenderbuffers(1, &id); break;
            case CardKind.VertexArray: Gl.glDeleteVertexArrays(1, &id); break;
            case CardKind.Buffer: Gl.glDeleteBuffers(1, &id); break;
            default: Gl.glDeleteProgram(id); break;
        }
    }
}

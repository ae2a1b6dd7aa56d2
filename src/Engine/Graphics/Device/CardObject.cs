using System.Collections.Concurrent;

namespace Engine;

enum CardKind { Texture, Framebuffer, Renderbuffer, VertexArray, Buffer, Program }

/// <summary>The name of something that the graphics card keeps for us; given back when nobody holds it any more.</summary>
sealed unsafe class CardObject
{
    // The card may only be spoken to on the main thread, the collector runs on its own.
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

    /// <summary>Says whether there was anything.</summary>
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

using System.Text.RegularExpressions;

namespace Engine;

/// <summary>
/// A program for the graphics card, as text. It is compiled when something is first drawn with it.
/// The text is GLSL with lines of its own, which docs/engine.md lists.
/// </summary>
public sealed class Shader : EngineObject
{
    /// <summary>Up to this queue things hide each other by depth; beyond, they are drawn over each other in order.</summary>
    public const int LastSolidQueue = 2500;

    static readonly Dictionary<string, Shader> builtIn = [];

    public Shader(string name, string source)
    {
        Name = name;
        var reader = new ShaderReader(source);
        Queue = reader.Queue;
        Cells = reader.Cells;
        KeepsSolid = reader.KeepsSolid;
        Properties = reader.Properties;
        Tags = reader.Tags;
        Passes = [.. reader.Passes];
        ReadsTime = Passes.Any(static pass => Regex.IsMatch(pass.VertexText + pass.FragmentText, @"\btime\b"));
    }

    /// <summary>Draws pictures and text in their own colours.</summary>
    public static Shader Picture => BuiltIn("Picture");

    /// <summary>Where things drawn with it come among others; 2000 for solid ones, 3000 for those that one can see through.</summary>
    public int Queue { get; }

    /// <summary>Into how many columns and rows it wants the pictures of an interface divided, to reckon at their corners.</summary>
    internal int Cells { get; }

    /// <summary>Whether nothing shines through what it draws, where its picture and its corners have no gaps either.</summary>
    internal bool KeepsSolid { get; }

    /// <summary>The values that a material may set, with their defaults.</summary>
    internal Dictionary<string, ShaderValue> Properties { get; }

    /// <summary>Whether what it draws may move by itself.</summary>
    internal bool ReadsTime { get; }

    /// <summary>What cameras choose replacement shaders by.</summary>
    public IReadOnlyDictionary<string, string> Tags { get; }

    internal ShaderPass[] Passes { get; }

    /// <summary>Whether the graphics card understands it. Without a window nobody knows better.</summary>
    public bool IsUsable
    {
        get
        {
            if (!Device.IsOpen) return true;
            foreach (var pass in Passes)
                if (!CardProgram.Of(this, pass, masked: false).IsSound) return false;
            return true;
        }
    }

    /// <summary>One that the engine brings along.</summary>
    public static Shader BuiltIn(string name)
    {
        if (!builtIn.TryGetValue(name, out var shader)) builtIn[name] = shader = new Shader(name, ShaderReader.Library(name));
        return shader;
    }
}

using System.Text.RegularExpressions;

namespace Engine;

/// <summary>A program for the GPU, written in GLSL with additional directives, which docs/engine.md lists. It is compiled when it is first used.</summary>
public sealed class Shader : EngineObject
{
    /// <summary>
    /// Objects up to this render queue are opaque and hide each other by depth. Higher queues are for transparent objects, which are rendered from back to
    /// front.
    /// </summary>
    public const int LastOpaqueQueue = 2500;

    static readonly Dictionary<string, Shader> builtIn = [];

    public Shader(string name, string source)
    {
        Name = name;
        var reader = new ShaderReader(source);
        Queue = reader.Queue;
        GridSize = reader.GridSize;
        KeepsOpacity = reader.KeepsOpacity;
        Properties = reader.Properties;
        Tags = reader.Tags;
        Passes = [.. reader.Passes];
        ReadsTime = Passes.Any(static pass => Regex.IsMatch(pass.VertexText + pass.FragmentText, @"\btime\b"));
    }

    /// <summary>The default shader for sprites, UI elements and text.</summary>
    public static Shader Default => BuiltIn("Picture");

    /// <summary>Render queue: lower values render first. 2000 is usual for opaque objects, 3000 for transparent ones.</summary>
    public int Queue { get; }

    /// <summary>
    /// Number of columns and rows into which each UI element is divided, so that the shader can calculate values per vertex instead of per pixel.
    /// </summary>
    internal int GridSize { get; }

    /// <summary>False if this shader can make parts of a UI element transparent although its texture is opaque.</summary>
    internal bool KeepsOpacity { get; }

    /// <summary>The variables that a material can set, with their default values.</summary>
    internal Dictionary<string, ShaderValue> Properties { get; }

    /// <summary>True if the shader uses the time. Its objects then may change in every frame.</summary>
    internal bool ReadsTime { get; }

    /// <summary>Tags by which a camera selects objects for its replacement shader. See <see cref="Camera.ReplacementTag"/>.</summary>
    public IReadOnlyDictionary<string, string> Tags { get; }

    internal ShaderPass[] Passes { get; }

    /// <summary>False if the shader does not compile. Always true if there is no window.</summary>
    public bool IsUsable
    {
        get
        {
            if (!Device.IsOpen) return true;
            foreach (var pass in Passes)
                if (!GpuProgram.Get(this, pass, masked: false).IsValid) return false;
            return true;
        }
    }

    /// <summary>Returns a shader that is part of the engine.</summary>
    public static Shader BuiltIn(string name)
    {
        if (!builtIn.TryGetValue(name, out var shader)) builtIn[name] = shader = new Shader(name, ShaderReader.ReadBuiltIn(name));
        return shader;
    }
}

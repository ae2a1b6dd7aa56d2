namespace Engine;

enum Blending { None, Alpha, Add, Multiply, Lightest }

enum Culling { Back, Front, None }

/// <summary>Settings for depth, blending and culling of a shader pass.</summary>
readonly record struct PassState(Blending Blending, bool ReadsDepth, bool WritesDepth, Culling Culling, bool WritesColor)
{
    /// <summary>True to render only the pixels that a nearer object hides, for example to show a unit behind an obstacle.</summary>
    public bool OnlyHidden { get; init; }

    public static readonly PassState Opaque = new(Blending.None, true, true, Culling.Back, true);
}

/// <summary>One render pass of a shader: the source texts of its vertex and fragment programs, and the compiled variants.</summary>
sealed class ShaderPass(string name, PassState state, string vertexText, string fragmentText)
{
    public string Name { get; } = name;

    public PassState State { get; } = state;

    public string VertexText { get; } = vertexText;

    public string FragmentText { get; } = fragmentText;

    public GpuProgram? Program { get; set; }

    public GpuProgram? MaskedProgram { get; set; }

    public GpuProgram? ShadowlessProgram { get; set; }
}

namespace Engine;

enum Blending { None, Alpha, Add, Multiply, Lightest }

enum Culling { Back, Front, None }

/// <summary>How the pixels of a pass meet those that are there.</summary>
readonly record struct PassState(Blending Blending, bool ReadsDepth, bool WritesDepth, Culling Culling, bool WritesColor)
{
    /// <summary>Draws only what lies behind something.</summary>
    public bool IsBehind { get; init; }

    public static readonly PassState Solid = new(Blending.None, true, true, Culling.Back, true);
}

/// <summary>One drawing of a shader: the texts of its two programs. The card's own form is kept beside them.</summary>
sealed class ShaderPass(string name, PassState state, string vertexText, string fragmentText)
{
    public string Name { get; } = name;

    public PassState State { get; } = state;

    public string VertexText { get; } = vertexText;

    public string FragmentText { get; } = fragmentText;

    public CardProgram? Program { get; set; }

    public CardProgram? MaskedProgram { get; set; }

    public CardProgram? ShadowlessProgram { get; set; }
}

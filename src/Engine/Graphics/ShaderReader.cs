using System.Globalization;

namespace Engine;

/// <summary>Splits the text of a shader into passes and evaluates its directives, such as "#blend". All other lines are GLSL.</summary>
sealed class ShaderReader
{
    readonly List<ShaderPass> passes = [];
    readonly Dictionary<string, ShaderValue> properties = [];
    readonly Dictionary<string, string> tags = [];
    readonly List<string> files = [];

    Draft shared = new(PassState.Opaque, "", "");
    Draft draft;
    string? passName;
    bool inVertex = true;
    bool inFragment = true;

    public ShaderReader(string source)
    {
        draft = shared;
        Read(source);
        FinishPass();
    }

    public int Queue { get; private set; } = 2000;

    public int GridSize { get; private set; } = 1;

    public bool KeepsOpacity { get; private set; }

    public Dictionary<string, ShaderValue> Properties => properties;

    /// <summary>Names of the properties that are textures.</summary>
    public HashSet<string> Textures { get; } = [];

    public IReadOnlyDictionary<string, string> Tags => tags;

    public IReadOnlyList<ShaderPass> Passes => passes;

    /// <summary>Returns the text of a shader file that is part of the engine.</summary>
    public static string ReadBuiltIn(string name) => FindBuiltIn(name) ?? throw new ArgumentException($"There is no shader file \"{name}.glsl\" in the engine.");

    /// <summary>Returns the text of a shader file that is part of the engine. Null if it does not exist.</summary>
    public static string? FindBuiltIn(string name)
    {
        using var stream = typeof(ShaderReader).Assembly.GetManifestResourceStream(name + ".glsl");
        return stream is null ? null : new StreamReader(stream).ReadToEnd();
    }

    void Read(string text)
    {
        files.Add(text);
        var number = files.Count;
        var line = 0;
        MarkLine(1, number);
        foreach (var content in text.Split('\n'))
        {
            line++;
            if (!content.StartsWith('#') || !ApplyDirective(content.TrimEnd().Split(' ', StringSplitOptions.RemoveEmptyEntries))) Append(content);
            else MarkLine(line + 1, number);
            ReadProperty(content);
        }
    }

    bool ApplyDirective(string[] words)
    {
        switch (words[0])
        {
            case "#use": Read(ReadBuiltIn(words[1])); break;
            case "#pass": BeginPass(words.ElementAtOrDefault(1) ?? ""); break;
            case "#vertex": (inVertex, inFragment) = (true, false); break;
            case "#fragment": (inVertex, inFragment) = (false, true); break;
            case "#queue": Queue = int.Parse(words[1], CultureInfo.InvariantCulture); break;
            case "#cells": GridSize = int.Parse(words[1], CultureInfo.InvariantCulture); break;
            case "#opaque": KeepsOpacity = true; break;
            case "#tag": tags[words[1]] = words[2]; break;
            case "#blend": ChangeState(draft.State with { Blending = Enum.Parse<Blending>(words[1], ignoreCase: true) }); break;
            case "#cull": ChangeState(draft.State with { Culling = Enum.Parse<Culling>(words[1], ignoreCase: true) }); break;
            case "#color": ChangeState(draft.State with { WritesColor = words[1] != "none" }); break;
            case "#depth": ChangeState(draft.State with { ReadsDepth = words.Contains("read"), WritesDepth = words.Contains("write"), OnlyHidden = words.Contains("behind") }); break;
            default: return false;
        }
        return true;
    }

    void BeginPass(string name)
    {
        if (passName is null) shared = draft;
        else FinishPass();
        passName = name;
        draft = shared;
        (inVertex, inFragment) = (false, true);
    }

    void FinishPass() => passes.Add(new ShaderPass(passName ?? "", draft.State, draft.Vertex, draft.Fragment));

    void ChangeState(PassState state) => draft = draft with { State = state };

    // Adds a "#line" directive. The compiler's messages then contain the line number of the original file.
    void MarkLine(int line, int text) => Append($"#line {line} {text}");

    void Append(string line) => draft = draft with
    {
        Vertex = inVertex ? draft.Vertex + line + '\n' : draft.Vertex,
        Fragment = inFragment ? draft.Fragment + line + '\n' : draft.Fragment,
    };

    /// <summary>
    /// Returns whether materials can set a variable. Such names begin with an underscore or, for switches, with a capital letter. The engine sets all other
    /// variables.
    /// </summary>
    public static bool IsProperty(string name) => name[0] == '_' || char.IsUpper(name[0]);

    void ReadProperty(string line)
    {
        if (!line.StartsWith("uniform ")) return;
        var parts = line[8..].Split(';')[0].Split('=');
        var name = parts[0].Split(' ', StringSplitOptions.RemoveEmptyEntries)[1].Split('[')[0];
        if (!IsProperty(name)) return;
        if (line.StartsWith("uniform sampler")) Textures.Add(name);
        var numbers = parts.Length > 1 ? ReadNumbers(parts[1]) : [];
        properties[name] = numbers.Length == 1 ? new ShaderValue(numbers[0]) : new ShaderValue(new Vector4([.. numbers, .. new float[4 - numbers.Length]]));
    }

    /// <summary>Reads numbers such as "0.5" or "vec3(1, 0.5, 0)".</summary>
    static float[] ReadNumbers(string text)
        => [.. text[(text.IndexOf('(') + 1)..].Trim(' ', ')').Split(',').Select(part => bool.TryParse(part, out var flag)
            ? flag ? 1 : 0
            : float.Parse(part, CultureInfo.InvariantCulture))];

    sealed record Draft(PassState State, string Vertex, string Fragment);
}

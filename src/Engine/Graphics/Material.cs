namespace Engine;

/// <summary>How something is drawn: a shader and the values that it reads, by name. Names that the shader does not know are kept and ignored.</summary>
public sealed class Material : EngineObject
{
    readonly Dictionary<string, ShaderValue> values = [];

    public Material(Shader shader, string? name = null)
    {
        Shader = shader;
        Name = name ?? shader.Name;
    }

    /// <summary>What every shader reads where its own material sets nothing.</summary>
    public static Material Globals { get; private set; } = new(Shader.Picture, "Globals");

    /// <summary>What counts more than <see cref="Globals"/>, while a camera draws that has it.</summary>
    internal static Material? Surroundings { get; set; }

    /// <summary>Can be exchanged at any time; the values stay.</summary>
    public Shader Shader { get; set; }

    /// <summary>Lower ones are drawn first; null takes the shader's own.</summary>
    public int? Queue { get; set; }

    /// <summary>Grows with every change of a value.</summary>
    public int Version { get; private set; }

    public bool Has(string name) => values.ContainsKey(name) || Shader.Properties.ContainsKey(name);

    public void Set(string name, float value) => SetValue(name, new ShaderValue(value));

    public void Set(string name, Vector4 value) => SetValue(name, new ShaderValue(value));

    public void Set(string name, Color value) => SetValue(name, new ShaderValue(new Vector4(value.R, value.G, value.B, value.A)));

    public void Set(string name, Matrix4x4 value) => SetValue(name, new ShaderValue(default, value));

    /// <summary>Tell a change inside the array by setting it again.</summary>
    public void Set(string name, float[] value)
    {
        values[name] = new ShaderValue(default, value);
        Version++;
    }

    public void Set(string name, Texture? value)
    {
        if (value is not null) SetValue(name, new ShaderValue(default, value));
        else Remove(name);
    }

    /// <summary>The value set here, else the shader's own, else nothing.</summary>
    public T? Get<T>(string name) => values.TryGetValue(name, out var value) || Shader.Properties.TryGetValue(name, out value) ? value.As<T>() : default;

    /// <summary>Moves a texture within its surface, in shares of it, to the right and up; sheets of faces are turned over this way.</summary>
    public void SetOffset(string texture, Vector2 offset) => Set(texture + "_Offset", new Vector4(offset, 0, 0));

    public Material Copy()
    {
        var copy = new Material(Shader, Name) { Queue = Queue };
        foreach (var (name, value) in values) copy.values[name] = value;
        return copy;
    }

    internal void Remove(string name)
    {
        if (values.Remove(name)) Version++;
    }

    internal bool TryGet(string name, out ShaderValue value) => values.TryGetValue(name, out value);

    /// <summary>What a shader reads by a name while it draws with this.</summary>
    internal ShaderValue Find(string name, Shader shader)
        => TryGet(name, out var value) || Surroundings is { } near && near.TryGet(name, out value) || Globals.TryGet(name, out value)
            ? value
            : shader.Properties.GetValueOrDefault(name);

    internal static void Reset() => Globals = new Material(Shader.Picture, "Globals");

    void SetValue(string name, ShaderValue value)
    {
        if (values.TryGetValue(name, out var old) && old == value) return;
        values[name] = value;
        Version++;
    }
}

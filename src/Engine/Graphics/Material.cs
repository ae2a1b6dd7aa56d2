namespace Engine;

/// <summary>How something is drawn: a shader and the values that it reads, by name. Names that the shader does not know are kept and ignored.</summary>
public sealed class Material : EngineObject
{
    readonly Dictionary<string, object> values = [];

    public Material(Shader shader, string? name = null)
    {
        Shader = shader;
        Name = name ?? shader.Name;
    }

    /// <summary>Can be exchanged at any time; the values stay.</summary>
    public Shader Shader { get; set; }

    /// <summary>Lower ones are drawn first; null takes the shader's own.</summary>
    public int? Queue { get; set; }

    /// <summary>Grows with every change of a value.</summary>
    public int Version { get; private set; }

    public IReadOnlyDictionary<string, object> Values => values;

    public bool Has(string name) => values.ContainsKey(name) || Shader.Properties.ContainsKey(name);

    public void Set(string name, float value) => SetValue(name, value);

    public void Set(string name, Vector4 value) => SetValue(name, value);

    public void Set(string name, Color value) => SetValue(name, value);

    public void Set(string name, Matrix4x4 value) => SetValue(name, value);

    public void Set(string name, float[] value) => SetValue(name, value);

    public void Set(string name, Texture? value)
    {
        if (value is not null) SetValue(name, value);
        else if (values.Remove(name)) Version++;
    }

    /// <summary>The value set here, else the shader's own, else nothing.</summary>
    public T? Get<T>(string name) => (values.GetValueOrDefault(name) ?? Shader.Properties.GetValueOrDefault(name)) is T value ? value : default;

    /// <summary>Moves a texture within its surface; sheets of faces are turned over this way.</summary>
    public void SetOffset(string texture, Vector2 offset) => SetValue(texture + "_Offset", new Vector4(offset, 0, 0));

    public Material Copy()
    {
        var copy = new Material(Shader, Name) { Queue = Queue };
        foreach (var (name, value) in values) copy.values[name] = value;
        return copy;
    }

    void SetValue(string name, object value)
    {
        if (values.TryGetValue(name, out var old) && old.Equals(value)) return;
        values[name] = value;
        Version++;
    }
}

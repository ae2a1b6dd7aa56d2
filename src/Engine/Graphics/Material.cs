namespace Engine;

/// <summary>A shader and the values for its variables. Values that the shader does not use are kept, because the shader may be replaced.</summary>
public sealed class Material : EngineObject
{
    readonly Dictionary<string, ShaderValue> values = [];

    public Material(Shader shader, string? name = null)
    {
        Shader = shader;
        Name = name ?? shader.Name;
    }

    /// <summary>Values for all shaders. They apply where the material itself has no value.</summary>
    public static Material Globals { get; private set; } = new(Shader.Default, "Globals");

    /// <summary>
    /// Values that override <see cref="Globals"/> while a camera with <see cref="Camera.GlobalOverrides"/> renders. Null while any other camera renders.
    /// </summary>
    internal static Material? CameraOverrides { get; set; }

    /// <summary>The shader. It may be replaced at any time; the values of the material stay.</summary>
    public Shader Shader { get; set; }

    /// <summary>Render queue: lower values render first. Null uses the queue of the shader.</summary>
    public int? Queue { get; set; }

    /// <summary>Increases with every change of a value.</summary>
    public int Version { get; private set; }

    public bool Has(string name) => values.ContainsKey(name) || Shader.Properties.ContainsKey(name);

    public void Set(string name, float value) => SetValue(name, new ShaderValue(value));

    public void Set(string name, Vector4 value) => SetValue(name, new ShaderValue(value));

    public void Set(string name, Color value) => SetValue(name, new ShaderValue(new Vector4(value.R, value.G, value.B, value.A)));

    public void Set(string name, Matrix4x4 value) => SetValue(name, new ShaderValue(default, value));

    /// <summary>Sets a shader variable that is an array. If you change an element of the array later, call this method again.</summary>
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

    /// <summary>
    /// Returns the value of this material or, if it has none, the default value of the shader. Returns the default of <typeparamref name="T"/> if neither
    /// exists.
    /// </summary>
    public T? Get<T>(string name) => values.TryGetValue(name, out var value) || Shader.Properties.TryGetValue(name, out value) ? value.As<T>() : default;

    /// <summary>
    /// Shifts a texture on its surface to the right and up, as fractions of its width and height. A face texture changes its expression in this way.
    /// </summary>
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

    /// <summary>
    /// Returns the value that a shader uses for a variable: from this material, the camera, <see cref="Globals"/> or the shader's default, in this order.
    /// </summary>
    internal ShaderValue Find(string name, Shader shader)
        => TryGet(name, out var value) || CameraOverrides is { } overrides && overrides.TryGet(name, out value) || Globals.TryGet(name, out value)
            ? value
            : shader.Properties.GetValueOrDefault(name);

    internal static void Reset() => Globals = new Material(Shader.Default, "Globals");

    void SetValue(string name, ShaderValue value)
    {
        if (values.TryGetValue(name, out var old) && old == value) return;
        values[name] = value;
        Version++;
    }
}

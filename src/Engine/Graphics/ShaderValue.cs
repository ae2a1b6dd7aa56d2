namespace Engine;

/// <summary>Value of a shader variable: up to four numbers, or an object such as a texture, matrix or array.</summary>
readonly record struct ShaderValue(Vector4 Numbers, object? Object = null)
{
    public ShaderValue(float number) : this(new Vector4(number)) { }

    // The compiler removes these casts, so they allocate no memory.
    public T? As<T>()
    {
        if (typeof(T) == typeof(float)) return (T)(object)Numbers.X;
        if (typeof(T) == typeof(Vector4)) return (T)(object)Numbers;
        if (typeof(T) == typeof(Color)) return (T)(object)new Color(Numbers.X, Numbers.Y, Numbers.Z, Numbers.W);
        return Object is T value ? value : default;
    }
}

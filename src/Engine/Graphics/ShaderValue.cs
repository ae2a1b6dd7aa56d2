namespace Engine;

/// <summary>What a shader reads by one name: a number, up to four of them, or something larger.</summary>
readonly record struct ShaderValue(Vector4 Numbers, object? Object = null)
{
    public ShaderValue(float number) : this(new Vector4(number)) { }

    // Casts that way leave no garbage.
    public T? As<T>()
    {
        if (typeof(T) == typeof(float)) return (T)(object)Numbers.X;
        if (typeof(T) == typeof(Vector4)) return (T)(object)Numbers;
        if (typeof(T) == typeof(Color)) return (T)(object)new Color(Numbers.X, Numbers.Y, Numbers.Z, Numbers.W);
        return Object is T value ? value : default;
    }
}

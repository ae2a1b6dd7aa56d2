namespace Engine;

/// <summary>What a shader reads by one name: a number, up to four of them, or something larger.</summary>
readonly record struct ShaderValue(Vector4 Numbers, object? Object = null)
{
    public ShaderValue(float number) : this(new Vector4(number)) { }

    public T? As<T>() => (object?)default(T) switch
    {
        float => (T)(object)Numbers.X,
        Vector4 => (T)(object)Numbers,
        Color => (T)(object)new Color(Numbers.X, Numbers.Y, Numbers.Z, Numbers.W),
        _ => Object is T value ? value : default,
    };
}

namespace Engine;

/// <summary>Where an animator stands in a state.</summary>
/// <param name="NormalizedTime">How often the state has run through; it grows on past 1, looping or not.</param>
/// <param name="Length">The seconds of one pass at the state's own speed.</param>
public readonly record struct StateInfo(string Layer, string Name, float NormalizedTime, float Length, float Speed, bool Loops)
{
    public string Path => $"{Layer}.{Name}";

    /// <summary>By the name alone or by the whole path: "Idle", "Base Layer.Idle".</summary>
    public bool IsNamed(string text) => text == Name
        || text.Length == Layer.Length + 1 + Name.Length && text.StartsWith(Layer, StringComparison.Ordinal) && text.EndsWith(Name, StringComparison.Ordinal);
}

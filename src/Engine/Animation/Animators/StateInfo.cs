namespace Engine;

/// <summary>The state of an animator layer, and its progress.</summary>
/// <param name="NormalizedTime">
/// Number of finished cycles: 1.5 is the middle of the second cycle. It also increases beyond 1 if the state does not loop.
/// </param>
/// <param name="Length">Duration of one cycle in seconds, at the speed of the state.</param>
public readonly record struct StateInfo(string Layer, string Name, float NormalizedTime, float Length, float Speed, bool Loops)
{
    public string Path => $"{Layer}.{Name}";

    /// <summary>Returns true if the text is the name of this state, such as "Idle", or its name with the layer, such as "Base Layer.Idle".</summary>
    public bool IsNamed(string text) => text == Name
        || text.Length == Layer.Length + 1 + Name.Length && text.StartsWith(Layer, StringComparison.Ordinal) && text.EndsWith(Name, StringComparison.Ordinal);
}

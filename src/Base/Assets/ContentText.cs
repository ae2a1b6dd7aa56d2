namespace Engine;

/// <summary>Loads texts from the content for code that cannot use the engine, such as the tables in <c>src/Common</c>.</summary>
public static class ContentText
{
    /// <summary>Loads a text by its key; the result is null if the text is missing. The engine sets this function when it opens the content.</summary>
    public static Func<string, Task<string?>> Load { get; internal set; } = static _ => Task.FromResult<string?>(null);
}

namespace Kelto;

/// <summary>The one road from the game to single assets.</summary>
[Unbuilt]
public static class AddressableTools
{
    /// <summary>Finds an asset by type and key; null where there is none.</summary>
    public static Func<Type, string, Task<object?>> Source { get; set; } = (_, _) => Task.FromResult<object?>(null);

    public static async Task<T?> LoadAssetAsync<T>(string? i_key, ReleaseMode i_downloadMode) where T : class
        => string.IsNullOrEmpty(i_key) ? null : (T?)await Source(typeof(T), i_key.Replace('/', '_'));

    public static Task<Sprite?> LoadAssetSpriteAsync(string? i_key, ReleaseMode i_downloadMode) => LoadAssetAsync<Sprite>(i_key, i_downloadMode);
}

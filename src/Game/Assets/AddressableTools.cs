/*
 * Loads single assets by key through Engine.Assets, with sprites as a shorthand.
 */
namespace Kelto;

/// <summary>The one road from the game to single assets.</summary>
[Unbuilt]
public static class AddressableTools
{
    /// <summary>
    /// An empty or null key gives null without a load; "ui/icon" is loaded as "ui_icon".
    /// </summary>
    public static Task<T?> LoadAssetAsync<T>(string? i_key, ReleaseMode i_downloadMode) where T : class
        => string.IsNullOrEmpty(i_key) ? Task.FromResult<T?>(null) : Engine.Assets.Load<T>(i_key.Replace('/', '_'));

    public static Task<Sprite?> LoadAssetSpriteAsync(string? i_key, ReleaseMode i_downloadMode) => LoadAssetAsync<Sprite>(i_key, i_downloadMode);
}

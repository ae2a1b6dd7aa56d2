namespace Engine;

/// <summary>
/// Ignores the result of a load if a newer load was started for the same place on the screen. Each such place needs its own object:
/// <c>portrait.Run(AddressableTools.LoadAssetSpriteAsync(key, mode), Show);</c>
/// </summary>
public sealed class LatestLoad
{
    int lastNumber;

    /// <summary>Calls <paramref name="use"/> with the result, unless this method or <see cref="Cancel"/> was called again before it was loaded.</summary>
    public async Task Run<T>(Task<T> result, Action<T> use)
    {
        var number = ++lastNumber;
        var value = await result;
        if (number == lastNumber) use(value);
    }

    /// <summary>Ignores the results of all current loads.</summary>
    public void Cancel() => lastNumber++;
}

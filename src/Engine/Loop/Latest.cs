namespace Engine;

/// <summary>
/// Drops results that have been overtaken, so that no older picture lands on a newer card. What is shown in one place has one of its own:
/// <c>portrait.Take(AddressableTools.LoadAssetSpriteAsync(key, mode), Show);</c>
/// </summary>
public sealed class Latest
{
    int last;

    /// <summary>Uses the result when it is there, unless another was asked for meanwhile.</summary>
    public async Task Take<T>(Task<T> result, Action<T> use)
    {
        var own = ++last;
        var value = await result;
        if (own == last) use(value);
    }

    /// <summary>Nothing that is on its way is wanted any more.</summary>
    public void Drop() => last++;
}

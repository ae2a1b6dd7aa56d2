namespace Kelto.DormScene;

/// <summary>Builds whoever is missing, and keeps some of those who were there before, as players go to and fro between their rooms.</summary>
sealed class ModelCache<T>(Func<Sabrel, Task<T?>> build) where T : Component
{
    /// <summary>Never fewer than live in a room.</summary>
    const int SAVED_NUMBER_MAX = 10;

    readonly Dictionary<long, Task<T?>> known = [];

    /// <summary>In the order asked for. Whom the player does not own, or who has no body, is left out.</summary>
    public async Task<List<T>> Get(List<long> units)
    {
        var owned = User.SabrelNetwork.SabrelDict;
        foreach (var id in units)
            if (!known.ContainsKey(id) && owned.TryGetValue(id, out var unit)) known[id] = build(unit);
        var models = await Task.WhenAll(units.Where(known.ContainsKey).Select(id => known[id]));

        // Who could not be had is tried again the next time.
        foreach (var id in units)
            if (known.GetValueOrDefault(id) is { IsCompletedSuccessfully: true, Result: null }) known.Remove(id);
        foreach (var id in known.Keys.Except(units).Take(known.Count - SAVED_NUMBER_MAX).ToArray())
        {
            if (known[id].IsCompletedSuccessfully) known[id].Result.OrNull()?.Object.Destroy();
            known.Remove(id);
        }
        return [.. models.OfType<T>().Where(static model => model != null)];
    }
}

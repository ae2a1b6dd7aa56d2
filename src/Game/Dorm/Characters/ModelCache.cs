namespace Kelto.DormScene;

/// <summary>Creates models of units and keeps some of them, because players often switch between rooms.</summary>
sealed class ModelCache<T>(Func<Sabrel, Task<T?>> build) where T : Component
{
    /// <summary>Maximum number of models. It must not be smaller than the number of residents in a room.</summary>
    const int SAVED_NUMBER_MAX = 10;

    readonly Dictionary<long, Task<T?>> known = [];

    /// <summary>Returns the models in the order of the IDs. Units that the player does not own, and those without a model, are left out.</summary>
    public async Task<List<T>> Get(List<long> units)
    {
        var owned = User.SabrelNetwork.SabrelDict;
        foreach (var id in units)
            if (!known.ContainsKey(id) && owned.TryGetValue(id, out var unit)) known[id] = build(unit);
        var models = await Task.WhenAll(units.Where(known.ContainsKey).Select(id => known[id]));

        // Forget failed loads, so that the next call tries again.
        foreach (var id in units)
            if (known.GetValueOrDefault(id) is { IsCompletedSuccessfully: true, Result: null }) known.Remove(id);
        foreach (var id in known.Keys.Except(units).Take(known.Count - SAVED_NUMBER_MAX).ToArray())
        {
            if (known[id].IsCompletedSuccessfully) known[id].Result.OrNull()?.Object.Destroy();
            known.Remove(id);
        }
        return [.. models.OfType<T>().Where(static model => model.Exists())];
    }
}

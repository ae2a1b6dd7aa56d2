namespace Kelto.Networking;

static class Stores
{
    /// <summary>Replaces all records by others. Of two with the same key the later one counts; without a list there are none.</summary>
    public static void Refill<K, T>(this Dictionary<K, T> store, IEnumerable<T?>? records, Func<T, K> key) where K : notnull where T : class
    {
        store.Clear();
        foreach (var record in records ?? [])
            if (record is not null) store[key(record)] = record;
    }
}

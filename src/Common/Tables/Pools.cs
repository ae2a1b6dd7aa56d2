namespace Kelto;

/// <summary>Fills the indexes that tables keep of their rows.</summary>
static class Pools
{
    /// <summary>Lists the rows anew under a key, in their order.</summary>
    public static void Group<K, T>(this Dictionary<K, List<T>> pool, IEnumerable<T> rows, Func<T, K> key) where K : notnull
    {
        pool.Clear();
        foreach (var row in rows) pool.File(key(row), row);
    }

    public static void File<K, T>(this Dictionary<K, List<T>> pool, K key, T row) where K : notnull
    {
        if (!pool.TryGetValue(key, out var list)) pool[key] = list = [];
        list.Add(row);
    }

    /// <summary>Finds the rows anew by a key that only one of them may have.</summary>
    public static void Index<K, T>(this Dictionary<K, T> pool, IEnumerable<T> rows, Func<T, K> key) where K : notnull
    {
        pool.Clear();
        foreach (var row in rows) pool.Add(key(row), row);
    }
}

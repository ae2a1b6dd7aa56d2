namespace Kelto;

/// <summary>Builds indexes, by which code finds the rows of a table with a certain value.</summary>
static class Pools
{
    /// <summary>Replaces the content of an index. For each key, the index contains a list of all rows with this key, in the order of the table.</summary>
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

    /// <summary>Replaces the content of an index in which each key has only one row.</summary>
    public static void Index<K, T>(this Dictionary<K, T> pool, IEnumerable<T> rows, Func<T, K> key) where K : notnull
    {
        pool.Clear();
        foreach (var row in rows) pool.Add(key(row), row);
    }
}

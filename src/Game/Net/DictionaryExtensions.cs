namespace Kelto.Networking;

static class DictionaryExtensions
{
    /// <summary>
    /// Replaces all entries of a dictionary with these records. If two records have the same key, the later one is kept. If the list is null, the dictionary is
    /// empty afterwards.
    /// </summary>
    public static void ReplaceAll<K, T>(this Dictionary<K, T> dictionary, IEnumerable<T?>? records, Func<T, K> key) where K : notnull where T : class
    {
        dictionary.Clear();
        foreach (var record in records ?? [])
            if (record is not null) dictionary[key(record)] = record;
    }
}

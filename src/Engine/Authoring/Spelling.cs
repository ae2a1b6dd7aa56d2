namespace Engine;

/// <summary>Suggests similar names for error messages.</summary>
public static class Spelling
{
    /// <summary>Returns "; the nearest is …", or an empty text if no known word is similar.</summary>
    public static string Hint(string word, IEnumerable<string> candidates)
    {
        var (nearest, distance) = candidates.Distinct().Select(candidate => (candidate, Distance(word, candidate))).DefaultIfEmpty(("", int.MaxValue))
            .MinBy(static pair => pair.Item2);
        return distance <= Math.Max(2, word.Length / 3) ? $"; the nearest is \"{nearest}\"" : "";
    }

    /// <summary>Returns how many letters must be added, removed or changed to turn one name into the other. Case and hyphens do not count.</summary>
    static int Distance(string a, string b)
    {
        (a, b) = (Normalize(a), Normalize(b));
        var row = Enumerable.Range(0, b.Length + 1).ToArray();
        for (var i = 1; i <= a.Length; i++)
        {
            var diagonal = row[0];
            row[0] = i;
            for (var j = 1; j <= b.Length; j++)
            {
                var change = diagonal + (a[i - 1] == b[j - 1] ? 0 : 1);
                diagonal = row[j];
                row[j] = Math.Min(change, Math.Min(row[j], row[j - 1]) + 1);
            }
        }
        return row[^1];
    }

    /// <summary>Returns a name without hyphens and capitals, because content may write FontSize, fontSize or font-size.</summary>
    public static string Normalize(string name) => name.Replace("-", "").ToLowerInvariant();
}

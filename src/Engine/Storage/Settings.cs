using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine;

/// <summary>Settings of the game on this computer, by key. They are written when <see cref="Flush"/> is called and when the program ends.</summary>
public static class Settings
{
    static JObject? values;
    static bool isChanged;

    static JObject Values => values ??= SafeFile.ReadOrSetAside(FilePath, Parse) ?? [];

    static string FilePath => Path.Combine(DataFolder.Path, "settings.json");

    public static bool Has(string key) => Values.ContainsKey(key);

    /// <summary>Returns a setting as a number. Returns <paramref name="defaultValue"/> if the setting does not exist or is not a valid integer.</summary>
    public static int GetInt(string key, int defaultValue = 0)
        => Values[key] is JValue { Value: long and >= int.MinValue and <= int.MaxValue and var value } ? (int)value : defaultValue;

    public static string GetText(string key, string defaultValue = "") => Values[key] is JValue { Type: JTokenType.String } value ? (string)value! : defaultValue;

    public static void Set(string key, int value) => SetValue(key, new JValue(value));

    public static void Set(string key, string value) => SetValue(key, new JValue(value));

    public static void Delete(string key) => isChanged |= Values.Remove(key);

    /// <summary>Deletes all settings except those with the given keys, and writes the file.</summary>
    public static void DeleteAllBut(params IEnumerable<string> keys)
    {
        var kept = keys.ToHashSet();
        values = new JObject(Values.Properties().Where(value => kept.Contains(value.Name)));
        isChanged = true;
        Flush();
    }

    /// <summary>Writes the file if settings have changed.</summary>
    public static void Flush()
    {
        if (!isChanged) return;
        try
        {
            SafeFile.Write(FilePath, Values.ToString());
            isChanged = false;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The settings cannot be written: {exception.Message}");
        }
    }

    internal static void Reset()
    {
        values = null;
        isChanged = false;
    }

    static void SetValue(string key, JValue value)
    {
        if (Values.TryGetValue(key, out var old) && JToken.DeepEquals(old, value)) return;
        Values[key] = value;
        isChanged = true;
    }

    // Texts that look like a date must stay texts.
    static JObject Parse(string text) => JObject.Load(new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None });
}

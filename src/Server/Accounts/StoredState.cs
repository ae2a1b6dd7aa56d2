using System.Collections;
using System.Globalization;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Server;

/// <summary>
/// The last stored state of an account, record by record. It is compared with the account after each request, so that operations need not report what they
/// change. Only different records are stored, sent to the client, or restored after a rejection.
/// </summary>
sealed class StoredState
{
    static readonly FieldInfo[] fields = typeof(Account).GetFields(BindingFlags.Instance | BindingFlags.Public);
    static readonly object wholeField = new();

    /// <summary>JSON of each field, or of each record if the field is a dictionary.</summary>
    readonly Dictionary<object, string>[] stored = [.. fields.Select(_ => new Dictionary<object, string>())];

    public StoredState(Account account) => Apply(Compare(account));

    /// <summary>Returns the whole account as JSON, for <see cref="Read"/>.</summary>
    public static string Write(Account account) => Records.Write(account);

    /// <summary>Returns the changes as JSON: whole fields, or single records of dictionaries. A removed record is null.</summary>
    public static string Write(List<Change> changes)
    {
        var state = new JObject();
        foreach (var change in changes)
        {
            var record = new JRaw(change.After ?? "null");
            if (!change.IsDictionaryRecord) state[change.Field] = record;
            else ((JObject)(state[change.Field] ??= new JObject()))[Convert.ToString(change.Key, CultureInfo.InvariantCulture)!] = record;
        }
        return state.ToString(Formatting.None);
    }

    /// <summary>Reads an account and the changes that were stored after it.</summary>
    public static Account Read(List<string> texts)
    {
        var state = Parse<JObject>(texts[0]);
        foreach (var change in texts.Skip(1)) Apply(Parse<JObject>(change));
        return state.ToObject<Account>()!;

        void Apply(JObject change)
        {
            foreach (var (name, value) in change)
            {
                if (!IsDictionary(typeof(Account).GetField(name)?.FieldType)) state[name] = value;
                else foreach (var (key, record) in (JObject)value!)
                {
                    var table = (JObject)(state[name] ??= new JObject());
                    if (record!.Type == JTokenType.Null) table.Remove(key);
                    else table[key] = record;
                }
            }
        }
    }

    /// <summary>Keep texts that look like dates unchanged.</summary>
    public static T Parse<T>(string text)
        => JsonConvert.DeserializeObject<T>(text, new JsonSerializerSettings { DateParseHandling = DateParseHandling.None })
            ?? throw new InvalidDataException("The account file is empty.");

    public List<Change> Compare(Account account)
    {
        var changes = new List<Change>();
        foreach (var (fieldIndex, field) in fields.Index())
        {
            var (value, before) = (field.GetValue(account), stored[fieldIndex]);
            if (!IsDictionary(field.FieldType))
            {
                CompareRecord(wholeField, value);
                continue;
            }
            var table = (IDictionary)value!;
            foreach (DictionaryEntry entry in table) CompareRecord(entry.Key, entry.Value);
            if (before.Count + changes.Count(change => change.Field == field.Name && change.Before is null) > table.Count)
                changes.AddRange(before.Where(record => !table.Contains(record.Key)).Select(record => new Change(fieldIndex, record.Key, record.Value, null)));

            void CompareRecord(object key, object? record)
            {
                var json = Records.Write(record);
                if (before.GetValueOrDefault(key) is var storedJson && json != storedJson) changes.Add(new Change(fieldIndex, key, storedJson, json));
            }
        }
        return changes;
    }

    public void Apply(List<Change> changes)
    {
        foreach (var change in changes)
        {
            if (change.After is null) stored[change.FieldIndex].Remove(change.Key);
            else stored[change.FieldIndex][change.Key] = change.After;
        }
    }

    /// <summary>Undoes all changes since the last stored state.</summary>
    public void Restore(Account account)
    {
        foreach (var change in Compare(account))
        {
            var field = fields[change.FieldIndex];
            if (!change.IsDictionaryRecord) field.SetValue(account, Parse(field.FieldType));
            else if (change.Before is null) ((IDictionary)field.GetValue(account)!).Remove(change.Key);
            else ((IDictionary)field.GetValue(account)!)[change.Key] = Parse(field.FieldType.GetGenericArguments()[1]);

            object? Parse(Type type) => JsonConvert.DeserializeObject(change.Before!, type);
        }
    }

    static bool IsDictionary(Type? type) => type?.IsAssignableTo(typeof(IDictionary)) == true;

    /// <summary>A changed field, or a changed record of a dictionary.</summary>
    /// <param name="FieldIndex">Index of the field.</param>
    /// <param name="Before">JSON before the change; null for a new record.</param>
    /// <param name="After">JSON after the change; null for a removed record.</param>
    public sealed record Change(int FieldIndex, object Key, string? Before, string? After)
    {
        public string Field => fields[FieldIndex].Name;

        public bool IsDictionaryRecord => Key != wholeField;
    }
}

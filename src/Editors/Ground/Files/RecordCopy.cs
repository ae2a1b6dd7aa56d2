using System.Collections;
using System.Reflection;

namespace Kelto.Editors;

/// <summary>
/// Copies a data asset with all objects inside it, so that a tool can change the copy. Assets that it refers to, such as materials, are not copied.
/// </summary>
public static class RecordCopy
{
    public static T Of<T>(T record) where T : class
    {
        var copy = Activator.CreateInstance(record.GetType())!;
        foreach (var field in record.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
            field.SetValue(copy, Copy(field.GetValue(record)));
        if (record is DataAsset asset) ((DataAsset)copy).Name = asset.Name;
        return (T)copy;
    }

    static object? Copy(object? value) => value switch
    {
        null or string or ValueType => value,
        IList list => CopyList(list),
        IDictionary entries => CopyEntries(entries),
        _ => Assets.CanLoad(value.GetType()) ? value : Of(value),
    };

    static IDictionary CopyEntries(IDictionary entries)
    {
        var copy = (IDictionary)Activator.CreateInstance(entries.GetType())!;
        foreach (DictionaryEntry entry in entries) copy[entry.Key] = Copy(entry.Value);
        return copy;
    }

    static IList CopyList(IList list)
    {
        var copy = (IList)Activator.CreateInstance(list.GetType())!;
        foreach (var item in list) copy.Add(Copy(item));
        return copy;
    }
}

namespace RTE;

/// <summary>
/// Through this the tools reach files, stored records, templates, what is chosen, questions and the choice of files.
/// Run from its source, the game lets them work on content/. In the form that players get, nothing is found and nothing changes.
/// </summary>
public static partial class RunTimeEditor
{
    const string Function = "請在Engine的Editor執行環境使用此函式";
    const string Property = "請在Engine的Editor執行環境使用此屬性";
    const string Method = "請在Engine的Editor執行環境使用此方法";
    const string SpacedMethod = "請在 Engine 的 Editor 執行環境使用此方法";

    /// <summary>Whether there is nothing to work on.</summary>
    public static bool IsReleased => ContentSources.Folder is null;

    /// <summary>The object that is worked on at the moment.</summary>
    public static object? activeObject
    {
        get => Refuses(Property) ? null : ChangedRecords.Chosen;
        set
        {
            if (!Refuses(Property)) ChangedRecords.Chosen = value;
        }
    }

    public static SceneObject[]? SelectionGameObjects
        => Refuses(Method) ? null : ChangedRecords.Chosen is SceneObject { IsDestroyed: false } chosen ? [chosen] : [];

    public static void SetDirty(object asset)
    {
        if (!IsReleased) ChangedRecords.Mark(asset);
    }

    public static bool IsDirty(object obj) => !IsReleased && ChangedRecords.Has(obj);

    /// <summary>There is one that everybody knows: what a thing without a material of its own looks like.</summary>
    public static T? GetBuiltinExtraResource<T>(string path) where T : class
        => IsReleased || typeof(T) != typeof(Material) ? null : new Material(Shader.BuiltIn("Lit"), Path.GetFileNameWithoutExtension(path)) as T;

    /// <summary>True when the first button is chosen.</summary>
    public static Task<bool> DisplayDialog(string title, string message, string ok, string cancel)
        => Refuses(Method) ? Task.FromResult(false) : Questions.Ask(title, message, ok, cancel);

    /// <summary>The path of the file; nothing where none is chosen.</summary>
    public static async Task<string> OpenFilePanel(string title, string directory, FileExtension extensionType)
        => Refuses(Method) ? Method
            : await Questions.Choose(title, [.. Find("", GetFileExtension(extensionType, false), SearchScope.Recursive)], CheckPathRoot(directory)) ?? "";

    public static void ClearLog()
    {
        if (!IsReleased && !Console.IsErrorRedirected) Console.Clear();
    }

    static bool Refuses(string message)
    {
        if (IsReleased) Log.Error(message);
        return IsReleased;
    }
}

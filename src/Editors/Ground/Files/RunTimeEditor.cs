namespace RTE;

/// <summary>
/// Gives the tools access to files, data assets, templates, the selection and dialogs. If the game runs from its source code, the tools edit content/. In a
/// released game, they find no files and change nothing.
/// </summary>
public static partial class RunTimeEditor
{
    const string Function = "請在Engine的Editor執行環境使用此函式";
    const string Property = "請在Engine的Editor執行環境使用此屬性";
    const string Method = "請在Engine的Editor執行環境使用此方法";
    const string SpacedMethod = "請在 Engine 的 Editor 執行環境使用此方法";

    /// <summary>True in a released game. It does not contain the source files, so the tools cannot change anything.</summary>
    public static bool IsReleased => ContentSources.Folder is null;

    /// <summary>The selected object; null if none is selected.</summary>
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

    /// <summary>Returns a new material with the standard shader. There are no other built-in resources, so the result is null for every other type.</summary>
    public static T? GetBuiltinExtraResource<T>(string path) where T : class
        => IsReleased || typeof(T) != typeof(Material) ? null : new Material(Shader.BuiltIn("Lit"), Path.GetFileNameWithoutExtension(path)) as T;

    /// <summary>Shows a dialog with two buttons. Returns true if the author clicks the first one.</summary>
    public static Task<bool> DisplayDialog(string title, string message, string ok, string cancel)
        => Refuses(Method) ? Task.FromResult(false) : Questions.Ask(title, message, ok, cancel);

    /// <summary>Returns the path of the file that the author selects, or an empty text if the author cancels.</summary>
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

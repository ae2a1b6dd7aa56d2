/*
 * Writes objects as template files and keeps, in origins, the template that each copy belongs to.
 * InstantiatePrefab and SaveAsPrefabAssetAndConnect record this link; FindOrigin reads it for one
 * object, and GetCorrespondingObjectFromOriginalSource follows it from a part inside a copy to the
 * matching part of the template. After a successful save the template is loaded by its path, and
 * callers get that loaded object, not the one they passed.
 */
using System.Runtime.CompilerServices;

namespace RTE;

// This part saves templates and creates copies of them.
public static partial class RunTimeEditor
{
    /// <summary>The template of each copy that a tool has created.</summary>
    static readonly ConditionalWeakTable<SceneObject, SceneObject> origins = [];

    public static async Task<object?> CreateEmptyPrefab(string path)
        => Refuses(Method) || NewFile(path) is not { } file || !await file.Store("<Object/>\n") ? null : await Load<SceneObject>(path);

    public static async Task<SceneObject?> SaveAsPrefabAsset(SceneObject instanceGO, string assetPath)
    {
        // OpenFile comes first so that an existing template is overwritten; NewFile alone would
        // refuse it and log an error.
        if (Refuses(SpacedMethod) || (OpenFile(assetPath) ?? NewFile(assetPath)) is not { } file) return null;
        try
        {
            return await file.Store(TemplateText.Write(instanceGO)) ? await Load<SceneObject>(assetPath) : null;
        }
        catch (NotSupportedException exception)
        {
            await Questions.Tell("沒有儲存", exception.Message);
            return null;
        }
    }

    public static async Task<SceneObject?> SaveAsPrefabAssetAndConnect(SceneObject instanceGO, string assetPath)
    {
        var template = await SaveAsPrefabAsset(instanceGO, assetPath);
        // The object can already be linked to another template, in which case Add would throw.
        // After a failed save the old link stays.
        if (template is not null) origins.AddOrUpdate(instanceGO, template);
        return template;
    }

    /// <summary>Saves a template that was changed directly, not through a copy.</summary>
    public static async Task<(SceneObject? Template, bool SavedSuccessfully)> SavePrefabAsset(SceneObject asset)
    {
        if (IsReleased || GetAssetPath(asset) is not { } path) return (null, false);
        var saved = await SaveAsPrefabAsset(asset, path);
        return (saved, saved is not null);
    }

    public static SceneObject? InstantiatePrefab(SceneObject prefab) => InstantiatePrefab(prefab, null);

    public static SceneObject? InstantiatePrefab(SceneObject prefab, Transform? parent)
    {
        if (Refuses(SpacedMethod)) return null;
        var copy = prefab.Copy(parent?.Object);
        origins.Add(copy, prefab);
        return copy;
    }

    internal static SceneObject? FindOrigin(SceneObject copy) => origins.TryGetValue(copy, out var origin) ? origin : null;

    /// <summary>Returns the object or component in the template that belongs to this part of a copy; null if there is none.</summary>
    public static object? GetCorrespondingObjectFromOriginalSource(object componentOrGameObject)
    {
        if (IsReleased) return null;
        var component = componentOrGameObject as Component;
        // Child positions from the part up to the nearest object with a recorded template. The
        // stack returns the last one first: a part at index 2 below a child at index 0 pushes 2,
        // then 0, and the search in the template goes down through 0, then 2. This needs the same
        // child order in the copy and the template.
        var way = new Stack<int>();
        for (var place = component?.Object ?? componentOrGameObject as SceneObject; place is not null; place = place.Parent)
        {
            if (!origins.TryGetValue(place, out var found))
            {
                way.Push(place.Transform.SiblingIndex);
                continue;
            }
            foreach (var index in way)
            {
                if (index >= found.Transform.Children.Count) return null;
                found = found.Transform.Children[index].Object;
            }
            return component is null ? found : found.Components.FirstOrDefault(other => other.GetType() == component.GetType());
        }
        return null;
    }
}

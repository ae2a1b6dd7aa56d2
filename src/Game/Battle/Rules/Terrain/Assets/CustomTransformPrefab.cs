namespace Kelto.AssetMenu;

public sealed class CustomTransformPrefab : CustomTransform
{
    public SceneObject prefab = null!;

    /// <summary>Builds all of a group, and the group.</summary>
    public static void CreateCustomObject(SceneObject? topGO, string groupName, List<CustomTransformPrefab>? customTList)
    {
        if (topGO is null) return;
        var group = new SceneObject(groupName, topGO);
        foreach (var entry in customTList ?? []) entry.Place(Instantiate(entry.prefab, group));
    }

    /// <summary>A copy that is called like its template.</summary>
    internal static SceneObject Instantiate(SceneObject template, SceneObject? parent = null)
    {
        var copy = template.Copy(parent);
        copy.Name = template.Name;
        return copy;
    }
}

namespace Kelto.AssetMenu;

public sealed class CustomTransformPrefab : CustomTransform
{
    public SceneObject prefab = null!;

    /// <summary>Creates a group object, and in it a copy of each template in the list. Does nothing if there is no parent.</summary>
    public static void CreateCustomObject(SceneObject? topGO, string groupName, List<CustomTransformPrefab>? customTList)
    {
        if (topGO is null) return;
        var group = new SceneObject(groupName, topGO);
        foreach (var entry in customTList ?? []) entry.Place(Instantiate(entry.prefab, group));
    }

    /// <summary>Returns a copy of a template, with the same name.</summary>
    internal static SceneObject Instantiate(SceneObject template, SceneObject? parent = null)
    {
        var copy = template.Copy(parent);
        copy.Name = template.Name;
        return copy;
    }
}

namespace Engine;

/// <summary>Objects that are loaded and unloaded together.</summary>
public sealed class Scene(string name)
{
    readonly List<SceneObject> roots = [];

    public string Name { get; } = name;

    public IReadOnlyList<SceneObject> Roots => roots;

    /// <summary>Raised after all objects of the scene are destroyed.</summary>
    internal event Action? Unloaded;

    /// <summary>Makes an object a root object of this scene. If the scene is loaded, the components of the object and its children start.</summary>
    public void Add(SceneObject root) => root.Transform.Move(null, this, keepWorld: true);

    internal void Clear()
    {
        for (var i = roots.Count - 1; i >= 0; i--)
            if (i < roots.Count) roots[i].DestroyNow();
        Unloaded?.Invoke();
    }

    internal void AddRoot(SceneObject root) => roots.Add(root);

    internal void RemoveRoot(SceneObject root) => roots.Remove(root);

    internal int IndexOf(SceneObject root) => roots.IndexOf(root);

    internal void Reorder(SceneObject root, int index)
    {
        roots.Remove(root);
        roots.Insert(Math.Clamp(index, 0, roots.Count), root);
    }
}

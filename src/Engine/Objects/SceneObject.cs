namespace Engine;

/// <summary>
/// A named thing in a scene: a place in the hierarchy and the components on it.
/// One that is in no scene is a template: it never runs and only serves to be copied.
/// </summary>
public sealed class SceneObject : EngineObject
{
    static readonly List<Component> none = [];
    static readonly Stack<List<SceneObject>> spareLists = new();

    // Replaced with every change, so that hooks may add and remove components while it is gone through.
    List<Component> components = none;
    bool activeSelf = true;

    /// <summary>Makes an object below <paramref name="parent"/>, or at the top of the active scene.</summary>
    public SceneObject(string name, SceneObject? parent = null)
        : this(name, parent?.Transform is RectTransform)
    {
        if (parent is not null) Transform.SetParent(parent.Transform, keepWorld: false);
        else Scenes.Active.Add(this);
    }

    SceneObject(string name, bool isRect)
    {
        Name = name;
        Transform = isRect ? new RectTransform(this) : new Transform(this);
    }

    public Transform Transform { get; }

    /// <summary>The transform of an interface object; an error on others.</summary>
    public RectTransform Rect => (RectTransform)Transform;

    public Scene? Scene { get; private set; }

    public int Layer { get; set; }

    public string Tag { get; set; } = "Untagged";

    public IReadOnlyList<Component> Components => components;

    public bool ActiveSelf
    {
        get => activeSelf;
        set
        {
            if (activeSelf == value || IsDestroyed) return;
            activeSelf = value;
            SyncActive();
        }
    }

    /// <summary>Active itself and below active parents only, in a scene.</summary>
    public bool ActiveInHierarchy { get; private set; }

    public SceneObject? Parent => Transform.Parent?.Object;

    /// <summary>An object in no scene, the root of a template or of a scene that is still being built.</summary>
    public static SceneObject Unplaced(string name, bool isRect = false) => new(name, isRect);

    public T Add<T>() where T : Component, new() => (T)Attach(new T());

    public Component Add(Type type) => Attach((Component)Activator.CreateInstance(type)!);

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) return found;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    public IEnumerable<T> GetAll<T>() where T : class => components.OfType<T>();

    /// <summary>The first on this object or below it, in the order of the hierarchy. Below inactive objects only if asked.</summary>
    public T? GetBelow<T>(bool withInactive = false) where T : class
    {
        if (Get<T>() is { } own) return own;
        foreach (var child in Transform.Children)
            if ((withInactive || child.Object.activeSelf) && child.Object.GetBelow<T>(withInactive) is { } found) return found;
        return null;
    }

    /// <summary>All on this object and below it, in the order of the hierarchy. Below inactive objects only if asked.</summary>
    public List<T> GetAllBelow<T>(bool withInactive = false) where T : class
    {
        var found = new List<T>();
        Collect(found, withInactive);
        return found;
    }

    /// <summary>The nearest on this object or on a parent.</summary>
    public T? GetAbove<T>() where T : class => Get<T>() ?? Parent?.GetAbove<T>();

    /// <summary>Below this object by name or by a path "A/B", inactive ones included.</summary>
    public SceneObject? Child(string path) => Transform.Child(path)?.Object;

    /// <summary>A copy of this object and all below it, with their authored values, in the active scene or below a parent.</summary>
    public SceneObject Copy(SceneObject? parent = null) => Copier.Copy(this, parent);

    /// <summary>Keeps the object and all below it when scenes are replaced.</summary>
    public void KeepAcrossScenes() => Scenes.Persistent.Add(this);

    /// <summary>Of this object and all below it.</summary>
    public void SetLayer(int layer)
    {
        Layer = layer;
        foreach (var child in Transform.Children) child.Object.SetLayer(layer);
    }

    /// <summary>At the end of the frame, before it is drawn.</summary>
    public void Destroy() => Lifecycle.DestroyLater(this);

    public void DestroyNow()
    {
        if (IsDestroyed) return;
        TearDown();
        Transform.Detach();
        Scene?.Forget(this);
    }

    internal override void Free() => DestroyNow();

    internal void Forget(Component component) => components = components.FindAll(other => !ReferenceEquals(other, component));

    internal void EnterScene(Scene? scene)
    {
        if (Scene == scene) return;
        Scene = scene;
        foreach (var child in Transform.Children) child.Object.EnterScene(scene);
    }

    /// <summary>Brings the running state of this object and all below it up to date after a switch or a move.</summary>
    internal void SyncActive()
    {
        var active = activeSelf && Scene is not null && (Parent is null || Parent.ActiveInHierarchy);
        if (active == ActiveInHierarchy) return;

        // Hooks may switch further objects, which then need a list of their own.
        var changed = spareLists.TryPop(out var spare) ? spare : [];
        MarkActive(active, changed);
        if (active)
            foreach (var changedObject in changed) changedObject.CreateComponents();
        foreach (var changedObject in changed) changedObject.SyncComponents();
        changed.Clear();
        spareLists.Push(changed);
    }

    void MarkActive(bool active, List<SceneObject> changed)
    {
        ActiveInHierarchy = active;
        changed.Add(this);
        for (var i = 0; i < Transform.Children.Count; i++)
        {
            var child = Transform.Children[i].Object;
            var childActive = active && child.activeSelf;
            if (childActive != child.ActiveInHierarchy) child.MarkActive(childActive, changed);
        }
    }

    // What hooks add is up to date at once, what they remove does nothing more.
    void CreateComponents()
    {
        foreach (var component in components)
            if (ActiveInHierarchy) component.Create();
    }

    void SyncComponents()
    {
        foreach (var component in components) component.SyncRunning();
    }

    Component Attach(Component component)
    {
        component.Object = this;
        components = [.. components, component];
        if (!ActiveInHierarchy) return component;
        component.Create();
        component.SyncRunning();
        return component;
    }

    void Collect<T>(List<T> found, bool withInactive) where T : class
    {
        foreach (var component in components)
            if (component is T match) found.Add(match);
        foreach (var child in Transform.Children)
            if (withInactive || child.Object.activeSelf) child.Object.Collect(found, withInactive);
    }

    void TearDown()
    {
        if (IsDestroyed) return;
        for (var i = Transform.Children.Count - 1; i >= 0; i--)
            if (i < Transform.Children.Count) Transform.Children[i].Object.TearDown();
        for (var i = components.Count - 1; i >= 0; i--)
            if (i < components.Count) components[i].TearDown();
        ActiveInHierarchy = false;
        IsDestroyed = true;
        Transform.MarkDestroyed();
    }
}

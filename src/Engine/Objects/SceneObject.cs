namespace Engine;

/// <summary>
/// A named object in a scene, with a position in the hierarchy and components.
/// An object that is in no scene is a template: its components never run, and it only serves to be copied.
/// </summary>
public sealed class SceneObject : EngineObject
{
    static readonly List<Component> none = [];
    static readonly Stack<List<SceneObject>> spareLists = new();

    // Every change creates a new list. So event methods may add and remove components while the old list is iterated.
    List<Component> components = none;
    bool activeSelf = true;

    /// <summary>Creates an object as a child of <paramref name="parent"/>. Without a parent, it becomes a root object of the active scene.</summary>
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

    /// <summary>The transform of a UI object. Throws an exception if the object does not belong to the UI.</summary>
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

    /// <summary>True if the object is in a scene, and both the object and all its parents are active.</summary>
    public bool ActiveInHierarchy { get; private set; }

    public SceneObject? Parent => Transform.Parent?.Object;

    /// <summary>Creates an object that is in no scene: a template, or the root of a scene that is still being built.</summary>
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

    /// <summary>
    /// Returns the first <typeparamref name="T"/> on this object or its children, in the order of the hierarchy; null if there is none. Skips inactive children
    /// unless <paramref name="withInactive"/> is true.
    /// </summary>
    public T? GetBelow<T>(bool withInactive = false) where T : class
    {
        if (Get<T>() is { } match) return match;
        foreach (var child in Transform.Children)
            if ((withInactive || child.Object.activeSelf) && child.Object.GetBelow<T>(withInactive) is { } component) return component;
        return null;
    }

    /// <summary>
    /// Returns each <typeparamref name="T"/> on this object and its children, in the order of the hierarchy. Skips inactive children unless
    /// <paramref name="withInactive"/> is true.
    /// </summary>
    public List<T> GetAllBelow<T>(bool withInactive = false) where T : class
    {
        var components = new List<T>();
        Collect(components, withInactive);
        return components;
    }

    /// <summary>Returns the nearest <typeparamref name="T"/> on this object or its parents; null if there is none.</summary>
    public T? GetAbove<T>() where T : class => Get<T>() ?? Parent?.GetAbove<T>();

    /// <summary>Returns a child by its name, or by a path such as "A/B". Null if it does not exist. Also finds inactive objects.</summary>
    public SceneObject? Child(string path) => Transform.Child(path)?.Object;

    /// <summary>
    /// Returns a copy of this object and its children, with their authored values. The copy becomes a child of the given parent, or is added to the active
    /// scene.
    /// </summary>
    public SceneObject Copy(SceneObject? parent = null) => Copier.Copy(this, parent);

    /// <summary>Keeps this object and its children when another scene replaces the current one.</summary>
    public void KeepAcrossScenes() => Scenes.Persistent.Add(this);

    /// <summary>Sets the layer of this object and all its children.</summary>
    public void SetLayer(int layer)
    {
        Layer = layer;
        foreach (var child in Transform.Children) child.Object.SetLayer(layer);
    }

    /// <summary>Destroys the object at the end of the frame, before the frame is drawn.</summary>
    public void Destroy() => Lifecycle.DestroyLater(this);

    public void DestroyNow()
    {
        if (IsDestroyed) return;
        TearDown();
        Transform.Detach();
        Scene?.RemoveRoot(this);
    }

    internal override void Free() => DestroyNow();

    internal void RemoveComponent(Component component) => components = components.FindAll(other => !ReferenceEquals(other, component));

    internal void EnterScene(Scene? scene)
    {
        if (Scene == scene) return;
        Scene = scene;
        foreach (var child in Transform.Children) child.Object.EnterScene(scene);
    }

    /// <summary>Starts or stops the components of this object and its children after it was activated, deactivated or moved.</summary>
    internal void SyncActive()
    {
        var active = activeSelf && Scene is not null && (Parent is null || Parent.ActiveInHierarchy);
        if (active == ActiveInHierarchy) return;

        // Each call needs its own list: an event method may activate another object, which calls this method again.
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

    // Event methods may add or remove components during the loops below. Added components have already been created and started, and removed ones ignore the
    // call.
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

namespace Engine;

/// <summary>A piece of behaviour or data on a scene object. Override the hooks that you need; the others cost nothing.</summary>
public abstract class Component : EngineObject
{
    bool enabled = true;
    bool created;

    public SceneObject Object { get; internal set; } = null!;

    public Transform Transform => Object.Transform;

    public override string Name
    {
        get => Object.Name;
        set => Object.Name = value;
    }

    [Authored]
    public bool Enabled
    {
        get => enabled;
        set
        {
            enabled = value;
            SyncRunning();
        }
    }

    /// <summary>Enabled on an object that is active with all its parents.</summary>
    public bool IsRunning { get; private set; }

    internal bool HasStarted { get; set; }

    /// <summary>Once, when the object is first active, whether or not the component is enabled.</summary>
    protected virtual void OnCreated() { }

    protected virtual void OnEnabled() { }

    /// <summary>Once, before the first frame in which the component runs.</summary>
    protected virtual void OnStarted() { }

    protected virtual void OnUpdate() { }

    /// <summary>After all updates, routines and tweens of the frame: what poses objects does it here.</summary>
    protected virtual void OnAnimate() { }

    /// <summary>After all updates, routines, tweens and animation of the frame.</summary>
    protected virtual void OnLateUpdate() { }

    /// <summary>In steps of <see cref="Clock.FixedStep"/>, none or several a frame.</summary>
    protected virtual void OnFixedUpdate() { }

    protected virtual void OnDisabled() { }

    /// <summary>Only on components that were created.</summary>
    protected virtual void OnDestroyed() { }

    /// <summary>Before everything is destroyed at the end of the run.</summary>
    protected virtual void OnQuitting() { }

    public T? Get<T>() where T : class => Object.Get<T>();

    public T Add<T>() where T : Component, new() => Object.Add<T>();

    public T? GetBelow<T>(bool withInactive = false) where T : class => Object.GetBelow<T>(withInactive);

    public List<T> GetAllBelow<T>(bool withInactive = false) where T : class => Object.GetAllBelow<T>(withInactive);

    public T? GetAbove<T>() where T : class => Object.GetAbove<T>();

    /// <summary>Removes the component alone, at the end of the frame. To remove all of it, destroy its <see cref="Object"/>.</summary>
    public void Destroy() => Lifecycle.DestroyLater(this);

    public void DestroyNow()
    {
        if (IsDestroyed) return;
        Object.Forget(this);
        TearDown();
    }

    internal void Create()
    {
        if (created || IsDestroyed) return;
        created = true;
        Lifecycle.Guard(this, static c => c.OnCreated());
    }

    internal void SyncRunning()
    {
        var should = enabled && created && !IsDestroyed && Object.ActiveInHierarchy;
        if (should == IsRunning) return;
        IsRunning = should;
        if (should)
        {
            Lifecycle.Add(this);
            Lifecycle.Guard(this, static c => c.OnEnabled());
        }
        else
        {
            Lifecycle.Remove(this);
            Routines.StopAll(this);
            Lifecycle.Guard(this, static c => c.OnDisabled());
        }
    }

    internal void TearDown()
    {
        if (IsDestroyed) return;
        enabled = false;
        SyncRunning();
        var wasCreated = created;
        created = false;
        if (wasCreated) Lifecycle.Guard(this, static c => c.OnDestroyed());
        IsDestroyed = true;
    }

    internal void Start() => OnStarted();
    internal void Update() => OnUpdate();
    internal void Animate() => OnAnimate();
    internal void LateUpdate() => OnLateUpdate();
    internal void FixedUpdate() => OnFixedUpdate();
    internal void Quitting() => OnQuitting();
}

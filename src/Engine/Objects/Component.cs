namespace Engine;

/// <summary>Behaviour or data of a scene object. Override only the event methods that you need.</summary>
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

    /// <summary>True while the component is enabled, and its object and all parents are active.</summary>
    public bool IsRunning { get; private set; }

    internal bool HasStarted { get; set; }

    /// <summary>Runs once, when the object becomes active for the first time, even if the component is disabled.</summary>
    protected virtual void OnCreated() { }

    protected virtual void OnEnabled() { }

    /// <summary>Runs once, before the first frame in which the component is running.</summary>
    protected virtual void OnStarted() { }

    protected virtual void OnUpdate() { }

    /// <summary>Runs after all updates, routines and tweens of the frame. Code that poses objects belongs here.</summary>
    protected virtual void OnAnimate() { }

    /// <summary>Runs after all updates, routines, tweens and animations of the frame.</summary>
    protected virtual void OnLateUpdate() { }

    /// <summary>Runs every <see cref="Clock.FixedStep"/> seconds of game time: several times in a long frame, not at all in some short ones.</summary>
    protected virtual void OnFixedUpdate() { }

    protected virtual void OnDisabled() { }

    /// <summary>Runs when the component is destroyed, unless its object was never active.</summary>
    protected virtual void OnDestroyed() { }

    /// <summary>Runs when the game ends, before any object is destroyed.</summary>
    protected virtual void OnQuitting() { }

    public T? Get<T>() where T : class => Object.Get<T>();

    public T Add<T>() where T : Component, new() => Object.Add<T>();

    public T? GetBelow<T>(bool withInactive = false) where T : class => Object.GetBelow<T>(withInactive);

    public List<T> GetAllBelow<T>(bool withInactive = false) where T : class => Object.GetAllBelow<T>(withInactive);

    public T? GetAbove<T>() where T : class => Object.GetAbove<T>();

    /// <summary>Removes this component at the end of the frame. To remove the whole object, destroy <see cref="Object"/>.</summary>
    public void Destroy() => Lifecycle.DestroyLater(this);

    public void DestroyNow()
    {
        if (IsDestroyed) return;
        Object.RemoveComponent(this);
        TearDown();
    }

    internal void Create()
    {
        if (created || IsDestroyed) return;
        created = true;
        Lifecycle.InvokeSafely(this, static c => c.OnCreated());
    }

    internal void SyncRunning()
    {
        var should = enabled && created && !IsDestroyed && Object.ActiveInHierarchy;
        if (should == IsRunning) return;
        IsRunning = should;
        if (should)
        {
            Lifecycle.Add(this);
            Lifecycle.InvokeSafely(this, static c => c.OnEnabled());
        }
        else
        {
            Lifecycle.Remove(this);
            Routines.StopAll(this);
            Lifecycle.InvokeSafely(this, static c => c.OnDisabled());
        }
    }

    internal void TearDown()
    {
        if (IsDestroyed) return;
        enabled = false;
        SyncRunning();
        var wasCreated = created;
        created = false;
        if (wasCreated) Lifecycle.InvokeSafely(this, static c => c.OnDestroyed());
        IsDestroyed = true;
    }

    internal void Start() => OnStarted();
    internal void Update() => OnUpdate();
    internal void Animate() => OnAnimate();
    internal void LateUpdate() => OnLateUpdate();
    internal void FixedUpdate() => OnFixedUpdate();
    internal void Quitting() => OnQuitting();
}

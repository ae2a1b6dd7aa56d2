namespace Engine;

/// <summary>
/// Base class of everything that can be destroyed. A reference to a destroyed object is not null, so check it with <see cref="EngineObjects.Exists"/> or
/// <see cref="EngineObjects.OrNull"/>.
/// </summary>
public abstract class EngineObject
{
    static int lastId;

    public int InstanceId { get; } = Interlocked.Increment(ref lastId);

    public virtual string Name { get; set; } = "";

    public bool IsDestroyed { get; private protected set; }

    /// <summary>Frees an asset that nothing uses any more.</summary>
    internal virtual void Free() => IsDestroyed = true;

    public override string ToString() => $"{Name} ({GetType().Name})";
}

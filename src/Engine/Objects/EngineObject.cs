namespace Engine;

/// <summary>
/// Base class of everything that can be destroyed. Each reference to a destroyed object equals null, but <c>?.</c> and <c>??</c> do not notice; see
/// <see cref="EngineObjects.OrNull"/>.
/// </summary>
public abstract class EngineObject
{
    static int lastId;

    public int InstanceId { get; } = Interlocked.Increment(ref lastId);

    public virtual string Name { get; set; } = "";

    public bool IsDestroyed { get; private protected set; }

    public static bool operator ==(EngineObject? a, EngineObject? b)
        => ReferenceEquals(a, b) || (a is null ? b!.IsDestroyed : b is null && a.IsDestroyed);

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);

    public override bool Equals(object? other) => other is null ? IsDestroyed : ReferenceEquals(this, other);

    public override int GetHashCode() => InstanceId;

    /// <summary>Frees an asset that nothing uses any more.</summary>
    internal virtual void Free() => IsDestroyed = true;

    public override string ToString() => $"{Name} ({GetType().Name})";
}

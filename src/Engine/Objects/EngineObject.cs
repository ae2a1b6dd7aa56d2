namespace Engine;

/// <summary>Anything that can be destroyed. A destroyed one equals null, through every reference to it.</summary>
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

    /// <summary>Ends an asset that nobody holds any more.</summary>
    internal virtual void Free() => IsDestroyed = true;

    public override string ToString() => $"{Name} ({GetType().Name})";
}

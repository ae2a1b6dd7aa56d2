namespace Engine;

/// <summary>What rays hit and walkers stop at. It follows its object; disabled, nothing meets it.</summary>
public abstract class Collider : Component
{
    Bounds bounds;
    int placedAt = -1;

    /// <summary>In the object's own space.</summary>
    [Authored] public Vector3 Center { get; set => Change(ref field, value); }

    /// <summary>Rays and sweeps find it, but it stops nobody. An <see cref="ITriggerWatcher"/> beside it hears of what is inside.</summary>
    [Authored] public bool IsTrigger { get; set; }

    /// <summary>The box around it in the world.</summary>
    public Bounds Bounds
    {
        get
        {
            if (placedAt == Transform.Version) return bounds;
            bounds = Place();
            placedAt = Transform.Version;
            return bounds;
        }
    }

    protected override void OnEnabled() => Physics.Add(this);

    protected override void OnDisabled() => Physics.Remove(this);

    /// <summary>Takes over the object's placement.</summary>
    private protected abstract Bounds Place();

    internal abstract float Cast(Ray ray, out Vector3 normal);

    internal abstract bool Overlaps(in Solid body);

    internal bool Overlaps(Collider other)
        => other is SolidCollider solid ? Overlaps(solid.Solid) : this is SolidCollider own && other.Overlaps(own.Solid);

    internal abstract bool Meets(in Solid body, Vector3 direction, float length, out RayHit hit);

    private protected void Change<T>(ref T field, T value)
    {
        field = value;
        placedAt = -1;
        Physics.Forget();
    }
}

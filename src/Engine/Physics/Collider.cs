namespace Engine;

/// <summary>Base class of shapes that rays hit and moving units cannot pass. The shape follows its object. A disabled collider is ignored.</summary>
public abstract class Collider : Component
{
    Bounds bounds;
    int lastVersion = -1;

    /// <summary>Position relative to the object.</summary>
    [Authored] public Vector3 Center { get; set => Change(ref field, value); }

    /// <summary>
    /// True if units can pass. Rays and sweeps still find the collider, and an <see cref="ITriggerWatcher"/> on the same object is notified of colliders
    /// inside.
    /// </summary>
    [Authored] public bool IsTrigger { get; set; }

    /// <summary>The smallest axis-aligned box in the world that contains the shape.</summary>
    public Bounds Bounds
    {
        get
        {
            if (lastVersion == Transform.Version) return bounds;
            bounds = UpdateShape();
            lastVersion = Transform.Version;
            return bounds;
        }
    }

    protected override void OnEnabled() => Physics.Add(this);

    protected override void OnDisabled() => Physics.Remove(this);

    /// <summary>Updates the shape to the current position of the object, and returns its <see cref="Bounds"/>.</summary>
    private protected abstract Bounds UpdateShape();

    internal abstract float Cast(Ray ray, out Vector3 normal);

    internal abstract bool Overlaps(in Solid body);

    internal bool Overlaps(Collider other)
        => other is SolidCollider solid ? Overlaps(solid.Solid) : this is SolidCollider self && other.Overlaps(self.Solid);

    internal abstract bool SweepFrom(in Solid body, Vector3 direction, float length, out RayHit hit);

    private protected void Change<T>(ref T field, T value)
    {
        field = value;
        lastVersion = -1;
        Physics.MarkOutdated();
    }
}

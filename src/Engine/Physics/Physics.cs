namespace Engine;

/// <summary>
/// Finds colliders. Results are sorted by distance. Disabled colliders are ignored, triggers are not.
/// A ray does not hit a collider that contains its start. A moving shape hits a collider that it already overlaps only if it moves deeper into it.
/// </summary>
public static class Physics
{
    static readonly List<Collider> colliders = [];
    static Bounds[] boxes = new Bounds[64];
    static int lastVersion = -1;

    /// <summary>Returns the nearest hit of a ray; null if there is none.</summary>
    public static RayHit? Cast(Ray ray, float length = float.PositiveInfinity, int layers = Layers.All)
    {
        UpdateBounds();
        RayHit? nearest = null;
        var slope = Vector3.One / ray.Direction;
        for (var i = 0; i < colliders.Count; i++)
        {
            if (!Hits(i, ray, slope, length, layers, out var hit)) continue;
            nearest = hit;
            length = hit.Distance;
        }
        return nearest;
    }

    /// <summary>Returns all hits of a ray.</summary>
    public static List<RayHit> CastAll(Ray ray, float length = float.PositiveInfinity, int layers = Layers.All)
    {
        UpdateBounds();
        var hits = new List<RayHit>();
        var slope = Vector3.One / ray.Direction;
        for (var i = 0; i < colliders.Count; i++)
            if (Hits(i, ray, slope, length, layers, out var hit)) hits.Add(hit);
        hits.Sort(ByDistance);
        return hits;
    }

    /// <summary>Returns everything that a moving sphere hits.</summary>
    public static List<RayHit> SweepSphere(Vector3 center, float radius, Vector3 direction, float length, int layers = Layers.All)
        => Sweep(Solid.Ball(center, radius), direction.Normalized(), length, layers);

    /// <summary>Returns everything that a moving box hits.</summary>
    public static List<RayHit> SweepBox(Vector3 center, Vector3 size, Quaternion rotation, Vector3 direction, float length, int layers = Layers.All)
        => Sweep(Solid.Box(center, size / 2, rotation), direction.Normalized(), length, layers);

    /// <summary>Returns all colliders that touch a sphere.</summary>
    public static List<Collider> InSphere(Vector3 center, float radius, int layers = Layers.All) => FindOverlapping(Solid.Ball(center, radius), layers);

    /// <summary>Returns all colliders that touch a box.</summary>
    public static List<Collider> InBox(Vector3 center, Vector3 size, Quaternion rotation, int layers = Layers.All)
        => FindOverlapping(Solid.Box(center, size / 2, rotation), layers);

    internal static void Add(Collider collider)
    {
        colliders.Add(collider);
        MarkOutdated();
    }

    internal static void Remove(Collider collider)
    {
        colliders.Remove(collider);
        MarkOutdated();
    }

    /// <summary>Marks the cached bounds as outdated.</summary>
    internal static void MarkOutdated() => lastVersion = -1;

    /// <summary>Calls each <see cref="ITriggerWatcher"/> for all colliders that are inside its trigger.</summary>
    internal static void Step()
    {
        for (var i = 0; i < colliders.Count; i++)
            if (colliders[i] is { IsTrigger: true } trigger && trigger.Get<ITriggerWatcher>() is not null) NotifyWatchers(trigger);
    }

    internal static void Reset()
    {
        colliders.Clear();
        MarkOutdated();
    }

    static void NotifyWatchers(Collider trigger)
    {
        UpdateBounds();
        var inside = colliders.FindAll(other => other.Bounds.Touches(trigger.Bounds) && other.Object != trigger.Object && trigger.Overlaps(other));
        foreach (var watcher in trigger.Object.GetAll<ITriggerWatcher>().ToArray())
            foreach (var other in inside)
                if (other.IsRunning && watcher is Component { IsRunning: true } component) Lifecycle.InvokeSafely(component, _ => watcher.WhileInside(other));
    }

    static List<RayHit> Sweep(in Solid body, Vector3 direction, float length, int layers)
    {
        UpdateBounds();
        var sweptArea = body.GetSweepBounds(direction, length);
        var hits = new List<RayHit>();
        for (var i = 0; i < colliders.Count; i++)
        {
            if (!boxes[i].Touches(sweptArea) || !Layers.Includes(layers, colliders[i].Object.Layer)) continue;
            if (colliders[i].SweepFrom(body, direction, length, out var hit)) hits.Add(hit);
        }
        hits.Sort(ByDistance);
        return hits;
    }

    static List<Collider> FindOverlapping(Solid body, int layers)
    {
        var box = body.Bounds;
        return colliders.FindAll(c => c.Bounds.Touches(box) && Layers.Includes(layers, c.Object.Layer) && c.Overlaps(body));
    }

    /// <summary>Updates the cached bounds if any object has moved.</summary>
    static void UpdateBounds()
    {
        if (lastVersion == Transform.GlobalVersion) return;
        if (boxes.Length < colliders.Count) boxes = new Bounds[colliders.Count * 2];
        for (var i = 0; i < colliders.Count; i++) boxes[i] = colliders[i].Bounds;
        lastVersion = Transform.GlobalVersion;
    }

    static int ByDistance(RayHit a, RayHit b) => a.Distance.CompareTo(b.Distance);

    static bool Hits(int index, Ray ray, Vector3 slope, float length, int layers, out RayHit hit)
    {
        hit = default;
        if (!boxes[index].Crosses(ray.Origin, slope, length)) return false;
        var collider = colliders[index];
        if (!Layers.Includes(layers, collider.Object.Layer)) return false;
        var distance = collider.Cast(ray, out var normal);
        if (!(distance >= 0 && distance <= length)) return false;
        hit = new RayHit(collider, ray.At(distance), normal, distance);
        return true;
    }
}

using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// A convex shape in the world: a box whose edges are rounded by a radius. A box of size 0 is a sphere. A box that extends only along one axis is a capsule.
/// </summary>
readonly struct Solid(Vector3 center, Quaternion rotation, Vector3 half, float radius) : IBody
{
    // Maximum length of a sweep in world units. An infinite sweep would have no bounds.
    const float MaxSweep = 1e6f;

    public Vector3 Center => center;

    public Bounds Bounds
    {
        get
        {
            var reach = new Bounds(-half, half).Transform(Matrix4x4.CreateFromQuaternion(rotation)).Max + new Vector3(radius);
            return new Bounds(center - reach, center + reach);
        }
    }

    public Solid Translate(Vector3 offset) => new(center + offset, rotation, half, radius);

    /// <summary>Returns the bounds of everything that the shape touches while it moves.</summary>
    public Bounds GetSweepBounds(Vector3 direction, float length) => Bounds.Including(Translate(direction * MathF.Min(length, MaxSweep)).Bounds);

    public static Solid Ball(Vector3 center, float radius) => new(center, Quaternion.Identity, Vector3.Zero, radius);

    public static Solid Box(Vector3 center, Vector3 half, Quaternion rotation) => new(center, rotation, half, 0);

    public static Solid Capsule(Vector3 center, Vector3 axis, float height, float radius, Quaternion rotation)
        => new(center, rotation, axis * MathF.Max(height / 2 - radius, 0), radius);

    /// <summary>
    /// Returns the distance from the start of a ray to the surface. If the result is NaN or negative, the ray misses the shape or starts inside it.
    /// </summary>
    public float Cast(Ray ray, out Vector3 normal)
    {
        var inverse = Quaternion.Conjugate(rotation);
        var origin = Vector3.Transform(ray.Origin - center, inverse);
        var direction = Vector3.Transform(ray.Direction, inverse);
        var distance = radius > 0 ? CastRound(origin, direction, out normal) : CastBox(origin, direction, out normal);
        normal = Vector3.Transform(normal, rotation);
        return distance;
    }

    float CastBox(Vector3 origin, Vector3 direction, out Vector3 normal)
    {
        // Avoid a division by zero. A ray along the common side of two boxes must hit one of them.
        var slope = Vector3.One / Vector3.ConditionalSelect(Vector3.Equals(direction, Vector3.Zero), new Vector3(1e-20f), direction);
        var (a, b) = ((-half - origin) * slope, (half - origin) * slope);
        var (near, far) = (Vector3.Min(a, b), Vector3.Max(a, b));
        var enters = MathF.Max(near.X, MathF.Max(near.Y, near.Z));
        normal = enters == near.X ? new Vector3(-MathF.Sign(direction.X), 0, 0)
            : enters == near.Y ? new Vector3(0, -MathF.Sign(direction.Y), 0)
            : new Vector3(0, 0, -MathF.Sign(direction.Z));
        return enters <= MathF.Min(far.X, MathF.Min(far.Y, far.Z)) ? enters : float.NaN;
    }

    /// <summary>Tests a capsule as a cylinder with a sphere at each end, and a sphere as one end.</summary>
    float CastRound(Vector3 origin, Vector3 direction, out Vector3 normal)
    {
        var axis = half.Normalized();
        var reach = half.Length();
        var (start, slant) = (Vector3.Dot(origin, axis), Vector3.Dot(direction, axis));
        var distance = CastBall(origin - axis * start, direction - axis * slant, radius);
        var end = Math.Clamp(start + distance * slant, -reach, reach);
        if (float.IsNaN(end)) end = slant > 0 ? -reach : reach;
        if (MathF.Abs(end) == reach) distance = CastBall(origin - axis * end, direction, radius);
        normal = (origin + direction * distance - axis * end) / radius;
        return distance;
    }

    static float CastBall(Vector3 origin, Vector3 direction, float radius)
    {
        var a = direction.LengthSquared();
        var b = Vector3.Dot(origin, direction);
        return (-b - MathF.Sqrt(b * b - a * (origin.LengthSquared() - radius * radius))) / a;
    }

    void ISupportMappable.SupportMap(in JVector direction, out JVector result)
    {
        var d = direction.UnsafeAs<Vector3>();
        var corner = Vector3.Transform(Vector3.CopySign(half, Vector3.Transform(d, Quaternion.Conjugate(rotation))), rotation);
        var point = radius > 0 ? corner + Vector3.Normalize(d) * radius : corner;
        result = JVector.UnsafeFrom(point);
    }

    void ISupportMappable.GetCenter(out JVector point) => point = default;
}

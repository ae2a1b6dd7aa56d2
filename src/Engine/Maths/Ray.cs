namespace Engine;

/// <summary>Start and direction of a ray. The direction has the length 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>Returns the distance to a triangle, from either side; null if the ray misses it.</summary>
    public float? FindDistance(Vector3 a, Vector3 b, Vector3 c)
    {
        var (ab, ac, toOrigin) = (b - a, c - a, Origin - a);
        var normal = Vector3.Cross(Direction, ac);
        var area = Vector3.Dot(ab, normal);
        if (area == 0) return null;
        // Position of the hit within the triangle, as fractions of its edges <c>ab</c> and <c>ac</c>.
        var (u, turned) = (Vector3.Dot(toOrigin, normal) / area, Vector3.Cross(toOrigin, ab));
        var v = Vector3.Dot(Direction, turned) / area;
        var distance = Vector3.Dot(ac, turned) / area;
        return u >= 0 && v >= 0 && u + v <= 1 && distance >= 0 ? distance : null;
    }
}

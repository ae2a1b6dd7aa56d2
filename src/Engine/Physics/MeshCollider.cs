/*
 * Tests rays and convex bodies against single mesh triangles. Reading the inherited Bounds runs
 * UpdateShape when the object or a setting has changed, which refreshes the triangle tree and the
 * inverse matrix. The queries use both as they are, so Bounds must be read before them, as Physics
 * does. Overlaps and sweeps pick candidates from the tree in mesh coordinates, then test those
 * exactly in world space.
 */
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// A collider with the triangles of a mesh. Both sides of a triangle count. The space that the triangles enclose does not belong to the collider.
/// </summary>
public sealed class MeshCollider : Collider
{
    TriangleTree? tree;
    int treeVersion;
    Matrix4x4 toLocal;

    [Authored(Optional = true)] public Mesh? Mesh { get; set => Change(ref field, value); }

    private protected override Bounds UpdateShape()
    {
        if (Mesh.OrNull() is not { } mesh)
        {
            tree = null;
            return Bounds.Empty;
        }
        // The tree holds mesh coordinates, so moving the object only needs a new matrix, not a new
        // tree.
        if (tree is null || tree.Mesh != mesh || treeVersion != mesh.Version) (tree, treeVersion) = (new TriangleTree(mesh), mesh.Version);
        Matrix4x4.Invert(Transform.World, out toLocal);
        return mesh.Bounds.Transform(Transform.World);
    }

    internal override float Cast(Ray ray, out Vector3 normal)
    {
        normal = default;
        if (tree is null) return float.NaN;
        // The direction is not normalized here: at scale 2, a unit direction becomes 0.5 long, and
        // a distance counted in multiples of it also holds in the world.
        var local = new Ray(Vector3.Transform(ray.Origin, toLocal), Vector3.TransformNormal(ray.Direction, toLocal));
        var distance = tree.Cast(local, out var hit);
        // The negated comparison also catches NaN.
        if (!(distance >= 0)) return distance;
        normal = GetTriangle(hit).Normal;
        // Both sides count, so the normal is turned against the ray.
        if (Vector3.Dot(normal, ray.Direction) > 0) normal = -normal;
        return distance;
    }

    internal override bool Overlaps(in Solid body)
    {
        foreach (var index in tree!.Touching(body.Bounds.Transform(toLocal)))
            if (Bodies.Overlap(GetTriangle(index), body)) return true;
        return false;
    }

    internal override bool SweepFrom(in Solid body, Vector3 direction, float length, out RayHit hit)
    {
        hit = default;
        var isHit = false;
        foreach (var index in tree!.Touching(body.GetSweepBounds(direction, length).Transform(toLocal)))
        {
            if (!Bodies.Sweep(body, GetTriangle(index), direction, length, out var point, out var normal, out var distance)) continue;
            hit = new RayHit(this, point, normal, distance);
            // Later triangles must be hit within this shorter length, so the nearest hit remains.
            length = distance;
            isHit = true;
        }
        return isHit;
    }

    Triangle GetTriangle(int index)
    {
        var (a, b, c) = tree!.Corners(index);
        var world = Transform.World;
        return new Triangle(Vector3.Transform(a, world), Vector3.Transform(b, world), Vector3.Transform(c, world));
    }

    /// <summary>One triangle in world space, for collision tests. Its first vertex is used as its center.</summary>
    readonly struct Triangle(Vector3 a, Vector3 b, Vector3 c) : IBody
    {
        public Vector3 Center => a;

        public Vector3 Normal => Vector3.Cross(b - a, c - a).Normalized();

        void ISupportMappable.SupportMap(in JVector direction, out JVector result)
        {
            var d = direction.UnsafeAs<Vector3>();
            var (toB, toC) = (Vector3.Dot(b - a, d), Vector3.Dot(c - a, d));
            // Vertex a scores 0, so it wins unless b or c is positive: -1 and -2 give a, 3 and 1
            // give b.
            var farthest = toB > toC ? toB > 0 ? b : a : toC > 0 ? c : a;
            result = JVector.UnsafeFrom(farthest - a);
        }

        /// <summary>
        /// The centroid relative to a, which lies inside the triangle rather than at its corner.
        /// </summary>
        void ISupportMappable.GetCenter(out JVector point) => point = JVector.UnsafeFrom((b + c - a - a) / 3);
    }
}

using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>Collision tests between two convex shapes.</summary>
static class Bodies
{
    public static bool Overlap<A, B>(in A a, in B b) where A : struct, IBody where B : struct, IBody
        => NarrowPhase.Overlap(a, b, JQuaternion.Identity, Convert(b.Center - a.Center));

    /// <summary>
    /// Returns whether a moving shape hits another one, and where. If the two shapes overlap at the start, this only counts as a hit if the movement leads
    /// deeper into the other shape. So a unit next to an obstacle can still walk away.
    /// </summary>
    public static bool Sweep<A, B>(in A moving, in B resting, Vector3 direction, float length, out Vector3 point, out Vector3 normal, out float distance)
        where A : struct, IBody where B : struct, IBody
    {
        var (noRotation, zero) = (JQuaternion.Identity, new JVector(0));
        var (from, to) = (Convert(moving.Center), Convert(resting.Center));
        var isHit = NarrowPhase.Sweep(moving, resting, noRotation, noRotation, from, to, Convert(direction), zero, out _, out var touched, out var away, out distance);
        if (isHit && distance == 0)
            isHit = NarrowPhase.MprEpa(moving, resting, noRotation, noRotation, from, to, out _, out touched, out away, out _);
        point = touched.UnsafeAs<Vector3>();
        normal = -away.UnsafeAs<Vector3>();
        return isHit && distance <= length && (distance > 0 || Vector3.Dot(direction, normal) < -0.01f);
    }

    static JVector Convert(Vector3 v) => JVector.UnsafeFrom(v);
}

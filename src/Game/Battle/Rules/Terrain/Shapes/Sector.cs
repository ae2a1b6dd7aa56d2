namespace Kelto;

/// <summary>
/// A slice of a circle with a given opening angle, in degrees. It extends from the center in the direction <c>forward</c>, or in the opposite direction if
/// <c>isForwardSector</c> is false.
/// </summary>
public class Sector(Vector3 center, float radius, float angle, Vector3 forward, bool isForwardSector) : Circle(center, radius)
{
    public float angle = angle;
    public Vector3 forward = forward;
    public bool isForwardSector = isForwardSector;

    public Vector3 Axis => isForwardSector ? forward : -forward;

    public override bool Contains(Vector3 point) => base.Contains(point) && IsBetweenEdges(point);

    public override bool Intersect(Vector3 circleCenter, float circleRadius)
        => base.Intersect(circleCenter, circleRadius)
            && (IsBetweenEdges(circleCenter) || TouchesEdge(-angle / 2, circleCenter, circleRadius) || TouchesEdge(angle / 2, circleCenter, circleRadius));

    bool IsBetweenEdges(Vector3 point)
    {
        var aside = Angles.AngleBetween(Axis, (point - center) with { Y = 0 });
        return aside < angle / 2 || aside.IsNear(angle / 2);
    }

    bool TouchesEdge(float degrees, Vector3 circleCenter, float circleRadius)
    {
        var edge = Vector3.Transform(Axis, Angles.AroundAxis(Vector3.UnitY, degrees)).Normalized() * radius;
        return Tools.IsCircleIntersectLine(Tools.OnFloor(circleCenter), circleRadius, Tools.OnFloor(center), Tools.OnFloor(center + edge));
    }
}

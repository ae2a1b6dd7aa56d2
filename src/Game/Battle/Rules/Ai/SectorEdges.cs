namespace Kelto.BattleScene;

/// <summary>
/// Moves a point to the edge of a sector (a slice of a circle) if it is just outside. This makes it easier for the player to select a position in the sector.
/// </summary>
static class SectorEdges
{
    /// <summary>Returns whether a point is outside the sector, but not farther away than <paramref name="width"/> in world units.</summary>
    public static bool IsTransitionPoint(this Sector sector, Vector3 point, float width)
    {
        var (distance, beyond) = (Tools.GetDistanceHorizon(sector.center, point), MathF.Abs(GetTurn(sector, point)) - sector.angle / 2);
        if (beyond <= 0) return distance > sector.radius && distance <= sector.radius + width;
        if (distance <= sector.radius) return distance * MathF.Sin(float.DegreesToRadians(beyond)) <= width;
        return IsNear(1) || IsNear(-1) || distance <= width && beyond > 90;

        bool IsNear(int side) => Tools.GetDistanceHorizon(GetCorner(sector, side), point) < width;
    }

    /// <summary>Returns the position on the sector's edge, at height 0, that is nearest to a point outside.</summary>
    public static Vector3 GetPositionHorizon(this Sector sector, Vector3 point)
    {
        var (distance, turn) = (Tools.GetDistanceHorizon(sector.center, point), GetTurn(sector, point));
        var beyond = MathF.Abs(turn) - sector.angle / 2;
        var corner = GetCorner(sector, MathF.Sign(turn));
        var nearest = (distance > sector.radius, beyond) switch
        {
            (true, <= 0) => sector.center + Tools.GetDirectionHorizon(sector.center, point) * sector.radius,
            (true, _) => corner,
            (false, > 0 and < 90) => sector.center + (corner - sector.center).Normalized() * distance * MathF.Cos(float.DegreesToRadians(beyond)),
            _ => sector.center,
        };
        return nearest with { Y = 0 };
    }

    /// <summary>Returns the angle between the middle of the sector and the direction to a point, in degrees. It is positive on the right side.</summary>
    static float GetTurn(Sector sector, Vector3 point)
    {
        var direction = (point - sector.center) with { Y = 0 };
        return Angles.AngleBetween(sector.Axis, direction) * (Vector3.Cross(sector.Axis, direction).Y < 0 ? -1 : 1);
    }

    static Vector3 GetCorner(Sector sector, int side)
        => sector.center + Vector3.Transform(sector.Axis, Angles.AroundAxis(Vector3.UnitY, side * sector.angle / 2)).Normalized() * sector.radius;
}

namespace Kelto.BattleScene;

/// <summary>Draws a pointer that has just left a sector back to its edge.</summary>
static class SectorEdges
{
    /// <summary>Whether a point lies outside, but by no more than a width.</summary>
    public static bool IsTransitionPoint(this Sector sector, Vector3 point, float width)
    {
        var (distance, beyond) = (Tools.GetDistanceHorizon(sector.center, point), MathF.Abs(GetTurn(sector, point)) - sector.angle / 2);
        if (beyond <= 0) return distance > sector.radius && distance <= sector.radius + width;
        if (distance <= sector.radius) return distance * MathF.Sin(float.DegreesToRadians(beyond)) <= width;
        return IsNear(1) || IsNear(-1) || distance <= width && beyond > 90;

        bool IsNear(int side) => Tools.GetDistanceHorizon(GetCorner(sector, side), point) < width;
    }

    /// <summary>The point of the edge, on the ground, that is nearest to one just outside.</summary>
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

    /// <summary>How far aside from the sector's middle a point lies, in degrees; to the right it is positive.</summary>
    static float GetTurn(Sector sector, Vector3 point)
    {
        var way = (point - sector.center) with { Y = 0 };
        return Angles.Measure(sector.Axis, way) * (Vector3.Cross(sector.Axis, way).Y < 0 ? -1 : 1);
    }

    static Vector3 GetCorner(Sector sector, int side)
        => sector.center + Vector3.Transform(sector.Axis, Angles.About(Vector3.UnitY, side * sector.angle / 2)).Normalized() * sector.radius;
}

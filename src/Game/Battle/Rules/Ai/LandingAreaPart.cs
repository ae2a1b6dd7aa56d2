namespace Kelto.BattleScene;

/// <summary>
/// One part of a landing area, in which a computer-controlled unit searches for a position. It is a sector with the radius <c>Reach</c> in world units and the
/// opening angle <c>Angle</c> in degrees.
/// </summary>
sealed record LandingAreaPart(Character Actor, Vector3 Center, Vector3 Forward, float Reach, float Angle)
{
    public bool TryRandomPosition(out Vector3 place) => Tools.RandomFall(Actor, new Cone(Center, Forward, Angle, Reach), out place);

    public bool TryDirection(Vector3 way, out Vector3 place)
        => LandingSearch.Find(Actor, [Center + way * Actor.Fight.Dice.Between(2 * Actor.ColliderRadius, Reach)], staysLow: false, out place);

    /// <summary>Returns the directions to objects on which a unit can stand. Objects outside the area only count if there are none inside.</summary>
    public List<Vector3> GetDirectionsToHighGround()
    {
        var pieces = Actor.Fight.Terrain.AllBattleHDO;
        var near = pieces.FindAll(piece => piece.IntersectCollider(new Circle(Center, Reach)));
        return GetWays(near) is { Count: > 0 } ways ? ways : GetWays(pieces);

        List<Vector3> GetWays(List<BattleCollider> found) => GetDirectionsInside(found.Select(static piece => piece.Transform.Position));
    }

    /// <summary>Returns the directions to the unit's allies, the nearest ally first.</summary>
    public List<Vector3> GetDirectionsToAllies()
    {
        var characters = Actor.Fight.Characters;
        var side = Actor.Faction == Faction.Monster ? characters.EnemyAliveList : characters.SabrelAliveList;
        var places = side.Where(friend => friend != Actor).Select(static friend => friend.Position);
        return GetDirectionsInside(places.OrderBy(place => Tools.GetDistanceHorizon(place, Actor.Position)));
    }

    /// <summary>Returns a direction away from the side of the area to which most of the given directions lead. Returns null if the list is empty.</summary>
    public Vector3? GetDirectionAway(List<Vector3> ways)
    {
        if (ways.Count == 0) return null;
        var crowded = ways.GroupBy(way => Vector3.Cross(Forward, way).Y < 0).MaxBy(static side => side.Count())!;
        var middle = crowded.Aggregate(Vector3.Add).Normalized();
        return 2 * Vector3.Dot(Forward, middle) * Forward - middle;
    }

    /// <summary>
    /// Returns the direction itself if it is inside this part of the area. Otherwise, returns the direction at a right angle to <c>Forward</c> on the same
    /// side.
    /// </summary>
    public Vector3 LimitDirection(Vector3 way)
        => IsInside(way) ? way : new Vector3(Forward.Z, 0, -Forward.X) * (Vector3.Cross(Forward, way).Y < 0 ? -1 : 1);

    List<Vector3> GetDirectionsInside(IEnumerable<Vector3> places) => [.. places.Select(place => Tools.GetDirectionHorizon(Center, place)).Where(IsInside)];

    bool IsInside(Vector3 way) => Angles.Measure(Forward, way) <= Angle / 2;
}

namespace Kelto.BattleScene;

/// <summary>
/// One part of a landing area, in which a computer-controlled unit searches for a position. It is a sector with the radius <c>Reach</c> in world units and the
/// opening angle <c>Angle</c> in degrees.
/// </summary>
sealed record LandingAreaPart(Character Actor, Vector3 Center, Vector3 Forward, float Reach, float Angle)
{
    public bool TryRandomPosition(out Vector3 position) => Tools.RandomFall(Actor, new Cone(Center, Forward, Angle, Reach), out position);

    public bool TryDirection(Vector3 direction, out Vector3 position)
        => LandingSearch.Find(Actor, [Center + direction * Actor.Fight.Dice.Between(2 * Actor.ColliderRadius, Reach)], staysLow: false, out position);

    /// <summary>
    /// Returns the directions to rocks and other objects on which a unit can stand. If there are none inside the area, returns the directions to those outside.
    /// </summary>
    public List<Vector3> GetDirectionsToHighGround()
    {
        var pieces = Actor.Fight.Terrain.AllBattleHDO;
        var near = pieces.FindAll(piece => piece.IntersectCollider(new Circle(Center, Reach)));
        return GetWays(near) is { Count: > 0 } directions ? directions : GetWays(pieces);

        List<Vector3> GetWays(List<BattleCollider> found) => GetDirectionsInside(found.Select(static piece => piece.Transform.Position));
    }

    /// <summary>Returns the directions to the unit's allies, the nearest ally first.</summary>
    public List<Vector3> GetDirectionsToAllies()
    {
        var characters = Actor.Fight.Characters;
        var side = Actor.Faction == Faction.Monster ? characters.EnemyAliveList : characters.SabrelAliveList;
        var positions = side.Where(ally => ally != Actor).Select(static ally => ally.Position);
        return GetDirectionsInside(positions.OrderBy(position => Tools.GetDistanceHorizon(position, Actor.Position)));
    }

    /// <summary>Returns a direction that leads away from most of the given ones, for example to avoid allies. Returns null if the list is empty.</summary>
    public Vector3? GetDirectionAway(List<Vector3> directions)
    {
        if (directions.Count == 0) return null;
        var crowded = directions.GroupBy(direction => Vector3.Cross(Forward, direction).Y < 0).MaxBy(static side => side.Count())!;
        var middle = crowded.Aggregate(Vector3.Add).Normalized();
        return 2 * Vector3.Dot(Forward, middle) * Forward - middle;
    }

    /// <summary>
    /// Returns the given direction if it leads into this part of the area. Otherwise, returns the direction to the left or right of <c>Forward</c> that is
    /// nearest to it.
    /// </summary>
    public Vector3 LimitDirection(Vector3 direction)
        => IsInside(direction) ? direction : new Vector3(Forward.Z, 0, -Forward.X) * (Vector3.Cross(Forward, direction).Y < 0 ? -1 : 1);

    List<Vector3> GetDirectionsInside(IEnumerable<Vector3> positions) => [.. positions.Select(position => Tools.GetDirectionHorizon(Center, position)).Where(IsInside)];

    bool IsInside(Vector3 direction) => Angles.AngleBetween(Forward, direction) <= Angle / 2;
}

namespace Kelto.BattleScene;

// Selects the landing positions of computer-controlled units.
public sealed partial class AISystem
{
    const int MaxComparedPositions = 4;

    public AIMoveRule curMoveRule { get; set; } = AIMoveRule.None;

    /// <summary>
    /// Selects a free position in the unit's landing area. If there is none, returns false, and <paramref name="fallPosition"/> is the unit's current position.
    /// </summary>
    public bool GetFallPosition(Character actor, out Vector3 fallPosition)
    {
        fallPosition = actor.Position;
        if (actor.FallArea is not { } area) return false;

        var (center, forward) = GetFallData(actor, area);
        if (!area.OpensForward(forward)) forward = -forward;
        List<Vector3> places = [];
        if (TryPart(0, forward, out var place)) places.Add(place);
        if (area.fallAreaType == FallAreaType.SectorFB && TryPart(1, -forward, out place)) places.Add(place);
        if (places.Count == 0) return false;
        fallPosition = places[actor.Fight.Dice.Between(0, places.Count)];
        return true;

        bool TryPart(int part, Vector3 way, out Vector3 found)
            => FindPositionWithBestTerrain(new LandingAreaPart(actor, center, way, area.GetReach(part), area.angle[part]), out found);
    }

    /// <summary>Returns the center of the landing area and the direction of the attack.</summary>
    static (Vector3 Center, Vector3 Forward) GetFallData(Character actor, IFallArea area)
    {
        var (targets, center) = (actor.Fight.clickTargets, area.GetCenterPosition());
        var from = area.fallCenter == FallCenter.Target && targets.Count > 1 ? targets[^2] : actor;
        return (area.fallCenter == FallCenter.Obstacle ? center : center with { Y = 0 }, Tools.GetDirectionHorizon(from.Position, targets[^1].Position));
    }

    /// <summary>
    /// Compares up to <see cref="MaxComparedPositions"/> free positions and takes the one with the best terrain effects. Returns false if no position is free.
    /// </summary>
    bool FindPositionWithBestTerrain(LandingAreaPart part, out Vector3 place)
    {
        if (!Find(part, out place)) return false;
        var terrain = part.Actor.Fight.Terrain;
        if (terrain.AllBattleEvent().Count == 0) return true;
        var favour = terrain.GetEffectBalance(place);
        for (var i = 1; i < MaxComparedPositions && favour < 1; i++)
            if (Find(part, out var other) && terrain.GetEffectBalance(other) is var better && better > favour) (place, favour) = (other, better);
        return true;
    }

    bool Find(LandingAreaPart part, out Vector3 place)
    {
        place = part.Actor.Position;
        if (curMoveRule == AIMoveRule.NotMove) return true;
        if (curMoveRule is AIMoveRule.GoToMovable or AIMoveRule.AvoidMovable) return false;
        if (GetPreferredDirection(part) is not { } way) return part.TryRandomPosition(out place);
        return part.TryDirection(way, out place) || curMoveRule is AIMoveRule.HighPlace or AIMoveRule.Close && part.TryRandomPosition(out place);
    }

    /// <summary>Returns the direction that <see cref="curMoveRule"/> prefers, or null if it prefers none.</summary>
    Vector3? GetPreferredDirection(LandingAreaPart part) => curMoveRule switch
    {
        AIMoveRule.HighPlace => part.GetDirectionsToHighGround() is { Count: > 0 } ways ? ways[part.Actor.Fight.Dice.Between(0, ways.Count)] : null,
        AIMoveRule.LowPlace => part.GetDirectionAway(part.GetDirectionsToHighGround()),
        AIMoveRule.Central => part.LimitDirection(Tools.GetDirectionHorizon(part.Center, Vector3.Zero)),
        AIMoveRule.Edge => part.LimitDirection(Tools.GetDirectionHorizon(Vector3.Zero, part.Center)),
        AIMoveRule.Away => part.GetDirectionAway(part.GetDirectionsToAllies()),
        AIMoveRule.Close => part.GetDirectionsToAllies() is [var nearest, ..] ? nearest : null,
        _ => null,
    };
}

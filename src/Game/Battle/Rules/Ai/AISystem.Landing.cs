namespace Kelto.BattleScene;

// Selects the landing positions of computer-controlled units.
public sealed partial class AISystem
{
    const int MaxComparedPositions = 4;

    public AIMoveRule curMoveRule { get; set; } = AIMoveRule.None;

    /// <summary>
    /// Selects a position where the unit can stand after its attack. If there is none, returns false, and <paramref name="fallPosition"/> is the unit's current
    /// position.
    /// </summary>
    public bool GetFallPosition(Character actor, out Vector3 fallPosition)
    {
        fallPosition = actor.Position;
        if (actor.FallArea is not { } area) return false;

        var (center, forward) = GetFallData(actor, area);
        if (!area.OpensForward(forward)) forward = -forward;
        List<Vector3> positions = [];
        if (TryPart(0, forward, out var position)) positions.Add(position);
        if (area.fallAreaType == FallAreaType.SectorFB && TryPart(1, -forward, out position)) positions.Add(position);
        if (positions.Count == 0) return false;
        fallPosition = positions[actor.Fight.Dice.Between(0, positions.Count)];
        return true;

        bool TryPart(int part, Vector3 direction, out Vector3 found)
            => FindPositionWithBestTerrain(new LandingAreaPart(actor, center, direction, area.GetReach(part), area.angle[part]), out found);
    }

    /// <summary>Returns the center of the landing area and the direction of the attack.</summary>
    static (Vector3 Center, Vector3 Forward) GetFallData(Character actor, IFallArea area)
    {
        var (targets, center) = (actor.Fight.clickTargets, area.GetCenterPosition());
        var from = area.fallCenter == FallCenter.Target && targets.Count > 1 ? targets[^2] : actor;
        return (area.fallCenter == FallCenter.Obstacle ? center : center with { Y = 0 }, Tools.GetDirectionHorizon(from.Position, targets[^1].Position));
    }

    /// <summary>
    /// Compares up to <see cref="MaxComparedPositions"/> free positions and selects the one where the terrain helps the unit most. Returns false if no position
    /// is free.
    /// </summary>
    bool FindPositionWithBestTerrain(LandingAreaPart part, out Vector3 position)
    {
        if (!Find(part, out position)) return false;
        var terrain = part.Actor.Fight.Terrain;
        if (terrain.AllBattleEvent().Count == 0) return true;
        var effectBalance = terrain.GetEffectBalance(position);
        for (var i = 1; i < MaxComparedPositions && effectBalance < 1; i++)
            if (Find(part, out var other) && terrain.GetEffectBalance(other) is var better && better > effectBalance) (position, effectBalance) = (other, better);
        return true;
    }

    bool Find(LandingAreaPart part, out Vector3 position)
    {
        position = part.Actor.Position;
        if (curMoveRule == AIMoveRule.NotMove) return true;
        if (curMoveRule is AIMoveRule.GoToMovable or AIMoveRule.AvoidMovable) return false;
        if (GetPreferredDirection(part) is not { } direction) return part.TryRandomPosition(out position);
        return part.TryDirection(direction, out position) || curMoveRule is AIMoveRule.HighPlace or AIMoveRule.Close && part.TryRandomPosition(out position);
    }

    /// <summary>Returns the direction that <see cref="curMoveRule"/> prefers, or null if it prefers none.</summary>
    Vector3? GetPreferredDirection(LandingAreaPart part) => curMoveRule switch
    {
        AIMoveRule.HighPlace => part.GetDirectionsToHighGround() is { Count: > 0 } directions ? directions[part.Actor.Fight.Dice.Between(0, directions.Count)] : null,
        AIMoveRule.LowPlace => part.GetDirectionAway(part.GetDirectionsToHighGround()),
        AIMoveRule.Central => part.LimitDirection(Tools.GetDirectionHorizon(part.Center, Vector3.Zero)),
        AIMoveRule.Edge => part.LimitDirection(Tools.GetDirectionHorizon(Vector3.Zero, part.Center)),
        AIMoveRule.Away => part.GetDirectionAway(part.GetDirectionsToAllies()),
        AIMoveRule.Close => part.GetDirectionsToAllies() is [var nearest, ..] ? nearest : null,
        _ => null,
    };
}

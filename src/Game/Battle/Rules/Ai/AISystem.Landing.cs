namespace Kelto.BattleScene;

// Selects the landing positions of computer-controlled units.
public sealed partial class AISystem
{
    const int PlacesCompared = 4;

    public AIMoveRule curMoveRule { get; set; } = AIMoveRule.None;

    /// <summary>Selects a free position in the unit's landing area. Returns false if there is none.</summary>
    public bool GetFallPosition(Character actor, out Vector3 fallPosition)
    {
        fallPosition = actor.Position;
        if (actor.FallArea is not { } area) return false;

        var (center, forward) = GetFallData(actor, area);
        if (!area.LeadsOn(forward)) forward = -forward;
        List<Vector3> places = [];
        if (TryPart(0, forward, out var place)) places.Add(place);
        if (area.fallAreaType == FallAreaType.SectorFB && TryPart(1, -forward, out place)) places.Add(place);
        if (places.Count == 0) return false;
        fallPosition = places[actor.Fight.Dice.Between(0, places.Count)];
        return true;

        bool TryPart(int part, Vector3 way, out Vector3 found)
            => FindFavourable(new Opening(actor, center, way, area.GetReach(part), area.angle[part]), out found);
    }

    /// <summary>Returns the center of the landing area and the direction of the attack.</summary>
    static (Vector3 Center, Vector3 Forward) GetFallData(Character actor, IFallArea area)
    {
        var (targets, center) = (actor.Fight.clickTargets, area.GetCenterPosition());
        var from = area.fallCenter == FallCenter.Target && targets.Count > 1 ? targets[^2] : actor;
        return (area.fallCenter == FallCenter.Obstacle ? center : center with { Y = 0 }, Tools.GetDirectionHorizon(from.Position, targets[^1].Position));
    }

    /// <summary>
    /// Compares up to <see cref="PlacesCompared"/> free positions and takes the one with the best terrain effects. Returns false if no position is free.
    /// </summary>
    bool FindFavourable(Opening part, out Vector3 place)
    {
        if (!Find(part, out place)) return false;
        var terrain = part.Actor.Fight.Terrain;
        if (terrain.AllBattleEvent().Count == 0) return true;
        var favour = terrain.GetFavour(place);
        for (var i = 1; i < PlacesCompared && favour < 1; i++)
            if (Find(part, out var other) && terrain.GetFavour(other) is var better && better > favour) (place, favour) = (other, better);
        return true;
    }

    bool Find(Opening part, out Vector3 place)
    {
        place = part.Actor.Position;
        if (curMoveRule == AIMoveRule.NotMove) return true;
        if (curMoveRule is AIMoveRule.GoToMovable or AIMoveRule.AvoidMovable) return false;
        if (GetWay(part) is not { } way) return part.TryAnywhere(out place);
        return part.TryToward(way, out place) || curMoveRule is AIMoveRule.HighPlace or AIMoveRule.Close && part.TryAnywhere(out place);
    }

    /// <summary>Returns the direction that <see cref="curMoveRule"/> prefers, or null if it prefers none.</summary>
    Vector3? GetWay(Opening part) => curMoveRule switch
    {
        AIMoveRule.HighPlace => part.GetWaysUp() is { Count: > 0 } ways ? ways[part.Actor.Fight.Dice.Between(0, ways.Count)] : null,
        AIMoveRule.LowPlace => part.GetWayAround(part.GetWaysUp()),
        AIMoveRule.Central => part.Hold(Tools.GetDirectionHorizon(part.Center, Vector3.Zero)),
        AIMoveRule.Edge => part.Hold(Tools.GetDirectionHorizon(Vector3.Zero, part.Center)),
        AIMoveRule.Away => part.GetWayAround(part.GetWaysToFriends()),
        AIMoveRule.Close => part.GetWaysToFriends() is [var nearest, ..] ? nearest : null,
        _ => null,
    };
}

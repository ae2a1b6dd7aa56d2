/*
 * Measures landing points and units against one circle, rebuilt on each use so that it follows the
 * center unit and current range changes; the start and end characters play no part.
 */
namespace Kelto.BattleScene;

/// <summary>Landing area in the form of a circle.</summary>
public sealed class CircleArea(Character owner, FallAreaType type, FallCenter center, params ReadOnlySpan<float> args) : IFallArea(owner, type, center, args)
{
    Circle Ground => new(GetCenterPosition(), GetReach(0));

    public override Circle[] GetParts(Character StartCharacter, Character EndCharacter) => [Ground];

    public override bool CheckPoint(Character StartCharacter, Character EndCharacter, Vector3 point) => Ground.Contains(point);

    /// <summary>
    /// Also true inside the circle, so only CheckPoint tells the two cases apart. With a reach of
    /// 3.5 and a transition of 1, the limit is 4.5.
    /// </summary>
    public override bool CheckTransitionPoint(Character StartCharacter, Character EndCharacter, Vector3 point)
        => new Circle(GetCenterPosition(), GetReach(0) + transitionLength).Contains(point);

    public override Vector3 GetFallAreaPositionHorizon(Character StartCharacter, Character EndCharacter, Vector3 point)
    {
        var center = GetCenterPosition();
        return (center + Tools.GetDirectionHorizon(center, point) * GetReach(0)) with { Y = 0 };
    }

    /// <summary>
    /// Adding both radii counts a unit whose body overlaps the circle's edge.
    /// </summary>
    public override bool CheckCircle(Character nowCharacter, Character anotherCharacter)
        => Ground.Intersect(anotherCharacter.Position, anotherCharacter.ColliderRadius + nowCharacter.ColliderRadius);
}

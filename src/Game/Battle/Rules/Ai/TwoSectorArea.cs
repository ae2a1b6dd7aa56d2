namespace Kelto.BattleScene;

/// <summary>Landing area that consists of two sectors (slices of a circle): one behind the target, and one on the attacker's side of it.</summary>
public sealed class TwoSectorArea(Character owner, FallAreaType type, FallCenter center, params ReadOnlySpan<float> args) : IFallArea(owner, type, center, args)
{
    // The landing area consists of two sectors. A pointer outside of them can be near both. The landing position then stays at the sector that the pointer was
    // near before. The first two fields store which sectors the pointer is near now, the others which one it was near before.
    bool transitionSector1, transitionSector2, transitionLastSector1, transitionLastSector2;

    public override Circle[] GetParts(Character StartCharacter, Character EndCharacter)
        => [Front(StartCharacter, EndCharacter), Back(StartCharacter, EndCharacter)];

    public override bool CheckPoint(Character StartCharacter, Character EndCharacter, Vector3 point)
        => Front(StartCharacter, EndCharacter).Contains(point) || Back(StartCharacter, EndCharacter).Contains(point);

    public override bool CheckTransitionPoint(Character StartCharacter, Character EndCharacter, Vector3 point)
    {
        transitionSector1 = Front(StartCharacter, EndCharacter).IsTransitionPoint(point, transitionLength);
        transitionSector2 = Back(StartCharacter, EndCharacter).IsTransitionPoint(point, transitionLength);
        return transitionSector1 || transitionSector2;
    }

    /// <summary>
    /// Returns the position on the edge of the landing area that replaces a point outside. Its height is 0. Call <see cref="CheckTransitionPoint"/> for the
    /// same point first, because this method uses its result.
    /// </summary>
    public override Vector3 GetFallAreaPositionHorizon(Character StartCharacter, Character EndCharacter, Vector3 point)
    {
        if (!(transitionSector1 && transitionSector2)) (transitionLastSector1, transitionLastSector2) = (transitionSector1, transitionSector2);
        if (transitionLastSector1) return Front(StartCharacter, EndCharacter).GetPositionHorizon(point);
        if (transitionLastSector2) return Back(StartCharacter, EndCharacter).GetPositionHorizon(point);
        return GetCenterPosition();
    }

    public override bool CheckCircle(Character nowCharacter, Character anotherCharacter)
        => Reaches(0, true, nowCharacter, anotherCharacter) || Reaches(1, false, nowCharacter, anotherCharacter);

    Sector Front(Character StartCharacter, Character EndCharacter) => GetSector(0, true, StartCharacter, EndCharacter);

    Sector Back(Character StartCharacter, Character EndCharacter) => GetSector(1, false, StartCharacter, EndCharacter);
}

namespace Kelto.BattleScene;

/// <summary>
/// Landing area in the form of one sector (a slice of a circle): behind the target, or on the attacker's side of it. Near the edge of the arena, it is always
/// on the attacker's side.
/// </summary>
public sealed class SectorArea(Character owner, FallAreaType type, FallCenter center, params ReadOnlySpan<float> args) : IFallArea(owner, type, center, args)
{
    public override Circle[] GetParts(Character StartCharacter, Character EndCharacter) => [GetSector(StartCharacter, EndCharacter)];

    public override bool CheckPoint(Character StartCharacter, Character EndCharacter, Vector3 point)
        => GetSector(StartCharacter, EndCharacter).Contains(point);

    public override bool CheckTransitionPoint(Character StartCharacter, Character EndCharacter, Vector3 point)
        => GetSector(StartCharacter, EndCharacter).IsTransitionPoint(point, transitionLength);

    public override Vector3 GetFallAreaPositionHorizon(Character StartCharacter, Character EndCharacter, Vector3 point)
        => GetSector(StartCharacter, EndCharacter).GetPositionHorizon(point);

    public override bool CheckCircle(Character nowCharacter, Character anotherCharacter)
        => Reaches(0, OpensForward(Tools.GetDirectionHorizon(nowCharacter.Position, GetCenterPosition())), nowCharacter, anotherCharacter);

    Sector GetSector(Character StartCharacter, Character EndCharacter)
        => GetSector(0, OpensForward(Tools.GetDirectionHorizon(StartCharacter.Position, EndCharacter.Position)), StartCharacter, EndCharacter);
}

namespace Kelto.BattleScene;

/// <summary>She may land where an angle opens: beyond her target, or on the side from which she came. At the edge of the arena there is only the latter.</summary>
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
        => Reaches(0, LeadsOn(Tools.GetDirectionHorizon(nowCharacter.Position, GetCenterPosition())), nowCharacter, anotherCharacter);

    Sector GetSector(Character StartCharacter, Character EndCharacter)
        => GetSector(0, LeadsOn(Tools.GetDirectionHorizon(StartCharacter.Position, EndCharacter.Position)), StartCharacter, EndCharacter);
}

namespace Kelto.DormScene;

/// <summary>
/// The player has dropped the character. It lands on the seat or the free position below. If there is none, it flies back to its previous position.
/// </summary>
public sealed class AIFallingState(DormCharacter character) : AIBaseState(character)
{
    /// <summary>Speed of the flight back, in world units per second.</summary>
    const float ReturnSpeed = 7;

    Vector3 characterFallPos;

    bool HasSeat => interactSystem.CanSit(dormCharacter, aiData.targetFurniture, aiData.targetPointIndex);

    public override bool DoBeforeEntering()
    {
        characterFallPos = dormCharacter.SavedFallPosition;
        if (!HasSeat && !interactSystem.IsFreeFor(dormCharacter, characterFallPos))
        {
            characterFallPos = dormCharacter.SavedPosition;
            (aiData.targetFurniture, aiData.targetPointIndex) = (aiData.returnFurniture, aiData.returnPointIndex);
        }
        dormCharacter.PlayAnimation("Fall");
        return true;
    }

    public override void Update()
    {
        // If another character or furniture has taken the position, land at the nearest free one.
        if (!HasSeat && !interactSystem.IsFreeFor(dormCharacter, characterFallPos))
            characterFallPos = interactSystem.GetNearestPosition(dormCharacter, characterFallPos);
        var (position, step) = (dormCharacter.Transform.Position, ReturnSpeed * Clock.Delta);
        var path = (characterFallPos - position) with { Y = 0 };
        dormCharacter.Transform.Position = position + (path.Length() > step ? path.Normalized() * step : path);
        if (path.Length() > step) return;
        if (HasSeat && dormCharacter.ChangeAIState(DormAIStateID.Interact) || !dormCharacter.FallDown()) return;
        AudioController.Instance?.PlaySE("cloth").Forget();
        dormCharacter.ChangeAIState(DormAIStateID.Idle);
    }

    public override void DoBeforeLeaving()
    {
        (aiData.targetFurniture, aiData.targetPointIndex, aiData.returnFurniture, aiData.returnPointIndex) = (null, -1, null, -1);
        // If the character is still in the air at the end of this state, put it on the floor.
        if (!dormCharacter.IsMoving) dormCharacter.Transform.Position = dormCharacter.Transform.Position with { Y = 0 };
    }

    public override void OnRoomChanged()
    {
    }
}

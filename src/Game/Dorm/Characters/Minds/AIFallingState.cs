namespace Kelto.DormScene;

/// <summary>Is let down: onto the seat or the free place below her. Where there is none, the umbrella takes her back to where she was.</summary>
public sealed class AIFallingState(DormCharacter character) : AIBaseState(character)
{
    /// <summary>Units in a second, on the way back.</summary>
    const float Pace = 7;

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
        // Somebody else may have come to stand there, or furniture.
        if (!HasSeat && !interactSystem.IsFreeFor(dormCharacter, characterFallPos))
            characterFallPos = interactSystem.GetNearestPosition(dormCharacter, characterFallPos);
        var (place, step) = (dormCharacter.Transform.Position, Pace * Clock.Delta);
        var way = (characterFallPos - place) with { Y = 0 };
        dormCharacter.Transform.Position = place + (way.Length() > step ? way.Normalized() * step : way);
        if (way.Length() > step) return;
        if (HasSeat && dormCharacter.ChangeAIState(DormAIStateID.Interact) || !dormCharacter.FallDown()) return;
        AudioController.Instance?.PlaySE("cloth").Forget();
        dormCharacter.ChangeAIState(DormAIStateID.Idle);
    }

    public override void DoBeforeLeaving()
    {
        (aiData.targetFurniture, aiData.targetPointIndex, aiData.returnFurniture, aiData.returnPointIndex) = (null, -1, null, -1);
        // She may have been called away in the air.
        if (!dormCharacter.IsSettling) dormCharacter.Transform.Position = dormCharacter.Transform.Position with { Y = 0 };
    }

    /// <summary>She is in the air, and looks for a place each moment.</summary>
    public override void FollowRoom()
    {
    }
}

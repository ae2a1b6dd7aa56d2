/*
 * Holds the character in its idle animation for 1.5 seconds, then tries furniture, a walk and
 * finally idling, in that order.
 */
namespace Kelto.DormScene;

/// <summary>The character has got up from furniture and stands for a moment.</summary>
public sealed class AIInteractLeaveState(DormCharacter character) : AIBaseState(character)
{
    const float leaveStandTime = 1.5f;

    float curStandTime;

    public override bool DoBeforeEntering()
    {
        curStandTime = 0;
        dormCharacter.PlayAnimation("Idle");
        return true;
    }

    public override void Update()
    {
        curStandTime += Clock.Delta;
        // Interact goes first because, entered from this state, it skips the furniture just left.
        if (curStandTime < leaveStandTime || dormCharacter.ChangeAIState(DormAIStateID.Interact) || dormCharacter.ChangeAIState(DormAIStateID.Move)) return;
        dormCharacter.ChangeAIState(DormAIStateID.Idle);
    }
}

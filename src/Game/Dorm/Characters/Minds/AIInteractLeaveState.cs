namespace Kelto.DormScene;

/// <summary>Has got up, and stands there for a moment before she goes on to something else.</summary>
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
        if (curStandTime < leaveStandTime || dormCharacter.ChangeAIState(DormAIStateID.Interact) || dormCharacter.ChangeAIState(DormAIStateID.Move)) return;
        dormCharacter.ChangeAIState(DormAIStateID.Idle);
    }
}

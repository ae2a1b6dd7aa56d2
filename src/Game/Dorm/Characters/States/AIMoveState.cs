/*
 * Walks to an empty position within the configured radius range, then goes idle on arrival,
 * failure or timeout.
 */
namespace Kelto.DormScene;

/// <summary>The character takes a walk through the room.</summary>
public sealed class AIMoveState(DormCharacter character) : AIBaseState(character)
{
    readonly Walk walk = new(character);
    float curMoveTime;

    public override Vector3 Goal => walk.Goal;

    public override bool DoBeforeEntering()
    {
        curMoveTime = 0;
        // Without an empty position or a path, entry returns false and the caller can choose
        // another activity.
        return interactSystem.GetEmptyPosition(dormCharacter, aiData.MOVE_RADIUS_MIN, aiData.MOVE_RADIUS_MAX) is { } goal && walk.Begin(goal);
    }

    public override void Update()
    {
        curMoveTime += Clock.Delta;
        if (curMoveTime > aiData.MOVE_TIME || walk.Update() != Walk.Result.Walking) dormCharacter.ChangeAIState(DormAIStateID.Idle);
    }

    public override void OnRoomChanged()
    {
        base.OnRoomChanged();
        // The path was planned for the old layout, so give it up.
        dormCharacter.ChangeAIState(DormAIStateID.Idle);
    }
}

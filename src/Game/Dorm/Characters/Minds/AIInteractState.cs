using Kelto.DormScene.Items;

namespace Kelto.DormScene;

/// <summary>Goes to a piece of furniture and uses it: sits, lies, reads, warms her hands.</summary>
public sealed class AIInteractState(DormCharacter character) : AIBaseState(character)
{
    /// <summary>The longest way to a seat, and how long it takes to get onto it.</summary>
    const float MostSeconds = 20, SitsDown = 0.6f;

    readonly Walk walk = new(character);
    InteractableFurniture? targetFurniture;
    InteractPoint? targetInteractPoint;
    Vector3 seat;
    Stage stage;
    float curMoveTime, curInteractTime, interactTime;
    int curInteractID;
    bool leaveAfterAnim;

    enum Stage { Walks, Turns, Uses }

    public override bool DoBeforeEntering()
    {
        (stage, curMoveTime) = (Stage.Walks, 0);
        if (dormCharacter.CurrentAIStateID == DormAIStateID.Falling && TakePlaceBelow()) return true;
        // Any piece will do, as long as a way leads there.
        var near = interactSystem.interactableList.FindAll(piece => Vector3.Distance(piece.Transform.Position, dormCharacter.Transform.Position) < aiData.MOVE_RADIUS_MAX);
        for (; near.Count > 0; near.Remove(targetFurniture!))
        {
            targetFurniture = near[Chance.Between(0, near.Count)];
            targetInteractPoint = targetFurniture.RegisterInteractPoint(dormCharacter);
            if (targetInteractPoint is not null && walk.Begin(targetInteractPoint.curTriggerPosition)) return true;
            targetFurniture.LeaveInteractPoint(dormCharacter);
        }
        (targetFurniture, targetInteractPoint) = (null, null);
        return false;
    }

    public override void Update()
    {
        if (stage == Stage.Uses) Use();
        else if (stage == Stage.Turns && !dormCharacter.IsSettling) Arrive();
        else if (stage == Stage.Walks) Approach();
    }

    /// <summary>Gets up. If what she sat on has gone, she finds another place to stand.</summary>
    public override void DoBeforeLeaving()
    {
        if (stage == Stage.Uses)
        {
            var floor = CheckLeftPosition() ? targetInteractPoint!.curTriggerPosition : interactSystem.GetNearestPosition(dormCharacter, seat);
            dormCharacter.SetTransform(floor with { Y = 0 }, dormCharacter.Transform.Forward, SitsDown);
        }
        targetFurniture.OrNull()?.LeaveInteractPoint(dormCharacter);
        (targetFurniture, targetInteractPoint) = (null, null);
    }

    public override Vector3 GetStartPosition() => stage == Stage.Uses && CheckLeftPosition() ? targetInteractPoint!.curTriggerPosition : base.GetStartPosition();

    public override void FollowRoom()
    {
        var isThere = targetFurniture != null && interactSystem.interactableList.Contains(targetFurniture);
        if (isThere && stage == Stage.Uses && Vector3.Distance(targetInteractPoint!.Transform.Position, seat) < 0.05f) return;
        dormCharacter.ChangeAIState(DormAIStateID.Idle);
        if (!dormCharacter.IsSettling) dormCharacter.StepAside();
    }

    /// <summary>Whether there is a place on the floor onto which she can get up. If so, it is chosen.</summary>
    public bool CheckLeftPosition() => stage != Stage.Uses || targetFurniture != null && targetFurniture.ChooseTriggerPoint(targetInteractPoint!, dormCharacter);

    /// <summary>The player has put her down right there.</summary>
    bool TakePlaceBelow()
    {
        var (furniture, index) = (aiData.targetFurniture.OrNull(), aiData.targetPointIndex);
        (aiData.targetFurniture, aiData.targetPointIndex) = (null, -1);
        if (furniture?.InteractPointList.ElementAtOrDefault(index) is not { } point || !furniture.OccupyInteractPoint(dormCharacter, point)) return false;
        (targetFurniture, targetInteractPoint) = (furniture, point);
        Arrive();
        return true;
    }

    void Approach()
    {
        curMoveTime += Clock.Delta;
        var result = curMoveTime > MostSeconds ? Walk.Result.Lost : walk.GoOn();
        if (result == Walk.Result.Lost) dormCharacter.ChangeAIState(DormAIStateID.Idle);
        if (result != Walk.Result.Arrived) return;
        stage = Stage.Turns;
        dormCharacter.TurnTo(targetInteractPoint!.Transform.Forward);
    }

    void Arrive()
    {
        stage = Stage.Uses;
        seat = targetInteractPoint!.Transform.Position;
        dormCharacter.SetTransform(seat, targetInteractPoint.Transform.Forward, SitsDown);
        targetFurniture!.ArriveInteractPoint(dormCharacter);
        DecideAndPlayAnimation(isFirstTime: true);
    }

    void Use()
    {
        // Somebody has come, or has left.
        if (curInteractID != targetFurniture!.CurrentInteractID)
        {
            DecideAndPlayAnimation(isFirstTime: true);
            return;
        }
        curInteractTime += Clock.Delta;
        if (curInteractTime < interactTime) return;
        if ((leaveAfterAnim || CheckProbability(aiData.INTERACT_TO_MOVE_PROBABILITY)) && CheckLeftPosition()) dormCharacter.ChangeAIState(DormAIStateID.InteractLeave);
        else DecideAndPlayAnimation(isFirstTime: false);
    }

    void DecideAndPlayAnimation(bool isFirstTime)
    {
        targetFurniture!.PlayAnimationRequest(dormCharacter, isFirstTime);
        curInteractID = targetFurniture.CurrentInteractID;
        curInteractTime = 0;
        interactTime = dormCharacter.GetCurrentAnimStateSetting(out leaveAfterAnim);
    }
}

using Kelto.DormScene.Items;

namespace Kelto.DormScene;

/// <summary>Goes to a piece of furniture and uses it: sits, lies, reads, warms her hands.</summary>
public sealed class AIInteractState(DormCharacter character) : AIBaseState(character)
{
    /// <summary>The longest way to a seat, and how long it takes to sit down and to lie down.</summary>
    const float MostSeconds = 20, SitsDown = 0.6f, LiesDown = 0.9f;

    /// <summary>How far the edge of a bed is from the step before it.</summary>
    const float ToEdge = 0.42f;

    /// <summary>For so many whom she would pass on her way she still takes what she would like better.</summary>
    const float Whim = 1.5f;

    readonly Walk walk = new(character);
    InteractableFurniture? targetFurniture, left;
    InteractPoint? targetInteractPoint;
    Vector3 seat;
    Stage stage;
    float curMoveTime, curInteractTime, interactTime, welcomesIn;
    int curInteractID;
    bool leaveAfterAnim;

    /// <summary>What she was at before she greeted somebody.</summary>
    string interrupted = "";

    enum Stage { Walks, Turns, LiesDown, Uses, GetsUp }

    /// <summary>Whether her feet have left the floor.</summary>
    public bool IsOn => stage > Stage.Turns;

    /// <summary>Away from a bed, or where one looks from a seat.</summary>
    Vector3 Outward => targetInteractPoint!.IsBed ? ((targetInteractPoint.curTriggerPosition - targetInteractPoint.Transform.Position) with { Y = 0 }).Normalized()
        : targetInteractPoint.Facing;

    public override bool DoBeforeEntering()
    {
        (stage, curMoveTime, welcomesIn) = (Stage.Walks, 0, 0);
        if (dormCharacter.CurrentAIStateID == DormAIStateID.Falling && TakePlaceBelow()) return true;
        if (dormCharacter.CurrentAIStateID == DormAIStateID.Present) return GoBack();
        // Any piece will do, as long as a way leads there; rather one that she has to herself, unless she wants company, and where the player sees her.
        var here = dormCharacter.Transform.Position;
        var hasHadEnoughOf = dormCharacter.CurrentAIStateID == DormAIStateID.InteractLeave ? left : null;
        var near = interactSystem.interactableList.FindAll(piece => piece != hasHadEnoughOf && Vector3.Distance(piece.Transform.Position, here) < aiData.MOVE_RADIUS_MAX);
        var quiet = near.FindAll(piece => interactSystem.IsLonely(piece, dormCharacter));
        if (aiData.keepsApart)
        {
            var empty = near.FindAll(static piece => piece.InteractPointList.TrueForAll(static point => !point.inOccupy));
            return SetOut(quiet) || SetOut(empty);
        }
        return !CheckProbability(aiData.COMPANY_PROBABILITY) && SetOut(quiet) || SetOut(near) || SetOut(near, mindsIdle: false);
    }

    public override void Update()
    {
        if (stage == Stage.Walks) Approach();
        else if (stage == Stage.Uses) Use();
        else if (!dormCharacter.IsSettling) GoOn();
    }

    /// <summary>Gets up. If what she sat on has gone, she finds another place to stand.</summary>
    public override void DoBeforeLeaving()
    {
        if (IsOn)
        {
            var floor = CheckLeftPosition() ? targetInteractPoint!.curTriggerPosition : interactSystem.GetNearestPosition(dormCharacter, seat);
            dormCharacter.SetTransform(floor with { Y = 0 }, dormCharacter.Transform.Forward, SitsDown);
        }
        targetFurniture.OrNull()?.LeaveInteractPoint(dormCharacter);
        (left, targetFurniture, targetInteractPoint) = (targetFurniture, null, null);
    }

    public override Vector3 GetStartPosition() => IsOn && CheckLeftPosition() ? targetInteractPoint!.curTriggerPosition : base.GetStartPosition();

    public override void FollowRoom()
    {
        var isThere = targetFurniture != null && interactSystem.interactableList.Contains(targetFurniture);
        if (isThere && IsOn && Vector3.Distance(targetInteractPoint!.Transform.Position, seat) < 0.05f) return;
        dormCharacter.ChangeAIState(DormAIStateID.Idle);
        if (!dormCharacter.IsSettling) dormCharacter.StepAside();
    }

    /// <summary>She has come long ago.</summary>
    public void BeThere()
    {
        Arrive();
        dormCharacter.SetTransform(seat, targetInteractPoint!.Facing);
        dormCharacter.BeInPose();
    }

    /// <summary>The player has come in: she looks up from what she is at and greets her, unless she would have to dress for it.</summary>
    public void Welcome() => welcomesIn = dormCharacter.IsInRobe ? 0 : Chance.Between(1.5f, 4f);

    /// <summary>Whether she can get up for the player.</summary>
    public bool HasWayOff => !IsOn || targetInteractPoint!.HasWayOff;

    /// <summary>Whether there is a place on the floor onto which she can get up. If so, it is chosen.</summary>
    bool CheckLeftPosition() => !IsOn || targetFurniture != null && targetFurniture.ChooseTriggerPoint(targetInteractPoint!, dormCharacter);

    /// <summary>To any of them, rather one for which she passes nobody. False where she can get to none.</summary>
    /// <param name="mindsIdle">Nobody who only stands about is right before or behind the place, either.</param>
    bool SetOut(IEnumerable<InteractableFurniture> choices, bool mindsIdle = true)
    {
        foreach (var choice in choices.OrderBy(piece => interactSystem.CountPassed(dormCharacter, piece.Transform.Position) + Chance.Between(0f, Whim)))
        {
            targetFurniture = choice;
            targetInteractPoint = targetFurniture.RegisterInteractPoint(dormCharacter, point => !interactSystem.IsInLine(dormCharacter, point.Transform.Position, mindsIdle));
            if (targetInteractPoint is not null && walk.Begin(targetInteractPoint.curTriggerPosition)) return true;
            targetFurniture.LeaveInteractPoint(dormCharacter);
        }
        (targetFurniture, targetInteractPoint) = (null, null);
        return false;
    }

    /// <summary>The player has put her down right there.</summary>
    bool TakePlaceBelow()
    {
        var (piece, index) = (aiData.targetFurniture, aiData.targetPointIndex);
        (aiData.targetFurniture, aiData.targetPointIndex) = (null, -1);
        if (!interactSystem.CanSit(dormCharacter, piece, index)) return false;
        (targetFurniture, targetInteractPoint) = (piece, piece!.InteractPointList[index]);
        targetInteractPoint.User = dormCharacter;
        Arrive();
        return true;
    }

    /// <summary>To where she was when the player came up to her.</summary>
    bool GoBack()
    {
        var piece = aiData.returnFurniture.OrNull();
        if (piece?.InteractPointList.ElementAtOrDefault(aiData.returnPointIndex) is not { } point || !piece.OccupyInteractPoint(dormCharacter, point)) return false;
        (targetFurniture, targetInteractPoint) = (piece, point);
        if (walk.Begin(point.curTriggerPosition)) return true;
        piece.LeaveInteractPoint(dormCharacter);
        return false;
    }

    void Approach()
    {
        curMoveTime += Clock.Delta;
        var result = curMoveTime > MostSeconds ? Walk.Result.Lost : walk.GoOn();
        if (result == Walk.Result.Lost) dormCharacter.ChangeAIState(DormAIStateID.Idle);
        if (result != Walk.Result.Arrived) return;
        stage = Stage.Turns;
        dormCharacter.TurnTo(Outward);
    }

    void GoOn()
    {
        if (stage == Stage.GetsUp) dormCharacter.ChangeAIState(DormAIStateID.InteractLeave);
        else if (stage == Stage.Turns && targetInteractPoint!.IsBed) SitOnEdge(Stage.LiesDown, SitsDown);
        else Arrive();
    }

    void SitOnEdge(Stage next, float seconds)
    {
        stage = next;
        seat = targetInteractPoint!.Transform.Position;
        dormCharacter.PlayAnimation("Sit");
        dormCharacter.SetTransform(targetInteractPoint.curTriggerPosition - Outward * ToEdge, Outward, seconds);
    }

    void Arrive()
    {
        stage = Stage.Uses;
        seat = targetInteractPoint!.Transform.Position;
        dormCharacter.SetTransform(seat, targetInteractPoint.Transform.Forward, targetInteractPoint.IsBed ? LiesDown : SitsDown);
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
        if (welcomesIn > 0 && (welcomesIn -= Clock.Delta) <= 0)
        {
            interrupted = dormCharacter.Movement;
            interactTime = curInteractTime + dormCharacter.Greet(Camera.Main!.Transform);
        }
        if (curInteractTime < interactTime) return;
        if (interrupted != "")
        {
            dormCharacter.PlayAnimation(interrupted);
            StayAtIt();
            return;
        }
        if (!leaveAfterAnim && !CheckProbability(aiData.INTERACT_TO_MOVE_PROBABILITY) || !CheckLeftPosition())
            StayOn();
        else if (targetInteractPoint!.IsBed) SitOnEdge(Stage.GetsUp, LiesDown);
        else dormCharacter.ChangeAIState(DormAIStateID.InteractLeave);
    }

    void StayOn()
    {
        DecideAndPlayAnimation(isFirstTime: false);
        if (CheckProbability(aiData.INTERACT_TALK_PROBABILITY) && !dormCharacter.IsPlayingAnimation("Lie"))
            Core.GetSystem<DormTalkSystem>()!.RandomTalk(dormCharacter, TalkLineRelationShip.General, TalkLineState.Stand, aiData.TALKBUBBLE_SHOWTIME);
    }

    void DecideAndPlayAnimation(bool isFirstTime)
    {
        targetFurniture!.PlayAnimationRequest(dormCharacter, isFirstTime);
        curInteractID = targetFurniture.CurrentInteractID;
        StayAtIt();
    }

    void StayAtIt()
    {
        (curInteractTime, interrupted) = (0, "");
        interactTime = dormCharacter.GetCurrentAnimStateSetting(out leaveAfterAnim);
    }
}

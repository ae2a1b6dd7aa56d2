using Kelto.DormScene.Items;

namespace Kelto.DormScene;

/// <summary>The character walks to furniture and uses it.</summary>
public sealed class AIInteractState(DormCharacter character) : AIBaseState(character)
{
    /// <summary>Maximum time to walk to the furniture, in seconds.</summary>
    const float MaxWalkTime = 20;

    /// <summary>Time to sit down or get up, in seconds.</summary>
    const float SitDuration = 0.6f;

    /// <summary>Time to lie down or sit up, in seconds.</summary>
    const float LieDuration = 0.9f;

    /// <summary>Distance between the edge of a bed and the position in front of it, in world units.</summary>
    const float BedEdgeDistance = 0.42f;

    /// <summary>
    /// A character prefers furniture with few other characters on the way. A random value up to this maximum is added to their number, so that the character
    /// does not always select the same furniture.
    /// </summary>
    const float MaxRandomCost = 1.5f;

    readonly Walk walk = new(character);
    InteractableFurniture? targetFurniture, previousFurniture;
    InteractPoint? targetInteractPoint;
    Vector3 seat;
    Stage stage;
    float curMoveTime, curInteractTime, interactTime, greetingDelay;
    int curInteractID;
    bool leaveAfterAnim;

    /// <summary>Name of the animation that the character has interrupted for a greeting; empty if there is none.</summary>
    string interrupted = "";

    enum Stage { Walking, Turning, LyingDown, Using, GettingUp }

    /// <summary>True if the character has left the floor and is on the furniture.</summary>
    public bool IsUsing => stage > Stage.Turning;

    /// <summary>For a bed: direction from the bed to the position on the floor next to it. For a seat: direction in which the character looks.</summary>
    Vector3 EdgeDirection => targetInteractPoint!.IsBed ? ((targetInteractPoint.curTriggerPosition - targetInteractPoint.Transform.Position) with { Y = 0 }).Normalized()
        : targetInteractPoint.Facing;

    public override bool DoBeforeEntering()
    {
        (stage, curMoveTime, greetingDelay) = (Stage.Walking, 0, 0);
        if (dormCharacter.CurrentAIStateID == DormAIStateID.Falling && UseSeatBelow()) return true;
        if (dormCharacter.CurrentAIStateID == DormAIStateID.Present) return ReturnToSeat();
        // A character that does not seek company prefers furniture that no other character uses.
        var position = dormCharacter.Transform.Position;
        var lastFurniture = dormCharacter.CurrentAIStateID == DormAIStateID.InteractLeave ? previousFurniture : null;
        var nearby = interactSystem.interactableList.FindAll(furniture => furniture != lastFurniture && Vector3.Distance(furniture.Transform.Position, position) < aiData.MOVE_RADIUS_MAX);
        var unused = nearby.FindAll(furniture => interactSystem.IsAloneAt(furniture, dormCharacter));
        if (aiData.usesFreeFurnitureOnly)
        {
            var empty = nearby.FindAll(static furniture => furniture.InteractPointList.TrueForAll(static point => !point.inOccupy));
            return TryWalkTo(unused) || TryWalkTo(empty);
        }
        return !CheckProbability(aiData.COMPANY_PROBABILITY) && TryWalkTo(unused) || TryWalkTo(nearby) || TryWalkTo(nearby, avoidsIdle: false);
    }

    public override void Update()
    {
        if (stage == Stage.Walking) Approach();
        else if (stage == Stage.Using) Use();
        else if (!dormCharacter.IsMoving) NextStage();
    }

    /// <summary>Lets the character get up. If the furniture no longer exists, the character moves to the nearest free position.</summary>
    public override void DoBeforeLeaving()
    {
        if (IsUsing)
        {
            var floor = CheckLeftPosition() ? targetInteractPoint!.curTriggerPosition : interactSystem.GetNearestPosition(dormCharacter, seat);
            dormCharacter.SetTransform(floor with { Y = 0 }, dormCharacter.Transform.Forward, SitDuration);
        }
        targetFurniture.OrNull()?.LeaveInteractPoint(dormCharacter);
        (previousFurniture, targetFurniture, targetInteractPoint) = (targetFurniture, null, null);
    }

    public override Vector3 GetStartPosition() => IsUsing && CheckLeftPosition() ? targetInteractPoint!.curTriggerPosition : base.GetStartPosition();

    public override void OnRoomChanged()
    {
        var isThere = targetFurniture.Exists() && interactSystem.interactableList.Contains(targetFurniture);
        if (isThere && IsUsing && Vector3.Distance(targetInteractPoint!.Transform.Position, seat) < 0.05f) return;
        dormCharacter.ChangeAIState(DormAIStateID.Idle);
        if (!dormCharacter.IsMoving) dormCharacter.MoveToFreePosition();
    }

    /// <summary>Puts the character on its seat at once, in the middle of an animation.</summary>
    public void ArriveAtOnce()
    {
        Arrive();
        dormCharacter.SetTransform(seat, targetInteractPoint!.Facing);
        dormCharacter.StartInPose();
    }

    /// <summary>Greets the player after a short delay, unless the character is in its bathrobe and would have to change its clothes.</summary>
    public void GreetPlayer() => greetingDelay = dormCharacter.IsInRobe ? 0 : Chance.Between(1.5f, 4f);

    /// <summary>True if the character can get up now.</summary>
    public bool CanLeave => !IsUsing || targetInteractPoint!.CanLeave;

    /// <summary>Returns true if the character can get up, and selects the position on the floor.</summary>
    bool CheckLeftPosition() => !IsUsing || targetFurniture.Exists() && targetFurniture.ChooseTriggerPoint(targetInteractPoint!, dormCharacter);

    /// <summary>
    /// Reserves furniture and starts to walk there. Furniture without other characters on the way is preferred. Returns false if the character cannot reach any
    /// of it.
    /// </summary>
    /// <param name="avoidsIdle">True to avoid seats where this character and a standing character would hide each other from the player.</param>
    bool TryWalkTo(IEnumerable<InteractableFurniture> choices, bool avoidsIdle = true)
    {
        foreach (var choice in choices.OrderBy(furniture => interactSystem.CountPassed(dormCharacter, furniture.Transform.Position) + Chance.Between(0f, MaxRandomCost)))
        {
            targetFurniture = choice;
            targetInteractPoint = targetFurniture.RegisterInteractPoint(dormCharacter, point => !interactSystem.WouldHide(dormCharacter, point.Transform.Position, avoidsIdle));
            if (targetInteractPoint is not null && walk.Begin(targetInteractPoint.curTriggerPosition)) return true;
            targetFurniture.LeaveInteractPoint(dormCharacter);
        }
        (targetFurniture, targetInteractPoint) = (null, null);
        return false;
    }

    /// <summary>Uses the seat on which the player has dropped the character. Returns false if there is none.</summary>
    bool UseSeatBelow()
    {
        var (furniture, index) = (aiData.targetFurniture, aiData.targetPointIndex);
        (aiData.targetFurniture, aiData.targetPointIndex) = (null, -1);
        if (!interactSystem.CanSit(dormCharacter, furniture, index)) return false;
        (targetFurniture, targetInteractPoint) = (furniture, furniture!.InteractPointList[index]);
        targetInteractPoint.User = dormCharacter;
        Arrive();
        return true;
    }

    /// <summary>Returns to the furniture that the character used before the player opened its close view. Returns false if that is not possible.</summary>
    bool ReturnToSeat()
    {
        var furniture = aiData.returnFurniture.OrNull();
        if (furniture?.InteractPointList.ElementAtOrDefault(aiData.returnPointIndex) is not { } point || !furniture.OccupyInteractPoint(dormCharacter, point)) return false;
        (targetFurniture, targetInteractPoint) = (furniture, point);
        if (walk.Begin(point.curTriggerPosition)) return true;
        furniture.LeaveInteractPoint(dormCharacter);
        return false;
    }

    void Approach()
    {
        curMoveTime += Clock.Delta;
        var result = curMoveTime > MaxWalkTime ? Walk.Result.Failed : walk.Update();
        if (result == Walk.Result.Failed) dormCharacter.ChangeAIState(DormAIStateID.Idle);
        if (result != Walk.Result.Arrived) return;
        stage = Stage.Turning;
        dormCharacter.TurnTo(EdgeDirection);
    }

    void NextStage()
    {
        if (stage == Stage.GettingUp) dormCharacter.ChangeAIState(DormAIStateID.InteractLeave);
        else if (stage == Stage.Turning && targetInteractPoint!.IsBed) SitOnEdge(Stage.LyingDown, SitDuration);
        else Arrive();
    }

    void SitOnEdge(Stage next, float seconds)
    {
        stage = next;
        seat = targetInteractPoint!.Transform.Position;
        dormCharacter.PlayAnimation("Sit");
        dormCharacter.SetTransform(targetInteractPoint.curTriggerPosition - EdgeDirection * BedEdgeDistance, EdgeDirection, seconds);
    }

    void Arrive()
    {
        stage = Stage.Using;
        seat = targetInteractPoint!.Transform.Position;
        dormCharacter.SetTransform(seat, targetInteractPoint.Transform.Forward, targetInteractPoint.IsBed ? LieDuration : SitDuration);
        targetFurniture!.ArriveInteractPoint(dormCharacter);
        DecideAndPlayAnimation(isFirstTime: true);
    }

    void Use()
    {
        // The characters at the furniture have started or ended a shared animation, so this character changes its animation, too.
        if (curInteractID != targetFurniture!.CurrentInteractID)
        {
            DecideAndPlayAnimation(isFirstTime: true);
            return;
        }
        curInteractTime += Clock.Delta;
        if (greetingDelay > 0 && (greetingDelay -= Clock.Delta) <= 0)
        {
            interrupted = dormCharacter.Movement;
            interactTime = curInteractTime + dormCharacter.Greet(Camera.Main!.Transform);
        }
        if (curInteractTime < interactTime) return;
        if (interrupted != "")
        {
            dormCharacter.PlayAnimation(interrupted);
            RestartTimer();
            return;
        }
        if (!leaveAfterAnim && !CheckProbability(aiData.INTERACT_TO_MOVE_PROBABILITY) || !CheckLeftPosition())
            ContinueUsing();
        else if (targetInteractPoint!.IsBed) SitOnEdge(Stage.GettingUp, LieDuration);
        else dormCharacter.ChangeAIState(DormAIStateID.InteractLeave);
    }

    void ContinueUsing()
    {
        DecideAndPlayAnimation(isFirstTime: false);
        if (CheckProbability(aiData.INTERACT_TALK_PROBABILITY) && !dormCharacter.IsPlayingAnimation("Lie"))
            Core.GetSystem<DormTalkSystem>()!.RandomTalk(dormCharacter, TalkLineRelationShip.General, TalkLineState.Stand, aiData.TALKBUBBLE_SHOWTIME);
    }

    void DecideAndPlayAnimation(bool isFirstTime)
    {
        targetFurniture!.PlayAnimationRequest(dormCharacter, isFirstTime);
        curInteractID = targetFurniture.CurrentInteractID;
        RestartTimer();
    }

    void RestartTimer()
    {
        (curInteractTime, interrupted) = (0, "");
        interactTime = dormCharacter.GetCurrentAnimStateSetting(out leaveAfterAnim);
    }
}

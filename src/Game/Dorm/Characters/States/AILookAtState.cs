namespace Kelto.DormScene;

/// <summary>
/// The character turns to another one, greets it if they have not met for a while, or walks there to talk. It also watches a character that the player is
/// holding.
/// </summary>
public sealed class AILookAtState(DormCharacter character) : AIBaseState(character)
{
    /// <summary>Maximum distance to the other character, in world units.</summary>
    const float lookAtRange = 3.5f;

    /// <summary>Maximum rotation of the head before the body turns, too, in degrees.</summary>
    const float lookAtAngle = 45;

    readonly Walk walk = new(character);
    DormCharacter friend = null!;
    float time, lookTime;
    bool mustGreet, isWalking;

    public override Vector3 Goal => isWalking ? walk.Goal : base.Goal;

    public override bool DoBeforeEntering()
    {
        if (FindFriend() is not { } newFriend) return false;
        friend = newFriend;
        (time, lookTime) = (0, Chance.Between(aiData.LOOKAT_TIME_MIN, aiData.LOOKAT_TIME_MAX));
        mustGreet = !interactSystem.IsGrabbingCharacter && (dormCharacter.GreetedBy == friend || dormCharacter.CanGreet(friend));
        isWalking = !mustGreet && TryWalkToFriend();
        if (isWalking) return true;
        dormCharacter.PlayAnimation("Idle");
        dormCharacter.TurnTo(dormCharacter.GetVisibleDirection(friend));
        return true;
    }

    public override void Update()
    {
        var isCarried = interactSystem.IsGrabbingCharacter && friend == interactSystem.BeGrabbingCharacter;
        time += Clock.Delta;
        if (!friend.Exists() || !friend.IsRunning || !isCarried && time > (isWalking ? aiData.MOVE_TIME : lookTime))
        {
            dormCharacter.ChangeAIState(DormAIStateID.Idle);
            return;
        }
        if (isWalking)
        {
            Approach();
            return;
        }
        dormCharacter.LookAt(friend.CharacterHead, 1);
        if (dormCharacter.IsMoving) return;
        if (mustGreet)
        {
            mustGreet = false;
            lookTime = time + dormCharacter.Greet(friend) + 1;
        }
        var direction = dormCharacter.GetVisibleDirection(friend);
        if (dormCharacter.IsPlayingAnimation("Idle") && Angles.AngleBetween(dormCharacter.Transform.Forward, direction) > lookAtAngle)
            dormCharacter.TurnTo(direction);
    }

    public override void DoBeforeLeaving() => dormCharacter.LeaveChat();

    public override void OnRoomChanged()
    {
        base.OnRoomChanged();
        if (isWalking) dormCharacter.ChangeAIState(DormAIStateID.Idle);
    }

    /// <summary>Starts to walk to the other character. Returns false if this character does not want company or if there is no space.</summary>
    bool TryWalkToFriend()
    {
        if (friend is not { CurrentAIStateID: DormAIStateID.Idle, IsDead: false } || !CheckProbability(aiData.COMPANY_PROBABILITY)) return false;
        if (dormCharacter.GetChatPosition(friend) is not { } position) return false;
        if (walk.Begin(position)) return true;
        dormCharacter.LeaveChat();
        return false;
    }

    void Approach()
    {
        if (friend.CurrentAIStateID == DormAIStateID.Idle && walk.Update() is var result and not Walk.Result.Failed)
        {
            if (result == Walk.Result.Walking) return;
            (isWalking, time) = (false, 0);
            dormCharacter.PlayAnimation("Idle");
            dormCharacter.Face(friend, lookTime);
            friend.Face(dormCharacter, lookTime);
            Core.GetSystem<DormTalkSystem>()!.RandomTalk(dormCharacter, TalkLineRelationShip.General, TalkLineState.Stand, aiData.TALKBUBBLE_SHOWTIME);
        }
        else dormCharacter.ChangeAIState(DormAIStateID.Idle);
    }

    DormCharacter? FindFriend()
    {
        if (interactSystem.IsGrabbingCharacter) return interactSystem.BeGrabbingCharacter;
        if (dormCharacter.GreetedBy is { } greeter) return greeter;
        var others = interactSystem.GetOthers(dormCharacter).FindAll(other => Vector3.Distance(other.Transform.Position, dormCharacter.Transform.Position) < lookAtRange);
        return others.Count == 0 ? null : others[Chance.Between(0, others.Count)];
    }
}

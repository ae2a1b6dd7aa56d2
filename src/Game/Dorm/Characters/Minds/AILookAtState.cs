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
    bool greets, walks;

    public override Vector3 Goal => walks ? walk.Goal : base.Goal;

    public override bool DoBeforeEntering()
    {
        if (FindFriend() is not { } found) return false;
        friend = found;
        (time, lookTime) = (0, Chance.Between(aiData.LOOKAT_TIME_MIN, aiData.LOOKAT_TIME_MAX));
        greets = !interactSystem.IsGrabbingCharacter && (dormCharacter.GreetedBy == friend || dormCharacter.IsNewTo(friend));
        walks = !greets && GoesOver();
        if (walks) return true;
        dormCharacter.PlayAnimation("Idle");
        dormCharacter.TurnTo(dormCharacter.WayToSee(friend));
        return true;
    }

    public override void Update()
    {
        var isCarried = interactSystem.IsGrabbingCharacter && friend == interactSystem.BeGrabbingCharacter;
        time += Clock.Delta;
        if (friend == null || !friend.IsRunning || !isCarried && time > (walks ? aiData.MOVE_TIME : lookTime))
        {
            dormCharacter.ChangeAIState(DormAIStateID.Idle);
            return;
        }
        if (walks)
        {
            Approach();
            return;
        }
        dormCharacter.LookAt(friend.CharacterHead, 1);
        if (dormCharacter.IsSettling) return;
        if (greets)
        {
            greets = false;
            lookTime = time + dormCharacter.Greet(friend) + 1;
        }
        var toHer = dormCharacter.WayToSee(friend);
        if (dormCharacter.IsPlayingAnimation("Idle") && Angles.Measure(dormCharacter.Transform.Forward, toHer) > lookAtAngle)
            dormCharacter.TurnTo(toHer);
    }

    public override void DoBeforeLeaving() => dormCharacter.LeaveChat();

    public override void FollowRoom()
    {
        base.FollowRoom();
        if (walks) dormCharacter.ChangeAIState(DormAIStateID.Idle);
    }

    /// <summary>Starts to walk to the other character. Returns false if this character does not want company or if there is no space.</summary>
    bool GoesOver()
    {
        if (friend is not { CurrentAIStateID: DormAIStateID.Idle, IsDead: false } || !CheckProbability(aiData.COMPANY_PROBABILITY)) return false;
        if (dormCharacter.GetChatPosition(friend) is not { } place) return false;
        if (walk.Begin(place)) return true;
        dormCharacter.LeaveChat();
        return false;
    }

    void Approach()
    {
        if (friend.CurrentAIStateID == DormAIStateID.Idle && walk.GoOn() is var result and not Walk.Result.Lost)
        {
            if (result == Walk.Result.Walks) return;
            (walks, time) = (false, 0);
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
        if (dormCharacter.GreetedBy is { } waits) return waits;
        var others = interactSystem.GetOthers(dormCharacter).FindAll(other => Vector3.Distance(other.Transform.Position, dormCharacter.Transform.Position) < lookAtRange);
        return others.Count == 0 ? null : others[Chance.Between(0, others.Count)];
    }
}

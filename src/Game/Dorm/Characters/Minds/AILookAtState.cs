namespace Kelto.DormScene;

/// <summary>Turns toward a companion, greets her if they have not met for a while, and watches whoever is carried about.</summary>
public sealed class AILookAtState(DormCharacter character) : AIBaseState(character)
{
    /// <summary>How far she sees a friend, and how far she turns her head before her body follows.</summary>
    const float lookAtRange = 3.5f, lookAtAngle = 45;

    DormCharacter friend = null!;
    float time, lookTime;
    bool greets;

    public override bool DoBeforeEntering()
    {
        if (FindFriend() is not { } found) return false;
        friend = found;
        (time, lookTime) = (0, Chance.Between(aiData.LOOKAT_TIME_MIN, aiData.LOOKAT_TIME_MAX));
        greets = !interactSystem.IsGrabbingCharacter && (dormCharacter.GreetedBy == friend || dormCharacter.IsNewTo(friend));
        dormCharacter.PlayAnimation("Idle");
        dormCharacter.TurnTo(dormCharacter.WayToSee(friend));
        return true;
    }

    public override void Update()
    {
        var isCarried = interactSystem.IsGrabbingCharacter && friend == interactSystem.BeGrabbingCharacter;
        time += Clock.Delta;
        if (friend == null || !friend.IsRunning || !isCarried && time > lookTime)
        {
            dormCharacter.ChangeAIState(DormAIStateID.Idle);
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
        if (dormCharacter.IsPlayingAnimation("Idle") && Angles.Measure(dormCharacter.Transform.Forward, toHer) > lookAtAngle) dormCharacter.TurnTo(toHer);
    }

    DormCharacter? FindFriend()
    {
        if (interactSystem.IsGrabbingCharacter) return interactSystem.BeGrabbingCharacter;
        if (dormCharacter.GreetedBy is { } waits) return waits;
        var others = interactSystem.GetOthers(dormCharacter).FindAll(other => Vector3.Distance(other.Transform.Position, dormCharacter.Transform.Position) < lookAtRange);
        return others.Count == 0 ? null : others[Chance.Between(0, others.Count)];
    }
}

namespace Kelto.DormScene;

/// <summary>The character stands, plays idle animations, talks, and decides what to do next.</summary>
public sealed class AIIdleState(DormCharacter character) : AIBaseState(character)
{
    float idleTimeLimit, curIdleTime, curIdleAnimTime, greetingDelay;

    /// <summary>True to stay in this state and do nothing.</summary>
    public bool isAlwaysIdle { get; set; }

    static DormTalkSystem Talks => Core.GetSystem<DormTalkSystem>()!;

    /// <summary>True if the player only sees the character's back.</summary>
    bool IsFacingAway => dormCharacter.Transform.Forward.Z > 0;

    public override bool DoBeforeEntering()
    {
        dormCharacter.PlayAnimation(dormCharacter.IsDead ? "DeadStand" : "Idle");
        RestartIdleTimer();
        greetingDelay = 0;
        curIdleAnimTime = IsFacingAway ? 0 : Chance.Between(aiData.IDLE_TIME_THRESHOLD_MIN, aiData.IDLE_TIME_THRESHOLD_MAX);
        return true;
    }

    /// <summary>Greets the player after a short delay.</summary>
    public void GreetPlayer() => greetingDelay = Chance.Between(0.8f, 3f);

    public override void Update()
    {
        if (isAlwaysIdle || dormCharacter.IsMoving) return;
        if (dormCharacter.IsDead)
        {
            dormCharacter.PlayAnimation("DeadStand");
            return;
        }
        // The unit was badly injured and has recovered while the room is open. End the animation for injured units, which never ends by itself.
        if (dormCharacter.Movement == "DeadStand") dormCharacter.PlayAnimation("Idle");
        if (interactSystem.IsGrabbingCharacter || dormCharacter.WantsToGreet())
        {
            if (dormCharacter.ChangeAIState(DormAIStateID.LookAt)) return;
        }
        if (greetingDelay > 0 && (greetingDelay -= Clock.Delta) <= 0) dormCharacter.Greet(Camera.Main!.Transform);
        curIdleTime += Clock.Delta;
        curIdleAnimTime -= Clock.Delta;
        if (!dormCharacter.IsPlayingAnimation("Idle")) return;
        if (curIdleTime >= idleTimeLimit) ChooseActivity();
        else if (curIdleAnimTime <= 0) PlayIdleBehaviour();
    }

    /// <summary>Restarts the idle timer. It is only 1 second if the character hides another one from the player, or is hidden.</summary>
    void RestartIdleTimer()
    {
        var isInLine = interactSystem.WouldHide(dormCharacter, dormCharacter.Transform.Position);
        (curIdleTime, idleTimeLimit) = (0, isInLine ? 1 : Chance.Between(aiData.IDLE_TIME_MIN, aiData.IDLE_TIME_MAX));
    }

    void ChooseActivity()
    {
        RestartIdleTimer();
        if (dormCharacter.HasGuests) return;
        if (interactSystem.IsTrapped(dormCharacter))
        {
            dormCharacter.PlayAnimation("StandShow04", playForce: true);
            Talks.Talk(dormCharacter, aiData.TrappedText, aiData.TALKBUBBLE_SHOWTIME);
            return;
        }
        if (interactSystem.WouldHide(dormCharacter, dormCharacter.Transform.Position) && dormCharacter.ChangeAIState(DormAIStateID.Move)) return;
        if (Try(aiData.IDLE_TO_INTERACT_PROBABILITY, DormAIStateID.Interact) || Try(aiData.IDLE_TO_MOVE_PROBABILITY, DormAIStateID.Move)) return;
        Try(aiData.IDLE_TO_LOOKAT_PROBABILITY, DormAIStateID.LookAt);

        bool Try(float probability, DormAIStateID next) => CheckProbability(probability) && dormCharacter.ChangeAIState(next);
    }

    void PlayIdleBehaviour()
    {
        curIdleAnimTime = Chance.Between(aiData.IDLE_TIME_THRESHOLD_MIN, aiData.IDLE_TIME_THRESHOLD_MAX);
        if (IsFacingAway) dormCharacter.TurnTo(new Vector3(Chance.Between(-1f, 1f), 0, -1));
        else if (CheckProbability(aiData.IDLE_TALK_PROBABILITY))
            Talks.RandomTalk(dormCharacter, TalkLineRelationShip.General, TalkLineState.Stand, aiData.TALKBUBBLE_SHOWTIME);
        else if (CheckProbability(aiData.IDLE_ANIM_PROBABILITY))
        {
            dormCharacter.PlayAnimation($"StandShow{Chance.Between(1, dormCharacter.FindSeriesAnimStateCount("StandShow") + 1):00}", playForce: true);
            Talks.RandomTalk(dormCharacter, TalkLineRelationShip.General, TalkLineState.StandShow, aiData.TALKBUBBLE_SHOWTIME);
        }
    }
}

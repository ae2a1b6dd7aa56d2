using System.Collections;

namespace Kelto.BattleScene;

// Blows, their answers, and how what they have done is handed on when it is seen.
public abstract partial class IMovement
{
    /// <summary>So long after a blow one still sees the way that the weapon takes.</summary>
    const float FollowThrough = 0.17f;

    const float ParryTime = 0.4f;

    /// <summary>The actions, hits and effects that have been seen.</summary>
    readonly HashSet<object> handedOn = [];

    Action<ProcessedData> OnDamaged = static _ => { };
    Routine? answer;
    bool isAnswerFelt;

    /// <summary>Somebody in her way has stopped her.</summary>
    protected bool IsIntercepted { get; private set; }

    /// <summary>Lets all hits of an action count at once.</summary>
    public void ShowDamageText(AttackAction action) => HandOn(action, action.damageActions);

    /// <summary>Strikes, and goes on once the movement has ended. If the target answers, that is seen as well.</summary>
    protected IEnumerator Strike(AttackAction action, string state)
    {
        BeginStrike(action, state);
        yield return Wait.Seconds(GetAnimatorStateLength(state));
    }

    /// <summary>Begins a strike, whose hits are felt and count as its movement says.</summary>
    /// <param name="isLast">If not, another one follows with which they count.</param>
    protected void BeginStrike(AttackAction action, string state, bool isLast = true)
    {
        var felt = Bind(Owner, action, state);
        if (!isLast)
        {
            Facing(action.underer);
            Model.SetTrigger(state);
            return;
        }
        var isAnswered = action.counterAttackType == CounterAttackType.CounterAttack;
        if (isAnswered) answer = Start(Counter(action, counterAttackInfo!.attackInfo == CounterAttackHitFirst.Character ? felt : 0));
        Facing(action.underer);
        var hits = action.FindUndererDamageAction();
        // She has not got as far as striking.
        if (hits.Count == 0 && Owner.IsDead) return;

        if (!isAnswered && hits.Find(hit => hit.underer == action.underer) is { isMiss: true })
            PlayAt(action.underer, action.underer.Position, "Dodge_01");
        Owner.Appearance.Speak(TalkLineState.Attack, "cry");
        Model.SetTrigger(state);
        Start(HandOnLater([.. hits, .. action.FindBuffAction()]));

        IEnumerator HandOnLater(List<DamageAction> done)
        {
            // The picture of a great blow tells at once what all of it has done.
            for (var left = felt; left > 0 && !Impact.IsGreat; left -= Clock.Delta) yield return null;
            HandOn(action, done);
            if (action.moveBackAction is not { } thrown) yield break;
            Camera?.StartThrowMovement(action.underer, thrown.undererPos);
            yield return MoveUpMoveBack(action, thrown);
        }
    }

    /// <summary>Whoever answers an attack strikes back, from where she stands.</summary>
    protected IEnumerator Counter(AttackAction action, float delay = 0)
    {
        yield return Wait.Seconds(delay);
        var unit = action.Intercepter ?? action.underer;
        var felt = Bind(unit, action, "Counter");
        Facing(unit);
        unit.Appearance.Rally();
        unit.model?.PlayAnimation("Counter");
        var sparks = ObjectPooling.CreateParticle(Strokes.Parry);
        unit.model?.SetEffectTransform(BodyParts.RightWeapon, sparks?.Transform, false);
        Tools.SetParticleLiftTime(sparks, ParryTime);
        AudioController.Instance?.PlaySE("block", unit.Position).Forget();
        yield return Wait.Seconds(felt);
        isAnswerFelt = true;
        HandOn(action, action.FindCounterAtkDamageAction());
        yield return Wait.Seconds(Length(unit, "Counter") - felt);
        if (!unit.IsDead) SetStandType(unit, unit.Position, false);
    }

    /// <summary>Whether she has come to where somebody stops her, who then strikes at once.</summary>
    protected bool Intercept(int line, int point)
    {
        if (counterAttackInfo is not { isTrigger: true, counterAttackType: CounterAttackType.Intercept } stop || (line, point).CompareTo((stop.routeKey, stop.routeValue)) < 0)
            return false;
        if (!IsIntercepted) answer = Start(Counter(firstAttackAction));
        return IsIntercepted = true;
    }

    /// <summary>Waits until she has felt the answer to her attack.</summary>
    protected Wait Answered() => Wait.Until(() => isAnswerFelt || answer is not { IsRunning: true });

    /// <summary>Lets the player strike acupoints before the blow falls, if she may.</summary>
    protected IEnumerator AcupointHandle(AttackAction action)
    {
        if (!action.acupoint || !Owner.Fight.Rules.IsWaiting || Core.GetUI<ClickPointUI>() is not { } game) yield break;
        yield return game.Play(Owner, action.underer);
        Core.GetSystem<BattleStatisticsSystem>()?.AddAcupoint();
        Owner.Fight.Acupoint(game.ClickedCount, game.ClickCount);
    }

    /// <summary>Lets a strike know what it does.</summary>
    /// <returns>When all of it has been felt.</returns>
    float Bind(Character striker, AttackAction action, string state)
    {
        if (striker.model?.Animator?.GetAttackMotionBehaviour(state) is not { Main.hitKeys: [var first, ..] } motion) return 0;
        motion.AttackAction = action;
        var (passing, still) = (striker.model.Animator.TimeOf(state, "pass"), striker.model.Animator.TimeOf(state, "still"));
        if (striker.Appearance.Movement is { } movement) Start(Swing(movement.Strokes, passing ?? MathF.Max(first.time - movement.Strokes.SwingTime, 0)));
        return motion.Main.GetDamageTextDelayTime();

        IEnumerator Swing(Strokes strokes, float begun)
        {
            yield return Wait.Seconds(begun);
            AudioController.Instance?.PlaySE(strokes.Swing, striker.Position);
            try
            {
                strokes.BeginSwing(striker.IsUseUlt || action.HitsOf(striker).Exists(static hit => hit.isCri));
                yield return Wait.Seconds((still ?? motion.Main.hitKeys[^1].time + FollowThrough) - begun);
            }
            finally
            {
                strokes.EndSwing();
            }
        }
    }

    /// <summary>Lets hits count, each once; with the last of them the action is over.</summary>
    void HandOn(AttackAction action, List<DamageAction> hits)
    {
        if (handedOn.Add(action.attackBeforeUtilities)) Battle?.RunUtilityActing(action.attackBeforeUtilities);
        foreach (var hit in hits.Where(handedOn.Add).ToArray())
        {
            if (!hit.isFriendBuff) Show(action, hit);
            Battle?.RunUtilityActing(hit.demageUtilities);
        }
        var isOver = action.damageActions.TrueForAll(handedOn.Contains) && (action.moveBackAction is not { } thrown || handedOn.Contains(thrown));
        if (!isOver || !handedOn.Add(action)) return;
        // After the last blow, one looks at whoever falls.
        if (Battle is { IsDecided: false }) Battle.RunUtilityActing(action.attackAfterUtilities);
        Battle?.RunDeadActing(action.deadCharacters);
    }

    void End(AttackAction action)
    {
        if (action.moveBackAction is { } thrown) HandOn(thrown);
        HandOn(action, action.damageActions);
    }

    /// <summary>Whoever is thrown against something is hurt once more, and with her those whom she meets.</summary>
    void HandOn(MoveBackAction thrown)
    {
        if (!handedOn.Add(thrown)) return;
        foreach (var hit in thrown.damageActions)
        {
            OnDamaged(new ProcessedData(hit.underer!, hit.damage, isMoveBackHit: true));
            hit.underer!.Appearance.OnHurt();
        }
    }

    void Show(AttackAction action, DamageAction hit)
    {
        var isDodged = hit.isMiss && action.counterAttackType != CounterAttackType.CounterAttack;
        // It is said where the answer strikes, not of the blow that it answers.
        var answer = hit.underer == action.attacker ? action.counterAttackType : CounterAttackType.NotSet;
        OnDamaged(new ProcessedData(hit.underer!, hit.damage, isDodged, hit.isCri, hit.conflict, answer));
        if (isDodged) Start(DodgeAnimation(hit.underer!));
        // The light of an ultimate is round those who fight, not before them.
        if (hit.isCri && !action.attacker.IsUseUlt) SystemUI.GetInstance()?.FlashScreen(Color.White);
    }

    IEnumerator DodgeAnimation(Character underer)
    {
        AudioController.Instance?.PlaySE("dodge", underer.Position).Forget();
        yield return Wait.Seconds(PlayAt(underer, underer.Position, "Dodge_02"));
        SetStandType(underer, underer.Position, false);
    }
}

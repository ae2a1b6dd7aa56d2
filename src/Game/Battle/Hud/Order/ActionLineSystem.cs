namespace Kelto.BattleScene;

/// <summary>Shows the order of the turns as the rules have it, and lets the player change it with an ultimate.</summary>
public sealed partial class ActionLineSystem(Fight fight) : IGameSystem
{
    const float TalkSeconds = 2.5f;

    Character? m_nowActionCharacter;

    /// <summary>From the moment at which an action begins until the next one can be chosen. An ultimate has to wait for that.</summary>
    public bool isActing { get; private set; } = true;

    public bool IsMoving => Bar.m_isBusy;

    static ActionLineUI Bar => Core.GetUI<ActionLineUI>()!;

    static FunctionUI Commands => Core.GetUI<FunctionUI>()!;

    static ElementsUI Wheel => Core.GetUI<ElementsUI>()!;

    static BattleManager Battle => BattleManager.GetInstance()!;

    public async Task Initialize()
    {
        arrow = (await AddressableTools.LoadAssetAsync<SceneObject>("3DArrow.prefab"))?.Copy();
        EnableArrow(false);
    }

    public void Release() => arrow.OrNull()?.Destroy();

    /// <summary>A wave has been set up.</summary>
    public void ResetNowCharacter()
    {
        m_nowActionCharacter = null;
        Bar.CloseNowActionUI();
        fight.Characters.OrderingList.ForEach(AddCharacter);
        Bar.SortActionSquares(fight.Characters.OrderingList);
        Bar.ResetWeightChange();
        Bar.ShowOpening();
        Core.GetUI<HpUI>()!.Show(true);
    }

    /// <summary>Somebody was called up in the middle of a turn.</summary>
    public void OnArrived()
    {
        var arrived = fight.Characters.OrderingList.FindAll(static unit => !unit.IsDead && unit.Appearance.actionSquare == null);
        if (arrived.Count == 0) return;
        arrived.ForEach(AddCharacter);
        arrived.ForEach(static unit => unit.IsWeightChange = true);
        UpdateOrder();
    }

    public void RoundStartComputeEvent(bool i_isGameOver)
    {
        var previous = m_nowActionCharacter;
        m_nowActionCharacter = fight.nowActionCharacter;
        Core.GetUI<BattleInfoUI>()!.UpdateCharacterDataOnRoundOver(m_nowActionCharacter);
        Bar.CloseSkillTalk();
        // Somebody may have been called up when all seemed to be over.
        Commands.Show(false);
        foreach (var unit in fight.Characters.OrderingList)
        {
            unit.Appearance.actionSquare.OrNull()?.UpdateUltSkillUI();
            unit.Appearance.hpObject.OrNull()?.SetBuffs();
        }
        // Both sides may have fallen at once.
        if (m_nowActionCharacter is not { } actor)
        {
            Bar.SetInsertIconVisibility(false);
            return;
        }
        if (actor == previous) UpdateActionCharacterData();
        else Bar.ImageMoveRight(previous is not null, UpdateActionCharacterData);
        if (actor.Faction == Faction.Sabrel) AudioController.Instance?.PlaySE("turn_start").Forget();
        Bar.SortActionSquares(fight.Characters.OrderingList);
        Bar.AllActionSquareMoveNext(actor);
        if (!i_isGameOver) SetInsertIcon(actor);
    }

    /// <summary>Whose turn it is can choose, for the first time or anew.</summary>
    public void RoundStartOverEvent()
    {
        isActing = false;
        Battle.ExecuteHpFillAmountUpdate();
        ClearTargets();
        Battle.battleOutline.RemoveTargetByType(BattleOutLineType.Turn);
        if (m_nowActionCharacter is not { } actor) return;
        arrow.OrNull()?.Transform.Position = actor.Position;
        SetArrowForward(actor.Forward);
        EnableArrow(actor.Faction == Faction.Sabrel && !Battle.SBAI);
        CheckAndSetButtonVisibilities(actor);
        Commands.ShowNowPointer(actor);
        Core.GetUI<BossUI>()!.SetupBossUI(actor);
        if (actor.Faction != Faction.Sabrel || Battle.SBAI) return;
        // The player may have taken over from the computer after it had called out an ultimate.
        if (!actor.IsUseUlt) Bar.CloseSkillTalk();
        Battle.battleOutline.AddTarget(actor.Appearance.SceneObject, BattleOutLineType.Turn);
        Wheel.ShowElement(actor, null);
        Wheel.Show(true);
    }

    /// <summary>The player or the computer has chosen, and the action begins.</summary>
    public void AttackedActionEvent()
    {
        isActing = true;
        // What the computer has chosen is seen until it is over.
        if (!Battle.IsLedByComputer) ClearTargets();
        foreach (var unit in fight.Characters.OrderingList) unit.Appearance.SetCharacterRangeVisible(false);
        EnableArrow(false);
        Battle.battleOutline.RemoveTargetByType(BattleOutLineType.Turn);
        Bar.SetInsertIconVisibility(false);
        Commands.HideButtons();
        Commands.HideNowPointer();
        Wheel.Hide(false);
    }

    /// <summary>Prepares the panels for an action that is shown now. Only the units that it hits keep their health bars.</summary>
    public void CharacterActingEvent()
    {
        Core.GetUI<BattleInfoUI>()!.HideCanvas();
        Commands.HideTargetPointer();
        Wheel.ResetElementConflictArrow();
        Core.GetUI<HpUI>()!.Fighters = [.. fight.Rules.roundAction.attackActions.SelectMany(WhomItStrikes)];
        // The ultimate that she has called out is seen now.
        Bar.CloseSkillTalk_Scale();
        if (fight.Rules.roundAction.attackActions is not [{ } action, ..] || fight.nowActionCharacter is not { IsUseUlt: false } actor) return;
        Bar.CloseSkillTalk();
        if (action.IsWeaponSkill && action.attacker == actor && actor.WeaponSkill is { } skill)
            Bar.OpenWeaponSkillTalk($"{skill.Name}!", TalkSeconds);
        if (fight.CounterAttacks.counterAttackInfo is { isTrigger: true, enemy: { } enemy } answer)
            SetTacticsIcon(enemy, answer.counterAttackType, 0);
    }

    public void RoundOverEvent()
    {
        Core.GetUI<HpUI>()!.Fighters = null;
        AttackedActionEvent();
        ClearTargets();
        UpdateOrder();
    }

    public void OnGameOver()
    {
        AttackedActionEvent();
        ClearTargets();
        m_nowActionCharacter = null;
        Core.GetUI<BattleInfoUI>()!.HideCanvas();
        // Nothing lies over how it ends.
        foreach (var panel in (IUserInterface?[])[Commands, Bar, Wheel, Core.GetUI<HpUI>(), Core.GetUI<BossUI>(), Core.GetUI<FormationUI>(), Core.GetUI<OptionUI>()])
            panel?.Hide(false);
    }

    public void OnDamaged(Character unit)
    {
        // What she called out would lie over what the answer did to her.
        if (unit == m_nowActionCharacter) Bar.CloseSkillTalk();
        if (!unit.IsDead) unit.Appearance.ShockActionSquare();
    }

    /// <summary>She is seen to fall.</summary>
    public void OnCharacterDeath(Character unit)
    {
        if (unit.Appearance.actionSquare.OrNull() is { } square) Bar.Disappear(square, Refresh);
        else Refresh();

        void Refresh()
        {
            if (!Bar.IsAnyActionSquareDisappearing()) UpdateOrder();
        }
    }

    public void OnToggleSbAi()
    {
        if (!isActing && m_nowActionCharacter is { } actor)
        {
            CheckAndSetButtonVisibilities(actor);
            if (Battle.SBAI) CallOut(actor);
        }
        foreach (var unit in fight.Characters.SabrelAliveList)
        {
            unit.Appearance.actionSquare.OrNull()?.UpdateUltSkillUI();
            Bar.Refresh(unit);
        }
    }

    void AddCharacter(Character unit)
    {
        Core.GetUI<HpUI>()!.CreateHpObjectForCharacter(unit);
        if (unit.Appearance.actionSquare == null) Bar.AddActionSquare(unit, LookUp, OnDragingToUseUltimateSkill);
    }

    void UpdateOrder()
    {
        Bar.SortActionSquares(fight.Characters.OrderingList);
        Bar.SquareOrderChangeMove();
    }

    void SetInsertIcon(Character unit)
    {
        // After its turn, a unit waits for its whole weight. What is left of its last wait does not count, even if an ultimate has cut that wait short.
        Bar.SetInsertIcon(fight.Characters.GetPredictedOrder(unit, unit.Attr.Weight - unit.Attr.CurrentWeight), unit);
        Bar.SetInsertIconVisibility(true);
    }

    void UpdateActionCharacterData()
    {
        if (m_nowActionCharacter is not { } actor) return;
        Bar.OpenNowActionUI(actor);
        CallOut(actor);
    }

    static IEnumerable<Character> WhomItStrikes(AttackAction action)
    {
        var hits = action.damageActions.Where(hit => !hit.isFriendBuff || action.attacker.IsUseUlt);
        return hits.Select(static hit => hit.underer!).Append(action.underer);
    }

    static void CheckAndSetButtonVisibilities(Character unit)
    {
        var isChosenFor = !Battle.SBAI && unit.Faction == Faction.Sabrel;
        Commands.SetUltSkillButton(isChosenFor && unit.Fight.CanUseUltimate(unit));
        // Whoever fears all whom her ultimate could reach must not be stuck with it.
        Commands.SetStandbyButton(isChosenFor && (!unit.IsUseUlt || !Battle.HasAim));
    }
}

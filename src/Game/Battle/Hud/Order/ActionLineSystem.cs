namespace Kelto.BattleScene;

/// <summary>Updates the panels during a turn: turn order, portraits, buttons, health bars and forecasts.</summary>
public sealed partial class ActionLineSystem(Fight fight) : IGameSystem
{
    const float TalkSeconds = 2.5f;

    Character? m_nowActionCharacter;

    /// <summary>
    /// True from the start of an action until the next unit can select a target. An ultimate that the player starts meanwhile is the next action.
    /// </summary>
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

    /// <summary>Prepares the panels for a new wave.</summary>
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

    /// <summary>Adds units to the turn order that a status effect has summoned during a turn.</summary>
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
        // Show the buttons again. They may be hidden, because the wave seemed to be over before the summoned units arrived.
        Commands.Show(false);
        foreach (var unit in fight.Characters.OrderingList)
        {
            unit.Appearance.actionSquare.OrNull()?.UpdateUltSkillUI();
            unit.Appearance.hpObject.OrNull()?.SetBuffs();
        }
        // There is no current unit if both sides were defeated at once.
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

    /// <summary>Prepares the panels for the selection of a target. It can be called several times in a turn.</summary>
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
        // Hide the name of an ultimate that the computer may have announced before the player took over.
        if (!actor.IsUseUlt) Bar.CloseSkillTalk();
        Battle.battleOutline.AddTarget(actor.Appearance.SceneObject, BattleOutLineType.Turn);
        Wheel.ShowElement(actor, null);
        Wheel.Show(true);
    }

    /// <summary>Prepares the panels when an action begins.</summary>
    public void AttackedActionEvent()
    {
        isActing = true;
        // Keep the mark of a target that the computer has selected until the end of the action.
        if (!Battle.IsComputerTurn) ClearTargets();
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
        // Hide the name of the ultimate, because the ultimate itself is shown now.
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
        // Hide all panels, because they would cover the end of the battle.
        foreach (var panel in (IUserInterface?[])[Commands, Bar, Wheel, Core.GetUI<HpUI>(), Core.GetUI<BossUI>(), Core.GetUI<FormationUI>(), Core.GetUI<OptionUI>()])
            panel?.Hide(false);
    }

    public void OnDamaged(Character unit)
    {
        // Close the bubble with the name of the skill, because it would cover the effect of the counter-attack.
        if (unit == m_nowActionCharacter) Bar.CloseSkillTalk();
        if (!unit.IsDead) unit.Appearance.ShockActionSquare();
    }

    /// <summary>Removes a unit from the turn order when its defeat is shown.</summary>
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
        // After this turn, the unit waits for its full weight. Subtract the rest of its current waiting time, which remains if an ultimate has ended that time
        // early.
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
        // A unit that uses its ultimate cannot skip its turn, unless it has no valid target, for example because it fears all of them.
        Commands.SetStandbyButton(isChosenFor && (!unit.IsUseUlt || !Battle.HasValidTarget));
    }
}

namespace Kelto.BattleScene;

/// <summary>Updates the panels during a turn: the turn order, portraits, buttons, health bars and the expected damage.</summary>
public sealed partial class ActionLineSystem(Fight fight) : IGameSystem
{
    const float TalkSeconds = 2.5f;

    Character? m_nowActionCharacter;

    /// <summary>
    /// True from the start of an action until the next unit can select a target. If the player starts an ultimate during this time, it becomes the next action.
    /// </summary>
    public bool isActing { get; private set; } = true;

    public bool IsMoving => TurnOrder.m_isBusy;

    static ActionLineUI TurnOrder => Core.GetUI<ActionLineUI>()!;

    static FunctionUI Commands => Core.GetUI<FunctionUI>()!;

    static ElementsUI ElementWheel => Core.GetUI<ElementsUI>()!;

    static BattleManager Battle => BattleManager.GetInstance()!;

    public async Task Initialize()
    {
        arrow = (await AddressableTools.LoadAssetAsync<SceneObject>("3DArrow.prefab"))?.Copy();
        EnableArrow(false);
    }

    public void Release() => arrow.OrNull()?.Destroy();

    /// <summary>At the start of a wave, shows its units in the turn order, and shows the health bars.</summary>
    public void ResetNowCharacter()
    {
        m_nowActionCharacter = null;
        TurnOrder.CloseNowActionUI();
        fight.Characters.OrderingList.ForEach(AddCharacter);
        TurnOrder.SortActionSquares(fight.Characters.OrderingList);
        TurnOrder.ResetWeightChange();
        TurnOrder.ShowOpening();
        Core.GetUI<HpUI>()!.Show(true);
    }

    /// <summary>Adds units to the displayed turn order that a status effect has summoned during a turn.</summary>
    public void OnArrived()
    {
        var arrived = fight.Characters.OrderingList.FindAll(static unit => !unit.IsDead && !unit.Appearance.actionSquare.Exists());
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
        TurnOrder.CloseSkillTalk();
        // Show the buttons again. They were hidden when the last enemy was defeated, but a status effect may have summoned new enemies since then.
        Commands.Show(false);
        foreach (var unit in fight.Characters.OrderingList)
        {
            unit.Appearance.actionSquare.OrNull()?.UpdateUltSkillUI();
            unit.Appearance.hpObject.OrNull()?.SetBuffs();
        }
        // There is no current unit if the same action has defeated both sides.
        if (m_nowActionCharacter is not { } actor)
        {
            TurnOrder.SetInsertIconVisibility(false);
            return;
        }
        if (actor == previous) UpdateActionCharacterData();
        else TurnOrder.ImageMoveRight(previous is not null, UpdateActionCharacterData);
        if (actor.Faction == Faction.Sabrel) AudioController.Instance?.PlaySE("turn_start").Forget();
        TurnOrder.SortActionSquares(fight.Characters.OrderingList);
        TurnOrder.AllActionSquareMoveNext(actor);
        if (!i_isGameOver) SetInsertIcon(actor);
    }

    /// <summary>
    /// Updates the panels when a target can be selected: marks the current unit and shows the player's buttons. It can be called several times in a turn.
    /// </summary>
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
        // If the player has just switched off automatic fighting, the panel can still show the name of an ultimate that the computer wanted to use. Hide it.
        if (!actor.IsUseUlt) TurnOrder.CloseSkillTalk();
        Battle.battleOutline.AddTarget(actor.Appearance.SceneObject, BattleOutLineType.Turn);
        ElementWheel.ShowElement(actor, null);
        ElementWheel.Show(true);
    }

    /// <summary>Hides the buttons and marks for the selection of a target, because an action begins.</summary>
    public void AttackedActionEvent()
    {
        isActing = true;
        // If the computer has selected the target, keep the target marked until the end of the action.
        if (!Battle.IsComputerTurn) ClearTargets();
        foreach (var unit in fight.Characters.OrderingList) unit.Appearance.SetCharacterRangeVisible(false);
        EnableArrow(false);
        Battle.battleOutline.RemoveTargetByType(BattleOutLineType.Turn);
        TurnOrder.SetInsertIconVisibility(false);
        Commands.HideButtons();
        Commands.HideNowPointer();
        ElementWheel.Hide(false);
    }

    /// <summary>Hides information that would cover the action. During the action, only the units that it hits have a health bar.</summary>
    public void CharacterActingEvent()
    {
        Core.GetUI<BattleInfoUI>()!.HideCanvas();
        Commands.HideTargetPointer();
        ElementWheel.ResetElementConflictArrow();
        Core.GetUI<HpUI>()!.UnitsInAction = [.. fight.Rules.roundAction.attackActions.SelectMany(GetTargets)];
        // Hide the name of the ultimate, because the ultimate itself is shown now.
        TurnOrder.CloseSkillTalk_Scale();
        if (fight.Rules.roundAction.attackActions is not [{ } action, ..] || fight.nowActionCharacter is not { IsUseUlt: false } actor) return;
        TurnOrder.CloseSkillTalk();
        if (action.IsWeaponSkill && action.attacker == actor && actor.WeaponSkill is { } skill)
            TurnOrder.OpenWeaponSkillTalk($"{skill.Name}!", TalkSeconds);
        if (fight.CounterAttacks.counterAttackInfo is { isTrigger: true, enemy: { } enemy } counterInfo)
            SetTacticsIcon(enemy, counterInfo.counterAttackType, 0);
    }

    public void RoundOverEvent()
    {
        Core.GetUI<HpUI>()!.UnitsInAction = null;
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
        foreach (var panel in (IUserInterface?[])[Commands, TurnOrder, ElementWheel, Core.GetUI<HpUI>(), Core.GetUI<BossUI>(), Core.GetUI<FormationUI>(), Core.GetUI<OptionUI>()])
            panel?.Hide(false);
    }

    public void OnDamaged(Character unit)
    {
        // Close the bubble with the name of the attacker's skill. It would cover the counter-attack that has just hit the attacker.
        if (unit == m_nowActionCharacter) TurnOrder.CloseSkillTalk();
        if (!unit.IsDead) unit.Appearance.ShockActionSquare();
    }

    /// <summary>Removes a unit from the turn order when its defeat is shown.</summary>
    public void OnCharacterDeath(Character unit)
    {
        if (unit.Appearance.actionSquare.OrNull() is { } square) TurnOrder.Disappear(square, Refresh);
        else Refresh();

        void Refresh()
        {
            if (!TurnOrder.IsAnyActionSquareDisappearing()) UpdateOrder();
        }
    }

    public void OnToggleSbAi()
    {
        if (!isActing && m_nowActionCharacter is { } actor)
        {
            CheckAndSetButtonVisibilities(actor);
            if (Battle.SBAI) AnnounceUltimate(actor);
        }
        foreach (var unit in fight.Characters.SabrelAliveList)
        {
            unit.Appearance.actionSquare.OrNull()?.UpdateUltSkillUI();
            TurnOrder.Refresh(unit);
        }
    }

    void AddCharacter(Character unit)
    {
        Core.GetUI<HpUI>()!.CreateHpObjectForCharacter(unit);
        if (!unit.Appearance.actionSquare.Exists()) TurnOrder.AddActionSquare(unit, PointAt, OnDragingToUseUltimateSkill);
    }

    void UpdateOrder()
    {
        TurnOrder.SortActionSquares(fight.Characters.OrderingList);
        TurnOrder.SquareOrderChangeMove();
    }

    void SetInsertIcon(Character unit)
    {
        // Show where the unit will be in the turn order after this turn. It then waits again for its full waiting time. A unit that uses its ultimate before
        // its normal turn still has a rest of its old waiting time. Subtract this rest, because it does not count any more.
        TurnOrder.SetInsertIcon(fight.Characters.GetPredictedOrder(unit, unit.Attr.Weight - unit.Attr.CurrentWeight), unit);
        TurnOrder.SetInsertIconVisibility(true);
    }

    void UpdateActionCharacterData()
    {
        if (m_nowActionCharacter is not { } actor) return;
        TurnOrder.OpenNowActionUI(actor);
        AnnounceUltimate(actor);
    }

    static IEnumerable<Character> GetTargets(AttackAction action)
    {
        var hits = action.damageActions.Where(hit => !hit.isFriendBuff || action.attacker.IsUseUlt);
        return hits.Select(static hit => hit.underer!).Append(action.underer);
    }

    static void CheckAndSetButtonVisibilities(Character unit)
    {
        var isChosenFor = !Battle.SBAI && unit.Faction == Faction.Sabrel;
        Commands.SetUltSkillButton(isChosenFor && unit.Fight.CanUseUltimate(unit));
        // A unit that uses its ultimate cannot skip its turn. The exception is a unit without a valid target, for example because it fears all enemies.
        Commands.SetStandbyButton(isChosenFor && (!unit.IsUseUlt || !Battle.HasValidTarget));
    }
}

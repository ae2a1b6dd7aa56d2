namespace Kelto.BattleScene;

// This part of the class shows the selected target and the expected result of the attack.
public sealed partial class ActionLineSystem
{
    /// <summary>Arrow on the ground that leads from the current unit to its target; null until it is loaded.</summary>
    SceneObject? arrow;

    public void ArrowForwardToTarget(Vector3 targetPostion)
    {
        if (m_nowActionCharacter is { } actor) SetArrowForward(targetPostion - actor.Position);
    }

    public void SetArrowForward(Vector3 forward)
    {
        if (forward with { Y = 0 } != Vector3.Zero) arrow.OrNull()?.Transform.Rotation = Angles.LookRotation(forward with { Y = 0 });
    }

    /// <summary>
    /// Shows or hides the arrow on the ground between the current unit and its target. The arrow stays hidden while a tester has switched off all previews of
    /// attacks.
    /// </summary>
    public void EnableArrow(bool isEnabled)
        => arrow.OrNull()?.ActiveSelf = isEnabled && Core.GetSystem<PredictivePathRenderSystem>() is not { IsShown: false };

    public void OnTargetClickedEvent(Character unit)
    {
        // Close the information panel, because it would cover the battlefield.
        Core.GetUI<BattleInfoUI>()!.HideCanvas();
        TurnOrder.OpenTargetActionUI(unit);
        Commands.ShowTargetPointer(unit);
        unit.Appearance.SetCharacterRangeVisible(true);
        unit.Appearance.ActionSquareRise();
        ArrowForwardToTarget(unit.Position);
        Core.GetUI<BossUI>()!.SetupBossUI(unit);
        if (Battle.IsComputerTurn || m_nowActionCharacter is not { } actor) return;
        ElementWheel.ShowElement(actor, unit);
        ElementWheel.SetFiveElementConflictArrow(actor, unit);
        AudioController.Instance?.PlaySE("aim").Forget();
        ShowForecast(unit);
        foreach (var (other, counterType, chance) in fight.CounterAttacks.Preview())
        {
            SetTacticsIcon(other, counterType, (int)chance);
            if (counterType == CounterAttackType.Intercept) Battle.battleOutline.AddTarget(other.Appearance.SceneObject, BattleOutLineType.Intercept);
        }
    }

    /// <summary>Shows the portrait of the selected target again, after the player has looked at another unit in the turn order.</summary>
    public void ShowTargetAgain()
    {
        if (fight.LastClickTarget is not { } target || TurnOrder.TargetActionUI.NowCharacter == target) return;
        TurnOrder.OpenTargetActionUI(target);
        PointAt(target);
    }

    /// <summary>Shows how much damage the current unit will do to this target.</summary>
    public void ShowForecast(Character target)
    {
        if (m_nowActionCharacter is not { } actor || target.Faction == actor.Faction) return;
        var (damage, mayBeMore) = fight.Strategy.PredictAttack(actor, target);
        SetForecast(target, new Forecast(damage, mayBeMore, Core.GetUI<DamageTextUI>()!.GetFont(damage, Tools.IsFiveElementCounter(actor.FiveElements, target.FiveElements))));
    }

    public void HideForecast(Character unit) => SetForecast(unit, default);

    /// <summary>Shows an arrow above a unit that the player has tapped in the turn order. This does not change the target of the attack.</summary>
    void PointAt(Character unit)
    {
        Commands.ShowTargetPointer(unit);
        if (fight.clickTargets.Contains(unit) || Battle.PreviewedTargets.Contains(unit)) ShowForecast(unit);
    }

    static void SetForecast(Character unit, Forecast expected)
    {
        if (unit == TurnOrder.TargetActionUI.NowCharacter) TurnOrder.TargetActionUI.SetForecast(expected);
        unit.Appearance.hpObject.OrNull()?.SetForecast(expected);
        Core.GetUI<BossUI>()!.SetForecast(unit, expected);
    }

    static void SetTacticsIcon(Character unit, CounterAttackType counterType, int percent)
    {
        unit.Appearance.hpObject.OrNull()?.SetTacticsIcon(counterType, percent);
        Core.GetUI<BossUI>()!.SetTacticsIcon(unit, counterType, percent);
    }

    /// <summary>Removes the marks, icons and previews of the selected targets from all units.</summary>
    public void ClearTargets()
    {
        foreach (var unit in fight.Characters.OrderingList)
        {
            unit.Appearance.SetCharacterRangeVisible(false);
            unit.Appearance.ActionSquareDrop();
            HideForecast(unit);
            SetTacticsIcon(unit, CounterAttackType.NotSet, 0);
        }
        Core.GetSystem<PredictivePathRenderSystem>()!.DisableAllPredictiveLines();
        Battle.battleOutline.RemoveTargetByType(BattleOutLineType.Intercept);
        ElementWheel.ResetElementConflictArrow();
        TurnOrder.CloseTargetActionUI();
        Commands.HideTargetPointer();
    }
}

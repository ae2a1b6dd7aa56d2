namespace Kelto.BattleScene;

// Whom somebody aims at, and what will come of it.
public sealed partial class ActionLineSystem
{
    /// <summary>On the ground, from whose turn it is to her target.</summary>
    SceneObject? arrow;

    public void ArrowForwardToTarget(Vector3 targetPostion)
    {
        if (m_nowActionCharacter is { } actor) SetArrowForward(targetPostion - actor.Position);
    }

    public void SetArrowForward(Vector3 forward)
    {
        if (forward with { Y = 0 } != Vector3.Zero) arrow.OrNull()?.Transform.Rotation = Angles.Looking(forward with { Y = 0 });
    }

    /// <summary>Only while ways are shown, too.</summary>
    public void EnableArrow(bool isEnabled)
        => arrow.OrNull()?.ActiveSelf = isEnabled && Core.GetSystem<PredictivePathRenderSystem>() is not { IsShown: false };

    public void OnTargetClickedEvent(Character unit)
    {
        Bar.OpenTargetActionUI(unit);
        Commands.ShowTargetPointer(unit);
        unit.Appearance.SetCharacterRangeVisible(true);
        unit.Appearance.ActionSquareRise();
        ArrowForwardToTarget(unit.Position);
        Core.GetUI<BossUI>()!.SetupBossUI(unit);
        if (Battle.IsLedByComputer || m_nowActionCharacter is not { } actor) return;
        Wheel.ShowElement(actor, unit);
        Wheel.SetFiveElementConflictArrow(actor, unit);
        AudioController.Instance?.PlaySE("aim").Forget();
        ShowForecast(unit);
        foreach (var (other, answer, chance) in fight.CounterAttacks.Preview())
        {
            other.Appearance.hpObject.OrNull()?.SetTacticsIcon(answer, (int)chance);
            if (answer == CounterAttackType.Intercept) Battle.battleOutline.AddTarget(other.Appearance.SceneObject, BattleOutLineType.Intercept);
        }
    }

    /// <summary>What the blow of whose turn it is will do to somebody.</summary>
    public void ShowForecast(Character target)
    {
        if (m_nowActionCharacter is not { } actor || (actor.IsUseUlt ? actor.UltimateSkill : actor.NormalAttack) is not { } skill || target.Faction == actor.Faction)
            return;
        var damage = fight.Strategy.PredictDamage(actor, target, skill, actor.IsUseUlt ? ActiveSkillType.Ultimate : ActiveSkillType.NormalAttack);
        var figures = Core.GetUI<DamageTextUI>()!.FontOf(damage, Tools.IsFiveElementCounter(actor.FiveElements, target.FiveElements));
        if (target == Bar.TargetActionUI.NowCharacter) Bar.TargetActionUI.SetForecast(damage, figures);
        target.Appearance.hpObject.OrNull()?.SetForecast(damage, figures);
    }

    /// <summary>Nobody is aimed at any more, and no way leads there.</summary>
    public void ClearTargets()
    {
        foreach (var unit in fight.Characters.OrderingList)
        {
            unit.Appearance.SetCharacterRangeVisible(false);
            unit.Appearance.ActionSquareDrop();
            unit.Appearance.hpObject.OrNull()?.SetForecast(0);
            unit.Appearance.hpObject.OrNull()?.SetTacticsIcon(CounterAttackType.NotSet, 0);
        }
        Core.GetSystem<PredictivePathRenderSystem>()!.DisableAllPredictiveLines();
        Battle.battleOutline.RemoveTargetByType(BattleOutLineType.Intercept);
        Wheel.ResetElementConflictArrow();
        Bar.CloseTargetActionUI();
        Commands.HideTargetPointer();
    }
}

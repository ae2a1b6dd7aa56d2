namespace Kelto.BattleScene;

// Whoever has all her heart can pay half of it for her ultimate: in her own turn, or by stepping forward in the order.
public sealed partial class Fight
{
    public bool CanUseUltimate(Character unit)
        => unit is { IsDead: false, IsUseUlt: false, UltimateSkill: not null, UnyongState: UnyongState.Encouragement } && !Rules.IsSkillSealed(unit);

    /// <summary>Lets whose turn it is attack with her ultimate. False where she cannot.</summary>
    public bool UseUltimate()
    {
        if (nowActionCharacter is not { } actor || !CanUseUltimate(actor)) return false;
        actor.IsUseUlt = true;
        actor.SetUnyoungValue(Character.HalfUnyong, Rules.OnUnyoungSet);
        return true;
    }

    /// <summary>
    /// Lets somebody use her ultimate before all others: next, while an action is shown, or else at once, and whose turn it was comes after her.
    /// Whose own action is shown has to wait for its end.
    /// </summary>
    public bool StepForward(Character unit, bool isActing)
    {
        if (!CanUseUltimate(unit) || isActing && unit == nowActionCharacter) return false;
        unit.ReserveUltimateSkill();
        if (isActing) Characters.AddToUltList(unit);
        else if (nowActionCharacter is { } waiting && waiting != unit)
        {
            waiting.IsWeightChange = false;
            if (waiting.IsUseUlt_Reserve) Characters.AddToUltList(waiting);
            nowActionCharacter = unit;
            clickTargets.Clear();
            Rules.SetUtilityTarget(unit, null);
        }
        Characters.SortOrderingList();
        return true;
    }
}

namespace Kelto.BattleScene;

// Rules for ultimates. A unit with full morale can pay half of it for its ultimate, either in its own turn or by moving to the front of the turn order.
public sealed partial class Fight
{
    public bool CanUseUltimate(Character unit)
        => unit is { IsDead: false, IsUseUlt: false, UltimateSkill: not null, UnyongState: UnyongState.Encouragement } && !Rules.IsSkillSealed(unit);

    /// <summary>Makes the current unit's next attack its ultimate, and takes the morale for it. Returns false if the unit cannot use its ultimate.</summary>
    public bool UseUltimate()
    {
        if (nowActionCharacter is not { } actor || !CanUseUltimate(actor)) return false;
        actor.IsUseUlt = true;
        actor.SetUnyoungValue(Character.HalfUnyong, Rules.OnUnyoungSet);
        return true;
    }

    /// <summary>
    /// Moves a unit to the front of the turn order, so that it can use its ultimate before its normal turn. Returns false if this is not possible now.
    /// </summary>
    /// <param name="isActing">True while an action is being shown. The unit then gets the next turn; otherwise, it replaces the current unit at once.</param>
    public bool MoveToFrontForUltimate(Character unit, bool isActing)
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

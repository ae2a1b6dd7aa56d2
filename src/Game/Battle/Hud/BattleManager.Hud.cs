using System.Collections;
using Kelto.BattleScene;

namespace Kelto;

// This part of the class shows outlines around units, and updates their health bars.
public sealed partial class BattleManager
{
    /// <summary>Draws the outlines of units on the battlefield.</summary>
    [Authored] public BattleOutline battleOutline = null!;

    public partial IEnumerator StrikeAcupoints(Character attacker, Character target)
    {
        if (Core.GetUI<ClickPointUI>() is not { } game) yield break;
        yield return game.Play(attacker, target);
        Core.GetSystem<BattleStatisticsSystem>()?.AddAcupoint();
        Fight.Acupoint(game.ClickedCount, game.ClickCount);
    }

    /// <summary>Updates the health bars of all units.</summary>
    public void ExecuteHpFillAmountUpdate()
    {
        foreach (var unit in Fight.Characters.GetAllCharacter()) unit.Appearance.ExecuteHpFillAmountUpdate();
    }

    /// <summary>Returns whether it is the unit's turn, or whether the planned attack concerns the unit.</summary>
    public bool IsInvolved(Character unit)
        => unit == Actor || Fight.clickTargets.Contains(unit) || unit.Appearance.hpObject.OrNull() is { IsInvolved: true };
}

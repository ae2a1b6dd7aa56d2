using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The player chooses whom to attack.</summary>
public sealed class ClickEnemyBattleState() : IBattleState("選擇攻擊目標")
{
    protected override IEnumerator Play()
    {
        Fight.clickTargets.Clear();
        if (Battle.IsLedByComputer) yield break;
        ShowReachable(true);
        while (!Battle.IsLedByComputer && !TryChoose()) yield return null;
    }

    public override void ExitState()
    {
        base.ExitState();
        ShowReachable(false);
    }

    static bool TryChoose()
    {
        if (!Input.WasPressed(Key.MouseLeft) || Battle.FindTapped(Faction.Monster) is not { } foe) return false;
        Battle.AddToClickTargets(foe);
        return true;
    }

    static void ShowReachable(bool isShown)
    {
        foreach (var foe in Fight.Characters.EnemyAliveList) foe.SetCharacterRangeVisible(isShown && Battle.CanAttack(foe));
    }
}

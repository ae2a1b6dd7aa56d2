using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The player holds her finger on the target of an ultimate, and can still take it back with a second one or the right button.</summary>
public sealed class ClickUltimataSkillState() : IBattleState("確認是否施放必殺技")
{
    protected override IEnumerator Play()
    {
        Battle.ShowVictims(Fight.Rules.FindUltimateTargets());
        while (Input.IsDown(Key.MouseLeft) && !IsCancelled) yield return null;
        if (IsCancelled) Fight.clickTargets.Clear();
    }

    public override void ExitState()
    {
        base.ExitState();
        Battle.ShowVictims([]);
    }
}

using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Skips the turn of an enemy. Before that, the enemy's portrait is shown for a second. Battles do not normally use this state.</summary>
public sealed class EnemyBattleState() : IBattleState("敵方角色回合")
{
    const float Pause = 1;

    protected override IEnumerator Play()
    {
        var (actor, line) = (Fight.nowActionCharacter!, Core.GetUI<ActionLineUI>()!);
        line.OpenNowActionUI(actor);
        yield return Wait.Seconds(Pause);
        actor.SetNormalWeight();
        line.SetInsertIconVisibility(false);
        Battle.RoundOver();
    }
}

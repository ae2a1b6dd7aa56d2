using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Skips the turn of an enemy, so that the player sees it. The normal course of a battle does not use this state.</summary>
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

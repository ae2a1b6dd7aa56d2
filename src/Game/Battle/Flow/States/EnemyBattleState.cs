using System.Collections;

namespace Kelto.BattleScene;

/// <summary>A foe lets her turn pass, which the player sees. The course of a battle leads here only if somebody asks for it.</summary>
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

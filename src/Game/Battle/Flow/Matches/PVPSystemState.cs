namespace Kelto.BattleScene;

/// <summary>What a client waits for in a match against another player.</summary>
public enum PVPSystemState
{
    Null, CheckAttackFall, EnemyTurn, CheckCheerUpSkill, WaitCheerUpSkillAction,
}

namespace Kelto.BattleScene;

/// <summary>What a player waits for in a match.</summary>
public enum PVPSystemState
{
    Null, CheckAttackFall, EnemyTurn, CheckCheerUpSkill, WaitCheerUpSkillAction,
}

/*
 * Accepts server messages about a match without acting on them; a ready flag is its only state,
 * and no method here changes it.
 */
namespace Kelto.BattleScene;

/// <summary>Lets the server decide a battle between players.</summary>
[Unbuilt]
public class PVPSystem : IGameSystem
{
    public bool isReady;

    /// <summary>
    /// The task is already complete, so a caller that awaits it continues at once.
    /// </summary>
    public Task Initialize() => Task.CompletedTask;

    public void Release()
    {
    }

    public void AttackFall(PVPAttackFallDataMessage message)
    {
    }

    public void ReserveUltimateSkill(PVPUltimateSkillResponse message)
    {
    }

    public void PassStandby(PVPPassStandbyResponse message)
    {
    }

    public void UseUltimateSkill(PVPUltimateSkillResponse message)
    {
    }

    public void ExecuteCheerUpSkill(PVPCheerUpSkillMessage message)
    {
    }

    public void ExecuteGMCommand(PVPGMCommandMessage message)
    {
    }
}

using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// Attacks with daggers. They begin like the attacks with a sword. If there are several targets, the attacker then jumps from one to the next.
/// </summary>
public sealed class SmallArms(Character owner, SmallArmsConfig config) : ShortWeapon(owner, config.weaponSpeedConfig)
{
    protected override IEnumerator ContinueAfterStrike(string turn)
    {
        for (var i = 1; i < roundAction.attackActions.Count && !IsCounterAttacked; i++)
        {
            var (action, line) = (roundAction.attackActions[i], Route.forwardRealPoint_Enemies[i][0]);
            yield return PlayState("Move_01");
            Face(action.underer.Position);
            Camera?.StartNextTargetMovement(action.underer);
            var (seconds, end) = (GetJumpDuration(line, config.comboSpeed), GetAnimatorStateLength("Move_05"));
            Model.SetTrigger("Move_04", seconds - end);
            var routine = Start(Walk(line, seconds));
            yield return Wait.Seconds(seconds - end);
            Model.SetTrigger("Move_05");
            yield return Wait.Until(() => !routine.IsRunning);
            yield return LandAndStrike(action, line[^1]);
            turn = "CloseAtk01_03";
        }
        yield return base.ContinueAfterStrike(turn);
    }
}

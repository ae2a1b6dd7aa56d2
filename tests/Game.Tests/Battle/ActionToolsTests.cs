/*
 * Plays the movement routines of Tools one after another on a live enemy and checks where its
 * model and its position end up. The steps share that enemy, so each starts from the state that
 * the one before it left. At the end the battle runs through the enemy's state, to show that it
 * still comes back to the player's choice.
 */
using System.Collections;
using Kelto.BattleScene;
using static Kelto.Tests.BattleField;

namespace Kelto.Tests;

public class ActionToolsTests
{
    [Fact]
    public void ModelEndsAtThePositionInTheRules() => GameClient.Play(async game =>
    {
        await StartTestBattle(game, stage: 104, level: 20, 1, 2, 3);
        await game.Until(static () => Manager.currentState is ClickEnemyBattleState);
        var (actor, enemy) = (Manager.Fight.nowActionCharacter!, Manager.Fight.Characters.EnemyAliveList[0]);
        var (seen, before) = (enemy.model!.Transform, enemy.Position);

        await Play(Tools.MoveUp(actor, enemy, height: 2, duration: 0.4f));
        Assert.Equal(before, seen.Position);
        await Play(Tools.MoveBack(actor, enemy, height: 1, time: 0.3f, length: 1, duration: 0.3f));
        Assert.Equal(enemy.Position, seen.Position);
        Assert.InRange(Vector3.Distance(before, enemy.Position), 0.1f, 1.1f);
        Assert.False(Tools.CheckOverLap2(enemy, enemy.Position, enemy));
        Assert.InRange(Angles.AngleBetween(enemy.Forward, Tools.GetDirectionHorizon(enemy.Position, before)), 0, 1);

        // A fall from rest takes the square root of 2 * 4.9 / 9.8, which is 1 second, so the
        // height of 4.9 makes the expected duration 1.
        seen.Position += Vector3.UnitY * 4.9f;
        var start = Clock.Time;
        await Play(Tools.GravityMove(seen, enemy.Position.Y));
        Assert.Equal((enemy.Position.Y, 1), (seen.Position.Y, Clock.Time - start), static (a, b) => a.Item1 == b.Item1 && MathF.Abs(a.Item2 - b.Item2) < 0.15f);
        await Play(Tools._Character1FowardToCharacter2(enemy, actor, speed: 10));
        Assert.InRange(Angles.AngleBetween(enemy.Forward, Tools.GetCharacterForwardHorizon(enemy, actor)), 0, 1);

        Manager.ChangeState(new EnemyBattleState());
        await game.Until(static () => Manager.currentState is not EnemyBattleState);
        await game.Until(static () => Manager.currentState is ClickEnemyBattleState);

        Task Play(IEnumerator steps)
        {
            // The routine advances with the frames of the game, so the caller waits here until it
            // has ended before it checks positions.
            var routine = Manager.StartRoutine(steps);
            return game.Until(() => !routine.IsRunning);
        }
    });
}

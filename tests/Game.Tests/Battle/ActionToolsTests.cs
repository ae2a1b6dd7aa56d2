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
        var (actor, foe) = (Manager.Fight.nowActionCharacter!, Manager.Fight.Characters.EnemyAliveList[0]);
        var (seen, before) = (foe.model!.Transform, foe.Position);

        await Play(Tools.MoveUp(actor, foe, height: 2, duration: 0.4f));
        Assert.Equal(before, seen.Position);
        await Play(Tools.MoveBack(actor, foe, height: 1, time: 0.3f, length: 1, duration: 0.3f));
        Assert.Equal(foe.Position, seen.Position);
        Assert.InRange(Vector3.Distance(before, foe.Position), 0.1f, 1.1f);
        Assert.False(Tools.CheckOverLap2(foe, foe.Position, foe));
        Assert.InRange(Angles.Measure(foe.Forward, Tools.GetDirectionHorizon(foe.Position, before)), 0, 1);

        seen.Position += Vector3.UnitY * 4.9f;
        var start = Clock.Time;
        await Play(Tools.GravityMove(seen, foe.Position.Y));
        Assert.Equal((foe.Position.Y, 1), (seen.Position.Y, Clock.Time - start), static (a, b) => a.Item1 == b.Item1 && MathF.Abs(a.Item2 - b.Item2) < 0.15f);
        await Play(Tools._Character1FowardToCharacter2(foe, actor, speed: 10));
        Assert.InRange(Angles.Measure(foe.Forward, Tools.GetCharacterForwardHorizon(foe, actor)), 0, 1);

        Manager.ChangeState(new EnemyBattleState());
        await game.Until(static () => Manager.currentState is not EnemyBattleState);
        await game.Until(static () => Manager.currentState is ClickEnemyBattleState);

        Task Play(IEnumerator steps)
        {
            var routine = Manager.StartRoutine(steps);
            return game.Until(() => !routine.IsRunning);
        }
    });
}

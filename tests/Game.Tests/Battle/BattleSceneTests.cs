using Kelto.BattleScene;
using static Kelto.Tests.BattleField;

namespace Kelto.Tests;

public sealed class BattleSceneTests
{
    [Fact]
    public void APlayerWinsHerFirstBattleByTappingFoes() => GameClient.Play(async game =>
    {
        await Enter(game);
        while (Scenes.FindObject("EndUI/Leave") is null)
        {
            if (Manager is { currentState: ClickEnemyBattleState, Fight.Characters.EnemyAliveList: [var foe, ..] }) Tap(foe);
            await game.Frames(3);
        }
        Assert.Equal("勝利", game.Text("EndUI/Title"));
        await game.Tap("EndUI/Leave");
        await game.Until(static () => GameManager.GetInstance()!.m_nowScene == "MainScene");
    });
}

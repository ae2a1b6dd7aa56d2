using Kelto.BattleScene;

namespace Kelto.Tests;

public sealed class BattleInfoTests
{
    static BattleInfoUI Panel => Core.GetUI<BattleInfoUI>()!;

    [Fact]
    public void ThePanelFollowsWhoseTurnItIsAndLeavesATargetWithHerTurn() => GameClient.Play(async game =>
    {
        await BattleField.Enter(game);
        await Choosing(game);
        var (first, foe) = (BattleField.Manager.Fight.nowActionCharacter!, BattleField.Manager.Fight.Characters.EnemyAliveList[0]);
        await game.Tap("NowCharacter/Portrait/Info");
        Assert.Equal(first.Name, game.Text("Info/Name"));
        Assert.NotNull(game.Text("Skills/ultimateSkillSection/Name"));
        await game.Tap("Info/Switch");
        Assert.Null(game.Text("Skills/ultimateSkillSection/Name"));
        BattleField.Manager.OnClickStandBy();
        await game.Until(() => BattleField.Manager.Fight.nowActionCharacter is { } next && next != first);
        await game.Until(() => game.Text("Info/Name") == BattleField.Manager.Fight.nowActionCharacter?.Name);

        await Choosing(game);
        Panel.OpenBattleInfoUI(foe, BattleInfoUI.BattleInfoUIPlacement.TargetCharacter, BattleInfoPageMode.Information);
        Assert.Equal((foe.Name, null), (game.Text("Info/Name"), game.Text("Skills/ultimateSkillSection/Name")));
        BattleField.Manager.OnClickStandBy();
        await game.Until(static () => !Panel.IsVisible);
    });

    static Task Choosing(GameClient game) => game.Until(static () => BattleField.Manager is { currentState: ClickEnemyBattleState, IsLedByComputer: false });
}

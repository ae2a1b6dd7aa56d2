/*
 * Checks which unit the battle info panel shows while turns pass and while the player chooses a
 * landing position. A panel opened for the acting unit moves on to the next one, whereas a panel
 * opened for a target closes when the turn ends. Both tests wait for the player's choice first,
 * because only then is there an acting unit to compare with.
 */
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
        // The name of the ultimate skill is only on the skill page, so its absence shows that the
        // page has changed.
        Assert.Null(game.Text("Skills/ultimateSkillSection/Name"));
        BattleField.Manager.OnClickStandBy();
        await game.Until(() => BattleField.Manager.Fight.nowActionCharacter is { } next && next != first);
        await game.Until(() => game.Text("Info/Name") == BattleField.Manager.Fight.nowActionCharacter?.Name);

        await Choosing(game);
        Panel.OpenBattleInfoUI(foe, BattleInfoUI.BattleInfoUIPlacement.TargetCharacter, BattleInfoPageMode.Information);
        Assert.Equal((foe.Name, null), (game.Text("Info/Name"), game.Text("Skills/ultimateSkillSection/Name")));
        BattleField.Manager.OnClickStandBy();
        // The turn ends without an attack, so nothing but the change of turn can have closed the
        // panel.
        await game.Until(static () => !Panel.IsVisible);
    });

    [Fact]
    public void ATargetCanBeLookedUpWhileThePlayerChoosesWhereToLand() => GameClient.Play(async game =>
    {
        await BattleField.Enter(game);
        await Choosing(game);
        var foe = BattleField.Manager.Fight.Characters.EnemyAliveList[0];
        BattleField.Tap(foe);
        await game.Until(static () => BattleField.Manager.currentState is ClickFallAreaBattleState);
        // Her portrait slides in.
        await game.Frames(20);
        // The position is read after the slide, since an earlier one would miss the portrait.
        var portrait = new Vector3(Scenes.FindObject("TargetCharacter/Portrait/Info")!.Rect.MiddleOnScreen(), 0);
        BattleField.Point(portrait, isHeld: true);
        await game.Frames(4);
        BattleField.Point(portrait, isHeld: false);
        await game.Until(() => game.Text("Info/Name") == foe.Name);
        Assert.True(await BattleField.HasDone(QuestCompleteType.Open_BattleInfo));
    });

    /// <summary>
    /// The pattern is also false while there is no manager, so this can wait through loading.
    /// </summary>
    static Task Choosing(GameClient game) => game.Until(static () => BattleField.Manager is { currentState: ClickEnemyBattleState, IsLedByComputer: false });
}

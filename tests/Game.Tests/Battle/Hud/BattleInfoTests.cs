/*
 * Plays battles through the game client and checks the information panel of a unit, the camera and
 * the tap input around it, and the overview of units and terrain. The tests send taps, keys and
 * pointer moves, and also call the battle manager or the panel directly. Results can need several
 * frames to appear, so a test waits for a state or some frames before it checks them. Tests that
 * pick a target first wait until the battle accepts one.
 */
using Kelto.BattleScene;

namespace Kelto.Tests;

public sealed class BattleInfoTests
{
    /// <summary>
    /// Looked up again at each access, so static lambdas can use it without capturing a variable.
    /// </summary>
    static BattleInfoUI Panel => Core.GetUI<BattleInfoUI>()!;

    [Fact]
    public void PanelFollowsCurrentUnitAndClosesForTarget() => GameClient.Play(async game =>
    {
        await BattleField.Enter(game);
        await WaitForSelection(game);
        var (first, enemy) = (BattleField.Manager.Fight.nowActionCharacter!, BattleField.Manager.Fight.Characters.EnemyAliveList[0]);
        await game.Tap("NowCharacter/Portrait/Info");
        Assert.Equal(first.Name, game.Text("Info/Head/Name"));
        // The name in the ultimate section shows which page is open: it has text on the skill page
        // and is null once Info/Switch has been tapped.
        Assert.NotNull(game.Text("Skills/ultimateSkillSection/Name"));
        await game.Tap("ultimateSkillSection/Plate");
        Assert.Contains(first.UltimateSkill!.Name, game.Text("Detail/Box/Title"));
        await game.Tap("Detail/Behind");
        await game.Tap("Info/Switch");
        Assert.Null(game.Text("Skills/ultimateSkillSection/Name"));

        // Standing by passes the turn while the panel is still open, so the panel has to change to
        // the next unit by itself.
        BattleField.Manager.OnClickStandBy();
        await game.Until(() => BattleField.Manager.Fight.nowActionCharacter is { } next && next != first);
        // The fight changes first and the panel may follow some frames later, hence a second wait
        // instead of an immediate check.
        await game.Until(() => game.Text("Info/Head/Name") == BattleField.Manager.Fight.nowActionCharacter?.Name);

        await WaitForSelection(game);
        Panel.OpenBattleInfoUI(enemy, BattleInfoUI.BattleInfoUIPlacement.TargetCharacter, BattleInfoPageMode.Information);
        Assert.Equal((enemy.Name, null), (game.Text("Info/Head/Name"), game.Text("Skills/ultimateSkillSection/Name")));
        BattleField.Manager.OnClickStandBy();
        // A panel opened for a target closes when the turn ends, unlike the one for the current
        // unit above.
        await game.Until(static () => !Panel.IsVisible);
    });

    [Fact]
    public void CameraShowsUnitWhileItsInformationIsOpen() => GameClient.Play(async game =>
    {
        await BattleField.BeginTurn(game);
        var cameraSystem = Core.GetSystem<BattleCameraSystem>()!;
        // Moves the camera before the panel opens, so that the pose to return to is one set by
        // input and not just the pose at the start of the turn.
        await Turn(Key.W);
        var before = cameraSystem.Goal;
        await game.Tap("NowCharacter/Portrait/Info");
        await game.Until(() => !cameraSystem.IsCameraMoving);
        var near = cameraSystem.Goal;
        Assert.True(near.Distance < before.Distance);
        await Turn(Key.A);
        // The key press must leave the goal exactly as it was, because the camera does not obey
        // the player while the information is open.
        Assert.Equal(near, cameraSystem.Goal);
        await game.Tap("Info/Close");
        Assert.Equal(before.Pitch, cameraSystem.Goal.Pitch, tolerance: 0.01f);
        Assert.Equal(before.Distance, cameraSystem.Goal.Distance, tolerance: 0.01f);

        // Waits for the camera to rest, holds the key for five frames, and leaves two more for the
        // release to take effect. It does not check that the camera moved, since one caller
        // expects that it does not.
        async Task Turn(Key key)
        {
            await game.Until(() => !cameraSystem.IsCameraMoving);
            InputFeed.Set(key, isDown: true);
            await game.Frames(5);
            InputFeed.Set(key, isDown: false);
            await game.Frames(2);
        }
    });

    [Fact]
    public void TargetInformationOpensDuringLandingSelection() => GameClient.Play(async game =>
    {
        await BattleField.Enter(game);
        await WaitForSelection(game);
        var enemy = BattleField.Manager.Fight.Characters.EnemyAliveList[0];
        Panel.OpenBattleInfoUI(BattleField.Manager.Fight.nowActionCharacter, BattleInfoUI.BattleInfoUIPlacement.NowCharacter, BattleInfoPageMode.Information);
        BattleField.Manager.AddToClickTargets(enemy);
        // No frame passes after the target is added, so the panel has to close within that call.
        Assert.False(Panel.IsVisible);
        BattleField.Tap(enemy);
        await game.Until(static () => BattleField.CanSelectLanding);
        // Wait until the portrait of the target has reached its position.
        await game.Frames(20);
        var portrait = new Vector3(Scenes.FindObject("TargetCharacter/Portrait/Info")!.Rect.GetScreenCenter(), 0);
        BattleField.Point(portrait, isHeld: true);
        await game.Frames(4);
        BattleField.Point(portrait, isHeld: false);
        await game.Until(() => game.Text("Info/Head/Name") == enemy.Name);
        Assert.True(await BattleField.IsQuestCompleted(QuestCompleteType.Open_BattleInfo));

        // A tap beside the panel closes it and does not land.
        BattleField.TapLandingPosition();
        await game.Until(static () => !Panel.IsVisible);
        // Leaves time for a mistaken landing to begin. Without these frames, the next check could
        // pass too early.
        await game.Frames(5);
        Assert.Equal((true, enemy), (BattleField.Manager.currentState is ClickFallAreaBattleState, BattleField.Manager.Fight.LastClickTarget));
        var other = BattleField.Manager.Fight.Characters.EnemyAliveList[1];
        BattleField.Tap(other);
        await game.Frames(3);
        // The new target replaces the old one and is not added to it. The range display moves
        // along with it.
        Assert.Equal([other], BattleField.Manager.Fight.clickTargets);
        Assert.Equal((false, true), (enemy.Appearance.RangeObject!.ActiveSelf, other.Appearance.RangeObject!.ActiveSelf));
        await game.Until(static () => BattleField.CanSelectLanding);
        BattleField.TapLandingPosition();
        await game.Until(static () => BattleField.Manager.currentState is CharacterActingState);
    });

    [Fact]
    public void TapControlSelectsTargetOnRelease() => GameClient.Play(async game =>
    {
        await BattleField.Enter(game);
        await WaitForSelection(game);
        GameManager.GetInstance()!.UserConfig!.isDragControl = false;
        var enemy = BattleField.Manager.Fight.Characters.EnemyAliveList[0];
        // Press and release use this same pixel, so only the movement between them distinguishes
        // the drag from a tap.
        var pixel = BattleField.GetPixel(enemy);
        BattleField.Point(pixel, isHeld: true);
        await game.Frames(5);
        // Pressing already shows the range of the enemy, but the state stays the same until the
        // release.
        Assert.Equal((true, true), (BattleField.Manager.currentState is ClickEnemyBattleState, enemy.Appearance.RangeObject!.ActiveSelf));
        // A drag turns the camera and does not select the target.
        BattleField.Point(pixel + new Vector3(90, 0, 0), isHeld: true);
        await game.Frames(2);
        BattleField.Point(pixel, isHeld: false);
        await game.Frames(2);
        Assert.True(BattleField.Manager.currentState is ClickEnemyBattleState);
        Assert.False(enemy.Appearance.RangeObject!.ActiveSelf);
        // The drag has turned the camera. The enemy is tapped only after the camera rests, so that
        // its place on the screen no longer changes.
        await game.Until(static () => !Core.GetSystem<BattleCameraSystem>()!.IsCameraMoving);
        BattleField.Tap(enemy);
        await game.Until(static () => BattleField.CanSelectLanding);
        Assert.Equal(enemy, BattleField.Manager.Fight.LastClickTarget);
    });

    [Fact]
    public void OverviewListsEffectsOfUnitsAndTerrain() => GameClient.Play(async game =>
    {
        await BattleField.StartTestBattle(game, stage: 133, level: 30, 1, 2, 3);
        await WaitForSelection(game);
        // The copied prefab gets the name InfoUI because the paths and lookups below search for
        // that name.
        var (fight, canvas) = (BattleField.Manager.Fight, BattleField.Manager.uiCanvasControl!);
        (await Assets.Load<SceneObject>("BattleOverview.prefab"))!.Copy(canvas).Name = nameof(InfoUI);
        await Core.AddUI<InfoUI>(canvas);
        var defeated = fight.Characters.SabrelAliveList[0];
        // Losing its full maximum health defeats the unit, so the list must leave it out, and the
        // first row belongs to another unit.
        defeated.AddHp(-defeated.GetMaxHp());
        Core.GetUI<InfoUI>()!.Show(false);
        Assert.Equal(fight.Characters.SabrelAliveList.Select(static unit => unit.Name), Names());

        // Only effects with an icon get a row, so those without one are left out of the expected
        // count.
        var effects = fight.Characters.SabrelAliveList[0].buffList.Count(static buff => buff.Preset.icon != "");
        await game.Tap("Unit(Clone)/Main");
        Assert.Equal(effects, Scenes.FindObject("Unit(Clone)/Details")!.GetAllBelow<BattleInfoUIBuffSection>().Count());
        await game.Tap("InfoUI/Frame/Tabs/敵方");
        Assert.Equal(fight.Characters.EnemyAliveList.Select(static unit => unit.Name), Names());
        await game.Tap("InfoUI/Frame/Tabs/場地");
        var texts = Scenes.FindObject("InfoUI")!.GetAllBelow<BattleInfoUIBuffSection>().Select(static row => row.TextDescripiton.Value).ToList();
        Assert.Equal(texts.Distinct(), texts);
        // An empty list would also pass the check for duplicates, so at least one terrain text is
        // required.
        Assert.NotEmpty(texts);

        static IEnumerable<string> Names() => Scenes.FindObject("InfoUI")!.GetAllBelow<BattleBuffInfoUI>().Select(static row => row.charName.Value);
    });

    static Task WaitForSelection(GameClient game)
        => game.Until(static () => BattleField.CanSelectTarget);
}

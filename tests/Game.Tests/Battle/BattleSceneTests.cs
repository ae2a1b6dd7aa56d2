using Kelto.BattleScene;
using static Kelto.Tests.BattleField;

namespace Kelto.Tests;

public sealed class BattleSceneTests
{
    const string Confirm = "dialogUI/Box/Buttons/button1";

    [Fact]
    public void APlayerWinsHerFirstBattleByHand() => GameClient.Play(async game =>
    {
        await Enter(game);
        while (Scenes.FindObject("EndUI/Leave") is null)
        {
            if (Manager is { currentState: ClickEnemyBattleState, Fight.Characters.EnemyAliveList: [var foe, ..] }) Tap(foe);
            else if (IsLandingAsked) Land();
            await game.Frames(3);
        }
        Assert.Equal("勝利", game.Text("EndUI/Title"));
        await Leave(game);
    });

    [Fact]
    public void WavesFollowEachOtherByThemselves() => GameClient.Play(async game =>
    {
        await Try(game, stage: 104, level: 40, 1, 2, 3);
        Manager.ToggleAutoBattle();
        var foes = new HashSet<Character>();
        while (Scenes.FindObject("EndUI/Leave") is null)
        {
            foes.UnionWith(Manager.Fight.Characters.EnemyDictionary.Values);
            await game.Frames(5);
        }
        Assert.Equal("勝利", game.Text("EndUI/Title"));
        Assert.Equal(3, foes.Count);
    });

    [Fact]
    public void WhoeverGivesUpHasLostOnce() => GameClient.Play(async game =>
    {
        await Enter(game);
        Manager.ToggleAutoBattle();
        await game.Until(static () => Manager.currentState is CharacterActingState);
        Manager.AskToGiveUp();
        await game.Tap(Confirm);
        await game.Until(static () => Scenes.FindObject("EndUI/Leave") is not null);
        await game.Frames(100);
        Assert.Equal("敗北", game.Text("EndUI/Title"));
        Assert.False(Manager.IsVictory);
    });

    [Fact]
    public void AnOutcomeThatDoesNotArriveIsSentAgain() => GameClient.Play(async game =>
    {
        await Enter(game);
        var server = new Uri(UserNetwork.GetInstance()!.NetworkConfig.ServerURL);
        var content = new Uri(NetworkConfig.Develop_CDN_Url);
        NetworkConfig.Connect(new Uri("http://127.0.0.1:1"), content);
        Manager.GiveUp();
        await game.Until(() => game.Text("dialogUI/Box/contentText")?.Contains("還沒有送到") == true);
        NetworkConfig.Connect(server, content);
        game.TakeErrors();
        await game.Tap(Confirm);
        await game.Until(static () => Scenes.FindObject("EndUI/Leave") is not null);
        Assert.Equal(0, UserNetwork.GetInstance()!.Player.NowStageID);
    });

    [Fact]
    public void AnUltimateIsUsedWhenThePlayerIsSure() => GameClient.Play(async game =>
    {
        await Enter(game);
        await game.Until(static () => Manager is { currentState: ClickEnemyBattleState, IsLedByComputer: false, Fight.nowActionCharacter.UltimateSkill.UltTargetFaction: FactionLimitation.Enemy });
        var (fight, actor) = (Manager.Fight, Manager.Fight.nowActionCharacter!);
        actor.SetUnyoungValue(100);
        Core.GetSystem<ActionLineSystem>()!.OnActivatingUltimateSKill();
        foreach (var button in (string[])["UltimateCancelButton", "UltimateCheckButton"])
        {
            await game.Until(static () => Manager.currentState is ClickEnemyBattleState);
            Tap(fight.Characters.EnemyAliveList[0]);
            await game.Until(static () => Manager.currentState is UltimateSkillCheckState);
            await game.Tap(button);
        }
        await game.Until(static () => Manager.currentState is CharacterActingState);
        Assert.Contains(fight.Characters.EnemyDictionary.Values, static foe => foe.HpProportion < 1);
    });

    [Fact]
    public void ABattleThatCannotBeShownLeadsBackToTheTitle() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        game.Lose("C_02_00001_01");
        var root = GameManager.GetInstance()!;
        (root.EnterMode, root.OffLineSBPresetIDs) = (BattleEnterMode.OffLine, [1]);
        root.battleData.Begin(StagePreset.Instance.DictID[102]);
        ButtonFunctionTools.OpenBattleScene(AddressableTools.LoadUIType.Full);
        await game.Tap(Confirm);
        await game.Until(static () => Scenes.FindObject("m_loginButton") is not null);
        game.TakeErrors();
    });

    [Fact]
    public void OneDragChoosesTargetAndLandingUnlessItIsTakenBack() => GameClient.Play(async game =>
    {
        await Enter(game);
        await game.Until(static () => Manager is { currentState: ClickEnemyBattleState, IsLedByComputer: false });
        var actor = Manager.Fight.nowActionCharacter!;
        await Drag();
        await game.Press(Key.MouseRight);
        await game.Until(static () => Manager.currentState is ClickEnemyBattleState);
        Assert.Empty(Manager.Fight.clickTargets);
        Point(Vector3.Zero, isHeld: false);
        await game.Frames(3);

        var place = await Drag();
        Assert.True(actor.model!.phantom!.ActiveSelf);
        Point(place, isHeld: false);
        await game.Until(static () => Manager.currentState is CharacterActingState);
        Assert.True(actor.FallArea!.CheckPoint(actor, Manager.Fight.LastClickTarget!, actor.FallPosition));

        async Task<Vector3> Drag()
        {
            Point(PixelOf(Manager.Fight.Characters.EnemyAliveList[0]), isHeld: true);
            await game.Until(static () => IsLandingAsked);
            var place = FindLanding();
            Point(place, isHeld: true);
            await game.Frames(5);
            return place;
        }
    });
}

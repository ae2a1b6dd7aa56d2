/*
 * Checks when the gates of the game open and what the player is told about it. The test logs in
 * without taps, finds all gates closed, and taps two closed entrances on the main screen to read
 * the refusal. It then changes the player's flags and cleared stages in memory, compares HasAccess
 * with them, and calls TryGrantAccess to compare the text of the dialog.
 */
using Kelto.MainScene;
using static Kelto.TutorialAccessType;

namespace Kelto.Tests;

public class GateTests
{
    static TutorialAccessControl Gates => TutorialControlManager.Instance!.AccessControl;

    /// <summary>What is locked says what opens it, and is announced when that has happened.</summary>
    [Fact]
    public void EachGateOpensAtItsCondition() => GameClient.Play(async game =>
    {
        await game.Start();
        TutorialControlManager.Instance!.Init();
        await PresetBatches.LoadAtLogin();
        await User.Login();
        // Goes through the whole enum, so a gate without a closed state at the start is noticed
        // here.
        Assert.DoesNotContain(Enum.GetValues<TutorialAccessType>(), Gates.HasAccess);

        SystemTools.LoadMainSceneFirstTime(null, false);
        await game.Until(static () => MainManager.GetInstance() is { IsInitDone: true });
        await game.Tap("FunctionButtons/Buttons/Teams");
        await game.Until(() => game.Text("dialogUI_mini") == TutorialAccessControl.PassTutorialMessage());
        await game.Tap("dialogUI_mini/Box/button");
        // What is closed on the map is not open by its banner.
        await game.Tap("eventMap0");
        await game.Until(() => game.Text("dialogUI_mini") == TutorialAccessControl.PassTutorialMessage());
        await game.Tap("dialogUI_mini/Box/button");
        // With nothing newly opened, no dialog may appear.
        Gates.TryGrantAccess();
        Assert.Null(game.Text("dialogUI"));

        // Adds one bit and keeps the other flags. The battle gates must stay closed, as they
        // depend on stages.
        User.Player.TutorialStatus |= (int)TutorialFlag.Spa;
        Assert.True(Gates.HasAccess(TutorialAccessType.Team) && !Gates.HasAccess(AutoBattle) && !Gates.HasAccess(QuickBattle));
        Gates.TryGrantAccess();
        Assert.Equal("已解鎖【隊伍, 養劍館, 快速養劍, 快速選單, 商城, 鍛造, 聚寶盆, 素材關卡, 支線關卡】", game.Text("dialogUI/Box/contentText"));
        // The dialog has to be closed before the button behind it can be tapped.
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Tap("FunctionButtons/Buttons/Teams");
        await game.Until(static () => Scenes.Find<TeamUI>() is { activeInHierarchy: true });

        // In a battle she has only seen one of the things that the same stage opens.
        var button = new SceneObject("Auto", Scenes.Find<TeamUI>()!.Object);
        Gates.InitBlocker(AutoBattle, button, button.Add<Image>());
        User.StageNetwork.StageDict[116] = new Networking.Stage { PresetID = 116, State = true };
        Assert.True(Gates.HasAccess(AutoBattle) && Gates.HasAccess(Reform) && !Gates.HasAccess(SoulFusion));
        // The dialog names four gates although one has a button here, and it leaves out those
        // announced before.
        Gates.TryGrantAccess();
        Assert.Equal("已解鎖【加速戰鬥, 出手習慣, 自動戰鬥, 改造】", game.Text("dialogUI/Box/contentText"));
        User.StageNetwork.StageDict[133] = new Networking.Stage { PresetID = 133, State = true };
        Assert.True(Gates.HasAccess(QuickBattle) && Gates.HasAccess(SoulFusion));
    }, teaches: true);
}

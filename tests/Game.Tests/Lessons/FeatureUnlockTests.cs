/*
 * Takes a new account through the feature locks of the tutorial. At first no feature is open; then
 * the Spa flag and the cleared stages 116 and 133 are written straight into User, and HasAccess
 * must follow at once. TryGrantAccess announces in a dialog what has been opened since the last
 * announcement, so the order of these calls decides what each dialog lists.
 */
using Kelto.MainScene;
using static Kelto.TutorialAccessType;

namespace Kelto.Tests;

public class FeatureUnlockTests
{
    static TutorialAccessControl Gates => TutorialControlManager.Instance!.AccessControl;

    /// <summary>A tap on a locked feature says how to unlock it. When it is unlocked, a dialog says so.</summary>
    [Fact]
    public void FeaturesUnlockWhenTheirConditionIsMet() => GameClient.Play(async game =>
    {
        await game.Start();
        TutorialControlManager.Instance!.Init();
        await PresetBatches.LoadAtLogin();
        await User.Login();
        // HasAccess itself is the predicate and runs over all values of the enum, so a feature
        // added later that is open from the start fails here.
        Assert.DoesNotContain(Enum.GetValues<TutorialAccessType>(), Gates.HasAccess);

        SystemTools.LoadMainSceneFirstTime(null, false);
        await game.Until(static () => MainManager.GetInstance() is { IsInitDone: true });
        await game.Tap("FunctionButtons/Buttons/Teams");
        await game.Until(() => game.Text("dialogUI_mini") == TutorialAccessControl.PassTutorialMessage());
        await game.Tap("dialogUI_mini/Box/button");
        // The banner must not open a map that is still locked.
        await game.Tap("eventMap0");
        await game.Until(() => game.Text("dialogUI_mini") == TutorialAccessControl.PassTutorialMessage());
        await game.Tap("dialogUI_mini/Box/button");
        // No condition is met yet, so this call must stay silent.
        Gates.TryGrantAccess();
        Assert.Null(game.Text("dialogUI"));

        User.Player.TutorialStatus |= (int)TutorialFlag.Spa;
        Assert.True(Gates.HasAccess(TutorialAccessType.Team) && !Gates.HasAccess(AutoBattle) && !Gates.HasAccess(QuickBattle));
        Gates.TryGrantAccess();
        Assert.Equal("已解鎖【隊伍, 養劍館, 快速養劍, 快速選單, 商城, 鍛造, 聚寶盆, 素材關卡, 支線關卡】", game.Text("dialogUI/Box/contentText"));
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Tap("FunctionButtons/Buttons/Teams");
        await game.Until(static () => Scenes.Find<TeamUI>() is { activeInHierarchy: true });

        // Stage 116 unlocks several features. In the battle, the player has only seen the button for one of them.
        var button = new SceneObject("Auto", Scenes.Find<TeamUI>()!.Object);
        // Only AutoBattle gets a blocker, yet the next dialog must name four features: the
        // announcement may not depend on which buttons are registered.
        Gates.InitBlocker(AutoBattle, button, button.Add<Image>());
        User.StageNetwork.StageDict[116] = new Networking.Stage { PresetID = 116, State = true };
        Assert.True(Gates.HasAccess(AutoBattle) && Gates.HasAccess(Reform) && !Gates.HasAccess(SoulFusion));
        Gates.TryGrantAccess();
        Assert.Equal("已解鎖【加速戰鬥, 出手習慣, 自動戰鬥, 改造】", game.Text("dialogUI/Box/contentText"));
        // Stage 116 left QuickBattle and SoulFusion closed; a cleared stage 133 opens both.
        User.StageNetwork.StageDict[133] = new Networking.Stage { PresetID = 133, State = true };
        Assert.True(Gates.HasAccess(QuickBattle) && Gates.HasAccess(SoulFusion));
    }, hasTutorial: true);
}

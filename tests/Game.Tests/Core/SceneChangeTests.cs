/*
 * Checks that requests to change the scene end on a usable screen, also when they overlap or fail.
 * The tests open a Destination, whose SetUp runs during the change and whose Open callback runs
 * when the scene is seen, or call ButtonFunctionTools. By holding up or breaking the set-up they
 * reach the unusual cases. Several end with a tap, which shows that the screen arrived at
 * responds.
 */
using Kelto.MainScene;

namespace Kelto.Tests;

public class SceneChangeTests
{
    [Fact]
    public void MissingSceneKeepsPlayerOnCurrentScreen() => GameClient.Play(async game =>
    {
        await game.Start();
        new Destination("Nowhere").Open();
        await game.Frames(2);
        Assert.Equal("此功能尚未開啟", game.Text("systemRemindUI"));
        // The failed request must not leave a trace in m_nowScene, which is still empty on the
        // title.
        Assert.Equal(("", "LoginScene"), (GameManager.GetInstance()!.m_nowScene, Scenes.Active.Name));
        await game.Tap("m_loginButton");
    });

    [Fact]
    public void ScenesRequestedTogetherOpenInOrder() => GameClient.Play(async game =>
    {
        await game.Start();
        var root = GameManager.GetInstance()!;
        var log = new List<string>();
        OpenScene("Arena");
        OpenScene("Movements");
        // Both names change with the request, not with the arrival: neither scene is open yet.
        Assert.Equal(("Movements", "Arena"), (root.m_nowScene, root.m_prevScene));
        // Each scene adds two entries, one from its set-up and one when it is seen.
        await game.Until(() => log.Count == 4);
        Assert.Equal(["Arena", "Arena is seen", "Movements", "Movements is seen"], log);

        void OpenScene(string scene) => new Destination(scene)
        {
            HasShortcutMenu = false,
            SetUp = async () =>
            {
                await MainThread.Delay(1);
                Assert.NotNull(Scenes.FindObject("FullScreen"));
                // Joining all loaded scenes shows that the previous one is gone by now. Otherwise
                // the entry would be "Arena, Movements".
                log.Add(string.Join(", ", Scenes.Loaded.Select(loaded => loaded.Name)));
            },
        }.Open(() => log.Add($"{scene} is seen"));
    });

    [Fact]
    public void TitleOpensDuringUnfinishedSceneChange() => GameClient.Play(async game =>
    {
        await game.Start();
        var root = GameManager.GetInstance()!;
        var (isSettingUp, isVisible) = (false, false);
        // The task never completes, so this change stays unfinished and the request for Room has
        // to wait behind it.
        new Destination("Arena") { SetUp = () => { isSettingUp = true; return new TaskCompletionSource().Task; } }.Open();
        new Destination("Room").Open(() => isVisible = true);
        await game.Until(() => isSettingUp);
        ButtonFunctionTools.OpenLoginScene();
        // The title comes with a new game manager. Without the comparison, the old one, already
        // initialized, would end the wait at once.
        await game.Until(() => GameManager.GetInstance() is { m_hasInit: true } next && next != root);
        await game.Tap("m_loginButton");
        // Opening the title also discards the request that was still waiting.
        Assert.False(isVisible);
    });

    [Fact]
    public void DormitoryThatFailsLeadsToMainScreen() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        ButtonFunctionTools.OpenDormScene();
        await game.Until(static () => DormScene.DormManager.GetInstance() is not null);
        // The manager exists but the dormitory is still being set up, so taking away the control
        // makes the rest of the set-up fail.
        Rooms.uiCanvasControl = null;
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(static () => MainManager.GetInstance() is { IsInitDone: true } && !LoadUI.IsNeeded);
        // Takes the expected errors, and the next tap shows that the main screen can be used.
        Assert.NotEmpty(game.TakeErrors());
        await game.Tap("Buttons/Mail");
    });

    [Fact]
    public void SceneThatFailsLeadsToTitle() => GameClient.Play(async game =>
    {
        await game.Start();
        var root = GameManager.GetInstance()!;
        new Destination("Arena") { HasShortcutMenu = false, SetUp = static () => throw new IOException("broken") }.Open();
        await game.Tap("dialogUI/Box/Buttons/button1");
        Assert.Contains("broken", Assert.Single(game.TakeErrors()));
        // As the set-up failed after the start, the way back leads to a title with a new manager,
        // hence the comparison with the old one.
        await game.Until(() => GameManager.GetInstance() is { m_hasInit: true } next && next != root);
        await game.Tap("m_loginButton");
    });
}

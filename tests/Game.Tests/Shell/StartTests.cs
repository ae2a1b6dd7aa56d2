/*
 * Starts the client under bad conditions, such as missing files or a server that is silent or
 * refuses, and checks that the player can go on without restarting the program. The tests break
 * something, open the login scene, repair the cause and press the button of the dialog.
 * GameManager's m_hasInit then signals a complete start, and the tap on m_loginButton shows that
 * the title can be used. The last test covers the opposite direction, from a running session back
 * to the title.
 */
namespace Kelto.Tests;

public class StartTests
{
    /// <summary>Each case removes one file from the server: the list of changed content, a table, or a file that is downloaded in advance.</summary>
    [Theory]
    [InlineData("latest")]
    [InlineData("Preset_SystemText.json")]
    [InlineData("ForgingRates")]
    public void MissingStartFileCanBeRequestedAgain(string lost) => GameClient.Play(async game =>
    {
        game.Lose(lost);
        await game.Open("LoginScene");
        // The file is still missing at this tap, so the dialog has to come back instead of leaving
        // the player stuck.
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(() => game.Text("dialogUI") == "提醒");

        game.Find(lost);
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(() => GameManager.GetInstance()!.m_hasInit);
        game.TakeErrors();
        await game.Tap("m_loginButton");
    });

    [Fact]
    public void StartCanBeRepeatedAfterServerFailure() => GameClient.Play(async game =>
    {
        await game.StopServer();
        await game.Open("LoginScene");
        // The server is still stopped, so this repetition must end in the connection message
        // again.
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(() => game.Text("dialogUI/Box/contentText") == "無法連線");

        await game.StartServer();
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(() => GameManager.GetInstance() is { m_hasInit: true });
        game.TakeErrors();
        await game.Tap("m_loginButton");
    });

    /// <summary>At first, the server does not respond at all. The loading screen is visible until it does.</summary>
    [Theory]
    [InlineData("404 Not Found", "{}")]
    [InlineData("401 Unauthorized", "{}")]
    [InlineData("200 OK", """{"error": 0, "data": {"needUpdateByStore": true}}""")]
    public void RejectedStartShowsMessageAndCanBeRepeated(string status, string reply) => GameClient.Play(async game =>
    {
        await game.StopServer();
        // Holds back the reply until SetResult is called. Requests share this one task, so a
        // request sent later gets the same answer at once.
        var answer = new TaskCompletionSource<TestServer.Answer>();
        using var server = new TestServer((_, _) => answer.Task);
        // Game requests and content both go to the test server, so whichever is asked first meets
        // the same silence.
        NetworkConfig.Connect(server.Address, server.Address);
        await game.Open("LoginScene");
        await game.Until(() => LoadUI.GetInstance() is { loadingPanel_Simple.ActiveSelf: true });
        answer.SetResult(TestServer.Answer.Create(reply, status));
        await game.Until(() => game.Text("dialogUI/Box/contentText") is not null);
        // The player must see words, not a raw error. The third case arrives as a successful
        // reply, so it must be recognised by its data.
        Assert.DoesNotContain("error", game.Text("dialogUI/Box/contentText"));

        await game.StartServer();
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(() => GameManager.GetInstance() is { m_hasInit: true });
        await game.Tap("m_loginButton");
    });

    [Fact]
    public void MissingMenuTableCanBeLoadedAgain() => GameClient.Play(async game =>
    {
        // The start completes with the table in place. It is removed only afterwards, so that the
        // failure falls into the loading after the login.
        await game.Start();
        game.Lose("Preset_HelpData.json");
        await game.Tap("m_loginButton");
        await game.Tap("m_userTermUIEnterBtn");
        await game.Until(() => game.Text("dialogUI") == "提醒");
        game.Find("Preset_HelpData.json");
        await game.Tap("dialogUI/Box/Buttons/button1");
        game.TakeErrors();
        // IAPController is the sign that loading has gone on to its end. The checks below show
        // that other tables were loaded despite the interruption.
        await game.Until(() => GameManager.IAPController is not null);
        Assert.True(ShopPreset.Instance.Length > 0 && QuestPreset.Instance.Length > 0);
        Assert.Contains("luo-hantin", SystemTools.GetCgNames());
    });

    [Fact]
    public void ReturnToTitleStartsNewSession() => GameClient.Play(async game =>
    {
        await game.Start();
        // Repeating the return makes leftovers of old sessions add up, so the counts below would
        // exceed 1.
        for (var i = 0; i < 10; i++)
        {
            var (root, user, canvas) = (GameManager.GetInstance(), UserNetwork.GetInstance(), SystemUI.GetInstance());
            // The round number is written before the return and read after it, which shows that
            // the user's settings survive the new session.
            ConfigTools.UserConfig!.battleSpeed = i;
            ButtonFunctionTools.ConfirmRelogin();
            await game.Tap("dialogUI/Box/Buttons/button1");
            // Several requests can fail at once, and each failure returns to the title.
            UserNetwork.Relogin();

            // The old manager has m_hasInit set as well, so the wait must also demand a different
            // object.
            await game.Until(() => GameManager.GetInstance() is { m_hasInit: true } next && next != root);
            Assert.True(!root.Exists() && !user.Exists() && !canvas.Exists());
            Assert.Equal((1, 1, 1, 1), (Count<GameManager>(), Count<UserNetwork>(), Count<SystemUI>(), Count<LoadUI>()));
            Assert.Equal(i, ConfigTools.UserConfig!.battleSpeed);
            await game.Tap("m_loginButton");
        }

        // Inactive objects are included, because a hidden leftover would still be a second
        // instance.
        static int Count<T>() where T : class => Scenes.FindAll<T>(withInactive: true).Count;
    });
}

/*
 * Drives a running game client through the title screen to check how an account is created, saved,
 * replaced and recovered. The tests tap through the login, wait in EnterMainScene, and go back
 * with BackToTitle to see what the client reads from its data folder the next time. Failures are
 * provoked from outside, by blocking or removing files or by stopping the server. GameManager
 * identifies a title screen: its instance must be remembered before an action that reloads the
 * title, and TitleAfter then waits for a different one.
 */
using Kelto.Networking;

namespace Kelto.Tests;

public class LoginTests
{
    /// <summary>
    /// Read anew at each use, so after a return to the title the tests see the object that User
    /// holds at that moment.
    /// </summary>
    static AccountNetwork Account => User.AccountNetwork;

    [Fact]
    public void TermsAreAskedOnceAndTheCodeContinuesOnAnotherDevice() => GameClient.Play(async game =>
    {
        await game.Start();
        await game.Until(() => game.Text("m_idText") == "");
        await game.Tap("m_loginButton");
        // Refusing the terms must leave the login button usable and record nothing. The comparison
        // with a list of one event below checks this.
        await game.Tap("m_userTermUICancelBtn");
        await game.Tap("m_loginButton");
        await game.Tap("m_userTermUIEnterBtn");
        await EnterMainScene(game);
        Assert.Equal(["terms_accepted 0 0 0"], ((LocalAnalytics)Outside.Analytics).Events);
        var (id, playerCode) = (Account.GetAccountID(), Account.GetPlayerCode());
        // The code is generated while this device is still logged in. It is entered further down,
        // where the client no longer knows the account.
        var code = (await Account.GenerateContinuationCode())!.ContinuationCode;

        await BackToTitle(game);
        await game.Until(() => game.Text("m_idText") == $"ID: {playerCode}");
        // No terms button is tapped this time. If the terms were asked again, the main scene would
        // not open.
        await game.Tap("m_loginButton");
        await EnterMainScene(game);
        Assert.Equal(id, Account.GetAccountID());

        // An empty data folder makes the client behave like another device. The path must change
        // before the return to the title, and the empty ID label then shows that no account was
        // found.
        DataFolder.Path = Path.Combine(DataFolder.Path, "other");
        await BackToTitle(game);
        await game.Until(() => game.Text("m_idText") == "");
        await game.Tap("m_openButtonGroup");
        await game.Tap("m_accountButton");
        await game.Tap("m_continueAccountUIContinuationCodeBtn");
        await game.Tap("AccountID/InputField");
        await game.Type(playerCode);
        await game.Tap("ContinuationCode/InputField");
        // A wrong code comes first. Its message is closed with button1, and the form must stay
        // open for a second attempt.
        await game.Type("x");
        await game.Tap("ExecuteBtn");
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Tap("ContinuationCode/InputField");
        // One Backspace is enough because the wrong code has one character. Without it, the field
        // would hold "x" followed by the real code.
        await game.Press(Key.Backspace);
        await game.Type(code);
        await game.Tap("ExecuteBtn");
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(() => game.Text("m_idText") == $"ID: {playerCode}");
        await game.Tap("m_loginButton");
        await EnterMainScene(game);
        Assert.Equal(id, Account.GetAccountID());
    });

    [Fact]
    public void AccountOfThisDeviceIsReplacedOnlyAfterAQuestion() => GameClient.Play(async game =>
    {
        await game.Start();
        // Logs in directly, without the buttons and the terms, because this test only needs an
        // existing account.
        Assert.True(await User.Login());
        var (id, playerCode) = (Account.GetAccountID(), Account.GetPlayerCode());
        // A separate client of the same server plays the second device. It gets its own account
        // and a code for it, and the game's own files are not involved.
        using var device = new ServerClient(new Uri(User.NetworkConfig.ServerURL));
        var other = (await device.LogIn()).Account;
        var code = (await device.Ask<GenerateContinuationCodeResponse>("account/generatecontinuationcode")).ContinuationCode;

        await BackToTitle(game);
        await game.Tap("m_openButtonGroup");
        await game.Tap("m_accountButton");
        await game.Tap("m_continueAccountUIContinuationCodeBtn");
        await game.Tap("AccountID/InputField");
        await game.Type(other.PlayerID);
        await game.Tap("ContinuationCode/InputField");
        await game.Type(code);
        await game.Tap("ExecuteBtn");
        // The question must name the account that would be lost, so the text is searched for the
        // player code of this device.
        await game.Until(() => game.Text("dialogUI/Box/contentText")?.Contains(playerCode) == true);
        // button2 declines, and the account must stay the same. The form keeps its input, so
        // ExecuteBtn can be tapped again without typing.
        await game.Tap("dialogUI/Box/Buttons/button2");
        Assert.Equal(id, Account.GetAccountID());
        await game.Tap("ExecuteBtn");
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(() => game.Text("dialogUI/Box/contentText")?.Contains(other.PlayerID) == true);
        Assert.Equal(other.ID, Account.GetAccountID());
        // The replaced account is not deleted. Its data remains in a file beside the current one,
        // with the suffix ".aside".
        Assert.Contains($"{id}", File.ReadAllText(Account.AccountConfigPath + ".aside"));
    });

    /// <summary>A folder has the name of the temporary file, so the account cannot be written. A full disk has the same effect.</summary>
    [Fact]
    public void AccountIsUsedOnlyAfterItWasWritten() => GameClient.Play(async game =>
    {
        const string text = "dialogUI/Box/contentText";
        await game.Start();
        var obstacle = Account.AccountConfigPath + ".new";
        Directory.CreateDirectory(obstacle);
        await game.Tap("m_loginButton");
        await game.Tap("m_userTermUIEnterBtn");
        // button1 repeats the attempt. The folder is still there, so the same message must come
        // back, and the player must still have no ID.
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(() => game.Text(text)?.Contains("無法寫入") == true);
        Assert.Equal(0, User.Player.ID);
        Directory.Delete(obstacle);
        await game.Tap("dialogUI/Box/Buttons/button1");
        await EnterMainScene(game);
        var id = User.Player.ID;
        // The ID in memory and the ID in the file must agree once the main scene is open.
        Assert.Equal(id, Account.ReadAccountConfig().accountID);

        using var device = new ServerClient(new Uri(User.NetworkConfig.ServerURL));
        var other = (await device.LogIn()).Account;
        var code = (await device.Ask<GenerateContinuationCodeResponse>("account/generatecontinuationcode")).ContinuationCode;
        Directory.CreateDirectory(obstacle);
        // The server knows the code, but the new account cannot be saved. The method must return
        // false and leave the old account in use, both as the reported ID and as the account
        // object.
        Assert.False(await Account.ContinueAccount_ContinuationCode(other.PlayerID, code));
        Assert.Contains("無法寫入", game.Text(text));
        Assert.Equal((id, id), (Account.GetAccountID(), Account.Account!.ID));
        Directory.Delete(obstacle);
        // The same code is used again, so a failed write must not use it up.
        Assert.True(await Account.ContinueAccount_ContinuationCode(other.PlayerID, code));
        Assert.Equal(other.ID, Account.ReadAccountConfig().accountID);
        // The blocked writes were intended, so their errors are taken from the client before the
        // test ends.
        game.TakeErrors();
    });

    /// <summary>
    /// A key file that cannot be read stands for a locked password store. The player first tries again, and then begins with a new account.
    /// </summary>
    [Fact]
    public void UnreadableAccountIsKept() => GameClient.Play(async game =>
    {
        await game.Start();
        Assert.True(await User.Login());
        var (id, file, key) = (Account.GetAccountID(), Account.AccountConfigPath, Path.Combine(DataFolder.Path, "key"));
        // The text of the account file is remembered, to compare it with the file that is set
        // aside at the end.
        var kept = File.ReadAllText(file);
        Lock();
        await BackToTitle(game);
        await game.Tap("m_loginButton");
        // button1 chooses to try again. After Unlock, the same account must open.
        await game.Tap("dialogUI/Box/Buttons/button1");

        Unlock();
        await game.Tap("m_loginButton");
        await EnterMainScene(game);
        Assert.Equal(id, Account.GetAccountID());

        Lock();
        await BackToTitle(game);
        await game.Tap("m_loginButton");
        // button2 chooses a new account, and button1 confirms the question that follows. The next
        // login therefore asks for the terms again.
        await game.Tap("dialogUI/Box/Buttons/button2");
        await game.Tap("dialogUI/Box/Buttons/button1");
        Unlock();
        await game.Tap("m_loginButton");
        await game.Tap("m_userTermUIEnterBtn");
        await EnterMainScene(game);
        Assert.NotEqual(id, Account.GetAccountID());
        // The unreadable account must be set aside unchanged, so that it is still there when its
        // key can be read again.
        Assert.Equal(kept, File.ReadAllText(file + ".aside"));

        // A symbolic link to itself cannot be read.
        void Lock()
        {
            // The key must be moved away first, because a link cannot be created under a name that
            // is in use.
            File.Move(key, key + "1");
            File.CreateSymbolicLink(key, key);
        }

        // Overwriting replaces the link with the real key, so Lock can be called again later.
        void Unlock() => File.Move(key + "1", key, overwrite: true);
    });

    [Fact]
    public void FolderWithoutItsKeyKeepsTheAccountAndItsCode() => GameClient.Play(async game =>
    {
        await game.Start();
        Assert.True(await User.Login());
        var (id, playerCode) = (Account.GetAccountID(), Account.GetPlayerCode());
        var code = (await Account.GenerateContinuationCode())!.ContinuationCode;
        SafeFile.Delete(Path.Combine(DataFolder.Path, "key"));
        // The first round shows that a login works without the key. The second shows that the
        // first one left files behind that can be read again.
        for (var login = 1; login <= 2; login++)
        {
            await BackToTitle(game);
            await game.Tap("m_loginButton");
            await EnterMainScene(game);
            Assert.Equal(id, User.Player.AccountID);
        }
        // The code dates from before the key was deleted. It must still be valid after both
        // logins.
        Assert.True(await Account.ContinueAccount_ContinuationCode(playerCode, code));
    });

    /// <summary>The player's folder was copied over an older one. So the account is from one computer, and the login data from the other one.</summary>
    [Fact]
    public void RetryWorksIfLoginDataDoesNotMatchTheAccount() => GameClient.Play(async game =>
    {
        await game.Start();
        Assert.True(await User.Login());
        var (id, playerCode) = (Account.GetAccountID(), Account.GetPlayerCode());
        var code = (await Account.GenerateContinuationCode())!.ContinuationCode;
        // Renews only the login data and leaves the account file as it is, so the two no longer
        // match.
        Assert.NotNull(User.NetworkConfig.RenewLogin(id));
        await BackToTitle(game);

        // The disk is full during the first attempt. A folder with the name of the temporary file has the same effect.
        var obstacle = Account.AccountConfigPath + ".new";
        Directory.CreateDirectory(obstacle);
        await game.Tap("m_loginButton");
        await game.Until(() => game.Text("dialogUI/Box/contentText")?.Contains("磁碟空間") == true);
        game.TakeErrors();
        Directory.Delete(obstacle);
        await Retry();

        // Even with the disk writable again, this login ends in a dialog and a new title screen.
        // Only the login after it reaches the main scene.
        await game.Tap("m_loginButton");
        await Retry();
        await game.Tap("m_loginButton");
        await EnterMainScene(game);
        Assert.Equal(id, User.Player.AccountID);
        Assert.True(await Account.ContinueAccount_ContinuationCode(playerCode, code));

        // The account itself was not copied.
        Assert.True(Account.SetAccount(new Account { ID = 5, Password = "x" }, "5"));
        await BackToTitle(game);
        await game.Tap("m_loginButton");
        // The message must advise the player to copy the whole folder. The account with ID 5 must
        // stay in place and not be exchanged for a new one.
        await game.Until(() => game.Text("dialogUI/Box/contentText")?.Contains("複製整個資料夾") == true);
        await Retry();
        Assert.Equal(5, Account.GetAccountID());

        async Task Retry()
        {
            // Remembered before the tap, because the tap may already start to replace the title
            // screen.
            var root = GameManager.GetInstance();
            await game.Tap("dialogUI/Box/Buttons/button1");
            await TitleAfter(game, root);
        }
    });

    [Fact]
    public void LoginCanBeRepeatedAfterAConnectionLossAtAnyStep() => GameClient.Play(async game =>
    {
        // The server stops before the title opens, so even the first request of the title fails.
        // Each confirmed dialog leads to another attempt.
        await game.StopServer();
        await game.Open("LoginScene");
        await Confirm();
        await Confirm();
        await GivesUp(); // Give up while the server is still stopped. Otherwise, no dialog appears.
        await game.StartServer();
        await Confirm();

        await TapWithoutServer("m_loginButton");
        await game.Tap("m_loginButton");
        await TapWithoutServer("m_userTermUIEnterBtn");

        // Stop the server between the login and the main screen.
        await PresetBatches.LoadAtLogin();
        await User.Login();
        await WithoutServer(() => SystemTools.LoadMainSceneFirstTime(null, true));
        await game.Tap("m_loginButton");
        await EnterMainScene(game);

        // Waits for the button while the server still runs, because the title cannot be built
        // without it. The tap is not awaited, so that WithoutServer can go on to wait for the
        // dialog.
        async Task TapWithoutServer(string path)
        {
            await game.Until(() => Scenes.FindObject(path) is not null);
            await WithoutServer(() => game.Tap(path).Forget());
        }

        // The server stays down until the dialog is open, so the action surely fails. It runs
        // again before the dialog is confirmed, because the title that follows needs it.
        async Task WithoutServer(Action act)
        {
            var root = GameManager.GetInstance();
            await game.StopServer();
            act();
            await game.Until(() => game.Text("dialogUI") is not null);
            await game.StartServer();
            await Confirm();
            await TitleAfter(game, root);
        }

        // Compares the whole text, so a dialog about another problem does not count as a lost
        // connection.
        Task GivesUp() => game.Until(() => game.Text("dialogUI/Box/contentText") == "無法連線");

        async Task Confirm()
        {
            await GivesUp();
            await game.Tap("dialogUI/Box/Buttons/button1");
        }
    });

    /// <summary>
    /// The pattern also fails on null, so this can wait while the scene is still loading.
    /// </summary>
    static Task EnterMainScene(GameClient game) => game.Until(static () => Kelto.MainScene.MainManager.GetInstance() is { IsInitDone: true });

    /// <summary>
    /// The old instance must be read before Relogin. If it were read later, it could already be the
    /// new one, and the wait would not end.
    /// </summary>
    static async Task BackToTitle(GameClient game)
    {
        var root = GameManager.GetInstance();
        UserNetwork.Relogin();
        await TitleAfter(game, root);
    }

    /// <summary>
    /// An initialised manager is not enough, because the old title is initialised too and would end
    /// the wait at once. With null as root, the first initialised manager counts.
    /// </summary>
    static Task TitleAfter(GameClient game, GameManager? root)
        => game.Until(() => GameManager.GetInstance() is { m_hasInit: true } next && next != root);
}

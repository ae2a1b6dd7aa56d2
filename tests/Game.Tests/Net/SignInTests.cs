using Kelto.Networking;

namespace Kelto.Tests;

public class SignInTests
{
    /// <summary>The player cancels the sign-in, cannot reach it, has no name, and finally succeeds. Then the account continues on a new device.</summary>
    [Fact]
    public void LostAccountContinuesWithGoogleButNotWithGuessedToken() => GameClient.Play(async game =>
    {
        await game.Start();
        var account = User.AccountNetwork;
        var google = new LocalSignIn("google") { Result = SignInResult.Cancelled };
        Outside.Google = google;
        Assert.True(await User.Login());
        var id = account.GetAccountID();

        Assert.False(await account.AddGoogleSignInOauth());
        Assert.Equal(Tools.GetSystemText(SystemText.CancelOAuthAction), game.Text("dialogUI/Box/contentText"));
        google.Result = SignInResult.Failed;
        Assert.False(await account.AddGoogleSignInOauth());
        Assert.Equal("Google 登入沒有成功，請稍後再試一次。", game.Text("dialogUI/Box/contentText"));
        (google.Result, google.User) = (SignInResult.Done, "");
        Assert.False(await account.AddGoogleSignInOauth());
        Assert.Equal(Tools.GetSystemText(SystemText.IdTokenVerifyError), Dialogs.dialogUI_mini.contentText.Value);
        google.User = "afu";
        Assert.True(await account.AddGoogleSignInOauth());
        Assert.Equal("afu", account.Account!.GoogleUserID);

        // Another program of this machine knows the name, but not the secret.
        using (var program = new ServerClient(new Uri(User.NetworkConfig.ServerURL)))
            Assert.Equal(SBErrorCode.Continue_Account_Not_Found, await program.Try("account/continueaccount", new ContinueAccountRequest
            {
                platform = "Google", IdToken = "google:afu:afu",
            }));

        // The player has lost the folder with the account file.
        SafeFile.Delete(account.AccountConfigPath);
        Assert.Equal(0, account.ReadAccountConfig().accountID);
        Assert.True(await account.ContinueAccount_Google());
        Assert.True(await User.Login());
        Assert.Equal(id, account.GetAccountID());
    });
}

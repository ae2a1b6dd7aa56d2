/*
 * Checks how the account file is written, encrypted, read back and kept when something fails. A
 * Session with canned responses stands in for the server, and the tests act through its user's
 * AccountNetwork and Login. Settings and NetworkConfig.Connect choose which server, and so which
 * file, is in use; tests that change this setting delete it and connect again at the end. The log
 * is recorded throughout, and Dispose searches it for secrets.
 */
namespace Kelto.Tests;

/// <summary>The account file of a device.</summary>
public sealed class AccountTests : IDisposable
{
    readonly List<string> log = [];
    /// <summary>
    /// The order of the cases matters. A request whose text contains "blocked" gets an error on
    /// whatever path; otherwise a login gets only a Player and no Account, and other paths get a
    /// full account with password and transfer code.
    /// </summary>
    readonly Session session = new((path, request) => request.Contains("blocked") ? """{"error": 28007}"""
        : path == "account/login" ? """{"error": 0, "data": {"Player": {"ID": 7}}}""" : """
        {"error": 0, "data": {"Account": {"ID": 12, "Password": "hunter2", "TransferCode": "sesame"}, "PlayerCode": "ABC"}}
        """);

    public AccountTests() => Log.Written += Listen;

    static string FilePath => Path.Combine(DataFolder.Path, "AccountConfig", "AccountConfigRelease");

    /// <summary>
    /// xUnit creates and disposes an instance for each test, so this check of the log applies to
    /// each of them. Listening stops first, because Log.Written would otherwise keep the instance
    /// alive and go on filling its list.
    /// </summary>
    public void Dispose()
    {
        Log.Written -= Listen;
        session.Dispose();
        Assert.DoesNotContain(log, line => line.Contains("hunter2") || line.Contains("sesame"));
    }

    [Fact]
    public void AccountIsStoredForTheNextStart()
    {
        Assert.Equal(0, session.User.AccountNetwork.GetAccountID());
        Assert.True(File.Exists(FilePath));
        Assert.True(session.Run(() => session.User.AccountNetwork.ContinueAccount_ContinuationCode("ABC", "1234")));
        AssertFileIsUnchanged();
    }

    /// <summary>The file may contain plain passwords.</summary>
    [Fact]
    public void PlainPasswordsAreEncryptedWhenRead()
    {
        Write("""{"accountID": 12, "PlayerCode": "ABC", "password": "hunter2", "transferCode": "sesame"}""");
        Assert.Equal(12, session.User.AccountNetwork.GetAccountID());
        AssertFileIsUnchanged();
    }

    /// <summary>
    /// The cases are JSON that breaks off, text that is no JSON, an empty file and a file of null
    /// characters. Each must still count as an account, so that the login fails instead of creating
    /// a new one over it.
    /// </summary>
    [Theory]
    [InlineData("""{"accountID": 12, "password": "hunter2""")]
    [InlineData("hunter2")]
    [InlineData("")]
    [InlineData("\0\0\0\0")]
    public void DamagedAccountFileIsNotReplacedWithoutAQuestion(string damaged)
    {
        Write(damaged);
        Assert.True(session.User.AccountNetwork.HasAccount);
        Assert.False(session.Run(() => session.User.Login()));
        Assert.Equal(damaged, File.ReadAllText(FilePath));
    }

    /// <summary>
    /// The canned login response has a player with ID 7 but no account. Login must refuse it as a
    /// whole: the file stays as it was and the player's ID stays 0.
    /// </summary>
    [Fact]
    public void IncompleteLoginResponseKeepsTheOldAccount()
    {
        Assert.True(session.Run(() => session.User.AccountNetwork.ContinueAccount_ContinuationCode("ABC", "1234")));
        Assert.False(session.Run(() => session.User.Login()));
        AssertFileIsUnchanged();
        Assert.Equal(0, session.User.Player.ID);
    }

    [Fact]
    public void EachServerHasItsOwnAccountFile()
    {
        Assert.True(session.Run(() => session.User.AccountNetwork.ContinueAccount_ContinuationCode("ABC", "1234")));
        var server = new Uri("http://127.0.0.1:1/");
        Settings.Set("ReleaseServer", "https://example.com:8443/game/");
        NetworkConfig.Connect(server, server);
        // The first server's account is already stored, yet the ID is 0 here because the new
        // server address leads to a different file.
        Assert.Equal(0, session.User.AccountNetwork.ReadAccountConfig().accountID);
        // Host, port and path are joined by underscores and the final slash is dropped, so
        // example.com:8443/game/ becomes example.com_8443_game.
        Assert.Equal("AccountConfigRelease-example.com_8443_game", Path.GetFileName(session.User.AccountNetwork.AccountConfigPath));

        Settings.Set("ReleaseServer", "http://example.com");
        // A plain http address for this host is refused with an exception. The setting must be
        // deleted before the next Connect, which then finds the first file again.
        Assert.Throws<InvalidDataException>(() => NetworkConfig.Connect(server, server));
        Settings.Delete("ReleaseServer");
        NetworkConfig.Connect(server, server);
        AssertFileIsUnchanged();
    }

    /// <summary>Only the built-in server may give new login data without a password.</summary>
    [Fact]
    public void AccountOfAnotherServerStaysUnchangedWithoutItsKey()
    {
        var server = new Uri("http://127.0.0.1:1/");
        Settings.Set("ReleaseServer", "https://example.com");
        NetworkConfig.Connect(server, server, static id => new Account { ID = id, Password = "new" });
        var network = session.User.AccountNetwork;
        Assert.True(network.SetAccount(new Account { ID = 12, Password = "hunter2", TransferCode = "sesame" }, "ABC"));
        var kept = File.ReadAllText(network.AccountConfigPath);
        // Without the key file the stored passwords cannot be decrypted. Login has to fail and
        // leave the file's text as it is, although the callback above could supply a new password.
        SafeFile.Delete(Path.Combine(DataFolder.Path, "key"));
        Assert.False(session.Run(() => session.User.Login()));
        Assert.True(network.HasAccount);
        Assert.Equal(kept, File.ReadAllText(network.AccountConfigPath));
        Settings.Delete("ReleaseServer");
        NetworkConfig.Connect(server, server);
    }

    [Fact]
    public void BlockedAccountGetsNoNewLoginData()
    {
        var (network, server) = (session.User.AccountNetwork, new Uri(session.User.NetworkConfig.ServerURL));
        NetworkConfig.Connect(server, server, static id => new Account { ID = id, Password = "new" });
        // The stored password puts the word "blocked" into the login request, which triggers the
        // error response. The password staying the same shows that the callback's "new" was not
        // used.
        Assert.True(network.SetAccount(new Account { ID = 12, Password = "blocked" }, "ABC"));
        Assert.False(session.Run(() => session.User.Login()));
        Assert.Equal("blocked", network.ReadAccountConfig().password);
    }

    static void Write(string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(FilePath)!);
        File.WriteAllText(FilePath, text);
    }

    /// <summary>
    /// Checks both sides of the encryption: the secrets do not appear in the file's text, and a
    /// newly created AccountNetwork, which has nothing in memory yet, gets the original values
    /// back.
    /// </summary>
    void AssertFileIsUnchanged()
    {
        var text = File.ReadAllText(FilePath);
        Assert.DoesNotContain("hunter2", text);
        Assert.DoesNotContain("sesame", text);
        var account = new AccountNetwork(session.User).accountConfig;
        Assert.Equal((12, "ABC", "hunter2", "sesame"), (account.accountID, account.PlayerCode, account.password, account.transferCode));
    }

    void Listen(LogLevel level, string text) => log.Add(text);
}

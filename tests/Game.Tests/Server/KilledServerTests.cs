/*
 * Checks that purchases survive a server that is killed at a random moment and a file that is
 * damaged afterwards. The test starts its own assembly again as a second process, which runs only
 * Serve, and both share one folder through an environment variable. Serve writes its address to a
 * file, the test waits for that file, buys tickets in parallel, kills the process and alters a
 * byte. The next round logs in to the same account and compares its tickets and crystals with the
 * counts kept by the test.
 */
using System.Diagnostics;
using Kelto.Networking;
using Server;

namespace Kelto.Tests;

/// <summary>Runs a server in its own process, kills it while it writes, and then damages a byte of a file.</summary>
public sealed class KilledServerTests : IDisposable
{
    const string FolderVariable = "MISTYROAD_SERVER_FOLDER";
    const int Price = 10, Article = 201, Ticket = 1002;

    /// <summary>
    /// The variable is set only for the started process, which so opens the folder of the test. The
    /// test itself creates a new one.
    /// </summary>
    readonly string folder = Environment.GetEnvironmentVariable(FolderVariable) ?? Directory.CreateTempSubdirectory("server").FullName;

    static CancellationToken Cancellation => TestContext.Current.CancellationToken;

    string AccountFolder => Path.Combine(folder, "accounts");

    string AddressPath => Path.Combine(folder, "address");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public async Task KilledServerLosesNoConfirmedChange()
    {
        Networking.Account? account = null;
        var (expectedWealth, confirmed, unconfirmed) = (0, 0, 0);
        for (var round = 0; round < 3; round++)
        {
            using var process = StartServer();
            using var client = new ServerClient(await WaitForAddress(process));
            var login = await client.LogIn(account);
            var tickets = login.ItemList.Single(item => item.PresetID == Ticket).Quantity;
            // Each ticket counts as the 10 crystals it costs, so a purchase leaves the sum
            // unchanged. If only the payment or only the ticket had been stored, the sum would be
            // off by 10.
            var wealth = login.Player.Crystal + login.Player.Crystal_Paid + Price * tickets;
            if (account is null) (account, expectedWealth, confirmed) = (login.Account, wealth, tickets);
            Assert.Equal(account.ID, login.Account.ID);
            // A request without an answer may or may not have been carried out. With 12 confirmed
            // and 3 unanswered purchases, 12 to 15 tickets are right.
            Assert.InRange(tickets, confirmed, confirmed + unconfirmed);
            Assert.Equal(expectedWealth, wealth);

            (confirmed, unconfirmed) = (tickets, 0);
            // The kill comes after 30 to 149 milliseconds, since the upper bound of Next is
            // exclusive.
            var end = Task.Delay(Random.Shared.Next(30, 150), Cancellation).ContinueWith(_ => process.Kill(), Cancellation);
            await Task.WhenAll(Enumerable.Range(0, 3).Select(_ => BuyUntilServerEnds(client)));
            await end;
            await process.WaitForExitAsync(Cancellation);
            // The process has to be gone before this, or it could still be writing the file that
            // is damaged.
            DamageOneByte(Random.Shared.GetItems(Directory.GetFiles(AccountFolder), 1)[0]);
        }

        static void DamageOneByte(string path)
        {
            var content = File.ReadAllBytes(path);
            // XOR with 1 to 255 changes the byte in every case, while 0 would leave it as it was.
            // An empty file has no byte to change.
            if (content.Length > 0) content[Random.Shared.Next(content.Length)] ^= (byte)Random.Shared.Next(1, 256);
            File.WriteAllBytes(path, content);
        }

        async Task BuyUntilServerEnds(ServerClient client)
        {
            try
            {
                // The counters move only after an answer. When the server dies, the exception
                // skips that step and the request remains in unconfirmed.
                for (var error = SBErrorCode.Success; error == SBErrorCode.Success; Interlocked.Increment(ref confirmed), Interlocked.Decrement(ref unconfirmed))
                {
                    // Counted before it is sent, because the server may store the purchase and be
                    // killed before it answers.
                    Interlocked.Increment(ref unconfirmed);
                    error = await client.Try("shop/buyitem", new BuyItemMsg { itemID = Article, number = 1 });
                }
            }
            catch (HttpRequestException)
            {
                // The server was killed.
            }
        }
    }

    /// <summary>Runs the server in the other process.</summary>
    [Fact(Explicit = true)]
    public async Task Serve()
    {
        await using var server = await GameServer.Start(Operations.All, AccountFolder, Content.FindShippedFolder());
        // Written only once the server is running, so the existence of the file means that it can
        // be reached.
        SafeFile.Write(AddressPath, server.Address.ToString());
        await Task.Delay(TimeSpan.FromMinutes(1), Cancellation);
    }

    Process StartServer()
    {
        // Otherwise WaitForAddress could read the address of the server killed in the round
        // before.
        SafeFile.Delete(AddressPath);
        var method = $"{typeof(KilledServerTests)}.{nameof(Serve)}";
        return Process.Start(new ProcessStartInfo("dotnet", [typeof(KilledServerTests).Assembly.Location, "-explicit", "only", "-method", method])
        {
            Environment = { [FolderVariable] = folder }, RedirectStandardOutput = true,
        })!;
    }

    async Task<Uri> WaitForAddress(Process process)
    {
        while (!File.Exists(AddressPath) && !process.HasExited) await Task.Delay(5, Cancellation);
        return SafeFile.Read(AddressPath, text => new Uri(text))!;
    }
}

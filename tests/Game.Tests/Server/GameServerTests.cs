using System.Text;
using Newtonsoft.Json.Linq;
using Server;

namespace Kelto.Tests;

public sealed class GameServerTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("server").FullName;
    readonly HttpClient http = new();

    public GameServerTests()
    {
        Log.ToConsole = false;
        // Else a refused request can break off before its answer is read.
        http.DefaultRequestHeaders.ExpectContinue = true;
    }

    string AccountPath => Path.Combine(folder, "account");

    public void Dispose()
    {
        http.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task WhatIsConfirmedOutlivesTheServerAndWhatFailsChangesNothing()
    {
        await using (var server = await Start())
        {
            Assert.Equal("""{"error":0,"data":{"ID":7}}""", await Ask(server, "Test/Set", "7"));
            Assert.Equal("""{"error":15006,"data":null}""", await Ask(server, "test/refuse", "8"));
            Assert.Equal("500", await Ask(server, "test/fail", "9"));
            Assert.Equal("400", await Ask(server, "test/set", "{ not json"));
            Assert.Equal("404", await Ask(server, "test/unknown", "null"));
            Assert.Equal("413", await Ask(server, "test/set", new string(' ', 2_000_000)));
            Assert.Equal("""{"error":0,"data":7}""", await Ask(server, "test/get", "null"));
        }

        // As if the process had died while it wrote the next state.
        File.WriteAllText(AccountPath + ".new", "{\"ID\":");
        await using var next = await Start();
        Assert.Equal("""{"error":0,"data":7}""", await Ask(next, "test/get", "null"));
        Assert.Equal("""{"error":0,"data":{"ID":8}}""", await Ask(next, "test/set", "8"));
    }

    [Fact]
    public async Task RequestsAtOnceAreAnsweredOneAfterTheOther()
    {
        await using var server = await Start();
        await Task.WhenAll(Enumerable.Range(0, 50).Select(_ => Ask(server, "test/count", "null")));
        Assert.Equal("""{"error":0,"data":50}""", await Ask(server, "test/get", "null"));
    }

    [Fact]
    public async Task OnlyFilesOfTheContentAreHandedOut()
    {
        var file = ContentFile.Of("hello"u8);
        File.WriteAllText(Path.Combine(folder, file.Name), "hello");
        File.WriteAllText(Path.Combine(folder, Content.LatestName), file.ToString());
        File.WriteAllText(AccountPath, "{}");
        await using var server = await Start();
        Assert.Equal("hello", await Get(server, file.Name));
        Assert.Equal(file.ToString(), await Get(server, "latest"));
        foreach (var path in (string[])["account", "%2e%2e%2faccount", "..%5caccount", new string('0', 64), ""])
            Assert.Equal("404", await Get(server, path));
    }

    Task<GameServer> Start() => GameServer.Start(new Operations()
        .Add<int>("test/set", (account, id) =>
        {
            account.ID = id;
            return new { account.ID };
        })
        .Add<JToken>("test/get", (account, _) => account.ID)
        .Add<JToken>("test/count", (account, _) => ++account.ID)
        .Add<int>("test/refuse", (account, id) =>
        {
            account.ID = id;
            throw new Refusal(15006);
        })
        .Add<int>("test/fail", (account, id) =>
        {
            account.ID = id;
            throw new InvalidOperationException("oh");
        }), AccountPath, folder);

    async Task<string> Ask(GameServer server, string path, string json)
    {
        using var reply = await http.PostAsync(new Uri(server.Address, path), new StringContent(json, Encoding.UTF8, "application/json"));
        return await Read(reply);
    }

    async Task<string> Get(GameServer server, string name)
    {
        using var reply = await http.GetAsync(server.ContentAddress + name);
        return await Read(reply);
    }

    static async Task<string> Read(HttpResponseMessage reply)
        => reply.IsSuccessStatusCode ? await reply.Content.ReadAsStringAsync() : $"{(int)reply.StatusCode}";
}

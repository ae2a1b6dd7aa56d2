/*
 * Checks how content is updated, downloaded, verified and repaired. Two folders play the two
 * sides: shipped is the installed content, and remote is what a local TestServer sends. The
 * constructor opens the shipped folder and then connects to the server with an empty cache folder.
 * Most tests then add remote files, call FindUpdate and Update to take over the remote catalog,
 * and load assets inside world.Run. Some replace server.GetResponse to send faulty answers, or
 * count requests to prove that a file came from disk.
 */
using System.Text;

namespace Engine.Tests;

public sealed class DownloadTests : IDisposable
{
    readonly World world = new();
    readonly ContentFolder shipped = new();
    readonly ContentFolder remote = new();
    readonly string cache = Directory.CreateTempSubdirectory("cache").FullName;
    /// <summary>
    /// Created in the constructor, because a field initializer cannot use remote.
    /// </summary>
    readonly TestServer server;

    public DownloadTests()
    {
        // This is static and outlives the test, so Dispose sets it back to one second.
        ContentCache.Pause = TimeSpan.FromMilliseconds(1);
        server = new TestServer(remote.Path);
        shipped.Add("text", "old", "old"u8.ToArray(), "Base");
        Content.Open(shipped.Path);
        Content.Connect(server.Address, cache);
    }

    public void Dispose()
    {
        ContentCache.Pause = TimeSpan.FromSeconds(1);
        world.Dispose();
        server.Dispose();
        shipped.Dispose();
        remote.Dispose();
        Directory.Delete(cache, recursive: true);
    }

    [Fact]
    public void FilesAreDownloadedByLabelAndKept()
    {
        remote.Add("text", "old", "old"u8.ToArray(), "Base");
        var first = remote.Add("text", "first", "first"u8.ToArray(), "Base,Necessary");
        remote.Add("text", "second", "second"u8.ToArray(), "Necessary");
        remote.Add("text", "third", "third"u8.ToArray());

        world.Run(async () =>
        {
            // Before the update, Base contains just the installed file, so nothing is left to
            // download.
            Assert.Equal(0, Content.BytesToDownload("Base"));
            Assert.True(await Content.FindUpdate());
            await Content.Update();
            Assert.False(await Content.FindUpdate());
            // These are the 5 bytes of first and the 6 of second. The installed old counts
            // nothing, third has no label, and neither a repeated nor an unknown label adds
            // anything.
            Assert.Equal(11, Content.BytesToDownload("Base", "Necessary", "Necessary", "no such label"));

            var download = Content.Download("Base", "Necessary");
            await download.Done;
            Assert.Equal((1, 0), (download.Progress, Content.BytesToDownload("Base", "Necessary")));
            // Loading second and old must not raise this count, because both are on disk. The
            // unlabelled third is fetched when it is loaded.
            var requests = server.RequestCount;
            Assert.Equal("second", await Assets.Load<string>("second"));
            Assert.Equal("old", await Assets.Load<string>("old"));
            Assert.Equal(requests, server.RequestCount);
            Assert.Equal("third", await Assets.Load<string>("third"));

            // The damaged text is as long as the right one, so a check of the size alone would not
            // notice it.
            File.WriteAllText(Path.Combine(cache, first.Name), "fi?st");
            Assert.Equal("first", await Assets.Load<string>("first"));
            Content.Clear("Necessary");
            Assert.Equal(11, Content.BytesToDownload("Necessary"));
        });
    }

    [Theory]
    [InlineData("ol")]
    [InlineData("o?d")]
    public void DamagedInstalledFileIsDownloaded(string damaged)
    {
        // Equal bytes give the same file name on both sides, so the server can replace the damaged
        // file. One case has the wrong length, the other the right length but a wrong byte.
        var file = remote.Add("text", "old", "old"u8.ToArray(), "Base");
        File.WriteAllText(shipped.PathOf(file), damaged);
        world.Run(async () => Assert.Equal("old", await Assets.Load<string>("old")));

        // Publish makes these bytes the catalog. Without a whole catalog nothing can be found, so
        // Open must throw.
        shipped.Publish([1, 2, 3]);
        File.WriteAllBytes(shipped.PathOf(ContentFile.Of([1, 2, 3])), [1, 2]);
        Assert.Throws<ContentException>(() => Content.Open(shipped.Path));
    }

    [Fact]
    public void DamagedTextureThatCannotBeDownloadedIsInvisible()
    {
        var file = shipped.Add("texture", "sky", TextureFile.Write(1, 1, [255, 255, 255, 255]));
        // The size stays right and only the content is wrong. The server has no such file either,
        // so the load yields a transparent pixel and one logged error.
        File.WriteAllBytes(shipped.PathOf(file), new byte[file.Size]);
        Content.Open(shipped.Path);
        world.Run(async () => Assert.Equal(new byte[4], (await Assets.Load<Texture>("sky"))!.Pixels));
        Assert.Contains("sky", Assert.Single(world.TakeErrors()));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void DamagedOrMissingSoundIsSilent(bool isMissing)
    {
        var file = shipped.Add("sound", "bell", AudioFile.Write(new short[AudioFile.Rate], 1, loops: false), "Base");
        if (isMissing) File.Delete(shipped.PathOf(file));
        else File.WriteAllBytes(shipped.PathOf(file), new byte[file.Size / 2]);
        // Opened again, because the constructor opened the folder before bell was in it.
        Content.Open(shipped.Path);
        server.GetResponse = _ => "HTTP/1.1 404 Not Found\r\nContent-Length: 0\r\nConnection: close\r\n\r\n"u8.ToArray();
        world.Run(async () =>
        {
            await Content.Download("Base").Done;
            var speaker = new SceneObject("Speaker").Add<AudioSource>();
            speaker.PlayOnce(await Assets.Load<AudioClip>("bell"));
            // The load must still give a clip that comes to an end, or this wait would not return.
            await MainThread.Until(() => !speaker.IsPlaying);
        });
    }

    [Theory]
    [InlineData("another content")]
    [InlineData("cut off")]
    [InlineData("endless")]
    [InlineData("refused")]
    [InlineData("silent")]
    public void FaultyDownloadIsDiscardedAndRepeated(string fault)
    {
        var bytes = Encoding.ASCII.GetBytes(new string('x', 1000));
        remote.Add("text", "wanted", bytes);
        var sendFile = server.GetResponse;
        // The first case has the right length, 999 times x and one other byte, so just its content
        // is wrong. The last case, silent, closes the connection without sending a byte.
        byte[] CreateFaultyResponse(string name) => fault switch
        {
            "another content" => TestServer.CreateResponse([.. bytes[1..], 1]),
            "cut off" => TestServer.CreateResponse(bytes[..500], claimedLength: 1000),
            "endless" => TestServer.CreateResponse(new byte[1_000_000], claimedLength: int.MaxValue),
            "refused" => "HTTP/1.1 500 No\r\nContent-Length: 0\r\n\r\n"u8.ToArray(),
            _ => [],
        };

        world.Run(async () =>
        {
            await Content.FindUpdate();
            await Content.Update();
            // Replaced only after the update, because the catalog comes from the same server.
            server.GetResponse = CreateFaultyResponse;
            var error = await Assert.ThrowsAsync<ContentException>(() => Assets.Load<string>("wanted"));
            Assert.StartsWith("A download failed: ", error.Message);
            // The one file left is from the update; the rejected download must leave nothing
            // behind.
            Assert.Single(Directory.GetFiles(cache));

            var requests = server.RequestCount;
            // RequestCount rises before GetResponse is called, so the first two requests see
            // requests + 1 and + 2 and fail, and the third gets the file. A single Load must last
            // through all three.
            server.GetResponse = name => server.RequestCount < requests + 3 ? CreateFaultyResponse(name) : sendFile(name);
            Assert.Equal(1000, (await Assets.Load<string>("wanted"))!.Length);
        });
    }

    [Theory]
    [InlineData("../../outside 3")]
    [InlineData("/etc/hosts 3")]
    [InlineData("..%2f..%2foutside 3")]
    public void CatalogCannotNameFilesOutsideTheCache(string file)
    {
        remote.Publish(Encoding.ASCII.GetBytes($"text\tbad\t{file}\t\t\n"));
        world.Run(async () =>
        {
            await Content.FindUpdate();
            await Assert.ThrowsAsync<ContentException>(Content.Update);
            // The refused catalog must not replace the one in use.
            Assert.Equal("old", await Assets.Load<string>("old"));

            // Now the bad name is the answer to FindUpdate itself, which must refuse it before
            // anything is updated.
            server.GetResponse = _ => TestServer.CreateResponse(Encoding.ASCII.GetBytes(file));
            await Assert.ThrowsAsync<ContentException>(Content.FindUpdate);
        });
    }

    [Fact]
    public void NoDownloadStartsWhileWindowIsInactive()
    {
        Focus.Set(false);
        var update = Content.FindUpdate();
        // Gives a request that was wrongly sent the time to reach the server.
        Thread.Sleep(50);
        Assert.Equal(0, server.RequestCount);
        remote.Add("text", "wanted", [1]);
        Focus.Set(true);
        world.Run(async () => Assert.True(await update));
    }
}

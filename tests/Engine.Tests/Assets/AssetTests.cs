/*
 * Checks how Assets shares, counts, reloads and rejects assets. Each test fills a ContentFolder,
 * opens it with Content.Open and then loads and releases inside World.Run. Loads of the same asset
 * share one object that lives until its last release, and a sprite keeps the texture it depends on
 * alive.
 */
namespace Engine.Tests;

public sealed class AssetTests : IDisposable
{
    readonly World world = new();
    readonly ContentFolder folder = new();

    /// <summary>
    /// xUnit calls this after each test, so each has its own world and folder.
    /// </summary>
    public void Dispose()
    {
        world.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void AssetIsLoadedOnceAndDestroyedAtLastRelease()
    {
        var sheet = TextureFile.Write(2, 1, [1, 2, 3, 4, 5, 6, 7, 8]);
        folder.Add("texture", "sheet", sheet);
        // The last number divides the size, so one pixel at 2 gives 0.5 units. The border is
        // expected unscaled.
        folder.Add("sprite", "left", sheet, details: new SpriteEntry("sheet", new Rect(0, 0, 1, 1), new Vector4(1, 2, 3, 4), 2).ToString());
        folder.Add("sprite", "right", sheet, details: new SpriteEntry("sheet", new Rect(1, 0, 1, 1), default, 1).ToString());
        Content.Open(folder.Path);

        world.Run(async () =>
        {
            // Both loads run at the same time and must still give one object, counted twice.
            var both = await Task.WhenAll(Assets.Load<Sprite>("left"), Assets.Load<Sprite>("left"));
            var (left, right) = (both[0]!, (await Assets.Load<Sprite>("right"))!);
            Assert.Same(left, both[1]);
            Assert.Same(left.Texture, right.Texture);
            Assert.Equal((new Vector2(0.5f), new Vector4(1, 2, 3, 4)), (left.Size, left.Border));
            Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8], left.Texture.Pixels!);

            Assets.Release(left);
            Assert.True(left.Exists());
            Assets.Release(left);
            // The left sprite is gone after its second release, but the texture stays because the
            // right one still uses it.
            Assert.True(!left.Exists() && right.Exists() && right.Texture.Exists());
            Assets.Release(right);
            // One release more than there were loads, which must do no harm.
            Assets.Release(right);
            Assert.True(!right.Texture.Exists());
            Assert.True((await Assets.Load<Sprite>("left")).Exists());
        });
    }

    [Fact]
    public void ChangedAssetIsReloadedAndOldOneStaysUsable()
    {
        byte[] before = TextureFile.Write(1, 1, [1, 1, 1, 1]), after = TextureFile.Write(1, 1, [2, 2, 2, 2]);
        var details = new SpriteEntry("sheet", new Rect(0, 0, 1, 1), default, 1).ToString();
        folder.Add("texture", "sheet", before);
        folder.Add("sprite", "leaf", "any"u8.ToArray(), details: details);
        folder.Add("text", "words", "你好"u8.ToArray());
        Content.Open(folder.Path);

        world.Run(async () =>
        {
            var (old, words) = ((await Assets.Load<Sprite>("leaf"))!, await Assets.Load<string>("words"));
            // The sprite's own entry stays the same and only the texture it refers to changes.
            // That must be enough to load the sprite anew.
            folder.Add("texture", "sheet", after);
            Content.Reopen();
            var young = (await Assets.Load<Sprite>("leaf"))!;
            Assert.Equal((1, 2), (old.Texture.Pixels![0], young.Texture.Pixels![0]));
            // Content that did not change keeps its loaded object across the reopening.
            Assert.Same(words, await Assets.Load<string>("words"));

            // Old and new sprite share a key but are counted apart, so releasing the old one must
            // not touch the new one.
            Assets.Release(old);
            Assert.True(!old.Exists() && young.Exists());
            Assert.Same(young, await Assets.Load<Sprite>("leaf"));
        });
    }

    [Fact]
    public void MissingAssetIsNullAndBrokenAssetIsError()
    {
        folder.Add("text", "words", "你好"u8.ToArray());
        var story = folder.Add("text", "story", "從前"u8.ToArray());
        Content.Open(folder.Path);

        world.Run(async () =>
        {
            Assert.Equal("你好", await Assets.Load<string>("words"));
            // A key that exists with another kind counts as missing, just like an unknown key.
            Assert.Null(await Assets.Load<Sprite>("words"));
            Assert.Null(await Assets.Load<string>("word"));

            var whole = File.ReadAllBytes(folder.PathOf(story));
            // Cutting off four bytes makes the file differ from its catalog entry, which must
            // raise an error and not return null.
            File.WriteAllBytes(folder.PathOf(story), whole[..^4]);
            await Assert.ThrowsAnyAsync<IOException>(() => Assets.Load<string>("story"));
            File.WriteAllBytes(folder.PathOf(story), whole);
            // The failed load must not be remembered: once the file is whole, the same key loads.
            Assert.Equal("從前", await Assets.Load<string>("story"));
        });
    }
}

namespace Engine.Tests;

public sealed class SpriteDrawingTests : IDisposable
{
    readonly RenderingWorld studio = new();
    readonly Camera camera = new SceneObject("camera").Add<Camera>();

    public SpriteDrawingTests()
    {
        // One pixel is 0.01 world units, as for sprites.
        camera.Transform.Position = new Vector3(0, 0, -10);
        (camera.IsOrthographic, camera.OrthographicSize) = (true, 0.24f);
    }

    public void Dispose() => studio.Dispose();

    [Fact]
    public void SpritesAndCanvasesAreSortedByOrderThenDistance()
    {
        var canvas = Screens.Canvas(CanvasMode.Camera, camera);
        canvas.Order = 5;
        var picture = canvas.Put<RawImage>("picture", 0, 0, 1920, 1080);
        picture.Picture = RenderingWorld.CreateTexture("#0000FF");
        var sprite = Put("#FF0000", 0, 40);
        studio.Draw();
        Assert.Equal("0000FF", studio.GetPixel(32, 24));

        sprite.Order = 6;
        studio.Draw();
        Assert.Equal("FF0000", studio.GetPixel(32, 24));

        var nearer = Put("#00FF00", 0, 10);
        nearer.Order = 6;
        nearer.Transform.Position += new Vector3(0, 0, -1);
        studio.Draw();
        Assert.Equal(["00FF00", "FF0000"], [studio.GetPixel(32, 24), studio.GetPixel(20, 24)]);
    }

    [Fact]
    public void MaskSideShowsSpriteInsideOrOutsideMask()
    {
        var mask = new SceneObject("mask").Add<SpriteMask>();
        mask.Sprite = new Sprite("mask", RenderingWorld.CreateTexture("#FFFFFF"));
        mask.Transform.LocalScale = new Vector3(10);
        Put("#FF0000", 0, 40).MaskSide = MaskSide.Inside;
        Put("#00FF00", 0, 40).MaskSide = MaskSide.Outside;
        Put("#0000FF", 28, 4);
        studio.Draw();
        Assert.Equal(["FF0000", "00FF00", "0000FF"], [studio.GetPixel(32, 24), studio.GetPixel(14, 24), studio.GetPixel(60, 24)]);

        mask.Enabled = false;
        studio.Draw();
        Assert.Equal("00FF00", studio.GetPixel(32, 24));
    }

    [Fact]
    public void CompressedSpriteIsVisibleUntilReleased()
    {
        using var folder = new ContentFolder();
        var sheet = TextureFile.Write(1, 1, [255, 0, 0, 255]);
        folder.Add("texture", "sheet", sheet);
        folder.Add("sprite", "leaf", sheet, details: new SpriteEntry("sheet", new Rect(0, 0, 1, 1), default, 1).ToString());
        Content.Open(folder.Path);
        var leaf = studio.Load<Sprite>("leaf");
        var renderer = Put("#00FF00", 0, 80);
        renderer.Sprite = leaf;
        studio.Draw();
        Assert.Equal("FF0000", studio.GetPixel(32, 24));

        Assets.DropDecodedTextures(leaf);
        Assert.Null(leaf.Texture.GpuTexture);
        studio.Draw();
        Assert.Equal("FF0000", studio.GetPixel(32, 24));

        Assets.Release(leaf);
        studio.Draw();
        Assert.NotEqual("FF0000", studio.GetPixel(32, 24));
    }

    [Fact]
    public void TexturesAreDecodedWhenVisibleAndFreedOnReset()
    {
        using var folder = new ContentFolder();
        foreach (var key in new[] { "first", "later" }) folder.Add("texture", key, TextureFile.Write(1, 1, [255, 0, 0, 255]));
        Content.Open(folder.Path);
        var (page, drawer) = (Show("first"), Show("later"));
        drawer.Object.ActiveSelf = false;

        studio.Run(RenderPipeline.DecodeVisibleTextures);
        Assert.Equal((false, true), (page.Picture!.IsCompressed, drawer.Picture!.IsCompressed));
        studio.Draw();
        Assert.Equal((true, false), (page.Picture.GpuTexture is not null, drawer.Picture.GpuTexture is not null));

        drawer.Object.ActiveSelf = true;
        studio.Draw();
        Assert.Equal("FF0000", studio.GetPixel(32, 24));

        var ended = new[] { page.Picture, drawer.Picture };
        Array.ForEach(ended, static texture => texture.DropDecoded());
        _ = RenderPipeline.DecodeVisibleTextures();
        Assert.True(Assets.IsLoading);
        Loop.Reset();
        Assert.All(ended, static texture => Assert.Null(texture.GpuTexture));
        // Loads of the ended session must not block the next one.
        Assert.True(SpinWait.SpinUntil(static () => !Assets.IsLoading, 5000));

        RawImage Show(string key)
        {
            var image = Screens.Canvas().Put<RawImage>(key, 0, 0, 1920, 1080);
            studio.Run(async () => image.Picture = await Assets.LoadCompressed<Texture>(key));
            return image;
        }
    }

    static SpriteRenderer Put(string color, float x, float size)
    {
        var renderer = new SceneObject(color).Add<SpriteRenderer>();
        renderer.Sprite = new Sprite(color, RenderingWorld.CreateTexture(color));
        renderer.Transform.Position = new Vector3(x / 100, 0, 0);
        renderer.Transform.LocalScale = new Vector3(size / 2);
        return renderer;
    }
}

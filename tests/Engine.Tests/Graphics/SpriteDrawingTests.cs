/*
 * Draws sprites through an orthographic camera and checks sorting, masks and the life of
 * compressed textures by reading pixels. The constructor sets the camera so that sprite sizes can
 * be given in pixels, and AddSprite converts them to world units. The texture tests open a content
 * folder of their own, load from it, and then follow GpuTexture as textures are decoded, dropped
 * and released.
 */
namespace Engine.Tests;

public sealed class SpriteDrawingTests : IDisposable
{
    /// <summary>
    /// Field initializers run from top to bottom, so the window and its world exist before the
    /// camera is created.
    /// </summary>
    readonly RenderingWorld window = new();
    readonly Camera camera = new SceneObject("camera").Add<Camera>();

    /// <summary>
    /// OrthographicSize is half of the visible height: 48 pixels × 0.01 = 0.48 units, half of which
    /// is 0.24.
    /// </summary>
    public SpriteDrawingTests()
    {
        // One pixel is 0.01 world units, as for sprites.
        camera.Transform.Position = new Vector3(0, 0, -10);
        (camera.IsOrthographic, camera.OrthographicSize) = (true, 0.24f);
    }

    public void Dispose() => window.Dispose();

    [Fact]
    public void SpritesAndCanvasesAreSortedByOrderThenDistance()
    {
        var canvas = Screens.Canvas(CanvasMode.Camera, camera);
        canvas.Order = 5;
        var picture = canvas.AddChild<RawImage>("picture", 0, 0, 1920, 1080);
        picture.Picture = RenderingWorld.CreateTexture("#0000FF");
        var sprite = AddSprite("#FF0000", 0, 40);
        window.RenderFrame();
        Assert.Equal("0000FF", window.GetPixel(32, 24));

        sprite.Order = 6;
        window.RenderFrame();
        Assert.Equal("FF0000", window.GetPixel(32, 24));

        // Both sprites now have order 6, so distance decides. At z = -1 the green one is nearer to
        // the camera at z = -10. It covers x from 27 to 37, so pixel 20 still shows red.
        var nearer = AddSprite("#00FF00", 0, 10);
        nearer.Order = 6;
        nearer.Transform.Position += new Vector3(0, 0, -1);
        window.RenderFrame();
        Assert.Equal(["00FF00", "FF0000"], [window.GetPixel(32, 24), window.GetPixel(20, 24)]);
    }

    /// <summary>
    /// The mask is 2 × 10 = 20 pixels wide and covers x from 22 to 42. Pixel 32 is inside it, pixel
    /// 14 is outside but still on the 40 pixel sprites, and the blue sprite around pixel 60 has no
    /// MaskSide and ignores the mask.
    /// </summary>
    [Fact]
    public void MaskSideShowsSpriteInsideOrOutsideMask()
    {
        var mask = new SceneObject("mask").Add<SpriteMask>();
        mask.Sprite = new Sprite("mask", RenderingWorld.CreateTexture("#FFFFFF"));
        mask.Transform.LocalScale = new Vector3(10);
        AddSprite("#FF0000", 0, 40).MaskSide = MaskSide.Inside;
        AddSprite("#00FF00", 0, 40).MaskSide = MaskSide.Outside;
        AddSprite("#0000FF", 28, 4);
        window.RenderFrame();
        Assert.Equal(["FF0000", "00FF00", "0000FF"], [window.GetPixel(32, 24), window.GetPixel(14, 24), window.GetPixel(60, 24)]);

        // Without an active mask everything counts as outside, so red disappears and green shows.
        mask.Enabled = false;
        window.RenderFrame();
        Assert.Equal("00FF00", window.GetPixel(32, 24));
    }

    [Fact]
    public void CompressedSpriteIsVisibleUntilReleased()
    {
        using var folder = new ContentFolder();
        var sheet = TextureFile.Write(1, 1, [255, 0, 0, 255]);
        folder.Add("texture", "sheet", sheet);
        folder.Add("sprite", "leaf", sheet, details: new SpriteEntry("sheet", new Rect(0, 0, 1, 1), default, 1).ToString());
        // This replaces the shipped content. The constructor of RenderingWorld opens the shipped
        // folder again for the next test.
        Content.Open(folder.Path);
        var leaf = window.Load<Sprite>("leaf");
        var renderer = AddSprite("#00FF00", 0, 80);
        renderer.Sprite = leaf;
        window.RenderFrame();
        Assert.Equal("FF0000", window.GetPixel(32, 24));

        // Dropping frees only the decoded pixels. The next frame must decode them again, while
        // Release below ends the sprite's use for good.
        Assets.DropDecodedTextures(leaf);
        Assert.Null(leaf.Texture.GpuTexture);
        window.RenderFrame();
        Assert.Equal("FF0000", window.GetPixel(32, 24));

        Assets.Release(leaf);
        window.RenderFrame();
        Assert.NotEqual("FF0000", window.GetPixel(32, 24));
    }

    [Fact]
    public void TexturesAreDecodedWhenVisibleAndFreedOnReset()
    {
        using var folder = new ContentFolder();
        foreach (var key in new[] { "first", "later" }) folder.Add("texture", key, TextureFile.Write(1, 1, [255, 0, 0, 255]));
        Content.Open(folder.Path);
        var (page, drawer) = (Show("first"), Show("later"));
        drawer.Object.ActiveSelf = false;

        // Only the active picture counts as visible, so the drawer's texture stays compressed.
        window.Run(RenderPipeline.DecodeVisibleTextures);
        Assert.Equal((false, true), (page.Picture!.IsCompressed, drawer.Picture!.IsCompressed));
        window.RenderFrame();
        Assert.Equal((true, false), (page.Picture.GpuTexture is not null, drawer.Picture.GpuTexture is not null));

        drawer.Object.ActiveSelf = true;
        window.RenderFrame();
        Assert.Equal("FF0000", window.GetPixel(32, 24));

        var ended = new[] { page.Picture, drawer.Picture };
        Array.ForEach(ended, static texture => texture.DropDecoded());
        // The task is not awaited, so decoding may still be running when the reset comes. A late
        // result must not leave a GPU texture behind.
        _ = RenderPipeline.DecodeVisibleTextures();
        Loop.Reset();
        Assert.All(ended, static texture => Assert.Null(texture.GpuTexture));
        // Loads of the ended session must not block the next one.
        Assert.True(SpinWait.SpinUntil(static () => !Assets.IsLoading, 5000));

        RawImage Show(string key)
        {
            var image = Screens.Canvas().AddChild<RawImage>(key, 0, 0, 1920, 1080);
            window.Run(async () => image.Picture = await Assets.LoadCompressed<Texture>(key));
            return image;
        }
    }

    /// <summary>
    /// The texture is 2 pixels wide, hence the scale of size / 2. The offset x counts pixels from
    /// the center: x = 28 and size = 4 cover the pixels from 58 to 62.
    /// </summary>
    static SpriteRenderer AddSprite(string color, float x, float size)
    {
        var renderer = new SceneObject(color).Add<SpriteRenderer>();
        renderer.Sprite = new Sprite(color, RenderingWorld.CreateTexture(color));
        renderer.Transform.Position = new Vector3(x / 100, 0, 0);
        renderer.Transform.LocalScale = new Vector3(size / 2);
        return renderer;
    }
}

/*
 * Renders small scenes in a test window and compares single pixels, counts of draw calls or the
 * order of events with the expected result. A test builds cameras and canvases, calls RenderFrame
 * and reads the window with GetPixel, whose y grows upward; several change one property and render
 * again, so later steps depend on the earlier ones. The helpers Canvas and Camera at the end make
 * a canvas measured in screen pixels and a camera with the given order, background and way of
 * clearing. An image of 64 by 48 covers the whole screen.
 */
namespace Engine.Tests;

public sealed class CameraDrawingTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test, so each test gets its own window,
    /// which Dispose closes.
    /// </summary>
    readonly RenderingWorld window = new();

    public void Dispose() => window.Dispose();

    [Fact]
    public void RenderTextureIsShownUpright()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Background = Color.Parse("#0000FF");
        camera.Target = new RenderTexture("target", 32, 24);
        var targetCanvas = Screens.Canvas(CanvasMode.Camera, camera);
        targetCanvas.Get<CanvasScaler>()!.ReferenceSize = new Vector2(32, 24);
        // Positions count from the center of the canvas. This picture covers x from -16 to 0 and y
        // from 0 to 12, the upper left quarter of the target. Shown upside down, its red would
        // appear at (16, 12) instead of (16, 36).
        targetCanvas.AddChild<RawImage>("upper left", -8, 6, 16, 12).Picture = RenderingWorld.CreateTexture("#FF0000");

        var canvas = Screens.Canvas();
        canvas.Get<CanvasScaler>()!.ReferenceSize = Screen.Size;
        canvas.AddChild<RawImage>("shown", 0, 0, 64, 48).Picture = camera.Target;

        window.RenderFrame();
        Assert.Equal(["FF0000", "0000FF", "0000FF", "0000FF"], [window.GetPixel(16, 36), window.GetPixel(48, 36), window.GetPixel(16, 12), window.GetPixel(48, 12)]);

        var image = canvas.AddChild<Image>("by its material", 0, 0, 64, 48);
        image.Material = new Material(Shader.Default);
        image.Color = Color.Parse("#00FF00");
        window.RenderFrame();
        // The texture is set only after the material has been used for a frame, and the next frame
        // must show the image in its own color.
        image.Material.Set("_MainTex", Texture.White);
        window.RenderFrame();
        Assert.Equal("00FF00", window.GetPixel(16, 36));
        image.Enabled = false;

        var captured = new RenderTexture("captured", 2, 1);
        // The area reaches from x 8 to 56 and is reduced to two pixels. Its left half, up to x 32,
        // lies on red and its right half on blue. The green image had to be disabled first, as it
        // would cover both.
        RenderPipeline.Capture(new Rect(8, 28, 48, 16), captured);
        Assert.Equal([255, 0, 0, 255, 0, 0, 255, 255], captured.Read());
    }

    [Fact]
    public void CamerasRenderInTheirOrder()
    {
        // The second camera clears only the depth, so its green background is not painted and the
        // red of the first one remains. After that, the camera that clears the color last decides
        // the pixel.
        var (low, high) = (Camera(1, "#FF0000", CameraClear.Color), Camera(2, "#00FF00", CameraClear.Depth));
        window.RenderFrame();
        Assert.Equal("FF0000", window.GetPixel(5, 5));

        high.Clear = CameraClear.Color;
        window.RenderFrame();
        Assert.Equal("00FF00", window.GetPixel(5, 5));

        low.Order = 3;
        window.RenderFrame();
        Assert.Equal("FF0000", window.GetPixel(5, 5));

        low.Enabled = false;
        window.RenderFrame();
        Assert.Equal("00FF00", window.GetPixel(5, 5));
    }

    [Fact]
    public void ClosedCurtainSkipsCamerasBehindIt()
    {
        var drawn = new List<string>();
        Camera(1, "#FF0000", CameraClear.Color).Drawn += () => drawn.Add("scene");
        var front = Camera(2, "#0000FF", CameraClear.Color);
        front.Drawn += () => drawn.Add("curtain");
        var curtain = Screens.Canvas(CanvasMode.Camera, front).AddChild<Curtain>("curtain", 0, 0, 64, 48);
        window.RenderFrame();
        Assert.Equal(["curtain"], drawn);

        curtain.Object.Add<Group>().Alpha = 0.9f;
        // At an alpha of 0.9 the curtain no longer hides everything, so the scene must be drawn
        // again. The list is not emptied between frames: its first entry comes from the frame
        // before.
        window.RenderFrame();
        Assert.Equal(["curtain", "scene", "curtain"], drawn);
    }

    [Fact]
    public void OpaqueFullScreenImageSkipsCamerasBehindIt()
    {
        var drawn = 0;
        Camera(1, "#FF0000", CameraClear.Color).Drawn += () => drawn++;
        var page = Canvas(Camera(2, "#000000", CameraClear.Depth)).AddChild<RawImage>("page", 0, 0, 64, 48);
        page.Picture = RenderingWorld.CreateTexture("#0000FF");
        // The first frame already has to skip the camera behind, so the picture is decoded and
        // uploaded before it.
        page.Picture.DecodeAndUpload();
        window.RenderFrame();
        Assert.Equal((0, "0000FF"), (drawn, window.GetPixel(1, 1)));

        // Moved by 2 pixels, the page uncovers the columns 0 and 1 on the left, and the pixel at
        // (1, 1) shows the red camera again.
        page.Rect.AnchoredPosition = new Vector2(2, 0);
        window.RenderFrame();
        Assert.Equal((1, "FF0000"), (drawn, window.GetPixel(1, 1)));

        page.Rect.AnchoredPosition = Vector2.Zero;
        page.Color = Color.White with { A = 0.5f };
        window.RenderFrame();
        // Half of blue over half of red gives 7F and 80. The counter runs on over the three
        // frames, so 2 means one drawing in each of the last two.
        Assert.Equal((2, "7F0080"), (drawn, window.GetPixel(1, 1)));
    }

    [Fact]
    public void RenderTextureOfHiddenCanvasIsNotRendered()
    {
        // The portrait camera draws into a texture that is shown by the second camera, whose
        // canvas is covered by the page of the third. The work is needed only once the page is
        // gone, so the skip must pass from the hidden canvas to the camera that feeds it.
        var portrait = Camera(0, "#00FF00", CameraClear.Color);
        portrait.Target = new RenderTexture("portrait", 8, 8);
        Canvas(Camera(1, "#000000", CameraClear.Color)).AddChild<RawImage>("portrait", 0, 0, 64, 48).Picture = portrait.Target;
        var page = Canvas(Camera(2, "#000000", CameraClear.Depth)).AddChild<RawImage>("page", 0, 0, 64, 48);
        page.Picture = RenderingWorld.CreateTexture("#0000FF");
        page.Picture.DecodeAndUpload();
        var drawn = 0;
        portrait.Drawn += () => drawn++;
        window.RenderFrame();
        Assert.Equal((0, "0000FF"), (drawn, window.GetPixel(1, 1)));

        page.Object.ActiveSelf = false;
        window.RenderFrame();
        Assert.Equal((1, "00FF00"), (drawn, window.GetPixel(1, 1)));
    }

    [Fact]
    public void UnchangedElementsBehindMovingOneAreNotRenderedAgain()
    {
        var canvas = Canvas(Camera(1, "#000000", CameraClear.Depth));
        var pictures = new[] { "#FF0000", "#00FF00", "#0000FF" }.Select((color, i) =>
        {
            // The widths are 60, 40 and 20 around the center, so each picture leaves a border of
            // the one behind it visible. The pixels at x 6, 16 and 32 show the first, second and
            // third picture.
            var picture = canvas.AddChild<RawImage>(color, 0, 0, 60 - 20 * i, 40);
            picture.Picture = RenderingWorld.CreateTexture(color);
            return picture;
        }).ToArray();
        Assert.Equal(["FF0000", "00FF00", "0000FF"], RenderAndRead());
        RenderAndRead();
        // The frames before this let the unchanged pictures settle. From then on a frame costs one
        // draw call, although three pictures are visible.
        var before = Device.DrawCount;
        Assert.Equal(["FF0000", "00FF00", "0000FF"], RenderAndRead());
        Assert.Equal(1, Device.DrawCount - before);

        // Each change behind the moving picture must appear in the very next frame: a color, the
        // pixels of a texture, and an element that disappears and reveals the white one behind it.
        pictures[1].Color = Color.Black;
        Assert.Equal(["FF0000", "000000", "0000FF"], RenderAndRead());
        pictures[0].Picture!.SetPixels(RenderingWorld.CreateTexture("#FFFFFF").Pixels!);
        Assert.Equal(["FFFFFF", "000000", "0000FF"], RenderAndRead());
        RenderAndRead();
        pictures[1].Object.ActiveSelf = false;
        Assert.Equal(["FFFFFF", "FFFFFF", "0000FF"], RenderAndRead());

        string[] RenderAndRead()
        {
            // The front picture moves by one pixel every frame, so no two successive frames are
            // equal.
            pictures[2].Rect.AnchoredPosition = new Vector2(0, Clock.Frame % 2);
            window.RenderFrame();
            return [window.GetPixel(6, 24), window.GetPixel(16, 24), window.GetPixel(32, 24)];
        }
    }

    /// <summary>
    /// Both shaders give the same color. The second one reads the time, though multiplied by 0, so
    /// its output is not reused and costs a second draw call per frame.
    /// </summary>
    [Theory]
    [InlineData("_Light", 1)]
    [InlineData("_Light + 0 * time.x", 2)]
    public void ShaderOutputIsReusedUntilItsValuesChange(string red, int drawCount)
    {
        var canvas = Canvas(Camera(1, "#000000", CameraClear.Depth));
        var image = canvas.AddChild<RawImage>("image", 0, 0, 64, 48);
        image.Picture = RenderingWorld.CreateTexture("#FFFFFF");
        image.Material = new Material(new Shader("image", $"#use Flat\nuniform float _Light = 1;\nvec4 paint() {{ return vec4({red}, 0, 0, 1); }}"));
        var moving = canvas.AddChild<RawImage>("moving", 0, 0, 20, 20);
        moving.Picture = RenderingWorld.CreateTexture("#0000FF");
        RenderAndRead();
        RenderAndRead();
        var before = Device.DrawCount;
        Assert.Equal("FF0000", RenderAndRead());
        Assert.Equal(drawCount, Device.DrawCount - before);

        // The global value takes the place of the shader's default of 1. The reused output must be
        // dropped although neither the image nor its material was touched.
        Material.Globals.Set("_Light", 0);
        Assert.Equal("000000", RenderAndRead());

        string RenderAndRead()
        {
            moving.Rect.AnchoredPosition = new Vector2(0, Clock.Frame % 2);
            window.RenderFrame();
            // This pixel lies outside the moving picture, which covers about x 22 to 42, so it
            // shows only the output of the shader.
            return window.GetPixel(60, 40);
        }
    }

    [Fact]
    public void CopyChangesOnlyItsArea()
    {
        Camera(1, "#0000FF", CameraClear.Color).Drawn += static () => RenderPipeline.Copy(Texture.White, null, area: new Rect(8, 4, 16, 12));
        window.RenderFrame();
        // The area covers x 8 to 23 and y 4 to 15. The first two pixels are opposite corners
        // inside it, the next two lie just outside. The last one would be white if y were counted
        // from the top.
        Assert.Equal(["FFFFFF", "FFFFFF", "0000FF", "0000FF", "0000FF"], [window.GetPixel(8, 4), window.GetPixel(23, 15), window.GetPixel(24, 8), window.GetPixel(8, 16), window.GetPixel(8, 40)]);
    }

    [Fact]
    public void EffectsApplyBetweenDrawingAndDrawnEvents()
    {
        Camera(1, "#FF8000", CameraClear.Color);
        var camera = Camera(2, "#000000", CameraClear.Depth);
        var events = "";
        camera.Drawing += () => events += "before ";
        camera.Drawn += () => events += "after ";
        camera.Add<Inversion>();
        var off = camera.Add<Inversion>();
        off.Enabled = false;
        window.RenderFrame();
        // Inversion turns FF8000 into 007FFF. The color comes from the first camera, so the effect
        // of the second one works on what was already drawn, and the disabled effect is left out.
        Assert.Equal("007FFF", window.GetPixel(5, 5));
        Assert.Equal("before after ", events);
        camera.Add<Failure>();

        // Two inversions cancel each other, which brings back the original color. The failing
        // effect after them must neither stop the frame nor spoil the picture, and it reports a
        // single error.
        off.Enabled = true;
        window.RenderFrame();
        Assert.Equal("FF8000", window.GetPixel(5, 5));
        Assert.Single(window.TakeErrors());
    }

    [Fact]
    public void HdrCameraPassesColorsBrighterThanWhiteToEffects()
    {
        var camera = Camera(1, "#0000FF", CameraClear.Color);
        camera.Transform.Position = new Vector3(0, 0, -5);
        camera.Add<Halving>();
        var lamp = new SceneObject("lamp").Add<MeshRenderer>();
        lamp.Mesh = Shapes.Square();
        lamp.SharedMaterial = new Material(Shader.BuiltIn("Unlit"));
        lamp.SharedMaterial.Set("_Color", new Vector4(1.5f, 0, 0, 1));
        window.RenderFrame();
        // Without HDR the red of 1.5 is limited to 1 before the effect halves it, which gives 80.
        // With HDR the effect receives 1.5 and returns 0.75, which is BF. The blue background is
        // 80 after halving.
        Assert.Equal("800000", window.GetPixel(32, 24));

        camera.AllowsHdr = true;
        window.RenderFrame();
        Assert.Equal(["BF0000", "000080"], [window.GetPixel(32, 24), window.GetPixel(2, 2)]);
    }

    [Fact]
    public void SharpObjectsLeaveNoHaloInBlurredBackground()
    {
        new SceneObject("air").Add<Atmosphere>().Focus = 5;
        var finish = new SceneObject("camera").Add<Camera>().Object.Add<Grading>();
        (finish.Bloom, finish.Contrast, finish.Vignette) = (0, 0, 0);
        // The two halves differ in alpha as well as in color: 255 marks the sharp red half and 0
        // the blurred green one.
        byte[] sharp = [255, 0, 0, 255], blurred = [0, 255, 0, 0];
        var picture = new Texture("picture", 64, 8, [.. Enumerable.Range(0, 64 * 8).SelectMany(i => i % 64 < 32 ? sharp : blurred)]);
        var target = new RenderTexture("target", 64, 8);
        finish.Apply(picture, target);
        // Column 33 is the second one right of the border, and the index picks its red byte in the
        // first row. A high value would mean that red has spread into the green half. Bloom,
        // contrast and vignette are 0 to keep them out of the measurement.
        Assert.InRange(target.Read()[33 * 4], 0, 20);
    }

    [Fact]
    public void ReplacementShaderRendersOnlyObjectsWithSameTag()
    {
        var camera = Camera(1, "#000000", CameraClear.Color);
        camera.Transform.Position = new Vector3(0, 0, -5);
        camera.Replacement = new Shader("white", "#use Flat\n#tag Kind Lamp\nvec4 paint() { return vec4(1); }");
        camera.ReplacementTag = "Kind";
        var lamp = new SceneObject("lamp").Add<SpriteRenderer>();
        lamp.Sprite = new Sprite("lamp", RenderingWorld.CreateTexture("#FF0000"));
        // The sprite is made large enough to cover the pixel at (5, 5), away from the center.
        lamp.Transform.LocalScale = new Vector3(1000);
        window.RenderFrame();
        Assert.Equal("000000", window.GetPixel(5, 5));

        // The first material had no matching tag, so the lamp was left out. Now the tag matches
        // and the lamp is drawn with the white replacement, not with its own red picture, which
        // returns when the replacement is removed.
        lamp.SharedMaterial = new Material(new Shader("lamp", "#use Picture\n#tag Kind Lamp"));
        window.RenderFrame();
        Assert.Equal("FFFFFF", window.GetPixel(5, 5));

        camera.Replacement = null;
        window.RenderFrame();
        Assert.Equal("FF0000", window.GetPixel(5, 5));
    }

    /// <summary>
    /// With the screen size as reference, one unit of the canvas is one pixel, so the tests can
    /// calculate positions directly.
    /// </summary>
    static Canvas Canvas(Camera camera)
    {
        var canvas = Screens.Canvas(CanvasMode.Camera, camera);
        canvas.Get<CanvasScaler>()!.ReferenceSize = Screen.Size;
        return canvas;
    }

    static Camera Camera(float order, string background, CameraClear clear)
    {
        var camera = new SceneObject("camera").Add<Camera>();
        (camera.Order, camera.Background, camera.Clear) = (order, Color.Parse(background), clear);
        return camera;
    }

    sealed class Failure : CameraEffect
    {
        public override void Apply(Texture source, RenderTexture target) => throw new InvalidOperationException();
    }

    sealed class Inversion() : Change("1 - texture(_MainTex, uv).rgb");

    sealed class Halving() : Change("texture(_MainTex, uv).rgb / 2");

    /// <summary>
    /// Takes the expression for the red, green and blue of each pixel and builds a full shader
    /// around it, with an alpha of 1. The doubled braces stand for single ones in the interpolated
    /// text. Each effect has its own material.
    /// </summary>
    abstract class Change(string paint) : CameraEffect
    {
        readonly Material material = new(new Shader("change", $"#use Effect\nvec4 paint() {{ return vec4({paint}, 1); }}"));

        public override void Apply(Texture source, RenderTexture target) => RenderPipeline.Copy(source, target, material);
    }
}

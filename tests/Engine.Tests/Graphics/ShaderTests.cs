/*
 * Checks shaders from compilation to the painted pixel: shader source goes into a Material, a
 * canvas picture or RenderPipeline.Copy draws with it, and the result is read back as bytes. xUnit
 * creates the class anew for each test, so the window field starts a fresh world and Dispose ends
 * it. Canvas tests must render a frame before they read a pixel.
 */
namespace Engine.Tests;

public sealed class ShaderTests : IDisposable
{
    readonly RenderingWorld window = new();

    public void Dispose() => window.Dispose();

    [Fact]
    public void AllContentShadersCompile()
    {
        var keys = Content.Catalog.Entries.Where(entry => entry.Kind == "shader").Select(entry => entry.Key).ToList();
        // An empty catalog would let the loop below pass without compiling anything.
        Assert.NotEmpty(keys);
        foreach (var key in keys) Assert.True(window.Load<Shader>(key).IsUsable, key);
    }

    /// <summary>
    /// Blue 1 turns pure red into gray 4C, which is 76 or about 0.3 × 255. Blue 0 keeps the
    /// texture's red, so the color is a switch here and not a tint, which would give black.
    /// </summary>
    [Fact]
    public void BlueChannelOfColorSelectsGray()
    {
        var canvas = Screens.Canvas();
        canvas.Get<CanvasScaler>()!.ReferenceSize = Screen.Size;
        var picture = canvas.AddChild<RawImage>("picture", 0, 0, 64, 48);
        picture.Picture = RenderingWorld.CreateTexture("#FF0000");
        picture.Material = new Material(window.Load<Shader>("UIGreyScaleShader.shader"));

        picture.Color = new Color(0, 0, 1);
        window.RenderFrame();
        Assert.Equal("4C4C4C", window.GetPixel(5, 5));

        picture.Color = new Color(0, 0, 0);
        window.RenderFrame();
        Assert.Equal("FF0000", window.GetPixel(5, 5));
    }

    /// <summary>
    /// Four cells per side make cells of 16 × 12 pixels with one vertex at the center, the only one
    /// where middle is 1. Pixel (20, 24) is about 0.72 cells away, so middle is near 0.28 and step
    /// gives 0.
    /// </summary>
    [Fact]
    public void ShaderCanCalculatePerVertexOfGrid()
    {
        var canvas = Screens.Canvas();
        canvas.Get<CanvasScaler>()!.ReferenceSize = Screen.Size;
        var picture = canvas.AddChild<RawImage>("picture", 0, 0, 64, 48);
        picture.Picture = Texture.White;
        picture.Material = new Material(new Shader("middle", """
            #cells 4
            #define PREPARES
            #use Flat
            #vertex
            out float middle;
            void prepare() { middle = uv == vec2(0.5) ? 1 : 0; }
            #fragment
            in float middle;
            vec4 paint() { return vec4(step(0.5, middle), 0, 0, 1); }
            """));
        window.RenderFrame();
        Assert.Equal(["FF0000", "000000", "000000"], [window.GetPixel(32, 24), window.GetPixel(20, 24), window.GetPixel(32, 10)]);
    }

    [Fact]
    public void BrokenShaderIsSkippedAndItsLineLogged()
    {
        var material = new Material(new Shader("broken", "#use Flat\n\nvec4 paint() { return nothing; }"));
        var canvas = Screens.Canvas();
        var picture = canvas.AddChild<RawImage>("picture", 0, 0, 1920, 1080);
        (picture.Picture, picture.Material) = (Texture.White, material);
        window.RenderFrame();
        // White would mean that the picture was drawn with some other shader.
        Assert.Equal("000000", window.GetPixel(5, 5));
        Assert.Contains(window.TakeErrors(), error => error.Contains("broken") && error.Contains("1:3("));
    }

    /// <summary>
    /// The first copy takes red from the shader's default, green from the globals and blue from the
    /// material. The second sets red and green to 0 in the material, which must win although the
    /// global _Green is still 1. Pass 1 is the second pass; the first would paint only zeros.
    /// </summary>
    [Fact]
    public void ShaderReadsMaterialThenGlobalsThenDefaults()
    {
        var shader = new Shader("sum", """
            #use Effect
            uniform float _Red = 1;
            uniform vec4 _Green;
            uniform float _Blue[2];
            #pass first
            vec4 paint() { return vec4(0); }
            #pass second
            vec4 paint() { return vec4(_Red, _Green.x, _Blue[1], 1); }
            """);
        Assert.Equal(1, new Material(shader).Get<float>("_Red"));
        var material = new Material(shader);
        material.Set("_Blue", [0, 1f]);
        Material.Globals.Set("_Green", new Vector4(1));
        var target = new RenderTexture("target", 1, 1);

        RenderPipeline.Copy(Texture.White, target, material, pass: 1);
        Assert.Equal([255, 255, 255, 255], target.Read());

        material.Set("_Red", 0);
        material.Set("_Green", Vector4.Zero);
        RenderPipeline.Copy(Texture.White, target, material, pass: 1);
        Assert.Equal([0, 0, 255, 255], target.Read());
    }
}

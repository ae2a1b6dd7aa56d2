/*
 * Measures a large menu in the game's UI against the same rectangles in raylib. The setup fills
 * the canvas, draws a frame, starts raylib's renderer in the same window and copies the vertices
 * of the canvas items into quads. RectanglesOnly draws these quads into a texture of its own. They
 * are copied just once, so the baseline doesn't follow the widget that moves.
 */
using System.Runtime.InteropServices;
using BenchmarkDotNet.Attributes;
using Raylib_cs;
using Image = Engine.Image;

namespace Benchmarks;

/// <summary>A menu with 600 images and 200 texts. For comparison, the same rectangles are also rendered directly with a graphics library.</summary>
public unsafe class MenuBenchmarks
{
    readonly List<Quad> quads = [];
    Canvas canvas = null!;
    Image widget = null!;
    RenderTexture2D target;

    [GlobalSetup]
    public void Open()
    {
        Loop.Reset();
        Window.Open("Benchmark", 1920, 1080);
        Content.Open(Content.FindShippedFolder());
        var root = SceneObject.Unplaced("canvas", isRect: true);
        canvas = root.Add<Canvas>();
        Scenes.Active.Add(root);

        string[] keys = ["btn_a", "btn_b", "panel_paper", "item_gold", "item_blue", "icon_map", "icon_shop", "icon_mail"];
        // Task.Run starts the load on the thread pool, away from any synchronization context of
        // this thread, which Result blocks.
        var sprites = keys.Select(key => Task.Run(() => Assets.Load<Sprite>(key)).Result).ToArray();
        for (var i = 0; i < 600; i++)
        {
            // Thirty images per row: number 31 is at x = -930 + 64 = -866 and y = 450. The field
            // keeps the last image, which OneWidgetMoves uses.
            widget = AddWidget<Image>(-930 + i % 30 * 64, 500 - i / 30 * 50, 60, 48);
            (widget.Sprite, widget.Kind) = (sprites[i % sprites.Length], ImageKind.Sliced);
        }
        for (var i = 0; i < 200; i++) AddWidget<Text>(-860 + i % 10 * 190, 500 - i / 10 * 50, 190, 48).Value = $"第{i}號房溫泉";
        // The quads are copied further down from the canvas items, which have been through a frame
        // by then.
        UnchangedFrame();

        // Raylib hasn't opened a window here, so its OpenGL functions must be loaded through SDL
        // before GlInit calls them.
        Rlgl.LoadExtensions((void*)NativeLibrary.GetExport(NativeLibrary.Load("SDL3", typeof(SDL.SDL3).Assembly, null), "SDL_GL_GetProcAddress"));
        Rlgl.GlInit(1920, 1080);
        target = Raylib.LoadRenderTexture(1920, 1080);
        // Raylib has changed the OpenGL state without the knowledge of Device.
        Device.ResetState();
        foreach (var item in canvas.Items.All) AddQuads(item);
    }

    [Benchmark(Baseline = true)]
    public void RectanglesOnly()
    {
        Raylib.BeginTextureMode(target);
        Raylib.ClearBackground(Raylib_cs.Color.Black);
        Raylib.BeginBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.DisableBackfaceCulling();
        foreach (var quad in quads)
        {
            Rlgl.SetTexture(quad.Texture);
            Rlgl.Begin(DrawMode.Quads);
            Rlgl.Color4ub(255, 255, 255, 255);
            foreach (var corner in quad.Corners)
            {
                Rlgl.TexCoord2f(corner.Uv.X, corner.Uv.Y);
                Rlgl.Vertex2f(corner.Position.X, corner.Position.Y);
            }
            Rlgl.End();
        }
        Rlgl.SetTexture(0);
        Raylib.EndBlendMode();
        Raylib.EndTextureMode();
        // Waits for the GPU as Frames.Draw does, otherwise the times couldn't be compared.
        Gl.glFinish();
    }

    [Benchmark]
    public void UnchangedFrame() => Frames.Draw();

    [Benchmark]
    public void OneWidgetMoves()
    {
        widget.Rect.AnchoredPosition += new Vector2(Clock.Frame % 2 * 2 - 1, 0);
        UnchangedFrame();
    }

    T AddWidget<T>(float x, float y, float width, float height) where T : Component, new()
    {
        var rect = new SceneObject("widget", canvas.Object).Rect;
        (rect.AnchoredPosition, rect.Size) = (new Vector2(x, y), new Vector2(width, height));
        return rect.Object.Add<T>();
    }

    void AddQuads(CanvasItem item)
    {
        var triangles = new TriangleList();
        item.Graphic.Build(triangles);
        var corners = triangles.Vertices.ToArray();
        // The ref variable changes the array in place. The vertices get their final positions
        // here, so the baseline has no transforms to calculate.
        foreach (ref var corner in corners.AsSpan()) corner.Position = Vector3.Transform(corner.Position, item.World);
        // Ignores the triangle indices and relies on four successive vertices for each rectangle:
        // 36 vertices become 9 quads.
        foreach (var quad in corners.Chunk(4)) quads.Add(new Quad(GpuTexture.Get(item.Graphic.Texture!).Id, quad));
    }

    sealed record Quad(uint Texture, Vertex[] Corners);
}

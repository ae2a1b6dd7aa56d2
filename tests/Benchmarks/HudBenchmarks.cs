/*
 * Builds a battle screen from plain widgets and measures two kinds of frames: one in which nothing
 * changes, and one in which all units move and one number is replaced. The setup opens the window
 * and the content, fills the canvas, draws some frames and then checks the draw calls once. Too
 * many of them throw there, before anything is measured.
 */
using BenchmarkDotNet.Attributes;
using Image = Engine.Image;

namespace Benchmarks;

/// <summary>
/// The UI of a battle with 10 units, each with bars, numbers, a name and status effects. The limit is 60 draw calls. An unchanged frame should take almost no
/// time.
/// </summary>
public class HudBenchmarks
{
    const int MaxDrawCalls = 60;

    static readonly string[] states = ["icon_map", "icon_shop", "icon_mail", "item_gold", "icon_team", "btn_b"];

    readonly List<RectTransform> units = [];
    readonly List<Text> numbers = [];
    Canvas canvas = null!;

    [GlobalSetup]
    public void Open()
    {
        Loop.Reset();
        Window.Open("Benchmark", 1920, 1080);
        Content.Open(Content.FindShippedFolder());
        var root = SceneObject.Unplaced("canvas", isRect: true);
        canvas = root.Add<Canvas>();
        Scenes.Active.Add(root);
        for (var i = 0; i < 10; i++) units.Add(AddUnit(i));
        // Draws ahead, so that the work of the first frames counts neither for the check nor for
        // the measurement.
        for (var i = 0; i < 20; i++) UnchangedFrame();
        Frames.CheckDrawCalls(AllUnitsMoveAndOneIsHurt, MaxDrawCalls);
    }

    [Benchmark]
    public void UnchangedFrame() => Frames.Draw();

    [Benchmark]
    public void AllUnitsMoveAndOneIsHurt()
    {
        // The step is -1 in even frames and 1 in odd ones, so the units swing by one unit of
        // length instead of drifting off the screen.
        foreach (var unit in units) unit.AnchoredPosition += new Vector2(Clock.Frame % 2 * 2 - 1, 0);
        numbers[Clock.Frame % numbers.Count].Value = $"{Clock.Frame % 999}";
        UnchangedFrame();
    }

    RectTransform AddUnit(int number)
    {
        var unit = new SceneObject("unit", canvas.Object).Rect;
        // Five units per row: number 7 is at x = -760 + 2 * 360 = -40 and y = 260 - 460 = -200.
        unit.AnchoredPosition = new Vector2(-760 + number % 5 * 360, 260 - number / 5 * 460);
        for (var i = 0; i < 14; i++)
        {
            // Two rows of seven: widget 9 is at x = -120 + 2 * 40 = -40 and y = -50.
            var position = new Vector2(-120 + i % 7 * 40, i / 7 * -50);
            var image = AddWidget<Image>(unit, position, new Vector2(38, 38));
            image.Sprite = Frames.Load<Sprite>(states[(i + number) % states.Length]);
            var text = AddWidget<Text>(unit, position - new Vector2(0, 12), new Vector2(40, 24));
            (text.Value, text.FontSize) = ($"{i * 7 + number}", 18);
            // Keeps one text per unit, so the list has ten entries and the benchmark changes
            // another unit's number as the frames go on.
            if (i == 0) numbers.Add(text);
        }
        return unit;
    }

    static T AddWidget<T>(RectTransform parent, Vector2 position, Vector2 size) where T : Component, new()
    {
        var rect = new SceneObject("widget", parent.Object).Rect;
        (rect.AnchoredPosition, rect.Size) = (position, size);
        return rect.Object.Add<T>();
    }
}

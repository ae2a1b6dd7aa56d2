using BenchmarkDotNet.Attributes;

/// <summary>Builds the 200 texts of a menu. The limit is a few milliseconds if the glyphs are already in the atlas.</summary>
public class TextBenchmarks
{
    readonly List<Text> texts = [];
    readonly TriangleList triangles = new();
    int run;

    [GlobalSetup]
    public void WriteMenu()
    {
        Loop.Reset();
        for (var i = 0; i < 200; i++)
        {
            var text = SceneObject.Unplaced("text", isRect: true).Add<Text>();
            text.Rect.Size = new Vector2(400, 90);
            text.Value = i % 4 == 0 ? "寄往遠方，或許有人願意<color=#6CFF7E>同行</color>。攻擊力提升 12%，持續三回合，直到戰鬥結束為止。" : $"等級 {i}";
            if (i % 10 == 0) text.Outline = Color.Black;
            texts.Add(text);
        }
    }

    [Benchmark]
    public void LayOutAndBuild()
    {
        triangles.Clear();
        run++;
        foreach (var text in texts)
        {
            text.LetterSpacing = run % 2;
            text.Build(triangles);
        }
    }

    /// <summary>The layout stays the same, for example while texts fade or change their color.</summary>
    [Benchmark]
    public void BuildOnly()
    {
        triangles.Clear();
        foreach (var text in texts) text.Build(triangles);
    }

    /// <summary>Draws 100 characters in a new font size.</summary>
    [Benchmark]
    public void DrawNewLetters()
    {
        run++;
        for (var i = 0; i < 100; i++) GlyphAtlas.Find(Font.Default.Find('一' + i), 24 + run * 0.001f, isDark: false);
    }
}

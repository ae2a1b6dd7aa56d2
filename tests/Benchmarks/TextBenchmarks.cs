using BenchmarkDotNet.Attributes;

/// <summary>A menu's 200 texts must stand in a few milliseconds when their letters have been drawn before.</summary>
public class TextBenchmarks
{
    readonly List<Text> texts = [];
    readonly TriangleList triangles = new();
    int turn;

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
        turn++;
        foreach (var text in texts)
        {
            text.LetterSpacing = turn % 2;
            text.Build(triangles);
        }
    }

    /// <summary>As when texts fade or change their colour.</summary>
    [Benchmark]
    public void BuildOnly()
    {
        triangles.Clear();
        foreach (var text in texts) text.Build(triangles);
    }

    /// <summary>A hundred letters at a size that no text had before.</summary>
    [Benchmark]
    public void DrawNewLetters()
    {
        turn++;
        for (var i = 0; i < 100; i++) GlyphAtlas.Find(Font.Default.Find('一' + i), 24 + turn * 0.001f, isDark: false);
    }
}

/*
 * Checks the helpers that turn values into displayed text, together with name validation, merging
 * of rewards and the counting number animation. Most cases compare the result of one static call
 * with an exact string. The tests for shortened and animated text need a real text object on the
 * canvas, so a world is created for every test and disposed afterwards.
 */
using Kelto.Networking;

namespace Kelto.Tests;

public sealed class TextToolsTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// The flag only swaps the colours: with true, a rise is red like a loss. 100.4 and 99.6 both
    /// round to 100, so no change is shown at all.
    /// </summary>
    [Theory]
    [InlineData(100, 105, false, "100<color=#6CFF7E>(+5)</color>")]
    [InlineData(100, 105, true, "100<color=#FF2931>(+5)</color>")]
    [InlineData(100, 88, false, "100<color=#FF2931>(-12)</color>")]
    [InlineData(100.4f, 99.6f, false, "100")]
    public void ChangeIsShownBehindValue(float origin, float total, bool isDecimal, string expected)
    {
        Assert.Equal(expected, Tools.CombineDetailText(origin, total, isDecimal));
        // Only rows with a change are longer than "100". Their numbers are tenths of a percent, so
        // 100 becomes 10.0%.
        if (expected.Length > 3) Assert.StartsWith("10.0%<color=#", Tools.ReplaceCritcalNumbersWithPercentage(expected));
    }

    /// <summary>
    /// A unit is left only when the value exceeds 1024, so 1024 bytes stay. 3,500,000 KB are
    /// divided twice by 1024, which gives 3.34 GB, and GB is the last unit.
    /// </summary>
    [Theory]
    [InlineData(1024, "byte", "1024byte")]
    [InlineData(1536, "byte", "1.5KB")]
    [InlineData(3_500_000, "KB", "3.34GB")]
    [InlineData(5000, "GB", "5000GB")]
    public void FileSizeUsesLargestFittingUnit(float size, string unit, string expected) => Assert.Equal(expected, Tools.FileSizeConvert(size, unit));

    [Fact]
    public void DayBeginsAtFourOClock()
        => Assert.Equal([DayOfWeek.Saturday, DayOfWeek.Sunday, DayOfWeek.Monday],
            new[] { "2025-01-05 02:00", "2025-01-06 03:59:59", "2025-01-06 04:00" }.Select(time => Tools.GetNowDayofWeek(DateTime.Parse(time))));

    /// <summary>The text has space for ten Chinese characters.</summary>
    [Theory]
    [InlineData("渡口的燈", "渡口的燈", "渡口的燈")]
    [InlineData("一二三四五六七八九十百", "一二三四五六七...", "一二三四五六七八..")]
    [InlineData("一二三四五六七<b>八</b>九十百", "一二三四五六七<b>八...", "一二三四五六七<b>八</b>..")]
    [InlineData("一二三四五六七𠮷九十百", "一二三四五六七...", "一二三四五六七𠮷..")]
    public void LongTextEndsInDots(string value, string shortened, string cropped)
    {
        // Tags take no space in the line. The rare character in the last row consists of two
        // UTF-16 units, which must be kept or dropped together.
        var text = Screens.Canvas().AddChild<Text>("text", 0, 0, 200, 30);
        (text.FontSize, text.Value) = (20, value);
        Tools.ShortenToFit(text, value);
        Assert.Equal(shortened, text.Value);

        text.Value = value;
        text.Object.Add<CropTextToFit>().RefreshText();
        Assert.Equal(cropped, text.Value);

        // Without any space, only the dots remain.
        text.Rect.Size = Vector2.Zero;
        Tools.ShortenToFit(text, value);
        Assert.Equal("...", text.Value);
    }

    /// <summary>
    /// The second name breaks both rules, and the banned word is the one reported.
    /// </summary>
    [Theory]
    [InlineData("洛寒汀", null)]
    [InlineData("大壞蛋😀", SystemText.IncludeBannedWords)]
    [InlineData("好人😀", SystemText.IncludeIrregularChar)]
    [InlineData("好人!", SystemText.IncludeIrregularChar)]
    public void InvalidNamesAreRejected(string name, SystemText? expected)
    {
        using var files = new TableFiles();
        files.Write("BannedWords", """[{"ID": 1, "Text": "壞蛋"}]""").Load(BannedWordsPreset.Instance.InitializeAsync);
        Assert.Equal(expected, SystemTools.FindError(name));
    }

    [Fact]
    public void EqualRewardsAreMerged()
    {
        // Rewards are merged only if both type and ID match: the items give 2 + 3 = 5, while the
        // currency with the same ID stays separate. The order of first appearance is kept.
        var rewards = UITools.MergePiles([Drop(SpoilType.Item, 5, 2), Drop(SpoilType.Currency, 5, 100), Drop(SpoilType.Item, 5, 3)]);
        Assert.Equal([(SpoilType.Item, 5), (SpoilType.Currency, 100)], rewards.Select(reward => (reward.spoilType, reward.quantity)));

        static Spoil Drop(SpoilType type, int id, int quantity) => new() { spoilType = type, spoilID = id, quantity = quantity };
    }

    [Theory]
    [InlineData(250, "+0", "+250")]
    [InlineData(-40, "0", "-40")]
    public void NumberAnimationStartsOnPlay(int end, string first, string last)
    {
        var text = Screens.Canvas().AddChild<Text>("text", 0, 0, 200, 30);
        // The animation is created at rest, so 40 steps leave the start value in place until Play
        // is called.
        var count = UITools.CreateTextTween(text, end, 1);
        world.Step(40);
        Assert.Equal(first, text.Value);
        count.Play();
        world.Step(40);
        Assert.Equal(last, text.Value);
    }
}

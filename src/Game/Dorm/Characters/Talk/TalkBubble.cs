using System.Text.RegularExpressions;

namespace Kelto.DormScene;

/// <summary>What somebody says, on paper whose tail ends at its own place. More than two rows come one after the other.</summary>
public sealed partial class TalkBubble : Component
{
    const float GrowSeconds = 0.3f;

    /// <summary>How far the paper reaches beyond the end of its tail.</summary>
    public const float Corner = 28;

    const int RowsAtOnce = 2;

    /// <summary>A row with more characters is broken behind its punctuation.</summary>
    const int LongestRow = 12;

    /// <summary>Where the tail ends, from the lower left corner of the paper, and what lies around the words.</summary>
    static readonly Vector2 tail = new(40, 14), rim = new(84, 96);

    static readonly Vector3 small = new(0.1f, 0.1f, 1);

    [Authored] public Image paper = null!;
    [Authored] public Text words = null!;

    int talk;
    bool isMirrored;

    /// <summary>Whether somebody speaks.</summary>
    public bool IsTaken => Object.ActiveSelf;

    /// <summary>The size of the paper, without its shadow.</summary>
    Vector2 Size => paper.Rect.Size - new Vector2(24);

    /// <summary>Two rows each.</summary>
    public static string[] SplitTalkContent(string text)
        => [.. text.Split('\n').SelectMany(Fold).Chunk(RowsAtOnce).Select(static rows => string.Join('\n', rows))];

    public void GiveBack() => Object.ActiveSelf = false;

    /// <summary>Shows page after page. The task ends when the bubble has gone, also when somebody else has hidden it.</summary>
    public async Task Say(string[] pages, float showTime)
    {
        var own = ++talk;
        Object.ActiveSelf = true;
        Transform.MoveToLast();
        Show(pages[0]);
        Tweens.Stop(Transform);
        Transform.LocalScale = small;
        Transform.ScaleTo(1, GrowSeconds);
        foreach (var page in pages)
        {
            Show(page);
            await MainThread.Delay(showTime);
            if (!IsStill(own)) return;
        }
        Transform.ScaleTo(small, GrowSeconds);
        await MainThread.Delay(GrowSeconds);
        if (IsStill(own)) GiveBack();
    }

    /// <summary>What it would cover with the end of its tail there.</summary>
    public Rect AreaAt(Vector2 tip, bool mirrored)
    {
        var near = tail - new Vector2(12);
        return new Rect(mirrored ? tip.X - Size.X + near.X : tip.X - near.X, tip.Y - near.Y, Size.X, Size.Y);
    }

    /// <param name="mirrored">The paper lies on the left, and its tail below its right end.</param>
    public void Place(Vector2 tip, bool mirrored)
    {
        isMirrored = mirrored;
        Transform.LocalPosition = new Vector3(tip, 0);
        Arrange();
    }

    bool IsStill(int own) => this != null && own == talk && Object.ActiveSelf;

    void Show(string page)
    {
        words.Value = page;
        words.Rect.Size = new Vector2(words.PreferredWidth, words.GetPreferredHeight(words.PreferredWidth));
        paper.Rect.Size = words.Rect.Size + rim;
        Arrange();
    }

    /// <summary>The tail belongs to the paper, which is turned over for the other side; its words are not.</summary>
    void Arrange()
    {
        var (side, size) = (isMirrored ? -1 : 1, paper.Rect.Size);
        paper.Transform.LocalScale = new Vector3(side, 1, 1);
        paper.Rect.AnchoredPosition = new Vector2(side * (size.X / 2 - tail.X), size.Y / 2 - tail.Y);
        words.Rect.AnchoredPosition = paper.Rect.AnchoredPosition + new Vector2(0, 18);
    }

    /// <summary>Breaks a long row behind the punctuation nearest to its middle.</summary>
    static IEnumerable<string> Fold(string row)
    {
        if (row.Length <= LongestRow || Pauses().Matches(row).MinBy(pause => Math.Abs(pause.Index * 2 - row.Length)) is not { } middle) return [row];
        return [row[..middle.Index], row[middle.Index..]];
    }

    /// <summary>Where one can pause. What is left unsaid before a sentence belongs to that.</summary>
    [GeneratedRegex("(?<=[，。！？、～；：」])(?![，。！？、～；：」]|$)|(?<=[^，。！？、～；：」…]…+)(?!…|$)")]
    private static partial Regex Pauses();
}

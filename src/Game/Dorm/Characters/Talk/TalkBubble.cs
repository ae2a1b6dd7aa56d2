using System.Text.RegularExpressions;

namespace Kelto.DormScene;

/// <summary>Speech bubble. Its position is the tip of its tail. A text with more than two lines is shown in several pages.</summary>
public sealed partial class TalkBubble : Component
{
    const float GrowSeconds = 0.3f;

    /// <summary>Horizontal distance from the bubble's tip to the nearer side of the bubble, in UI units.</summary>
    public const float TipOffset = 28;

    const int LinesPerPage = 2;

    /// <summary>Maximum number of characters in a line. A longer line is split after a punctuation mark.</summary>
    const int MaxLineLength = 12;

    /// <summary>Position of the bubble's tip, which points to the speaker. It is measured from the lower left corner of the bubble, in UI units.</summary>
    static readonly Vector2 tipPosition = new(40, 14);

    /// <summary>Space that the bubble needs in addition to its text: horizontally (X) and vertically (Y), in UI units.</summary>
    static readonly Vector2 textMargin = new(84, 96);

    static readonly Vector3 small = new(0.1f, 0.1f, 1);

    [Authored] public Image paper = null!;
    [Authored] public Text text = null!;

    int showCount;
    bool isMirrored;

    /// <summary>True while the bubble is in use.</summary>
    public bool IsInUse => Object.ActiveSelf;

    /// <summary>Size of the bubble without its shadow, in UI units.</summary>
    Vector2 Size => paper.Rect.Size - new Vector2(24);

    /// <summary>Splits a text into pages of two lines.</summary>
    public static string[] SplitTalkContent(string text)
        => [.. text.Split('\n').SelectMany(SplitLine).Chunk(LinesPerPage).Select(static rows => string.Join('\n', rows))];

    public void Release() => Object.ActiveSelf = false;

    /// <summary>Shows all pages. The task ends when the bubble is hidden, even if other code has hidden it.</summary>
    /// <param name="showTime">Time for each page, in seconds.</param>
    public async Task ShowPages(string[] pages, float showTime)
    {
        var number = ++showCount;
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
            if (!IsCurrent(number)) return;
        }
        Transform.ScaleTo(small, GrowSeconds);
        await MainThread.Delay(GrowSeconds);
        if (IsCurrent(number)) Release();
    }

    /// <summary>Returns the area that the bubble would cover at a position.</summary>
    /// <param name="tip">Position of the bubble's tip, in UI units from the center of the screen.</param>
    public Rect GetArea(Vector2 tip, bool mirrored)
    {
        var cornerOffset = tipPosition - new Vector2(12);
        return new Rect(mirrored ? tip.X - Size.X + cornerOffset.X : tip.X - cornerOffset.X, tip.Y - cornerOffset.Y, Size.X, Size.Y);
    }

    /// <summary>Moves the bubble.</summary>
    /// <param name="tip">Position of the bubble's tip, in UI units from the center of the screen.</param>
    /// <param name="mirrored">True if the bubble is to the left of its tip.</param>
    public void MoveTo(Vector2 tip, bool mirrored)
    {
        isMirrored = mirrored;
        Transform.LocalPosition = new Vector3(tip, 0);
        UpdateLayout();
    }

    bool IsCurrent(int number) => !IsDestroyed && number == showCount && Object.ActiveSelf;

    void Show(string page)
    {
        text.Value = page;
        text.Rect.Size = new Vector2(text.PreferredWidth, text.GetPreferredHeight(text.PreferredWidth));
        paper.Rect.Size = text.Rect.Size + textMargin;
        UpdateLayout();
    }

    /// <summary>Places the bubble beside its tip. To the left of the tip, the bubble is mirrored, but not its text.</summary>
    void UpdateLayout()
    {
        var (side, size) = (isMirrored ? -1 : 1, paper.Rect.Size);
        paper.Transform.LocalScale = new Vector3(side, 1, 1);
        paper.Rect.AnchoredPosition = new Vector2(side * (size.X / 2 - tipPosition.X), size.Y / 2 - tipPosition.Y);
        text.Rect.AnchoredPosition = paper.Rect.AnchoredPosition + new Vector2(0, 18);
    }

    /// <summary>Splits a long line after the punctuation mark nearest to its middle.</summary>
    static IEnumerable<string> SplitLine(string row)
    {
        if (row.Length <= MaxLineLength || PunctuationEnds().Matches(row).MinBy(pause => Math.Abs(pause.Index * 2 - row.Length)) is not { } middle) return [row];
        return [row[..middle.Index], row[middle.Index..]];
    }

    /// <summary>
    /// Finds the positions after punctuation marks, where a line can be split. An ellipsis at the start of a sentence belongs to that sentence.
    /// </summary>
    [GeneratedRegex("(?<=[，。！？、～；：」])(?![，。！？、～；：」]|$)|(?<=[^，。！？、～；：」…]…+)(?!…|$)")]
    private static partial Regex PunctuationEnds();
}

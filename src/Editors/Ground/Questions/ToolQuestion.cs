namespace Kelto.Editors;

/// <summary>One sentence with two answers, or a notice with one.</summary>
public sealed class ToolQuestion : Inquiry<bool>
{
    const float LeastText = 72, MostText = 576;

    [Authored] public RectTransform sheet = null!;
    [Authored] public Text text = null!;

    public Task<bool> Ask(string heading, string question, string accepting, string? refusing)
    {
        (text.Value, yes.GetBelow<Text>()!.Value) = (question, accepting);
        no.Object.ActiveSelf = refusing is not null;
        if (refusing is null) yes.Rect.AnchoredPosition = no.Rect.AnchoredPosition;
        else no.GetBelow<Text>()!.Value = refusing;
        // A long one makes room for itself, but its buttons stay on the screen.
        var more = Math.Clamp(text.WishedHeight(text.Rect.Rect.Width), LeastText, MostText) - LeastText;
        sheet.Size += new Vector2(0, more);
        text.Rect.Size += new Vector2(0, more);
        return Wait(heading);
    }

    protected override void Accept() => Answer(true);
}

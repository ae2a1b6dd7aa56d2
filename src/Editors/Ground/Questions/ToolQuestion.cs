namespace Kelto.Editors;

/// <summary>Dialog with a text and one or two buttons.</summary>
public sealed class ToolQuestion : Inquiry<bool>
{
    const float LeastText = 72, MostText = 576;

    [Authored] public RectTransform sheet = null!;
    [Authored] public Text text = null!;

    bool losesWork;

    /// <param name="i_losesWork">True if the first button can lose work. The Enter key then does not click it.</param>
    public Task<bool> Ask(string heading, string question, string accepting, string refusing, bool i_losesWork = false)
    {
        losesWork = i_losesWork;
        (text.Value, yes.GetBelow<Text>()!.Value) = (question, accepting);
        no.Object.ActiveSelf = refusing != "";
        if (refusing == "") yes.Rect.AnchoredPosition = no.Rect.AnchoredPosition;
        else no.GetBelow<Text>()!.Value = refusing;
        // Highlight the button that keeps the work, because many authors click the highlighted one without reading.
        if (losesWork && refusing != "") (yes.Get<Image>()!.Sprite, no.Get<Image>()!.Sprite) = (no.Get<Image>()!.Sprite, yes.Get<Image>()!.Sprite);
        // Make the dialog higher for a long text, but only so far that its buttons stay on the screen.
        var more = Math.Clamp(text.GetPreferredHeight(text.Rect.Rect.Width), LeastText, MostText) - LeastText;
        sheet.Size += new Vector2(0, more);
        text.Rect.Size += new Vector2(0, more);
        return Wait(heading);
    }

    protected override void Accept() => Answer(true);

    protected override void OnEnter()
    {
        if (!losesWork) Accept();
    }
}

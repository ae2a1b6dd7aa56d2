namespace Kelto.Editors;

/// <summary>One sentence with two answers, or a notice with one.</summary>
public sealed class ToolQuestion : Inquiry<bool>
{
    const float LeastText = 72, MostText = 576;

    [Authored] public RectTransform sheet = null!;
    [Authored] public Text text = null!;

    bool losesWork;

    /// <param name="i_losesWork">Then nobody accepts it by Enter, in passing.</param>
    public Task<bool> Ask(string heading, string question, string accepting, string refusing, bool i_losesWork = false)
    {
        losesWork = i_losesWork;
        (text.Value, yes.GetBelow<Text>()!.Value) = (question, accepting);
        no.Object.ActiveSelf = refusing != "";
        if (refusing == "") yes.Rect.AnchoredPosition = no.Rect.AnchoredPosition;
        else no.GetBelow<Text>()!.Value = refusing;
        // A long one makes room for itself, but its buttons stay on the screen.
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

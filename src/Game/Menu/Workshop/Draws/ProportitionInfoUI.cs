/*
 * SetInfo feeds one string to both the highlighted text and the peg board, and Init must run
 * before the close button can hide the panel.
 */
namespace Kelto.MainScene;

/// <summary>Panel with the full description of a workshop draw's probabilities.</summary>
public sealed class ProportitionInfoUI : Component
{
    [Authored] public Text contentText = null!;
    [Authored] public Button closeBtn = null!;
    [Authored] public ScrollView scrollRect = null!;
    [Authored] public ProbabilityBoard board = null!;

    public void Init() => closeBtn.Clicked = () => Enable(false);

    public void SetInfo(string content)
    {
        // Reset for each description, so that an earlier scroll position does not carry over.
        scrollRect.Position = Vector2.One;
        contentText.Value = ProbabilityBoard.HighlightRates(content);
        board.Show(content);
    }

    public void Enable(bool enable) => Object.ActiveSelf = enable;
}

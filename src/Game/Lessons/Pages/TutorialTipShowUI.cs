namespace Kelto;

public sealed class TutorialTipShowUI : UIView<TutorialTipShowUIControl>
{
    /// <summary>The lamp has its place beside the text.</summary>
    const float LampWidth = 200;

    [Authored] public Text m_contentText = null!;
    [Authored] public RectTransform m_bgRect = null!;

    public void SetText(string i_text)
    {
        m_contentText.Value = i_text;
        m_bgRect.Width = m_contentText.WishedWidth + LampWidth;
    }
}

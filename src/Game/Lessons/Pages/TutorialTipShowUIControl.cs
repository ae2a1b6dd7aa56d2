namespace Kelto;

/// <summary>Shows a tip that stays until the player has followed it.</summary>
public sealed class TutorialTipShowUIControl : TutorialPageUIControl<TutorialTipShowUI>
{
    [Authored] public TutorialTipShowUI m_tipShowUIView = null!;

    protected override TutorialTipShowUI View => m_tipShowUIView;

    /// <summary>Shows a tip.</summary>
    /// <param name="i_contents">First the text of the tip, then the names of the objects that the player should use.</param>
    public void OpenTipShowUI(string[] i_contents)
    {
        m_tipShowUIView.SetText(i_contents[0], i_contents[1..]);
        ShowUI(null);
    }
}

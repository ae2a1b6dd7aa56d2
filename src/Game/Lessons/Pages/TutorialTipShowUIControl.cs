namespace Kelto;

/// <summary>A line that stays until the player has done what it says.</summary>
public sealed class TutorialTipShowUIControl : TutorialPageUIControl<TutorialTipShowUI>
{
    [Authored] public TutorialTipShowUI m_tipShowUIView = null!;

    protected override TutorialTipShowUI View => m_tipShowUIView;

    /// <param name="i_contents">What to do, and with which objects, if any.</param>
    public void OpenTipShowUI(string[] i_contents)
    {
        m_tipShowUIView.SetText(i_contents[0], i_contents[1..]);
        ShowUI(null);
    }
}

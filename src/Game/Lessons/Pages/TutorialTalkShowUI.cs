namespace Kelto;

public sealed class TutorialTalkShowUI : UIView<TutorialTalkShowUIControl>
{
    [Authored] public ContentBoxClass m_contentBox = null!;

    /// <summary>Lies over all of the screen.</summary>
    [Authored] public Button m_nextButton = null!;

    /// <summary>Types a line. A tap completes it, the next one goes on.</summary>
    public void PlayParagraphs(string i_fullContent, Action i_goOn)
    {
        m_contentBox.SetNextHintActive(false);
        m_contentBox.PlayParagraphs(i_fullContent, Wait);
        m_nextButton.Clicked = () =>
        {
            m_contentBox.RevealAllContent();
            Wait();
        };

        void Wait()
        {
            m_contentBox.SetNextHintActive(true);
            m_nextButton.Clicked = i_goOn;
        }
    }
}

namespace Kelto;

public sealed class TutorialTalkShowUI : UIView<TutorialTalkShowUIControl>
{
    const float AboveButtons = 192, BelowTop = 48;

    [Authored] public ContentBoxClass m_contentBox = null!;

    /// <summary>Lies over all of the screen.</summary>
    [Authored] public Button m_nextButton = null!;

    /// <summary>The lamp hides neither the buttons of which it speaks nor, in a battle, those who fight and the order of their turns.</summary>
    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        var place = m_contentBox.Object.Rect;
        place.AnchoredPosition = place.AnchoredPosition with { Y = GameManager.GetInstance()?.m_nowScene == "BattleScene"
            ? ((RectTransform)Transform).Height - BelowTop - place.Height : AboveButtons };
        base.Show(FadeIn, duration);
    }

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

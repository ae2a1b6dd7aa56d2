namespace Kelto;

public sealed class TutorialTalkShowUI : UIView<TutorialTalkShowUIControl>
{
    const float AboveButtons = 192, BelowTop = 48;

    [Authored] public ContentBoxClass m_contentBox = null!;

    /// <summary>Covers the whole screen, so that the player can tap anywhere to continue.</summary>
    [Authored] public Button m_nextButton = null!;

    /// <summary>Shows the text box above the buttons. In a battle, it is at the upper edge, so that the units and the turn order stay visible.</summary>
    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
        var boxRect = m_contentBox.Object.Rect;
        boxRect.AnchoredPosition = boxRect.AnchoredPosition with { Y = GameManager.GetInstance()?.m_nowScene == "BattleScene"
            ? ((RectTransform)Transform).Height - BelowTop - boxRect.Height : AboveButtons };
        base.Show(FadeIn, duration);
    }

    /// <summary>Types a line of text. The first tap completes the line; the next tap calls <paramref name="i_goOn"/>.</summary>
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

/*
 * Chains the lines through callbacks: the player's tap after a finished line plays the next index,
 * and running past the end hides the page.
 */
namespace Kelto;

/// <summary>Shows the lines of the tutorial narrator, a lamp, one after another.</summary>
public sealed class TutorialTalkShowUIControl : TutorialPageUIControl<TutorialTalkShowUI>
{
    [Authored] public TutorialTalkShowUI m_talkShowUIView = null!;

    protected override TutorialTalkShowUI View => m_talkShowUIView;

    public Task OpenTalkShowUI(string[] i_contents)
    {
        var closed = Open();
        PlayFrom(0);
        return closed;

        void PlayFrom(int index)
        {
            // With two lines, index 2 hides the page; an empty array hides it immediately.
            if (index < i_contents.Length) m_talkShowUIView.PlayParagraphs(i_contents[index], () => PlayFrom(index + 1));
            else HideUI(null);
        }
    }
}

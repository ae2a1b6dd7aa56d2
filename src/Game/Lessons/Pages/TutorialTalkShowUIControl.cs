namespace Kelto;

/// <summary>Shows the lines of the tutorial narrator, a lamp, one after another.</summary>
public sealed class TutorialTalkShowUIControl : TutorialPageUIControl<TutorialTalkShowUI>
{
    [Authored] public TutorialTalkShowUI m_talkShowUIView = null!;

    protected override TutorialTalkShowUI View => m_talkShowUIView;

    public Task OpenTalkShowUI(string[] i_contents)
    {
        var closed = Open();
        Say(0);
        return closed;

        void Say(int index)
        {
            if (index < i_contents.Length) m_talkShowUIView.PlayParagraphs(i_contents[index], () => Say(index + 1));
            else HideUI(null);
        }
    }
}

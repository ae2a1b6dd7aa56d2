/*
 * Fills a log entry with its icon, speaker and text, then, in the routine that `TalkUI_Log`
 * starts, sets the height of the entry and its frame from the measured text.
 */
using System.Collections;

namespace Kelto;

/// <summary>One line in the log of a story. Its height depends on its text.</summary>
public sealed class TalkUI_LogObj : Component
{
    const float SecondsUntilLaidOut = 0.1f, Margin = 70, NameMargin = 20;

    [Authored] public Image m_icon = null!;
    [Authored] public Text m_name = null!;
    [Authored] public Text m_text = null!;
    [Authored] public RectTransform m_rectTransform_talkFrame = null!;
    [Authored] public RectTransform m_rectTransform = null!;

    public IEnumerator SetInfo(Sprite? i_icon, string i_name, string i_text)
    {
        m_icon.Sprite = i_icon;
        m_icon.Object.ActiveSelf = i_icon.Exists();
        m_name.Object.ActiveSelf = i_name != "";
        (m_name.Value, m_text.Value) = (i_name + "：", i_text);
        // The heights below are measured against the current widths of the text rects, so
        // measuring waits for the layout.
        yield return Wait.Seconds(SecondsUntilLaidOut);
        // A hidden name takes no space: a text 60 high gives 60 + 0 + 70 = 130, and a name 30 high
        // raises that to 180.
        var nameHeight = m_name.Object.ActiveSelf ? m_name.GetPreferredHeight(m_name.Rect.Rect.Width) + NameMargin : 0;
        m_rectTransform.Height = m_rectTransform_talkFrame.Height = m_text.GetPreferredHeight(m_text.Rect.Rect.Width) + nameHeight + Margin;
    }

    public float GetSizeDeltaY() => m_rectTransform.Height;
}

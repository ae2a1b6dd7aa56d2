/*
 * Displays a slide show of any length with three reused slide objects and one dot per page.
 * CreatePageDots must run before SetPageDot has dots to highlight, while SetSlides fills the
 * objects according to the current index of m_slideShow.
 */
namespace Kelto;

public sealed class TutorialSlideShowUI : UIView<TutorialSlideShowUIControl>
{
    [Authored] public SlideShow m_slideShow = null!;

    /// <summary>The three slide objects, which are reused for the previous, current and next slide.</summary>
    [Authored] public TutorialSlide[] m_tutorialSlideArray = [];
    [Authored] public Button m_closeButton = null!;
    [Authored] public Group m_dotTemplate = null!;

    Rows<Group>? rows;
    SlidePageDot[] dots = [];

    public void CreatePageDots(int i_pageCount, Action<int> i_onClick)
    {
        rows ??= new Rows<Group>(m_dotTemplate);
        rows.Clear();
        dots = [.. Enumerable.Range(0, i_pageCount).Select(_ => new SlidePageDot(rows.Add().Object))];
        // Pages count from zero: three dots report 0, 1 and 2.
        foreach (var (page, dot) in dots.Index()) dot.SetTapAction(() => i_onClick(page));
    }

    public void SetPageDot(int i_currentPage)
    {
        foreach (var (page, dot) in dots.Index()) dot.SetHighlighted(page == i_currentPage);
    }

    public void SetSlides(TutorialSlideInfo previous, TutorialSlideInfo current, TutorialSlideInfo next)
    {
        // The role of each object moves with the current index, so it is looked up on every call.
        m_tutorialSlideArray[m_slideShow.GetPrevSlideIndex()].SetInfo(previous);
        m_tutorialSlideArray[m_slideShow.m_currentSlideIndex].SetInfo(current);
        m_tutorialSlideArray[m_slideShow.GetNextSlideIndex()].SetInfo(next);
    }

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        // Test before the base call changes the visibility. Each new tutorial sequence hides this
        // view even if it is not open, and that must not cut off other voices.
        if (IsVisible()) AudioController.Instance?.StopAllVoice();
        base.Hide(FadeOut, duration, completeAction);
    }
}

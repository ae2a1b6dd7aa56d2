namespace Kelto;

public sealed class TutorialSlideShowUI : UIView<TutorialSlideShowUIControl>
{
    [Authored] public SlideShow m_slideShow = null!;

    /// <summary>The three of the ring.</summary>
    [Authored] public TutorialSlide[] m_tutorialSlideArray = [];
    [Authored] public Button m_closeButton = null!;
    [Authored] public Group m_dotTemplate = null!;

    Rows<Group>? dots;

    public void CreatePageDots(int i_pageCount, Action<int> i_onClick)
    {
        dots ??= new Rows<Group>(m_dotTemplate);
        dots.Clear();
        for (var i = 0; i < i_pageCount; i++)
        {
            var page = i;
            dots.Add().Object.Child("Off")!.Get<Button>()!.Clicked = () => i_onClick(page);
        }
    }

    public void SetPageDot(int i_currentPage)
    {
        for (var i = 0; i < dots!.Count; i++)
            (dots[i].Object.Child("On")!.ActiveSelf, dots[i].Object.Child("Off")!.ActiveSelf) = (i == i_currentPage, i != i_currentPage);
    }

    public void SetSlides(TutorialSlideInfo previous, TutorialSlideInfo current, TutorialSlideInfo next)
    {
        m_tutorialSlideArray[m_slideShow.GetPrevSlideIndex()].SetInfo(previous);
        m_tutorialSlideArray[m_slideShow.m_currentSlideIndex].SetInfo(current);
        m_tutorialSlideArray[m_slideShow.GetNextSlideIndex()].SetInfo(next);
    }

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        if (IsVisible()) AudioController.Instance?.StopAllVoice();
        base.Hide(FadeOut, duration, completeAction);
    }
}

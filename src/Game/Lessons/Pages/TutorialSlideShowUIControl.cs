namespace Kelto;

/// <summary>Shows tutorial slides. The close button appears when the player reaches the last slide.</summary>
public sealed class TutorialSlideShowUIControl : TutorialPageUIControl<TutorialSlideShowUI>
{
    [Authored] public TutorialSlideShowUI m_tutorialSlideShowUIView = null!;

    TutorialSlideInfo[] m_slideInfoList = [];
    int m_currentInfoIndex;

    protected override TutorialSlideShowUI View => m_tutorialSlideShowUIView;

    int Previous => Math.Max(m_currentInfoIndex - 1, 0);

    int Next => Math.Min(m_currentInfoIndex + 1, m_slideInfoList.Length - 1);

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        base.Initialize(rootUIObject, rootUITopObject);
        m_tutorialSlideShowUIView.m_slideShow.SetMoveLeftAction(() => View.SetPageDot(Previous), () => SetSlideInfo(Previous));
        m_tutorialSlideShowUIView.m_slideShow.SetMoveRightAction(() => View.SetPageDot(Next), () => SetSlideInfo(Next));
        m_tutorialSlideShowUIView.m_slideShow.Object.GetOrAdd<PointerEvents>().Clicked = _ =>
        {
            if (Next != m_currentInfoIndex) View.m_slideShow.MoveRight();
        };
        m_tutorialSlideShowUIView.m_closeButton.Clicked = () => HideUI(null);
    }

    public async Task OpenTutorialSlide(TutorialInfoPreset i_page)
    {
        var pictures = await Task.WhenAll(i_page.Contents.Select(static key => AddressableTools.LoadAssetSpriteAsync(key)));
        m_slideInfoList = [.. pictures.Select((picture, index) => new TutorialSlideInfo(picture, $"{(TutorialPresetType)i_page.ID}", $"{index}"))];
        // Open the view first: the slide show finds its slides when it becomes active.
        var closed = Open();
        View.m_closeButton.Object.ActiveSelf = false;
        View.CreatePageDots(m_slideInfoList.Length > 1 ? m_slideInfoList.Length : 0, ShowSlide);
        SetSlideInfo(0);
        await closed;
    }

    /// <summary>Shows the slide with this index. The previous or next slide moves in from its side; any other slide appears at once.</summary>
    void ShowSlide(int index)
    {
        View.SetPageDot(index);
        if (Math.Abs(index - m_currentInfoIndex) == 1) View.m_slideShow.Move(index > m_currentInfoIndex, () => SetSlideInfo(index));
        else SetSlideInfo(index);
    }

    void SetSlideInfo(int index)
    {
        m_currentInfoIndex = index;
        View.SetPageDot(index);
        View.SetSlides(m_slideInfoList[Previous], m_slideInfoList[index], m_slideInfoList[Next]);
        View.m_slideShow.AllowMovingLeft(Previous != index);
        View.m_slideShow.AllowMovingRight(Next != index);
        if (Next == index) View.m_closeButton.Object.ActiveSelf = true;
    }
}

namespace Kelto;

/// <summary>
/// Shows the texts of the loading screen one after the other. Three slides are enough for any number of texts: the visible one and its two neighbors.
/// </summary>
public sealed class LoadingSlideShowUI : Component
{
    const float SlideSeconds = 3;

    [Authored] public SlideShow m_slideShow = null!;
    [Authored] public LoadUI_Item[] m_loadUIItemArray = [];

    Tween? m_sequence;
    int m_currentInfoIndex = -1;

    protected override void OnCreated()
    {
        m_slideShow.SetMoveRightAction(() => SetSlideInfo(m_currentInfoIndex + 1));
        m_slideShow.SetMoveLeftAction(() => SetSlideInfo(m_currentInfoIndex - 1));
        m_sequence = new Sequence().Pause(SlideSeconds).Call(m_slideShow.MoveRight).Repeat().For(this);
    }

    /// <summary>Begins with the next text. Most loads are shorter than one slide, so the player would otherwise always see the same text.</summary>
    protected override void OnEnabled()
    {
        SetSlideInfo(m_currentInfoIndex + 1);
        m_sequence!.Restart();
    }

    protected override void OnDisabled() => m_sequence!.Pause();

    void SetSlideInfo(int index)
    {
        // During the first start, some pictures do not exist yet. Show only texts whose picture exists.
        var texts = Array.FindAll(LoadTextPreset.Instance.Datas, static row => Engine.Assets.Has<Sprite>(row.comicFileName));
        if (texts.Length == 0) return;
        m_currentInfoIndex = Wrap(index);
        ShowText(m_slideShow.GetPrevSlideIndex(), -1);
        ShowText(m_slideShow.GetCurrentSlideIndex(), 0);
        ShowText(m_slideShow.GetNextSlideIndex(), 1);

        void ShowText(int slide, int side)
        {
            var row = texts[Wrap(m_currentInfoIndex + side)];
            m_loadUIItemArray[slide].SetContent(row.text, row.comicFileName);
        }

        int Wrap(int index) => (index + texts.Length) % texts.Length;
    }
}

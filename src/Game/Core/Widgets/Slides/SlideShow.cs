namespace Kelto;

/// <summary>
/// Shows one of at least three slides. The previous slide is on its left, the next one on its right. A swipe or an arrow button moves to them, in an endless
/// circle. A screen with more pages than slides updates the content of the three slides after each move.
/// </summary>
public sealed class SlideShow : Component, IDrag, IDragEnd
{
    const float MoveSeconds = 0.3f;

    // Minimum length of a swipe that changes the slide, in UI units.
    const float SwipeLength = 200;

    /// <summary>Parent object of all slides, with the size of a single slide. Every child object that the template contains here becomes a slide.</summary>
    [Authored] public RectTransform m_slideContainer = null!;

    [Authored] public Button? m_buttonGoLeft, m_buttonGoRight;

    SceneObject[] m_slides = [];
    Action? m_moveRightAction_Before, m_moveRightAction_After, m_moveLeftAction_Before, m_moveLeftAction_After;
    bool m_allowMovingRight = true, m_allowMovingLeft = true, m_isPlaying;
    float m_containerOriPositionX;

    /// <summary>Index of the visible slide.</summary>
    public int m_currentSlideIndex { get; private set; } = 1;

    public int GetCurrentSlideIndex() => m_currentSlideIndex;

    public int GetPrevSlideIndex() => GetNeighborIndex(-1);

    public int GetNextSlideIndex() => GetNeighborIndex(1);

    /// <summary>Connects the arrow buttons. Set them here if the template does not contain them.</summary>
    public void Init(Button? i_leftButton = null, Button? i_rightButton = null)
    {
        (m_buttonGoLeft, m_buttonGoRight) = (i_leftButton ?? m_buttonGoLeft, i_rightButton ?? m_buttonGoRight);
        ListenToArrows();
    }

    public void SetSlideObjects(SceneObject[] i_slideObjs)
    {
        m_slides = i_slideObjs;
        foreach (var slide in m_slides) slide.Transform.SetParent(m_slideContainer, keepWorld: false);
        PlaceSlides();
    }

    /// <summary>Allows or forbids moves to the next slide, by arrow and by swipe. If they are forbidden, the arrow is hidden.</summary>
    public void AllowMovingRight(bool i_allow)
    {
        m_allowMovingRight = i_allow;
        if (m_buttonGoRight.Exists()) m_buttonGoRight.Object.ActiveSelf = i_allow;
    }

    /// <summary>Allows or forbids moves to the previous slide, by arrow and by swipe. If they are forbidden, the arrow is hidden.</summary>
    public void AllowMovingLeft(bool i_allow)
    {
        m_allowMovingLeft = i_allow;
        if (m_buttonGoLeft.Exists()) m_buttonGoLeft.Object.ActiveSelf = i_allow;
    }

    public void SetMoveRightAction(Action? i_after) => SetMoveRightAction(null, i_after);

    public void SetMoveRightAction(Action? i_before, Action? i_after) => (m_moveRightAction_Before, m_moveRightAction_After) = (i_before, i_after);

    public void SetMoveLeftAction(Action? i_after) => SetMoveLeftAction(null, i_after);

    public void SetMoveLeftAction(Action? i_before, Action? i_after) => (m_moveLeftAction_Before, m_moveLeftAction_After) = (i_before, i_after);

    /// <summary>Starts or stops the red pulsing of the right arrow.</summary>
    public void SetRightArrowHighlight(bool i_active) => Highlight(m_buttonGoRight, i_active);

    /// <summary>Starts or stops the red pulsing of the left arrow.</summary>
    public void SetLeftArrowHighlight(bool i_active) => Highlight(m_buttonGoLeft, i_active);

    /// <summary>Moves to the next slide. Runs the actions that were set for the time before and after a move to the right.</summary>
    public void MoveRight()
    {
        if (m_isPlaying) return;
        m_moveRightAction_Before?.Invoke();
        Move(true, m_moveRightAction_After);
    }

    /// <summary>Moves to the previous slide. Runs the actions that were set for the time before and after a move to the left.</summary>
    public void MoveLeft()
    {
        if (m_isPlaying) return;
        m_moveLeftAction_Before?.Invoke();
        Move(false, m_moveLeftAction_After);
    }

    /// <summary>Moves to the next or previous slide. Does nothing while another move is running.</summary>
    public void Move(bool i_isMovingRight, Action? i_onComplete)
    {
        if (m_isPlaying || m_slides.Length == 0) return;
        m_isPlaying = true;
        var side = i_isMovingRight ? 1 : -1;
        m_slideContainer.SlideXTo(m_containerOriPositionX - side * m_slideContainer.Width, MoveSeconds).Then(() =>
        {
            m_isPlaying = false;
            m_currentSlideIndex = GetNeighborIndex(side);
            MoveContainer(0);
            PlaceSlides();
            i_onComplete?.Invoke();
        });
    }

    public void Release()
    {
        Tweens.Stop(m_slideContainer);
        m_isPlaying = false;
        foreach (var slide in m_slides) slide.Destroy();
        m_slides = [];
    }

    /// <summary>Moves the slides with the pointer, up to half the width of a slide.</summary>
    public void OnDrag(PointerEvent pointer)
    {
        if (m_isPlaying) return;
        Tweens.Stop(m_slideContainer);
        var maxDistance = m_slideContainer.Width / 2;
        MoveContainer(Math.Clamp(GetDragDistance(pointer), m_allowMovingRight ? -maxDistance : 0, m_allowMovingLeft ? maxDistance : 0));
    }

    public void OnDragEnd(PointerEvent pointer)
    {
        if (m_isPlaying) return;
        var distance = GetDragDistance(pointer);
        if (distance < -SwipeLength && m_allowMovingRight) MoveRight();
        else if (distance > SwipeLength && m_allowMovingLeft) MoveLeft();
        else m_slideContainer.SlideXTo(m_containerOriPositionX, MoveSeconds);
    }

    protected override void OnCreated()
    {
        m_containerOriPositionX = m_slideContainer.AnchoredPosition.X;
        ListenToArrows();
        if (m_slides.Length == 0)
            (m_slides, m_currentSlideIndex) = ([.. m_slideContainer.Children.Select(slide => slide.Object).Where(slide => slide.ActiveSelf)], 0);
        PlaceSlides();
    }

    /// <summary>Moves the slides back to their positions, because a disabled component is not notified when the player stops dragging them.</summary>
    protected override void OnDisabled()
    {
        if (!m_isPlaying) MoveContainer(0);
    }

    void ListenToArrows()
    {
        Listen(m_buttonGoLeft, MoveLeft);
        Listen(m_buttonGoRight, MoveRight);

        static void Listen(Button? arrow, Action move)
        {
            if (!arrow.Exists()) return;
            arrow.Clicked -= move;
            arrow.Clicked += move;
        }
    }

    static void Highlight(Button? arrow, bool isOn)
    {
        if (!arrow.Exists() || arrow.Picture is not { } picture) return;
        Tweens.Stop(picture);
        picture.Color = Color.White;
        if (isOn) picture.ColorTo(new Color(1, 0, 0), 0.3f).With(Ease.InOutCubic).Repeat(backAndForth: true);
    }

    int GetNeighborIndex(int side) => (m_currentSlideIndex + side + m_slides.Length) % m_slides.Length;

    void PlaceSlides()
    {
        for (var i = 0; i < m_slides.Length; i++)
        {
            var offset = (i - m_currentSlideIndex + 1 + m_slides.Length) % m_slides.Length - 1;
            var slide = m_slides[i].Rect;
            slide.Fill();
            (slide.AnchorMin, slide.AnchorMax) = (new Vector2(offset, 0), new Vector2(offset + 1, 1));
        }
    }

    void MoveContainer(float offset)
        => m_slideContainer.AnchoredPosition = m_slideContainer.AnchoredPosition with { X = m_containerOriPositionX + offset };

    float GetDragDistance(PointerEvent pointer)
    {
        var (view, camera) = ((RectTransform)m_slideContainer.Parent!, Canvas.Above(Transform)?.ViewCamera);
        return ((view.ScreenToLocal(pointer.Position, camera) - view.ScreenToLocal(pointer.PressPosition, camera)) ?? Vector2.Zero).X;
    }
}

namespace Kelto;

/// <summary>
/// Makes a scroll view stop only at whole pages. Each child of its content is a page, as wide as the view. The scroll view is on this object or a parent of it.
/// A long swipe anywhere on the screen changes the page. So do the page buttons: their child "On" is visible for the current page, "Off" for all others.
/// </summary>
public sealed class ScrollRectAdjustSlider : Component
{
    const float GlideSeconds = 0.45f;

    // Minimum length of a swipe that changes the page, in UI units.
    const float SwipeLength = 500;

    [Authored] public SceneObject? pageButtonField;

    Tween? glide;
    Vector2? pressPosition;

    public int nowIndex { get; private set; }

    ScrollView View => GetAbove<ScrollView>()!;

    int PageCount => View.Content.Children.Count(page => page.Object.ActiveSelf);

    IEnumerable<SlidePageDot> PageButtons
        => pageButtonField.OrNull()?.Transform.Children.Select(static button => new SlidePageDot(button.Object)) ?? [];

    /// <summary>Returns to the first page without an animation. Call it after pages were added, removed, shown or hidden.</summary>
    public void Init()
    {
        InitPageButtons();
        glide?.Stop();
        View.Position = Vector2.Zero;
    }

    public void InitPageButtons()
    {
        foreach (var (index, button) in PageButtons.Index())
        {
            button.SetActive(PageCount > 1 && index < PageCount);
            button.SetTapAction(() => OnPageBtnClick(index));
        }
        SetPageButton(0);
    }

    /// <summary>Highlights the button of a page, without scrolling to that page.</summary>
    public void SetPageButton(int index)
    {
        nowIndex = index;
        foreach (var (i, button) in PageButtons.Index()) button.SetHighlighted(i == index);
    }

    public void OnPageBtnClick(int index)
    {
        SetPageButton(index);
        glide?.Stop();
        var (view, target) = (View, index / MathF.Max(PageCount - 1, 1));
        glide = Tweens.Value(view.Position.X, target, GlideSeconds, position => view.Position = new Vector2(position, 0)).With(Ease.OutCubic).For(this);
    }

    protected override void OnStarted() => InitPageButtons();

    protected override void OnUpdate()
    {
        var width = ((RectTransform)View.Content.Parent!).Width;
        foreach (var page in View.Content.Children) page.Object.Rect.Width = width;

        if (Input.WasPressed(Key.MouseLeft))
        {
            pressPosition = Input.Pointer;
            glide?.Stop();
        }
        else if (Input.WasReleased(Key.MouseLeft) && pressPosition is { } start)
        {
            pressPosition = null;
            var distance = (Input.Pointer.X - start.X) / Canvas.Above(Transform)!.Root.Scale;
            OnPageBtnClick(Math.Clamp(nowIndex + (distance < -SwipeLength ? 1 : distance > SwipeLength ? -1 : 0), 0, Math.Max(PageCount - 1, 0)));
        }
    }
}

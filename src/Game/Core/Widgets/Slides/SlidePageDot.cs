namespace Kelto;

/// <summary>One of the dots that show which page is visible. It is made from the template "PageDot" or from a single image.</summary>
public sealed class SlidePageDot(SceneObject dot) : BaseUIStruct(dot)
{
    readonly Image? image = dot.Get<Image>();
    readonly SceneObject? on = dot.Child("On"), off = dot.Child("Off");

    public void SetColor(Color i_color)
    {
        if (image.Exists()) image.Color = i_color;
    }

    /// <summary>Highlights the dot if its page is visible.</summary>
    public void SetHighlighted(bool isHighlighted) => (on!.ActiveSelf, off!.ActiveSelf) = (isHighlighted, !isHighlighted);

    /// <summary>Sets the action for a tap on the dot.</summary>
    /// <param name="openPage">Opens the page of this dot.</param>
    public void SetTapAction(Action openPage) => off!.Get<Button>()!.Clicked = openPage;
}

namespace Kelto;

/// <summary>One of the dots that say which page is seen, made from the template "PageDot" or from a plain picture.</summary>
public sealed class SlidePageDot(SceneObject dot) : BaseUIStruct(dot)
{
    readonly Image? image = dot.Get<Image>();
    readonly SceneObject? on = dot.Child("On"), off = dot.Child("Off");

    public void SetColor(Color i_color)
    {
        if (image != null) image.Color = i_color;
    }

    /// <summary>Whether its page is the one that is seen.</summary>
    public void Mark(bool isSeen) => (on!.ActiveSelf, off!.ActiveSelf) = (isSeen, !isSeen);

    /// <param name="turn">Turns to its page.</param>
    public void SetTapAction(Action turn) => off!.Get<Button>()!.Clicked = turn;
}

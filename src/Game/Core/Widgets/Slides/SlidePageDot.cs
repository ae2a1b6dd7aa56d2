namespace Kelto;

/// <summary>One of the dots that say which page is seen.</summary>
public sealed class SlidePageDot(SceneObject dot) : BaseUIStruct(dot)
{
    readonly Image? image = dot.Get<Image>();

    public void SetColor(Color i_color)
    {
        if (image != null) image.Color = i_color;
    }
}

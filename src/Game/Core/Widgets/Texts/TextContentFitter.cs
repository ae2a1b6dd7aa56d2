namespace Kelto;

/// <summary>Makes a rectangle, such as that of a speech bubble, as large as the text in it.</summary>
public sealed class TextContentFitter : Component
{
    public enum Option { Null, Vertical, Horizontal, VerticalAndHorizontal }

    /// <summary>By default the one on the same object.</summary>
    [Authored] public Text? text;

    [Authored] public RectTransform rect = null!;
    [Authored] public float widthOffset, heightOffset;
    [Authored] public Option option;

    public void Fit()
    {
        if ((text.OrNull() ?? Get<Text>()) is not { } fitted || rect == null) return;
        if (option is Option.Horizontal or Option.VerticalAndHorizontal) rect.Width = fitted.PreferredWidth + widthOffset;
        if (option is Option.Vertical or Option.VerticalAndHorizontal) rect.Height = fitted.GetPreferredHeight(fitted.Rect.Width) + heightOffset;
    }
}

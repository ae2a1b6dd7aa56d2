namespace Kelto;

/// <summary>Resizes a rectangle, such as a speech bubble, to the size of its text.</summary>
public sealed class TextContentFitter : Component
{
    public enum Option { Null, Vertical, Horizontal, VerticalAndHorizontal }

    /// <summary>The text to measure. If it is null, the text on the same object is used.</summary>
    [Authored] public Text? text;

    [Authored] public RectTransform rect = null!;
    [Authored] public float widthOffset, heightOffset;
    [Authored] public Option option;

    public void Fit()
    {
        if ((text.OrNull() ?? Get<Text>()) is not { } fitted || !rect.Exists()) return;
        if (option is Option.Horizontal or Option.VerticalAndHorizontal) rect.Width = fitted.PreferredWidth + widthOffset;
        if (option is Option.Vertical or Option.VerticalAndHorizontal) rect.Height = fitted.GetPreferredHeight(fitted.Rect.Width) + heightOffset;
    }
}
